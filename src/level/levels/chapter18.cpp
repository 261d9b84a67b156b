/*
 * Lists the rows for 18.01 to 18.03 and for 18.11, with field, waves and monsters.
 */
#include "chapters.h"

using namespace monster_flag;

// numbered writes chapter 18 as 4.5, so 18.01 is shown as "4.5-1 门口练功". 18.11 has no name here and
// takes its label from only_counted; without that entry level_name would return an empty text.
const std::vector<Level> chapter18{
    {.code = 18.01_lv,
     .name = "门口练功",
     .field = roomMausoleumDay,
     .waves = {24, 8, 1.145},
     .sends = {TORC, KNIF, TORZ, MIMP, FIRE, kongfu_monk, kongfu_monk_armor1, kongfu_monk_armor2, kongfu_gong,
               kongfu_selfexplode}},
    {.code = 18.02_lv,
     .name = "敲锣开席",
     .field = roomMausoleumDay,
     .waves = {30, 10, 1.21},
     .sends = {REDM, HOSM, SATO, PIAT, PIEX, PMUT, TORC, KNIF, TORZ, MIMP, FIRE, kongfu_monk_armor1, kongfu_monk_armor2,
               kongfu_gong, kongfu_selfexplode}},
    {.code = 18.03_lv,
     .name = "陵门口最后一班",
     .field = roomMausoleumDay,
     .waves = {32, 8, 1.19},
     .sends = {REVE, BERS, ANGR, BHEA, DPRO, HTRC, NUCR, FISH, SHUL, TORC, KNIF, MIMP, spider_king, kongfu_gong,
               kongfu_selfexplode, SOUL, GAMA, HACK, WHEE}},
    {.code = 18.11_lv, .field = roomDreamland, .waves = {30, 10, 1.16}, .sends = {IRON}},
};
