/*
 * Makes and moves the short-lived pictures of a battle: particles, the damage of a blow, and
 * shots. A function creates each of them and sets it up; from then on its own step() moves it and
 * removes it in the end. They advance by `animation_speed` instead of by 1, so they keep pace with
 * the scenes.
 */
#include "effects.h"

#include "assets.h"
#include "bounce.h"
#include "core/countdown.h"
#include "runtime/canvas.h"
#include "runtime/numbers.h"
#include "runtime/sound.h"
#include "weapon_chess.h"

// --- Particles

namespace {

struct ParticleLook {
  Sprite sprite;
  int frame = 0;
  Colour colour = colour::white;
  double fading = 0, shrinking = 0;  // a frame
  double alpha = 1;                  // at first
};

// Read again in each step, so a particle has to keep only its type. Rates are per frame at speed
// 1: dust starts at alpha 0.7 and loses 0.035, which takes about 20 frames.
ParticleLook look_of(ChessParticleKind kind) {
  switch (kind) {
    case ChessParticleKind::Dust:
      return {.sprite = sprSmokeCloud, .colour = {185, 133, 92}, .fading = 0.035, .alpha = 0.7};
    case ChessParticleKind::Crack: return {.sprite = sprCrack, .colour = colour::dark_grey, .shrinking = 0.1};
    case ChessParticleKind::Gear: return {.sprite = sprGear, .shrinking = 0.1};
    // Starts unseen: saw() raises its alpha, and has to do so before step() tests for removal.
    case ChessParticleKind::Saw: return {.sprite = sprCircularSaw, .alpha = 0};
    case ChessParticleKind::Ember: return {.sprite = sprDot, .frame = 2, .colour = {214, 146, 65}, .shrinking = 0.1};
    case ChessParticleKind::WhiteSmoke: return {.sprite = sprSmokeCloud, .fading = 0.035, .alpha = 0.7};
    case ChessParticleKind::BlackSmoke:
      return {.sprite = sprSmokeCloud, .colour = colour::black, .fading = 0.025, .alpha = 0.5};
    case ChessParticleKind::YourTurn: return {.sprite = sprChessYourTurn};
  }
  return {};
}

// Two blades close in, stop, and are gone once they are through.
void saw(ChessParticle& blade, double speed) {
  constexpr double arrives = 10, is_through = 45;
  if (blade.passed_time < arrives) blade.image_alpha = std::min(1.0, blade.image_alpha + 0.1 * speed);
  else blade.xspeed = 0;
  if (blade.passed_time >= is_through) blade.image_alpha -= 0.1 * speed;
  blade.image_angle += 100 * speed * sign(blade.image_xscale);
}

// Pops up, settles, and shrinks away.
void announce(ChessParticle& banner, double speed) {
  const double time = banner.passed_time;
  // At speed 1 a banner that starts at size 0 grows to 1 in five steps, settles at 0.94 in two
  // more, and rests until 30. Five further steps take it below 0, where step() removes it.
  const double growth = time < 5 ? 0.2 : time < 7 ? -0.03 : time >= 30 ? -0.2 : 0;
  banner.image_xscale = banner.image_yscale = banner.image_xscale + growth * speed;
}

}  // namespace

const Kind kind::ChessParticle{"ChessParticle", nullptr, make<::ChessParticle>};

ChessParticle& chess_particle_create(double x, double y, double depth, ChessParticleKind kind, double size,
                                     double direction, double speed) {
  auto& particle = world().create<ChessParticle>(kind::ChessParticle, x, y, depth);
  const ParticleLook look = look_of(kind);
  particle.type = kind;
  particle.sprite_index = look.sprite;
  particle.image_index = look.frame;
  particle.image_speed = 0;
  particle.image_blend = look.colour;
  particle.image_xscale = particle.image_yscale = size;
  particle.image_alpha = look.alpha;
  particle.xspeed = along_x(speed, direction);
  particle.yspeed = along_y(speed, direction);
  return particle;
}

void ChessParticle::step() {
  const double speed = weapon_chess().animation_speed;
  const ParticleLook look = look_of(type);
  image_alpha -= look.fading * speed;
  if (look.shrinking) image_xscale = image_yscale = image_xscale - look.shrinking * speed;
  // The angle of flight serves as the rate of turning: a gear flying at 90 degrees turns by 90 a
  // frame, and one flying at 0 not at all.
  if (type == ChessParticleKind::Gear) image_angle += point_direction(0, 0, xspeed, yspeed) * speed;
  if (type == ChessParticleKind::Saw) saw(*this, speed);
  if (type == ChessParticleKind::YourTurn) announce(*this, speed);
  x += xspeed * speed;
  y += yspeed * speed;
  passed_time += speed;
  // Tests the yscale, so a particle mirrored by a negative xscale is not removed for that.
  if (image_alpha <= 0 || image_yscale <= 0) remove();
}

