/*
 * Sets up the plain zombie and two relatives that share its row: one pays out treasure when
 * killed, the other lets a new monster out. plain_row() supplies the numbers for all three, with
 * common_changes for certain levels and difficulties. When a RandomZombie is destroyed, destroy()
 * decides from the level and the manner of death whether anyone comes out, hidden_guest() draws
 * who, and the guest appears in its place on the same side.
 */
#include <span>

#include "combat/factories.h"
#include "combat/games.h"
#include "level/enemy_controller.h"
#include "level/level_main.h"
#include "level/minigames.h"
#include "monsters/humanoid.h"
#include "monsters/kinds.h"
#include "runtime/random.h"

namespace {

// Shared through plain_row(), so a number altered here alters for all three kinds below. Level
// 2.16 stands twice: 600 hp, and 900 from the hardest difficulty.
const std::vector<MonsterChange> common_changes{
    {{.from_difficulty = difficulty::hardest}, {.hp = 300}},
    {{.levels = {0.03_lv}}, {.hp = 8000, .speed = -0.25}},
    {{.levels = {2.16_lv}}, {.hp = 600}},
    {{.levels = {2.16_lv}, .from_difficulty = difficulty::hardest}, {.hp = 900}}};

// Works himself up with his first bite, for good, and leaves all that he has dug up.
class MineZombie : public Humanoid {
 public:
  // Cleared as he pays out, since act() still runs on a killed one and would drop the items again
  // in each frame.
  bool treasure = true;
  FIELDS(Humanoid, treasure)

