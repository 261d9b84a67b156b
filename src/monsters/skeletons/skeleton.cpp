#include "core/progress.h"
#include "level/level_table.h"
#include "monsters/archer.h"
#include "monsters/kinds.h"
#include "projectiles/kinds.h"

// The archer that every crypt has. On one level they wear pumpkins and shoot ice.
class Skeleton : public Archer {
 public:
  bool pumpkin = false;
  FIELDS(Archer, pumpkin)

  void create() override {
    Archer::create();
    pumpkin = global::level == 15.6_lv;
  }

 protected:
  void pull() override {
    Archer::pull();
    if (situation().difficulty == 3) bow_warp += (10 - bow_warp) / 30 * damageModifier;
  }
  const Kind& arrow() const override { return pumpkin ? kind::IceArrow : kind::Arrow; }
  Pose pose() const override {
    Pose pose = Archer::pose();
    if (pumpkin) pose.lost = sprSkeletonHead;
    return pose;
  }
  void draw_own_limb(const Limb& limb, const LimbPlace& place) const override {
    if (limb.sprite != sprPumpkinHead)
      Archer::draw_own_limb(limb, place);
    else if (pumpkin)
      draw_sprite(limb.sprite, 0, place.x, place.y, {image_xscale, image_yscale, place.turn, image_blend, image_alpha});
  }
};

const ArcherKind kind::Skeleton{{{"Skeleton", &kind::Enemy, make<::Skeleton>, {.sprite = sprSkeleton}},
                                 {.hp = 300,
                                  .speed = -2.0 / 3,
                                  .hardest_speed = -29.0 / 30,
                                  .texture = Material::Bone,
                                  .non_melee = true,
                                  .fall_resistance = 8848,
                                  .cries = sounds::skeleton_cries,
                                  .swims = true,
                                  .head = sprSkeletonHead,
                                  .loose_head = 60}}};
