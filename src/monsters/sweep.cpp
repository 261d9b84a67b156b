/*
 * Strikes every foe in reach at once, on a timer that runs only in the attacking mode. swing_arms
 * moves the sword by a phase of its own, so what is seen doesn't time the blows.
 */
#include "sweep.h"

#include "aim.h"
#include "core/countdown.h"
#include "runtime/sound.h"
#include "runtime/world.h"

void Sweep::act(Humanoid& swordsman) {
  if (swordsman.mode != Enemy::Attacking || swordsman.dead || swordsman.unable) return;
  damage_timer = alarm_go(damage_timer);
  if (!alarm_triggered(damage_timer)) return;
  damage_timer = row.every;
  strike(swordsman);
}

void Sweep::strike(Humanoid& swordsman) const {
  constexpr double up_to = 48;
  // A scale of 1.5 gives 96, while a small swordsman keeps the full 64.
  const double reach = 64 * std::max(std::abs(swordsman.image_xscale), 1.0);  // who is large stops further off
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    const double above = other.height - swordsman.height;  // each over his own ground, which may slope
    if (!sees_foe(swordsman, other) || above < 0 || above >= up_to || std::abs(other.x - swordsman.x) >= reach) return;
    other.take_damage(row.damage);
    sound_play(sndKnifeHit, {.priority = 10});
  });
}

bool Sweep::swing_arms(Humanoid& swordsman) {
  if (swordsman.mode != Enemy::Attacking || swordsman.dead) return false;
  swordsman.hand_phase -= row.swing * swordsman.damage_modifier;
  // Stays between 0 and 80, as the sine goes from 1 to -1.
  swordsman.hand_angle = 40 * (1 - std::sin(swordsman.hand_phase / 4));
  return true;
}
