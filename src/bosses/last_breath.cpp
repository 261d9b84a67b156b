/*
 * Fells monsters by emptying their hp and noting an ordinary death, for both sides or for just
 * one.
 */
#include "last_breath.h"

#include "combat/enemy.h"
#include "runtime/world.h"

static void fall(Enemy& monster) {
  monster.hp = 0;
  monster.death_reason = DeathReason::Ordinary;
}

void kill_monsters() { world().each<Enemy>(kind::Enemy, fall); }

void kill_monsters(int side) {
  world().each<Enemy>(kind::Enemy, [side](Enemy& monster) {
    if (monster.party == side) fall(monster);
  });
}
