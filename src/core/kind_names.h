/*
 * Checks while compiling the names by which code calls kinds whose headers it doesn't include. A
 * sorted list holds the permitted names; KindNames takes a text of one or several, looks up each
 * of them in the list and keeps just a pointer to the text. At run time a single name can go on to
 * kind_called, which gives the Kind itself. A new name belongs at its sorted place in the list,
 * because the lookup is a binary search and the static_assert stops the build when the order is
 * broken.
 */
#pragma once
#include <algorithm>
#include <string_view>

// Declaring the type is enough here, since only a reference to it is passed; code that looks
// inside a Kind needs its full definition.
struct Kind;
// Expects one name: the string goes to the lookup as it stands, so a text of several has to be
// split by the caller. The check while compiling proves only that a name is in the list; the kind
// itself is sought at run time. The result is a reference, so a failed search throws instead of
// giving null.
const Kind& kind_called(std::string_view name);

// Tables, levels and talks call kinds of higher folders by name. A name that isn't here doesn't compile, and a test
// sees to it that each has its kind.
// clang-format off
inline constexpr std::string_view kind_names[] = {
    "Adventure", "AlmanacButton", "AncientMage", "AngryReverser", "AntiGravityBlock", "AnubiGod", "Anubisand", "Anvil",
    "Arrow", "AudioStopper", "BackButton", "Backstage", "Ballista", "Bandage", "Barrel", "BarrelThrower",
    "BarrelZombie", "Beacon", "BeaconZombie", "BeatScore", "Belt", "Berserker", "BerserkerHead", "BigBricks", "BigIce",
    "BigObsidian", "BlackZombie", "Blindness", "BloodRain", "BlueFlame", "BlueIce", "Bolt", "Bomb", "BomberStatue",
    "Bomblossom", "BomblossomSeed", "BoneWall", "BoomObsidian", "Boss", "Boulder", "Bound", "BoundBoard", "Bowling",
    "Brain", "BrainInVat", "Bricks", "BricksPult", "BroadSwordZombie", "BugZombie", "Building", "Bullet", "BurningCell",
    "ButterFly", "Button", "Caly", "Calypult", "Camera", "Card", "CardChooser", "CardItem", "Cart", "CastleTitle",
    "CaveSpider", "Cell", "CellMark", "ChargedBolt", "Charred", "ChessPlace", "Chest", "ChooserAlmanacButton",
    "ChooserStoreButton", "ClearItem", "Cobble", "Coffin", "CoffinBarrier", "CoffinLid", "CollectedMoney",
    "ColorLayers", "ColorScreen", "CommandBlock", "ContinueDialog", "CopperIngot", "CopyingGuys", "CopyingSkeletons",
    "Creeper", "CrossbowBolt", "CursedMeteor", "Damager", "DancingStage", "Danmaku", "DarkHorse", "DarkParticle",
    "DarkSmoke", "DarkVeil", "Dart", "DebugOverlay", "Deck", "DesireBolt", "DesirePot", "DesirePotZombie", "Devourer",
    "Dialog", "Diamond", "DiamondSpikes", "Dispenser", "DispenserZombie", "DoubleObsidian", "DoubleObsidianZombie",
    "Doublenser", "Dozudor", "DreamCrystal", "DreamSilk", "Dreamkey", "Drivenser", "Drowned", "DrownedPro", "Dullahan",
    "DullahanHead", "DullahanPro", "DuskVeil", "EightbitSpainder", "ElasticCloud", "ElectricArea", "Emerald",
    "EmperorZombie", "Enderman", "Endermite", "Enemy", "EnemyController", "Energy", "Enter", "Entering",
    "EnvyDetonator", "EvilMage", "Eviltombstone", "ExplodedDirt", "FacelessShard", "FallingFireCharge", "Familiar",
    "FinalWaveImage", "FireBall", "FireBolt", "FireCharge", "FireCreeper", "FireDispenser", "FireTNT", "FireTrap",
    "FireWonkZombie", "FireWork", "FireWorkDispenser", "FireWorkDispenserPro", "FirstDialog", "FishingBobber",
    "FishingBullet", "FishingDrowned", "Flag", "FlagMeter", "Flame", "Flint", "Fly", "FlyBarrel", "FlyingHead",
    "FlyingPot", "FlyingTNT", "Fog", "ForceWave", "Frankenstein", "FreezingIceBlock", "FriendlyAngryReverser",
    "FriendlyBerserker", "FriendlyCatapult", "FriendlyCreeper", "FriendlyFireMage", "FriendlyHellChariot",
    "FriendlyHellChariotPro", "FriendlyMage", "FriendlyNetherLeader", "FriendlyNetherWarrior", "FriendlyReverser",
    "FriendlySatoriSkeleton", "Furnace", "FutoCharge", "FutoZombie", "GUI", "GamaThree", "GameController", "Gargoyle",
    "GargoyleStatue", "GatlingDispenser", "GatlingDispenserZombie", "Gear", "GearParticle", "GeminiZombie", "Ghast",
    "Ghost", "GhostArcher", "GhostBerserker", "GhostChariot", "GhostLeader", "GhostWarrior", "Giant", "GiantBowl",
    "GiantCarcass", "GiantNeedle", "GiantUFO", "GloomGhost", "GlowPowder", "Glowstone", "GoldEmerald", "GoldIngot",
    "GoldMagnetBlock", "GoldNugget", "GoldenApple", "GoldenAppleZombie", "GoldenBall", "GoldenDropper", "GoldenFloor",
    "GoldenFurnace", "Gravel", "GravelPult", "GravitationBomb", "GravitationSphere", "GravityBlock", "Gunpowder",
    "GunpowderBarrel", "Hack", "HackBullet", "HaloRing", "HeadMage", "HeadMageShield", "HellCatapult",
    "HellCatapultDriver", "HellChariot", "HellFire", "HellTroopCarrier", "Hero", "HeroPower", "HostHead", "HostZombie",
    "Hostant", "HostileBerserker", "HostileCatapult", "HostileHermit", "HostileKingSkeleton", "HostileMutant",
    "HostileNetherLeader", "HostileNetherWarrior", "HostileReverser", "HostileSatoriSkeleton", "HostileSpider",
    "HugeWaveImage", "Ice", "IceArrow", "IceBlock", "IceBolt", "IceCreeper", "IcePult", "Imp", "ImpPult", "Impiston",
    "Infectenser", "InputDialog", "IronIngot", "Item", "ItemMoney", "KingSkeleton", "KingSpider", "Knife",
    "KoishiSkeleton", "KongfuGong", "KongfuSelfexplode", "LBolt", "Label", "Lake", "LargeArrow", "LargeButton",
    "LargePoisonBall", "LargeSnowball", "LavaCell", "LavaColumn", "LeaderShield", "LetterFromThePast", "LevelButton",
    "LevelLoader", "LevelMain", "LevelObject", "LifeEmp", "LightningOrb", "LightningOrbZombie", "LilyPad", "LockChest",
    "LoseImage", "Machine", "MageChest", "Magichest", "MagnetBlock", "MainMenu", "Map", "MapButton", "MapSunflower",
    "MediumButton", "MenuButton", "MenuDialog", "MikoZombie", "MindControlLine", "Mine", "MineTNT", "MineZombie",
    "MiracleMallet", "MissEffect", "MonkImp", "MonkStatue", "MonkZombie", "MoonlightSensor", "MoreOptionsDialog",
    "MotherTerror", "Mummy", "Music", "MusicButton", "MusicRoom", "MutantZombie", "NamelessZombie", "Necromancer",
    "Necrotombstone", "NecrotombstoneSkeleton", "Needle", "NetherArcher", "NetherBallista", "NetherLeader",
    "NetherServant", "NetherStar", "NetherWarrior", "NetherWarriorShield", "NetheriteZombie", "NightFall", "Nightmare",
    "NightmareBox", "NightmarePortal", "NightmareSpike", "Note", "NoteBlock", "Nuke", "NukeCreeper", "NukeZombie",
    "Object", "Obsidian", "ObsidianZombie", "Ornaments", "PageButton", "Pagoda", "Paper", "Parabots", "ParasiteTerror",
    "PauseDialog", "PermanentIce", "PickaxeSlot", "Picking", "PirateMuta", "PirateSea", "PirateSkeleton",
    "PirateSkeletonEX", "PirateZombie", "Pistenser", "PlankWalker", "PlayerList", "PlotRoom", "PoisonBall", "Pool",
    "Pot", "Pow", "Present", "Presenter", "PsychicSphere", "Pulsenser", "PulsenserZombie", "PurpleFlag", "Raiding",
    "RaidingParty", "Rain", "RainbowRing", "RammingHead", "RandomChina", "RandomDispenser", "RandomPot", "RandomZombie",
    "ReadyImage", "RealLargeSnowball", "RealSilvenser", "RealSkeletonMage", "RealSmallDispenser", "RealSnowBall",
    "RedHead", "RedHost", "RedMuta", "RedZombie", "Redstone", "ReflectionBarrier", "ReverseSatellite", "Reverser",
    "ReverserKing", "Rocket", "Rodezuzureze", "Ruby", "RumourCandle", "RumourCrusher", "SailorZombie", "SatoriGhost",
    "SatoriSkeleton", "SecondDialog", "SeirensenDeck", "SeirensenDeckNight", "SeirensenLeft", "SeirensenRight",
    "SettingButton", "Shader", "Shadow", "ShikaisenZombie", "ShipDrowned", "ShipZombie", "Shulker", "ShulkerBullet",
    "Silvenser", "Skeleton", "SkeletonHorse", "SkeletonMage", "SkeletonMagePro", "SkeletonServant", "SkeletonWarrior",
    "SkeletonWarriorShield", "Skull", "Slime", "SlimePuddle", "SlimeUFO", "SmallBullet", "SmallButton",
    "SmallDispenser", "SmallDispenserHead", "SmallRocket", "SmokeCloud", "SnipeBlade", "Snipenser", "SnowBall",
    "SoulForge", "SoulFurnaceZombie", "SoulSand", "Spawner", "SpawnerCell", "Spear", "Spectre", "SpectreSkeleton",
    "SpeechBubble", "SpeedButton", "SpellZombie", "Spider", "SpiderJockey", "SpikeBall", "SpikeBlock", "SpudowImage",
    "StarEffect", "StarShard", "StarShardSlot", "StartButton", "StationaryEnemy", "StatueBolt", "Steamer",
    "SteeringFlagMeter", "StoneBullet", "StoneDropper", "StoneFence", "StonePult", "Store", "StoreButton",
    "StrongBomblossomSeed", "StunningStoneBullet", "SuperDispenser", "SuperFireWorkDispenser", "SuperFireWorkTarget",
    "SupernaturalPearl", "TNT", "TNTSeed", "TNTZombie", "Target", "TempleTitle", "TenguImp", "TeslaCoil", "TextBox",
    "ThunderDrum", "Title", "TombTitle", "TorchWonkZombie", "TorchZombie", "Totenser", "TozikoBolt", "TozikoZombie",
    "Trident", "Tripenser", "TripenserZombie", "UFOProtector", "Vezidevad", "VezidevadHead", "VolumeSlider", "Vomitus",
    "VomitusBall", "Vortex", "VortexHopper", "Wallet", "Warning", "WaterCell", "WaterColumn", "WaveController",
    "WeaponChess", "WeaponRack", "Werewolf", "WheelSteal", "WhiteZombie", "WickedHermitZombie", "Wither",
    "WitherBerserker", "WitherBoneWall", "WitherCreeper", "WitherGhost", "WitherMage", "WitherMeteor", "WitherSkeleton",
    "WitherSkull", "WoodenBall", "WoodenDropper", "WoodenFan", "Wreckage", "Xiaoshenlin", "YoukaiMountainLeft",
    "YoukaiMountainNightLeft", "YoukaiMountainNightRight", "YoukaiMountainRight", "ZomHead", "Zombie", "ZombieCap",
    "ZombieCharred", "ZombieUFO", "Zuraz",
};
// clang-format on
static_assert(std::ranges::is_sorted(kind_names));

