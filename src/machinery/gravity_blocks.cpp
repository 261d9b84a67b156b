/*
 * Ground plates that act on monsters of the other side walking over them. FlatBlock::step() finds
 * those, calls the hook weigh_on() and slows them; both children run it first and then add their
 * own work on shots, pots and star shards. These effects wait while the block is stopped.
 */
#include "anvil.h"
#include "armour_pull.h"
#include "assets.h"
#include "combat/bullet.h"
#include "combat/enemy.h"
#include "combat/field.h"
#include "core/countdown.h"
#include "kinds.h"
#include "level/effects/field_effects.h"
#include "level/named_kind.h"
#include "runtime/sound.h"
#include "runtime/world.h"

namespace {

// Plates in the ground that slow whoever walks over them.
class FlatBlock : public Machine {
 public:
  void create() override {
    Machine::create();
    shadow.off = true;
  }
  void step() override {
    Machine::step();
    depth = 11;  // everything stands on it
    if (stopped) return;
    world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
      if (monster.party == party || !carries(monster)) return;
      weigh_on(monster);
      // Set afresh rather than added to, so standing there longer doesn't pile it up.
      monster.slowed = 90;
    });
  }

 protected:
  bool carries(const Combatant& other) const { return walks_over(other, *this, row); }
  virtual void weigh_on(Enemy&) {}
};

// Draws passing shots of its side down to those who crouch. A star shard drops an anvil on it.
class GravityBlock : public FlatBlock {
 public:
  Ref<Machine> anvil;
  FIELDS(FlatBlock, anvil)

  void step() override {
    FlatBlock::step();
    if (stopped) return;
    world().each<Bullet>(kind::Bullet, [&](Bullet& shot) {
      const double above = shot.total_height - total_height;
      // Shots 4 or less above the block are let be: one that is 20 above sinks by threes to 2 and
      // is then left alone.
      if (shot.party == party && shot.row == row && std::abs(shot.x - x) < 32 && above > 4 && above < 64)
        shot.height -= 3;
    });
    if (star_power) anvil = drop_anvil(*this, 3600);
    star_power = 0;
    // Another shard is refused for as long as the reference to the anvil holds.
    takes_no_star_shard = static_cast<bool>(anvil);
  }
};

// Takes their armour off and freezes them. A star shard tosses them up, over and over.
class AntiGravityBlock : public FlatBlock {
 public:
  double wave_timer = 2, star_timer = 280;
  FIELDS(FlatBlock, wave_timer, star_timer)

  void step() override {
    FlatBlock::step();
    if (stopped) return;
    NamedKind("Pot").each([&](Instance& instance) {
      auto& pot = static_cast<Combatant&>(instance);
      if (pot.party != party && carries(pot)) pot.hp -= 100;
    });
    if (star_power) toss();
    else star_timer = 280;
  }

 protected:
  void weigh_on(Enemy& monster) override {
    if (pull_armour(monster)) monster.iced = 300;
    monster.over_anti_gravity();
  }

 private:
  void toss() {
    star_timer = timer_go(star_timer);
    // Comes 40 counts after the start and needs the timer to hit 240 exactly.
    if (star_timer == 240) sound_play(sndOdd, {.priority = 10});
    wave_timer = timer_go(wave_timer);
    if (alarm_triggered(wave_timer)) {
      world().create<ForceWave>(kind::ForceWave, x, y, depth - 1).position_init(z, height);
      wave_timer = 2;
    }
    world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
      // Asks only for row and distance, not carries(), so that a monster already in the air counts
      // as well.
      if (monster.party != party && monster.row == row && std::abs(monster.x - x) < 32) monster.fall_speed = 15;
    });
    if (alarm_triggered(star_timer)) star_power = 0;
  }
};

}  // namespace

const MachineKind kind::GravityBlock{
    {"GravityBlock", &kind::Machine, make<::GravityBlock>, {.sprite = sprGravityBlock}}, {.embedded = true}};
const MachineKind kind::AntiGravityBlock{
    {"AntiGravityBlock", &kind::Machine, make<::AntiGravityBlock>, {.sprite = sprAntiGravityBlock}},
    {.embedded = true}};
