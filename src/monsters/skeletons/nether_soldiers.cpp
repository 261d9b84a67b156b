// Black skeletons with axes and swords. Most scorch whoever stands near while they strike.
#include "level/level_table.h"
#include "level/minigames.h"
#include "monsters/humanoid.h"
#include "monsters/kinds.h"

namespace {

// Holds everywhere but in the puzzle monsters_side. Four of the five rows below limit their
// burning by it; NetherServant has no such limit. It must stand above them, as objects in one file
// are initialised from top to bottom.
const LevelSet unless_player_sends{.but_not = {{.puzzles = {puzzle::monsters_side}}}};

// On 6.15 and 15.23 it runs at 1.547 instead of 0.667, more than twice as fast. The hardest
// difficulty raises both protection values from 0.2 to 0.5; the two changes are independent and
// can hold together.
const MonsterKind nether_warrior{{"NetherWarrior", &kind::Enemy, make<Humanoid>, {.sprite = sprNetherWarrior}},
                                 {.hp = 400,
                                  .speed = -2.0 / 3,
                                  .changes = {{{.levels = {6.15_lv, 15.23_lv}}, {.speed = -1.547, .runs = true}},
                                              {{.from_difficulty = difficulty::hardest}, {.protection = {0.5, 0.5}}}},
                                  .material = Material::Bone,
                                  .attack_height = 0,
                                  .fire_resistance = true,
                                  .fall_resistance = 8848,
                                  .protection = {0.2, 0.2},
                                  .burning = {.damage = 1.5, .levels = unless_player_sends},
                                  .cries = sounds::wither_skeleton_cries}};
const MonsterKind nether_servant{{"NetherServant", &kind::Enemy, make<Humanoid>, {.sprite = sprNetherServant}},
                                 {.hp = 360,
                                  .speed = -1.547,
                                  .material = Material::Bone,
                                  .cold_resistance = true,
                                  .burning = {.damage = 1.5},
                                  .cries = sounds::wither_skeleton_cries,
                                  .runs = true,
                                  .helmet = 150}};

// Hard to hurt until it strikes.
class NetherLeader : public Humanoid {
 protected:
  // Adds a burn of its own while it strikes. The damage comes from the row, so a change to
  // .burning there alters this too; the reach of 150 is fixed here.
  void act() override {
    constexpr double far_around = 150;
    if (hero && mode == Attacking && !dead) burn_around(row_of_kind().burning.damage, far_around);
  }
};
// Only the walking part of the protection is named, so the rest keeps its default: that is what
// makes it easier to hurt once it stops to strike. The hardest difficulty raises 0.8 to 0.95. On
// level 0.03 it has sixteen times the health at less than half the pace.
const MonsterKind nether_leader{
    {"NetherLeader", &kind::Enemy, make<NetherLeader>, {.sprite = sprNetherLeader}},
    {.hp = 500,
     .speed = -29.0 / 30,
     .changes = {{{.levels = {0.03_lv}}, {.hp = 8000, .speed = -0.4, .cold_resistance = true}},
                 {{.from_difficulty = difficulty::hardest}, {.protection = {.walking = 0.95}}}},
     .material = Material::Bone,
     .attack_height = 0,
     .fire_resistance = true,
     .protection = {.walking = 0.8},
     .burning = {.damage = 2, .levels = unless_player_sends},
     .light = {.size = 10, .colour = colour::red, .ahead = -5, .up = 1 / 1.18},
     .cries = sounds::wither_skeleton_cries,
     .swims = true}};

class WitherBerserker : public Humanoid {
 protected:
  void act() override {
    constexpr OnLevels surprise{3.15_lv};
    // Body and shadow go together: a shadow left behind would give the hidden one away. This holds
    // only on level 3.15 and only in the mode OnShow.
    if (mode == OnShow && surprise()) image_alpha = shadow.alpha = 0;
  }
};
const MonsterKind wither_berserker{
    {"WitherBerserker", &kind::Enemy, make<WitherBerserker>, {.sprite = sprWitherBerserker}},
    {.hp = 200,
     .speed = -2.0 / 3,
     .changes = {{{.from_difficulty = difficulty::hardest}, {.hp = 300}}},
     .material = Material::Bone,
     .fire_resistance = true,
     .burning = {.damage = 1.5, .when = BurningRow::UnderFlag, .levels = unless_player_sends},
     .cries = sounds::wither_skeleton_cries}};
// Like the berserker in health, pace and damage, but its burning spares SpikeBlock and it is
// absent from the minigame steered_machine.
const MonsterKind wither_skeleton{{"WitherSkeleton", &kind::Enemy, make<Humanoid>, {.sprite = sprWitherSkeleton}},
                                  {.hp = 200,
                                   .speed = -2.0 / 3,
                                   .changes = {{{.from_difficulty = difficulty::hardest}, {.hp = 300}}},
                                   .material = Material::Bone,
                                   .fire_resistance = true,
                                   .burning = {.damage = 1.5,
                                               .when = BurningRow::UnderFlag,
                                               .levels = unless_player_sends,
                                               .spares = KindSet("SpikeBlock")},
                                   .absent = LevelSet{.minigames = {minigame::steered_machine}},
                                   .cries = sounds::wither_skeleton_cries,
                                   .swims = true,
                                   .limp = sprWitherMage}};

}  // namespace
