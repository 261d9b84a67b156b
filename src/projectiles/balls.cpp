/*
 * Moves, draws and ends the balls. Ball::step() has Bullet::step() move the ball and then deals in
 * turn with spin, water and slope. The kinds differ by replacing some of these steps or what
 * happens on a hit: one floats, one shatters, one turns off into another row, and the snowballs
 * grow and crush. Snowballs settle their size and damage before the common step is run. Water
 * normally swallows a ball, and draw() cuts off what has gone under.
 */
#include "balls.h"

#include "assets.h"
#include "combat/bursts.h"
#include "combat/enemy.h"
#include "combat/factories.h"
#include "combat/field.h"
#include "combat/sound_sets.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "level/camera.h"
#include "level/effects/screen_colours.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/world.h"

// --- What all have in common

double Ball::drawn_size() const { return sprite_height(sprite_index) * std::abs(image_yscale); }

void Ball::step() {
  y_offset = -drawn_size() / 2;
  Bullet::step();
  if (pausing || !alive()) return;
  spin();
  if (above_water) meet_water();
  meet_slope();
}

void Ball::meet_water() {
  // Waits until the whole ball is under: one 30 high goes at -30.
  if (height > -drawn_size()) return;
  const double scale = std::abs(image_yscale);
  global::ps_above.burst(x, ground, falling_drop(colour::aqua, {scale, 5 * scale}), 15 * scale);
  const bool big = drawn_size() > 30;
  sound_play(big ? sndSplashBig : sndSplash, {.priority = 10});
  remove();
}

void Ball::meet_slope() {
  if (height > 0) return;
  // The ground one unit to each side gives the slope. Where the right is higher by 0.5, xspeed
  // loses 0.5; in a dip, with both sides higher, the right one counts.
  const double here = get_ground_height(x, z), right = get_ground_height(x + 1, z), left = get_ground_height(x - 1, z);
  if (right > here) xspeed -= right - here;
  else if (left > here) xspeed += left - here;
}

// Water hides what is under its surface.
void Ball::draw() {
  if (height >= 0 || !above_water) return draw_self();
  constexpr int size = 48;
  // The turned picture goes to a surface first, so that the cut below runs level whatever the
  // angle. One surface serves all balls and is made again if it is lost.
  static Surface turned(size, size);
  if (!turned.exists()) turned = Surface(size, size);
  {
    const DrawInto surface(turned);
    clear(colour::black, 0);
    draw_sprite(sprite_index, image_index, size / 2, size / 2, {.angle = image_angle});
  }
  // In rows of the surface, before scaling. A sprite 32 high at scale 1 fills rows 8 to 40; at
  // height -10 this gives 40 - 10 = 30 rows, so the lowest 10 of the ball are hidden.
  const double scale = std::abs(image_yscale), visible = (size + drawn_size() / scale) / 2 + height / scale;
  if (visible > 0)
    draw_surface_part(turned, {0, 0, size, visible}, x - size / 2 * image_xscale, y - size / 2 * scale,
                      {image_xscale, image_yscale, 0, image_blend, image_alpha});
}

void shatter(Bullet& ball) {
  const double half = sprite_height(ball.sprite_index) * std::abs(ball.image_yscale) / 2;
  for (int i = 0; i < 3; ++i) {
    const double aside = random_range(-1.5, 1.5), up = random_range(0, 10), ahead = random_range(-18, 18);
    const double above = random_range(0, 2 * half), off = random_range(-half, half);
    Bullet& piece =
        bullet_create(ball.x + off, ball.z, ball.height + above, kind::Cobble, 10, ahead, up, aside, ball.party);
    piece.owner = ball.owner;
    piece.row = ball.row;
  }
  play_one(sounds::stone);
  sound_play(sndBash, {.priority = 10});
  // The ball goes last, since its place, side, owner and row are read for each piece.
  ball.remove();
}

namespace {

class WoodenBall : public Ball {
 protected:
  void meet_water() override {
    if (height >= 0) return;
    // Taking back the last move gives the height before it, so this holds in the frame the ball
    // goes under and it splashes once for each plunge.
    if (height - fall_speed >= 0) {
      sound_play(sndSplash, {.priority = 10});
      global::ps_above.burst(x, ground, falling_drop(colour::aqua), 10);
    }
    // Positive is upward. The push grows with the share under water, up to 4: half sunk and at
    // rest the ball gets -0.85 + 2 = 1.15.
    fall_speed = (fall_speed - 1) * 0.85 + 4 * std::min(drawn_size(), -height) / drawn_size();
    position_set_speed(0.98 * xspeed, 0.98 * yspeed, 0.98 * zspeed);
  }
};

// Throws monsters back and breaks into three.
class Boulder : public Ball {
 public:
  void hit(Combatant& target) override {
    if (target.role == Role::Monster) {
      const auto& monster = static_cast<const Enemy&>(target);
      // A hero or a golden one is thrown at a sixth, about 1.05 instead of 6.32.
      target.knockback_speed += sign(xspeed) * (monster.hero || monster.golden_timer > 0 ? 6.32 / 6 : 6.32);
    }
    shatter(*this);
  }
  void reach_lane_edge() override {
    if (position_get_speed() > 5) shatter(*this);
    else Ball::reach_lane_edge();
  }
};

// Isn't used up: it turns off into the next row, and pays for whom it strikes.
class GoldenBall : public Ball {
 public:
  // Row of the last one struck. may_hit() refuses that row, so the ball has to cross into another
  // before it strikes again.
  int attacked_row = -4;
  FIELDS(Ball, attacked_row)

