#pragma once
#include "level/cell.h"

// What fighters ask of the ground.
Cell* cell_at(double x, int row);           // nullptr off the field
bool over_water(double x, int row);
// Beside the middle rows of the ship's deck.
bool over_chasm(double x, int row, double left = 340, double right = 880);
