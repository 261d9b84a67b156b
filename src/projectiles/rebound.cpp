#include "rebound.h"

using enum Material;

static bool is_any(Material material, std::initializer_list<Material> list) {
  return std::find(list.begin(), list.end(), material) != list.end();
}

bool repels_blade(const Combatant& target) {
  switch (target.object_type) {
    case Combatant::Machine: return is_any(target.texture, {Stone, Metal, Crystal, Diamond, Reflective});
    case Combatant::Stationary: return is_any(target.texture, {Bone, Stone, Metal, Rack});
    case Combatant::BossType:
      return target.armor_type ? target.armor_type == Armour::Helmet : is_any(target.texture, {Stone, Metal});
    default: return target.armor_texture == Metal || is_any(target.texture, {Stone, Metal}) || target.kongfu;
  }
}

bool repels_dart(const Combatant& target) {
  if (is_any(target.texture, {Bone, Stone, Metal}) || target.kongfu) return true;
  return target.object_type == Combatant::BossType ? target.armor_type == Armour::Helmet
                                                   : target.armor_texture == Metal;
}
