#pragma once
#include "combat/enemy.h"

// How those that don't drown take to the water: they sink to the waist, swim or sit in their boat, and climb out again.
void run_water_body(Enemy& monster, double depth = 30);
void splash(Enemy& monster);                                  // a small one
void sink_with_bubbles(Enemy& monster, double bottom = -96);  // dead
void draw_sinking_body(const Enemy& monster);
void break_boat(Enemy& monster);
