#pragma once
#include "combat/bullet.h"
#include "humanoid.h"
#include "runtime/world.h"

// Shots of the other side that come near vanish without harm, also when it lies dead. High ones pass over it.
struct SwallowRow {
  const Kind* what = &kind::Bullet;
  double reach = 32;  // pixels, before it and behind
};

class Swallows : public AbilityWith<SwallowRow> {
 public:
  using AbilityWith::AbilityWith;
  void act(Humanoid& swallower) override {
    constexpr double mouth = 64;
    const Box body = swallower.box();
    world().each<Bullet>(*row.what, [&](Bullet& shot) {
      if (shot.party == swallower.party || shot.row != swallower.row) return;
      const bool near = std::abs(shot.x - swallower.x) < row.reach || body.touches(shot.box());
      if (near && shot.total_height >= swallower.total_height && shot.total_height < swallower.total_height + mouth)
        shot.remove();
    });
  }
};
