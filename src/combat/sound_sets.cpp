#include "sound_sets.h"

#include "runtime/random.h"

Playing play_one(const SoundSet& set, SoundLook look) {
  if (set.empty()) return 0;
  return sound_play(set[static_cast<size_t>(random_whole(0, static_cast<int64_t>(set.size()) - 1))], look);
}
