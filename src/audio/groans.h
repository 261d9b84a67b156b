/*
 * Gathers the voices of hordes, one list for each sort of place, and plays several of them
 * together. The caller chooses the list and the number and passes both to hear; nothing is
 * remembered between calls. The lists are inline, so the whole program shares one copy of each,
 * however many files include them.
 */
#pragma once
#include <vector>

#include "assets.h"
#include "runtime/random.h"
#include "runtime/sound.h"

// Hordes sound by the place where they walk: all at once when they come into sight and before a huge wave, one by one
// in between.
namespace groans {
inline const std::vector<Sound> common = {sndHordeGroan1, sndHordeGroan2, sndHordeGroan3,
                                          sndHordeGroan4, sndHordeGroan5, sndHordeGroan6};
inline const std::vector<Sound> sea = {sndSeaGroan1, sndSeaGroan2,  sndSeaGroan3, sndSeaGroan4,
                                       sndSeaGroan5, sndSeaGroan6,  sndSeaGroan7, sndSeaGroan8,
                                       sndSeaGroan9, sndSeaGroan10, sndSeaGroan11};
inline const std::vector<Sound> temple = {sndTempleGroan1, sndTempleGroan2,  sndTempleGroan3,  sndTempleGroan4,
                                          sndTempleGroan5, sndTempleGroan6,  sndTempleGroan7,  sndTempleGroan8,
                                          sndTempleGroan9, sndTempleGroan10, sndTempleGroan11, sndTempleGroan12};
inline const std::vector<Sound> mountain = {
    sndMountainGroan1,  sndMountainGroan2,  sndMountainGroan3,  sndMountainGroan4,  sndMountainGroan5,
    sndMountainGroan6,  sndMountainGroan7,  sndMountainGroan8,  sndMountainGroan9,  sndMountainGroan10,
    sndMountainGroan11, sndMountainGroan12, sndMountainGroan13, sndMountainGroan14, sndMountainGroan15,
    sndMountainGroan16, sndMountainGroan17, sndMountainGroan18, sndMountainGroan19, sndMountainGroan20};
inline const std::vector<Sound> castle = {sndWitherSkeleton1, sndWitherSkeleton2, sndWitherSkeleton3,
                                          sndSkeleton1,       sndSkeleton2,       sndSkeleton3};
inline const std::vector<Sound> graveyard = {sndZombie1,   sndZombie2,   sndZombie3, sndSkeleton1,
                                             sndSkeleton2, sndSkeleton3, sndGhost1,  sndGhost2,
                                             sndGhost3,    sndMummy1,    sndMummy2,  sndMummy3};
// Six common groans stand beside three of zombies: if one_of draws evenly, two of three voices
// heard here are common ones.
inline const std::vector<Sound> elsewhere = {sndHordeGroan1, sndHordeGroan2, sndHordeGroan3,
                                             sndHordeGroan4, sndHordeGroan5, sndHordeGroan6,
                                             sndZombie1,     sndZombie2,     sndZombie3};

// Each round draws anew, so a voice can come twice in one call and count may exceed the length of
// the list. A count of 0 or less plays nothing. The list must not be empty, as one_of has to
// return one of its sounds.
inline void hear(const std::vector<Sound>& voices, int count) {  // at once
  for (int i = 0; i < count; ++i) sound_play(one_of(voices));
}
}  // namespace groans
