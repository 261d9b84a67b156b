#include "monsters/humanoid.h"
#include "monsters/kinds.h"
#include "runtime/world.h"

// Runs with a pickaxe. One that bears a flag makes all other bones of its side run, wherever they are, as long as it
// stands: twice as fast with a flag, three times with a rally flag. Enemy::let_go_of_links slows them down again.
class SkeletonServant : public Humanoid {
 protected:
  void act() override {
    if (!flag || dead) return;
    world().each<Enemy>(kind::Enemy, [this](Enemy& other) {
      if (other.party != party || other.material != Material::Bone || other.is(kind::SkeletonServant)) return;
      other.flag_skeleton = this;
      other.speed_boost = flag;
      other.image_blend = {205, 140, 255};
    });
  }
};

const MonsterKind kind::SkeletonServant{
    {"SkeletonServant", &kind::Enemy, make<::SkeletonServant>, {.sprite = sprSkeletonServant}},
    {.hp = 360,
     .speed = -1.547,
     .material = Material::Bone,
     .cold_resistance = true,
     .cries = sounds::skeleton_cries,
     .cries_every = 400,
     .runs = true}};
