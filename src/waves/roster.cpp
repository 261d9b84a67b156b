#include "roster.h"

#include <algorithm>

bool RosterController::sends_any(const MonsterFlags& flags) const {
  return std::ranges::any_of(flags, [this](int type) { return roster_[type]; });
}

void RosterController::set_roster(const MonsterFlags& flags, bool sent) {
  for (const int type : flags) roster_[type] = sent;
}

void RosterController::each_field(const FieldCallback& visit) {
  EnemyController::each_field(visit);
#define FLAG_FIELD(type, name) visit(Field(#name, roster_[type]));
  MONSTER_FLAGS(FLAG_FIELD)
#undef FLAG_FIELD
}
