#include "crushing.h"

#include "runtime/random.h"
#include "runtime/world.h"

bool crush(Enemy& roller, const CrushRow& how, bool caught) {
  static const KindSet spikes("SpikeBlock DiamondSpikes");
  Box body = roller.box();
  body.left += how.ahead, body.right += how.ahead;
  const bool was_caught = caught;
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    if (other.party == roller.party || other.row != roller.row || !body.touches(other.box())) return;
    auto hurt = [&](double damage) {
      if (!caught) other.behurt(damage, DeathReason::Ordinary, DamageType::Plain, Combatant::Body);
    };
    if (how.only && !how.only.holds(other)) return;
    if (!how.only && spikes.holds(other)) {
      if (!caught) other.behurt(300, DeathReason::AtOnce, DamageType::Plain, Combatant::Body);
      caught = true;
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
    if (other.HP > 0 || !how.crunches) return;
    if (how.gulps) sound_play(sndGulp, {.priority = 10});
    play_one(sounds::crunch);
  });
  return caught && !was_caught;
}
