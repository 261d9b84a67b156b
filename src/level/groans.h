/*
 * Keeps the groans as lists of sounds, one common to all hordes and one for each of several
 * places, so that a caller can pass a whole list on and let voices be picked from it. As inline
 * constants they exist once in the program, however many files include them. They are filled
 * before any ordinary static object defined below the include, so a table there may copy them.
 */
#pragma once
#include <vector>

#include "assets.h"

// Hordes sound by the place where they walk: all at once before a huge wave, one by one in between.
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
}  // namespace groans
