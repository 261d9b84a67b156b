/*
 * Fires on a fixed reload without looking for a target, and times_driven decides what comes out.
 * alarm_event() handles the regular shots, while the two overridden hooks supply the shots of the
 * bursts; all but the fan go through single_shot(). step() lets the player steer it, and its
 * destruction fails the level's objective.
 */
#include "burst_shooter.h"
#include "kinds.h"
#include "level/level_table.h"
#include "projectiles/kinds.h"
#include "steering.h"

// The player's only machine on two levels. It fires all the time; the cards of the level bring it ice, then volleys of
// three, then bursts.
class SuperDispenser : public BurstShooter {
 public:
  Fan fan;
  FIELDS(BurstShooter, fan)

  void create() override {
    BurstShooter::create();
    material = Material::Stone;
    if (situation().difficulty == difficulty::hardest) hp = max_hp = 1;
  }
  // At 0 it shoots plain arrows, at 1 ice from the kind's table, from 2 on a fan of three. Star
  // power adds the fan and a faster plain arrow at any stage, so a machine driven once then shoots
  // all three.
  void alarm_event(int) override {
    alarm[Reload] = shooter().reload;
    if (times_driven == 0 || star_power) single_shot(plain_arrow, star_power ? 20 : 10);
    if (times_driven == 1) single_shot(drawn_shot(), 10);
    if (times_driven >= 2 || star_power) fire_three(fan);
  }
  void step() override {
    BurstShooter::step();
    // Default steering: 40 pixels a press.
    if (!stopped && alive()) steer(*this, {});
  }
  void destroy() override { steered_machine_lost(); }

 protected:
  // Only ice comes from its usual shots; the bursts have their own.
  void burst_shot() override {
    static const std::vector<ShotRow> shots = {{.projectile = &kind::Arrow, .damage = 100},
                                               {.projectile = &kind::Knife, .damage = 200, .one_in = 7},
                                               {.projectile = &kind::CrossbowBolt, .damage = 200, .one_in = 31}};
    // Below 3 the hook is silent, so ordinary bursts add nothing until the third upgrade.
    if (times_driven >= 3) single_shot(drawn_of(shots), 10);
  }
  void special_shot() override {
    static const std::vector<ShotRow> shots = {{.projectile = &kind::Arrow, .damage = 30},
                                               {.projectile = &kind::Knife, .damage = 100, .one_in = 7},
                                               {.projectile = &kind::CrossbowBolt, .damage = 200, .one_in = 31}};
    single_shot(drawn_of(shots), 25);
  }

 private:
  static constexpr ShotRow plain_arrow{.projectile = &kind::Arrow, .damage = 100};
  // Bundles launch, sound, flash and recoil, so that every single shot looks and sounds alike.
  void single_shot(const ShotRow& shot, double speed) {
    launch(shot, speed);
    sound_play(sndShot, {.priority = 10});
    flash_muzzle();
    recoil_x = -9.8;
  }
};

const BurstKind super_dispenser{
    {{{"SuperDispenser", &kind::Machine, make<SuperDispenser>, {.sprite = sprSuperDispenser}}, {.hp = 1000}},
     {.reload = 14,
      .shots = {{.projectile = &kind::IceArrow, .damage = 100},
                {.projectile = &kind::IceBolt, .damage = 100, .freezing = true, .one_in = 7}},
      .post = sprSuperDispenser,
      .head = sprDispenserHead}},
    {.more = 7, .more_upgraded = 9, .large_arrow = 80}};
const MachineKind& kind::SuperDispenser = super_dispenser;
