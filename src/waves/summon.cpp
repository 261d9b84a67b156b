#include "summon.h"

#include <algorithm>

#include "assets.h"
#include "cell_guests.h"
#include "combat/factories.h"
#include "level/cell.h"
#include "level/enemy_controller.h"
#include "level/hooks.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/world.h"

namespace {

using Types = std::vector<int>;
bool holds(const Types& types, int type) {
  return std::ranges::find(types, type) != types.end();
}

const Types boatmen{1,   2,   3,   4,   5,   8,   26,  27,  97,  99,  100, 101, 102, 103,
                    110, 112, 114, 115, 200, 212, 213, 214, 215, 241, 242, 243, 244};
const Types broad{10, 11, 13, 17, 66, 226, 267};  // they enter a little further out
const Types huge{18, 62, 63, 125, 201, 224, 225, 264, 266, 290};
const Types whistled{18, 201, 224};
constexpr int shulker = 255, reverse_satellite = 65;

// Who stays out of which rows, unless a row is asked for by name.
const Types swimmers{1,   2,   3,   4,   6,   8,   11,  12,  19,  20,  60,  62,  63,  97,  99,
                     100, 101, 102, 103, 105, 110, 111, 112, 114, 115, 119, 120, 124, 125, 129};
const Types flyers{6, 12, 19, 60, 105, 111, 120, 124, 129, 202, 204, 205, 222};
const Types sea_flyers{6, 12, 19, 60, 105, 111, 120, 124, 129, 202, 204, 205, 222, 266, 271};
const Types lava_flyers{12, 19};

struct LaneRule {
  LevelSet levels;
  const Types* free;  // these may go anywhere
  std::vector<int> rows;
  bool at_first = false;  // in the first two waves nobody is free
};
const LaneRule lane_rules[] = {
    {{.stages = {2}}, &swimmers, {1, 6}, true},      {{.stages = {9}}, &swimmers, {3, 4}, true},
    {{.stages = {5}}, &flyers, {2, 3, 4}},           {{.rooms = {roomVododirorLava}}, &lava_flyers, {2, 3, 4, 5}},
    {{.levels = {7.12_lv}}, &sea_flyers, {2, 3, 4}}, {{.levels = {7.13_lv}}, &sea_flyers, {1, 3, 5}},
    {{.levels = {7.14_lv}}, &sea_flyers, {2, 3, 5}},
};

// A giant that lies across the middle leaves only the outer rows.
bool giant_in_the_way(const Situation& now) {
  static const LevelSet levels{.levels = {4.11_lv, 4.15_lv}, .from_wave = 40};
  const Instance* giant = levels.hold(now) ? NamedKind("Giant").first() : nullptr;
  if (!giant) return false;
  const double broken = get_field(*giant, "broken").number();
  return get_field(*giant, "row").number() != -1 || broken == 0 || broken == 2;
}

int allowed_row(int type, int row) {
  const Situation now = situation();
  const EnemyController* waves = enemy_controller();
  const LevelMain* level = level_main();
  const bool first_waves = waves && waves->wave < 3 && waves->total_rounds <= 0 && now.level != LevelCode(-1);
  for (const LaneRule& rule : lane_rules)
    if (level && rule.levels.hold(now) && ((rule.at_first && first_waves) || !holds(*rule.free, type)))
      row = one_of(rule.rows);
  return giant_in_the_way(now) ? choose({1, 4}) : row;
}

bool row_has_water(int row) {
  bool water = false;
  world().each<Cell>(kind::Room, [&](const Cell& cell) { water |= cell.row == row && cell.type == 1; });
  return water;
}

double entry_x(int type) {
  const double edge = world().room() == roomDancingRoom ? 830 : 1050;
  return type == shulker ? 1020 : edge + (holds(broad, type) ? 26 : holds(huge, type) ? 100 : 0);
}

// Steam engines whistle, but only one of those that come together.
void whistle() {
  EnemyController* waves = enemy_controller();
  if (!waves || waves->whistled) return;
  waves->whistled = true;
  sound_play(sndWhistle, {.priority = 100});
}

}  // namespace

Enemy* summon_zombie(int wanted, int asked_row, int count) {
  const LevelMain* level = level_main();
  const int rows = level ? level->row_count : 5;
  Enemy* monster = nullptr;
  int row = 1;
  for (; count > 0; --count) {
    if (asked_row == 0)
      row = static_cast<int>(random_whole(1, rows));
    else if (asked_row < 0 && asked_row >= -6)
      do row = static_cast<int>(random_whole(1, rows));
      while (row == -asked_row);
    const int type = wanted ? wanted : static_cast<int>(random_whole(1, 12));
    row = allowed_row(type, row);
    if (asked_row >= 1 && asked_row <= rows) row = asked_row;

    if (holds(whistled, type)) whistle();
    monster =
        type == reverse_satellite ? enemy_create(200, 300, type) : enemy_create(entry_x(type), row_ground(row), type);
    if (!monster) continue;
    give_burden(*monster);
    if (holds(boatmen, type) && row_has_water(row)) monster->boat = true;
  }
  return monster;
}

static const bool answered = hook::summon_zombie.answer(
    [](int type, int row, int count) -> Instance* { return summon_zombie(type, row, count); });
