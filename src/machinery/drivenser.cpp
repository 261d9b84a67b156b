/*
 * Fires arrows in bursts on one alarm and, under star power, large arrows on another until the
 * machine destroys itself. shoot() and shoot_large_arrow() each set their own next alarm, and
 * star_power makes shoot() merely wait. act() loads the large arrows; near their end
 * out_of_control is set, and step() then runs rattle() up to the explosion.
 */
#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/machine_painter.h"
#include "core/countdown.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "level/camera.h"
#include "projectiles/kinds.h"
#include "row_shooter.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/sound.h"

// Fires in bursts; each further card of its kind makes them longer and faster. A star shard is too much for it: after
// ten large arrows it blows up.
class Drivenser : public RowShooter {
 public:
  int power = 1;  // 1 to 5
  int arrows_left = 0;
  int large_arrows_left = 0;
  double gear_angle = 0, lever_height = 0;
  bool out_of_control = false;
  double bomb_timer = 60;
  FIELDS(RowShooter, power, arrows_left, large_arrows_left, gear_angle, lever_height, out_of_control, bomb_timer)

  enum DrivenserAlarm { LargeArrow = 1 };

  void alarm_event(int number) override {
    if (number == Reload) shoot();
    else shoot_large_arrow();
  }

  void step() override {
    RowShooter::step();
    if (stopped || !alive()) return;
    gear_angle = std::fmod(gear_angle - 3 * power, 360);
    lever_height = std::min(lever_height + 1, 3.0 * (power - 1));
    // Last in the step, as rattle() may remove the machine.
    if (out_of_control) rattle();
  }

  void compose(MachinePainter& paint) const override {
    paint.part(sprStonePillar, 0);
    paint.part(sprDrivenserLeverSlot, 0, -6, 13, {.turned = true});
    paint.part(sprDrivenserLever, 0, -6, 25 - lever_height, {.turned = true});
    paint.part(sprDispenserHead, 0, recoil_x);
    paint.part(sprDrivenserGear, 0, recoil_x - 6, -4, {.angle = gear_angle});
  }

 protected:
  void act() override {
    // The count doubles as a guard: without it the alarm would be put back to 20 on each frame and
    // never ring.
    if (!star_power || large_arrows_left) return;
    large_arrows_left = 10;
    alarm[LargeArrow] = 20;
  }

 private:
  void shoot() {
    if (!attacking || star_power) {
      alarm[Reload] = 20;
      return;
    }
    // An interrupted burst keeps its count and goes on where it stopped. At power 3 a burst is six
    // arrows with the alarm at 2 between them (7 / 3 rounded), then 35 of rest.
    if (!arrows_left) arrows_left = 2 * power;
    fire();
    alarm[Reload] = --arrows_left ? round_even(7.0 / power) : 35;
  }

  void shoot_large_arrow() {
    Bullet& arrow = bullet_create(x + 10, z, 32 + height + random_whole(0, 8), kind::LargeArrow, 430, 3);
    arrow.row = row;
    arrow.fire_type = Bullet::Cursed;
    recoil_x = -10;
    flash_muzzle();
    sound_play(sndSpellCard, {.priority = 10});
    --large_arrows_left;
    // Set after the ninth arrow, so bomb_timer is already running when the tenth leaves 15 frames
    // later.
    if (large_arrows_left == 1) out_of_control = true;
    if (large_arrows_left) alarm[LargeArrow] = 15;
    else star_power = 0;
  }

  void rattle() {
    particles().burst(around(x, y, 40), global::partStatic, 1);
    // Refilled on each frame, so damage cannot add up before the bomb.
    hp = max_hp = 114514;
    bomb_timer = alarm_go(bomb_timer);
    if (!alarm_triggered(bomb_timer)) return;
    constexpr double range = 110;
    burst_explosion(x, y, range, 64, 64);
    shake_view(15);
    // Position and party are copied before the machine is removed.
    const Blast blast{x, y, z, party, range};
    remove();
    explode(blast, 600, DamageType::Plain, DeathReason::AtOnce);
  }
};

const ShooterKind drivenser{
    {{"Drivenser", &kind::Machine, make<::Drivenser>, {.sprite = sprDrivenser}}, {.shoot_height = 48}},
    {.first_shot = 1, .shots = {{.projectile = &kind::Arrow, .damage = 30}}}};
const MachineKind& kind::Drivenser = drivenser;
