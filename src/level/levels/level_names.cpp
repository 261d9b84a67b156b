#include "level_names.h"

#include "level/levels.h"

std::string_view own_name(LevelCode code) { return level_row(code).name; }
