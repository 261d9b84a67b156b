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
    texture = Material::Stone;
    if (situation().difficulty == difficulty::hardest) HP = maxHP = 1;
  }
  void alarm_event(int) override {
    alarm[Reload] = shooter().reload;
    if (drived == 0 || bean) single_shot(plain_arrow, bean ? 20 : 10);
    if (drived == 1) single_shot(drawn_shot(), 10);
    if (drived >= 2 || bean) fire_three(fan);
  }
  void step() override {
    BurstShooter::step();
    if (!stopped && alive()) steer(*this, {});
  }
  void destroy() override { steered_machine_lost(); }

 protected:
  // Only ice comes from its usual shots; the bursts have their own.
  void burst_shot() override {
    static const std::vector<ShotRow> shots = {{.projectile = &kind::Arrow, .damage = 100},
                                               {.projectile = &kind::Knife, .damage = 200, .one_in = 7},
                                               {.projectile = &kind::CrossbowBolt, .damage = 200, .one_in = 31}};
    if (drived >= 3) single_shot(drawn_of(shots), 10);
  }
  void special_shot() override {
    static const std::vector<ShotRow> shots = {{.projectile = &kind::Arrow, .damage = 30},
                                               {.projectile = &kind::Knife, .damage = 100, .one_in = 7},
                                               {.projectile = &kind::CrossbowBolt, .damage = 200, .one_in = 31}};
    single_shot(drawn_of(shots), 25);
  }

 private:
  static constexpr ShotRow plain_arrow{.projectile = &kind::Arrow, .damage = 100};
  void single_shot(const ShotRow& shot, double speed) {
    launch(shot, speed);
    sound_play(sndShot, {.priority = 10});
    flash_muzzle();
    headx = -9.8;
  }
};

const BurstKind super_dispenser{
    {{{"SuperDispenser", &kind::Weapon, make<SuperDispenser>, {.sprite = sprSuperDispenser}}, {.hp = 1000}},
     {.reload = 14,
      .shots = {{.projectile = &kind::IceArrow, .damage = 100},
                {.projectile = &kind::IceBolt, .damage = 100, .freezing = true, .one_in = 7}},
      .post = sprSuperDispenser,
      .head = sprDispenserHead}},
    {.more = 7, .more_upgraded = 9, .large_arrow = 80}};
const WeaponKind& kind::SuperDispenser = super_dispenser;
