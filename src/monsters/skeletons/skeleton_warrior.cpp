#include "core/progress.h"
#include "level/level_table.h"
#include "monsters/humanoid.h"
#include "monsters/kinds.h"

// Comes out of the ground with sickle, helmet and shield, and shrugs off part of every blow.
class SkeletonWarrior : public Humanoid {
 public:
  void create() override {
    Humanoid::create();
    if (strides_far()) basic_xspeed = -1.547;
  }

 protected:
  bool strides_far() const override { return global::level == 15.23_lv || global::level == 6.15_lv; }
  void act() override {
    damage_resistance = mode != 0 && situation().difficulty == 3 ? 0.5 : 0.2;
    if (global::level == 15.34_lv) remove();  // too strong there
  }
};

const MonsterKind kind::SkeletonWarrior{
    {"SkeletonWarrior", &kind::Enemy, make<::SkeletonWarrior>, {.sprite = sprSkeletonWarrior}},
    {.hp = 240,
     .speed = -2.0 / 3,
     .texture = Material::Bone,
     .attack_height = 0,
     .fall_resistance = 8848,
     .cries = sounds::skeleton_cries}};
