#include "roster.h"

#include <algorithm>

bool RosterController::sends_any(const MonsterFlags& flags) const {
  return std::ranges::any_of(flags, [this](MonsterId type) { return sends(type); });
}

void RosterController::set_roster(const MonsterFlags& flags, bool sent) {
  for (const MonsterId type : flags) roster_[static_cast<size_t>(type)] = sent;
}

void RosterController::each_field(const FieldCallback& visit) {
  EnemyController::each_field(visit);
#define FLAG_FIELD(type) visit(Field(#type, roster_[static_cast<size_t>(MonsterId::type)]));
  MONSTER_FLAGS(FLAG_FIELD)
#undef FLAG_FIELD
}
