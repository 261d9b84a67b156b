#include "chapters.h"

using namespace level_words;

// clang-format off
const std::vector<Level> chapter11{
    {.code = 11.01_lv, .waves = {10, 10, 1.14},
     .sends = {Berserker, BerserkerHead, Creeper, GhostBerserker, IceCreeper, FireCreeper, WitherCreeper, NukeCreeper}},
};
