#include "assets.h"
#include "combat/bullet.h"
#include "kinds.h"

// Rolls down a row over everything that stands in it.
class LargePoisonBall : public Bullet {
 public:
  void create() override {
    Bullet::create();
    constexpr double size = 4;
    image_xscale = image_yscale = size;
    shadow.xscale = shadow.yscale = 1.5;
    y_offset *= size;
  }
  void step() override {
    height = 0;  // or slopes and waves would swallow it
    Bullet::step();
  }
};

const BulletKind kind::PoisonBall{{"PoisonBall", &kind::Bullet, nullptr, {.sprite = sprPoisonBall}},
                                  {.damage = 45, .directional = false, .spin = -8}};
const BulletKind kind::LargePoisonBall{
    {"LargePoisonBall", &kind::Bullet, make<::LargePoisonBall>, {.sprite = sprPoisonBall}},
    {.damage = 450, .infinite_pierce = true, .directional = false, .spin = -4, .centred = true}};
