/*
 * Answers what fighters ask about the place they are in: cell, water, chasm, machine underfoot and
 * the way to another row. The answers are read from the world or the level at the moment of the
 * call, except for the water, whose cells are kept for the length of a frame. No function here
 * changes a fighter or a cell.
 */
#include "field.h"

#include "combatant.h"
#include "level/kinds.h"
#include "level/level_main.h"
#include "runtime/random.h"
#include "runtime/world.h"

Cell* cell_at(double x, int row) {
  Cell* found = nullptr;
  world().each<Cell>(kind::Cell, [&](Cell& cell) {
    // The search goes on after a match, so of several cells the last one wins.
    if (cell.holds(x, row)) found = &cell;
  });
  return found;
}

double column_x(int column) { return 212 + 80.0 * column; }

// Everyone asks in every frame, so the wet cells are looked up once for all of them.
bool over_water(double x, int row) {
  struct Wet {
    double x;
    int row;
  };
  static std::vector<Wet> cells;
  static int64_t frame = -1;
  static const Instance* first = nullptr;
  const Instance* oldest = world().first(kind::Cell);
  // A new first cell drops the list even within the same frame. Otherwise a cell that changes its
  // type is noticed only in the next frame.
  if (frame != world().frames || first != oldest) {
    frame = world().frames, first = oldest;
    cells.clear();
    world().each<Cell>(kind::Cell, [](const Cell& cell) {
      if (cell.type == Cell::Water) cells.push_back({cell.x, cell.row});
    });
  }
  return std::any_of(cells.begin(), cells.end(),
                     [&](const Wet& cell) { return cell.row == row && x >= cell.x && x < cell.x + Cell::width; });
}

bool water_is_blood() { return level_main() && level_main()->nightmare; }

bool over_chasm(double x, int row, double left) {
  const LevelMain* level = level_main();
  return level && level->stage == stage::ship && x > left && x < 880 && (row <= 1 || row >= 5);
}

bool stands_on(const Combatant& fighter, const Kind& machine) {
  return world().any<Combatant>(
      machine, [&](const Combatant& other) { return other.row == fighter.row && std::abs(other.x - fighter.x) < 32; });
}

bool walks_over(const Combatant& fighter, const FieldObject& place, int row, double reach) {
  constexpr double step = 48;
  // A place at height 20 takes fighters from 20 up to just below 68.
  return fighter.row == row && std::abs(fighter.x - place.x) < reach && fighter.total_height >= place.total_height &&
         fighter.total_height < place.total_height + step;
}

int last_row() { return level_main() ? level_main()->row_count : 5; }

int way_to_next_row(int row) { return row <= 1 ? 1 : row >= last_row() ? -1 : choose({1, -1}); }
