#include "core/countdown.h"
#include "level/field_effects.h"
#include "monsters/kinds.h"
#include "monsters/ram.h"

// Wears his boat wherever he goes. On water he throws up waves before him, and rams three times as hard.
class ShipZombie : public Humanoid {
 public:
  double wave_timer = 5;
  FIELDS(Humanoid, wave_timer)

 protected:
  void act() override {
    wave_timer = timer_go(wave_timer);
    if (wave_timer > 0 || !swimming || !ability<Ram>()->dash) return;
    force_wave_create(*this);
    wave_timer = 10;
  }
};

static const MonsterKind ship_zombie{{"ShipZombie", &kind::Enemy, make<::ShipZombie>, {.sprite = sprShipZombie}},
                                     {.hp = 1200,
                                      .speed = -2.0 / 3,
                                      .texture = Material::Flesh,
                                      .abilities = {with<Ram>({.damage = 1500, .afloat = 4500})},
                                      .cries = sounds::zombie_groans,
                                      .first_cry = 150,
                                      .swims = true,
                                      .boat = MonsterRow::Golden}};
