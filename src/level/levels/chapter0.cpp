/*
 * Holds the rows for level 0 and the codes from 0.01 to 0.18, with their wave numbers and
 * monsters.
 */
#include "chapters.h"

using namespace monster_flag;

// level_row keeps pointers to these rows, so they must stay in place. A row without .name has an
// empty own_name; for 0.18 the label in only_counted is found before that matters.
const std::vector<Level> chapter0{
    {.code = 0_lv, .waves = {20, 10, 1.14}, .sends = {REGU, LEAT, IRON}},
    {.code = 0.01_lv, .waves = {30, 10, 1.16}, .sends = {REGU, IRON, SKEL, MUMM, GHAS, REVE, MAGE, LIFE}},
    {.code = 0.02_lv,
     .name = "头都先到了",
     .waves = {36, 9, 1.16},
     .sends = {HEAD, DHEA, EXAN, ZOMH, SMAL, RHEA, FLYH, BHEA}},
    {.code = 0.03_lv, .name = "一夫当灶", .waves = {1, 1, 1.5}, .sends = {SPID, REVE, REFL, DISP, LEAD, FLYH}},
    {.code = 0.04_lv, .waves = {30, 10, 1.147}, .sends = {IRON}},
    {.code = 0.05_lv, .waves = {48, 12, 1.1}, .sends = {IRON}},
    {.code = 0.15_lv,
     .name = "门口停着大飞碟",
     .waves = {30, 15, 1.16},
     .sends = {LEAT, IRON, GHAS, SHIK, HORS, GOLD, KING}},
    {.code = 0.18_lv, .waves = {20, 10, 1.16}, .sends = {REGU, LEAT, IRON, HORS}},
};
