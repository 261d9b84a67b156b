/*
 * A drive starts the blowing, which goes on in each frame while the fan waits and then fades away;
 * a shard leads to push_back() instead and leaves the fan standing. `ready` turns false with the
 * drive and isn't set again here, and takes_no_star_shard keeps blow() going after the drive
 * itself has been cleared. The blades show which of these is under way.
 */
#include "assets.h"
#include "combat/enemy.h"
#include "combat/games.h"
#include "combat/kind_set.h"
#include "combat/machine_painter.h"
#include "hazards/fog.h"
#include "hazards/kinds.h"
#include "hazards/smoke.h"
#include "kinds.h"
#include "level/level_main.h"
#include "runtime/sound.h"
#include "runtime/world.h"

// Calms the wind. Driven, it blows all that flies off the field, and fog and smoke with it, and is gone. For a star
// shard it only pushes the monsters back for a while: level/atmosphere/weather.cpp.
class WoodenFan : public Machine {
 public:
  bool ready = true;
  double blades_angle = 0;
  double star_timer = 0;  // left of the star shard
  FIELDS(Machine, ready, blades_angle, star_timer)

  enum FanAlarm { Fade = 0 };

  void alarm_event(int) override {
    // Comes first 75 frames after the drive and then in every frame, a fifteenth at a time.
    alarm[Fade] = 1;
    fade_by(1.0 / 15);
  }
  void step() override {
    Machine::step();
    if (stopped || !alive()) return;
    if (times_driven) {
      times_driven = 0;
      ready = false;
      takes_no_star_shard = true;
      alarm[Fade] = 75;
      sound_play(sndBlover, {.priority = 10});
    }
    if (takes_no_star_shard) blow();
    if (star_power) push_back();
    turn();
  }
  void destroy() override {
    Machine::destroy();
    if (LevelMain* level = level_main()) level->wind_force = level->wind_force_change_speed;  // from calm
  }
  void compose(MachinePainter& paint) const override {
    paint.part(sprWoodenFanPillar, 1);
    paint.part(sprWoodenFanBlades, 0, 0, -3, {.angle = blades_angle});
  }

 private:
  void blow() {
    invincible = true;
    static const KindSet sticky("Slime");
    world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
      // Flyers lower than 20 are left alone, and with heroes_come() all monsters are.
      if (monster.party == party || !monster.flying || monster.height < 20 || sticky.holds(monster) || heroes_come())
        return;
      monster.knockback_speed += 25;
      monster.blown_away = true;
    });
    // Renewed in each frame of the blowing, so the 600 count from its end.
    if (!wiped_by_hand()) world().each<Fog>(kind::Fog, [](Fog& tile) { tile.invisible = 600; });
    world().each<SmokeCloud>(kind::SmokeCloud, [](SmokeCloud& puff) { puff.blow_away(); });
  }
  void push_back() {
    invincible = true;
    // The timer is still zero in the first frame of a shard, so the sound is played once.
    if (star_timer <= 0) sound_play(sndBlover, {.priority = 10});
    spend_star_shard(star_timer, 120);
  }
  void turn() {
    const double wind = level_main() ? level_main()->wind_force : 0;
    // A driven fan turns by -20 even if it has a shard. At rest it turns by 0.5 in a calm, by -2.5
    // with wind above zero and by 3.5 with wind below.
    if (!ready) blades_angle -= 20;
    else if (star_power) blades_angle -= 50;
    else blades_angle += 0.5 + (wind > 0 ? -3 : wind < 0 ? 3 : 0);
    // Keeps the sign: -370 becomes -10.
    blades_angle = std::fmod(blades_angle, 360);
  }
};

const MachineKind kind::WoodenFan{{"WoodenFan", &kind::Machine, make<::WoodenFan>, {.sprite = sprWoodenFan}}};
