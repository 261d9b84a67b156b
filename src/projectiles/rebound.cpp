/*
 * Two tests that only read the target: for blades the role decides which materials count, while
 * for darts body and monk come first and the role only picks the armour test.
 */
#include "rebound.h"

using enum Material;

static bool is_any(Material material, std::initializer_list<Material> list) {
  return std::find(list.begin(), list.end(), material) != list.end();
}

bool repels_blade(const Combatant& target) {
  switch (target.role) {
    case Role::Machine: return is_any(target.material, {Stone, Metal, Crystal, Diamond, Reflective});
    case Role::Stationary: return is_any(target.material, {Bone, Stone, Metal, Rack});
    case Role::Boss:
      // A boss with armour other than a helmet lets a blade in, even if its body is stone.
      return target.armour_type ? target.armour_type == Armour::Helmet : is_any(target.material, {Stone, Metal});
    default: return target.armour_material == Metal || is_any(target.material, {Stone, Metal}) || target.monk;
  }
}

bool repels_dart(const Combatant& target) {
  if (is_any(target.material, {Bone, Stone, Metal}) || target.monk) return true;
  return target.role == Role::Boss ? target.armour_type == Armour::Helmet : target.armour_material == Metal;
}
