// Heads without bodies. They bite what is low, some of them hover, and many have a trick of their own.
#include "combat/games.h"
#include "gun.h"
#include "hover.h"
#include "projectiles/kinds.h"
#include "ram.h"

namespace {

// A skull that the undead leave behind. Against a steered machine it wears out on its way and breaks on the ground.
class Skull : public Humanoid {
 public:
  // Both values are set after Humanoid::create(), so nothing done there can overwrite them.
  void create() override {
    Humanoid::create();
    if (one_machine_steered()) {
      basic_xspeed = -2.6;
      own_speed_boost = 2;
    }
  }

 protected:
  // Runs after the abilities in Humanoid::step(), so Hovering has already lifted a skull that can
  // move. A height of exactly 0 therefore means that it was brought down, and it dies of it. The
  // wear counts frames and not pixels: a slowed skull loses more hp between 900 and 230 than a
  // quick one.
  void act() override {
    if (!one_machine_steered()) return;
    constexpr double worn_from = 900, goal = 230;
    if (height == 0) die(DeathReason::Ordinary);
    if (x < worn_from) hp -= 1;
    // Whoever gets this far is taken off the field at once, without dying first.
    if (x < goal) remove();
  }
};

// Leaps out of sight once it is in the field, and comes down behind the first machines.
class FlyingHead : public Humanoid {
 public:
  // has_leapt stays 1 after the take-off, so there is one leap in a life; climbing is 1 only on
  // the way up. All three are listed in FIELDS, or a monster resumed in the air would lose its
  // place in the leap.
  int has_leapt = 0, climbing = 0;
  double flying_speed = 0;
  FIELDS(Humanoid, has_leapt, climbing, flying_speed)

  void create() override {
    // This kind has no Hovering that would take its weight; act() calls hover() itself, but only
    // from the first step on.
    Humanoid::create();
    weightless = true;  // from the start, or one that comes over water would drown
  }

 protected:
  void act() override {
    constexpr double take_off = 960, highest = 1250, landed = 30, furthest = 360, hovering = 20;
    if (heroes_come()) stunned = 0;
    // At a height of 20 the shadow has 0.98 of its size, at 500 half. The leap goes beyond 1000,
    // where the scale would turn negative and mirror the shadow, so it stops at 0.
    shadow.xscale = shadow.yscale = std::max((1000 - height) / 1000, 0.0);
    if (!has_leapt && x <= take_off) {
      has_leapt = climbing = 1;
      flying = true;
    }
    if (climbing) climb(highest);
    // While it climbs, sinks is false, or hover() would pull it back towards 20 in every frame.
    // Coming down from 1250 at full speed takes about 288 frames at the usual pace, and about 1270
    // at 29/30 of a pixel when heroes come.
    if (!heroes_come() || mode != OnShow) hover(*this, hovering, heroes_come() ? 29 / 30.0 : usual_hover, !climbing);
    // The first frame of the leap still starts near the ground with a flying_speed of 0; without
    // the check of climbing it would end the flight at once.
    if (height < landed && !climbing) flying = false;
    // Still in the air at 360, it stops there and comes straight down. The line above has already
    // cleared flying for one that is low enough, so that one walks on.
    if (flying && x <= furthest) xspeed = 0;
  }

 private:
  // Gains 0.2 a frame up to 20, which takes 100 frames and about 990 pixels. The height is checked
  // before the step, so it can end up to 20 pixels above the highest. One that is stopped halfway
  // sinks from there and doesn't leap again, as has_leapt stays set.
  void climb(double highest) {
    if (height > highest || unable || dead) {
      climbing = 0;
      return;
    }
    height += flying_speed;
    flying_speed = std::min(flying_speed + 0.2, 20.0);
    xspeed = 0;
  }
};

using enum Material;
const MonsterKind skull{{"Skull", &kind::Enemy, make<Skull>, {.sprite = sprHEAD}},
                        {.hp = 260,
                         .first_hp = 240,
                         .speed = -0.8,
                         .changes = {{{.from_difficulty = difficulty::hardest}, {.speed = -1.6}}},
                         .material = Bone,
                         .attack_height = 20,
                         .abilities = {with<Hovering>(), with<Nodding>()}}};
// Without Hovering it stays on the ground. Only in level 15.60 is its picture exchanged for the
// pumpkin.
const MonsterKind zom_head{{"ZomHead", &kind::Enemy, make<Humanoid>, {.sprite = sprZombieHead}},
                           {.hp = 300,
                            .speed = -0.8,
                            .material = Flesh,
                            .attack_height = 20,
                            .abilities = {with<Nodding>()},
                            .looks = {{{.levels = {15.60_lv}}, {{sprZombieHead, sprPumpkinHead}}}}}};
const MonsterKind red_head{{"RedHead", &kind::Enemy, make<Humanoid>, {.sprite = sprZombieHead1}},
                           {.hp = 2000,
                            .speed = -0.38,
                            .changes = {{{.from_difficulty = difficulty::hardest}, {.hp = 3000}}},
                            .material = Flesh,
                            .attack_height = 20,
                            .abilities = {with<Nodding>()},
                            .light = {.size = 20, .colour = colour::red, .ahead = 10}}};
// The healing is added in every frame that it lives and no pause holds it, so damage of less than
// 2 a frame never wears it down.
const MonsterKind host_head{{"HostHead", &kind::Enemy, make<Humanoid>, {.sprite = sprZombieHead3}},
                            {.hp = 260,
                             .first_hp = 100,
                             .speed = -1.2,
                             .material = Flesh,
                             .attack_height = 20,
                             .abilities = {with<Nodding>()},
                             .healing = 2}};
// A dispenser that has learnt to fly, and spits poison.
const MonsterKind dispenser_head{{"SmallDispenserHead", &kind::Enemy, make<Humanoid>, {.sprite = sprSmallDispenser}},
                                 {.hp = 240,
                                  .speed = -0.8,
                                  .material = Stone,
                                  .attack_height = 20,
                                  .abilities = {with<Hovering>({.pace = 19 / 15.0}), with<Nodding>(),
                                                with<Gun>({.first = 1,
                                                           .every = 50,
                                                           .shots = {{&kind::PoisonBall, 50}},
                                                           .speed = 9,
                                                           .height = 12,
                                                           .spread = 4,
                                                           .muzzles = {{.x = 10, .flash = {-22, 10}}}})}}};
// Hovering must not be added here: it acts before FlyingHead::act() and would pull the head down
// by up to 64/15 pixels in each frame of its climb.
const MonsterKind flying_head{{"FlyingHead", &kind::Enemy, make<FlyingHead>, {.sprite = sprFlyingHead}},
                              {.hp = 280,
                               .speed = -1.4,
                               .changes = {{{.levels = {0.03_lv}}, {.hp = 16000, .speed = -0.3}}},
                               .material = Bone,
                               .attack_height = 20,
                               .flying = true,
                               .fall_resistance = 15,
                               .abilities = {with<Nodding>()}}};
// Abilities are asked in this order. Nodding always answers for the arms, so one listed after it
// is never asked to swing them.
const MonsterKind ramming_head{{"RammingHead", &kind::Enemy, make<Humanoid>, {.sprite = sprHeadMageHead}},
                               {.hp = 200,
                                .speed = -0.8,
                                .material = Bone,
                                .attack_height = 20,
                                .abilities = {with<Hovering>(), with<Nodding>(), with<Ram>()}}};

}  // namespace
