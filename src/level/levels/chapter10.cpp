#include "chapters.h"

using namespace monster_flag;

const std::vector<Level> chapter10{
    {.code = 10.01_lv, .waves = {22, 11, 1.17}, .sends = {LEAT, IRON, SKEL, HEAD, MINZ, STGH, KOIS, SATO}},
};
