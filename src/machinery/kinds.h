#pragma once
#include "combat/kinds.h"

namespace kind {
// What shoots along its row: row_shooter.h
extern const MachineKind &Dispenser, &Doublenser, &NoteBlock, &RealSilvenser, &Silvenser, &SmallDispenser, &SoulForge;
extern const MachineKind &Beacon, &Infectenser, &RealSmallDispenser;
extern const MachineKind &FireDispenser, &RandomDispenser, &Tripenser;    // rapid_shooter.h
extern const MachineKind &GatlingDispenser, &Pulsenser, &SuperDispenser;  // burst_shooter.h
extern const MachineKind &FireWorkDispenser, &FireWorkDispenserPro;
extern const MachineKind SuperFireWorkDispenser;
extern const Kind SuperFireWorkTarget;                                               // where the player points it
extern const MachineKind &BricksPult, &Calypult, &GravelPult, &IcePult, &StonePult;  // catapults.cpp
extern const MachineKind &GoldenDropper, &StoneDropper, &WoodenDropper;              // roll balls
extern const MachineKind &Drivenser, &Pistenser, &Snipenser, &Totenser;
// Producers: furnace.cpp, moonlight_sensor.cpp, giant_bowl.cpp, gunpowder_barrel.cpp
extern const MachineKind Bomblossom, GiantBowl, GunpowderBarrel, MoonlightSensor;
extern const MachineKind &Furnace, &GoldenFurnace;
// Walls
extern const MachineKind Anvil, DreamCrystal, LightningOrb, StoneFence;
extern const MachineKind &BigObsidian, &BoomObsidian, &DoubleObsidian, &Obsidian;  // obsidian.h
extern const MachineKind Bowling;
extern const Kind RainbowRing;  // heals round a dream crystal
// Bombs: fuse_bomb.h, mine_tnt.cpp
extern const MachineKind &BomblossomSeed, &FireTNT, &GravitationBomb, &Nuke, &StrongBomblossomSeed, &TNT;
extern const MachineKind BlueIce, EnvyDetonator, MineTNT, PermanentIce;
extern const Kind TNTSeed;  // grows into a mine where it comes down
// At close range
extern const MachineKind Devourer, Impiston, Magichest;
extern const MachineKind TeslaCoil;
// On an area or a whole row
extern const MachineKind AntiGravityBlock, ElasticCloud, Glowstone, GravityBlock, MagnetBlock, Pagoda, ThunderDrum,
    VortexHopper, WoodenFan;
extern const Kind GoldenFloor;  // the floor under a sprung pagoda
// Traps and helpers
extern const MachineKind DreamSilk, GlowPowder, GoldenApple, HellFire, LilyPad;
extern const Kind CursedMeteor;  // called by a hell fire
extern const MachineKind &DiamondSpikes, &SpikeBlock;
// Make other things
extern const MachineKind Ballista, CommandBlock, DesirePot, Eviltombstone, Necrotombstone;
// Matter to the level as a whole: special_machines.cpp
extern const MachineKind BrainInVat, GoldMagnetBlock, PurpleFlag, Steamer;
}  // namespace kind