  bool may_hit(const Combatant& target) const override { return target.row != attacked_row; }
  void hit(Combatant& target) override {
    Ball::hit(target);
    if (party == global::OwnParty && target.role != Role::Machine)
      item_create(target.x, target.z, target.height, "GoldNugget");
    attacked_row = target.row;
    // Split evenly, 10 becomes 7.07 ahead and 7.07 aside, and the total stays 10 if
    // way_to_next_row() gives 1 or -1. xspeed comes out positive whichever way the ball was
    // rolling.
    const double speed = std::hypot(xspeed, zspeed) / std::numbers::sqrt2;
    xspeed = speed;
    zspeed = speed * way_to_next_row(row);
  }
};

// Grows as it rolls and crushes all it touches.
class RealLargeSnowball : public Ball {
 public:
  void step() override {
    if (!pausing) {
      if (!in_chasm()) grow();  // there it would hang in the air for ever
      damage = strength();
      // Emptied once a frame, so the same target can be crushed again in the next.
      already_hit.clear();
    }
    Ball::step();
  }
  // Each once a frame: it meets a shield both by itself and through the bearer.
  bool may_hit(const Combatant& target) const override {
    return std::ranges::none_of(already_hit, [&](const Ref<Combatant>& met) { return met == target; });
  }
  void hit(Combatant& target) override {
    Ball::hit(target);
    already_hit.push_back(target);
  }
  void reach_lane_edge() override { remove(); }

 protected:
  virtual double growth() const { return 0.062; }
  virtual double strength() const { return std::max(image_xscale - 1, 0.0) * 5; }  // never heals, however small
  void spin() override { image_angle -= 5; }
  void meet_water() override {
    Ball::meet_water();
    // Replaces strength() until the next step: scale 2 does 16 here instead of 5.
    damage = std::pow(image_xscale, 4);
  }

 private:
  void grow() {
    image_xscale += growth();
    image_yscale += growth();
    shadow.xscale += growth() / 2;
    shadow.yscale += growth() / 2;
  }
};

// Bursts into poison once it is big enough.
class LargeSnowball : public RealLargeSnowball {
 public:
  void step() override {
    RealLargeSnowball::step();
    if (pausing || !alive()) return;
    leave_trail();
    // Growing by 0.08 a frame, it takes 88 frames from scale 1.
    if (image_xscale > 8) burst();
  }

 protected:
  double growth() const override { return 0.08; }
  double strength() const override { return std::min(40.0, RealLargeSnowball::strength()); }

 private:
  static ParticleType green_dot() {
    // A copy, so that the shared particle keeps its own colour and life.
    ParticleType dot = global::partDot;
    dot.colours = {colour::lime};
    dot.life = 15;
    return dot;
  }
  void leave_trail() {
    ParticleType dot = green_dot();
    dot.speed = 2;
    for (const double direction : {90, 270}) {
      dot.direction = direction;
      particles().burst({20, ystart, x, ystart, Area::Line}, dot, 5);
    }
  }
  void burst() {
    color_screen_flash(colour::lime);
    sound_play(sndBloody, {.priority = 10});
    ParticleType dot = green_dot();
    dot.speed = {0, 12};
    dot.direction = {0, 360};
    global::ps_above.burst(x, y, dot, 1200 * global::ParticleModifier);
    if (Camera* view = camera()) view->shake = 20, view->shake_size = 15;
    // Its own side takes the 100 too, but is spared the poison.
    world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
      monster.take_damage(100, DeathReason::Ordinary, DamageType::Plain, Combatant::Body);
      if (monster.party != party) monster.poisoned = 600;
    });
    remove();
  }
};

constexpr BulletRow ball{.directional = false, .falls = true, .centred = true};
constexpr BulletRow heavy_ball{.keeps_striking = true, .directional = false, .falls = true, .centred = true};

}  // namespace

const BulletKind kind::Cobble{{"Cobble", &kind::Bullet, make<::Ball>, {.sprite = sprCobble}},
                              {.directional = false, .falls = true, .shadow = 0.25, .centred = true}};
const BulletKind kind::WoodenBall{{"WoodenBall", &kind::Bullet, make<::WoodenBall>, {.sprite = sprWoodenBall}}, ball};
const BulletKind kind::Boulder{{"Boulder", &kind::Bullet, make<::Boulder>, {.sprite = sprBoulder}},
                               {.directional = false, .falls = true, .shadow = 1, .centred = true}};
const BulletKind kind::GoldenBall{{"GoldenBall", &kind::Bullet, make<::GoldenBall>, {.sprite = sprGoldenBall}},
                                  heavy_ball};
const BulletKind kind::RealLargeSnowball{
    {"RealLargeSnowball", &kind::Bullet, make<::RealLargeSnowball>, {.sprite = sprLargeSnowball}}, heavy_ball};
const BulletKind kind::LargeSnowball{
    {"LargeSnowball", &kind::Bullet, make<::LargeSnowball>, {.sprite = sprLargeSnowball}}, heavy_ball};
