/*
 * Works out what a hit does besides its plain damage: the statuses it leaves, the factor on the
 * damage and the chips that fly. The effect and factor tables name kinds; hits_of turns them once
 * into a list by the projectile's kind, so that a hit needs no search by name. Chips go by the
 * target's material and the type of damage instead. No health is taken here: the caller multiplies
 * the damage by hit_factor itself.
 */
#include "hit_table.h"

#include <optional>

#include "assets.h"
#include "bullet.h"
#include "bursts.h"
#include "kind_set.h"
#include "machine.h"
#include "runtime/sound.h"

namespace {

// Frames of each status.
struct HitEffect {
  // A status left at 0 is not touched on the target.
  KindName bullet;
  double slow = 0, freeze = 0;  // freeze: only where the shot is `freezing`
  double gravel = 0, stun = 0, poison = 0;
  double machine_freeze = 0;
};
// One row for each kind: a second one would replace the first.
const HitEffect effect_table[] = {
    {"IceBolt", 300, 220},
    {"IceArrow", 300, 220, 0, 0, 0, 60},
    {"FireBall", 300, 0, 0, 0, 0, 150},  // burns so cold
    {"IceBlock", 300},
    {"Gravel", 0, 0, 220},
    {"BigBricks", 0, 0, 0, 30},
    {"PoisonBall", 0, 0, 0, 0, 180},
    {"LargePoisonBall", 0, 0, 0, 0, 180},
};

struct HitFactor {
  KindNames bullets, targets;
  double factor;
};
// Here rows add up: if several name the same pair, their factors are multiplied. A factor of 0
// takes the damage away, but not the statuses.
const HitFactor factor_table[] = {
    {"Knife", "Werewolf", 4.4},
    {"Knife", "Giant", 0.3},
    {"PoisonBall", "Werewolf", 0.9},
    {"FireBall", "Gargoyle Werewolf", 0.6},
    {"FireBall", "Frankenstein", 0.5},
    {"FireBall", "Giant", 0.45},
    {"GoldenBall", "Dullahan DullahanHead DarkHorse BerserkerHead", 2},
    {"Needle", "Nightmare", 1.7},
    {"Arrow", "Nightmare", 0.15},
    {"Note", "ReflectionBarrier", 2},
    {"Arrow NetherStar Danmaku Boulder WoodenBall Cobble GoldenBall Knife IceBolt PoisonBall Note Dart ChargedBolt "
     "FireBall FireBolt Needle",
     "LightningOrbZombie", 0},
    {"ChargedBolt", "NukeZombie", 0},
    {"ChargedBolt", "GoldenAppleZombie DispenserZombie SmallDispenserHead", 0.1},
    {"CrossbowBolt LargeArrow", "Giant", 0.1},
    {"IceBolt NetherStar Danmaku", "Giant", 0.4},
    {"Parabots", "MiracleMallet", 2},
};

struct Chips {
  Material material;
  Colour colour;
  std::optional<KindSet> kinds{};  // an exception for these
};
// The last row that fits is taken, so exceptions must stand below the plain row of their material.
// A HellChariot of stone fits the first two rows and gets the colour of the second.
const Chips chip_table[] = {
    {Material::Stone, {64, 64, 64}},
    {Material::Stone, {48, 24, 28}, KindSet("HellChariot HellCatapult GhostChariot HellTroopCarrier")},
    {Material::Stone, colour::black, KindSet("ObsidianZombie Wither")},
    {Material::Stone, colour::green, KindSet("SmallDispenserHead")},
    {Material::Crystal, colour::aqua},
    {Material::Sand, {226, 220, 165}},
    {Material::Sand, {70, 53, 41}, KindSet("SoulSand")},
};

// The tables by the number of the projectile's kind, found once.
struct BulletHits {
  const HitEffect* effect = nullptr;
  std::vector<std::pair<const Kind*, double>> factors;
};
const BulletHits& hits_of(const Bullet& bullet) {
  // Filled at the first hit that asks, by which time all kinds need their final numbers: these are
  // the indices.
  static const std::vector<BulletHits> by_kind = [] {
    std::vector<BulletHits> hits(all_kinds().size());
    for (const HitEffect& row : effect_table)
      each_kind_of(row.bullet, [&](const Kind& kind) { hits[static_cast<size_t>(kind.index)].effect = &row; });
    for (const HitFactor& row : factor_table)
      each_kind_of(row.bullets, [&](const Kind& kind) {
        each_kind_of(row.targets, [&](const Kind& target) {
          hits[static_cast<size_t>(kind.index)].factors.emplace_back(&target, row.factor);
        });
      });
    return hits;
  }();
  return by_kind[static_cast<size_t>(bullet.kind().index)];
}

}  // namespace

// What stands still keeps no status, so it gets none.
void apply_hit_effects(Combatant& target, const Bullet& bullet) {
  const HitEffect* effect = hits_of(bullet).effect;
  if (!effect || target.role == Role::Stationary) return;
  if (effect->slow) {
    // Asked before `slowed` is set below, so the sound comes only when the target wasn't slowed
    // yet.
    if (target.slowed <= 0 && !target.cold_resistance) sound_play(sndFreeze, {.priority = 10});
    if (bullet.freezing && effect->freeze) target.iced = effect->freeze;
    // Set, not added: another hit starts the time anew. Gravel below keeps the longer of the old
    // and the new time instead.
    target.slowed = effect->slow;
  }
  if (effect->gravel) target.under_gravel = std::max(target.under_gravel, effect->gravel);
  if (effect->stun) target.dazed = effect->stun;
  // A monk gets 90 frames of the 180.
  if (effect->poison) target.poisoned = target.monk ? effect->poison / 2 : effect->poison;
}

void chill_machine(Machine& machine, const Bullet& bullet) {
  const HitEffect* effect = hits_of(bullet).effect;
  // Every touch sets the full time again, 60 for an IceArrow, however much of it was left.
  if (effect && effect->machine_freeze) machine.iced = effect->machine_freeze;
}

double hit_factor(const Combatant& target, const Bullet& bullet) {
  double factor = 1;
  // Without a matching row the factor stays 1. A Knife with damage 20 counts as 6 against a Giant.
  for (const auto& [kind, times] : hits_of(bullet).factors)
    if (kind == &target.kind()) factor *= times;
  return factor;
}

void burst_chips(Combatant& target, const Bullet& bullet) {
  if (bullet.damage_type == DamageType::Blade && target.material == Material::Flesh) {
    burst_blood(target.particles(), bullet.x, bullet.y, target.has(Trait::GreenBlood) ? colour::green : colour::red);
    return;
  }
  const bool plain = bullet.damage_type == DamageType::Plain;
  // Fire knocks chips off stone only, and other types than plain off nothing. Flesh has no row in
  // the table, so a plain shot leaves it without chips.
  if (!plain && !(bullet.damage_type == DamageType::Fire && target.material == Material::Stone)) return;
  const Chips* found = nullptr;
  for (const Chips& row : chip_table)
    if (row.material == target.material && (!row.kinds || row.kinds->holds(target))) found = &row;
  if (!found) return;
  target.particles().burst(all_over(target.box()), chip(found->colour), 3);
}
