#pragma once
#include "assets.h"
#include "core/monster_flags.h"
#include "level/levels.h"

// A file a chapter, each in the order of the road.
extern const std::vector<Level> chapter0, chapter1, chapter2, chapter3, chapter4, chapter5, chapter6, chapter7,
    chapter9, chapter10, chapter11, chapter13, chapter14, chapter15, chapter16, chapter17, chapter18;
