/*
 * Raises monsters on a timer, for a star shard and on its own destruction, all through raise().
 * What comes depends on the level: the OnLevels checks and only_tombstones() choose between fixed
 * types and a draw by surprise(). The first summons comes after 200 counts and later ones after
 * 550.
 */
#include "assets.h"
#include "combat/games.h"
#include "core/countdown.h"
#include "kinds.h"
#include "raising.h"
#include "runtime/random.h"

// Raises the dead for its side, and once more when it breaks.
class Necrotombstone : public Machine {
 public:
  double summon_timer = 200;
  FIELDS(Machine, summon_timer)

  void create() override {
    Machine::create();
    image_index = random_whole(0, sprite_frames(sprite_index) - 1);
  }
  void step() override {
    Machine::step();
    if (stopped || !alive()) return;
    if (star_power) answer_star_shard();
    // On such levels the timer stands still, so only a star shard or the end of the stone raises
    // anything.
    if (only_tombstones()) return;
    summon_timer = alarm_go(summon_timer);
    if (!alarm_triggered(summon_timer)) return;
    summon_timer = 550;
    summon();
  }
  void destroy() override {
    Machine::destroy();
    // Here one monster from the wider draw replaces the skeleton warriors that otherwise come.
    if (tombstones_fight()) {
      raise(surprise(true));
      return;
    }
    if (chance(1, 5)) raise(MonsterId::SkeletonWarrior, 600);
    raise(MonsterId::SkeletonWarrior);
  }

 private:
  static constexpr OnLevels any_monster{15.34_lv}, nether_warriors_too{15.01_lv};

  // Of those that it may bring of itself; other ones when it breaks. Lightning orbs come twice as often.
  static MonsterId surprise(bool breaking = false) {
    using enum MonsterId;
    // Each pair is a range with both ends included, walked by the numeric order of MonsterId; a
    // pair of equal names is a single type. Moving or inserting enumerators there changes what can
    // be drawn here.
    constexpr std::pair<MonsterId, MonsterId> from_to[] = {
        {Zombie, Berserker},
        {HellChariot, HellChariot},
        {SkeletonMage, SpellZombie},
        {ShikaisenZombie, ZombieUFO},
        {Skull, Skull},
        {Imp, DullahanHead},
        {HelmetRedZombie, LightningOrbZombie},
        {LightningOrbZombie, GoldenAppleZombie},
        {NukeZombie, FlyingHead},
        {MikoZombie, FlyingPot},
        {AngryReverser, BerserkerHead},
        {HostHead, NetherBallista},
        {ReverserKing, Creeper},
        {FlagWitherSkeleton, FlagWitherSkeleton},
        {KoishiSkeleton, KoishiSkeleton},
        {RealSkeletonMage, RealSkeletonMage},
        {GhostBerserker, GhostBerserker},
        {GhostChariot, HellCatapult},
    };
    std::vector<MonsterId> types;
    for (const auto& [from, to] : from_to)
      for (int type = int(from); type <= int(to); ++type) types.push_back(MonsterId{type});
    if (breaking) types.insert(types.end(), {SkeletonWarrior, NecrotombstoneSkeleton, SatoriSkeleton});
    else types.push_back(GhostWarrior);
    // Each entry has the same chance, so a type that is listed twice, as where two ranges share an
    // end, weighs double.
    return one_of(types);
  }

  void raise(MonsterId type, double health = 0) { raise_dead(*this, type, health); }
  // A skeleton warrior comes each time. The skull is a one in five extra where surprises are off,
  // and the other two depend on the level.
  void summon() {
    if (!any_monster() && chance(1, 5)) raise(MonsterId::Skull);
    raise(MonsterId::SkeletonWarrior, 600);
    if (any_monster()) raise(surprise());
    if (nether_warriors_too()) raise(MonsterId::NetherWarrior, 800);
  }
  void answer_star_shard() {
    star_power = 0;
    if (only_tombstones()) return raise(MonsterId::HellTroopCarrier);
    // Drawn once and raised twice, so both monsters are of the same type.
    const MonsterId type = any_monster() ? surprise() : MonsterId::SkeletonMage;
    raise(type);
    raise(type);
  }
};

const MachineKind kind::Necrotombstone{
    {"Necrotombstone", &kind::Machine, make<::Necrotombstone>, {.sprite = sprNecrotombstone}}};
