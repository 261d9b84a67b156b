/*
 * Gathers the living, visible opponents up to a height of 128, and plays one sound if there are
 * any.
 */
#include "volley.h"

#include "assets.h"
#include "runtime/sound.h"
#include "runtime/world.h"

std::vector<const Combatant*> volley_targets(const Machine& machine, size_t most) {
  constexpr double highest = 128;
  std::vector<const Combatant*> targets;
  world().each<Combatant>(kind::Object, [&](const Combatant& other) {
    if (other.party != machine.party && other.height <= highest && other.hp > 0 && !other.invisible)
      targets.push_back(&other);
  });
  std::ranges::stable_sort(targets, std::greater{}, &Combatant::total_height);
  // Without the minimum a large `most` would lengthen the list with null pointers: 12 targets and
  // 15 allowed must stay 12.
  if (targets.size() > 10) targets.resize(std::min(targets.size(), most));
  if (!targets.empty()) sound_play(sndSmallExplosion, {.priority = 10});
  return targets;
}
