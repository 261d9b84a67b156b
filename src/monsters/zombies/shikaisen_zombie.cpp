#include "monsters/humanoid.h"
#include "monsters/kinds.h"
#include "monsters/pot.h"

// Comes wounded, with a second life in the pot on its back. Hurt too much, it drops that.
class ShikaisenZombie : public Humanoid {
 public:
  Ref<Pot> pot;
  FIELDS(Humanoid, pot)

  std::vector<Ref<Enemy>> companions() const override { return {pot.get()}; }
  // The pot is lifted off his back.
  void over_anti_gravity() override {
    if (pot) pot->held = false;
  }
  void draw() override {
    if (pot) pot->draw_held(-30, 37);
    Humanoid::draw();
  }

 protected:
  void act() override {
    if (!pot) return;
    if (hp <= row_of_kind().torn_from) pot->held = false;
    if (dead) pot->revive_owner();
  }
};

const MonsterKind kind::ShikaisenZombie{
    {"ShikaisenZombie", &kind::Enemy, make<::ShikaisenZombie>, {.sprite = sprShikaisenZombie}},
    {.hp = 2100,
     .first_hp = 600,
     .speed = -2.0 / 3,
     .changes = {{{.from_difficulty = difficulty::hardest}, {.hp = 3200}}},
     .material = Material::Flesh,
     .torn_from = 300,
     .cries = sounds::zombie_groans,
     .first_cry = 150}};
