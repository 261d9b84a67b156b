#include "cell_guests.h"
#include "combat/factories.h"
#include "core/monsters_met.h"
#include "phases.h"
#include "runtime/numbers.h"
#include "runtime/random.h"

// The monsters that will come, standing beside the field while cards are chosen: many light ones, one of each heavy
// kind.

namespace {

struct Place {
  double x, z;
};

constexpr int narrow_stage = 4;
double nearer_x(int type) {
  return type == 5 ? 26 : type == 10 || type == 13 || type == 18 ? 32 : type == 17 ? 16 : 0;
}

Place draw_place(int type) {
  const double x = 1045 + random_range(0, 32) + random_range(0, 280) + nearer_x(type);
  double z = level_main()->stage == narrow_stage ? 200 + random_range(0, 260) : 180 + random_range(0, 336);
  z += random_range(0, 32) + (type == 1 ? 26 : 0);
  return {x, z};
}

bool hides(const Place& place, const Place& other) {
  return place.x - 10 < other.x && place.x + 10 > other.x - 10 && place.z - 80 < other.z && place.z > other.z - 80;
}

// Where nobody stands yet, as long as there is room
Place find_place(int type, const std::vector<Place>& taken) {
  Place place;
  for (int draws = 0; draws < 200; ++draws) {
    place = draw_place(type);
    if (std::ranges::none_of(taken, [&](const Place& other) { return hides(place, other); })) return place;
  }
  return draw_place(type);
}

void show(int type, const Place& place) {
  Enemy* monster = enemy_create(place.x, place.z, type, 1);
  if (!monster) return;
  monster->mode = 0;
  constexpr int pot_carrier = 25;
  if (type == pot_carrier)
    if (Enemy* pot = shikaisen_pot_create(*monster)) pot->mode = 0;
  if (!level_main()->endless) enemy_previewed(type);
}

// On the water two of three come in boats.
void launch_boats(int from_type, int to_type, int except = 0) {
  std::vector<Enemy*> crew;
  world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
    if (monster.mode == 0 && monster.type >= from_type && monster.type <= to_type && monster.type != except)
      crew.push_back(&monster);
  });
  crew.resize(static_cast<size_t>(round_even(static_cast<double>(crew.size()) * 2 / 3)));
  for (Enemy* monster : crew) monster->boat = true;
}

}  // namespace

void show_line_up(const EnemyCtrl& waves) {
  const LevelMain& level = *level_main();
  if (!level.choosing) return;
  constexpr size_t least = 6;
  std::vector<Place> taken;
  for (size_t before = 0; taken.size() < least; before = taken.size()) {
    for (int type = 1; type <= EnemyTypeCount; ++type) {
      if (!waves.sends(type)) continue;
      const double count = std::ceil(waves.totalWave / 25.0 / waves.enemy_get_weight(type));
      for (int i = 0; i < count; ++i) {
        taken.push_back(find_place(type, taken));
        show(type, taken.back());
      }
    }
    if (taken.size() == before) break;  // nobody comes at all
  }
  constexpr int water = 2;
  if (level.stage != water) return;
  launch_boats(1, 4);
  constexpr int rider = 98;
  launch_boats(97, 99, rider);
}
