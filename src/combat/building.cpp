#include "core/layers.h"
#include "kinds.h"

// A decoration of the field: all that it does is cast a shadow.
class Building : public Instance {
 public:
  void pre_draw() override { GroundShadow{.x = x + 16, .y = y + 32}.draw(); }
};
const Kind kind::Building{"Building", nullptr, make<::Building>};
