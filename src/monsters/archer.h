#pragma once
#include "humanoid.h"

// Whoever shoots with a bow: stands as soon as somebody is in its row, draws, looses and draws again. A new archer is a
// row and a figure with `sprBowTexture` and `sprArrow` among its limbs.
struct BowRow {
  double pull = 15;   // each frame draws it by this part of what is left
  double speed = 14;  // of the arrow, pixels a frame
  double slack = 1;   // how fast the string comes back after a shot
};
struct ArcherKind : MonsterKind {
  BowRow bow{};
};

// The last one ahead of it in its row that an arrow would hit; nullptr: none, or it has only just come in.
Combatant* target_ahead(const Enemy& shooter);

class Archer : public Humanoid {
 public:
  double bow_warp = 0;    // 0 slack, 10 drawn
  bool shooting = false;  // from the shot until the bow is slack again

  FIELDS(Humanoid, bow_warp, shooting)

 protected:
  const BowRow& bow() const { return static_cast<const ArcherKind&>(kind()).bow; }
  virtual void pull() { bow_warp += (10 - bow_warp) / bow().pull * damageModifier; }
  virtual double slack() const { return bow().slack; }
  virtual const Kind& arrow() const;
  virtual void prepare(Bullet&) {}  // what is special about its arrows
  void act() override;
  void swing_arms() override;
  void draw_own_limb(const Limb& limb, const LimbPlace& place) const override;

 private:
  void loose();
  void draw_bow(const LimbPlace& hand) const;
};
