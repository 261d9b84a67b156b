#include "chapters.h"

using namespace level_words;

// clang-format off
const std::vector<Level> chapter13{
    {.code = 13.01_lv, .field = roomHalloween, .grows = {.coffins = 3}},
    {.code = 13.02_lv, .field = roomDreamland, .changes = {{.joins = {Zombie, CappedZombie, HostZombie}}}},
    {.code = 13.03_lv, .field = roomDavirovavur, .changes = {{.joins = {Zombie, CappedZombie, DullahanHead}}}},
    {.code = 13.04_lv, .field = roomMausoleum, .grows = {.spawners = 3},
     .changes = {{.joins = {Zombie, CappedZombie, Skull}}}},
    {.code = 13.05_lv, .field = roomSeirensen, .changes = {{.joins = {Zombie, CappedZombie, Slime}}}},
    {.code = 13.06_lv, .field = roomPrologue, .changes = {{.joins = {Zombie, CappedZombie}}}},
    {.code = 13.07_lv, .field = roomVododiror, .changes = {{.joins = {Zombie, CappedZombie, RealSkeletonMage}}}},
    {.code = 13.08_lv, .field = roomVododiror, .changes = {{.joins = {Zombie, CappedZombie, RealSkeletonMage}}}},
    {.code = 13.09_lv, .field = roomVododiror, .changes = {{.joins = {Zombie, CappedZombie, RealSkeletonMage}}}},
    {.code = 13.12_lv, .field = roomLibrary, .minigame = minigame::called_waves},
    {.code = 13.19_lv, .changes = {{.joins = {Zombie, CappedZombie}}}},
};
