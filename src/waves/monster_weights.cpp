/*
 * Looks up a monster's weight, where an endless weight of zero means the ordinary one.
 */
#include "combat/monster_table.h"
#include "wave_table.h"

double enemy_get_weight(MonsterId type, bool endless) {
  const MonsterType* monster = monster_type(type);
  if (!monster) return MonsterType().weight;
  return endless && monster->endless_weight ? monster->endless_weight : monster->weight;
}
