#pragma once
#include <functional>

#include "combat/enemy.h"
#include "combat/figure.h"

// How those that come out of the ground rise: whoever makes them puts them below it and sets `buried`.
void rise(Enemy& monster);
void draw_above_ground(const Enemy& monster, Pose pose, const std::function<void(const Pose&)>& draw_figure);
