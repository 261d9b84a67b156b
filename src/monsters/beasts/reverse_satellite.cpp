/*
 * Drives a flyer that drifts over the field, bobs up and down and at last either flies off or
 * falls. step() is the hub: it lets the base class move first, then undoes what must not hold it,
 * and sends a dead one to fall_down(), a living one to leave() or roam(). The Leave alarm links
 * the rest: heed_others() resets it, and alarm_event() turns it into the flag that step() reads.
 */
#include "reverse_satellite.h"

#include "cards/kinds.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "core/layers.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "monsters/kinds.h"
#include "runtime/random.h"

// Harmless by itself, but as long as one is there the whole field stands on its head: level/atmosphere/atmosphere.cpp.
// Shot down it bursts on the machines below. A stronger kind wears out by itself and withers all around.
static constexpr OnLevels withers{3.14_lv, 3.15_lv, 5.10_lv, 5.14_lv};

// The level counts before the difficulty: on the withering levels it is 100 even on the hardest,
// elsewhere 80 there and 40 below.
double satellite_blast() { return withers() ? 100 : situation().difficulty == difficulty::hardest ? 80 : 40; }

class ReverseSatellite : public Enemy {
 public:
  double motion_change_timer = 30;
  bool leaving = false;
  FIELDS(Enemy, motion_change_timer, leaving)

  enum SatelliteAlarm { Beep = 2, Leave = 3 };

  void create() override {
    Enemy::create();
    height = 80;
    basic_zspeed = 3;
    // step() takes 1 off in every unpaused frame, so left alone it lasts 800 of them.
    if (strong()) hp = max_hp = 800;
    alarm[Beep] = random_whole(3, 10);
    alarm[Leave] = strong() ? 999990 : 900;
    if (!sound_is_playing(sndBoon)) sound_play(sndBoon, {.priority = 10});
  }

  void alarm_event(int number) override {
    if (number == Leave) {
      leaving = true;
      return;
    }
    play_one_at_a_time({sndShortKey, sndLongKey});
    alarm[Beep] = random_whole(3, 10);
  }

  void step() override {
    if (!dead) mode = Walking;
    Enemy::step();
    // Cleared after the base step, so what was set before or during it can't hold up the moves
    // below.
    stunned = iced = 0;
    charmed = unable = false;
    if (pausing) {
      image_speed = 0;
      return;
    }
    position_set(Altitude::Kept);
    heed_others();
    // Must come before weightless is set again below, or the wreck would hang in the air.
    if (dead) return fall_down();
    if (leaving) leave();
    else roam();
    weightless = true;
    bob();
    image_speed = speed_modifier;
    if (!strong()) return;
    hp -= 1;
    draw_light(x, y + 30, 80, 80, colour::black, 1.2);
  }

 private:
  static bool strong() { return withers() || (level_main() && level_main()->rolled_satellites >= 2); }

  // It stays as long as its master lives, and goes when the level is won.
  void heed_others() {
    static const NamedKind master("Zuraz");
    if (const auto* boss = static_cast<Combatant*>(master.first()); boss && boss->hp > 0) {
      // Pushed back each frame, so it can't run out while the master lives.
      alarm[Leave] = 2;
      leaving = false;
    }
    // Comes second and so overrules the master.
    if (world().exists(kind::ClearItem)) alarm[Leave] = 1;
  }

  // Between the limits the speed is kept, and beyond them it changes by 0.1 a frame. At full speed
  // 3 it takes 30 frames to stop, so it overshoots and swings back.
  void roam() {
    basic_xspeed = std::clamp(basic_xspeed + (x > 900 ? -0.1 : x < 500 ? 0.1 : 0), -3.0, 3.0);
    basic_zspeed = std::clamp(basic_zspeed + (z > 440 ? -0.1 : z < 280 ? 0.1 : 0), -3.0, 3.0);
  }
  void leave() {
    basic_xspeed = std::min(basic_xspeed + 0.1, 6.0);
    if (x > 1020 || y > 640 || z < -40) remove();
  }
  void bob() {
    if (motion_change_timer > -1) motion_change_timer -= speed_modifier;
    // True from 0 down to just above -1. At normal speed that is after 30 frames, at half speed
    // after 60.
    if (std::ceil(motion_change_timer) != 0) return;
    basic_yspeed = height <= 64 ? 0.5 : height >= 96 ? -0.5 : random_range(0, 0.5);
    motion_change_timer = 30;
  }

  void fall_down() {
    basic_yspeed = 0;
    weightless = false;
    image_angle += 1;
    if (height > 0) return;
    if (above_water) {
      burst_splash(particles(), x, y);
    } else {
      burst();
    }
    remove();
  }
  void burst() {
    const double radius = satellite_blast();
    if (withers()) {
      explode_withering({x, y, z, party, radius}, 20, DamageType::Plain, DeathReason::Ordinary, 350);
      burst_black_cloud(x, middle(), radius);
      return;
    }
    // Below hard it is 300 over a radius of 40, on hard 600 over 40, on the hardest 600 over 80.
    explode({x, y, z, party, radius}, situation().difficulty >= difficulty::hard ? 600 : 300);
    burst_explosion(x, y, radius);
  }
};

const MonsterKind kind::ReverseSatellite{
    {"ReverseSatellite", &kind::Enemy, make<::ReverseSatellite>, {.sprite = sprReverseSatellite}},
    {.hp = 300, .speed = 3, .material = Material::Metal, .has_limbs = false, .harmless = true}};
