/*
 * Lists the rows for 9.01 to 9.11, which give wave numbers and monsters and leave all other
 * settings at their defaults.
 */
#include "chapters.h"

using namespace monster_flag;

// No row has a name, so level_name falls through to its last line: 9.03 shows the name of chapter
// 9 and the number 3 filled into strLevelDays. 9.11 has no belt here, yet belt_takes_bar holds for
// it because of its number 11.
const std::vector<Level> chapter9{
    {.code = 9.01_lv, .waves = {22, 11, 1.17}, .sends = {LEAT, IRON, SKEL, SPID, HEAD}},
    {.code = 9.02_lv, .waves = {24, 8, 1.138}, .sends = {LEAT, IRON, GHOS, SPID, MOTH, BERS, CREP}},
    {.code = 9.03_lv, .waves = {21, 7, 1.144}, .sends = {LEAT, IRON, REVE, DULL, SLIM, NECE}},
    {.code = 9.04_lv, .waves = {30, 10, 1.146}, .sends = {REVE, CHAR, SLIM, EXAN, NETH, ARCH, ANGR, CREP, GEMI}},
    {.code = 9.05_lv, .waves = {36, 9, 1.1361}, .sends = {LEAT, IRON, GHOS, MUMM, WICK, EMPE, MIKO, GEMI}},
    {.code = 9.06_lv, .waves = {28, 7, 1.1361}, .sends = {LEAT, IRON, BERS, ARCH, CREP, NECE}},
    {.code = 9.07_lv, .waves = {30, 10, 1.1233}, .sends = {LEAT, IRON, SKEL, GARG, REVE, REVK}},
    {.code = 9.08_lv, .waves = {24, 12, 1.1366}, .sends = {LEAT, IRON, SKEL, NECE, HEMA, GEMI, PIAT, PIEX}},
    {.code = 9.09_lv,
     .waves = {21, 7, 1.1361},
     .sends = {LEAT, IRON, MUMM, CAVE, GHAS, BERS, ARCH, REVK, CREP, HEMA, GEMI}},
    {.code = 9.10_lv, .waves = {30, 10, 1.1361}, .sends = {LEAT, IRON, BERS, ARCH, REVK, CREP, HEMA, GEMI}},
    {.code = 9.11_lv, .waves = {30, 10, 1.121}, .sends = {LEAT, IRON, BERS, ARCH, REVK, CREP, HEMA, GEMI}},
};
