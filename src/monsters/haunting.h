#pragma once
#include "humanoid.h"

// What shines on those who would rather stay in the dark, counted on the ground, whatever the height. Lantern carts
// always do.
struct LightsRow {
  bool machines = true, shots = true, flames = true;
};
bool is_lit(const FieldObject& who, const LightsRow& lights = {});

// One frame towards an opacity; its shadow is quicker.
void fade(Enemy& who, double to);

// Floats, and hides in the dark. Light and whatever stops it bring it back.
struct HauntingRow {
  enum Hides : char {
    Shielded,     // a tenth of every blow gets through
    Unseen,       // nobody aims at it
    Untouchable,  // nothing touches it either
  };
  Hides hides = Unseen;
  std::optional<LevelSet> untouchable{};  // there it is that, whatever it is elsewhere
  bool shuns_daylight = false;            // by day it never hides
  LightsRow lights{};
  struct Haste {
    double hidden = 1, seen = 2;  // how much faster it is
  } haste{};
  LevelSet hurries{.except = {1.06_lv, 14.09_lv}, .from_difficulty = difficulty::hardest};  // there
  bool floats = true;          // otherwise it walks, and doesn't fade
  double sinking = 64 / 15.0;  // pixels a frame, down to the ground
  bool sinks_seen = true;      // also while it is seen
  double first_alpha = 0.5;
};

class Haunting : public AbilityWith<HauntingRow> {
 public:
  bool hidden = false;

  using AbilityWith::AbilityWith;
  void each_field(const FieldCallback& visit) override { VISIT_FIELDS(visit, hidden); }

  void create(Humanoid& ghost) override {
    ghost.image_alpha = row.first_alpha;
    ghost.weightless = row.floats;  // from the start, or one that comes over water would drown
  }
  void act(Humanoid& ghost) override;

 private:
  void float_about(Humanoid& ghost) const;
  void hide(Humanoid& ghost) const;
};
