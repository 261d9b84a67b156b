/*
 * Gives the level its small passing sights, from star shards and rings to gears and motes. The
 * classes are private to this place, and the kinds at the end tie them to a name, a picture and a
 * depth by which they are created. Most start themselves off with random values, then grow, fly or
 * fade step by step. Those that test for the pause freeze with the level, while gears and motes go
 * on.
 */
#include <algorithm>

#include "assets.h"
#include "core/easing.h"
#include "core/layers.h"
#include "level/level_object.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/sound.h"

// Short-lived sights that need nothing from who makes them.

namespace {

constexpr double nothing = 1e-5;  // of opacity or size

// A star shard at work.
class StarEffect : public LevelObject {
 public:
  int choice = 0;  // of its colour
  double counter = 0;
  FIELDS(LevelObject, choice, counter)

  void create() override {
    image_xscale = image_yscale = 0;
    // Indexes the eight colours in draw, so this range must change together with that list.
    choice = static_cast<int>(random_looks().whole(0, 7));
    sound_play(sndSpellCard);
  }
  void step() override {
    if (is_paused()) return;
    ++counter;
    // Growth is timed over 30 steps and fading over 45, so the star goes on fading after its
    // growth has run its span.
    image_xscale = image_yscale = ease_out(counter / 30);
    image_alpha = 1 - ease_out(counter / 45);
    if (image_alpha <= nothing) remove();
  }
  void draw() override {
    // Shared by all stars and apart from random_looks, so drawing takes no numbers from that
    // generator.
    static Random flicker;
    const double size = flicker.real(1.1, 1.3);
    draw_light(x, y, 200, 200, colour::fuchsia, 1);
    draw_sprite(sprite_index, 0, x, y,
                {.xscale = size, .yscale = size, .blend = image_blend, .alpha = image_alpha / 2});
    draw_self();
    constexpr Colour colours[] = {colour::white, colour::blue, colour::fuchsia, colour::yellow,
                                  colour::lime,  colour::red,  colour::orange,  colour::purple};
    image_blend = colours[choice];  // white in its first frame: a flash
  }
};

class HaloRing : public LevelObject {
 public:
  // Separate rates for width and height make most rings oval. At rate 1 the scale gains 0.2 a step
  // and reaches 4 in the 20 steps in which the opacity falls from 0.5 to 0.
  double growth_x = random_looks().real(0, 1), growth_y = random_looks().real(0, 1);
  FIELDS(LevelObject, growth_x, growth_y)

  void create() override {
    image_xscale = image_yscale = 0;
    image_alpha = 0.5;
    image_angle = random_looks().real(0, 360);
  }
  void step() override {
    if (is_paused()) return;
    image_xscale += 0.2 * growth_x;
    image_yscale += 0.2 * growth_y;
    fade_by(0.025);
  }
};

// Circles that turn what is under them into its negative; where two overlap it is itself again.
class MissEffect : public LevelObject {
 public:
  double radius = 0;
  FIELDS(LevelObject, radius)

  void step() override {
    if (is_paused()) return;
    // Runs 0, 2, 4.2, 6.62 and so on: the constant 2 gets it off zero, then the tenth takes over.
    radius += radius / 10 + 2;
    if (inner() > 1400) remove();
  }
  void draw() override {
    const BlendScope blend(Blend::Invert);
    constexpr double aside = 50;
    for (const auto& [dx, dy] : {Point{0, 0}, {-aside, 0}, {aside, 0}, {0, -aside}, {0, aside}})
      draw_circle(x + dx, y + dy, 2 * radius);
    // Where the five circles all overlap the picture is inverted an odd number of times; this
    // sixth one makes it even and brings the picture back from the middle outwards. It stays at 0
    // until the radius passes 150.
    draw_circle(x, y, std::max(0.0, inner()));
  }