// The name of a kind, or several with spaces between them.
class KindNames {
 public:
  // Stands for no name at all: the text is "" and the object reads as false.
  constexpr KindNames() = default;
  // Being consteval, it runs in the compiler, so a string put together at run time can't be
  // passed. It isn't explicit, so a literal turns into KindNames by itself where one is expected.
  // Only the pointer is kept; the compiler accepts it in a constant only if the characters have
  // static storage, as a literal has, so they outlive the object.
  consteval KindNames(const char* names) : text_(names) {
    std::string_view rest = names;
    // An empty text skips the loop and is accepted as no names. Every pass takes off at least one
    // character, so the loop ends.
    while (!rest.empty()) {
      // Without a further space find gives npos, which min turns into the length of the rest. In
      // "Bolt Bomb" the first end is 4, at the space; then "Bomb" is left and its end is 4 again,
      // its length.
      const size_t end = std::min(rest.find(' '), rest.size());
      // A throw can't be part of a constant expression, so reaching it is a compile error and not
      // an exception in the game. The match is exact, capitals included. A leading space or two
      // spaces in a row give an empty name, which the list lacks, so they fail as well.
      if (!std::ranges::binary_search(kind_names, rest.substr(0, end))) throw "kind_names lacks this name";
      // Takes off the name and the space behind it, 5 characters of "Bolt Bomb". For the last name
      // end + 1 would be 5 of 4, and removing more than there is would be undefined, hence the
      // limit. One space at the very end goes with its name and is accepted.
      rest.remove_prefix(std::min(end + 1, rest.size()));
    }
  }
  // The text exactly as it was written, spaces included, and ending in a zero. It is never null.
  constexpr const char* text() const { return text_; }
  // Looking at the first character is enough: a text that isn't empty has passed the check and so
  // begins with a name.
  constexpr explicit operator bool() const { return *text_ != 0; }
  // Compares characters and not pointers, as equal literals may lie at different addresses. The
  // order of the names counts: "Bolt Bomb" differs from "Bomb Bolt".
  constexpr bool operator==(const KindNames& other) const { return std::string_view(text_) == other.text_; }

 private:
  // Starts as an empty literal and not as null, so that the test and the comparison above can read
  // it without asking first.
  const char* text_ = "";
};
using KindName = KindNames;  // where only one is meant
