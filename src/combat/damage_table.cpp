/*
 * Works out how much of a blow arrives and which sound answers it, both from the type of damage
 * and the material that is hit. weigh_damage runs the amount through the rows of damage_table that
 * fit type, material and victim, while hurt_sound_play picks its sounds by its own tests. Neither
 * changes a fighter: the caller takes the returned amount off.
 */
#include "damage_table.h"

#include "runtime/random.h"
#include "sound_sets.h"

namespace {

using enum Material;

// Each bit is 1 shifted by the place of the same name in Victim, so both must keep one order.
enum Where { Body = 1, Armour = 2, Thing = 4, Machine = 8, Everywhere = 15 };
struct Weight {
  DamageType type;
  std::vector<Material> materials;
  double factor;
  double fixed = 0;  // takes the place of any amount
  int where = Everywhere;
};

// Every row that fits counts, in this order.
const std::vector<Weight> damage_table = {
    {DamageType::Fire, {Soft, Crystal, Wood, Diamond}, 2},
    {DamageType::Fire, {Rack}, 2, 0, Body | Thing | Machine},
    {DamageType::Fire, {Stone, Sand}, 0.5},
    {DamageType::Blade, {Flesh, Soft}, 2, 0, Body | Thing | Machine},
    {DamageType::Blade, {Stone, Metal, Crystal, Reflective}, 1, 20},
    {DamageType::Smash, {Stone, Crystal}, 1, 1800, Body | Armour | Thing},
    {DamageType::Smash, {Stone, Crystal}, 1, instant_kill, Machine},
    {DamageType::Electric, {Bone, Wood, Sand}, 0.5},
    {DamageType::Electric, {Rack}, 0.5, 0, Body | Thing | Machine},
    {DamageType::Electric, {Stone}, 0.25, 0, Body | Armour},
    {DamageType::Electric, {Stone}, 0.5, 0, Thing | Machine},
};

}  // namespace

double weigh_damage(double amount, DamageType type, Material material, Victim victim) {
  if (type == DamageType::Plain) return amount;
  const int where = 1 << static_cast<int>(victim);
  for (const Weight& row : damage_table) {
    if (row.type != type || !(row.where & where)) continue;
    if (std::find(row.materials.begin(), row.materials.end(), material) == row.materials.end()) continue;
    // A fixed amount ignores the blow: a blade of 5 or 500 does 20 to stone. Otherwise the factor
    // counts, so electricity of 40 does 10 to a stone body and 20 to a stone machine.
    amount = row.fixed ? row.fixed : amount * row.factor;
  }
  return amount;
}

void hurt_sound_play(Material material, DamageType type, bool cobble) {
  // This and the next test come before the material: a smash is silent here, and electricity
  // sounds alike on everything.
  if (type == DamageType::Smash) return;
  if (type == DamageType::Electric) {
    play_one(sounds::electric);
    return;
  }
  if (material == Reflective) {
    sound_play(sndReflection, {.pitch = random_looks().real(0.75, 1.5), .priority = 10});
    return;
  }
  static const SoundSet fire{sndFire}, silent{};
  const bool burns = type == DamageType::Fire, cuts = type == DamageType::Blade;
  // cobble matters only for None, Flesh and Soft, the materials that use this set.
  const SoundSet& flesh = cobble ? sounds::cobble : sounds::flesh;
  const SoundSet* set = &silent;
  switch (material) {
    case Stone:
    case Crystal: set = &sounds::stone; break;
    case Metal: set = &sounds::metal; break;
    case None: set = burns ? &fire : &flesh; break;
    case Flesh:
    case Soft: set = burns ? &fire : cuts ? &sounds::blade : &flesh; break;
    case Bone: set = burns ? &fire : &sounds::bone; break;
    case Wood: set = burns ? &fire : &sounds::wood; break;
    case Cloth: set = burns ? &fire : &sounds::cloth; break;
    case Diamond: set = burns ? &fire : &silent; break;
    case Sand: set = burns ? &fire : &sounds::sand; break;
    case Rack: set = burns ? &fire : &sounds::rack; break;
    case Reflective: break;
  }
  play_one(*set);
}
