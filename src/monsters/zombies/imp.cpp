/*
 * Small zombies that share one thrown flight and differ in what follows it. Imp::act carries them
 * forward until they reach the ground, and the two derived classes call it first, then add an
 * explosion or a cycle of run-up and hovering. The cycle rests on two timers, one to the next
 * take-off and one for the flight under way.
 */
#include "combat/bursts.h"
#include "combat/factories.h"
#include "core/countdown.h"
#include "level/level_table.h"
#include "monsters/hover.h"
#include "monsters/kinds.h"

// Small and quick, and often thrown over the machines by a bigger one.
class Imp : public Humanoid {
 protected:
  void act() override {
    if (!being_thrown) return;
    // Moves against the sign of image_xscale, so a mirrored one flies the other way; scale changes
    // the distance too, 21 a frame at 1 and 10.5 at a half.
    x -= 21 * image_xscale;
    if (height <= 0) being_thrown = false;
  }
  Gait gait() const override { return {25, 0.4}; }
};

// Hugs a bomb, which goes off where they come down or are shot down.
class BombImp : public Imp {
 protected:
  void act() override {
    Imp::act();
    // Being on the ground is enough to set it off, so it never walks: it lasts only while it is in
    // the air and alive.
    if (height > 0 && !killed()) return;
    remove();
    explode({x, middle(), z, party, 50}, 800);
    burst_open(*this, 50);
  }
};

// Takes a run now and then and flies over the machines for a while.
class MonkImp : public Imp {
 public:
  double take_off_timer = 90;  // it walks until then
  double flight_left = 0;      // frames
  FIELDS(Imp, take_off_timer, flight_left)

  void touch(Instance& other) override {
    Imp::touch(other);
    constexpr OnLevels collide_in_flight{15.58_lv};
    constexpr double high = 50;
    if (!collide_in_flight() || !other.is(kind::Enemy)) return;
    auto& foe = static_cast<Enemy&>(other);
    // Both must be strictly above 50, in the same row and of different parties. The foe then loses
    // 1000 straight from its hp, and this one pays with its life.
    if (foe.party == party || foe.row != row || foe.height <= high || height <= high) return;
    foe.hp -= 1000;
    hp = 0;
  }

 protected:
  void act() override {
    constexpr double run_up = 45, flight = 150, between = 250, cruising = 100;
    Imp::act();
    // The boost covers the last 45 counts before take-off, and ends when the timer is set back to
    // 250.
    own_speed_boost = take_off_timer < run_up ? 2 : 0;
    if (mode == Walking) take_off_timer = alarm_go(take_off_timer);
    // Has to be checked before the timer is set back at the end, or the take-off would be missed.
    if (alarm_triggered(take_off_timer) && !dead) flight_left = flight;
    flight_left = alarm_go(flight_left);
    if (flight_left >= 1 && !unable && !dead) hover(*this, height_before_house(*this, cruising));
    else weightless = false;
    // The wait starts at take-off, not at landing. If it counts as Walking throughout, 150 of the
    // 250 frames pass in flight and 100 on the ground.
    if (take_off_timer <= 0) take_off_timer = between;
  }
};

const MonsterKind kind::Imp{
    {"Imp", &kind::Enemy, make<::Imp>, {.sprite = sprImp}},
    {.speed = -7.0 / 6,
     .changes = {{{.puzzles = {puzzle::monsters_side}}, {.hp = 150, .speed = -1.8, .damage = 2}}},
     .material = Material::Flesh,
     .attack_height = 45,
     .flying = true,
     .fall_resistance = 5,
     .looks = {{{.levels = {15.60_lv}}, {{sprImpHead, sprPumpkinHead}}}},
     .cries = {sndImp1, sndImp2, sndImp3},
     .first_cry = 150}};
// Registered under the name "Bomb", unlike its class, and without the flying mark that the other
// two carry.
static const MonsterKind bomb_imp{{"Bomb", &kind::Enemy, make<BombImp>, {.sprite = sprBomb}},
                                  {.speed = -7.0 / 6,
                                   .material = Material::Flesh,
                                   .attack_height = 45,
                                   .harmless = true,
                                   .fall_resistance = 5,
                                   .cries = {sndImp1, sndImp2, sndImp3},
                                   .first_cry = 150}};
static const MonsterKind monk_imp{{"MonkImp", &kind::Enemy, make<::MonkImp>, {.sprite = sprMonkImp}},
                                  {.speed = -7.0 / 6,
                                   .material = Material::Flesh,
                                   .attack_height = 45,
                                   .flying = true,
                                   .monk = true,
                                   .fall_resistance = 5,
                                   .cries = {sndImp1, sndImp2, sndImp3},
                                   .first_cry = 150}};
