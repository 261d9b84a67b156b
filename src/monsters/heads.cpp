// Heads without bodies. They bite what is low, some of them hover, and each has a trick of its own.
#include "combat/bursts.h"
#include "combat/games.h"
#include "core/layers.h"
#include "core/particle_types.h"
#include "core/progress.h"
#include "kinds.h"
#include "loose_head.h"
#include "projectiles/kinds.h"
#include "runtime/random.h"
#include "runtime/world.h"

namespace {

constexpr double slow = 19 / 15.0;

// A skull that the undead leave behind. Against a steered machine it wears out on its way and breaks on the ground.
class Head2 : public LooseHead {
 public:
  void create() override {
    LooseHead::create();
    HP = 240;
    if (one_machine_steered()) {
      basic_xspeed = -2.6;
      privateSpeedBoost = 2;
    }
  }

 protected:
  void act() override {
    LooseHead::act();
    if (!one_machine_steered()) return;
    constexpr double worn_from = 900, goal = 230;
    if (height == 0) die(DeathReason::Ordinary);
    if (x < worn_from) HP -= 1;
    if (x < goal) remove();
  }
};

class ZomHead : public LooseHead {
 protected:
  Pose pose() const override {
    static constexpr Pose::Swap pumpkin[] = {{sprZombieHead, sprPumpkinHead}};
    Pose pose = LooseHead::pose();
    if (global::level == 15.6_lv) pose.looks = pumpkin;
    return pose;
  }
};

class RedHead : public LooseHead {
 public:
  void draw() override {
    if (!dead) draw_light(x - 10, middle(), 20, 20, colour::red, 1);
    LooseHead::draw();
  }
};

class HostHead : public LooseHead {
 public:
  void create() override {
    LooseHead::create();
    HP = 100;
  }

 protected:
  void act() override {
    LooseHead::act();
    if (dead) return;
    HP += 2;
    if (random_looks().chance(1, 2)) burst_health_star(particles(), x, y, colour::lime);
  }
};

// A dispenser that has learnt to fly, and spits poison.
class SmallDispenserHead : public LooseHead {
 public:
  enum HeadAlarm { Shot = 0 };

  void create() override {
    LooseHead::create();
    alarm[Shot] = 1;
  }
  void alarm_event(int) override {
    alarm[Shot] = 50;
    constexpr double in_field = 1040;
    if (x >= in_field || dead || unable) return;
    const double muzzle = 12 + static_cast<double>(random_whole(0, 8)) - 4;
    shoot(kind::PoisonBall, 50, 9, muzzle - height);  // low, wherever it hovers
    sound_play(sndShot, {.priority = 10});
    particles().burst(x - 22 * image_xscale, y + 10 * image_yscale, global::partFlash, 1);
  }
};

// Leaps out of sight once it is in the field, and comes down behind the first machines.
class FlyingHead : public LooseHead {
 public:
  int fl = 0, fl2 = 0;  // has leapt; is still climbing
  double flyingSpeed = 0;
  FIELDS(LooseHead, fl, fl2, flyingSpeed)

  void create() override {
    LooseHead::create();
    if (!giant()) return;
    HP = maxHP = 16000;
    basic_xspeed = -0.3;
  }

 protected:
  double hover_pace() const override { return giant() ? mode != 0 ? 29 / 30.0 : 0 : LooseHead::hover_pace(); }
  bool sinks() const override { return !fl2; }

  void act() override {
    constexpr double take_off = 960, highest = 1250, landed = 30, furthest = 360;
    if (giant()) Stunned = 0;
    shadow.xscale = shadow.yscale = std::max((1000 - height) / 1000, 0.0);
    if (!fl && x <= take_off) {
      fl = fl2 = 1;
      flying = true;
    }
    if (fl2) climb(highest);
    LooseHead::act();
    if (height < landed && !fl2) flying = false;
    if (flying && x <= furthest) xspeed = 0;
  }

 private:
  static bool giant() { return global::level == 0.03_lv; }
  void climb(double highest) {
    if (height > highest || unable || dead) {
      fl2 = 0;
      return;
    }
    height += flyingSpeed;
    flyingSpeed = std::min(flyingSpeed + 0.2, 20.0);
    xspeed = 0;
  }
};

// Charges at four times its speed until it bumps into somebody.
class Head3 : public LooseHead {
 public:
  int dash = 1;
  FIELDS(LooseHead, dash)

 protected:
  void act() override {
    LooseHead::act();
    if (dash && !dead) bump();
    privateSpeedBoost = 3 * dash;
  }

 private:
  void bump() {
    world().each<Combatant>(kind::Object, [this](Combatant& other) {
      if (other.party == party || other.row != row || other.dead || !box().touches(other.box())) return;
      other.behurt(150);
      particles().burst(other.x - 16 * other.image_xscale, other.y - other.image_yscale, global::partFlash, 1);
      sound_play(sndBonk3, {.priority = 10});
      dash = 0;
    });
  }
};

using enum Material;
const HeadKind head2{{{"Head2", &kind::Enemy, make<Head2>, {.sprite = sprHEAD}},
                      {.hp = 260, .speed = -0.8, .hardest_speed = -1.6, .texture = Bone, .attack_height = 20}},
                     usual_hover};
const HeadKind zom_head{{{"ZomHead", &kind::Enemy, make<ZomHead>, {.sprite = sprZombieHead}},
                         {.hp = 300, .speed = -0.8, .texture = Flesh, .attack_height = 20}}};
const HeadKind red_head{{{"RedHead", &kind::Enemy, make<RedHead>, {.sprite = sprZombieHead1}},
                         {.hp = 2000, .speed = -0.38, .hardest_hp = 3000, .texture = Flesh, .attack_height = 20}}};
const HeadKind host_head{{{"HostHead", &kind::Enemy, make<HostHead>, {.sprite = sprZombieHead3}},
                          {.hp = 260, .speed = -1.2, .texture = Flesh, .attack_height = 20}}};
const HeadKind dispenser_head{
    {{"SmallDispenserHead", &kind::Enemy, make<SmallDispenserHead>, {.sprite = sprSmallDispenser}},
     {.hp = 240, .speed = -0.8, .texture = Stone, .attack_height = 20}},
    slow};
const HeadKind flying_head{
    {{"FlyingHead", &kind::Enemy, make<FlyingHead>, {.sprite = sprFlyingHead}},
     {.hp = 280, .speed = -1.4, .texture = Bone, .attack_height = 20, .flying = true, .fall_resistance = 15}},
    usual_hover};
const HeadKind head3{{{"Head3", &kind::Enemy, make<Head3>, {.sprite = sprHeadMageHead}},
                      {.hp = 200, .speed = -0.8, .texture = Bone, .attack_height = 20}},
                     usual_hover};

}  // namespace
