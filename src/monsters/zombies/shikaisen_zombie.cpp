#include "monsters/humanoid.h"
#include "monsters/kinds.h"
#include "monsters/pot.h"

// Comes wounded, with a second life in the pot on its back. Hurt too much, it drops that.
class ShikaisenZombie : public Humanoid {
 public:
  Ref<Pot> pot;
  FIELDS(Humanoid, pot)

  void create() override {
    Humanoid::create();
    HP = 600;
  }

  void draw() override {
    if (pot && pot->hold) {
      const Point back = beside({0, 0, facing() * image_angle}, image_xscale, image_yscale, 30, -37);
      pot->x = x + back.x, pot->height = height - back.y, pot->z = z;
      pot->image_angle = image_angle;
      pot->position_update();
      pot->draw_held();
    }
    Humanoid::draw();
  }

 protected:
  void act() override {
    if (!pot) return;
    if (HP <= weak) pot->hold = false;
    if (dead) pot->revive_owner();
  }
  Pose pose() const override {
    Pose pose = Humanoid::pose();
    pose.health = HP <= weak ? 0 : 1;
    return pose;
  }

 private:
  static constexpr double weak = 300;
};

const MonsterKind kind::ShikaisenZombie{
    {"ShikaisenZombie", &kind::Enemy, make<::ShikaisenZombie>, {.sprite = sprShikaisenZombie}},
    {.hp = 2100,
     .speed = -2.0 / 3,
     .changes = {{{.from_difficulty = 3}, {.hp = 3200}}},
     .texture = Material::Flesh,
     .cries = sounds::zombie_groans,
     .first_cry = 150}};
