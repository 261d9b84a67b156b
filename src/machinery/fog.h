#pragma once

#include "combat/machine.h"

// Light thins the fog round it, in its own row and so many on each side. For this frame.
void clear_fog(const Machine& light, double reach, int rows);
