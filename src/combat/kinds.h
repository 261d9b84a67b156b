#pragma once
#include "rows.h"

// The parents of everything that fights. Their children stand in machinery/, projectiles/, monsters/ and bosses/.
namespace kind {
extern const Kind Object;          // every fighter: combatant.h
extern const MachineKind Machine;  // machines: machine.h
extern const MonsterKind Enemy;    // monsters: enemy.h
extern const Kind
    StationaryEnemy;         // what stands for the monsters without walking, coffins and shields: stationary_enemy.h
extern const BossKind Boss;  // boss.h
extern const Kind Cart;      // the last defence of a row: cart.h
extern const BulletKind Bullet;     // whatever is shot: bullet.h
extern const Kind Building;         // decoration
extern const Kind ZombieCap, Flag;  // armour that has fallen off: factories.h
}  // namespace kind
