#include "core/countdown.h"
#include "monsters/kinds.h"
#include "monsters/marksman.h"
#include "monsters/swallows.h"
#include "projectiles/kinds.h"

// Can't walk: as long as it sees nobody it leaps, 100 pixels at a time. Its shells lift what stands near their end.
class Shulker : public Humanoid {
 public:
  double jump_timer = 0;
  FIELDS(Humanoid, jump_timer)

  void create() override {
    Humanoid::create();
    weightless = true;  // from the start, or one that comes over water would drown
    jump_timer = WaitRow{20, 50}.drawn();
  }

 protected:
  void act() override {
    constexpr double inside = 940, leap = 100;
    constexpr WaitRow rest{50, 80};
    sprite_index = mode == Attacking ? sprShulkerFire : sprShulker;
    weightless = height == 0 && fall_speed >= 0;  // also on water and in the air; once lifted it falls
    if (mode == OnShow || mode == Attacking || entered_house) return;
    if (x <= inside && (unable || dead)) return;  // only its leap into the field can't be stopped
    jump_timer = alarm_go(jump_timer);
    if (!alarm_triggered(jump_timer)) return;
    move_speed = -leap * facing();  // also through the door: nobody who stands still gets that far
    x += move_speed;
    jump_timer = rest.drawn();
  }
};

static const MonsterKind shulker{{"Shulker", &kind::Enemy, make<::Shulker>, {.sprite = sprShulker}},
                                 {.hp = 600,
                                  .attack_height = 20,
                                  .non_melee = true,
                                  .fire_resistance = true,
                                  .cold_resistance = true,
                                  .fall_resistance = 10,
                                  .abilities = {with<Marksman>({.shot = &kind::ShulkerBullet, .every = {50, 80}}),
                                                with<Swallows>({.what = &kind::Boulder, .reach = 64})},
                                  .protection = {.walking = 0.3, .biting = 0.3}}};
