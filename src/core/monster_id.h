#pragma once

// What a monster is called by waves, summons, monster cards, the almanac and saved progress. Several can be one kind:
// armour, flags and shields then tell them apart. What each one is stands in its row of monster_table.cpp.
// The two robes are only pages of the almanac: one kind of mage has three.
// clang-format off
enum class MonsterId : int {
  Zombie = 1, CappedZombie, HelmetZombie, FlagZombie, Skeleton, Ghost, Gargoyle, Mummy, Werewolf, Spider, CaveSpider,
  Ghast, MotherTerror, ParasiteTerror, Reverser, Berserker, Dullahan, HellChariot, Anubisand, SkeletonWarrior,
  SkeletonMage, ShieldZombie, SpellZombie, WickedHermitZombie, ShikaisenZombie, EmperorZombie, LifeEmp, ZombieUFO,
  Skull = 60, RedMuta = 62, MutantZombie, Imp, ReverseSatellite, SkeletonHorse, DullahanHead, SoulSand, Pot = 71,
  HelmetRedZombie = 97, ShieldRedZombie, RedZombie, HostZombie, RedHost, DispenserZombie, ObsidianZombie, Slime,
  AnubiGod, ZomHead, NetherWarrior, NetherArcher, NetherLeader, LightningOrbZombie, SmallDispenserHead,
  GoldenAppleZombie, NecrotombstoneSkeleton, NukeZombie, DesirePotZombie, RedHead, KingSkeleton, SkeletonServant,
  ShipZombie, FlyingHead, NamelessZombie, MikoZombie, FutoZombie, FlyingPot, Hostant, AngryReverser, WitherMage,
  DarkHorse, BerserkerHead, DullahanPro, FutoCharge, TozikoZombie, TozikoBolt, HostHead, MiddleSlime, BigSlime,
  NetherBallista, RedRobe = 191, OrangeRobe, ReverserKing = 200, HellTroopCarrier, WitherGhost, NetherServant,
  GhostLeader, GhostArcher, Creeper, WitherBerserker, CappedWitherBerserker, HelmetWitherBerserker,
  FlagWitherBerserker, ShieldWitherBerserker, WitherSkeleton, CappedWitherSkeleton, HelmetWitherSkeleton,
  FlagWitherSkeleton, MineZombie, SatoriGhost, KoishiSkeleton, SatoriSkeleton, RealSkeletonMage, GhostBerserker = 222,
  FlagGhost, GhostChariot, HellCatapult, EightbitSpainder, GhostWarrior, MageChest, BoneWall, Necromancer, IceCreeper,
  FireCreeper, WitherCreeper, NukeCreeper, RammingHead, HeadMage, GeminiZombie, WhiteZombie, BlackZombie,
  HellCatapultDriver, TripenserZombie, PulsenserZombie, BeaconZombie, GatlingDispenserZombie, Drowned, FishingDrowned,
  ShipDrowned, DrownedPro, TenguImp, DoubleObsidianZombie, TNTZombie, Enderman, SailorZombie, Endermite, Shulker,
  RallyZombie, RallyWitherSkeleton, RallyGhost, FlagSkeletonServant, RallySkeletonServant, PirateSkeleton,
  PirateSkeletonEX, PirateZombie, PirateMuta, Bomb, ImpPult, SpiderJockey, EvilMage, WitherBoneWall, AncientMage,
  BugZombie, GloomGhost, Wreckage, SpectreSkeleton, TorchWonkZombie, BarrelZombie, Raiding, BarrelThrower, Fly,
  BroadSwordZombie, TorchZombie, MonkImp, Barrel, FireWonkZombie, MonkZombie, CappedMonkZombie, HelmetMonkZombie,
  RallyMonkZombie, FlagMonkZombie, KingSpider, KongfuGong, KongfuSelfexplode, SoulFurnaceZombie, RandomZombie,
  NetheriteZombie, GamaThree, Hack, WheelSteal, PlankWalker,
};
// clang-format on
