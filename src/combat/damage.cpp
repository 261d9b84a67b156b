// Every loss of health, from the blow to its mark on the victim.
#include "bursts.h"
#include "damage_table.h"
#include "enemy.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "machine.h"

static constexpr OnLevels nothing_protects{1.06_lv, 14.09_lv};

void Combatant::take_damage(double amount, DeathReason reason, DamageType type, Target target) {
  if ((invincible || spectral) && !nothing_protects()) return;
  if (has(Trait::LosesOnePoint)) {
    hp -= 1;
    hurt_flash = 1;
    blow_taken(1, type);
    return;
  }
  if (type == DamageType::Fire) slowed = iced = 0;
  if (role == Role::None) return;

  amount *= 1 - damage_resistance;
  if (weakened > 0) amount *= 2;
  death_reason = reason;
  amount = lose_health(amount, type, target);
  damage_taken += has(Trait::CountsBlows) ? 20 : amount;
  if (type == DamageType::Electric && has(Trait::ChargedByBolts)) charged = true;
  if (hp <= 0 && dies_now()) dead = true;
  blow_taken(amount, type);
}

// What is guarded against an element takes half of it, once: not again where the material halves it already.
static double weigh_guarded(const Combatant& victim, double amount, DamageType type, Victim kind) {
  const bool guarded = type == DamageType::Fire       ? victim.fiery || victim.aquatic
                       : type == DamageType::Electric ? kind == Victim::Machine && victim.electric
                                                      : false;
  if (type == DamageType::Fire && victim.fire_resistance) return 0;
  const double weighed = weigh_damage(amount, type, victim.material, kind);
  return guarded && weighed >= amount ? weighed / 2 : weighed;
}

double Combatant::lose_health(double amount, DamageType type, Target) {
  amount = weigh_guarded(*this, amount, type, Victim::Thing);
  hp -= amount;
  if (amount > 0) hurt_flash = 1;
  if (has(Trait::Unwinds)) {
    particles().burst(around(x, y, 20), chip(bandage_cloth), std::ceil(amount / 10));
    if (type == DamageType::Fire) remove();
  }
  return amount;
}

double Machine::lose_health(double amount, DamageType type, Target) {
  amount = weigh_guarded(*this, amount, type, Victim::Machine);
  hp -= amount;
  if (death_reason != DeathReason::AtOnce) cracks_ += amount / 5;
  return amount;
}

// Armour takes the blow alone, and nothing of what is too much for it passes on. Only electricity goes through metal,
// cloth and flesh into the body.
double Enemy::lose_health(double amount, DamageType type, Target target) {
  const bool conducts =
      type == DamageType::Electric &&
      (armour_material == Material::Flesh || armour_material == Material::Metal || armour_material == Material::Cloth);
  const bool armour_hit = conducts || (target == ArmourFirst && wears_armour());
  if (armour_hit) {
    amount = weigh_damage(amount, type, armour_material, Victim::Armour);
    if (amount > 0) {
      armour_health -= amount;
      armour_hurt_flash = 1;
    }
    if (!conducts) return amount;
  }
  if (type == DamageType::Blade && monk) amount /= 2;
  amount = type == DamageType::Fire && fire_resistance ? 0 : weigh_damage(amount, type, material, Victim::Body);
  hurt_body(amount);
  if (amount > 0) hurt_flash = 1;
  return amount;
}

// An emperor's rally keeps its monsters up: on hard at half their health first, and then nearly everything is shrugged
// off; otherwise at the last point, and on easy not at all.
void Enemy::hurt_body(double amount) {
  const LevelMain* level = level_main();
  const int difficulty = rallied && level ? level->difficulty : difficulty::easy;
  const double half = max_hp / 2, left = hp - amount;
  if (difficulty == difficulty::hard && hp > half && left <= half) hp = half;
  else if (difficulty == difficulty::hard && hp > 1 && left <= 0) hp -= 15 + amount / 30;
  else if (difficulty != difficulty::easy && difficulty != difficulty::hard && hp > 1 && left <= 0) hp = 1;
  else hp = left;
}
