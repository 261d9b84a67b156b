#include "assets.h"
#include "combat/enemy.h"
#include "combat/machine_painter.h"
#include "core/countdown.h"
#include "core/progress.h"
#include "kind_set.h"
#include "kinds.h"
#include "level/level_main.h"
#include "level/named_kind.h"
#include "runtime/sound.h"
#include "runtime/world.h"

// Calms the wind. Driven, it blows all that flies off the field, and fog and smoke with it, and is gone. For a star
// shard it only pushes the monsters back for a while: level/weather.cpp.
class WoodenFan : public Weapon {
 public:
  bool ready = true;
  double fan = 0;                     // angle of the blades
  double fan_timer = 0;               // left of the star shard
  FIELDS(Weapon, ready, fan, fan_timer)

  enum FanAlarm { Fade = 0 };

  void alarm_event(int) override {
    alarm[Fade] = 1;
    image_alpha -= 1.0 / 15;
    if (image_alpha <= 1e-5) remove();
  }
  void step() override {
    Weapon::step();
    if (stopped || !alive()) return;
    if (drived) {
      drived = 0;
      ready = false;
      nobean = true;
      alarm[Fade] = 75;
      sound_play(sndBlover, {.priority = 10});
    }
    if (nobean) blow();
    if (bean) push_back();
    turn();
  }
  void destroy() override {
    Weapon::destroy();
    if (LevelMain* level = level_main()) level->wind_force = level->wind_force_change_speed;  // from calm
  }
  void compose(MachinePainter& paint) const override {
    paint.part(sprWoodenFanPillar, 1);
    paint.part(sprWoodenFanBlades, 0, 0, -3, {.angle = fan});
  }

 private:
  void blow() {
    invincible = true;
    static const KindSet sticky("Slime");
    world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
      if (monster.party == party || !monster.flying || monster.height < 20 || sticky.holds(monster) ||
          global::level == 0.03_lv)
        return;
      monster.knockback_speed += 25;
      monster.blover = true;
    });
    if (global::level != 15.49_lv) NamedKind("Fog").set("invisible", int64_t(600));
    NamedKind("SmokeCloud").each([](Instance& cloud) {
      if (get_field(cloud, "moving2").number() != 1) set_field(cloud, "moving2", int64_t(1));
    });
  }
  void push_back() {
    invincible = true;
    if (fan_timer <= 0) {
      fan_timer = 120;
      sound_play(sndBlover, {.priority = 10});
    }
    fan_timer = timer_go(fan_timer);
    if (alarm_triggered(fan_timer)) bean = 0;
  }
  void turn() {
    const double wind = level_main() ? level_main()->wind_force : 0;
    if (!ready) fan -= 20;
    else if (bean) fan -= 50;
    else fan += 0.5 + (wind > 0 ? -3 : wind < 0 ? 3 : 0);
    fan = std::fmod(fan, 360);
  }
};

const WeaponKind kind::WoodenFan{{"WoodenFan", &kind::Weapon, make<::WoodenFan>, {.sprite = sprWoodenFan}}};
