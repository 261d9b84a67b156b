#include "cell_guests.h"

#include <algorithm>

#include "assets.h"
#include "combat/factories.h"
#include "level/level_main.h"
#include "level/named_kind.h"
#include "runtime/random.h"

namespace {

struct Spot {
  int row, column;
};
Spot spot_of(const CellGuest& guest) {
  const int rows = level_main()->row_count;
  return {guest.row == 0 ? static_cast<int>(random_whole(1, rows)) : std::min(guest.row, rows),
          guest.column > 0 ? guest.column : static_cast<int>(random_whole(1, 9))};
}

void set_colour(Instance& made, const CellGuest& guest, int row) {
  set_field(made, "row", int64_t(row));
  set_field(made, "color", int64_t(guest.kind == 1 ? 1 : guest.kind == 2 ? guest.colour2 : guest.colour));
}

Instance* bring(const NamedKind& kind, MonsterId type, const CellGuest& guest, double height = 0) {
  const Spot spot = spot_of(guest);
  Instance* made = kind.create(80 * spot.column + 212, row_ground(spot.row) - height);
  if (!made) return nullptr;
  set_field(*made, "mode", int64_t(1));
  set_field(*made, "type", to_value(type));
  set_colour(*made, guest, spot.row);
  return made;
}

// `up` and `ahead`: where the hands are
Enemy* give(Enemy& carrier, const char* field, MonsterId type, double ahead, double up) {
  Enemy* burden = enemy_create(carrier.x + ahead, carrier.y - up, type, carrier.party);
  if (!burden) return nullptr;
  set_field(carrier, field, burden->id());
  burden->position_init(carrier.z, carrier.height + up);
  set_field(*burden, "owner", carrier.id());
  return burden;
}

}  // namespace

Instance* summon_ufo(const CellGuest& guest) {
  constexpr double sky = 800;
  switch (guest.kind) {
    case 1:
      return bring("SlimeUFO", MonsterId{29}, guest, sky);
    case 2:
      return bring("UFOProtector", MonsterId{29}, guest, sky);
    default:
      return bring("ZombieUFO", MonsterId::ZombieUFO, guest, sky);
  }
}
Instance* summon_ghost(const CellGuest& guest) {
  return bring("Ghost", MonsterId::Ghost, guest);
}
Instance* summon_gloomGhost(const CellGuest& guest) {
  return bring("GloomGhost", MonsterId::GloomGhost, guest);
}

Instance* summon_fireroom(const CellGuest& guest) {
  if (guest.kind != 1 && guest.kind != 2) return nullptr;
  const Spot spot = spot_of(guest);
  Instance* trap = NamedKind("FireRoom2").create(80 * spot.column + 220, row_ground(spot.row) - 32);
  if (trap) set_colour(*trap, guest, spot.row);
  return trap;
}

Enemy* shikaisen_pot_create(Enemy& carrier) {
  return give(carrier, "pot", MonsterId::Pot, 30, 37);
}
Enemy* barrel_create(Enemy& carrier) {
  return give(carrier, "barrel", MonsterId::Barrel, -60, 0);
}

void give_burden(Enemy& carrier) {
  if (carrier.type == MonsterId::ShikaisenZombie) shikaisen_pot_create(carrier);
  if (carrier.type == MonsterId::BarrelZombie) barrel_create(carrier);
}
