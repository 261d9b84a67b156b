#pragma once
#include "combat/kinds.h"

namespace kind {
// What shoots along its row: row_shooter.h
extern const WeaponKind &Dispenser, &Doublenser, &NoteBlock, &RealSilvenser, &Silvenser, &SmallDispenser, &SoulForge;
// Producers: furnace.cpp, moonlight_sensor.cpp, giant_bowl.cpp, gunpowder_barrel.cpp
extern const WeaponKind Furnace, GiantBowl, GunpowderBarrel, MoonlightSensor;
// Walls
extern const WeaponKind Anvil, DreamCrystal, LightningOrb, Obsidian, StoneFence;
extern const Kind RainbowRing;       // heals round a dream crystal
// Bombs: fuse_bomb.h, mine_tnt.cpp
extern const WeaponKind GravitationBomb, MineTNT, TNT;
// At close range
extern const WeaponKind Devourer, Impiston, Magichest;
// On an area or a whole row
extern const WeaponKind AntiGravityBlock, Glowstone, GravityBlock, ThunderDrum, VortexHopper;
}  // namespace kind
