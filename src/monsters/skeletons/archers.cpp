// Archers with more than a bow: skeleton.cpp has the plain one.
#include "core/particle_types.h"
#include "monsters/bow.h"
#include "monsters/calls.h"
#include "monsters/kinds.h"

namespace {

// Once it is hurt it burns from within: it shoots all the better, and not for long.
class NetherArcher : public Humanoid {
 protected:
  // At 300 health or less each call takes 0.2 away, or 0.1 on the hardest difficulty. If nobody
  // hits it, it lasts 300 / 0.2 = 1500 calls, and 3000 on the hardest.
  void act() override {
    // The same 300 stands in .nervous of the kind below, so that the burning goes together with
    // the change in its shooting. Change both at once.
    constexpr double burns_out = 300;
    if (hp > burns_out) return;
    // A copy, so that the green stays with this archer and global::partEmber keeps its own colours
    // for others.
    ParticleType ember = global::partEmber;
    ember.colours = {colour::green};
    particles().burst(over_body(), ember, 1);
    hp -= situation().difficulty == difficulty::hardest ? 0.1 : 0.2;
  }
};
// The first 200 of its 500 health go without any burning. That part comes from make<NetherArcher>,
// not from the row: a kind made from plain Humanoid with the same Bow would shoot alike, but
// wouldn't lose health by itself.
const MonsterKind nether_archer{{"NetherArcher", &kind::Enemy, make<NetherArcher>, {.sprite = sprNetherArcher}},
                                {.hp = 500,
                                 .speed = -2.0 / 3,
                                 .material = Material::Bone,
                                 .attack_height = 0,
                                 .non_melee = true,
                                 .fire_resistance = true,
                                 .fall_resistance = 8848,
                                 .abilities = {with<Bow>({.pull = 13,
                                                          .speed = 19,
                                                          .slack = 1.3,
                                                          .arrow = {.fire_type = Bullet::Burning},
                                                          .nervous = 300,
                                                          .last_arrows = {.damage = 180, .fire_type = Bullet::Cursed},
                                                          .furthest = 970})},
                                 .light = {.size = 10, .colour = colour::orange, .ahead = -5, .up = 1 / 1.18},
                                 .cries = sounds::wither_skeleton_cries,
                                 .swims = true,
                                 .helmet = 300}};

// Under a tombstone, of which there are four. The dead get up where it walks.
const MonsterKind necrotombstone_skeleton{
    {"NecrotombstoneSkeleton", &kind::Enemy, make<Humanoid>, {.sprite = sprNecrotombstoneSkeleton}},
    {.hp = 1200,
     .speed = -7.0 / 15,
     .changes = {{{.levels = {1.15_lv}}, {.hp = 20000}}},
     .material = Material::Bone,
     .non_melee = true,
     .abilities = {with<Bow>({.elsewhere = {{{.levels = {1.15_lv}}, {.arrow = {.damage = 280}}}}}),
                   with<Calls>({.then = {300, 300},
                                .called = {{MonsterId::Skull, 5, false}, {MonsterId::SkeletonWarrior}},
                                .ahead = 0})},
     .sorts = 4,
     .cries = sounds::skeleton_cries}};

}  // namespace
