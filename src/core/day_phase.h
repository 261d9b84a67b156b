#pragma once
#include "runtime/clock.h"

// What the sky looks like at the player's clock, where the house stands.
enum class DayPhase { Sunrise, Day, Sunset, Night };
DayPhase day_phase(const Moment& moment);
