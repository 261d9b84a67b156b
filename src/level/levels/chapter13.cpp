#include "chapters.h"

using namespace level_words;

// clang-format off
const std::vector<Level> chapter13{
    {.code = 13.01_lv, .field = roomHalloween, .grows = {.coffins = 3}},
    {.code = 13.02_lv, .field = roomDreamland, .changes = {{.joins = {REGU, LEAT, HOST}}}},
    {.code = 13.03_lv, .field = roomDavirovavur, .changes = {{.joins = {REGU, LEAT, DHEA}}}},
    {.code = 13.04_lv, .field = roomMausoleum, .grows = {.spawners = 3}, .changes = {{.joins = {REGU, LEAT, HEAD}}}},
    {.code = 13.05_lv, .field = roomSeirensen, .changes = {{.joins = {REGU, LEAT, SLIM}}}},
    {.code = 13.06_lv, .field = roomPrologue, .changes = {{.joins = {REGU, LEAT}}}},
    {.code = 13.07_lv, .field = roomVododiror, .changes = {{.joins = {REGU, LEAT, REMA}}}},
    {.code = 13.08_lv, .field = roomVododiror, .changes = {{.joins = {REGU, LEAT, REMA}}}},
    {.code = 13.09_lv, .field = roomVododiror, .changes = {{.joins = {REGU, LEAT, REMA}}}},
    {.code = 13.12_lv, .field = roomLibrary, .minigame = minigame::called_waves},
    {.code = 13.19_lv, .changes = {{.joins = {REGU, LEAT}}}},
};
