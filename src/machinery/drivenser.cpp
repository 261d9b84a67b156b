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
  int Power = 1;  // 1 to 5
  int p = 0;      // arrows left of this burst
  int bp = 0;     // large arrows left
  double gear = 0, lever_height = 0;
  bool outofcontrol = false;
  double bomb_timer = 60;
  FIELDS(RowShooter, Power, p, bp, gear, lever_height, outofcontrol, bomb_timer)

  enum DrivenserAlarm { LargeArrow = 1 };

  void alarm_event(int number) override {
    if (number == Reload) shoot();
    else shoot_large_arrow();
  }

  void step() override {
    RowShooter::step();
    if (stopped || !alive()) return;
    gear = std::fmod(gear - 3 * Power, 360);
    lever_height = std::min(lever_height + 1, 3.0 * (Power - 1));
    if (outofcontrol) rattle();
  }

  void compose(MachinePainter& paint) const override {
    paint.part(sprStonePillar, 0);
    paint.part(sprDrivenserLeverSlot, 0, -6, 13, {.turned = true});
    paint.part(sprDrivenserLever, 0, -6, 25 - lever_height, {.turned = true});
    paint.part(sprDispenserHead, 0, headx);
    paint.part(sprDrivenserGear, 0, headx - 6, -4, {.angle = gear});
  }

 protected:
  void act() override {
    if (!bean || bp) return;
    bp = 10;
    alarm[LargeArrow] = 20;
  }

 private:
  void shoot() {
    if (!attacking || bean) {
      alarm[Reload] = 20;
      return;
    }
    if (!p) p = 2 * Power;
    fire();
    alarm[Reload] = --p ? round_even(7.0 / Power) : 35;
  }

  void shoot_large_arrow() {
    Bullet& arrow = bullet_create(x + 10, z, 32 + height + random_whole(0, 8), kind::LargeArrow, 430, 3);
    arrow.row = row;
    arrow.fire_type = Bullet::Cursed;
    headx = -10;
    flash_muzzle();
    sound_play(sndSpellCard, {.priority = 10});
    --bp;
    if (bp == 1) outofcontrol = true;
    if (bp) alarm[LargeArrow] = 15;
    else bean = 0;
  }

  void rattle() {
    particles().burst(around(x, y, 40), global::partStatic, 1);
    HP = maxHP = 114514;
    bomb_timer = alarm_go(bomb_timer);
    if (!alarm_triggered(bomb_timer)) return;
    constexpr double range = 110;
    burst_explosion(x, y, range, 64, 64);
    shake_view(15);
    const Blast blast{x, y, z, party, range};
    remove();
    explode(blast, 600, DamageType::Plain, DeathReason::AtOnce);
  }
};

const ShooterKind drivenser{
    {{"Drivenser", &kind::Weapon, make<::Drivenser>, {.sprite = sprDrivenser}}, {.ShootHeight = 48}},
    {.first_shot = 1, .shots = {{.projectile = &kind::Arrow, .damage = 30}}}};
const WeaponKind& kind::Drivenser = drivenser;
