#include "card_table.h"

#include <map>

#include "level/level_table.h"
#include "level/named_kind.h"

static const std::map<double, const char*> machines{
    {1, "Dispenser"}, {2, "Furnace"}, {3, "Obsidian"}, {4, "MineTNT"}, {5, "SmallDispenser"}, {6, "MoonlightSensor"},
    {7, "Glowstone"}, {8, "Impiston"}, {9, "TNT"}, {10, "SoulForge"}, {11, "Silvenser"}, {12, "Magichest"},
    {13, "LilyPad"}, {14, "Drivenser"}, {15, "GravityBlock"}, {16, "VortexHopper"}, {17, "Pistenser"},
    {18, "Totenser"}, {19, "DreamCrystal"}, {20, "DreamSilk"}, {21, "WoodenDropper"}, {22, "SpikeBlock"},
    {23, "StoneDropper"}, {24, "ThunderDrum"}, {25, "GoldenApple"}, {26, "TeslaCoil"}, {27, "StoneFence"},
    {28, "GiantBowl"}, {29, "NoteBlock"}, {30, "GravitationBomb"}, {31, "Doublenser"}, {32, "Devourer"},
    {33, "Necrotombstone"}, {34, "LightningOrb"}, {35, "HellFire"}, {36, "DesirePot"}, {37, "GunpowderBarrel"},
    {38, "Pulsenser"}, {39, "Beacon"}, {40, "Tripenser"}, {41, "WoodenFan"}, {42, "FireWorkDispenser"},
    {43, "ElasticCloud"}, {44, "Pagoda"}, {45, "GlowPowder"}, {46, "PermanentIce"}, {47, "Ballista"},
    {48, "RandomDispenser"}, {49, "GoldMagnetBlock"}, {50, "FireTNT"}, {51, "FireDispenser"}, {52, "DoubleObsidian"},
    {53, "EnvyDetonator"}, {54, "Bomblossom"}, {55, "Nuke"}, {56, "BlueIce"}, {57, "RealSilvenser"}, {58, "Calypult"},
    {59, "StonePult"}, {60, "GravelPult"}, {101, "Snipenser"}, {102, "AntiGravityBlock"}, {103, "GoldenDropper"},
    {104, "Eviltombstone"}, {105, "BricksPult"}, {109, "GatlingDispenser"}, {110, "GoldenFurnace"}, {113, "IcePult"},
    {115, "DiamondSpikes"}, {117, "SuperFireWorkDispenser"}, {118, "Infectenser"}, {119, "RealSmallDispenser"},
    {131, "Steamer"}, {132, "BrainInVat"}, {133, "PurpleFlag"}, {1.1, "BomblossomSeed"}, {1.2, "BomblossomSeed1"},
};

// Toys that the belt deals in a few levels, on the cards of others.
static const LevelTable<std::pair<double, const char*>, Counts::Every> toys{
    {{.levels = {15.47_lv}}, {12, "Bowling"}},
    {{.levels = {15.47_lv}}, {18, "BigObsidian"}},
    {{.levels = {15.47_lv}}, {19, "BoomObsidian"}},
    {{.levels = {6.22_lv, 15.32_lv}}, {21, "RandomChina"}},
};

const Kind* card_get_weapon(double card) {
  const auto found = machines.find(card);
  const char* machine = found == machines.end() ? nullptr : found->second;
  toys.each(situation(), [&](const std::pair<double, const char*>& toy) {
    if (toy.first == card) machine = toy.second;
  });
  return machine ? NamedKind(machine).find() : nullptr;
}
