#pragma once
#include "combat/bullet.h"
#include "humanoid.h"

// Shoots along its row: draws the bow as soon as somebody is ahead, looses and draws again. The figure of an archer has
// `sprBowTexture` and `sprArrow` among its own limbs.
struct ArrowRow {
  const Kind* kind = nullptr;  // none: a plain arrow
  double damage = 100;
  int fire_type = Bullet::NoFire;
};
struct BowRow {
  double pull = 15;   // each frame draws it by this part of what is left
  double speed = 14;  // of the arrow, pixels a frame
  double slack = 1;   // how fast the string comes back after a shot
  ArrowRow arrow{};
  double nervous = 0;                         // below this health the string comes back the faster, the less is left
  ArrowRow last_arrows{.damage = 0};          // then; no damage: the same
  double furthest = 940;                      // it doesn't shoot from further out
  bool stands = true;                         // while somebody is ahead; otherwise it walks on
  std::vector<LevelRow<BowRow>> elsewhere{};  // another bow on some levels; the last one counts
  std::vector<BowRow> others{};               // of the archer's second sort, its third ...
};

class Bow : public AbilityWith<BowRow> {
 public:
  double bow_warp = 0;    // 0 slack, 10 drawn
  bool shooting = false;  // from the shot until the bow is slack again

  using AbilityWith::AbilityWith;
  void each_field(const FieldCallback& visit) override { VISIT_FIELDS(visit, bow_warp, shooting); }

  void act(Humanoid& archer) override;
  bool swing_arms(Humanoid& archer) override { return archer.mode != Enemy::OnShow && archer.mode != Enemy::Walking; }
  bool draw_limb(const Humanoid& archer, const Limb& limb, const LimbPlace& place) const override;

 private:
  const BowRow& bow_of(const Humanoid& archer) const;
  void loose(Humanoid& archer, const BowRow& bow);
  void draw_bow(const Humanoid& archer, const LimbPlace& hand) const;
};
