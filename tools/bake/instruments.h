#pragma once
#include <string>
#include <vector>

#include "samples.h"

// One stroke of an instrument, all notes ("C4" is the middle C) at once, held for so long. A drum needs no notes.
Samples play(const std::string& instrument, const std::vector<std::string>& notes, double seconds);
