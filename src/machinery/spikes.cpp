/*
 * Hurts enemies on the ground by alarms that rearm themselves, with a stretched sprite to show
 * each stab. step() runs the star shard's effect: it pulls monsters in, shortens the wait for the
 * next stab and lets the SpecialOver alarm end it. The diamond version adds a repair cycle that
 * swings between an alarm and a timer. Intervals and particles come from the kind tables at the
 * end, which both classes share.
 */
#include "assets.h"
#include "combat/damage_table.h"
#include "combat/enemy.h"
#include "combat/field.h"
#include "combat/machine.h"
#include "combat/machine_painter.h"
#include "combat/machine_sounds.h"
#include "core/countdown.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/world.h"

namespace {

struct SpikeRow {
  int interval = 10, interval_in_special = 4;  // frames between two stabs
  // Must be set by each kind, since draw_in() dereferences it without a test.
  const ParticleType* spike = nullptr;
};
struct SpikeKind : MachineKind {
  SpikeRow spikes{};
};

// Stabs all that walk over it. For a star shard it draws in its whole row and stabs them all.
class SpikeBlock : public Machine {
 public:
  enum SpikeAlarm { Stab = 0, SpecialOver = 1, Repair = 2 };

  void create() override {
    // The first stab waits three intervals, 30 frames for the plain block.
    Machine::create();
    shadow.off = true;
    alarm[Stab] = 3 * spikes().interval;
  }
  void alarm_event(int number) override {
    if (number == SpecialOver) star_power = 0;
    if (number != Stab) return;
    // Rearmed before the stab, so the cycle goes on even when nobody is hit.
    alarm[Stab] = spikes().interval;
    if (!stab() && !star_power) return;
    basic_yscale = 1.5;
    // stand() works from image_yscale, so the stretch has to be set before it.
    image_yscale = basic_yscale;
    stand();
  }

  void step() override {
    Machine::step();
    depth = 11;
    if (!stopped) {
      // Without star power the alarm is put back to 120 at each step, so it can only run out 120
      // frames after a shard has come.
      if (star_power) draw_in();
      else alarm[SpecialOver] = 120;
      // The stretch of 1.5 is gone after 10 steps, or after 3 with star power, in time for the
      // next stab of a plain block.
      basic_yscale = std::max(basic_yscale - (star_power ? 0.2 : 0.05), 1.0);
    }
    stand();
  }

 private:
  // The cast holds only because the kinds that make these classes are SpikeKinds; a new one must
  // be too.
  const SpikeRow& spikes() const { return static_cast<const SpikeKind&>(kind()).spikes; }
  void stand() { position_update(-28 * image_yscale); }  // its foot stays where it is

  // Returns whether anyone was hit. Star power drops the test for touching, but not those for row,
  // party and height.
  bool stab() {
    const Box points = box();
    bool any = false;
    world().each<Combatant>(kind::Object, [&](Combatant& other) {
      if (other.party == party || other.row != row || other.height > 0 || other.weightless || other.hp <= 0 ||
          !(star_power || other.box().touches(points)))
        return;
      any = true;
      other.take_damage(20);
      if (other.role == Role::Machine) play_machine_sound(static_cast<Machine&>(other).sound, MachineSound::Hurt);
      else hurt_sound_play(other.wears_armour() ? other.armour_material : other.material, DamageType::Plain);
    });
    return any;
  }

  void draw_in() {
    world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
      if (monster.party == party || monster.row != row || monster.height > 0 || monster.golden_timer > 0) return;
      // At most 10 pixels a step and never past the block: a monster 7 pixels away moves just 7.
      monster.x += std::clamp(x - monster.x, -10.0, 10.0);
    });
    for (int i = 0; i < 5; ++i) particles().burst(random_looks().real(220, field_right), ground, *spikes().spike, 1);
    // alarm_event() rearms with the normal interval, so it is cut down here at each step, from 10
    // to 4 for the plain block.
    alarm[Stab] = std::min<double>(alarm[Stab], spikes().interval_in_special);
  }
};

// Stronger, and for a star shard it mends the other machines of its row as well.
class DiamondSpikes : public SpikeBlock {
 public:
  bool fixing = false;
  double fix_over_timer = 0;
  FIELDS(SpikeBlock, fixing, fix_over_timer)

  void alarm_event(int number) override {
    SpikeBlock::alarm_event(number);
    if (number != Repair) return;
    fixing = true;
    fix_over_timer = 15;
    // Normally cut short: step() sets 15 when the mending ends.
    alarm[Repair] = 30;
    bool any = false;
    each_broken([&](Machine&) { any = true; });
    if (any) sound_play(sndFix, {.priority = 10});
  }
  void step() override {
    SpikeBlock::step();
    if (stopped) return;
    if (!star_power) {
      // Held at 2 without star power, so the first repair starts soon after a shard comes and a
      // running one stops with it.
      alarm[Repair] = 2;
      fixing = false;
    }
    if (!fixing) return;
    each_broken(mend);
    fix_over_timer = timer_go(fix_over_timer);
    if (!alarm_triggered(fix_over_timer)) return;
    fixing = false;
    alarm[Repair] = 15;
  }

  void compose(MachinePainter& paint) const override {
    constexpr double foot = 28;
    paint.part(sprDiamondSpikesBack, image_index, 0, foot - 2);
    const double places[] = {19, 0, -16};
    // The big spikes vanish one by one as hp falls: with 2700 the first goes at 1800, the second
    // at 900.
    for (int i = 0; i < 3; ++i)
      if (hp > max_hp * (2 - i) / 3) paint.part(sprDiamondSpikesBigSpike, image_index, places[i], foot - 4);
    paint.part(sprDiamondSpikesFore, image_index, 0, foot + 1);
  }

 private:
  template <typename Visit>
  void each_broken(Visit visit) const {
    world().each<Machine>(kind::Machine, [&](Machine& other) {
      if (&other != this && other.party == party && other.row == row && other.hp < other.max_hp) visit(other);
    });
  }
  static void mend(Machine& machine) {
    machine.hp += 5;
    // A copy, so the changes below leave the shared particle type as it is.
    ParticleType spark = global::partDot;
    spark.colours = {colour::orange};
    spark.speed = 3;
    spark.direction = {0, 360};
    spark.size = 0.5;
    spark.life = 7;
    machine.particles().burst(machine.x, machine.y, spark, 10);
    machine.particles().burst(machine.x, machine.y, global::partWeldingFlash, 10);
  }
};

}  // namespace

const SpikeKind spike_block{{{"SpikeBlock", &kind::Machine, make<::SpikeBlock>, {.sprite = sprSpikeBlock}},
                             {.embedded = true, .blast_resistance = true}},
                            {.interval = 10, .interval_in_special = 4, .spike = &global::partSpike}};
const SpikeKind diamond_spikes{{{"DiamondSpikes", &kind::Machine, make<::DiamondSpikes>, {.sprite = sprDiamondSpikes}},
                                {.hp = 2700, .embedded = true, .blast_resistance = true}},
                               {.interval = 5, .interval_in_special = 2, .spike = &global::partDiamondSpike}};
const MachineKind& kind::SpikeBlock = spike_block;
const MachineKind& kind::DiamondSpikes = diamond_spikes;
