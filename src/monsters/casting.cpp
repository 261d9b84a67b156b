/*
 * Counts down to the next spell, holds the caster still while it gathers, then casts and picks the
 * following spell at random. `spell_timer` is above 0 just while a spell is under way, and
 * stands() and swing_arms() go by it.
 */
#include "casting.h"

#include "core/countdown.h"
#include "runtime/random.h"

void Casting::act(Humanoid& caster) {
  constexpr double duration = 40;
  if (caster.mode == Enemy::OnShow || (caster.unable && !row.shielded_mind)) return;
  const bool fights = caster.x < row.furthest && !caster.dead && !caster.entered_house;
  // The count goes on during a spell, even one that has interrupted a bite, as the wait runs from
  // beginning to beginning.
  if (fights && (caster.mode != Enemy::Attacking || spell_timer > 0)) {
    fire_timer = alarm_go(fire_timer);
    if (alarm_triggered(fire_timer)) {
      fire_timer = row.then.drawn();
      spell_timer = duration;
    }
  }
  if (spell_timer <= 0) return;
  if (caster.mode == Enemy::Attacking) caster.mode = Enemy::Walking;
  caster.position_set_speed(0, 0, 0);
  row.gather(caster, spell_timer);
  if (--spell_timer > 0) return;
  row.spells[static_cast<size_t>(next_spell)](caster);
  next_spell = random_whole(0, static_cast<int64_t>(row.spells.size()) - 1);
  caster.hand_angle = caster.hand_phase = 0;
}

bool Casting::swing_arms(Humanoid& caster) {
  if (spell_timer <= 0) return false;
  if (std::abs(caster.hand_angle) < row.highest) caster.hand_angle += row.lift;
  return true;
}
