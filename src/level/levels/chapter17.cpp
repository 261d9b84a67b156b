#include "chapters.h"

using namespace monster_flag;

const std::vector<Level> chapter17{
    {.code = 17.18_lv, .field = roomHalloween, .waves = {20, 10, 1.16}, .sends = {IRON}},
};
