/*
 * Shots that need little or nothing beyond Bullet. Only NetherStar has a class here: pass_coil
 * sets energized, and hit reads it to decide whether to discharge. The others are rows of data
 * without a maker, told apart by sprite and by settings such as pierce, damage and life.
 */
#include "assets.h"
#include "combat/bullet.h"
#include "combat/bursts.h"
#include "core/particle_types.h"
#include "kinds.h"

// Can be charged by a coil on its way.
class NetherStar : public Bullet {
 public:
  void step() override {
    Bullet::step();
    // Done after Bullet::step, so that the depth goes by the z of this step.
    if (!pausing) depth = -z - 3;
  }
  void pass_coil() override { energized = true; }
  void hit(Combatant&) override {
    // Without a charge the hit adds nothing of its own.
    if (!energized) return;
    discharge(30, DamageType::Electric);
    particles().burst(around(x, y, 30), global::partStatic, 30);
  }
};

const BulletKind kind::NetherStar{{"NetherStar", &kind::Bullet, make<::NetherStar>, {.sprite = sprNetherStar}},
                                  {.directional = false, .spin = -10}};
const BulletKind kind::Spear{{"Spear", &kind::Bullet, nullptr, {.sprite = sprSpear}}, {.infinite_pierce = true}};
const BulletKind kind::CrossbowBolt{{"CrossbowBolt", &kind::Bullet, nullptr, {.sprite = sprCrossbowBolt}},
                                    {.infinite_pierce = true}};
const BulletKind kind::Danmaku{{"Danmaku", &kind::Bullet, nullptr, {.sprite = sprDanmaku}}, {.directional = false}};
const BulletKind kind::Needle{{"Needle", &kind::Bullet, nullptr, {.sprite = sprNeedle}}};
const BulletKind kind::SmallBullet{{"SmallBullet", &kind::Bullet, nullptr, {.sprite = sprSmallBullet}}};
// The two snowballs share their damage of 20 but differ in sprite and in life, 42 against 28.
const BulletKind kind::SnowBall{{"SnowBall", &kind::Bullet, nullptr, {.sprite = sprSnowBall}},
                                {.damage = 20, .directional = false, .life = 42}};
const BulletKind kind::RealSnowBall{{"RealSnowBall", &kind::Bullet, nullptr, {.sprite = sprRealSnowBall}},
                                    {.damage = 20, .directional = false, .life = 28}};
