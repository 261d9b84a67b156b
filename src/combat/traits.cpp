/*
 * Answers which traits a kind has. The table is written by trait, each with the names of its
 * kinds; traits_by_kind turns it round into one set of bits for each kind, stored at the kind's
 * index. traits_of has that done once, on its first call, and from then on only looks up, so that
 * frequent checks cost no search through names.
 */
#include "traits.h"

#include "kind_set.h"

namespace {

struct TraitRow {
  Trait trait;
  KindNames kinds;
};

// The order of the rows doesn't matter, since each only sets bits: ElasticCloud stands in three
// and gets WalkedOver, StaysDown and ThrowsShotsBack. Where a list runs over several lines its
// pieces are joined as they stand, so each but the last has to end in a space; without it
// SkeletonServant and SkeletonWarrior would become one name.
const TraitRow trait_table[] = {
    {Trait::NeverDrowns,
     "Hostant ShipZombie SkeletonMage CaveSpider Ghast MutantZombie RedMuta SmallDispenserHead SkeletonServant "
     "SkeletonWarrior NetherWarrior Creeper NetherServant WitherMage RealSkeletonMage IceCreeper FireCreeper "
     "WitherCreeper NukeCreeper Reverser AngryReverser Berserker NetherLeader NetherArcher Skeleton SatoriSkeleton "
     "HellCatapultDriver Drowned FishingDrowned ShipDrowned DrownedPro PirateMuta SpiderJockey WitherBoneWall "
     "BoneWall Necromancer EvilMage"},
    {Trait::RowsBoats,
     "Zombie Mummy GoldenAppleZombie DesirePotZombie NukeZombie RedZombie LightningOrbZombie HostZombie RedHost "
     "DispenserZombie ObsidianZombie WitherSkeleton EmperorZombie LifeEmp TripenserZombie BeaconZombie PulsenserZombie "
     "GatlingDispenserZombie"},
    {Trait::ClimbsOut,
     "SkeletonWarrior SkeletonMage SkeletonServant NetherWarrior WitherMage SkeletonMagePro NetherServant GhostWarrior "
     "BoneWall WitherBoneWall RealSkeletonMage AncientMage"},
    {Trait::ClimbsAnywhere, "WitherMage AncientMage"},
    {Trait::MutantGiant, "MutantZombie RedMuta Hostant PirateMuta"},
    {Trait::NeverBites,
     "MutantZombie RedMuta Hostant PirateMuta NetherBallista HellChariot HellTroopCarrier GhostChariot HellCatapult "
     "GamaThree ImpPult"},
    {Trait::BitesAhead, "Spider EightbitSpainder SkeletonHorse DarkHorse"},
    {Trait::NeverTurns, "NetherBallista GloomGhost"},
    {Trait::RefusesApples, "SpectreSkeleton BroadSwordZombie FireWonkZombie"},
    {Trait::IsMummy, "Mummy Anubisand AnubiGod"},
    {Trait::CharmsByTouch, "GoldenAppleZombie EightbitSpainder"},
    {Trait::SpentByCharm, "GoldenAppleZombie"},
    {Trait::ChargedByBolts, "Creeper IceCreeper FireCreeper WitherCreeper NukeCreeper"},
    {Trait::TooHighToAimAt, "SoulSand"},
    {Trait::StandsInMiddleRows, "Giant"},
    {Trait::GreenBlood, "Spider CaveSpider KingSpider"},
    {Trait::ThrownByItself, "Imp Bomb"},
    {Trait::BecomesHero, "DispenserZombie Zombie Spider Reverser NetherLeader FlyingHead"},
    {Trait::StaysVisible,
     "ReverseSatellite Ghost WitherGhost GhostLeader GhostArcher SatoriGhost GhostBerserker KoishiSkeleton "
     "GhostWarrior ZombieUFO SlimeUFO"},
    {Trait::StaysOutside, "Wreckage"},
    {Trait::GoesOnInPause, "PlankWalker"},

    {Trait::LosesOnePoint, "FlyingPot"},
    {Trait::ShotsTakeOnePoint, "FlyingPot GloomGhost"},
    {Trait::CountsBlows, "Wither Giant"},
    {Trait::Unwinds, "Bound"},
    {Trait::FiresBack, "ReflectionBarrier"},
    {Trait::BlastsTakeAnEighth, "Wither SkeletonMagePro"},
    {Trait::BlastsTakeFifty, "Nightmare"},
    {Trait::BlastsShort, "Frankenstein"},

    {Trait::WalkedOver, "GravityBlock AntiGravityBlock SpikeBlock DiamondSpikes ElasticCloud Pagoda"},
    {Trait::BittenWhenUnable, "VortexHopper"},
    {Trait::Eaten, "GoldenApple"},
    {Trait::StaysDown, "Anvil Devourer DreamSilk GlowPowder ElasticCloud"},
    {Trait::NeverWanders, "Devourer"},
    {Trait::AimsFreely, "Snipenser"},
    {Trait::AimsBothWays, "Doublenser"},
    {Trait::AimsAtNearRows, "Tripenser BricksPult"},
    {Trait::AimsUp, "FireWorkDispenser FireWorkDispenserPro"},
    {Trait::AimsAround, "Beacon"},
    {Trait::AimsAtHidden, "SoulForge FireDispenser"},
    {Trait::SwallowsShots, "LightningOrb Brain"},
    {Trait::SwallowsBandages, "BrainInVat"},
    {Trait::ThrowsShotsBack, "ElasticCloud"},
    {Trait::LiesInDirt, "MineTNT"},

    {Trait::FliesOverLanes, "FireWork"},
    {Trait::TowersUp, "LargePoisonBall"},
    {Trait::Binds, "Bandage"},
    {Trait::Cobble, "Cobble"},
};

std::vector<Traits> traits_by_kind() {
  // As long as all_kinds(), so that a kind's index is its place; kinds that no row names keep an
  // empty set.
  std::vector<Traits> traits(all_kinds().size());
  for (const TraitRow& row : trait_table)
    each_kind_of(row.kinds, [&](const Kind& kind) {
      // The trait's value is the number of its bit, so Traits has to be wide enough for the
      // highest one. Naming a kind twice in a row changes nothing.
      traits[static_cast<size_t>(kind.index)].set(static_cast<size_t>(row.trait));
    });
  return traits;
}

}  // namespace

const Traits& traits_of(const Kind& kind) {
  // Built on the first call, which therefore has to wait until all_kinds() is complete: the size
  // is fixed then, and the lookup below doesn't check it. The vector never changes afterwards, so
  // the reference handed out stays valid.
  static const std::vector<Traits> traits = traits_by_kind();
  return traits[static_cast<size_t>(kind.index)];
}
