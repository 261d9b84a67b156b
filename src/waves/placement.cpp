/*
 * Puts obstacles on the field by repeated random draws. The summon functions pass a description to
 * place_obstacles, which works out how many are wanted, draws a column round the mean and any row,
 * rejects occupied places and creates the rest through put. A place is kept in one of two ways:
 * what appears on the spot blocks its cell at once, while what travels or rises carries its
 * target, which later draws compare with their own place.
 */
#include "placement.h"

#include <algorithm>

#include "assets.h"
#include "level/field/cell.h"
#include "level/field/position.h"
#include "level/hooks.h"
#include "level/level_main.h"
#include "level/named_kind.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/sound.h"

namespace {

// What is created and what is counted can differ: rack, monk and selfexplode all count WeaponRack,
// so the same number thins out all three.
struct Obstacle {
  NamedKind placed, counted;
  bool aims;                            // it comes from elsewhere; until then its aim keeps the cell
  double comes_from_x = 0, height = 0;  // 0: on the spot
};

const Obstacle coffin{"Coffin", "Coffin", false}, statue{"GargoyleStatue", "GargoyleStatue", false},
    spawner{"SpawnerCell", "Spawner", true, 1036, 600}, rack{"WeaponRack", "WeaponRack", true, 0, -90},
    monk{"MonkStatue", "WeaponRack", true, 0, -90}, selfexplode{"BomberStatue", "WeaponRack", true, 0, -90};

constexpr int first_column = 1, last_column = 9, most_draws = 256;

struct Place {
  double x, z;
  bool operator==(const Place&) const = default;
};

// A machine would make way. Over the void and on water nobody could reach what stands there.
bool is_free(const Cell& cell) { return cell.machine_type >= 0 && !cell.over_void && cell.type != Cell::Water; }

// The right and bottom edges are left out, so a point on a shared border belongs to one cell only.
// Null where there is no cell.
Cell* cell_under(const Place& place) {
  Cell* found = nullptr;
  world().each<Cell>(kind::Cell, [&](Cell& cell) {
    const Box area{cell.x, cell.y, cell.x + Cell::width, cell.y + Cell::width};
    if (place.x >= area.left && place.x < area.right && place.z >= area.top && place.z < area.bottom) found = &cell;
  });
  return found;
}

// By any of those that come from elsewhere or still rise: cells don't count them yet.
bool is_aimed_at(const Place& place) {
  bool aimed = false;
  for (const Obstacle* obstacle : {&spawner, &rack, &monk, &selfexplode})
    obstacle->placed.each([&](const Instance& other) {
      aimed |= get_field(other, "target_x").number() == place.x && get_field(other, "target_z").number() == place.z;
    });
  return aimed;
}

int draw_column(const Obstacle& obstacle, double column, double spread) {
  for (int draws = 0;; ++draws) {
    const int drawn = static_cast<int>(round_even(gauss(column, spread)));
    const bool on_field = drawn >= first_column && drawn <= last_column;
    // What appears on the spot may draw a column off the field and leaves the refusal to
    // place_obstacles. The rest draw again and, after 10000 misses, settle for column 9.
    if (!obstacle.aims || on_field) return drawn;
    if (draws == 10000) return last_column;
  }
}

// Rows count from 0 here: column 3 and row 2 give x 456 and z 344 before the shift.
Place draw_place(int column) {
  const int row = random_whole(0, level_main()->row_count - 1);
  return {80.0 * column + 216, 80.0 * row + 184 + rows_shifted()};
}

Instance& put(const Obstacle& obstacle, const Place& place) {
  // A spawner starts at x 1036 and 600 higher than its goal. A height of -90 is cut to 0 here and
  // reaches only position_init.
  Instance& made = obstacle.placed.create(obstacle.comes_from_x ? obstacle.comes_from_x : place.x,
                                          place.z - std::max(obstacle.height, 0.0));
  if (!obstacle.aims) return made;
  if (auto* object = dynamic_cast<FieldObject*>(&made)) object->position_init(place.z, obstacle.height);
  set_field(made, "target_x", place.x);
  set_field(made, "target_z", place.z);
  return made;
}

std::vector<Instance*> place_obstacles(const Obstacle& obstacle, double column, double spread, int count) {
  int free_cells = 0;
  world().each<Cell>(kind::Cell, [&](const Cell& cell) { free_cells += is_free(cell); });
  // Six that are already there cost one: a count of 3 with 12 standing leaves 1. A result below
  // zero places nothing.
  const int wanted = static_cast<int>(round_even(count - obstacle.counted.count() / 6.0));
  std::vector<Instance*> placed;
  std::vector<Place> taken;
  for (int i = 0; i < std::min(wanted, free_cells); ++i)
    for (int draws = 0; draws < most_draws; ++draws) {
      // A refused draw costs one of 256 tries. When they run out this obstacle is dropped, so
      // fewer than wanted may come.
      const int drawn = draw_column(obstacle, column, spread);
      const Place place = draw_place(drawn);
      Cell* cell = cell_under(place);
      // On the spot only columns 2 to 9 will do; column 1 is refused.
      const bool reached = obstacle.aims || (drawn > first_column && drawn <= last_column);
      const bool blocked = (cell && !is_free(*cell)) || std::ranges::find(taken, place) != taken.end() ||
                           (obstacle.aims && is_aimed_at(place));
      if (!reached || blocked) continue;
      placed.push_back(&put(obstacle, place));
      if (obstacle.aims) taken.push_back(place);
      else if (cell) cell->machine_type = Cell::Blocked;  // until it counts anew who stands there
      break;
    }
  return placed;
}

void break_ground(const Obstacle& obstacle, double column, double spread, int count) {
  // One sound for the whole batch, and none if nothing found room.
  if (!place_obstacles(obstacle, column, spread, count).empty()) sound_play(sndDirtRise, {.priority = 10});
}

}  // namespace

void summon_coffin(double column, double spread, int count) { break_ground(coffin, column, spread, count); }
void summon_gargoyle_statue(double column, double spread, int count) { break_ground(statue, column, spread, count); }
void summon_spawner(double column, double spread, int count) { place_obstacles(spawner, column, spread, count); }
void summon_weapon_rack(double column, double spread, int count) { place_obstacles(rack, column, spread, count); }
void summon_monk(double column, double spread, int count) { place_obstacles(monk, column, spread, count); }
void summon_selfexplode(double column, double spread, int count, int side) {
  for (Instance* made : place_obstacles(selfexplode, column, spread, count)) set_field(*made, "party", int64_t(side));
}

// Initialising this constant registers the functions at start-up. The chain stops at the first
// answer that is false.
static const bool answered =
    hook::summon_coffin.answer(summon_coffin) && hook::summon_gargoyle_statue.answer(summon_gargoyle_statue) &&
    hook::summon_spawner.answer(summon_spawner) && hook::summon_weapon_rack.answer(summon_weapon_rack) &&
    hook::summon_selfexplode.answer(summon_selfexplode);
