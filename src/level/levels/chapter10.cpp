#include "chapters.h"

using namespace level_words;

// clang-format off
const std::vector<Level> chapter10{
    {.code = 10.01_lv,
     .waves = {22, 11, 1.17},
     .harder = {{22, 11, 1.19}},
     .sends = {CappedZombie, HelmetZombie, Skeleton, Skull, MineZombie, SatoriGhost, KoishiSkeleton, SatoriSkeleton}},
};
