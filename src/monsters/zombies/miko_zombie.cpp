/*
 * Keeps a summoner unhurt for as long as one of her two companions lives and is on her side. They
 * are called once, on her first frame outside the show, and a lost one isn't replaced, so when
 * both are gone the guard is over for good.
 */
#include "monsters/calls.h"
#include "monsters/kinds.h"
#include "runtime/canvas.h"

namespace {

// Brings a master of fire and one of lightning, and can't be hurt while either stands by her.
class MikoZombie : public Humanoid {
 public:
  bool summoned = false, guarded = false;
  Ref<Enemy> fire_master, lightning_master;
  FIELDS(Humanoid, summoned, guarded, fire_master, lightning_master)

  void draw() override {
    Humanoid::draw();
    if (guarded && !dead) draw_sprite(sprEmperorZombieShield, 0, x, middle(), {.blend = colour::red, .alpha = 0.5});
  }

 protected:
  void act() override {
    if (mode == OnShow) return;
    if (!summoned) {
      summoned = true;
      fire_master = call_beside(*this, MonsterId::FutoZombie, -1);
      lightning_master = call_beside(*this, MonsterId::TozikoZombie, 1);
    }
    // Distance and row play no part here: a companion far away still guards her.
    for (Ref<Enemy>* companion : {&fire_master, &lightning_master})
      if (*companion && ((*companion)->dead || (*companion)->party != party)) *companion = nullptr;
    if (dead) return;
    guarded = fire_master || lightning_master;
    damage_resistance = guarded ? 1 : 0;
    // Refills her every frame, which also undoes losses that went past damage_resistance.
    if (guarded) hp = max_hp;
  }
};

const MonsterKind miko_zombie{
    {"MikoZombie", &kind::Enemy, make<MikoZombie>, {.sprite = sprMikoZombie}},
    {.hp = 1000, .speed = -67.0 / 60, .material = Material::Flesh, .cries = sounds::zombie_groans, .first_cry = 150}};

}  // namespace
