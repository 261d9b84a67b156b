// Casters who charm machines: the plain one, one who casts without end, and their king, who calls soldiers as well.
#include "monsters/calls.h"
#include "monsters/escort.h"
#include "monsters/hover.h"
#include "monsters/kinds.h"
#include "monsters/spheres.h"

// Escort and Spheres run on their defaults here. Level 0.03 gives it thirty times the health,
// 12000 against 400, at half the pace. The .up of the light is 2 / 3.0 because 2 / 3 in whole
// numbers would give 0.
const MonsterKind kind::Reverser{
    {"Reverser", &kind::Enemy, make<Humanoid>, {.sprite = sprReverser}},
    {.hp = 400,
     .speed = -0.5,
     .changes = {{{.levels = {0.03_lv}}, {.hp = 12000, .speed = -0.25, .cold_resistance = true}}},
     .material = Material::Bone,
     .fire_resistance = true,
     .abilities = {with<Escort>(), with<Spheres>()},
     .light = {.size = 10, .colour = colour::purple, .ahead = -5, .up = 2 / 3.0},
     .cries = sounds::wither_skeleton_cries,
     .swims = true}};

// Waits 100 before the first sphere and between the later ones, then 50 once weak, which doubles
// its rate.
static const MonsterKind angry_reverser{
    {"AngryReverser", &kind::Enemy, make<Humanoid>, {.sprite = sprAngryReverser}},
    {.hp = 600,
     .speed = -0.5,
     .changes = {{{.levels = {15.01_lv}}, {.boat = true}}},
     .material = Material::Bone,
     .fire_resistance = true,
     .abilities = {with<Escort>(),
                   with<Spheres>({.first = 100, .every = 100, .every_when_weak = 50, .gem = colour::purple})},
     .light = {.size = 10, .colour = colour::red, .ahead = -5, .up = 2 / 3.0},
     .cries = sounds::wither_skeleton_cries,
     .swims = true,
     .limp = sprReverser}};

static const MonsterKind reverser_king{
    {"ReverserKing", &kind::Enemy, make<Humanoid>, {.sprite = sprAngryReverser}},
    {.hp = 300,
     .speed = -2.0 / 3,
     .changes = {{{.levels = {0.03_lv}}, {.hp = 12000, .speed = -0.25, .cold_resistance = true}}},
     .material = Material::Bone,
     .fire_resistance = true,
     .fall_resistance = 8848,
     .abilities = {with<Hovering>({.height = 0, .levels = {.except = {15.11_lv, 15.37_lv}}}),
                   with<Calls>({.then = {250, 350},
                                .first_there = {{{.levels = {15.01_lv, 15.14_lv}}, {200, 300}}},
                                .called = {{MonsterId::NetherWarrior, 3}, {MonsterId::NetherServant}}}),
                   with<Spheres>({.first = 300,
                                  .every_there = {{{.levels = {15.59_lv}}, 180}},
                                  .levels = {.except = {15.21_lv, 6.21_lv}},
                                  .gem = colour::purple})},
     .light = {.size = 10, .colour = colour::purple, .ahead = -5, .up = 2 / 3.0},
     .wisps = Wisps::BlackInSmoke,
     .looks = {{{.levels = {15.01_lv, 15.14_lv}}, {{sprReverserHead, sprBerserkerHead}}}},
     .cries = sounds::wither_skeleton_cries}};
