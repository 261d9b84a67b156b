/*
 * Picks a sound set from a table by the machine's sound class and the event, and plays one of it;
 * a class outside the table stays silent.
 */
#include "machine_sounds.h"

#include "sound_sets.h"

void play_machine_sound(int sound_class, MachineSound event) {
  using namespace sounds;
  static const SoundSet silent{}, construction{sndConstruction}, shield{sndEnergyShield}, tesla{sndTeslaDestroy};
  // Put down, hurt, destroyed
  // clang-format off
  static const SoundSet* const sets[][3] = {
      {&silent, &silent, &silent},
      {&stone, &stone, &stone},
      {&grass, &grass_hit, &grass},
      {&glass, &glass, &glass_breaks},
      {&wood, &wood_hit, &wood},
      {&construction, &stone, &tesla},
      {&shield, &absorb, &tesla},
  };
  // clang-format on
  if (sound_class < 0 || sound_class >= static_cast<int>(std::size(sets))) return;
  // Events count from 1: LikeGlass with Broken reads row 3, column 2, `glass_breaks`.
  play_one(*sets[sound_class][static_cast<int>(event) - 1]);
}
