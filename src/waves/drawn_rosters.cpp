#include "phases.h"
#include "runtime/numbers.h"
#include "runtime/random.h"

// Endless levels draw new monsters for each round, the random level once.

namespace {

using namespace monster_flag;
using Types = std::vector<int>;

struct Span {
  int from, to;
};
bool within(int type, const std::vector<Span>& spans) {
  return std::ranges::any_of(spans, [type](const Span& span) { return type >= span.from && type <= span.to; });
}
bool holds(const Types& types, int type) {
  return std::ranges::find(types, type) != types.end();
}
int one_between(const Span& span) {
  return static_cast<int>(random_whole(span.from, span.to));
}

// A draw can fall on a number that nobody has, or on somebody who doesn't come this way. His place stays empty.
void send_drawn(EnemyCtrl& waves, const Types& drawn) {
  static const MonsterFlags never = {REGU,  LEAT,  FLAG, PARA, ANUB, IMPZ, SATE,
                                     SLIM2, SLIM3, WHLE, WHFL, WHSK, WHEA, WHFG};
  MonsterFlags sent = {REGU, LEAT};
#define ADD_DRAWN(type, name) \
  if (holds(drawn, static_cast<int>(name)) && std::ranges::find(never, name) == never.end()) sent.push_back(name);
  MONSTER_FLAGS(ADD_DRAWN)
#undef ADD_DRAWN
  waves.set_roster(sent, true);
}

// --- Endless and survival levels, by the rounds so far

int draw_by_weight(const EnemyCtrl& waves, double heaviest) {
  const int rounds = waves.total_rounds;
  for (;;) {
    int type = one_between({10, EnemyTypeCount});
    if (chance(std::min(rounds, 20), 30)) type = static_cast<int>(MUTA);
    if (chance(std::min(rounds, 50), 100)) type = static_cast<int>(REDM);
    if (waves.enemy_get_weight(MonsterId{type}) <= heaviest) return type;
  }
}

bool suits_round(int type, int rounds, const LevelMain& level) {
  static const std::vector<Span> nobody = {
      {14, 14},   {19, 19},   {23, 23},   {28, 60},   {67, 96},   {104, 104}, {115, 115}, {121, 121}, {131, 131},
      {133, 133}, {137, 137}, {210, 210}, {215, 215}, {219, 219}, {221, 221}, {223, 223}, {226, 226}, {228, 229},
      {234, 235}, {238, 239}, {244, 244}, {249, 249}, {256, 260}, {265, 265}, {269, 273}, {277, 279}, {283, 283}};
  static const Types ghosts = {6, 202, 204, 205, 217};
  constexpr Span drowned{245, 249};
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
      return one_between(choose<Span>({{5, 10}, {7, 10}, {8, 12}, {9, 12}}));
    default:
      return one_between(choose<Span>({{10, 12}, {10, 13}, {10, 16}, {12, 16}, {14, 16}}));
  }
}

bool suits_random_level(int type) {
  static const std::vector<Span> somebody = {{97, 128}, {200, EnemyTypeCount}};
  static const std::vector<Span> nobody = {{104, 104}, {115, 115}, {121, 121}, {207, 210}, {215, 215}, {219, 219},
                                           {221, 221}, {223, 223}, {226, 226}, {228, 229}, {235, 235}, {237, 239},
                                           {246, 246}, {249, 249}, {256, 260}, {265, 265}, {269, 273}, {277, 279},
                                           {283, 283}, {288, 289}, {295, 295}};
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
    const int type = draw_by_weight(waves, heaviest);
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
    const int type = one_between({3, EnemyTypeCount});
    if (suits_random_level(type) && !holds(drawn, type)) drawn.push_back(type);
  }
  send_drawn(waves, drawn);
}
