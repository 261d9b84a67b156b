/*
 * Asks and switches who belongs to the roster, and exposes each type's switch as a field bearing
 * the type's name.
 */
#include "roster.h"

#include <algorithm>

bool RosterController::sends_any(const MonsterIds& types) const {
  return std::ranges::any_of(types, [this](MonsterId type) { return sends(type); });
}

// Types must not exceed EnemyTypeCount, which sizes the array.
void RosterController::set_roster(const MonsterIds& types, bool sent) {
  for (const MonsterId type : types) roster_[static_cast<size_t>(type)] = sent;
}

void RosterController::each_field(const FieldCallback& visit) {
  EnemyController::each_field(visit);
#define SWITCH_OF(type) visit(Field(#type, roster_[static_cast<size_t>(MonsterId::type)]));
  WAVE_MONSTERS(SWITCH_OF)
#undef SWITCH_OF
}
