#pragma once
#include "combat/kinds.h"

namespace kind {
// What shoots along its row: row_shooter.h
extern const WeaponKind &Dispenser, &Doublenser, &NoteBlock, &RealSilvenser, &Silvenser, &SmallDispenser, &SoulForge;
extern const WeaponKind &Beacon, &Infectenser, &RealSmallDispenser;
extern const WeaponKind &FireDispenser, &RandomDispenser, &Tripenser;    // rapid_shooter.h
extern const WeaponKind &GatlingDispenser, &Pulsenser, &SuperDispenser;  // burst_shooter.h
extern const WeaponKind &FireWorkDispenser, &FireWorkDispenserPro;
extern const WeaponKind SuperFireWorkDispenser;
extern const Kind SuperFireWorkTarget;                                              // where the player points it
extern const WeaponKind &BricksPult, &Calypult, &GravelPult, &IcePult, &StonePult;  // catapults.cpp
extern const WeaponKind &GoldenDropper, &StoneDropper, &WoodenDropper;              // roll balls
extern const WeaponKind &Drivenser, &Pistenser, &Snipenser, &Totenser;
// Producers: furnace.cpp, moonlight_sensor.cpp, giant_bowl.cpp, gunpowder_barrel.cpp
extern const WeaponKind Bomblossom, GiantBowl, GunpowderBarrel, MoonlightSensor;
extern const WeaponKind &Furnace, &GoldenFurnace;
// Walls
extern const WeaponKind Anvil, DreamCrystal, LightningOrb, StoneFence;
extern const WeaponKind &BigObsidian, &BoomObsidian, &DoubleObsidian, &Obsidian;  // obsidian.h
extern const WeaponKind Bowling;
extern const Kind RainbowRing;  // heals round a dream crystal
// Bombs: fuse_bomb.h, mine_tnt.cpp
extern const WeaponKind &BomblossomSeed, &BomblossomSeed1, &FireTNT, &GravitationBomb, &Nuke, &TNT;
extern const WeaponKind BlueIce, EnvyDetonator, MineTNT, PermanentIce;
extern const Kind TNTSeed;  // grows into a mine where it comes down
// At close range
extern const WeaponKind Devourer, Impiston, Magichest;
extern const WeaponKind TeslaCoil;
// On an area or a whole row
extern const WeaponKind AntiGravityBlock, ElasticCloud, Glowstone, GravityBlock, MagnetBlock, Pagoda, ThunderDrum,
    VortexHopper, WoodenFan;
extern const Kind GoldenFloor;  // the floor under a sprung pagoda
// Traps and helpers
extern const WeaponKind DreamSilk, GlowPowder, GoldenApple, HellFire, LilyPad;
extern const Kind CursedMeteor;  // called by a hell fire
extern const WeaponKind &DiamondSpikes, &SpikeBlock;
// Make other things
extern const WeaponKind Ballista, CommandBlock, DesirePot, Eviltombstone, Necrotombstone;
// Matter to the level as a whole: special_machines.cpp
extern const WeaponKind BrainInVat, GoldMagnetBlock, PurpleFlag, Steamer;
}  // namespace kind
