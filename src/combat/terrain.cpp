// How the ground, water, pushes and whirlpools move a monster, and when they kill it.
#include "assets.h"
#include "bursts.h"
#include "enemy.h"
#include "field.h"
#include "level/field/battle_rooms.h"
#include "level/level_main.h"
#include "runtime/numbers.h"
#include "runtime/sound.h"
#include "runtime/world.h"

void Combatant::drown() {
  die(DeathReason::AtOnce);
  burst_splash(particles(), x, ground);
}

void Enemy::fly_thrown() {
  if (!being_thrown || has(Trait::ThrownByItself)) return;
  x -= 21 * image_xscale;
  if (height <= 0) being_thrown = false;
}

// fall comes before land and sink, so that they judge the height of this frame and not of the
// last; change_row follows them, because a height of 0 ends the hop.
void Enemy::meet_terrain() {
  const LevelMain* level = level_main();
  const RoomId room = world().room();
  above_water = over_water(x, row);
  if (above_water && height < 0 && is_sea(room)) drown();
  in_water = above_water && height < 0;
  if (spinning > 0) spin_in_vortex();
  look_for_glowstone(level && level->difficulty == difficulty::easy ? 160 : 200);
  fall();
  if (!weightless) {
    if (level && level->stage == stage::ship) fall_into_chasm();  // first: nobody lands on the air
    if (above_water) sink();
    else land();
  }
  change_row();
  x += knockback_speed;
  fade_knockback();
}

// Round and round, closer and deeper, as far as there is water to go round in. What dies meanwhile sinks first.
void Enemy::spin_in_vortex() {
  auto place = [&](double angle) {
    return Point{vortex_x + along_x(spin_radius, angle), vortex_z + along_y(spin_radius, angle)};
  };
  auto wet = [&](double angle) {
    const Point at = place(angle);
    return over_water(at.x, get_row(at.y - 40));
  };
  const Point now = place(spin_angle);
  x = now.x, z = now.y;
  double turn = 20;
  // Feels its way degree by degree when the full 20 would leave the water: with 7 wet degrees
  // ahead turn ends at 7, with none at 0.
  if (!wet(spin_angle + turn))
    for (turn = 0; turn < 20 && wet(spin_angle + turn + 1);) ++turn;
  spin_angle = std::fmod(spin_angle + turn, 360);
  spin_radius = std::max(spin_radius - 3, 10.0);
  const LevelMain* level = level_main();
  if (level && (level->stage == stage::dream || level->stage == stage::mountain)) z = std::clamp(z, 160.0, 478.0);
  height -= 5;
  // With a drawn height of 100 it is Held at -95 and let go at -100.
  death_reason = height > -drawn_height() ? DeathReason::Held : DeathReason::Ordinary;
}

void Enemy::fall() {
  // On the ground a downward speed is wiped but an upward one stays, or no hop would ever leave
  // it.
  if (!weightless && !in_air) {
    if (height > 0) fall_speed -= 2;
    else if (above_water) fall_speed -= 1;
    else fall_speed = std::max(fall_speed, 0.0);
  }
  height += fall_speed;
  if (weightless) fall_speed /= 2;  // who floats comes to rest
}

void Enemy::land() {
  if (buried && has(Trait::ClimbsOut)) {
    if (height >= 0) buried = false;
    return;
  }
  if (height > 0 || in_air) return;
  height = 0;
  // A landing at -24 without resistance gives -4: a blow of 16 and the small sound. At -32 it is
  // -12: a blow of 144 and the big one.
  const double excess = fall_speed + 20 + fall_resistance;
  if (excess >= 0 || material == Material::Metal) return;
  take_damage(excess * excess, DeathReason::Ordinary, DamageType::Plain, Body);
  sound_play(excess >= -10 ? sndFallSmall : sndFallBig, {.priority = 10});
  fall_speed = 0;
}

void Enemy::sink() {
  if (height >= 0) return;
  constexpr double deepest = -58;
  // RowsBoats helps only while there is a boat; NeverDrowns needs none.
  if (!has(Trait::NeverDrowns) && !(boat && has(Trait::RowsBoats))) return drown();
  if (height > deepest) return;
  height = deepest;
  if (death_reason == DeathReason::Held) death_reason = DeathReason::Ordinary;  // no whirl gets it any deeper
}

void Enemy::fall_into_chasm() {
  if (!over_chasm(x, row)) {
    in_chasm = in_air = false;
    return;
  }
  if (buried && height < 0) return die(DeathReason::AtOnce);  // nobody digs himself out of the air
  buried = false;
  // Reset on entry only, then 1 more each frame: from height 0 and with no fall speed, it is at
  // -496 after 31 frames and dies at -528 in the next.
  if (!in_chasm) chasm_fall_speed = 1;
  // in_air keeps fall from adding gravity and land from catching it.
  in_chasm = in_air = unable = true;
  height -= chasm_fall_speed;
  chasm_fall_speed += 1;
  if (row <= 1) depth = 120;  // behind the deck, and so is what it carries
  if (height <= -500) die(DeathReason::AtOnce);
}

void Enemy::throw_into_next_row() { hop_into_row(way_to_next_row(row)); }

// Over solid ground the speed runs from 20 down to -20 in steps of 2, so the hop takes 21 frames,
// enough for the 16 moves of 5 with which change_row covers 80. It comes down at -20, the fastest
// landing that land lets pass unharmed without resistance.
void Enemy::hop_into_row(int way) {
  fall_speed = 20;
  row_changing = true;
  row_changing_direction = way;
  row_changing_z = z + 80 * row_changing_direction;
}

void Enemy::change_row() {
  if (height <= 0) row_changing = false;
  if (!row_changing) return;
  if (row_changing_direction == -1) z -= z > row_changing_z ? 5 : 0;
  else z += z < row_changing_z ? 5 : 0;
}

void Enemy::fade_knockback() {
  // A push of 10 lasts 10 frames on the ground, 5 in water and about 100 in the air.
  const double fading = in_water ? 2 : height > 0 && !weightless ? 0.1 : 1;
  knockback_speed = sign(knockback_speed) * std::max(std::abs(knockback_speed) - fading, 0.0);
  if (knockback_speed <= 0) knocked_back = false;
}

void Enemy::meet_lava() {
  if (world().room() != roomVododirorLava) return;
  // Doubles as the test for being over the lava, which leaves out rows 2 to 5.
  shadow.off = x > 260 && x < 980 && (row <= 1 || row >= 6);
  if (shadow.off && height <= 0) die(DeathReason::AtOnce);
}
