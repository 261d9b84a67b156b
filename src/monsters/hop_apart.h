#pragma once
#include <array>

#include "combat/enemy.h"

// Two climb out of what bursts. One hops into the row below and one into that above; where there is none, it lands in
// its own.
std::array<Enemy*, 2> hop_apart(const Enemy& burst, MonsterId type, double height);
