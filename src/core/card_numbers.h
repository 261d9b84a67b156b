#pragma once

// What a card is called: in the bar, in the hand, on the field (the `type` of its machine) and in the almanac. What
// each one is stands in its row of cards/card_table.cpp. Where monsters are the cards, their numbers are those of
// MonsterId.
namespace card {
constexpr int Dispenser = 1, Furnace = 2, Obsidian = 3, MineTNT = 4, SmallDispenser = 5, MoonlightSensor = 6,
              Glowstone = 7, Impiston = 8, TNT = 9, SoulForge = 10, Silvenser = 11, Magichest = 12, LilyPad = 13,
              Drivenser = 14, GravityBlock = 15, VortexHopper = 16, Pistenser = 17, Totenser = 18, DreamCrystal = 19,
              DreamSilk = 20, WoodenDropper = 21, SpikeBlock = 22, StoneDropper = 23, ThunderDrum = 24,
              GoldenApple = 25, TeslaCoil = 26, StoneFence = 27, GiantBowl = 28, NoteBlock = 29, GravitationBomb = 30,
              Doublenser = 31, Devourer = 32, Necrotombstone = 33, LightningOrb = 34, HellFire = 35, DesirePot = 36,
              GunpowderBarrel = 37, Pulsenser = 38, Beacon = 39, Tripenser = 40, WoodenFan = 41, FireWorkDispenser = 42,
              ElasticCloud = 43, Pagoda = 44, GlowPowder = 45, PermanentIce = 46, Ballista = 47, RandomDispenser = 48,
              GoldMagnetBlock = 49, FireTNT = 50, FireDispenser = 51, DoubleObsidian = 52, EnvyDetonator = 53,
              Bomblossom = 54, Nuke = 55, BlueIce = 56, RealSilvenser = 57, Calypult = 58, StonePult = 59,
              GravelPult = 60, MagnetBlock = 63, Snipenser = 101, AntiGravityBlock = 102, GoldenDropper = 103,
              Eviltombstone = 104, BricksPult = 105, GatlingDispenser = 109, GoldenFurnace = 110, IcePult = 113,
              DiamondSpikes = 115, SuperFireWorkDispenser = 117, Infectenser = 118, RealSmallDispenser = 119,
              Anvil = 121, CommandBlock = 122, Steamer = 131, BrainInVat = 132, PurpleFlag = 133;

// Single levels have cards that act at once: cards/special_cards.cpp.
constexpr int PearlReturn = -1, LengthenBoard = -2, BuyPearl = -3, Haste = -4, Speed = -5, Restoration = -6, Stun = -7,
              NuclearStrike = -8, ClearSand = -9, IceShots = -10, ThreeShots = -11, EndlessShots = -12, Healing = -13,
              Invincibility = -14;
}  // namespace card
