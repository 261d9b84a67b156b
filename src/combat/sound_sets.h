/*
 * Collects sounds that can stand in for one another, and declares the calls that play them. A
 * caller hands a whole set to play_one, which draws an index by the set's size, so a set can grow
 * or shrink here with no other change. play_one_at_a_time goes on to play_one once it has found
 * the set silent; shout takes a single line and no set.
 */
#pragma once
#include <vector>

#include "assets.h"
#include "runtime/sound.h"

// Sounds of which one is drawn each time, so that what happens often doesn't sound the same.
using SoundSet = std::vector<Sound>;
// A look that is passed replaces the default as a whole, so a caller that sets another field has
// to give the priority again.
Playing play_one(const SoundSet& set, SoundLook look = {.priority = 10});  // nothing for an empty set
// The test goes by the sound, not by who plays it: one groan still heard keeps the whole set
// quiet.
void play_one_at_a_time(const SoundSet& set);                              // nothing while any of them is heard

// Played at priority 1000, against the usual 10 of play_one.
void shout(Sound line);  // of a voice that players have to switch on

namespace sounds {
// Inline, so that all files that include this share one vector for each set.
inline const SoundSet flesh{sndHitFlesh1, sndHitFlesh2, sndHitFlesh3};
inline const SoundSet cobble{sndCobbleFlesh1, sndCobbleFlesh2};
inline const SoundSet blade{sndBladeFlesh1, sndBladeFlesh2};
inline const SoundSet bone{sndHitBone1, sndHitBone2, sndHitBone3};
inline const SoundSet cloth{sndHitCloth1, sndHitCloth2};
inline const SoundSet metal{sndHitMetal1, sndHitMetal2};
inline const SoundSet stone{sndStone1, sndStone2, sndStone3, sndStone4};
inline const SoundSet wood{sndWood1, sndWood2, sndWood3, sndWood4};
inline const SoundSet wood_hit{sndWoodHit1, sndWoodHit2, sndWoodHit3, sndWoodHit4, sndWoodHit5, sndWoodHit6};
inline const SoundSet sand{sndHitSand1, sndHitSand2, sndHitSand3, sndHitSand4, sndHitSand5};
inline const SoundSet sand_falls{sndSandDeath1, sndSandDeath2, sndSandDeath3, sndSandDeath4};
inline const SoundSet pot_breaks{sndPotBreak1, sndPotBreak2, sndPotBreak3, sndPotBreak4, sndPotBreak5};
inline const SoundSet rack{sndHitRack1, sndHitRack2, sndHitRack3};
inline const SoundSet grass{sndGrass1, sndGrass2, sndGrass3};
inline const SoundSet grass_hit{sndGrassHit1, sndGrassHit2, sndGrassHit3, sndGrassHit4, sndGrassHit5, sndGrassHit6};
inline const SoundSet glass{sndGlassTap1, sndGlassTap2, sndGlassTap3, sndGlassTap4, sndGlassTap5, sndGlassTap6};
inline const SoundSet glass_breaks{sndGlassBreak1, sndGlassBreak2, sndGlassBreak3};
inline const SoundSet electric{sndHitElectric1, sndHitElectric2, sndHitElectric3, sndHitElectric4};
inline const SoundSet absorb{sndAbsorb1, sndAbsorb2, sndAbsorb3, sndAbsorb4};
inline const SoundSet crunch{sndCrunch1, sndCrunch2, sndCrunch3};
inline const SoundSet slime{sndSlimeSmall1, sndSlimeSmall2, sndSlimeSmall3, sndSlimeSmall4};
inline const SoundSet big_slime{sndSlimeBig1, sndSlimeBig2, sndSlimeBig3, sndSlimeBig4};
inline const SoundSet explosion{sndExplosion1, sndExplosion2, sndExplosion3, sndExplosion4};
// Three sounds, so the index drawn is 0, 1 or 2.
inline const SoundSet zombie_groans{sndZombie1, sndZombie2, sndZombie3};
inline const SoundSet skeleton_cries{sndSkeleton1, sndSkeleton2, sndSkeleton3};
// Shares no sound with skeleton_cries, so under play_one_at_a_time neither set silences the other.
inline const SoundSet wither_skeleton_cries{sndWitherSkeleton1, sndWitherSkeleton2, sndWitherSkeleton3};
inline const SoundSet ghost_cries{sndGhost1, sndGhost2, sndGhost3};
inline const SoundSet horse_cries{sndSkeletonHorse1, sndSkeletonHorse2, sndSkeletonHorse3};
inline const SoundSet gallop{sndGallop1, sndGallop2, sndGallop3, sndGallop4};
inline const SoundSet spider_cries{sndSpider1, sndSpider2, sndSpider3, sndSpider4};
inline const SoundSet terror_cries{sndTerror1, sndTerror2, sndTerror3};
inline const SoundSet gargoyle_groans{sndGargoyle1, sndGargoyle2, sndGargoyle3, sndGargoyle4};
}  // namespace sounds
