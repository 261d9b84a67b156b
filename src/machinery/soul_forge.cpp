/*
 * Fires at targets like other row shooters and, while star_power lasts, sends out balls in quick
 * succession in a swinging direction. act() keeps the reload short and counts hellfire_timer down,
 * launched() bends each ball, and act() clears star_power when the time is up.
 */
#include <numbers>

#include "core/countdown.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "projectiles/kinds.h"
#include "row_shooter.h"
#include "runtime/numbers.h"

// Shoots balls of soul fire, also at what nobody else sees. For a star shard it sweeps across the rows with them.
class SoulForge : public RowShooter {
 public:
  // The cosine is 0 here, so a sweep starts with a ball flying straight ahead.
  static constexpr double ahead = std::numbers::pi / 2;
  double hellfire_timer = 210;
  double sweep_phase = ahead;
  FIELDS(RowShooter, hellfire_timer, sweep_phase)

  void step() override {
    RowShooter::step();
    image_index = unable ? 0 : 1;
    if (stopped) return;
    const Emission mouth{x + 17 * image_xscale, y - 2 * image_yscale, x + 29 * image_xscale, y + 20 * image_yscale,
                         Area::Ellipse};
    particles().burst(mouth, global::partEmber, -2);
  }

 protected:
  bool fires_now() const override { return attacking || star_power; }
  void act() override {
    if (!star_power) {
      hellfire_timer = 210;
      return;
    }
    // Replaces the usual reload of 40 for as long as the star power lasts.
    alarm[Reload] = 1;
    hellfire_timer = timer_go(hellfire_timer);
    if (!alarm_triggered(hellfire_timer)) return;
    star_power = 0;
    sweep_phase = ahead;
  }
  void launched(Bullet& ball) override {
    if (!star_power) return;
    // Swings between -45 and 45: phase pi/2 gives 0, the next ball, 0.3 further on, about 13, and
    // a full swing takes about 21 balls.
    const double angle = -std::cos(sweep_phase) * 45;
    sweep_phase += 0.3;
    ball.xspeed = along_x(shot_speed(), angle) * image_xscale;
    ball.zspeed = along_y(shot_speed(), angle) * image_yscale;
  }
};

const ShooterKind soul_forge{{{"SoulForge", &kind::Machine, make<::SoulForge>, {.sprite = sprSoulForge}},
                              {.glow = {.size = 80, .colour = colour::blue}}},
                             {.reload = 40,
                              .shots = {{.projectile = &kind::FireBall, .damage = 60}},
                              .speed = 14,
                              .sound = sndFire,
                              .flash = false,
                              .recoil = false}};
const MachineKind& kind::SoulForge = soul_forge;
