#pragma once

// The cards that have rules of their own, by their numbers in card_table.cpp.
namespace card {
constexpr double Obsidian = 3, MineTNT = 4, TNT = 9, LilyPad = 13, Drivenser = 14, GravityBlock = 15, VortexHopper = 16,
                 DreamCrystal = 19, DreamSilk = 20, SpikeBlock = 22, StoneFence = 27, GiantBowl = 28,
                 GravitationBomb = 30, Devourer = 32, Necrotombstone = 33, LightningOrb = 34, DesirePot = 36,
                 ElasticCloud = 43, GlowPowder = 45, DoubleObsidian = 52, MagnetBlock = 63, RealSmallDispenser = 119,
                 Anvil = 121, CommandBlock = 122;
}  // namespace card
