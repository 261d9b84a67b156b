/*
 * Runs a cloud whose touch throws monsters back and which climbs when driven. step() eases its
 * shape, looks for neighbours, moves it up or down and recharges it, while touched_by() does the
 * bouncing and pays for it in hp. A shard goes through electrify() once, after which crackle()
 * runs on each active step.
 */
#include "assets.h"
#include "combat/bullet.h"
#include "combat/bursts.h"
#include "combat/enemy.h"
#include "combat/machine.h"
#include "combat/sound_sets.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "runtime/sound.h"
#include "runtime/world.h"

// Bounces monsters back and sends shots home. Driven, it rises out of reach, into whoever flies over it, and comes down
// again. A star shard mends and electrifies it for good.
class ElasticCloud : public Machine {
 public:
  double charge_timer = 3;  // until it can bounce again
  bool can_drive = false;   // no other machine stands in its way
  bool electrified = false;
  FIELDS(Machine, charge_timer, can_drive, electrified)

  void create() override {
    Machine::create();
    height = 12;
  }

  void step() override {
    Machine::step();
    if (stopped || !alive()) return;
    basic_xscale += std::clamp(1 - basic_xscale, -0.02, 0.02);
    basic_yscale += std::clamp(1 - basic_yscale, -0.02, 0.02);
    // Worked out afresh on each step: any other machine at the same x and row clears it.
    can_drive = true;
    world().each<Machine>(kind::Machine, [&](const Machine& other) {
      if (&other != this && other.x == x && other.row == row) can_drive = false;
    });
    constexpr double low = 15, speed = 64.0 / 15;
    // Tested before the height changes, so the blow falls on the first frame of a climb only. From
    // 15 up to 80 at 64 / 15 a frame takes 16 frames.
    if (times_driven && height <= low) hit_flyers();
    height += std::clamp((times_driven ? 80 : low) - height, -speed, speed);
    shadow.xscale = shadow.yscale = std::max((600 - height) / 400, 0.0);
    if (star_power) electrify();
    if (electrified) crackle();
    // Opaque from 500 hp up, half clear at 250, and never below 0.3.
    image_alpha = std::clamp(hp / 500, 0.3, 1.0);
    charge_timer = std::max(charge_timer - 1, 0.0);
  }

  void touched_by(Combatant& other) override {
    // A monster already thrown back is left alone, so one bounce is not counted twice; one more
    // than 40 above passes over. The cast below relies on monsters being Enemy objects.
    if (unable || spectral || other.role != Role::Monster || charge_timer > 0) return;
    auto& monster = static_cast<Enemy&>(other);
    if (monster.immortal || monster.dead || monster.knocked_back || monster.total_height > total_height + 40) return;
    monster.knockback_speed += 10;
    monster.knocked_back = true;
    // step() brings the shape back by 0.02 a frame, ten frames for this squash.
    basic_xscale = 0.8, basic_yscale = 1.2;
    charge_timer = 3;
    // Twenty bounces use up the 800 hp of a fresh cloud.
    hp -= 40;
    if (!electrified) return;
    monster.take_damage(80, DeathReason::Ordinary, DamageType::Electric);
    monster.shocked = 80;
    play_one(sounds::electric);
  }

 private:
  void hit_flyers() {
    world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
      if (monster.party == party || monster.row != row || !monster.flying || monster.dead) return;
      if (std::abs(monster.x - x) > 32) return;
      monster.take_damage(300, DeathReason::Ordinary, DamageType::Plain, Body);
      monster.knockback_speed += 10;
      basic_xscale = basic_yscale = 0.5;
      hp -= 20;
    });
  }
  void electrify() {
    star_power = 0;
    hp = max_hp;
    electrified = true;
    particles().burst(around(x, y, 20), global::partCrack, 8);
    sound_play(sndBolt, {.priority = 10});
  }
  void crackle() {
    image_blend = colour::silver;
    particles().burst(around(x, y, 32), global::partStatic, 1);
    world().each<Bullet>(kind::Bullet, [&](Bullet& shot) {
      if (shot.party == party && shot.row == row && std::abs(shot.x - x) <= 32) shot.energized = true;
    });
  }
};

const MachineKind kind::ElasticCloud{
    {"ElasticCloud", &kind::Machine, make<::ElasticCloud>, {.sprite = sprElasticCloud}},
    {.hp = 800, .shoot_height = 40, .embedded = true}};
