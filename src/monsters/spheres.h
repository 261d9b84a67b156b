#pragma once
#include "humanoid.h"

// Turns machines against their owner: every now and then it stops, raises its rod and sends a sphere out.
struct SphereRow {
  double first = 150, every = 300;  // frames of walking between two casts
  double every_when_weak = every;   // with 500 health or less
  LastMatch<double> every_there{};  // on some levels, however weak it is
  LevelSet levels{};                // elsewhere it doesn't cast
  Colour gem = colour::yellow;      // on its helmet, which shines while it casts
};

class Spheres : public AbilityWith<SphereRow> {
 public:
  double attack_timer = row.first;
  bool casting = false;
  Ref<Bullet> sphere;
  Ref<Combatant> aim_target;
  double light_range = 0;                  // of the gem on its helmet
  double aim_x = 0, aim_y = 0, aim_z = 0;  // where its victim stood; y: the height above the flat field

  using AbilityWith::AbilityWith;
  void each_field(const FieldCallback& visit) override {
    VISIT_FIELDS(visit, attack_timer, casting, sphere, aim_target, light_range, aim_x, aim_y, aim_z);
  }

  void act(Humanoid& caster) override;
  bool stands(const Humanoid&) const override { return casting; }
  bool swing_arms(Humanoid& caster) override;
  void draw(const Humanoid& caster) const override;

 private:
  void cast(Humanoid& caster);
  void send_sphere(Humanoid& caster);
};
