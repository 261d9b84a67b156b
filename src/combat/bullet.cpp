/*
 * Moves shots through the air and carries out what happens when they strike. A step first moves
 * the shot and finds its row, then applies the lanes' edge, falling, row changes and the chasm,
 * and last removes what is underground or out of view. pre_draw sets the position once more after
 * the collisions. For a hit, strike runs the shot's own effect before the target's harm, and
 * use_up settles whether the shot is spent.
 */
#include "bullet.h"

#include "assets.h"
#include "bursts.h"
#include "core/particle_types.h"
#include "factories.h"
#include "field.h"
#include "level/camera.h"
#include "level/level_main.h"
#include "runtime/numbers.h"
#include "runtime/sound.h"
#include "runtime/world.h"

const BulletKind kind::Bullet{{"Bullet", &kind::LevelObject, make<::Bullet>}};

void Bullet::create() {
  const BulletRow& row_here = row_of_kind();
  party = global::OwnParty;
  damage = row_here.damage;
  damage_type = row_here.damage_type;
  infinite_pierce = row_here.infinite_pierce;
  keeps_striking = row_here.keeps_striking;
  explosive = row_here.explosive;
  directional = row_here.directional;
  weightless = !row_here.falls;
  life_left = row_here.life;
  if (row_here.centred) y_offset = -sprite_height(sprite_index) / 2.0;
  shadow.xscale = shadow.yscale = row_here.shadow;
  position_init(y, 0);
  row_changing_z = z;
}

Particles& Bullet::particles() {
  // Set at each call, since the shot's depth changes with z; one less puts the particles in front
  // of it.
  particles_.set_depth(depth - 1);
  return particles_;
}

// Seen from the side it flies along the ground; it tilts as it climbs.
static double flight_angle(const Bullet& bullet) {
  const double direction = point_direction(0, 0, bullet.xspeed, bullet.zspeed);
  const double along = std::max(std::hypot(bullet.xspeed, bullet.zspeed), 0.01);
  // The cosine turns the tilt round for shots to the left, so that climbing points upwards either
  // way: with xspeed 10 and yspeed 10 the angle is 45, with xspeed -10 it is 180 - 45 = 135. The
  // lower limit on `along` avoids dividing by 0.
  return direction + std::cos(direction * degrees) * std::atan(bullet.yspeed / along) / degrees;
}

void Bullet::step() {
  if (is_paused()) return;
  if (life_left > 0 && --life_left <= 0) return remove();
  if (!directional) image_angle += row_of_kind().spin;
  else if (!rebounded) image_angle = flight_angle(*this) + (image_xscale < 0 ? 180 : 0);
  xspeed *= reflect;
  zspeed *= reflect;
  // Without this reset a reflect of -1 would turn the shot round again in each step.
  reflect = 1;
  position_update(y_offset);
  row = get_row(z);
  depth = -z - 6;
  if (!passes_edges && !has_trait(kind(), Trait::FliesOverLanes)) keep_to_lanes();
  if (energized) particles().burst(around(x, y, 10), global::partStatic, 3);

  // Must come before fall, which treats water and ground differently.
  above_water = over_water(x, row);
  in_water = above_water && height < 0;
  fall();
  change_row();
  sink_into_chasm();
  const bool underground = height < 0 && !above_water;
  if (underground || (!passes_edges && out_of_view())) remove();
}

// The upper edge of the rows, by kind of battlefield.
void Bullet::keep_to_lanes() {
  const LevelMain* level = level_main();
  if (!level) return;
  const double stage = level->stage;
  double edge = -1000;
  if (stage == stage::home || stage == stage::village) edge = 120;
  else if (stage == stage::tomb) edge = 100;
  else if (stage::has_water(stage) || stage == stage::forecourt || stage == stage::garden || stage == stage::library)
    edge = 80;
  if (z >= edge) return;
  // z is put on the edge first, so that a kind whose reach_lane_edge doesn't remove it goes on
  // from there.
  z = edge;
  reach_lane_edge();
}

void Bullet::fall() {
  if (weightless) {
    fall_speed = 0;
    return;
  }
  if (height > 0) fall_speed -= 2;
  else if (above_water) fall_speed -= 1;
  else fall_speed = 0;
  height += fall_speed;
  if (above_water) {
    // Over water a shot sinks on below the surface, down to 160; on the ground it stops at 0 and
    // loses its yspeed as well.
    height = std::max(height, -160.0);
  } else if (height <= 0) {
    height = 0;
    yspeed = 0;
  }
}

void Bullet::turn_into_row(int way) {
  row_changing = true;
  row_changing_direction = way;
  // The next row lies 80 away and change_row covers 8 a step, so the change takes ten steps.
  // row_changing stays set; reaching the target is what stops the movement.
  row_changing_z = z + 80 * way;
}

void Bullet::change_row() {
  if (!row_changing) return;
  if (row_changing_direction == -1) z -= z > row_changing_z ? 8 : 0;
  else z += z < row_changing_z ? 8 : 0;
}

bool Bullet::in_chasm() const { return height <= 0 && over_chasm(x, row, 320); }

void Bullet::sink_into_chasm() {
  if (!in_chasm()) return;
  // Shrinking by 1.1 a step, a shot of scale 1 falls below 0.01 and is removed after 49 steps.
  image_xscale /= 1.1;
  image_yscale /= 1.1;
  xspeed /= 1.1;
  if (std::abs(image_xscale) < 0.01 || std::abs(image_yscale) < 0.01) remove();
}

bool Bullet::out_of_view() const {
  const Camera* view = camera();
  if (!view) return false;
  const SpriteInfo& sprite = sprite_info(sprite_index);
  return x - sprite.xorigin > view->x + 400 || x + sprite.width - sprite.xorigin < view->x - 400 ||
         std::abs(z - view->y) > 400;
}

// After the collisions of the frame, so that a shot is seen where it struck.
void Bullet::pre_draw() {
  position_set(weightless ? Altitude::Kept : Altitude::FollowsGround, y_offset);
  shadow.x = x, shadow.y = ground;
  shadow.draw();
}

void Bullet::strike(Combatant& target) {
  hit(target);
  if (!explosive) target.take_hit(*this);
}

void Bullet::hit(Combatant&) {
  if (energized) discharge(40, DamageType::Plain, 15);
}

void Bullet::use_up(Combatant&) {
  // Only a pierce_times of exactly 0 lets the shot be removed: above 0 it pierces, and a negative
  // count keeps it too.
  if (!pierces() && pierce_times >= 0) remove();
}

void Bullet::discharge(double strength, DamageType type, double halt) {
  sound_play(sndDischarge, {.gain = 0.25, .priority = 10});
  const Blast blast{x, y, z, party, 30};
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    if (other.row != row || !in_blast(other, blast)) return;
    other.take_damage(strength, DeathReason::Ordinary, type);
    // A halt of 0 leaves a shock that is already running untouched.
    if (halt) other.shocked = halt;
  });
}
