#include "core/progress.h"
#include "monsters/humanoid.h"
#include "monsters/kinds.h"

// The plain walking monster. Six types of it: with cap, helmet, flag, rally flag or shield.
class Zombie : public Humanoid {
 public:
  void create() override {
    Humanoid::create();
    if (global::level == 0.03_lv) {
      maxHP = 8000;
      basic_xspeed = -0.25;
    }
    if (HotBlooded) maxHP *= 3;
    HP = maxHP;
  }
};

const MonsterKind kind::Zombie{{"Zombie", &kind::Enemy, make<::Zombie>, {.sprite = sprZombie}},
                               {.speed = -2.0 / 3,
                                .hardest_hp = 300,
                                .texture = Material::Flesh,
                                .cries = sounds::zombie_groans,
                                .first_cry = 150,
                                .swims = true,
                                .head = sprZombieHead,
                                .loose_head = 106}};
