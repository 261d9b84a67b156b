#pragma once
#include "level/levels.h"

const Level& belt_level(LevelCode level);  // whose belt runs there: those without one have the chapter's eleventh
int belt_pace(const Level& level, int wave);
int belt_card(const Level& level, int wave);
bool belt_rule_holds(const char* when, int wave);
