#include "sound_sets.h"

#include "runtime/random.h"

// Chance of its own: whether anything sounds depends on what still plays, and a saved level doesn't know that.
static Random ears;

Playing play_one(const SoundSet& set, SoundLook look) {
  if (set.empty()) return 0;
  return sound_play(set[static_cast<size_t>(ears.whole(0, static_cast<int64_t>(set.size()) - 1))], look);
}
