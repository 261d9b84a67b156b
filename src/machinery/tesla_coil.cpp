/*
 * Works in two modes chosen by star_power. Normally step() lets charging_progress climb to 40,
 * aim() picks a target and charge() calls strike() at the end of the cycle. With star power both
 * are skipped and discharge() hurts everyone near at each step until its timer runs out. Both
 * modes pass the current on through shock_water(), and pre_draw() shows the last strike for as
 * long as shocking holds.
 */
#include "assets.h"
#include "combat/factories.h"
#include "combat/kind_set.h"
#include "combat/machine_painter.h"
#include "core/countdown.h"
#include "kinds.h"
#include "level/effects/field_effects.h"
#include "level/field/water.h"
#include "level/kinds.h"
#include "level/level_table.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/world.h"

// Strikes whoever comes near, in any row, and with him all that stand in the same water. For a star shard it discharges
// without a break.
class TeslaCoil : public Machine {
 public:
  // Goes from 0 to full, one a step, and stands still while time is stopped.
  double charging_progress = 0;
  bool charging = false;  // the light climbs
  double climb_frame = 0, spark_frame = 0;
  double shock_x = 0, shock_y = 0, shock_z = 0;  // where the last strike went
  double shocking_timer = -1;
  bool shocking = false, use_shader = false;
  int lightning_seed = 0;
  double discharging_timer = longest;
  FIELDS(Machine, charging_progress, charging, climb_frame, spark_frame, shock_x, shock_y, shock_z, shocking_timer,
         shocking, use_shader, lightning_seed, discharging_timer)

  void create() override;
  void step() override;
  // The discharge sound loops, so it would play on after the coil is gone.
  void clean_up() override { sound_stop(discharge_sound_); }
  void meet_bullet(Bullet& shot) override {
    Machine::meet_bullet(shot);
    // Only shots of its own side in its own row are treated this way, and only while the coil is
    // working.
    if (shot.party == party && shot.row == row && !unable && !pausing) shot.pass_coil();
  }
  void pre_draw() override;
  void compose(MachinePainter& paint) const override;

 private:
  static constexpr double full = 40, reach = 200, longest = 200;
  static constexpr double highest_in_water = 20;

  void aim();
  void charge();
  void strike();
  void discharge();
  void shock_water(double at_x, double at_z, double radius, double halt);
  // Distance over the ground, whatever the row. Height and visibility are left to the callers,
  // which differ: aim() passes over the invisible, discharge() does not.
  bool near(const Combatant& other) const {
    return other.party != party && !other.dead && point_distance(x, z, other.x, other.z) <= reach;
  }

  // Not among the FIELDS; discharge() starts the sound anew whenever this handle isn't playing.
  Playing discharge_sound_ = 0;
};

void TeslaCoil::create() {
  Machine::create();
  hp = max_hp = situation().difficulty >= difficulty::hard ? 600 : 1200;
  shock_x = x, shock_y = y, shock_z = z;
}

void TeslaCoil::step() {
  Machine::step();
  if (stopped) sound_pause(discharge_sound_);
  else sound_resume(discharge_sound_);
  if (stopped || !alive()) return;
  // Drawn after the test for stopped, so a halted coil keeps the shape of its lightning.
  lightning_seed = random_whole(-65535, 65535);
  spark_frame = std::fmod(spark_frame + 0.5, 4);
  // Also climbs during a discharge and waits at 40, so the coil can strike in the first step after
  // it.
  if (!global::TimeStopping) charging_progress = std::min(charging_progress + 1, full);
  attack_target = nullptr;
  use_shader = star_power && chance(1, 2);
  if (!star_power) {
    aim();
    charge();
  }
  shocking_timer = alarm_go(shocking_timer);
  shocking = shocking_timer > 0;
  // Pools are only ever marked as charged here, not cleared.
  if (shocking) world().each<Pool>(kind::Pool, [&](Pool& pool) { pool.charged |= pool.holds(shock_x, shock_z); });
  // Kept at its full value without star power, which is how discharge() knows its first step.
  if (star_power) discharge();
  else discharging_timer = longest;
}

void TeslaCoil::aim() {
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    // No search for the nearest: the last match in the loop becomes the target.
    if (near(other) && other.total_height <= total_height + 60 && !other.invisible) attack_target = other;
  });
  attacking = static_cast<bool>(attack_target);
  // The point stays fixed while a strike is showing, so the bolt doesn't follow a moving target.
  if (attacking && !shocking) shock_x = attack_target->x, shock_y = attack_target->y, shock_z = attack_target->z;
}

