#pragma once
#include "humanoid.h"

// Carries a bomb that goes off by itself. Once the fuse burns, no cold holds its bearer any more; whoever dies before
// the end takes nobody with him.
struct FuseRow {
  double burns = 30;  // frames until the blast
  double radius = 120, damage = 1800;
  double reach = 0;                 // lit by whoever is so near ahead, and put out by cold; 0: lit in its own time
  double weak = 0, near_house = 0;  // lit at once with less health, and nearer to the house it is after
  double field_edge = 1e9;          // further out the time doesn't run
  bool steels = true;               // no blow hurts its bearer then; lit early, he stands still
  bool nuclear = false;
};

class Fuse : public AbilityWith<FuseRow> {
 public:
  double ignition_timer = 1;       // frames until it is lit
  double blast_timer = row.burns;  // and until the blast
  bool fuse_lit = false;           // it burns
  bool bomb = true;                // not put out
  double bomb_scale = 1;           // the bomb swells in the end

  using AbilityWith::AbilityWith;
  void each_field(const FieldCallback& visit) override {
    VISIT_FIELDS(visit, ignition_timer, blast_timer, fuse_lit, bomb, bomb_scale);
  }

  void create(Humanoid& bearer) override;
  void act(Humanoid& bearer) override;
  bool stands(const Humanoid&) const override { return steeled(); }
  void pose(const Humanoid&, Pose& pose) const override { pose.variant = ignition_timer <= 0; }
  bool draw_limb(const Humanoid& bearer, const Limb& limb, const LimbPlace& place) const override;

 private:
  bool steeled() const { return row.steels && ignition_timer == 0; }
  void look_ahead(Humanoid& bearer);
  void burn(Humanoid& bearer);
  void blow_up(Humanoid& bearer) const;
};