// --- What a blow took

namespace {

class ChessHurtImage : public Instance {
 public:
  Ref<Instance> owner;
  double damage = 0, timer = 120;
  Bounce bounce;
  FIELDS(Instance, owner, damage, timer, bounce)

  void step() override {
    constexpr double fades_over = 60;
    const double speed = weapon_chess().animation_speed;
    depth += 0.1 * speed;  // newer ones lie in front
    bounce.advance(std::numbers::pi / 5 * speed);
    // Follows its owner while that exists, and afterwards stays where it last was.
    if (owner) x = owner->x, y = owner->y;
    timer = timer_go(timer, speed);
    // Opaque while the timer runs from 120 down to 60, then fading: at 30 the alpha is 0.5.
    image_alpha = std::min(1.0, timer / fades_over);
    if (alarm_triggered(timer)) remove();
  }

  void draw() override {
    constexpr double width = 40;
    const std::string text = "-" + std::to_string(static_cast<int>(damage));
    // The text is scaled to a width of 40 whatever its length, so -5 and -12 come out equally
    // wide, and it swells together with the sprite behind it.
    const double size = bounce.size(), fit = size * width / text_width(text, fntText18);
    draw_sprite(sprite_index, 0, x, y, {.xscale = size, .yscale = size, .alpha = image_alpha});
    draw_text(x, y, text,
              {.font = fntText18,
               .alpha = image_alpha,
               .align = Align::Centre,
               .valign = Align::Middle,
               .xscale = fit,
               .yscale = fit,
               .angle = 30,
               .outline = 1});
  }
};

}  // namespace

const Kind kind::ChessHurtImage{
    "ChessHurtImage", nullptr, make<::ChessHurtImage>, {.sprite = sprChessHurt, .depth = -800}};

void chess_hurt_image_create(const Instance& hurt, double damage) {
  auto& image = world().create<ChessHurtImage>(kind::ChessHurtImage, hurt.x, hurt.y, kind::ChessHurtImage.look.depth);
  image.owner = &hurt;
  image.damage = damage;
  // A new Bounce is at rest, so phase 0 is what sets the swelling off; at pi / 5 a frame its three
  // waves take 15 frames at speed 1.
  image.bounce.phase = 0;
}

// --- Shots

namespace {

class ChessAnimationBullet : public Instance {
 public:
  double target_x = 0, target_y = 0, time = 1, passed_time = 0;
  FIELDS(Instance, target_x, target_y, time, passed_time)

  void step() override {
    passed_time += weapon_chess().animation_speed;
    // Worked out from the start each time and not added up: with a time of 20, a passed_time of 5
    // puts it a quarter of the way.
    x = xstart + (target_x - xstart) * passed_time / time;
    y = ystart + (target_y - ystart) * passed_time / time;
    image_angle = point_direction(xstart, ystart, target_x, target_y);
    if (passed_time <= time) return;
    if (sprite_index == sprArrow) sound_play(sndBowHit);
    remove();
  }

  void draw() override {
    constexpr double tail = 24;
    // The flame trails 24 behind and is drawn first, so the ball covers it where they overlap.
    if (sprite_index == sprFireBall)
      draw_sprite(sprFire, passed_time, x - along_x(tail, image_angle), y - along_y(tail, image_angle),
                  {.xscale = 1.5, .yscale = 3, .angle = image_angle + 90});
    draw_self();
  }
};

}  // namespace

const Kind kind::ChessAnimationBullet{
    "ChessAnimationBullet", nullptr, make<::ChessAnimationBullet>, {.sprite = sprArrow, .depth = -200}};

// Copies the target's place, so the shot doesn't follow a target that moves. `time` has to be
// above 0, because the flight is divided by it. The sprite also decides what else happens:
// sprArrow sounds when it arrives, and sprFireBall trails a flame.
void chess_bullet_create(const Instance& from, const Instance& to, Sprite sprite, double time) {
  auto& bullet = world().create<ChessAnimationBullet>(kind::ChessAnimationBullet, from.x, from.y,
                                                      kind::ChessAnimationBullet.look.depth);
  bullet.sprite_index = sprite;
  bullet.image_speed = 0;
  bullet.target_x = to.x;
  bullet.target_y = to.y;
  bullet.time = time;
}
