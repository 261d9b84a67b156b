/*
 * Plays one sound drawn from a set, and voice lines when they are switched on.
 */
#include "sound_sets.h"

#include "core/progress.h"
#include "runtime/random.h"

Playing play_one(const SoundSet& set, SoundLook look) {
  // Otherwise the draw below would run from 0 to -1.
  if (set.empty()) return 0;
  return sound_play(set[static_cast<size_t>(random_looks().whole(0, static_cast<int64_t>(set.size()) - 1))], look);
}

void play_one_at_a_time(const SoundSet& set) {
  if (std::ranges::none_of(set, [](Sound sound) { return sound_is_playing(sound); })) play_one(set);
}

void shout(Sound line) {
  if (global::MachinesSpeak) sound_play(line, {.priority = 1000});
}
