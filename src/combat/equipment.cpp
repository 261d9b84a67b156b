// What tells monsters of one kind apart by their type: armour, flags and what they carry before them.
#include "armour.h"
#include "games.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "monster_table.h"
#include "stationary_enemy.h"

namespace {

// The shield joins its bearer's side, or it would count as a foe of the one who carries it. A
// shield_height of 0 means the bearer's own height. The bearer remembers it in one of two links,
// depending on whether it is a coffin lid.
void make_shield(Enemy& bearer, const Equipment& what) {
  auto& shield =
      static_cast<Combatant&>(NamedKind(what.shield).create(bearer.x + what.shield_x, bearer.y, bearer.depth - 1));
  shield.party = shield.original_party = bearer.party;
  if (auto* carried = dynamic_cast<Carried*>(&shield)) carried->owner = bearer;
  shield.position_init(bearer.z, what.shield_height ? what.shield_height : bearer.height);
  static const NamedKind coffin_lid("CoffinBarrier");
  (shield.is(coffin_lid.kind()) ? bearer.coffin_barrier : bearer.reflection_barrier) = shield;
}

}  // namespace

void Enemy::wear_equipment() {
  equipped = true;
  const int difficulty = situation().difficulty;
  if (const MonsterType* row_here = monster_type(type)) {
    const Equipment& what = row_here->wears;
    const bool heroes = what.hero_health && heroes_come();
    const bool hardest = what.hardest_armour && difficulty == difficulty::hardest;
    armour_type = hardest ? what.hardest_armour : what.armour;
    // The hardest difficulty wins over heroes, and heroes over the usual health. Heroes wear the
    // usual armour with other health.
    armour_health = hardest ? what.hardest_health : heroes ? what.hero_health : what.health;
    flag = what.flag;
    if (what.flag) {
      cold_resistance = true;
      invisible = false;
    }
    if (what.speed) basic_xspeed = what.speed;
    basic_damage *= what.damage;
    // Replaces what create took from the row, including a separate starting hp.
    if (what.hp) hp = max_hp = what.hp;
    if (what.slime_size) slime_size = what.slime_size;
    if (what.shield) make_shield(*this, what);
  }
  // Easy halves the armour of the player's foes only, 100 to 50. The side is already settled,
  // since this runs in the first step.
  if (difficulty == difficulty::easy && !on_players_side()) armour_health /= 2;
  armour_material = armour_material_of(armour_type);
}
