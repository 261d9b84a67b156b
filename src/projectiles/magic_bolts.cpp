/*
 * Four magic shots that leave the basics to Bullet and add to its steps, hits and drawing. The two
 * fiery ones share a splash, dealt before Bullet::strike, and a coloured light. FireBall also
 * makes new shots: its hit sends out two smaller balls, which run through the same methods until
 * they are too small. IceBolt and ChargedBolt turn a little state into colour or movement in their
 * step.
 */
#include "assets.h"
#include "combat/factories.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "runtime/numbers.h"
#include "runtime/random.h"

namespace {

// A quarter of the blow for all round the struck one, who burns a little.
void splash_with_fire(Bullet& bullet, Combatant& target, DamageType type) {
  if (damage_sputter(bullet, &target, bullet.damage / 4, type))
    bullet.particles().burst(target.x, bullet.y, global::partFire, 1);
}

void shine(const Bullet& bullet, Colour colour) {
  draw_light(bullet.x, bullet.y, 40 * bullet.image_xscale, 40 * bullet.image_yscale, colour, 1);
}

// Soul fire: it burns so cold that it slows. As long as it is big enough it splits, towards the rows beside it.
class FireBall : public Bullet {
 public:
  int spared_row = -4;  // where it split, and strikes nobody
  double flame_frame = 0;
  FIELDS(Bullet, spared_row, flame_frame)

  void step() override {
    Bullet::step();
    if (pausing) return;
    flame_frame = std::fmod(flame_frame + 1, 32);
    image_angle = flight();
  }
  // The halves start in the row of the one just struck; without this they could hit it again at
  // once.
  bool may_hit(const Combatant&) const override { return row != spared_row; }

  void strike(Combatant& target) override {
    splash_with_fire(*this, target, DamageType::Plain);
    Bullet::strike(target);
  }
  void hit(Combatant& target) override {
    Bullet::hit(target);
    // A ball of scale 1 splits into two of 0.5, and those into balls of 0.25, which split no more.
    // The abs is for a mirrored ball, whose scale is negative.
    if (std::abs(image_xscale) <= 0.25) return;
    const double speed = position_get_speed();
    for (const double turn : {30, -30}) {
      // To the right the halves go off at 30 and -30 degrees, to the left at 210 and 150.
      const double direction = xspeed > 0 ? turn : 180 + turn;
      auto& half = static_cast<FireBall&>(bullet_create(
          x, z, height, kind(), 20 * image_yscale, along_x(speed, direction), 0, along_y(speed, direction), party));
      // Both rows are set alike, so a half strikes nobody until its own row changes.
      half.spared_row = half.row = row;
      half.image_xscale = image_xscale / 2;
      half.image_yscale = image_yscale / 2;
    }
  }

  void pre_draw() override {
    Bullet::pre_draw();
    shine(*this, colour::blue);
  }
  void draw() override {
    const double back = 24 * image_yscale;
    // Drawn before the ball, so that the flame lies beneath it, 24 pixels back along the flight at
    // full scale.
    draw_sprite(sprFire, flame_frame, x - along_x(back, flight()), y - along_y(back, flight()),
                {1.5 * image_xscale, 3 * image_yscale, image_angle + 90});
    Bullet::draw();
  }

 private:
  double flight() const { return point_direction(0, 0, xspeed, zspeed); }
};

class FireBolt : public Bullet {
 public:
  void strike(Combatant& target) override {
    splash_with_fire(*this, target, DamageType::Fire);
    Bullet::strike(target);
  }
  void pre_draw() override {
    Bullet::pre_draw();
    shine(*this, colour::yellow);
  }
};

// Slows; freezes too as long as no fire has warmed it.
class IceBolt : public Bullet {
 public:
  void step() override {
    Bullet::step();
    // Set anew in each step, so the frosty tint goes in the step after fire has cleared freezing.
    image_blend = freezing ? frosty_blue : colour::white;
  }
  void pass_any_fire() override { freezing = false; }
};

// Wanders up and down across the rows.
class ChargedBolt : public Bullet {
 public:
  int turning_timer = 0;
  FIELDS(Bullet, turning_timer)

  void step() override {
    Bullet::step();
    if (pausing) return;
    // Ten unpaused steps lie between choices, and the same speed may come up again. At 3 a step it
    // drifts 30 in that time.
    if (++turning_timer == 10) {
      turning_timer = 0;
      zspeed = choose({-3, 0, 3});
    }
    crackle();
  }
  void pre_draw() override {
    Bullet::pre_draw();
    draw_light(x, y, 32, 32, colour::white, 1);
  }

 private:
  static void crackle() {
    static const SoundSet crackles{sndChargedBolt1, sndChargedBolt2, sndChargedBolt3};
    play_one_at_a_time(crackles);
  }
};

}  // namespace

const BulletKind kind::FireBall{{"FireBall", &kind::Bullet, make<::FireBall>, {.sprite = sprFireBall}},
                                {.directional = false}};
const BulletKind kind::FireBolt{{"FireBolt", &kind::Bullet, make<::FireBolt>, {.sprite = sprFireBolt}}};
const BulletKind kind::IceBolt{{"IceBolt", &kind::Bullet, make<::IceBolt>, {.sprite = sprIceBolt}}};
const BulletKind kind::ChargedBolt{{"ChargedBolt", &kind::Bullet, make<::ChargedBolt>, {.sprite = sprChargedBolt}},
                                   {.damage_type = DamageType::Electric, .directional = false, .shadow = 0}};
