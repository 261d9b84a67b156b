/*
 * Turns ordinary shooting into rapid fire by cutting the reload short: during the special
 * QuickShot rings every 2 frames and sets the Reload alarm to 1, until SpecialOver clears bean
 * after 120. Meanwhile fires_now lets it shoot without a target, unless it is unable.
 */
#include "assets.h"
#include "core/progress.h"
#include "kinds.h"
#include "projectiles/kinds.h"
#include "row_shooter.h"
#include "runtime/sound.h"

// The first card of all. A star shard makes it fire every other frame for four seconds, at anything or nothing.
class Dispenser : public RowShooter {
 public:
  enum DispenserAlarm { QuickShot = 1, SpecialOver = 2 };
  bool ultimated = false;             // the special has been announced
  FIELDS(RowShooter, ultimated)

  void alarm_event(int number) override {
    RowShooter::alarm_event(number);
    if (number == QuickShot) {
      alarm[QuickShot] = 2;
      alarm[Reload] = 1;
    } else if (number == SpecialOver) {
      // QuickShot winds itself up again each time, so it has to be stopped here.
      alarm[QuickShot] = -1;
      bean = 0;
    }
  }

 protected:
  double shot_speed() const override { return bean ? 20 : 10; }
  bool fires_now() const override { return attacking || (bean && !unable); }
  void run_special() override {
    // Each call without a bean winds both alarms up to the full, so they run out only once bean is
    // set.
    if (!bean) {
      alarm[SpecialOver] = 120;
      alarm[QuickShot] = 2;
      ultimated = false;
    } else if (!ultimated) {
      ultimated = true;
      if (global::QuillmarkSoundOpen) sound_play(sndMoltenCore, {.priority = 1000});
    }
  }
};

const ShooterKind dispenser{
    {{"Dispenser", &kind::Weapon, make<::Dispenser>, {.sprite = sprDispenser}}},
    {.shots = {{.projectile = &kind::Arrow, .damage = 30}, {.projectile = &kind::Knife, .damage = 100, .one_in = 7}},
     .post = sprPlankPillar,
     .head = sprDispenserHead}};
const WeaponKind& kind::Dispenser = dispenser;
