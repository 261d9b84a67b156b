/*
 * Adds fire to flying arrows. pass_fire() records the fire in fire_type, and from then on step()
 * keeps the flame moving, pre_draw() and draw() show it, and strike() lets it burn the target
 * before the ordinary hit. The three kinds share this and differ in how they fly, which row they
 * count in and what a cursed fire makes of them.
 */
#include "assets.h"
#include "combat/factories.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "runtime/numbers.h"

namespace {

// An arrow that passes a fire of its side burns, and then burns what it strikes.
class ArrowShot : public Bullet {
 public:
  double flame_frame = 0;
  FIELDS(Bullet, flame_frame)

  void step() override {
    Bullet::step();
    if (pausing) return;
    shining = fire_type != NoFire;
    if (shining) flame_frame = std::fmod(flame_frame + 1, 32);
  }
  // The larger value wins, so a fire of lower rank never replaces a higher one.
  void pass_fire(bool cursed) override { fire_type = std::max<int>(fire_type, cursed ? Cursed : Burning); }

  void strike(Combatant& target) override {
    if (fire_type) burn(target);
    Bullet::strike(target);
  }

  void pre_draw() override {
    Bullet::pre_draw();
    // Indexed by fire_type, so the order has to match its values.
    constexpr Colour lights[] = {colour::white, colour::yellow, colour::green, colour::blue};
    if (shining) draw_light(x, y, 40 * image_xscale, 40 * image_yscale, lights[fire_type], 1);
  }
  void draw() override {
    Bullet::draw();
    if (!fire_type) return;
    draw_sprite(fire_type == Burning ? sprFire : sprCursedFire, flame_frame, x, y,
                {image_xscale, image_yscale, image_angle, fire_type == Blue ? colour::blue : image_blend, image_alpha});
  }

 private:
  void burn(Combatant& target) {
    // Damage 20 with fire_type 2 gives 40 for the target, unless it has LosesOnePoint, and 10 for
    // the sputter.
    const double heat = damage * fire_type;
    if (!target.has(Trait::LosesOnePoint)) target.take_damage(heat, DeathReason::Ordinary, DamageType::Fire);
    if (damage_sputter(*this, &target, heat / 4, DamageType::Fire))
      particles().burst(target.x, y, fire_type == Cursed ? global::partCursedFire : global::partFire, 1);
  }
};

// Its row is that of its tip, unless it only comes down steeply within the one in which it flies.
class Arrow : public ArrowShot {
 public:
  void step() override {
    ArrowShot::step();
    // At 30 degrees the tip lies 8 from the middle.
    row = get_row(zspeed ? z - 16 * std::sin(image_angle * degrees) : z);
  }
};

// Gathers speed and leaves a double trail of smoke.
class LargeArrow : public ArrowShot {
 public:
  void create() override {
    ArrowShot::create();
    image_xscale = image_yscale = shadow.xscale = 2;
  }
  void step() override {
    ArrowShot::step();
    if (pausing) return;
    image_index = image_angle;
    xspeed *= 1.05;
    // The two trails cross every 10 units of flight and stand 64 apart midway.
    const double swing = 32 * std::sin(std::numbers::pi * (x - xstart) / 10);
    for (const double offset : {swing, -swing}) particles().burst(x - 32, y + offset, global::partSmoke, 1);
  }
};

class IceArrow : public ArrowShot {
 public:
  void step() override {
    ArrowShot::step();
    if (freezing) image_blend = frosty_blue;
  }
  // Cursed fire makes it Blue, which draw() shows as the cursed flame tinted blue.
  void pass_fire(bool cursed) override { fire_type = std::max<int>(fire_type, cursed ? Blue : Burning); }
};

}  // namespace

const BulletKind kind::Arrow{{"Arrow", &kind::Bullet, make<::Arrow>, {.sprite = sprArrow}}};
const BulletKind kind::LargeArrow{{"LargeArrow", &kind::Bullet, make<::LargeArrow>, {.sprite = sprLargeArrow}}};
const BulletKind kind::IceArrow{{"IceArrow", &kind::Bullet, make<::IceArrow>, {.sprite = sprIceArrow}}};