void TeslaCoil::charge() {
  // The light starts once progress is past 25 and runs for 23 steps of 0.2. It thus outlasts the
  // strike at 40 and ends in the next cycle.
  if (attacking && charging_progress > 25 && charging_progress < full && !charging) {
    charging = true;
    climb_frame = 0;
    sound_play(sndTeslaPower, {.gain = 0.5, .priority = 60});
  }
  sprite_index = charging ? sprTeslaCoilAttack : sprTeslaCoil;
  if (charging) climb_frame += 0.2;
  if (climb_frame >= 4.5) charging = false, climb_frame = 0;
  if (charging_progress < full) return;
  // Starts over even without a target, so one that arrives halfway waits for the rest of the
  // cycle.
  charging_progress = 0;
  if (attacking) strike();
}

void TeslaCoil::strike() {
  sound_play(sndTeslaAttack, {.priority = 60});
  shocking = true;
  shocking_timer = 15;
  const Blast blast{shock_x, shock_y, shock_z, party, 40};
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    if (!in_blast(other, blast)) return;
    other.take_damage(80, DeathReason::Ordinary, DamageType::Electric);
    if (other.role == Role::Monster) other.shocked = 15;
  });
  // Radius 0 reaches only a pool that holds the struck point, and halt 0 means that giants are
  // hurt too and nobody is stunned by the water.
  shock_water(shock_x, shock_z, 0, 0);
  draw_electric_water(shock_x, shock_z, 160, 160);
}

// All that stand in a pool within a distance of a point; the farther away, the less.
void TeslaCoil::shock_water(double at_x, double at_z, double radius, double halt) {
  static const KindSet unharmed("Giant");
  world().each<Pool>(kind::Pool, [&](const Pool& pool) {
    // The radius only chooses the pools. Whoever stands in a chosen one is judged by distance
    // alone.
    if (!pool.holds(at_x, at_z) && !pool.area().touches_circle(at_x, at_z, radius)) return;
    world().each<Combatant>(kind::Object, [&](Combatant& other) {
      if (other.party == party || other.spectral || other.height > highest_in_water || !pool.holds(other.x, other.z) ||
          (halt && unharmed.holds(other)))
        return;
      // At the point itself it is 80, at 100 pixels 30, and from 160 on nothing, the same 160 that
      // strike() passes for drawing the water.
      const double harm = 80 - point_distance(at_x, at_z, other.x, other.z) / 2;
      if (harm > 0) other.take_damage(harm, DeathReason::Ordinary, DamageType::Electric);
      if (halt && other.role == Role::Monster) other.shocked = halt;
    });
  });
}

void TeslaCoil::discharge() {
  if (!sound_is_playing(discharge_sound_)) discharge_sound_ = sound_play(sndDischarge, {.loop = true, .priority = 60});
  // Must be tested before timer_go() changes the timer, so the shout and the area come once per
  // shard.
  if (discharging_timer == longest) {
    shout(sndDieDieDie);
    auto& area = world().create<ElectricArea>(kind::ElectricArea, x, ground, 12);
    area.owner = this;
    area.alarm[ElectricArea::End] = longest;
  }
  discharging_timer = timer_go(discharging_timer);
  static const KindSet unharmed("Giant"), charged_by_it("Creeper");
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    if (!near(other) || other.height > highest_in_water || other.spectral || unharmed.holds(other)) return;
    // Small, but dealt at each step of the discharge, to everyone near and low enough.
    other.take_damage(8, DeathReason::Ordinary, DamageType::Electric, Body);
    if (other.role == Role::Monster) other.shocked = 20;
    if (charged_by_it.holds(other)) other.charged = true;
  });
  shock_water(x, ground, reach, 20);
  draw_electric_water(x, ground, 2 * reach, 2 * reach);
  if (!alarm_triggered(discharging_timer)) return;
  // Ends this mode; the next step() goes back to aiming and refills discharging_timer.
  star_power = 0;
  sound_stop(discharge_sound_);
  discharge_sound_ = 0;
}

void TeslaCoil::pre_draw() {
  Machine::pre_draw();
  if (!shocking || unable) return;
  constexpr Colour colours[] = {colour::blue, colour::aqua, colour::white};
  for (int bolt = 0; bolt < 3; ++bolt)
    draw_lightning(x, y - 64, shock_x, shock_y, (bolt + 1) * lightning_seed, 10, {.colour = colours[bolt]});
}

void TeslaCoil::compose(MachinePainter& paint) const {
  paint.part(sprite_index, climb_frame, 0, 0, {.shader = use_shader ? shdrElectric : Shader::None});
  if (!unable && !paint.shape_only) paint.part(sprTeslaElectricity, spark_frame);
}

const MachineKind kind::TeslaCoil{{"TeslaCoil", &kind::Machine, make<::TeslaCoil>, {.sprite = sprTeslaCoil}}};
