// What catapults throw: over everything in between, onto a point on the ground.
#include "lobbed.h"
#include "assets.h"
#include "balls.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/sound_sets.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "runtime/world.h"

// The arc of a throw, with t in tens of frames. Frame 13 gives 255, frame 25 gives 20 and frame 26
// about -20, which is why a lobbed shot ends on its 26th step.
double lobbed_height(double frames) {
  const double t = frames / 10;
  return 400 * t - 156.8 * t * t;
}

// Takes the later time at which 400 * t - 156.8 * t * t equals from_height, scales it by pace and
// rounds up. Pace 10 and height 0 give 800 / 313.6 * 10 = 25.5, so 26. Above about 255 the arc
// never gets there; the max keeps the square root real, and the answer becomes the time of the
// peak, 13 frames.
double flight_frames(double pace, double from_height) {
  return std::ceil(pace * (400 + std::sqrt(std::max(160000 - 627.2 * from_height, 0.0))) / 313.6);
}

void Lobbed::step() {
  Bullet::step();
  if (pausing || !alive()) return;
  image_angle += 10;
  // Counted up before the height is taken, since frame 0 has height 0 and would remove the shot at
  // once.
  flight_time += 1;
  height = lobbed_height(flight_time);
  position_set(Altitude::Kept, y_offset);
  if (height <= 0) remove();
}

namespace {

// Bursts wherever it ends.
struct BurstRow {
  bool only_monsters = false;
  double slow = 0, stun = 0, freeze = 0;
  Colour chips = colour::dark_grey;
};
struct StoneKind : BulletKind {
  BurstRow burst{};
};

class Stone : public Lobbed {
 public:
  void destroy() override {
    // The cast holds because the kinds that make a Stone are all StoneKind objects; a new one has
    // to be as well.
    const BurstRow& how = static_cast<const StoneKind&>(kind()).burst;
    const double half = sprite_height(sprite_index) * image_yscale / 2;
    const Blast blast{x, y - half, z, party, 120};
    world().each<Combatant>(how.only_monsters ? kind::Enemy : kind::Object, [&](Combatant& other) {
      if (other.invincible || !in_blast(other, blast)) return;
      other.take_damage(40);
      // A zero means no effect and leaves alone what the other already has; any other value
      // replaces it, even a larger one.
      if (how.slow) other.slowed = how.slow;
      if (how.stun) other.stunned = how.stun;
      if (how.freeze) other.iced = how.freeze;
    });
    play_one(sounds::stone);
    global::ps_above.burst(around(x, y, half), chip(how.chips), 100);
  }
};

// Breaks into cobbles on whom it strikes, but not on the ground.
class Caly : public Lobbed {
 public:
  void hit(Combatant&) override { shatter(*this); }
};

constexpr BulletRow lob{.directional = false, .centred = true};

}  // namespace

const StoneKind stone_bullet{{{"StoneBullet", &kind::Bullet, make<Stone>, {.sprite = sprStoneBullet}}, lob}};
const StoneKind stunning_stone_bullet{
    {{"StunningStoneBullet", &kind::StoneBullet, make<Stone>, {.sprite = sprStoneBullet}}, lob},
    {.only_monsters = true, .stun = 220}};
const StoneKind ice_block{{{"IceBlock", &kind::Bullet, make<Stone>, {.sprite = sprIceBlock}}, lob},
                          {.slow = 300, .chips = frosty_blue}};
const StoneKind freezing_ice_block{{{"FreezingIceBlock", &kind::IceBlock, make<Stone>, {.sprite = sprIceBlock}}, lob},
                                   {.only_monsters = true, .freeze = 220, .chips = frosty_blue}};
// Bound to the whole StoneKind objects; a plain BulletKind copy would lose the burst row that
// Stone::destroy reads.
const BulletKind &kind::StoneBullet = stone_bullet, &kind::StunningStoneBullet = stunning_stone_bullet,
                 &kind::IceBlock = ice_block, &kind::FreezingIceBlock = freezing_ice_block;
const BulletKind kind::Caly{{"Caly", &kind::Bullet, make<::Caly>, {.sprite = sprCaly}}, lob};
const BulletKind kind::Gravel{{"Gravel", &kind::Bullet, make<Lobbed>, {.sprite = sprGravel}}, lob};
const BulletKind kind::Flint{{"Flint", &kind::Bullet, make<Lobbed>, {.sprite = sprFlint}}, lob};
const BulletKind kind::Bricks{{"Bricks", &kind::Bullet, make<Lobbed>, {.sprite = sprBricks}}, lob};
const BulletKind kind::BigBricks{{"BigBricks", &kind::Bullet, make<Lobbed>, {.sprite = sprBigBricks}}, lob};
