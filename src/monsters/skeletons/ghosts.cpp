// Spirits that hide in the dark. Lanterns and fire bring all of them out; the black ones mind no other light.
#include "monsters/bow.h"
#include "monsters/haunting.h"
#include "monsters/kinds.h"
#include "monsters/last_blast.h"

namespace {

// Shared by the kinds of this file except koishi_skeleton, which sets no fall resistance.
constexpr double never_hurt = 8848;  // by a fall
// Flames aren't named here, so they keep their default. wither_ghost, ghost_leader and
// ghost_archer use this row. ghost_berserker and ghost_warrior leave .lights alone, and
// koishi_skeleton needs a row of its own, because it turns flames off as well.
constexpr LightsRow only_fire{.machines = false, .shots = false};
// For the three kinds that use only_fire. It has to stand above them, since objects in one file
// are built in the order in which they are declared.
const SoundSet black_ghost_cries{sndGhost1,          sndGhost2,          sndGhost3,
                                 sndWitherSkeleton1, sndWitherSkeleton2, sndWitherSkeleton3};

// There is no class for it: it is made as a plain Humanoid, and its haunting comes wholly from the
// ability in its row. Its burning is limited to the hardest difficulty, while ghost_leader below
// has a stronger one, 2 against 1.5, without such a limit.
const MonsterKind wither_ghost{{"WitherGhost", &kind::Enemy, make<Humanoid>, {.sprite = sprWitherGhost}},
                               {.hp = 650,
                                .speed = -8.0 / 9,
                                .material = Material::Bone,
                                .fire_resistance = true,
                                .fall_resistance = never_hurt,
                                .abilities = {with<Haunting>({.lights = only_fire})},
                                .burning = {.damage = 1.5, .levels = {.from_difficulty = difficulty::hardest}},
                                .drift = 0.6,
                                .wisps = Wisps::Black,
                                .cries = black_ghost_cries}};
// Behind its shield until it strikes.
const MonsterKind ghost_leader{{"GhostLeader", &kind::Enemy, make<Humanoid>, {.sprite = sprGhostLeader}},
                               {.hp = 1100,
                                .speed = -0.9,
                                .material = Material::Bone,
                                .fire_resistance = true,
                                .fall_resistance = never_hurt,
                                .abilities = {with<Haunting>({.lights = only_fire})},
                                .protection = {.walking = 0.3},
                                .burning = {.damage = 2},
                                .wisps = Wisps::Black,
                                .cries = black_ghost_cries,
                                .helmet = 400}};
// Pulls its bow like nether_archer, with the same 13 and 1.3, but its ordinary arrows already are
// the cursed ones of 180 damage that the other keeps for last. Being a plain Humanoid, it doesn't
// burn itself out either. .nervous is 300 for both, which this one reaches after losing 100 of its
// 400 health, and the other after 200 of 500.
const MonsterKind ghost_archer{{"GhostArcher", &kind::Enemy, make<Humanoid>, {.sprite = sprGhostArcher}},
                               {.hp = 400,
                                .speed = -8.0 / 9,
                                .material = Material::Bone,
                                .attack_height = 0,
                                .non_melee = true,
                                .fire_resistance = true,
                                .fall_resistance = never_hurt,
                                .abilities = {with<Haunting>({.hides = HauntingRow::Shielded,
                                                              .lights = only_fire,
                                                              .hurries = {.levels = {1.06_lv, 14.09_lv}},
                                                              .first_alpha = 1}),
                                              with<Bow>({.pull = 13,
                                                         .slack = 1.3,
                                                         .arrow = {.damage = 180, .fire_type = Bullet::Cursed},
                                                         .nervous = 300,
                                                         .stands = false})},
                                .wisps = Wisps::Black,
                                .cries = black_ghost_cries,
                                .helmet = 300}};
// Its explosion comes from the LastBlast ability, not from the Berserker class, so changes to
// Berserker::blow_up() don't reach it, and it neither storms on while it strikes nor throws
// charges. It has 2 for the hardest difficulty where Berserker has 3.
const MonsterKind ghost_berserker{{"GhostBerserker", &kind::Enemy, make<Humanoid>, {.sprite = sprGhostBerserker}},
                                  {.hp = 200,
                                   .speed = -0.7,
                                   .material = Material::Bone,
                                   .fire_resistance = true,
                                   .fall_resistance = never_hurt,
                                   .abilities = {with<Haunting>({.hides = HauntingRow::Untouchable,
                                                                 .haste = {0, 0},
                                                                 .sinking = 124 / 15.0,
                                                                 .sinks_seen = false,
                                                                 .first_alpha = 1}),
                                                 with<LastBlast>({.on_hardest = 2})},
                                   .wisps = Wisps::Black,
                                   .cries = sounds::wither_skeleton_cries}};
// On level 15.23 the changed row replaces its speed: 1.547 instead of about 0.667, so it is more
// than twice as fast there. Its burning has two limits besides: it must be awake, and the puzzle
// on the monsters' side is left out.
const MonsterKind ghost_warrior{
    {"GhostWarrior", &kind::Enemy, make<Humanoid>, {.sprite = sprGhostWarrior}},
    {.hp = 400,
     .speed = -2.0 / 3,
     .changes = {{{.levels = {15.23_lv}}, {.speed = -1.547}}},
     .material = Material::Bone,
     .attack_height = 0,
     .fire_resistance = true,
     .fall_resistance = never_hurt,
     .abilities = {with<Haunting>({.hides = HauntingRow::Untouchable, .sinks_seen = false})},
     .burning = {.damage = 1.5,
                 .when = BurningRow::Awake,
                 .levels = {.but_not = {{.puzzles = {puzzle::monsters_side}}}}},
     .wisps = Wisps::Black,
     .cries = sounds::wither_skeleton_cries}};

// Two who come with a mind reader: one always hurries, and the other nobody notices, though it walks in plain sight.
const MonsterKind satori_ghost{
    {"SatoriGhost", &kind::Enemy, make<Humanoid>, {.sprite = sprSatoriGhost}},
    {.hp = 700,
     .speed = -0.6,
     .material = Material::Bone,
     .fall_resistance = never_hurt,
     .abilities = {with<Haunting>({.hides = HauntingRow::Untouchable, .haste = {2, 3}, .hurries = {}})},
     .wisps = Wisps::White,
     .cries = sounds::ghost_cries}};
// Uses Haunting with much of it switched off: no floating, no haste, no light that counts, and
// full alpha from the start. The row for being untouchable names both a level and a difficulty.
const MonsterKind koishi_skeleton{
    {"KoishiSkeleton", &kind::Enemy, make<Humanoid>, {.sprite = sprKoishiSkeleton}},
    {.hp = 1000,
     .speed = -0.6,
     .material = Material::Bone,
     .fire_resistance = true,
     .abilities = {with<Haunting>({.untouchable = {{.levels = {2.06_lv}, .from_difficulty = difficulty::hardest}},
                                   .lights = {.machines = false, .shots = false, .flames = false},
                                   .haste = {0, 0},
                                   .floats = false,
                                   .first_alpha = 1})},
     .cries = sounds::skeleton_cries}};

}  // namespace
