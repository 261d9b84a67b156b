#pragma once
#include "level/field/cell.h"

class Combatant;
class FieldObject;

// What fighters ask of the ground.
inline constexpr double field_right = 1020;  // its edge: monsters come from beyond
Cell* cell_at(double x, int row);            // nullptr off the field
double column_x(int column);                 // the middle of a cell; column 1 is next to the house
bool over_water(double x, int row);
bool water_is_blood();  // where a dream has turned into a nightmare
// Beside the middle rows of the flying ship's deck.
bool over_chasm(double x, int row, double left = 340);
bool stands_on(const Combatant& fighter, const Kind& machine);  // or right before it
// In the row of what lies or rises there, and less than a step above it.
bool walks_over(const Combatant& fighter, const FieldObject& place, int row, double reach = 32);
int last_row();                // 5 where no level is played
int way_to_next_row(int row);  // -1 up, 1 down; drawn where there are both
