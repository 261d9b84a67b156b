#include "core/layers.h"
#include "monsters/humanoid.h"
#include "monsters/kinds.h"

// Heavy, slow, and glowing in the dark.
class RedZombie : public Humanoid {
 public:
  void draw() override {
    Humanoid::draw();
    if (!dead) draw_light(x, y - drawn_height() / 1.15, 20, 20, colour::red, 1);
  }
};

const MonsterKind kind::RedZombie{{"RedZombie", &kind::Enemy, make<::RedZombie>, {.sprite = sprRedZombie}},
                                  {.hp = 3200,
                                   .speed = -23.0 / 60,
                                   .hardest_hp = 4800,
                                   .texture = Material::Flesh,
                                   .cries = sounds::zombie_groans,
                                   .first_cry = 150,
                                   .swims = true}};
