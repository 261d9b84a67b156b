#pragma once
#include <string>
#include <string_view>

#include "core/level_code.h"

std::string level_name(LevelCode code, int branch, int rounds);  // as it is shown during the battle

// The name that a level has of its own; empty for those that are only counted.
std::string_view own_name(LevelCode code);
std::string endless_place(LevelCode code);  // by which endless and survival levels are known
