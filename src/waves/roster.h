#pragma once
#include <algorithm>
#include <array>
#include <vector>

#include "core/wave_monsters.h"
#include "level/enemy_controller.h"

// The highest type that waves can send; the lowest is 1.
#define NUMBER_OF(type) static_cast<int>(MonsterId::type),
inline constexpr int EnemyTypeCount = std::max({WAVE_MONSTERS(NUMBER_OF)});
#undef NUMBER_OF

// The part of the wave controller that knows who belongs to the level now.
class RosterController : public EnemyController {
 public:
  bool sends(MonsterId type) const override {
    const auto number = static_cast<size_t>(type);
    return number < roster_.size() && roster_[number];
  }
  bool sends_any(const MonsterIds& types) const;
  void set_roster(const MonsterIds& types, bool sent);
  void clear_roster() { roster_ = {}; }
  void each_field(const FieldCallback& visit) override;

 private:
  std::array<bool, EnemyTypeCount + 1> roster_{};
};
