/*
 * Hides a ghost while no light falls on it and nothing else shows it. act() moves and fades it
 * with the hidden state of the frame before, then asks is_lit() again and lets hide() turn the
 * answer into a shield, invisibility or being out of reach. is_lit() goes through machines, carts,
 * shots and flames and stops at the first light near enough; carts count whatever the LightsRow
 * says.
 */
#include "haunting.h"

#include "assets.h"
#include "combat/bullet.h"
#include "combat/cart.h"
#include "combat/games.h"
#include "combat/machine.h"
#include "level/level_main.h"
#include "projectiles/flame.h"
#include "projectiles/kinds.h"
#include "runtime/numbers.h"
#include "runtime/world.h"

static constexpr double near = 40;

bool is_lit(const FieldObject& who, const LightsRow& lights) {
  auto within = [&](double x, double z, double reach) { return point_distance(who.x, who.z, x, z) <= reach; };
  bool lit = false;
  auto look = [&](bool shines) { return !(lit = shines); };  // goes on until one is found

  const double further = situation().difficulty == difficulty::easy ? 80 : 0;
  if (lights.machines)
    world().each<Machine>(kind::Machine, [&](Machine& machine) {
      return look(machine.shining && !machine.cursed &&
                  within(machine.x, machine.z, machine.row_of_kind().glow.reveals + further));
    });
  // Needed before the next search, whose first look() would overwrite lit.
  if (lit) return true;
  world().each<Cart>(kind::Cart, [&](Cart& cart) {
    // No distance is as small as -1, so other carts give no light.
    const double reach = cart.sprite_index == sprPumpkinWagon ? 120 : cart.sprite_index == sprSkullChariot ? near : -1;
    return look(within(cart.x, cart.z, reach));
  });
  if (lit) return true;
  if (lights.shots)
    world().each<Bullet>(kind::Bullet,
                         [&](Bullet& shot) { return look(shot.shining && within(shot.x, shot.z, near)); });
  if (lit || !lights.flames) return lit;
  world().each<Flame>(kind::Flame, [&](const Flame& flame) {
    const double end = flame.x + Flame::length * flame.image_xscale;
    // The product is negative only between the flame's two ends, whichever way it points: for a
    // ghost at 250, a flame from 300 to 200 gives -50 * 50.
    const bool beside = std::abs(flame.z - who.z) <= near && (who.x - flame.x) * (who.x - end) < 0;
    return look(beside || within(flame.x, flame.z, near) || within(end, flame.z, near));
  });
  return lit;
}

void fade(Enemy& who, double to) {
  if (to == 1) {
    who.image_alpha = std::min(who.image_alpha + 1 / 30.0, 1.0);
    who.shadow.alpha = std::min(who.shadow.alpha + 1 / 15.0, 1.0);
  } else {
    // Without the test, max() would lift one at 0.2 to 0.5 at once.
    if (who.image_alpha > to) who.image_alpha = std::max(who.image_alpha - 1 / 30.0, to);
    who.shadow.alpha = std::max(who.shadow.alpha - 1 / 15.0, 0.0);  // also of one that comes half transparent
  }
}

void Haunting::act(Humanoid& ghost) {
  if (row.floats) float_about(ghost);
  const bool hurries = !ghost.flag && row.hurries.hold(situation());
  ghost.own_speed_boost = !hurries ? 0 : hidden ? row.haste.hidden : row.haste.seen;
  const LevelMain* level = level_main();
  const bool day = level && level->time == daytime::day;
  // is_lit() comes last, so the world isn't searched when something else already shows the ghost.
  hidden = ghost.mode != Enemy::OnShow && !ghost.unable && !ghost.flag && !(row.shuns_daylight && day) &&
           !is_lit(ghost, row.lights);
  hide(ghost);
}

void Haunting::float_about(Humanoid& ghost) const {
  ghost.weightless = !ghost.unable;
  fade(ghost, !hidden ? 1 : player_strikes() ? 0 : 0.5);
  if (!ghost.dead && ghost.height > 0 && (hidden || row.sinks_seen))
    ghost.height = std::max(ghost.height - row.sinking * ghost.speed_modifier, 0.0);
  // One that is buried or unable may stay below 0.
  if (!ghost.buried && !ghost.unable) ghost.height = std::max(ghost.height, 0.0);
  if (player_strikes() && ghost.mode == Enemy::Walking && !ghost.dead)
    ghost.xspeed = 4 * ghost.move_speed * ghost.speed_modifier;
}

void Haunting::hide(Humanoid& ghost) const {
  const bool untouchable = row.untouchable && row.untouchable->hold(situation());
  const HauntingRow::Hides way = untouchable ? HauntingRow::Untouchable : row.hides;
  if (way == HauntingRow::Shielded) {
    // Written at each step, so the resistance goes as soon as the ghost is lit.
    ghost.damage_resistance = hidden && !player_strikes() ? 0.9 : 0;
  } else {
    ghost.invisible = hidden;
    ghost.spectral = hidden && way == HauntingRow::Untouchable;
  }
}
