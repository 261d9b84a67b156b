#pragma once
#include <array>
#include <vector>

#include "core/monster_flags.h"
#include "level/enemy_controller.h"

inline constexpr int EnemyTypeCount = 298;  // types start from 1

// The part of the wave controller that knows who belongs to the level now.
class RosterController : public EnemyController {
 public:
  bool sends(MonsterId type) const override {
    const auto number = static_cast<size_t>(type);
    return number < roster_.size() && roster_[number];
  }
  bool sends_any(const MonsterFlags& flags) const;
  void set_roster(const MonsterFlags& flags, bool sent);
  void clear_roster() { roster_ = {}; }
  void each_field(const FieldCallback& visit) override;

 private:
  std::array<bool, EnemyTypeCount + 1> roster_{};
};
