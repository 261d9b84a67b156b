#include "rebound.h"

using enum Material;

static bool one_of(Material material, std::initializer_list<Material> list) {
  return std::find(list.begin(), list.end(), material) != list.end();
}

bool repels_blade(const Combatant& target) {
  switch (target.object_type) {
    case Combatant::Machine: return one_of(target.texture, {Stone, Metal, Crystal, Diamond, Reflective});
    case Combatant::Stationary: return one_of(target.texture, {Bone, Stone, Metal, Rack});
    case Combatant::BossType:
      return target.armor_type ? target.armor_type == Armour::Helmet : one_of(target.texture, {Stone, Metal});
    default: return target.armor_texture == Metal || one_of(target.texture, {Stone, Metal}) || target.kongfu;
  }
}

bool repels_dart(const Combatant& target) {
  if (one_of(target.texture, {Bone, Stone, Metal}) || target.kongfu) return true;
  return target.object_type == Combatant::BossType ? target.armor_type == Armour::Helmet
                                                   : target.armor_texture == Metal;
}
