#pragma once
#include "combat/figure.h"
#include "combat/rows.h"
#include "runtime/random.h"

class Combatant;
class Humanoid;

// What several monsters can do, in any combination: a bow, hiding from light, calling others. It is listed with its
// numbers in the monster's row, and has its state in FIELDS like everybody else:
//   .abilities = {with<Haunting>({.hides = Haunting::Shielded}), with<Bow>({.pull = 13, .damage = 180})}
// A humanoid runs them in that order; whoever changes one asks for it: `ability<Bow>()`.
class Ability {
 public:
  virtual ~Ability() = default;
  virtual void create(Humanoid&) {}
  virtual void begin_step(Humanoid&) {}
  virtual void alarm_event(Humanoid&, int) {}
  virtual void touch(Humanoid&, Combatant&) {}  // somebody of the other side, in its row
  virtual void act(Humanoid&) {}                // in every frame but those of a pause, just before its own
  virtual void end_step(Humanoid&) {}           // the same, once it has moved
  virtual void destroy(Humanoid&) {}
  virtual bool stands(const Humanoid&) const { return false; }  // its legs rest
  virtual bool swing_arms(Humanoid&) { return false; }          // true: it has
  virtual void pose(const Humanoid&, Pose&) const {}
  virtual void draw(const Humanoid&) const {}                                                     // over the figure
  virtual bool draw_limb(const Humanoid&, const Limb&, const LimbPlace&) const { return false; }  // true: it has
  virtual void each_field(const FieldCallback&) {}
};

// The parent of an ability whose numbers are a `RowType`.
template <typename RowType>
class AbilityWith : public Ability {
 public:
  using Row = RowType;
  explicit AbilityWith(const Row& row) : row(row) {}

 protected:
  const Row& row;  // stands in the monster's row
};

struct NoRow {};  // of abilities that are the same for everybody

// A countdown of which nobody knows beforehand how long it is.
struct WaitRow {
  int from = 0, to = 0;  // frames
  double drawn() const { return random_whole(from, to); }
};

template <typename T>
AbilityMaker with(typename T::Row row = {}) {
  return [row = std::move(row)] { return std::make_unique<T>(row); };
}
