#include "chapters.h"

using namespace monster_flag;

const std::vector<Level> chapter13{
    {.code = 13.01_lv, .field = roomHalloween},
    {.code = 13.02_lv, .field = roomDreamland},
    {.code = 13.03_lv, .field = roomDavirovavur},
    {.code = 13.04_lv, .field = roomMausoleum},
    {.code = 13.05_lv, .field = roomSeirensen},
    {.code = 13.06_lv, .field = roomPrologue},
    {.code = 13.07_lv, .field = roomVododiror},
    {.code = 13.08_lv, .field = roomVododiror},
    {.code = 13.09_lv, .field = roomVododiror},
    {.code = 13.12_lv, .field = roomLibrary},
};
