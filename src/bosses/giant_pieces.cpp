/*
 * Moves, draws and arms the lumps that the giant breaks into, and makes the crack and dust of his
 * blows. glide() only notes a way; step() then walks it frame by frame, puts the lump on the
 * ground and harms what is near, while touch() adds the harm to machines in its row. Drawing keeps
 * its own state, which blends between a lump alone and its share of the joined face.
 * crack_ground() stands apart from this and creates short-lived objects that look after
 * themselves.
 */
#include "giant_pieces.h"

#include "assets.h"
#include "combat/bursts.h"
#include "combat/machine.h"
#include "core/countdown.h"
#include "core/particle_types.h"
#include "runtime/numbers.h"
#include "runtime/world.h"

constexpr double bite = 10;  // a frame

void GiantCarcass::create() { position_init(y, 0); }

// touch() compares rows, so the row has to be taken anew from z whenever the lump has moved.
void GiantCarcass::place() {
  position_update(-40);
  row = get_row(z);
  depth = -z - 5;
}

// Starts from wherever the lump is now, so a new way may cut off an old one. With in_frames at 0
// it doesn't move at all, not even to the target.
void GiantCarcass::glide(double to_x, double to_z, double in_frames, Easing by) {
  original_x = x, original_z = z;
  target_x = to_x, target_z = to_z;
  frame = 0, frames = in_frames;
  easing = by;
}

void GiantCarcass::step() {
  if (is_paused()) return;
  if (frame < frames) {
    ++frame;
    x = eased(0, frames, easing, original_x, target_x, frame);
    z = eased(0, frames, easing, original_z, target_z, frame);
  }
  place();
  // Distance is measured on the ground, so height doesn't matter. Larger victims are reached from
  // farther off: 30 at scale 1, 45 at 1.5. Mirrored ones have a negative scale, hence the abs.
  world().each<Combatant>(kind::Object, [this](Combatant& other) {
    const double reach = 30 * std::abs(other.image_xscale);
    if (other.party != party && !other.dead && point_distance(x, z, other.x, other.z) <= reach) other.take_damage(bite);
  });
}

// Comes on top of the bite in step(): a machine of the other side that is near enough for both
// loses 10 and 10 in a frame.
void GiantCarcass::touch(Instance& other) {
  auto& machine = static_cast<Machine&>(other);
  if (pausing || machine.party == party || machine.row != row) return;
  machine.take_damage(bite, DeathReason::Ordinary, DamageType::Plain, Combatant::Body);
}

void GiantCarcass::pre_draw() { GroundShadow{1.5, 1.5, 1, x, ground}.draw(); }

// Each is a piece of his face. Where several lie in one place, they show as much of it as they make up: so one sees
// what is still missing.
void GiantCarcass::draw() {
  constexpr double pitch = 62, joined = 0.5;  // from piece to piece in the picture, and how small it is then
  // Five frames lead from apart to joined or back, so the picture doesn't jump when lumps meet or
  // part.
  joining_ = std::clamp(joining_ + (lies_with_others() ? 0.2 : -0.2), 0.0, 1.0);
  pulse_ = std::fmod(pulse_ + std::numbers::pi / 10, 2 * std::numbers::pi);
  const double size = 1 - (1 - joined) * joining_, swelling = 0.05 * (1 - joining_) * std::sin(pulse_);
  const int column = 1 - order / 4;
  const double line = 1.5 - order % 4, apart = pitch * joined * joining_, above_ground = 22 * joining_;
  draw_sprite(sprite_index, order, x + apart * column, y + apart * line - above_ground,
              {.xscale = size + swelling, .yscale = size - swelling});
  // One lump draws for the whole group, or the picture in the middle would be laid over itself.
  const bool in_front = order == 0;
  if (in_front) draw_what_joins_them();
}

// Shots do nothing here. What does appears in their midst like a thought: a bomb that may lie on the belt.
void GiantCarcass::draw_what_joins_them() const {
  double middle_x = 0, middle_y = 0;
  // The lump that draws is counted too, so this is at least 1 and the division below holds.
  const int all = world().count(kind());
  world().each<GiantCarcass>(kind(), [&](const GiantCarcass& piece) {
    middle_x += piece.x / all;
    middle_y += piece.y / all;
  });
  const double alpha = (0.6 + 0.2 * std::sin(pulse_)) * (1 - joining_);
  draw_sprite(sprGravitationVortex, 0, middle_x, middle_y, {.xscale = 0.9, .yscale = 0.9, .alpha = alpha});
  draw_sprite(sprGravitationBomb, 0, middle_x, middle_y, {.xscale = 1.5, .yscale = 1.5, .alpha = alpha});
}

bool GiantCarcass::lies_with_others() const {
  int here = 0;
  world().each<GiantCarcass>(kind(), [&](const GiantCarcass& other) { here += same_place(other); });
  // The loop meets this lump as well, so one match means that it lies alone.
  return here > 1;
}

const Kind kind::GiantCarcass{
    "GiantCarcass", &kind::LevelObject, make<::GiantCarcass>, {.sprite = sprGiantCarcass}, {&kind::Machine}};

namespace {

class GiantCrack : public LevelObject {
 public:
  double fade_timer = 30;
  FIELDS(LevelObject, fade_timer)

  void step() override {
    if (is_paused()) return;
    fade_timer = timer_go(fade_timer);
    if (fade_timer > 0) return;
    fade_by(1 / 30.0);
  }
};

class GiantDust : public FieldObject {
 public:
  void create() override {
    position_init(y, 0);
    image_xscale = image_yscale = 0.3;
  }
  void step() override {
    depth = -z;
    if (is_paused()) return;
    // From 0.3 the cloud reaches full size, and with it an alpha of about 0, after some seven
    // steps. crack_ground() divides by that 7.
    image_xscale = image_yscale = image_xscale + 0.1;
    image_alpha = 1 - image_xscale;
    if (image_alpha <= 0) return remove();
    position_set(Altitude::FollowsGround, -sprite_width(sprite_index) / 2.0);
    particles_.set_depth(depth);
    particles_.burst(around(x, y, 16), chip({64, 64, 64}), 4 * global::ParticleModifier);
  }

 private:
  Particles particles_;
};

const Kind crack{"GiantCrack", &kind::LevelObject, make<GiantCrack>, {.sprite = sprGiantCrack, .depth = 30}};
const Kind dust{"GiantDust", &kind::LevelObject, make<GiantDust>, {.sprite = sprGiantDust}};

}  // namespace

void crack_ground(double x, double z, double direction, double half_angle, double reach) {
  world().create(crack, x, z - get_ground_height(x, z));
  constexpr int puffs = 11;
  for (const double slower : {0, 7, 14})
    for (int puff = 0; puff < puffs; ++puff) {
      // The puffs fan out from one edge to the other: puff 0 at -half_angle, 5 straight ahead, 10
      // at +half_angle. A reach of 210 gives speeds of 30, 23 and 16, so the dust lies in three
      // rings.
      const double way = direction + half_angle * (2.0 * puff / (puffs - 1) - 1), speed = reach / 7 - slower;
      auto& cloud = world().create<GiantDust>(dust, x, z);
      cloud.position_set_speed(along_x(speed, way), 0, along_y(speed, way));
    }
}
