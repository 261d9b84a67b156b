#pragma once
#include "combat/enemy.h"
#include "combat/figure.h"
#include "riser.h"

class Bullet;

// The body that most monsters share: limbs that swing in a walk, idle or bite, a cry now and then, a boat or a swim
// over water, a fall when it dies. A new one is a row and a figure:
//   const MonsterKind kind::Mummy{{"Mummy", &kind::Enemy, make<Humanoid>, {.sprite = sprMummy}},
//                                 {.hp = 300, .speed = -2.0 / 3, .texture = Material::Flesh, .swims = true}};
// with its limbs in assets/figures.tsv. A child overrides what differs.
class Humanoid : public Enemy {
 public:
  double leg_angle = 0, leg_a = 0, hand_angle = 0, hand_a = 0;  // degrees, and how far the swing has come
  double cry_timer = 150;
  int haveHEAD = 0;           // 1: its own is one of those that crawl about
  double music_position = 0;  // on the rhythm stage: the frame of the song at which it is at the line

  FIELDS(Enemy, leg_angle, leg_a, hand_angle, hand_a, cry_timer, haveHEAD, music_position)

  void create() override;
  void step() override;
  void draw() override;
  void clean_up() override { riser_.fall_silent(); }

 protected:
  virtual void act() {}  // its own rules, in every frame but those of a pause
  virtual void swing_legs();
  virtual void swing_arms();                                 // the near and the far arm alike
  virtual bool walks() const { return mode == 1 && !dead; }  // moves its legs
  virtual bool strides_far() const { return row_of_kind().runs; }
  virtual Sprite death_picture() const { return row_of_kind().death; }
  virtual bool hides_below_ground() const { return has(Trait::ClimbsOut); }  // what is under the ground or water line
  virtual const Figure* figure() const;
  virtual Pose pose() const;
  // Fires the way it faces, from its breast.
  Bullet& shoot(const Kind& projectile, double damage, double speed, double from_height = 53);
  void burn_around(double damage, double radius = 90);                // all of the other side, and black smoke
  virtual void draw_own_limb(const Limb&, const LimbPlace&) const {}  // those marked `own` in figures.tsv

 private:
  void dance();
  void cry();
  void die_slowly();
  void collapse(Sprite death);
  void draw_figure_of(const Pose& pose) const;
  void hold_shield();

  Riser riser_;
};
