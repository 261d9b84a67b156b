#pragma once
#include "combat/puppet.h"
#include "humanoid.h"

// Giants that smash whatever stands before them and throw whom they carry on their back once they are hurt. A
// new one is a row and a figure with their joints.
struct MutantRow {
  double throws_beyond = 480;  // from the view's left edge
  MonsterId carries = MonsterId::Imp;
};
struct MutantKind : MonsterKind {
  MutantRow mutant{};
};

class Mutant : public Humanoid {
 public:
  enum Action { None, Walk, Hammer, Throw, Death, Stand };

  Puppet puppet;
  int hammer_type = 0;  // hammer, stiff colleague, road sign: only seen
  bool has_imp = true, throwing_imp = false, hammered = false, holds_hammer = true;
  double imp_height = 0;  // how far it has ducked into the basket
  double y_offset = 0;
  double hammer_x = 0, hammer_y = 0, hammer_yspeed = 0,
         hammer_angle = 0;  // of the fallen weapon, from the giant's feet
  FIELDS(Humanoid, puppet, hammer_type, has_imp, throwing_imp, hammered, holds_hammer, imp_height, y_offset, hammer_x,
         hammer_y, hammer_yspeed, hammer_angle)

  void create() override;
  void draw() override;

 protected:
  void act() override;
  void swing_legs() override {}
  void swing_arms() override {}
  bool hides_below_ground() const override { return true; }
  Pose pose() const override;
  void draw_own_limb(const Limb& limb, const LimbPlace& place) const override;
  void throw_imp();

 private:
  bool sees_target() const;
  void choose_action();
  void play_action();
  void strike_blow();
  void smash(Combatant& target);
  void wade();
  void drop_weapon();
  LimbPlace place_of(Sprite sprite) const;
};
