#pragma once
#include "combat/enemy.h"

// Throws a small one far over the machines, on the thrower's side and under the same charm.
void throw_ahead(const Enemy& thrower, MonsterId small_one, double x, double height);
