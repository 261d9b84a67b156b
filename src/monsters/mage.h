#pragma once
#include "humanoid.h"
#include "volleys.h"

// Skeletons who cast with a swing of their arms as soon as somebody is ahead, and stand meanwhile. A child says how
// fast they swing and what leaves their hands.
class Mage : public Humanoid {
 public:
  void draw() override;

 protected:
  void act() override;
  void swing_arms() override;
  virtual Combatant* find_target() const;
  virtual bool casts() const { return mode == Attacking; }
  virtual double pace() const = 0;                      // of the swing: radians a frame
  virtual double swing() const { return usual_swing; }  // radians from one spell to the next
  virtual void cast() = 0;
  virtual Colour light() const { return colour::black; }  // in its hands

  void throw_magic(const Kind& magic, double damage, double speed, int count = 1) {
    ::throw_magic({*this}, magic, damage, speed, count);
  }
};

// The row of an ordinary one.
inline MonsterRow mage_row(double hp, const SoundSet& cries) {
  return {.hp = hp,
          .speed = -23.0 / 30,
          .material = Material::Bone,
          .non_melee = true,
          .fire_resistance = true,
          .cold_resistance = true,
          .cries = cries};
}
