#include "monsters/calls.h"
#include "monsters/kinds.h"
#include "runtime/canvas.h"

namespace {

// Brings a master of fire and one of lightning, and can't be hurt while either stands by her.
class MikoZombie : public Humanoid {
 public:
  bool summoned = false, buffed = false;
  Ref<Enemy> summoned_zombie, summoned_zombie2;
  FIELDS(Humanoid, summoned, buffed, summoned_zombie, summoned_zombie2)

  void draw() override {
    Humanoid::draw();
    if (buffed && !dead) draw_sprite(sprEmperorZombieShield, 0, x, middle(), {.blend = colour::red, .alpha = 0.5});
  }

 protected:
  void act() override {
    if (mode == OnShow) return;
    if (!summoned) {
      summoned = true;
      summoned_zombie = call_beside(*this, MonsterId::FutoZombie, -1);
      summoned_zombie2 = call_beside(*this, MonsterId::TozikoZombie, 1);
    }
    for (Ref<Enemy>* companion : {&summoned_zombie, &summoned_zombie2})
      if (*companion && ((*companion)->dead || (*companion)->party != party)) *companion = nullptr;
    if (dead) return;
    buffed = summoned_zombie || summoned_zombie2;
    damage_resistance = buffed ? 1 : 0;
    if (buffed) hp = max_hp;
  }
};

const MonsterKind miko_zombie{
    {"MikoZombie", &kind::Enemy, make<MikoZombie>, {.sprite = sprMikoZombie}},
    {.hp = 1000, .speed = -67.0 / 60, .material = Material::Flesh, .cries = sounds::zombie_groans, .first_cry = 150}};

}  // namespace
