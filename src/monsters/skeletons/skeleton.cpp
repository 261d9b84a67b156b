#include "combat/games.h"
#include "monsters/bow.h"
#include "monsters/kinds.h"
#include "projectiles/kinds.h"

// The archer that every crypt has. On one level they wear pumpkins and shoot ice.
class Skeleton : public Humanoid {
 protected:
  Pose pose() const override {
    Pose pose = Humanoid::pose();
    if (pumpkin_feast()) pose.lost = sprSkeletonHead;
    return pose;
  }
  void draw_own_limb(const Limb& limb, const LimbPlace& place) const override {
    if (limb.sprite != sprPumpkinHead) Humanoid::draw_own_limb(limb, place);
    else if (pumpkin_feast()) draw_limb(limb, 0, place);
  }
};

// On the hardest difficulty they pull twice in each frame, the second time half as far.
static constexpr double two_pulls = 1 / (1 - 14 / 15.0 * 29 / 30);

const MonsterKind kind::Skeleton{
    {"Skeleton", &kind::Enemy, make<::Skeleton>, {.sprite = sprSkeleton}},
    {.hp = 300,
     .speed = -2.0 / 3,
     .changes = {{{.from_difficulty = difficulty::hardest}, {.speed = -29.0 / 30}}},
     .material = Material::Bone,
     .non_melee = true,
     .fall_resistance = 8848,
     .abilities = {with<Bow>({.elsewhere = {{{.from_difficulty = difficulty::hardest}, {.pull = two_pulls}},
                                            {{.levels = {15.60_lv}}, {.arrow = {.kind = &kind::IceArrow}}},
                                            {{.levels = {15.60_lv}, .from_difficulty = difficulty::hardest},
                                             {.pull = two_pulls, .arrow = {.kind = &kind::IceArrow}}}}})},
     .cries = sounds::skeleton_cries,
     .swims = true,
     .head = sprSkeletonHead,
     .loose_head = MonsterId::Skull}};
