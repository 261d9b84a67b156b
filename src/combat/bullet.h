#pragma once
#include <vector>

#include "combatant.h"

inline constexpr Colour frosty_blue{120, 180, 255};  // of what freezes

// Whatever is shot. It flies by xspeed, zspeed and yspeed (height) and never decides a hit: the fighter that it touches
// does (hits.cpp), then calls `strike`.
//
// A child's step begins with: Bullet::step(); if (pausing) return;
// Firing: bullet_create in factories.h, then whatever else it needs (owner, scales, can_strike).
class Bullet : public FieldObject {
 public:
  double damage = 0;
  DamageType damage_type = DamageType::Plain;
  int party = 0, row = 0;
  Ref<Combatant> owner;  // never hit by it

  // Who is hit how often
  bool infinite_pierce = false, keeps_striking = false, explosive = false;
  int pierce_times = 0;  // strikes so many in all, one at least
  std::vector<Ref<Combatant>> already_hit;
  bool can_strike = false, rebounded = false;  // strikes at all; has bounced off something

  bool freezing = false, energized = false, shining = false;
  enum Fire { NoFire, Burning, Cursed, Blue };
  int fire_type = NoFire;
  bool directional = true, passes_edges = false;  // passes_edges: neither the lanes' edge nor the view's ends it
  double y_offset = 0;
  double basic_xscale = 1, basic_yscale = 1;
  bool weightless = true, above_water = false, in_water = false;
  double fall_speed = 0;
  bool row_changing = false;
  int row_changing_direction = 0;  // -1 up, any other down
  double row_changing_z = 0;
  double life_left = 0;  // frames, also while time stands still; 0: no limit
  double reflect = 1;    // -1: thrown back in the next step
  GroundShadow shadow;

  FIELDS(FieldObject, damage, damage_type, party, row, owner, infinite_pierce, keeps_striking, explosive, pierce_times,
         already_hit, can_strike, rebounded, freezing, energized, shining, fire_type, directional, passes_edges,
         y_offset, basic_xscale, basic_yscale, weightless, above_water, in_water, fall_speed, row_changing,
         row_changing_direction, row_changing_z, life_left, reflect, shadow)

  enum BulletAlarm { End = 0 };  // removes it: volleys set it

  void create() override;
  void alarm_event(int) override { remove(); }
  void step() override;
  void pre_draw() override;
  void room_end() override { remove(); }

  // A hit, from the first question to the last. Most kinds override `hit` or nothing.
  virtual bool may_hit(const Combatant&) const { return true; }
  virtual void strike(Combatant& target);  // `hit`, then the target's harm unless it is explosive
  virtual void hit(Combatant& target);     // its effect before any damage; here: the discharge when energized
  virtual void use_up(Combatant& target);  // removes it unless it pierces
  virtual void reach_lane_edge() { remove(); }
  virtual bool comes_home(Machine&) { return false; }  // to the machine that fired it: true, and it flies out again
  virtual void pass_fire(bool) {}                      // of its side, cursed or not; in every frame of the touch
  virtual void pass_any_fire() {}                      // of either side and in any row
  virtual void pass_coil() {}                          // of its side, that charges what passes
  bool pierces() const { return infinite_pierce || keeps_striking || pierce_times > 0; }
  bool in_chasm() const;  // beside the flying ship's deck, where it shrinks away

  void turn_into_row(int way);                                      // that beside its own: -1 up, 1 down
  void discharge(double damage, DamageType type, double halt = 0);  // all of the other side within 30 pixels in its row
  const BulletRow& row_of_kind() const { return static_cast<const BulletKind&>(kind()).row; }
  Particles& particles();

 private:
  void keep_to_lanes();
  void fall();
  void change_row();
  void sink_into_chasm();
  bool out_of_view() const;
  Particles particles_;
};