 private:
  double inner() const { return 2 * radius - 300; }
};

// A piece of the broken picture; its maker gives it its frame, direction and speed.
class FacelessShard : public LevelObject {
  void create() override {
    gravity = 5;
    // Keeps the frame that the maker chose from running on.
    image_speed = 0;
  }
  void outside_room() override { remove(); }
};

// Flies off a machine; it goes on while the level is paused.
class GearParticle : public Instance {
 public:
  double dx = static_cast<double>(random_looks().whole(-3, 3)), dy = static_cast<double>(random_looks().whole(-3, 3));
  // Scales flight and shrinking alike, so it changes the pace but not the distance: from scale 1 a
  // gear lives 10 / factor steps and flies about 10 times dx and dy.
  double factor = static_cast<double>(random_looks().whole(1, 4)) / 2;
  FIELDS(Instance, dx, dy, factor)

  void step() override {
    image_xscale -= 0.1 * factor;
    image_yscale -= 0.1 * factor;
    // Turns by the angle of its flight in each step, so the direction also decides the spin.
    image_angle += factor * point_direction(0, 0, dx, dy);
    x += dx * factor;
    y += dy * factor;
    if (std::min(image_xscale, image_yscale) <= nothing) remove();
  }
};

class Pow : public LevelObject {
  void step() override {
    if (is_paused()) return;
    fade_by(0.07);
  }
};

// Motes of light that fly across the field, also while the level is paused. The nearer, the larger and slower.
class Xiaoshenlin : public LevelObject {
 public:
  double target = static_cast<double>(random_looks().whole(200, 400));
  double counter = 0;
  FIELDS(LevelObject, target, counter)

  void create() override {
    pausable = false;
    // Leftwards, up to 32 degrees off. A target of 200 gives speed 11.1 and half size, 400 gives
    // speed 8.3 and full size.
    set_motion(180 + static_cast<double>(random_looks().whole(-32, 32)), 14 - target / 70);
    image_xscale = image_yscale = target / 400;
    image_alpha = random_looks().real(0.3, 0.8);
    constexpr Colour tints[] = {{255, 255, 255}, {150, 180, 255}, {205, 160, 240},
                                {160, 215, 160}, {245, 150, 140}, {255, 200, 130}};
    image_blend = tints[random_looks().whole(0, std::size(tints) - 1)];
    depth = -target;
  }
  void step() override {
    set_speed(speed() + random_looks().real(-0.7, 0.7));
    // The counter rises by exactly 1 from 0, so the test for equality can't be skipped over.
    if (++counter == 205) remove();
  }
};

class Ornaments : public LevelObject {
  void create() override {
    image_speed = 0;
    set_hspeed(3);
    gravity = 0.2;
  }
  void step() override {
    if (is_paused()) return;
    // A mirrored ornament, with its scale below 0, turns the other way.
    image_angle -= 3 * sign(image_xscale);
    fade_by(1.0 / 15);
  }
};

}  // namespace

const Kind kind::StarEffect{
    "StarEffect", &kind::LevelObject, make<::StarEffect>, {.sprite = sprNetherStarLarge, .depth = -731}};
// Needs no behaviour beyond that of LevelObject, so it has no class of its own.
static const Kind warning{"Warning", &kind::LevelObject, make<LevelObject>, {.sprite = sprWarning}};
const Kind kind::HaloRing{"HaloRing", &kind::LevelObject, make<::HaloRing>, {.sprite = sprHaloRing, .depth = -701}};
const Kind kind::MissEffect{"MissEffect", &kind::LevelObject, make<::MissEffect>, {.depth = -860}};
const Kind kind::FacelessShard{
    "FacelessShard", &kind::LevelObject, make<::FacelessShard>, {.sprite = sprFacelessShard, .depth = -840}};
const Kind kind::GearParticle{"GearParticle", nullptr, make<::GearParticle>, {.sprite = sprGear}};
const Kind kind::Pow{"Pow", &kind::LevelObject, make<::Pow>, {.sprite = sprPow, .depth = -740}};
const Kind kind::Xiaoshenlin{"Xiaoshenlin", &kind::LevelObject, make<::Xiaoshenlin>, {.sprite = sprXiaoshenlin}};
const Kind kind::Ornaments{"Ornaments", &kind::LevelObject, make<::Ornaments>, {.sprite = sprOrnament}};
