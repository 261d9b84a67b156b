#pragma once
#include "combatant.h"

// The parent of the bosses, who stand in bosses/. Health, material and the like come from their rows. Never frozen or
// stunned. At 0 health it is `dead`, its mode is `Fallen`, and it touches nothing any more; one with several lives
// answers `dies_now` itself.
class Boss : public Combatant {
 public:
  bool debuted = false;  // has made his entrance, and shows his bar
  enum Life { First, GetsUp, Second };
  int revive = First;  // some get up again
  bool awake = false;  // a beaten one joins the talk
  FIELDS(Combatant, debuted, revive, awake)

  void create() override;
  void step() override;
  void touch(Instance& other) override;
  void end_step() override;
  void pre_draw() override;
  bool at_height_of(const Bullet& bullet) const override;

  std::array<double, 4> tint() const { return {hurt_alpha, 0, cold_alpha, charm_alpha}; }  // for shdrEnemy
  const BossRow& row_of_kind() const { return static_cast<const BossKind&>(kind()).row; }
  BossValues values_here() const;  // of its row, on this level and difficulty

 protected:
  virtual void draw_body(double at_x, double at_y) const;  // nothing but himself, and elsewhere than he is

 private:
  void stand_in_limelight() const;
};
