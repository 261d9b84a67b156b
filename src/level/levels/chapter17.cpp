#include "chapters.h"

using namespace level_words;

// clang-format off
const std::vector<Level> chapter17{
    {.code = 17.18_lv,
     .field = roomHalloween,
     .music = mscKeai,
     .grows = {.spawners = 14},
     .belt = {{{0, 100}},
              {{"",
                {{Dispenser, 2}, {SmallDispenser, 2}, Glowstone, {Impiston, 2}, {Totenser, 3}, GoldenApple,
                 {Devourer, 2}, Nuke}}}},
     .waves = {20, 10, 1.16},
     .sends = {HelmetZombie}},
};
