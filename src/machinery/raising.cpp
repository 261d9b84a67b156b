/*
 * Creates a monster in the tombstone's row at height -160, or does nothing more when enemy_create
 * gives none.
 */
#include "raising.h"

#include "combat/factories.h"

void raise_dead(const Machine& tombstone, MonsterId type, double health) {
  Enemy* dead = enemy_create(tombstone.x, tombstone.z, type, tombstone.party);
  if (!dead) return;
  dead->position_init(tombstone.z, -160);
  dead->row = tombstone.row;
  if (health) dead->hp = dead->max_hp = health;
}
