#pragma once
#include "runtime/instance.h"

// The machine that a card places; nullptr for a card without one.
const Kind* card_get_weapon(double card);
