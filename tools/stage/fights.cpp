/*
 * Puts monsters, machines and bullets into the game for a script and deals damage to them. The
 * functions that make one thing store its id in script.context.it, so that the next expression or
 * hurt() can speak of it as `it`. Names from the script are turned into kinds or monster ids
 * first, and a wrong one throws before anything is made. join_in() draws its fighters at random
 * and hands them to the same functions.
 */
#include "fights.h"

#include <array>
#include <stdexcept>
#include <utility>

#include "combat/factories.h"
#include "combat/monster_table.h"
#include "level/level_main.h"
#include "runtime/random.h"
#include "runtime/world.h"
#include "waves/cell_guests.h"

namespace fights {

static const Kind& child_of(const Kind& parent, const std::string& name) {
  // An unknown name and a kind of the wrong family end in the same error, so a bullet's name can't
  // get to the factory for machines.
  const Kind* kind = kind_find(name);
  if (!kind || !kind->descends_from(parent)) throw std::runtime_error(name + " is no " + parent.name);
  return *kind;
}

// Its own name, as the compiler tells it, ends with that of the monster: "[with MonsterId id = MonsterId::Imp]".
template <MonsterId id>
static const char* signature() {
  return __PRETTY_FUNCTION__;
}
template <int... ids>
static auto signatures(std::integer_sequence<int, ids...>) {
  // The pack unfolds in order, so entry n belongs to MonsterId{n}. monster_called() relies on this
  // when it uses the id as index.
  return std::array{signature<MonsterId{ids}>()...};
}

MonsterId monster_called(const std::string& name) {
  // Built once, at the first call. The ids in monster_table must stay below 500, or at() throws.
  static const auto known = signatures(std::make_integer_sequence<int, 500>());
  // The "::" before the name makes the match exact: "Imp" doesn't fit an id that merely ends in
  // "Imp".
  for (const MonsterType& type : monster_table)
    if (std::string_view(known.at(static_cast<size_t>(type.id))).ends_with("::" + name + "]")) return type.id;
  throw std::runtime_error("no monster is called " + name);
}

void make_monster(Script& script, MonsterId type, int row, double x, int side) {
  script.begin();  // or a player's file in the present folder would note whom he has met
  Enemy& monster = *enemy_create(x, row_ground(row), type, side);
  script.context.it = monster.id();
  give_burden(monster);
}

void make_all_machines(Script& script) {
  int cell = 0;
  for (const Kind* kind : all_kinds()) {
    if (!kind->descends_from(kind::Machine)) continue;
    // Fills a row of nine before the next: cell 0 is row 1, column 1, and cell 9 is row 2, column
    // 1. Cell 45 gives 45 / 9 % 5 = 0 and starts again in row 1.
    make_machine(script, kind->name, 1 + cell / 9 % 5, 1 + cell % 9);
    ++cell;
  }
}

void make_machine(Script& script, const std::string& kind, int row, int column) {
  // Columns are 80 apart: column 1 is at x = 300, column 9 at 940.
  script.context.it = machine_create(80 * column + 220, row_ground(row), child_of(kind::Machine, kind)).id();
}

void shoot(Script& script, const std::string& kind, int row, double x, double xspeed, double damage, int side) {
  constexpr double breast = 32;
  Bullet& bullet = bullet_create(x, row_ground(row), breast, child_of(kind::Bullet, kind), damage, xspeed, 0, 0, side);
  bullet.can_strike = true;
  script.context.it = bullet.id();
}

template <typename Parent>
static const Kind& any_child_of(const Parent& parent) {
  std::vector<const Kind*> kinds;
  // A kind without a make function can't be created, so it isn't drawn.
  for (const Kind* kind : all_kinds())
    if (kind->make && kind->descends_from(parent)) kinds.push_back(kind);
  return *one_of(kinds);
}

// But for those who walk on in a pause.
static MonsterId any_monster() {
  const MonsterType& type = one_of(monster_table);
  const Kind* kind = enemy_get_object(type.id);
  // Draws again until a monster fits; a type without a kind is passed over, too.
  return kind && !has_trait(*kind, Trait::GoesOnInPause) ? type.id : any_monster();
}

void join_in(Script& script, int fighters) {
  if (!level_main()) throw std::runtime_error("no level is being played");
  for (; fighters > 0; --fighters) {
    const int row = random_whole(1, level_main()->row_count), side = random_whole(0, 1);
    const double x = random_range(300, 1020);
    // 2 and 3 both fall to the default and give a monster.
    switch (random_whole(0, 3)) {
      case 0: {
        const int column = random_whole(1, 9);
        make_machine(script, any_child_of(kind::Machine).name, row, column);
        break;
      }
      case 1: shoot(script, any_child_of(kind::Bullet).name, row, x, side ? -8 : 8, 20, side); break;
      default: make_monster(script, any_monster(), row, x, side);
    }
  }
}

void hurt(Script& script, const std::string& whom, double damage, int reason, int type, bool past_armour) {
  Instance& victim = find_one(whom, script.context);
  // Must come before the cast, which checks nothing itself: it relies on whatever descends from
  // kind::Object being a Combatant.
  if (!victim.is(kind::Object)) throw std::runtime_error(whom + " doesn't fight");
  static_cast<Combatant&>(victim).take_damage(damage, static_cast<DeathReason>(reason), static_cast<DamageType>(type),
                                              past_armour ? Combatant::Body : Combatant::ArmourFirst);
}

}  // namespace fights
