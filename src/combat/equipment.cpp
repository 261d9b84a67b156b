// What tells monsters of one kind apart by their type: armour, flags and what they carry before them.
#include "armour.h"
#include "core/progress.h"
#include "games.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "soild_enemy.h"

namespace {

struct Equipment {
  std::vector<int> types;
  int armour = 0;             // armour_table
  double health = 0;
  double hero_health = 0;     // of the armour, on the level of heroes; 0: the same
  int flag = 0;               // 1 a flag, 2 a rally flag. Their bearers don't mind the cold.
  double speed = 0;           // 0: as its kind
  double damage = 1, hp = 0;
  KindName shield{};
  double shield_x = 0, shield_height = 0;
};

const Equipment equipment_table[] = {
    {{2, 208, 213, 246, 286}, 1, 370},
    {{203}, 1, 150},
    {{3, 209, 214, 216, 248, 287}, 2, 1110},
    {{8}, 1, 500},
    {{97}, 2, 3000},
    {{4, 289}, 2, 1110, 0, 1, -1.453333, 2, 300},
    {{259}, 2, 1110, 0, 1, -1.8, 1.5, 300},
    {{256, 288}, 2, 1110, 0, 2, -2.1, 5, 600},
    {{260}, 2, 800, 0, 2, -2.1, 3, 600},
    {{210, 215}, 2, 1110, 0, 1, -1.453333, 1.5, 600},
    {{257}, 2, 1110, 0, 2, -2.1, 3, 600},
    {{223}, 2, 600, 0, 1, -1.3, 1.5},
    {{258}, 2, 1110, 0, 2, -1.8, 3},
    {{15}, 4, 400, 8000},
    {{219}, 4, 400, 8000, 0, 0, 1, 1000},
    {{126}, 8, 1500},
    {{200}, 8, 100},
    {{16, 222}, 5, 340},
    {{24}, 6, 50},
    {{22, 98}, 4, 1110, 4000, 0, 0, 1, 0, "ReflectionBarrier", -10},
    {{211}, 4, 1110, 4000, 0, 0, 1, 0, "ReflectionBarrier", -18},
    {{20}, 7, 400, 0, 0, 0, 1, 0, "SkeletonWarriorShield", -32},
    {{23}, 0, 0, 0, 0, 0, 1, 0, "CoffinBarrier", -10},
    {{267}, 9, 600},
    {{107}, 9, 600, 0, 0, 0, 1, 0, "NetherWarriorShield", -32},
    {{108, 227}, 9, 300},
    {{205}, 9, 150},
    {{204}, 10, 400},
    {{109}, 10, 800, 6000, 0, 0, 1, 0, "LeaderShield", -32, 40},
    {{135}, 0, 0, 0, 0, 0, 1, 300},
    {{136}, 0, 0, 0, 0, 0, 1, 700},
};

const Equipment* equipment_of(int type) {
  static const std::vector<const Equipment*> by_type = [] {
    std::vector<const Equipment*> list(300);
    for (const Equipment& row : equipment_table)
      for (int type : row.types) list[static_cast<size_t>(type)] = &row;
    return list;
  }();
  return type > 0 && static_cast<size_t>(type) < by_type.size() ? by_type[static_cast<size_t>(type)] : nullptr;
}

Combatant* make_shield(Enemy& bearer, const Equipment& what) {
  auto* shield = static_cast<Combatant*>(
      NamedKind(what.shield).create(bearer.x + what.shield_x, bearer.y, bearer.depth - 1));
  if (!shield) return nullptr;
  shield->party = shield->original_party = bearer.party;
  if (auto* carried = dynamic_cast<Carried*>(shield)) carried->owner = bearer;
  shield->position_init(bearer.z, what.shield_height ? what.shield_height : bearer.height);
  return shield;
}

}  // namespace

void Enemy::wear_equipment() {
  equipped = true;
  const int difficulty = situation().difficulty;
  if (const Equipment* what = equipment_of(type)) {
    const bool heroes = what->hero_health && global::level == 0.03_lv;
    armor_type = what->armour;
    armor_health = heroes ? what->hero_health : what->health;
    flag = what->flag;
    if (what->flag) {
      cold_resistance = true;
      invisible = false;
    }
    if (what->speed) basic_xspeed = what->speed;
    basicDamage *= what->damage;
    if (what->hp) HP = maxHP = what->hp;
    if (what->shield) (type == 23 ? coffin_barrier : reflection_barrier) = make_shield(*this, *what);
  }
  constexpr int mummy = 8, imp = 64, satori_skeleton = 219, middle_slime = 135, big_slime = 136;
  if (type == mummy && difficulty == 3) armor_type = 2, armor_health = 1110;
  if (type == satori_skeleton) fire_resistance = true;
  if (type == middle_slime) size_type = 2;
  if (type == big_slime) size_type = 3;
  if (type == imp && player_sends_monsters()) {
    basic_xspeed = -1.8;
    basicDamage *= 2;
    HP = maxHP = 150;
  }
  if (difficulty == 0 && !on_players_side()) armor_health /= 2;
  armor_texture = armor_get_texture(armor_type);
}
