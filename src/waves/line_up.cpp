/*
 * Picks a spot for each monster on show, creates it there in OnShow mode and, on the water stage,
 * puts part of the crowd in boats. Places given out so far are kept in one list, against which new
 * draws are checked. The boats go by that mode and by type number, so they are handed out only
 * after everybody stands.
 */
#include "cell_guests.h"
#include "combat/factories.h"
#include "core/monsters_met.h"
#include "phases.h"
#include "runtime/numbers.h"
#include "runtime/random.h"

// The monsters that will come, standing beside the field while cards are chosen: many light ones, one of each heavy
// kind.

namespace {

using enum MonsterId;

struct Place {
  double x, z;
};

constexpr int narrow_stage = 4;
double nearer_x(MonsterId type) {
  switch (type) {
    case Skeleton: return 26;
    case Spider:
    case MotherTerror:
    case HellChariot: return 32;
    case Dullahan: return 16;
    default: return 0;
  }
}

Place draw_place(MonsterId type) {
  const double x = 1045 + random_range(0, 32) + random_range(0, 280) + nearer_x(type);
  double z = level_main()->stage == narrow_stage ? 200 + random_range(0, 260) : 180 + random_range(0, 336);
  z += random_range(0, 32) + (type == Zombie ? 26 : 0);
  return {x, z};
}

// The test is lopsided in x: for a place at x 1100 it catches others between 1090 and 1120, and in
// z those less than 80 away.
bool hides(const Place& place, const Place& other) {
  return place.x - 10 < other.x && place.x + 10 > other.x - 10 && place.z - 80 < other.z && place.z > other.z - 80;
}

// Where nobody stands yet, as long as there is room
Place find_place(MonsterId type, const std::vector<Place>& taken) {
  Place place;
  for (int draws = 0; draws < 200; ++draws) {
    place = draw_place(type);
    if (std::ranges::none_of(taken, [&](const Place& other) { return hides(place, other); })) return place;
  }
  // After 200 failed draws an overlap is accepted, so a crowded strip can't hang the game.
  return draw_place(type);
}

void show(MonsterId type, const Place& place) {
  Enemy* monster = enemy_create(place.x, place.z, type, 1);
  if (!monster) return;
  monster->mode = Enemy::OnShow;
  if (type == ShikaisenZombie)
    if (Enemy* pot = shikaisen_pot_create(*monster)) pot->mode = Enemy::OnShow;
  if (!level_main()->endless) enemy_previewed(type);
}

// On the water two of three come in boats.
void launch_boats(MonsterId from_type, MonsterId to_type, MonsterId except = {}) {
  std::vector<Enemy*> crew;
  world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
    if (monster.mode == Enemy::OnShow && monster.type >= from_type && monster.type <= to_type && monster.type != except)
      crew.push_back(&monster);
  });
  // Of 5 monsters 3 stay in the crew (3.33 rounded), the first ones that the world lists.
  crew.resize(static_cast<size_t>(round_even(static_cast<double>(crew.size()) * 2 / 3)));
  for (Enemy* monster : crew) monster->boat = true;
}

}  // namespace

void show_line_up(const WaveController& waves) {
  const LevelMain& level = *level_main();
  if (!level.choosing) return;
  constexpr size_t least = 6;
  std::vector<Place> taken;
  // Whole passes over the roster repeat until six stand there: two types with one monster each
  // need three passes. A pass that adds nobody ends the loop, which an empty roster would
  // otherwise keep running.
  for (size_t before = 0; taken.size() < least; before = taken.size()) {
    for (int number = 1; number <= EnemyTypeCount; ++number) {
      const MonsterId type{number};
      if (!waves.sends(type)) continue;
      // With 50 waves a weight of 1 gives 2 monsters, and a weight of 4 gives 0.5, rounded up to
      // 1.
      const double count = std::ceil(waves.total_waves / 25.0 / waves.enemy_get_weight(type));
      for (int i = 0; i < count; ++i) {
        taken.push_back(find_place(type, taken));
        show(type, taken.back());
      }
    }
    if (taken.size() == before) break;  // nobody comes at all
  }
  constexpr int water = 2;
  if (level.stage != water) return;
  launch_boats(Zombie, FlagZombie);
  launch_boats(HelmetRedZombie, RedZombie, ShieldRedZombie);
}
