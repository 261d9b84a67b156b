#pragma once
#include "core/monster_id.h"
#include "humanoid.h"

// Calls others onto the field, as a rule out of the ground: it waits, stands still to cast where it has to, and waits
// again.
struct CalledRow {
  MonsterId type;
  int one_in = 1;                 // comes one time in so many,
  bool always_on_hardest = true;  // but there each time
};
struct CallRow {
  WaitRow first{}, then{};           // no first: as then
  LastMatch<WaitRow> first_there{};  // on some levels
  double cast = 0, rest = 0;         // frames of standing before the others appear, and after
  std::vector<CalledRow> called{};   // in this order, each in all rows
  enum Rows : char { Own, Near, FurtherOnHardest } rows = Own;
  double ahead = 60;  // pixels to its left, on either side
  double height = -160;
  bool in_time_stop = false;  // goes on while time stands still
  SoundSet spell{};           // two of them are heard as the others appear
};

void call_up(const Humanoid& caller, const CallRow& row);  // at once
// One beside it, so many rows further down; into its own row at the edge of the field. nullptr for what is no type.
Enemy* call_beside(const Enemy& caller, MonsterId type, int rows_down);

class Calls : public AbilityWith<CallRow> {
 public:
  double summon_timer = unset;  // frames to the next time; below 0 after it

  using AbilityWith::AbilityWith;
  void each_field(const FieldCallback& visit) override { VISIT_FIELDS(visit, summon_timer); }

  void act(Humanoid& caller) override;
  bool stands(const Humanoid&) const override { return casts(); }
  bool swing_arms(Humanoid& caller) override;

 private:
  static constexpr double unset = -1e9;
  bool casts() const { return row.cast > 0 && summon_timer <= row.cast && summon_timer != unset; }
};
