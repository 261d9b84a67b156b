#include "chapters.h"

using namespace level_words;

// clang-format off
const std::vector<Level> chapter16{
    {.code = 16.01_lv, .field = roomHalloween, .grows = {.coffins = 3}},
    {.code = 16.02_lv, .field = roomDreamland},
    {.code = 16.03_lv, .field = roomDavirovavur},
    {.code = 16.04_lv, .field = roomMausoleum, .grows = {.spawners = 3}},
    {.code = 16.05_lv, .field = roomSeirensen},
    {.code = 16.06_lv, .field = roomVododiror},
    {.code = 16.07_lv, .field = roomVododiror},
    {.code = 16.08_lv, .field = roomVododiror},
    {.code = 16.09_lv, .field = roomYoukaiMountain},
    {.code = 16.10_lv, .field = roomYoukaiMountainNight},
    {.code = 16.11_lv,
     .name = "梦里守夜",
     .field = roomDreamland,
     .music = mscKeai,
     .belt = {{{0, 110}},
              {{"", {Magichest, LilyPad, GiantBowl, {DesirePot, 3}, RandomDispenser}},
               {"Anubisand Pistenser<6", {Pistenser}},
               {"HellChariot", {Impiston, SpikeBlock, DesirePot}}}}},
};
