/*
 * Goes through everybody of the other side under the roller's box, hurts each by the kind it
 * belongs to and stops the roller where the row says so.
 */
#include "crushing.h"

#include "runtime/random.h"
#include "runtime/world.h"

bool crush(Enemy& roller, const CrushRow& how, bool caught) {
  static const KindSet spikes("SpikeBlock DiamondSpikes");
  Box body = roller.box();
  body.left += how.ahead, body.right += how.ahead;
  bool runs_onto_spikes = false;
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    if (other.party == roller.party || other.row != roller.row || !body.touches(other.box())) return;
    auto hurt = [&](double damage, DeathReason reason = DeathReason::Ordinary) {
      // A caught roller hurts nobody but is still stopped. Once spikes are met, those that come
      // later in the search are spared.
      if (!caught && !runs_onto_spikes) other.take_damage(damage, reason, DamageType::Plain, Combatant::Body);
    };
    if (how.only && !how.only.holds(other)) return;
    if (!how.only && spikes.holds(other)) {
      hurt(300, DeathReason::AtOnce);
      // Set only after the spikes have taken their 300, or hurt() would spare them, too.
      runs_onto_spikes = true;
    } else if (how.giants.holds(other)) {
      roller.xspeed = 0;
      if (how.giants_take) hurt(how.giants_take);
    } else if (how.engines.holds(other)) {
      roller.xspeed = 0;
      hurt(10 * random_range(0.85, 1));
    } else {
      if (how.stops) roller.xspeed = 0;
      hurt(how.damage * roller.values_here().damage);
    }
    if (other.hp > 0 || !how.crunches) return;
    if (how.gulps) sound_play(sndGulp, {.priority = 10});
    play_one(sounds::crunch);
  });
  return runs_onto_spikes && !caught;
}
