/*
 * Puts saucers, ghosts and fire traps straight onto a cell, and loads two kinds of carriers. A
 * guest's row and column are settled first by spot_of; bring then creates it and writes its mode
 * and row, and the summoning functions add type or trim by field name. Burdens take another path
 * through give, which ties carrier and burden together by their ids.
 */
#include "cell_guests.h"

#include <algorithm>

#include "combat/factories.h"
#include "combat/field.h"
#include "level/level_main.h"
#include "level/named_kind.h"
#include "runtime/random.h"

namespace {

struct Spot {
  int row, column;
};
// Row 0 is drawn from the rows there are, and a row too high is cut down: 6 on a field of five
// becomes 5. A given column is taken as it is.
Spot spot_of(const CellGuest& guest) {
  const int rows = level_main()->row_count;
  return {guest.row == 0 ? random_whole(1, rows) : std::min(guest.row, rows),
          guest.column > 0 ? guest.column : random_whole(1, 9)};
}

int colour_of(const CellGuest& guest) {
  return guest.kind == CellGuest::WithSlimes ? 1 : guest.kind == CellGuest::Guarding ? guest.colour2 : guest.colour;
}

// `height` lifts only the drawn position; the row field still names the cell below.
Instance& bring(const NamedKind& kind, const CellGuest& guest, double height = 0) {
  const Spot spot = spot_of(guest);
  Instance& made = kind.create(column_x(spot.column), row_ground(spot.row) - height);
  set_field(made, "mode", int64_t(Enemy::Walking));
  set_field(made, "row", int64_t(spot.row));
  return made;
}
Instance& with_type(Instance& monster, MonsterId type) {
  set_field(monster, "type", to_value(type));
  return monster;
}

// `up` and `ahead`: where the hands are
Enemy* give(Enemy& carrier, FieldName field, MonsterId type, double ahead, double up) {
  // The burden joins the carrier's party. If none could be created, the carrier's field keeps its
  // old value.
  Enemy* burden = enemy_create(carrier.x + ahead, carrier.y - up, type, carrier.party);
  if (!burden) return nullptr;
  set_field(carrier, field, burden->id());
  burden->position_init(carrier.z, carrier.height + up);
  set_field(*burden, "owner", carrier.id());
  return burden;
}

}  // namespace

Instance& summon_saucer(const NamedKind& kind, const CellGuest& guest) {
  constexpr double sky = 800;
  Instance& saucer = bring(kind, guest, sky);
  set_field(saucer, "trim", int64_t(colour_of(guest)));
  return saucer;
}
Instance& summon_ufo(const CellGuest& guest) {
  constexpr MonsterId has_no_row{29};
  switch (guest.kind) {
    case CellGuest::WithSlimes: return with_type(summon_saucer("SlimeUFO", guest), has_no_row);
    case CellGuest::Guarding: return with_type(summon_saucer("UFOProtector", guest), has_no_row);
    default: return with_type(summon_saucer("ZombieUFO", guest), MonsterId::ZombieUFO);
  }
}
Instance& summon_ghost(const CellGuest& guest) { return with_type(bring("Ghost", guest), MonsterId::Ghost); }
Instance& summon_gloom_ghost(const CellGuest& guest) {
  return with_type(bring("GloomGhost", guest), MonsterId::GloomGhost);
}

void summon_fireroom(int row) {
  // Only the row is given, so the column is drawn from 1 to 9 and x lies between 300 and 940.
  const Spot spot = spot_of({.row = row});
  Instance& trap = NamedKind("FireTrap").create(80 * spot.column + 220, row_ground(spot.row) - 32);
  set_field(trap, "row", int64_t(spot.row));
}

Enemy* shikaisen_pot_create(Enemy& carrier) { return give(carrier, "pot", MonsterId::Pot, 30, 37); }
Enemy* barrel_create(Enemy& carrier) { return give(carrier, "barrel", MonsterId::Barrel, -60, 0); }

void give_burden(Enemy& carrier) {
  if (carrier.type == MonsterId::ShikaisenZombie) shikaisen_pot_create(carrier);
  if (carrier.type == MonsterId::BarrelZombie) barrel_create(carrier);
}
