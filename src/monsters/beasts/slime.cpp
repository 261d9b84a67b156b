#include "combat/bursts.h"
#include "core/countdown.h"
#include "monsters/hop_apart.h"
#include "monsters/hover.h"
#include "runtime/random.h"
#include "runtime/world.h"

namespace {

struct SlimeSize {
  double hp, pace;      // of the hop, pixels a frame
  double low, top;      // rises towards `top` until it is over `low`
  double knock, crush;  // damage
  WaitRow rest;
};
constexpr SlimeSize sizes[] = {{100, -3, 60, 70, 60, 0, {90, 100}},
                               {300, -4, 100, 120, 100, 1000, {110, 130}},
                               {700, -5, 150, 175, 1000, instant_kill, {120, 140}}};

// Hops, never walks. A big one knocks over whom it jumps at, crushes machines when it comes down, and falls into two
// smaller ones when it is killed.
class Slime : public Humanoid {
 public:
  double jump_timer = random_whole(20, 50);
  bool rising = false, landing_due = false;
  bool lands_heavily = false, was_high = false;  // high enough for that
  FIELDS(Humanoid, jump_timer, rising, landing_due, lands_heavily, was_high)

  void destroy() override {
    Humanoid::destroy();
    if (!killed() || slime_size < 2) return;
    for (Enemy* half : hop_apart(*this, MonsterId::Slime, 10)) {
      if (!half) continue;
      half->slime_size = slime_size - 1;
      half->max_hp = half->hp = sizes[slime_size - 2].hp;
    }
  }

 protected:
  void act() override {
    slime_size = std::clamp(slime_size, 1, 3);
    jump_timer = alarm_go(jump_timer);
    image_xscale *= slime_size, image_yscale *= slime_size;
    shadow.xscale = shadow.yscale = slime_size;
    if (height <= 0) rest();
    constexpr double high = 40;
    if (height > high && !was_high) lands_heavily = was_high = true;
    if (!rising && height > 0 && lands_heavily && !weightless) crush_machines();
    const bool held = mode == Attacking || unable;
    if (mode != OnShow && !held && !dead && jump_timer <= 0) hop();
    if (mode == Attacking) xspeed = 0;
    if (held) jump_timer += 1;
  }

 private:
  const SlimeSize& own() const { return sizes[slime_size - 1]; }
  void squelch() const { play_one(slime_size == 3 ? sounds::big_slime : sounds::slime); }

  void rest() {
    xspeed = 0;
    lands_heavily = was_high = false;
    if (landing_due) squelch();
    landing_due = false;
  }

  // Everything under it in one frame; whoever it reaches later is safe from this leap.
  void crush_machines() {
    constexpr double highest = 100;
    if (!own().crush) return;
    Box below = box();
    below.bottom *= 1.1;
    const bool huge = slime_size == 3;
    world().each<Combatant>(kind::Machine, [&](Combatant& machine) {
      if (machine.party == party || machine.row != row || machine.height > highest || !below.touches(machine.box()))
        return;
      machine.take_damage(own().crush, DeathReason::Ordinary, huge ? DamageType::Smash : DamageType::Plain,
                          huge ? Body : ArmourFirst);
      if (huge) sound_play(sndSmash, {.priority = 10});
      lands_heavily = false;
    });
  }

  void hop() {
    if (jump_timer == 0) squelch();
    weightless = rising = landing_due = true;
    basic_xspeed = own().pace;
    knock();
    if (height < own().low) {
      height += (own().top - height) / 6;
    } else {
      weightless = rising = false;
      lands_heavily = true;
      jump_timer = own().rest.drawn();
    }
  }

  // Its upper left quarter strikes, whichever way it hops.
  void knock() {
    const Box body = box();
    const Box front{body.left, body.top, x, (body.top + body.bottom) / 2};
    world().each<Combatant>(kind::Object, [&](Combatant& other) {
      if (other.party == party || other.row != row || !front.touches(other.box())) return;
      other.take_damage(own().knock);
      sound_play(sndBonk, {.priority = 10});
      jump_timer = sizes[0].rest.drawn();
      weightless = false;
    });
  }
};

const MonsterKind slime{{"Slime", &kind::Enemy, make<Slime>, {.sprite = sprSlime}},
                        {.hp = 100, .attack_height = 20, .fall_resistance = 10, .abilities = {with<Nodding>()}}};

}  // namespace
