#include "phases.h"
#include "runtime/numbers.h"
#include "runtime/random.h"

// Endless levels draw new monsters for each round, the random level once.

namespace {

using namespace monster_flag;
using enum MonsterId;
using Types = std::vector<MonsterId>;

// Of types that follow each other in core/monster_id.h, also over numbers that nobody has
struct Span {
  MonsterId from, to;
  constexpr Span(MonsterId one) : from(one), to(one) {}
  constexpr Span(MonsterId from, MonsterId to) : from(from), to(to) {}
};
bool within(MonsterId type, const std::vector<Span>& spans) {
  return std::ranges::any_of(spans, [type](const Span& span) { return type >= span.from && type <= span.to; });
}
bool holds(const Types& types, MonsterId type) {
  return std::ranges::find(types, type) != types.end();
}
struct Between {
  int from, to;
};
int one_between(const Between& numbers) { return random_whole(numbers.from, numbers.to); }

// A draw can fall on a number that nobody has, or on somebody who doesn't come this way. His place stays empty.
void send_drawn(EnemyCtrl& waves, const Types& drawn) {
  static const MonsterFlags never = {REGU,  LEAT,  FLAG, PARA, ANUB, IMPZ, SATE,
                                     SLIM2, SLIM3, WHLE, WHFL, WHSK, WHEA, WHFG};
  MonsterFlags sent = {REGU, LEAT};
#define ADD_DRAWN(type, name) \
  if (holds(drawn, name) && std::ranges::find(never, name) == never.end()) sent.push_back(name);
  MONSTER_FLAGS(ADD_DRAWN)
#undef ADD_DRAWN
  waves.set_roster(sent, true);
}

// --- Endless and survival levels, by the rounds so far

MonsterId draw_by_weight(const EnemyCtrl& waves, double heaviest) {
  const int rounds = waves.total_rounds;
  for (;;) {
    MonsterId type{one_between({10, EnemyTypeCount})};
    if (chance(std::min(rounds, 20), 30)) type = MUTA;
    if (chance(std::min(rounds, 50), 100)) type = REDM;
    if (waves.enemy_get_weight(type) <= heaviest) return type;
  }
}

bool suits_round(MonsterId type, int rounds, const LevelMain& level) {
  static const std::vector<Span> nobody = {
      ParasiteTerror, Anubisand, SpellZombie, {ZombieUFO, Head2}, {DullahanHead, MonsterId{96}}, Slime,
      DesirePotZombie, NamelessZombie, FutoCharge, TozikoBolt, NetherBallista, FlagWitherBerserker,
      FlagWitherSkeleton, SatoriSkeleton, MonsterId{221}, FlagGhost, EightbitSpainder, {MageChest, BoneWall},
      {NukeCreeper, Head3}, {WhiteZombie, BlackZombie}, GatlingDispenserZombie, TenguImp,
      {RallyZombie, RallySkeletonServant}, Bomb, {WitherBoneWall, Wreckage}, {Raiding, Fly}, Barrel};
  static const Types ghosts = {Ghost, WitherGhost, GhostLeader, GhostArcher, SatoriGhost};
  constexpr Span drowned{Drowned, TenguImp};
  if (within(type, nobody) || chance(5 - std::min(rounds / 5 + 1, 5), 10)) return false;
  if (level.time == daytime::day && holds(ghosts, type)) return false;
  return level.stage == stage::mountain || !within(type, {drowned});
}

// --- The random level, by difficulty

int draw_count(int difficulty) {
  switch (difficulty) {
    case difficulty::easy:
      return one_between({2, 6});
    case difficulty::normal:
      return one_between({3, 9});
    case difficulty::hard:
      return one_between(choose<Between>({{5, 10}, {7, 10}, {8, 12}, {9, 12}}));
    default:
      return one_between(choose<Between>({{10, 12}, {10, 13}, {10, 16}, {12, 16}, {14, 16}}));
  }
}

bool suits_random_level(MonsterId type) {
  static const std::vector<Span> somebody = {{HelmetRedZombie, DarkHorse}, {ReverserKing, MonsterId{EnemyTypeCount}}};
  static const std::vector<Span> nobody = {
      Slime, DesirePotZombie, NamelessZombie, {WitherBerserker, FlagWitherBerserker}, FlagWitherSkeleton,
      SatoriSkeleton, MonsterId{221}, FlagGhost, EightbitSpainder, {MageChest, BoneWall}, Head3,
      {GeminiZombie, BlackZombie}, FishingDrowned, TenguImp, {RallyZombie, RallySkeletonServant}, Bomb,
      {WitherBoneWall, Wreckage}, {Raiding, Fly}, Barrel, {RallyMonkZombie, FlagMonkZombie}, NetheriteZombie};
  return within(type, somebody) && !within(type, nobody);
}

}  // namespace

void draw_endless_roster(EnemyCtrl& waves) {
  const int rounds = waves.total_rounds;
  waves.totalWave = 27, waves.waveInterval = 9;
  waves.clear_roster();
  if (rounds == 0) {
    waves.set_roster({REGU, LEAT, IRON}, true);
    waves.pro = 1.1;
    return;
  }
  const size_t count = static_cast<size_t>(std::min(rounds / 4 + 2, 5));
  const double step = std::max(2.0, round_even(rounds / 2.0)), heaviest = std::min(45.0, step * step);
  Types drawn;
  while (drawn.size() < count) {
    const MonsterId type = draw_by_weight(waves, heaviest);
    if (!holds(drawn, type) && suits_round(type, rounds, *level_main())) drawn.push_back(type);
  }
  send_drawn(waves, drawn);
  waves.pro = std::min(rounds / 100.0 + 1.1, 1.25);
}

void draw_random_roster(EnemyCtrl& waves) {
  LevelMain& level = *level_main();
  waves.clear_roster();
  const size_t count = static_cast<size_t>(draw_count(level.difficulty));
  level.WT += (count >= 6) + (count > 10);
  Types drawn;
  while (drawn.size() < count) {
    const MonsterId type{one_between({3, EnemyTypeCount})};
    if (suits_random_level(type) && !holds(drawn, type)) drawn.push_back(type);
  }
  send_drawn(waves, drawn);
}
