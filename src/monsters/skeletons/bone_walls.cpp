// Walls of bones that a caster raises before itself. They take the blows for those behind, and sooner or later somebody
// steps out of them.
#include "combat/bursts.h"
#include "combat/factories.h"
#include "monsters/kinds.h"
#include "monsters/water_body.h"
#include "runtime/random.h"

namespace {

struct WallKind : MonsterKind {
  Bones bones;
  std::vector<MonsterId> inside;  // one of them
};

class Wall : public Enemy {
 public:
  void create() override {
    Enemy::create();
    image_speed = 0;
    // Only when this runs out does somebody step out. A wall that is broken earlier falls apart in
    // step() and frees nobody.
    alarm[FallsApart] = 300;
    play_one({sndBoneRise1, sndBoneRise2, sndBoneRise3});
  }

  void step() override {
    Enemy::step();
    if (pausing || !alive()) return;
    // The comparison itself is the picture's number, 0 or 1: with 500 health the second picture
    // shows from 250 down.
    image_index = hp <= max_hp / 2;
    run_water_body(*this);
    grow();
    if (dead && death_reason == DeathReason::Ordinary) fall_apart();
  }

  void alarm_event(int) override {
    sound_play(sndBoneWallDestroyed, {.priority = 10});
    fall_apart();
    // fall_apart() has already called remove(), yet place, side and kind are still read here, so
    // the object must outlive that call.
    if (Enemy* freed = enemy_create(x, z, one_of(wall().inside), party)) freed->position_init(z, 0);
  }

 private:
  enum Alarm { FallsApart };
  // Holds because both kinds that make a Wall are WallKinds. With a plain MonsterKind the cast
  // would be wrong.
  const WallKind& wall() const { return static_cast<const WallKind&>(kind()); }

  void grow() {
    constexpr double pace = 13, highest_bone = 80;
    if (!buried || height >= 0 || in_air || above_water) return;
    burst_bones(*this, wall().bones, 1, highest_bone);
    // Capped, so that it stops level with the ground: from -20 it goes to -7, and then to 0
    // instead of 6.
    height = std::min(height + pace, 0.0);
  }
  void fall_apart() {
    burst_bones(*this, wall().bones, 5);
    remove();
  }
};

using enum MonsterId;
const WallKind bone_wall{{{"BoneWall", &kind::Enemy, make<Wall>, {.sprite = sprBoneWallBase}},
                          {.hp = 500, .material = Material::Bone, .has_limbs = false, .harmless = true}},
                         Bones::Pale,
                         {Skeleton, SkeletonServant, Skull, SkeletonWarrior}};
const WallKind wither_bone_wall{
    {{"WitherBoneWall", &kind::Enemy, make<Wall>, {.sprite = sprWitherBoneWallBase}},
     {.hp = 500, .material = Material::Bone, .has_limbs = false, .harmless = true, .fire_resistance = true}},
    Bones::Black,
    {NetherWarrior, NetherArcher, DullahanHead, NetherServant}};

}  // namespace
