/*
 * Pairs monster types with short names in one macro list and turns that list into constants of
 * type MonsterId. MONSTER_FLAGS takes the name of another macro and applies it to each pair, so an
 * includer can expand the same list into something else. The numbers come from the enum, so the
 * order of the list has no effect on the constants. Some enumerators, such as ZombieUFO and Skull,
 * are not in the list and have no short name. MonsterFlags holds a choice of monsters as a vector,
 * which keeps their order and would keep duplicates.
 */
#pragma once
#include <vector>

#include "monster_id.h"

// The monsters that waves are made of. Each has a switch of its own on the wave controller, which tables, menus and the
// stage call by these names: set EnemyController.GHOS 1.
// clang-format off
#define MONSTER_FLAGS(F) \
  F(Zombie, REGU) F(CappedZombie, LEAT) F(HelmetZombie, IRON) F(FlagZombie, FLAG) F(Skeleton, SKEL) F(Ghost, GHOS) \
  F(Gargoyle, GARG) F(Mummy, MUMM) F(Werewolf, WERE) F(Spider, SPID) F(CaveSpider, CAVE) F(Ghast, GHAS) \
  F(MotherTerror, MOTH) F(ParasiteTerror, PARA) F(Reverser, REVE) F(Berserker, BERS) F(Dullahan, DULL) \
  F(HellChariot, CHAR) F(Anubisand, ANUB) F(SkeletonWarrior, WARR) F(SkeletonMage, MAGE) F(ShieldZombie, REFL) \
  F(SpellZombie, SPEL) F(WickedHermitZombie, WICK) F(ShikaisenZombie, SHIK) F(EmperorZombie, EMPE) F(LifeEmp, LIFE) \
  F(Head2, HEAD) F(RedMuta, REDM) F(MutantZombie, MUTA) F(Imp, IMPZ) F(ReverseSatellite, SATE) \
  F(SkeletonHorse, HORS) F(DullahanHead, DHEA) F(HelmetRedZombie, REDI) F(ShieldRedZombie, REDR) F(RedZombie, REDZ) \
  F(HostZombie, HOST) F(RedHost, REDH) F(DispenserZombie, DISP) F(ObsidianZombie, OBSI) F(Slime, SLIM) \
  F(AnubiGod, EXAN) F(ZomHead, ZOMH) F(NetherWarrior, NETH) F(NetherArcher, ARCH) F(NetherLeader, LEAD) \
  F(LightningOrbZombie, LIGH) F(SmallDispenserHead, SMAL) F(GoldenAppleZombie, GOLD) F(NecrotombstoneSkeleton, NECR) \
  F(NukeZombie, NUKE) F(DesirePotZombie, DESI) F(RedHead, RHEA) F(KingSkeleton, KING) F(SkeletonServant, SERV) \
  F(ShipZombie, SHIP) F(FlyingHead, FLYH) F(NamelessZombie, MISS) F(MikoZombie, MIKO) F(FutoZombie, FUTO) \
  F(FlyingPot, FLYP) F(Hostant, HOSM) F(AngryReverser, ANGR) F(WitherMage, WMAG) F(DarkHorse, DHOR) \
  F(BerserkerHead, BHEA) F(DullahanPro, DPRO) F(FutoCharge, FCHA) F(TozikoZombie, TOZI) F(TozikoBolt, TBOL) \
  F(HostHead, HHEA) F(MiddleSlime, SLIM2) F(BigSlime, SLIM3) F(NetherBallista, BALL) F(ReverserKing, REVK) \
  F(HellTroopCarrier, HTRC) F(WitherGhost, WGHO) F(NetherServant, NESE) F(GhostLeader, GLEA) F(GhostArcher, GHAR) \
  F(Creeper, CREP) F(WitherBerserker, WHBE) F(CappedWitherBerserker, WHLE) F(HelmetWitherBerserker, WHIR) \
  F(FlagWitherBerserker, WHFL) F(ShieldWitherBerserker, WHRF) F(WitherSkeleton, WHSK) F(CappedWitherSkeleton, WHEA) \
  F(HelmetWitherSkeleton, WHON) F(FlagWitherSkeleton, WHFG) F(MineZombie, MINZ) F(SatoriGhost, STGH) \
  F(KoishiSkeleton, KOIS) F(SatoriSkeleton, SATO) F(RealSkeletonMage, REMA) F(GhostBerserker, GBER) \
  F(FlagGhost, GHFL) F(GhostChariot, GCHA) F(HellCatapult, CATA) F(EightbitSpainder, EBSP) F(GhostWarrior, GHWA) \
  F(MageChest, EXMG) F(Necromancer, NECE) F(IceCreeper, ICEC) F(FireCreeper, FIRC) F(WitherCreeper, WCRE) \
  F(NukeCreeper, NUCR) F(HeadMage, HEMA) F(GeminiZombie, GEMI) F(HellCatapultDriver, CABO) F(TripenserZombie, TRIP) \
  F(PulsenserZombie, PULS) F(BeaconZombie, BEAC) F(GatlingDispenserZombie, GATL) F(Drowned, DROW) \
  F(FishingDrowned, FISH) F(ShipDrowned, SHDR) F(DrownedPro, DROP) F(TenguImp, TIMP) F(DoubleObsidianZombie, OPRO) \
  F(TNTZombie, TNTZ) F(Enderman, ENDM) F(SailorZombie, SAIL) F(Endermite, MITE) F(Shulker, SHUL) \
  F(PirateSkeleton, PIAT) F(PirateSkeletonEX, PIEX) F(PirateZombie, PIRZ) F(PirateMuta, PMUT) F(ImpPult, PIRC) \
  F(SpiderJockey, JOCK) F(EvilMage, EVIL) F(BugZombie, BUGZ) F(SpectreSkeleton, SPEC) F(TorchWonkZombie, TORC) \
  F(BarrelZombie, BARR) F(BroadSwordZombie, KNIF) F(TorchZombie, TORZ) F(MonkImp, MIMP) F(FireWonkZombie, FIRE) \
  F(MonkZombie, kongfu_monk) F(CappedMonkZombie, kongfu_monk_armor1) F(HelmetMonkZombie, kongfu_monk_armor2) \
  F(KingSpider, spider_king) F(KongfuGong, kongfu_gong) F(KongfuSelfexplode, kongfu_selfexplode) \
  F(SoulFurnaceZombie, SOUL) F(RandomZombie, RandomZ) F(GamaThree, GAMA) F(Hack, HACK) F(WheelSteal, WHEE)
// clang-format on

namespace monster_flag {
// F(Ghost, GHOS) becomes a constant GHOS equal to MonsterId::Ghost, which is 6. Being inline, it
// is one object across the source files that include the header. A type missing from the enum, or
// a short name used twice, stops the build here.
#define FLAG_OF(type, name) inline constexpr MonsterId name = MonsterId::type;
// The namespace keeps short names such as FIRE and KING out of the global one. FLAG_OF is needed
// for this expansion alone, while MONSTER_FLAGS stays defined for includers. The backslashes join
// the list into a single line, so a line remark inside it would swallow all the pairs after it.
MONSTER_FLAGS(FLAG_OF)
#undef FLAG_OF
}  // namespace monster_flag
using MonsterFlags = std::vector<MonsterId>;
