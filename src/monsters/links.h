#pragma once
#include "humanoid.h"

// Strengthens the oldest others of its side, wherever they are: the guarded don't fall at once, the healed get back
// some health. What a link does to them stands in combat/damage.cpp and enemy.cpp.
struct LinkRow {
  int most = 15;  // of them at a time
  enum Gift : char { Guards, Heals } gift = Guards;
  bool protected_by_them = false;                     // the more it has, the less harms it
  Colour mark = colour::white, pulse{200, 200, 255};  // on the ground
};

class Links : public AbilityWith<LinkRow> {
 public:
  int linked_number = 0;
  std::vector<Ref<Enemy>> linked_monsters;
  double pulse_front = 0, polygon_angle = 0;  // sparkles along the lines; how far the pentagons have turned

  using AbilityWith::AbilityWith;
  void each_field(const FieldCallback& visit) override {
    VISIT_FIELDS(visit, linked_number, linked_monsters, pulse_front, polygon_angle);
  }

  void begin_step(Humanoid& emperor) override;
  void act(Humanoid& emperor) override;
  void draw_on_ground(const Humanoid& emperor) const;
};
