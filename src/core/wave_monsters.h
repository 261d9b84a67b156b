#pragma once
#include <vector>

#include "monster_id.h"

// The monsters that waves are made of. Each has a switch of its own on the wave controller, which the stage can set:
//   set EnemyController.Ghost 1
// clang-format off
#define WAVE_MONSTERS(F) \
  F(Zombie) F(CappedZombie) F(HelmetZombie) F(FlagZombie) F(Skeleton) F(Ghost) F(Gargoyle) F(Mummy) F(Werewolf) \
  F(Spider) F(CaveSpider) F(Ghast) F(MotherTerror) F(ParasiteTerror) F(Reverser) F(Berserker) F(Dullahan) \
  F(HellChariot) F(Anubisand) F(SkeletonWarrior) F(SkeletonMage) F(ShieldZombie) F(SpellZombie) \
  F(WickedHermitZombie) F(ShikaisenZombie) F(EmperorZombie) F(LifeEmp) F(Skull) F(RedMuta) F(MutantZombie) F(Imp) \
  F(ReverseSatellite) F(SkeletonHorse) F(DullahanHead) F(HelmetRedZombie) F(ShieldRedZombie) F(RedZombie) \
  F(HostZombie) F(RedHost) F(DispenserZombie) F(ObsidianZombie) F(Slime) F(AnubiGod) F(ZomHead) F(NetherWarrior) \
  F(NetherArcher) F(NetherLeader) F(LightningOrbZombie) F(SmallDispenserHead) F(GoldenAppleZombie) \
  F(NecrotombstoneSkeleton) F(NukeZombie) F(DesirePotZombie) F(RedHead) F(KingSkeleton) F(SkeletonServant) \
  F(ShipZombie) F(FlyingHead) F(NamelessZombie) F(MikoZombie) F(FutoZombie) F(FlyingPot) F(Hostant) F(AngryReverser) \
  F(WitherMage) F(DarkHorse) F(BerserkerHead) F(DullahanPro) F(FutoCharge) F(TozikoZombie) F(TozikoBolt) F(HostHead) \
  F(MiddleSlime) F(BigSlime) F(NetherBallista) F(ReverserKing) F(HellTroopCarrier) F(WitherGhost) F(NetherServant) \
  F(GhostLeader) F(GhostArcher) F(Creeper) F(WitherBerserker) F(CappedWitherBerserker) F(HelmetWitherBerserker) \
  F(FlagWitherBerserker) F(ShieldWitherBerserker) F(WitherSkeleton) F(CappedWitherSkeleton) F(HelmetWitherSkeleton) \
  F(FlagWitherSkeleton) F(MineZombie) F(SatoriGhost) F(KoishiSkeleton) F(SatoriSkeleton) F(RealSkeletonMage) \
  F(GhostBerserker) F(FlagGhost) F(GhostChariot) F(HellCatapult) F(EightbitSpainder) F(GhostWarrior) F(MageChest) \
  F(Necromancer) F(IceCreeper) F(FireCreeper) F(WitherCreeper) F(NukeCreeper) F(HeadMage) F(GeminiZombie) \
  F(HellCatapultDriver) F(TripenserZombie) F(PulsenserZombie) F(BeaconZombie) F(GatlingDispenserZombie) F(Drowned) \
  F(FishingDrowned) F(ShipDrowned) F(DrownedPro) F(TenguImp) F(DoubleObsidianZombie) F(TNTZombie) F(Enderman) \
  F(SailorZombie) F(Endermite) F(Shulker) F(PirateSkeleton) F(PirateSkeletonEX) F(PirateZombie) F(PirateMuta) \
  F(ImpPult) F(SpiderJockey) F(EvilMage) F(BugZombie) F(SpectreSkeleton) F(TorchWonkZombie) F(BarrelZombie) \
  F(BroadSwordZombie) F(TorchZombie) F(MonkImp) F(FireWonkZombie) F(MonkZombie) F(CappedMonkZombie) \
  F(HelmetMonkZombie) F(KingSpider) F(KongfuGong) F(KongfuSelfexplode) F(SoulFurnaceZombie) F(RandomZombie) \
  F(GamaThree) F(Hack) F(WheelSteal)
// clang-format on

using MonsterIds = std::vector<MonsterId>;
