#pragma once
#include "core/easing.h"
#include "core/layers.h"
#include "level/field/position.h"
#include "runtime/numbers.h"
#include "runtime/random.h"

// A lump of the hill. Twelve of them lie over all rows while he changes places. He tells them where to go; whoever
// of the other side is near takes harm, and machines that they lie on twice as much.
class GiantCarcass : public FieldObject {
 public:
  int party = 0, row = 0;
  int order = 0;                                                      // its place among the twelve
  double original_x = 0, original_z = 0, target_x = 0, target_z = 0;  // of its way
  double frame = 0, frames = 0;  // how long it is under way, and how long that takes
  Easing easing = Easing::Linear;
  FIELDS(FieldObject, party, row, order, original_x, original_z, target_x, target_z, frame, frames, easing)

  void glide(double to_x, double to_z, double in_frames, Easing by);
  void place();
  bool same_place(const GiantCarcass& other) const { return equal(x, other.x) && equal(z, other.z); }

  void create() override;
  void step() override;
  void touch(Instance& other) override;
  void pre_draw() override;
  void draw() override;

 private:
  bool lies_with_others() const;
  void draw_what_joins_them() const;

  double pulse_ = random_looks().real(0, 2 * std::numbers::pi), joining_ = 1;  // only seen
};

namespace kind {
extern const Kind GiantCarcass;
}

// A blow of his leaves a crack, and dust that flies as far as it reaches.
void crack_ground(double x, double z, double direction, double half_angle, double reach);
