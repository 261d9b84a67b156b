/*
 * Works out whom a blast reaches and what it does to them. Both kinds of explosion walk through
 * monsters, stationary ones, bosses and machines, and ask in_reach or in_blast about each.
 * in_reach looks at height, row and distance; in_blast also spares the side that the blast belongs
 * to. Bosses and machines have helpers of their own for their resistances.
 */
#include "assets.h"
#include "factories.h"
#include "runtime/sound.h"
#include "runtime/world.h"
#include "short_circuit.h"

// A blast is a ball. At the height of a body it is a disc of this radius; below 0 it passes over or under it.
static double radius_at(const Combatant& candidate, const Blast& blast) {
  const double height = blast.z - blast.y, lowest = candidate.z - candidate.box().bottom;
  // The gap is 0 while the blast is level with the body. A blast 200 high over a body reaching
  // from 0 to 140 leaves 60, so a radius of 100 shrinks to 80.
  const double gap = std::max({0.0, lowest - height, height - lowest - candidate.body_height()});
  return blast.radius < gap ? -1 : std::sqrt(blast.radius * blast.radius - gap * gap);
}

static bool in_reach(const Combatant& candidate, const Blast& blast) {
  if (candidate.hp < 0 || candidate.spectral) return false;
  const double radius = radius_at(candidate, blast);
  // Rows are 80 deep: a radius of 40 stays in its own row, 41 reaches one to either side and 121
  // reaches two. A radius of -1 gives 0 here and is turned away below.
  const double rows = std::floor((radius + 39) / 80);  // to either side of its own
  const bool near = candidate.row == Combatant::every_row || std::abs(candidate.row - get_row(blast.z - 39)) <= rows;
  return radius >= 0 && near && candidate.touches_circle(blast.x, blast.y, radius);
}

bool in_blast(const Combatant& candidate, const Blast& blast, BlastSides sides) {
  return (sides == BlastSides::Both || candidate.party != blast.side) && in_reach(candidate, blast);
}

static void blow_up_boss(Combatant& boss, double damage, DamageType type, DeathReason reason) {
  // The fixed 50 replaces both the damage and its type, whatever the blast.
  if (boss.has(Trait::BlastsTakeFifty)) boss.take_damage(50, DeathReason::Ordinary, DamageType::Fire, Combatant::Body);
  else boss.take_damage(damage, reason, type, Combatant::Body);
  if (type != DamageType::Plain && boss.has(Trait::BlastsShort)) {
    boss.shorted = true;
    sound_play(sndPowerOff, {.priority = 10});
  }
}

// A low machine behind a fence is safe when the blast reaches the fence.
static void blow_up_machine(Machine& machine, const Blast& blast, double damage, DamageType type, DeathReason reason) {
  if (machine.blast_resistance || !in_blast(machine, blast)) return;
  const Machine* fence = machine.protector.get();
  if (fence && machine.box().height() <= 64 && in_blast(*fence, blast)) return;
  machine.take_damage(damage, reason, type, Combatant::Body);
  if (type == DamageType::Electric) short_circuit(machine);
}

void explode(const Blast& blast, double damage, DamageType type, DeathReason reason) {
  if (reason == DeathReason::Held) reason = DeathReason::Ordinary;
  auto blow_up = [&](Combatant& other) {
    if (in_blast(other, blast)) other.take_damage(damage, reason, type, Combatant::Body);
  };
  world().each<Combatant>(kind::Enemy, blow_up);
  world().each<Combatant>(kind::StationaryEnemy, blow_up);
  world().each<Combatant>(kind::Boss, [&](Combatant& boss) {
    if (in_blast(boss, blast))
      blow_up_boss(boss, boss.has(Trait::BlastsTakeAnEighth) ? damage / 8 : damage, type, reason);
  });
  world().each<Machine>(kind::Machine,
                        [&](Machine& machine) { blow_up_machine(machine, blast, damage, type, reason); });
  if (type != DamageType::Electric) return;
  static const Kind& creeper = kind_called("Creeper");
  world().each<Combatant>(creeper, [](Combatant& other) { other.charged = true; });  // wherever it is
}

void explode_withering(const Blast& blast, double damage, DamageType type, DeathReason reason, double wither_time) {
  if (reason == DeathReason::Held) reason = DeathReason::Ordinary;
  auto wither = [&](Combatant& other) {
    // Asks in_reach, so its own side withers too. The time is set, not added, so a second blast
    // doesn't pile up.
    if (in_reach(other, blast)) other.withered = wither_time;
  };
  world().each<Combatant>(kind::Enemy, wither);
  world().each<Combatant>(kind::StationaryEnemy, wither);
  world().each<Machine>(kind::Machine, [&](Machine& machine) {
    if (!machine.blast_resistance) wither(machine);
  });
  world().each<Combatant>(kind::Boss, [&](Combatant& boss) {
    // Bosses are hurt instead of withered, and only those of the other side. The eighth doesn't
    // apply here.
    if (in_blast(boss, blast)) blow_up_boss(boss, damage, type, reason);
  });
}