 protected:
  void act() override {
    // Set anew in each frame of biting, and nothing here takes it back when he walks on.
    if (mode == Attacking && !dead) own_speed_boost = 2;
    if (!killed() || !treasure) return;
    treasure = false;
    item_create(x, z, 2, "Ruby");
    for (const KindName found : {KindName("GoldIngot"), KindName("Diamond"), KindName("GoldNugget")})
      item_create(x, z, 1, found);
  }
};

// Who may be under a pumpkin. Where the player sends monsters himself, none that drive or ride.
MonsterId hidden_guest(bool on_foot) {
  using enum MonsterId;
  // clang-format off
  static constexpr MonsterId anybody[] = {
      Zombie, CappedZombie, HelmetZombie, FlagZombie, Skeleton, Gargoyle, Mummy, Werewolf, Spider, CaveSpider, Ghast,
      MotherTerror, ParasiteTerror, Reverser, Berserker, Dullahan, HellChariot, SkeletonWarrior, SkeletonMage,
      ShieldZombie, SpellZombie, ShikaisenZombie, EmperorZombie, LifeEmp, ZombieUFO, Skull, Imp, ReverseSatellite,
      SkeletonHorse, DullahanHead, HelmetRedZombie, ShieldRedZombie, RedZombie, HostZombie, RedHost, DispenserZombie,
      ObsidianZombie, Slime, AnubiGod, ZomHead, NetherWarrior, NetherArcher, NetherLeader, LightningOrbZombie,
      LightningOrbZombie, SmallDispenserHead, GoldenAppleZombie, NecrotombstoneSkeleton, NukeZombie, DesirePotZombie,
      RedHead, KingSkeleton, SkeletonServant, ShipZombie, FlyingHead, MikoZombie, FutoZombie, FlyingPot, AngryReverser,
      WitherMage, DarkHorse, BerserkerHead, HostHead, MiddleSlime, BigSlime, ReverserKing, HellTroopCarrier,
      WitherGhost, NetherServant, GhostLeader, GhostArcher, Creeper, FlagWitherSkeleton, KoishiSkeleton,
      RealSkeletonMage, GhostBerserker, GhostChariot, HellCatapult, EightbitSpainder, GhostWarrior, Necromancer,
      IceCreeper, FireCreeper, WitherCreeper, NukeCreeper, HeadMage, BlackZombie, HellCatapultDriver, TripenserZombie,
      PulsenserZombie, BeaconZombie, GatlingDispenserZombie, Drowned, FishingDrowned, ShipDrowned, DrownedPro,
      TenguImp, DoubleObsidianZombie, TNTZombie, Enderman, SailorZombie, Endermite, Shulker, RallyZombie,
      RallyWitherSkeleton, FlagSkeletonServant, RallySkeletonServant, PirateSkeleton, PirateSkeletonEX, PirateZombie,
      PirateMuta, ImpPult, SpiderJockey, EvilMage, BugZombie, SpectreSkeleton, TorchWonkZombie, BarrelZombie,
      BroadSwordZombie, TorchZombie, MonkImp, FireWonkZombie, MonkZombie, CappedMonkZombie, HelmetMonkZombie,
      KingSpider, KongfuGong, KongfuSelfexplode, SoulFurnaceZombie, RandomZombie, NetheriteZombie, GamaThree, Hack,
      WheelSteal,
  };
  // clang-format on
  static constexpr MonsterId at_the_feast[] = {Zombie,          Zombie,       Zombie, CappedZombie,
                                               CappedZombie,    HelmetZombie, Ghost,  RedZombie,
                                               HelmetRedZombie, Mummy,        Imp,    Imp};
  // The feast gives way where the guest must go on foot: he then comes from the long list. In the
  // short one repeats are weights, Zombie holding 3 of 12 places.
  const bool feast = !on_foot && pumpkin_feast();
  const std::span<const MonsterId> all = feast ? std::span<const MonsterId>(at_the_feast) : anybody;
  // Draws again until one fits, which leaves the chances among the others even. It ends because on
  // foot the list is the long one, where most don't drive. A new guest that drives has to be named
  // here as well.
  for (;;) {
    const MonsterId one = one_of(all);
    const bool drives = one == HellChariot || one == HellTroopCarrier || one == GhostChariot || one == HellCatapult ||
                        one == ImpPult || one == SpiderJockey;
    if (!on_foot || !drives) return one;
  }
}

class RandomZombie : public Humanoid {
 public:
  void destroy() override {
    Humanoid::destroy();
    const LevelMain* level = level_main();
    const EnemyController* waves = enemy_controller();
    if (!level || mode == OnShow) return;
    // These two cases release a guest whatever the wave or manner of death. Otherwise it takes an
    // ordinary death and a wave past the first, and without an enemy controller nobody comes.
    const bool always = player_sends_monsters() || level->minigame == minigame::monsters_side;
    if (!always && !(death_reason == DeathReason::Ordinary && waves && waves->wave > 1)) return;
    // Height 0 starts the guest at ground level, and a failed creation is passed over.
    if (Enemy* released = enemy_create(x, z, hidden_guest(always), party)) released->position_init(z, 0);
  }
};

// Without arguments the row has no loose head, as for the mine and random zombies.
MonsterRow plain_row(Sprite head = no_sprite, MonsterId loose_head = {}) {
  return {.speed = -2.0 / 3,
          .changes = common_changes,
          .material = Material::Flesh,
          .cries = sounds::zombie_groans,
          .first_cry = 150,
          .swims = true,
          .head = head,
          .loose_head = loose_head};
}

}  // namespace

// The plain walking monster. Six types of it: with cap, helmet, flag, rally flag or shield.
const MonsterKind kind::Zombie{{"Zombie", &kind::Enemy, make<Humanoid>, {.sprite = sprZombie}},
                               plain_row(sprZombieHead, MonsterId::ZomHead)};
static const MonsterKind mine_zombie{{"MineZombie", &kind::Enemy, make<MineZombie>, {.sprite = sprMineZombie}},
                                     plain_row()};
static const MonsterKind random_zombie{{"RandomZombie", &kind::Enemy, make<RandomZombie>, {.sprite = sprRandomZombie}},
                                       plain_row()};
