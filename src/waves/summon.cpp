/*
 * Puts monsters on the field, one for each count, and picks the row each of them enters by.
 * summon_monster settles the type first, because allowed_row needs it to weigh the lane rules
 * against what the monster can cross; a row asked for by number then overrides the result. How a
 * monster enters comes from its Entering in the monster table. Other code can also get here
 * through hook::summon_monster, which is answered at the end.
 */
#include "summon.h"

#include "assets.h"
#include "cell_guests.h"
#include "combat/factories.h"
#include "combat/monster_table.h"
#include "level/enemy_controller.h"
#include "level/field/cell.h"
#include "level/hooks.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/world.h"

namespace {

constexpr Entering usual;
// A type without a table row gets the defaults. They are returned by reference, so usual has to
// outlive the call.
const Entering& entering(MonsterId type) {
  const MonsterType* monster = monster_type(type);
  return monster ? monster->enters : usual;
}

// Who stays out of which rows, unless a row is asked for by name.
struct LaneRule {
  LevelSet levels;
  // A mask: one bit shared with the monster's roams frees it from the rule.
  Entering::Roaming free;  // these may go anywhere
  std::vector<int> rows;
  bool at_first = false;  // in the first two waves nobody is free
};
const LaneRule lane_rules[] = {
    {{.stages = {stage::dream}}, Entering::OnWater, {1, 6}, true},
    {{.stages = {stage::courtyard}}, Entering::OnWater, {3, 4}, true},
    {{.stages = {stage::ship}}, Entering::OverPits, {2, 3, 4}},
    {{.rooms = {roomVododirorLava}}, Entering::OverLava, {2, 3, 4, 5}},
    {{.levels = {7.12_lv}}, Entering::OverSea, {2, 3, 4}},
    {{.levels = {7.13_lv}}, Entering::OverSea, {1, 3, 5}},
    {{.levels = {7.14_lv}}, Entering::OverSea, {2, 3, 5}},
};

// A giant that lies across the middle leaves only the outer rows.
bool giant_in_the_way(const Situation& now) {
  // Without a Giant the rows stay open. With one they open only when its row is -1 and broken is
  // neither 0 nor 2.
  static const LevelSet levels{.levels = {4.11_lv, 4.15_lv}, .from_wave = 40};
  const Instance* giant = levels.hold(now) ? NamedKind("Giant").first() : nullptr;
  if (!giant) return false;
  const double broken = get_field(*giant, "broken").number();
  return get_field(*giant, "row").number() != -1 || broken == 0 || broken == 2;
}

int allowed_row(MonsterId type, int row) {
  const Situation now = situation();
  const EnemyController* waves = enemy_controller();
  const LevelMain* level = level_main();
  const bool first_waves = waves && waves->wave < 3 && waves->total_rounds <= 0 && now.level != special_level::sandbox;
  // Every rule that applies draws a new row, so the last one counts. The giant is asked after them
  // all and beats them.
  for (const LaneRule& rule : lane_rules)
    if (level && rule.levels.hold(now) && ((rule.at_first && first_waves) || !(entering(type).roams & rule.free)))
      row = one_of(rule.rows);
  return giant_in_the_way(now) ? choose({1, 4}) : row;
}

bool row_has_water(int row) {
  bool water = false;
  world().each<Cell>(kind::Cell, [&](const Cell& cell) { water |= cell.row == row && cell.type == Cell::Water; });
  return water;
}

double entry_x(MonsterId type) {
  const double edge = world().room() == roomDancingRoom ? 830 : 1050;
  return edge + entering(type).further_out;
}

// Steam engines whistle, but only one of those that come together.
void whistle() {
  // WaveController::end_step clears whistled, so there is at most one whistle a frame under that
  // controller.
  EnemyController* waves = enemy_controller();
  if (!waves || waves->whistled) return;
  waves->whistled = true;
  sound_play(sndWhistle, {.priority = 100});
}

}  // namespace

Enemy* summon_monster(MonsterId wanted, int asked_row, int count) {
  const LevelMain* level = level_main();
  const int rows = level ? level->row_count : 5;
  Enemy* monster = nullptr;
  int row = 1;
  for (; count > 0; --count) {
    // Drawn anew for each monster. A negative number is drawn again until it differs: -3 throws
    // away every 3. A number beyond the field, such as 7 with five rows, draws nothing, and row
    // starts from 1.
    if (asked_row == 0) row = random_whole(1, rows);
    else if (asked_row < 0 && asked_row >= -6) do
        row = random_whole(1, rows);
      while (row == -asked_row);
    const MonsterId type = wanted != MonsterId{} ? wanted : MonsterId{random_whole(1, 12)};
    row = allowed_row(type, row);
    // This has to follow allowed_row, or a lane rule could move a monster whose row was named.
    if (asked_row >= 1 && asked_row <= rows) row = asked_row;

    if (entering(type).whistles) whistle();
    monster = type == MonsterId::ReverseSatellite ? enemy_create(200, 300, type)
                                                  : enemy_create(entry_x(type), row_ground(row), type);
    if (!monster) continue;
    give_burden(*monster);
    if (entering(type).boat && row_has_water(row)) monster->boat = true;
  }
  return monster;
}

static const bool answered = hook::summon_monster.answer(
    [](MonsterId type, int row, int count) -> Instance* { return summon_monster(type, row, count); });
