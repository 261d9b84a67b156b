/*
 * Looks for light among machines, carts, shots and jets of flame in turn and stops at the first
 * that reaches the place, measured in x and z. The fading below is independent of it and moves one
 * frame per call.
 */
#include "light.h"

#include "assets.h"
#include "combat/bullet.h"
#include "combat/cart.h"
#include "combat/weapon.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "runtime/numbers.h"

static constexpr double near = 40;

static double reach_of(const Weapon& machine) {
  static const struct {
    const char* machine;
    double reach;
  } reaches[] = {{"Furnace", near}, {"GoldenApple", near}, {"HellFire", near}, {"MoonlightSensor", 240}};
  for (const auto& row : reaches)
    if (machine.kind().name == std::string_view(row.machine)) return row.reach;
  return 120;
}

bool is_lit(const FieldObject& who) {
  auto within = [&](double x, double z, double reach) { return point_distance(who.x, who.z, x, z) <= reach; };
  bool lit = false;
  auto look = [&](bool shines) { return !(lit = shines); };  // goes on until one is found

  // Added to the reach of machines alone: at difficulty 0 the usual 120 becomes 200.
  const double further = situation().difficulty == 0 ? 80 : 0;
  world().each<Weapon>(kind::Weapon, [&](Weapon& machine) {
    return look(machine.shining && !machine.cursed && within(machine.x, machine.z, reach_of(machine) + further));
  });
  if (lit) return true;
  world().each<Cart>(kind::Cart, [&](Cart& cart) {
    // No distance is as small as -1, so other carts never give light.
    const double reach = cart.sprite_index == sprPumpkinWagon ? 120 : cart.sprite_index == sprSkullChariot ? near : -1;
    return look(within(cart.x, cart.z, reach));
  });
  if (lit) return true;
  world().each<Bullet>(kind::Bullet, [&](Bullet& shot) { return look(shot.shining && within(shot.x, shot.z, near)); });
  if (lit) return true;
  static const Kind* const jet = kind_find("Flame");
  if (!jet) return false;
  world().each<FieldObject>(*jet, [&](FieldObject& flame) {
    // The jet is 200 pixels long at a scale of 1, and a negative scale turns it round. The product
    // below is negative only between its ends: from 300 to 500, someone at 400 gives 100 * -100.
    // Both ends also shine 40 around them.
    const double end = flame.x + 200 * flame.image_xscale;
    const bool beside = std::abs(flame.z - who.z) <= near && (who.x - flame.x) * (who.x - end) < 0;
    return look(beside || within(flame.x, flame.z, near) || within(end, flame.z, near));
  });
  return lit;
}

// From full to none takes 30 frames, and 15 for the shadow, which goes down to 0 even if the body
// stops earlier. Brightening works only towards 1; any other target above the present opacity
// changes nothing.
void fade(Enemy& who, double to) {
  const bool out = who.image_alpha > to;
  if (out) {
    who.image_alpha = std::max(who.image_alpha - 1 / 30.0, to);
    who.shadow.alpha = std::max(who.shadow.alpha - 1 / 15.0, 0.0);
  } else if (to == 1) {
    who.image_alpha = std::min(who.image_alpha + 1 / 30.0, 1.0);
    who.shadow.alpha = std::min(who.shadow.alpha + 1 / 15.0, 1.0);
  }
}
