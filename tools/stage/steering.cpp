/*
 * Chooses the next key for the machine that is steered by hand, and whether a card is worth
 * playing. Nothing is remembered between calls: each one scores the world as it stands. A mortar
 * weighs every cell, gains from flying monsters against dangers in the row, and walks towards the
 * best; a shooter weighs only rows. steered_machine() may return null, which has to be ruled out
 * before the other two functions are called, as they take a reference.
 */
#include "steering.h"

#include <cmath>

#include "combat/bullet.h"
#include "combat/enemy.h"
#include "combat/field.h"
#include "combat/machine.h"
#include "core/card_numbers.h"
#include "level/field/cell.h"
#include "machinery/kinds.h"
#include "monsters/kinds.h"
#include "projectiles/kinds.h"
#include "runtime/world.h"

namespace {

// Monsters to the right of this x don't count. The even power in urgency() relies on that: beyond
// this point it would rise again.
constexpr double sight = 1010;

bool flies(const Enemy& monster) { return monster.height > 40; }

// Who lands before the house can't be hit any more, so the nearest to it come first. Saucers are in no hurry, and large
// ones throw heads that no shot stops.
double urgency(const Enemy& monster) {
  // Nearness climbs steeply: at x 1010 it is 1, at 760 it is 2 and at 510 it is 17. There a large
  // monster counts 34 and a saucer 8.5.
  constexpr double large = 500;
  const double nearness = 1 + std::pow((sight - monster.x) / 250, 4);
  return monster.is(kind::ZombieUFO) ? nearness / 2 : monster.max_hp > large ? 2 * nearness : nearness;
}

// A saucer carries off what stands below it; ghasts and rolling heads only hurt what stands in their row.
constexpr double deadly = 1000;
double danger(const Enemy& monster, double x) {
  const double ahead = monster.x - x;
  if (monster.is(kind::ZombieUFO)) return std::abs(ahead) < 50 ? deadly : 0;
  // A ghast is tested before flight and distance, so it costs the same anywhere in the row. Others
  // count only on foot, from 40 behind to 160 ahead.
  if (monster.is(kind::Ghast)) return 1.5;
  return !flies(monster) && ahead > -40 && ahead < 160 ? 3 : 0;
}

double worth_of(const Cell& cell, double caution) {
  constexpr double reach = 185;
  const double x = cell.x + Cell::width / 2;
  double worth = 0;
  world().each<Enemy>(kind::Enemy, [&](const Enemy& monster) {
    if (monster.dead || monster.harmless || monster.x > sight) return;
    // The gain reaches across rows within a circle, while the danger below comes from the cell's
    // own row. Only that danger grows with caution: a cost of 3 becomes 12 for a mortar below half
    // its health.
    if (flies(monster) && std::hypot(monster.x - x, monster.z - cell.z) < reach) worth += urgency(monster);
    if (monster.row == cell.row) worth -= danger(monster, x) * caution;
  });
  world().each<Bullet>(kind::VomitusBall, [&](const Bullet& ball) {
    if (ball.row == cell.row && std::abs(ball.x - x) < 60) worth -= deadly;
  });
  return worth;
}

const Cell* best_stand(const Machine& mortar) {
  const double caution = mortar.hp < mortar.max_hp / 2 ? 4 : 1;
  const Cell* best = nullptr;
  double most = 0;
  world().each<Cell>(kind::Cell, [&](const Cell& cell) {
    const double way = std::abs(cell.x + Cell::width / 2 - mortar.x) + std::abs(cell.z - mortar.z);
    // The way there costs a little, 0.2 for a distance of 80, so that it doesn't cross the field
    // for a trifling gain.
    const double worth = worth_of(cell, caution) - way / 400;
    // The first cell is taken whatever its worth, even below zero, so null means that there are no
    // cells.
    if (!best || worth > most) best = &cell, most = worth;
  });
  return best;
}

bool is_under_saucer(double x, double z) {
  return world().any<Enemy>(kind::ZombieUFO, [&](const Enemy& saucer) {
    return !saucer.dead && std::abs(saucer.x - x) < 40 && std::abs(saucer.z - z) < Cell::width / 2;
  });
}

int key_of_mortar(const Machine& mortar) {
  const Cell* goal = best_stand(mortar);
  if (!goal) return 0;
  const double right = goal->x + Cell::width / 2 - mortar.x, down = goal->z - mortar.z;
  // The step is how far ahead the saucer test looks; it doubles once times_driven reaches 2.
  const double step = read_field(mortar, "times_driven").number() < 2 ? 40 : 80;
  const bool must_leave = is_under_saucer(mortar.x, mortar.z);
  const auto may_go = [&](double right, double down) {
    // Already under a saucer, any direction will do; otherwise a step that ends under one is
    // refused.
    return must_leave || !is_under_saucer(mortar.x + right, mortar.z + down);
  };
  constexpr double there = 30;
  // Rows come before columns: a goal 90 down and 200 to the right gives 'S' until no more than 30
  // is left, then 'D'. If a saucer bars the way down, the sideways key is tried at once.
  if (std::abs(down) > there && may_go(0, std::copysign(step, down))) return down > 0 ? 'S' : 'W';
  if (std::abs(right) > there && may_go(std::copysign(step, right), 0)) return right > 0 ? 'D' : 'A';
  return 0;
}

// What shoots along its row hits whoever walks there, and with three mouths also those beside it: from there they don't
// hit back. Who came in by the back door is out of its aim until he has gone past.
double worth_of_row(int row, const Machine& shooter) {
  constexpr double near = 100, soon = 200, harm = 30;
  const double caution = shooter.hp < shooter.max_hp / 2 ? 2 : 1;
  const int reach = read_field(shooter, "times_driven").number() >= 2 ? 1 : 0;
  double worth = -0.3 * std::abs(row - shooter.row);
  world().each<Enemy>(kind::Enemy, [&](const Enemy& monster) {
    const double ahead = monster.x - shooter.x;
    if (monster.dead || monster.harmless || monster.on_players_side() || flies(monster)) return;
    if (std::abs(monster.row - row) > reach || ahead < -near / 2 || monster.x > sight) return;
    const bool walks_away = monster.facing() < 0, bites = monster.row == row && ahead < near;
    // In a neighbouring row a monster counts only when it is more than 100 ahead. One in the row
    // itself always counts, but if it is nearer than that and walks away, it brings 1 and costs 50
    // or more.
    if (monster.row == row || ahead > near) worth += walks_away ? 1 : urgency(monster);
    if (bites) worth -= caution * (walks_away ? 50 : 2);
  });
  world().each<Bullet>(kind::Bullet, [&](const Bullet& shot) {
    const double ahead = shot.x - shooter.x;
    // A foreign shot costs its damage over 30: one of 60 takes off 2, or 4 when the shooter is
    // below half its health.
    if (shot.party != global::OwnParty && shot.row == row && ahead > -40 && ahead < soon)
      worth -= caution * shot.damage / harm;
  });
  return worth;
}

int key_of_shooter(const Machine& shooter) {
  int best = shooter.row;
  double most = worth_of_row(best, shooter);
  // Only a strictly better row wins, so on a tie with its own row the shooter stays.
  for (int row = 1; row <= last_row(); ++row)
    if (const double worth = worth_of_row(row, shooter); worth > most) best = row, most = worth;
  return best == shooter.row ? 0 : best < shooter.row ? 'W' : 'S';
}

bool many_fly() {
  constexpr int many = 6;
  int flying = 0;
  world().each<Enemy>(kind::Enemy, [&](const Enemy& monster) {
    // Saucers are left out, though they may be high enough to count as flying.
    flying += !monster.dead && flies(monster) && monster.x < sight && !monster.is(kind::ZombieUFO);
  });
  return flying >= many;
}

}  // namespace

const Machine* steered_machine() {
  // The order matters: if both kinds are there, the FireWorkDispenserPro is steered.
  for (const Kind* kind : {&kind::FireWorkDispenserPro, &kind::SuperDispenser})
    if (const Instance* machine = world().first(*kind)) return static_cast<const Machine*>(machine);
  return nullptr;
}

int key_to_steer(const Machine& machine) {
  return machine.is(kind::FireWorkDispenserPro) ? key_of_mortar(machine) : key_of_shooter(machine);
}

bool is_worth_it(int card, const Machine& machine) {
  // Healing waits until less than a quarter of the health is left, and NuclearStrike for six
  // flying monsters; any other card is worth it at once.
  if (card == card::Healing) return machine.hp < machine.max_hp / 4;
  return card != card::NuclearStrike || many_fly();
}
