#pragma once
#include "advice.h"
#include "bounce.h"
#include "pieces.h"

// Copies of the pieces, as far as the player has seen them change. Scenes move them and lower their numbers; whenever
// none is left, they take everything over from their piece. The player looks at them and clicks on them.

class ChessImage : public Instance {
 public:
  Ref<Chess> original;
  int type = 0, side = 0;
  int attack = 0, base_attack = 0, current_health = 0, max_health = 0;
  double z = 0, origin_x = 0, origin_z = 0;  // where it stands, where it belongs
  bool arrived = false;
  bool dead = false;
  int dead_timer = 15;
  bool attacking = false;
  double acting_scale = 1, arrival_scale = 1;
  bool cannot_act = true, hovered = false, is_target = false;
  ChessAdvice unable_advice = ChessAdvice::Allowed;
  Bounce attack_bounce, health_bounce;
  double glow_phase = 0;  // swells round whoever may act

  FIELDS(Instance, original, type, side, attack, base_attack, current_health, max_health, z, origin_x, origin_z,
         arrived, dead, dead_timer, attacking, acting_scale, arrival_scale, cannot_act, hovered, is_target,
         unable_advice, attack_bounce, health_bounce, glow_phase)

  void step() override;
  void pressed(MouseButton button) override;
  Pointer pointer_on_it() const override;

  virtual void synchronise();  // takes over what the rules say
  void go_home(double speed);
  bool is_held() const;  // the player aims with it

 protected:
  virtual double resting_scale() const { return 1; }
  void draw_lights();
  void draw_numbers(double down) const;  // attack and health, on both sides below the middle

 private:
  void take_pose(double speed);
  void follow_pointing();
};

class FamiliarImage : public ChessImage {
 public:
  bool mirror_shield = false, stealth = false;
  int moon_phase = 0;
  double taunt_scale = -12, pounce_light_alpha = 0, stealth_angle = 0, mirror_light = 0;
  double income_light_scale = 0, moon_alpha = 0;
  FIELDS(ChessImage, mirror_shield, stealth, moon_phase, taunt_scale, pounce_light_alpha, stealth_angle, mirror_light,
         income_light_scale, moon_alpha)

  void step() override;
  void draw() override;
  void synchronise() override;
  void arrive();
  const ChessCardRow& card() const { return chess_card(type); }
  bool blast_pointed_at() const;  // the player aims with it, and the mouse is within reach of its blast

 protected:
  double resting_scale() const override { return 0.9; }

 private:
  void show_abilities(double speed);
  void break_up();
  void draw_blast_circle() const;
  void draw_overlay() const;
  void draw_effect_marks() const;
};

class HeroImage : public ChessImage {
 public:
  double crack_frame = 0;
  bool exploded = false;
  FIELDS(ChessImage, crack_frame, exploded)

  void step() override;
  void draw() override;

 private:
  void explode();
};

class HeroPowerImage : public Instance {
 public:
  Ref<HeroPower> original;
  int type = 0, side = 0;
  bool closed = false;
  double close_progress = 0;
  bool hovered = false, usable = false;
  FIELDS(Instance, original, type, side, closed, close_progress, hovered, usable)

  void step() override;
  void pressed(MouseButton button) override;
  void draw() override;
  Pointer pointer_on_it() const override { return usable ? Pointer::Hand : Pointer::Arrow; }
};

// The copy of a piece or of a power, also of one that is gone.
Instance* chess_image_of(InstanceId piece);
FamiliarImage& familiar_image_create(Familiar& familiar, int order);  // from its place in the hand
HeroImage& hero_image_create(Hero& hero);
HeroPowerImage& hero_power_image_create(HeroPower& power);
