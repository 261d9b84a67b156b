/*
 * Drives a machine that shoots both ways from countdowns of its own, stepped in act(). Under
 * star_power the timers are shortened and the back ones lead to fire_back_in_special() in place of
 * go_on_with_volley(). Both paths push recoil_x forwards, which act() eases and clamps and
 * compose() draws.
 */
#include "combat/machine_painter.h"
#include "combat/sound_sets.h"
#include "core/countdown.h"
#include "kinds.h"
#include "projectiles/kinds.h"
#include "row_shooter.h"

// Darts to the front, volleys of arrows to the back. A star shard adds rockets for five seconds.
class Doublenser : public RowShooter {
 public:
  double fire_timer = 42, back_fire_timer = 21;
  double back_burst_timer = -1;  // to its next arrow
  int back_burst_left = 7;       // arrows
  double special_timer = 150;
  bool special_begun = false;
  FIELDS(RowShooter, fire_timer, back_fire_timer, back_burst_timer, back_burst_left, special_timer, special_begun)

  void alarm_event(int) override {}
  void compose(MachinePainter& paint) const override {
    paint.part(shooter().post, 1);
    paint.part(shooter().head, 0, recoil_x, 0, {.turned = true});
    if (star_power) paint.part(sprDoublenserRocketPod, 0, recoil_x - 13, -17, {.turned = true});
  }

 protected:
  double shot_speed() const override { return star_power ? 20 : 10; }

  void act() override {
    if (recoil_x > 0) recoil_x = std::max(recoil_x - 0.7, 0.0);
    if (!star_power) {
      // Rewound on each frame without star power, so the next shard gets its full 150 frames.
      special_timer = 150;
      special_begun = false;
    } else {
      announce();
      // Each dart sets 30, which is cut to 2 on the next frame. The clamp on the burst timer also
      // wakes it from -1.
      fire_timer = std::min(fire_timer, 2.0);
      back_fire_timer = std::min(back_fire_timer, 30.0);
      back_burst_timer = std::clamp(back_burst_timer, 1.0, 4.0);
      special_timer = timer_go(special_timer);
    }
    fire_timer = alarm_go(fire_timer);
    back_fire_timer = alarm_go(back_fire_timer);
    back_burst_timer = timer_go(back_burst_timer);

    if (alarm_triggered(fire_timer)) {
      if (attacking || star_power) fire();
      fire_timer = 30;
    }
    if (star_power) fire_back_in_special();
    else if (alarm_triggered(back_fire_timer) || alarm_triggered(back_burst_timer)) go_on_with_volley();
    // A rocket and an arrow in one frame add 19.6, held here to 9.8; at 0.7 a frame that takes 14
    // frames to ease off.
    recoil_x = std::clamp(recoil_x, -9.8, 9.8);
    if (star_power && alarm_triggered(special_timer)) star_power = 0;
  }

 private:
  void announce() {
    if (special_begun) return;
    special_begun = true;
    shout(sndMoltenCore);
  }

  // Each call is one arrow of a volley, counted even when there is nothing behind to shoot at.
  // From 7 left, the first volley makes eight calls; the count then restarts at 2, so later
  // volleys make three. The wait of 20 is set again by every call, so it runs from the last one.
  void go_on_with_volley() {
    if (back_attacking) {
      launch({.projectile = &kind::Arrow, .damage = 25}, -10, -15);
      kick_forwards();
      sound_play(sndShot, {.priority = 10});
    }
    back_fire_timer = 20;
    const bool goes_on = back_burst_left > 0;
    back_burst_timer = goes_on ? 3 : -1;
    back_burst_left = goes_on ? back_burst_left - 1 : 2;
  }

  void fire_back_in_special() {
    if (alarm_triggered(back_fire_timer)) {
      Bullet& rocket = launch({.projectile = &kind::SmallRocket, .damage = 100}, -5, -15);
      rocket.height += 16 * image_yscale;
      recoil_x += 9.8;
      back_fire_timer = 30;
    }
    if (alarm_triggered(back_burst_timer)) {
      launch({.projectile = &kind::Arrow, .damage = 80}, -20, -15);
      kick_forwards();
      static const SoundSet machine_gun{sndMachineGun1, sndMachineGun2, sndMachineGun3, sndMachineGun4};
      play_one(machine_gun);
      back_burst_timer = 4;
    }
  }
  void kick_forwards() {
    recoil_x += 9.8;
    flash_muzzle(-24);
  }
};

const ShooterKind doublenser{
    {{"Doublenser", &kind::Machine, make<::Doublenser>, {.sprite = sprDoublenser}}},
    {.shots = {{.projectile = &kind::Dart, .damage = 20}}, .post = sprPlankPillar, .head = sprDoublenserHead}};
const MachineKind& kind::Doublenser = doublenser;
