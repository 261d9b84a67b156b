/*
 * The functions in the namespace move a saucer of whatever class, and Saucer puts them together
 * for enemies: it arrives high up, hovers while it stays, works while it lives, and once dead
 * falls until it crashes. take_place() runs after each change of height, so that row and shadow
 * fit before work() or crash().
 */
#include "saucer.h"

#include "assets.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/field.h"
#include "core/layers.h"
#include "level/level_table.h"
#include "runtime/sound.h"

namespace saucer {

void arrive(Combatant& saucer) {
  // The ground is put as far below as the saucer is high, so it appears where it was created.
  saucer.position_init(saucer.y + sky, sky);
  saucer.row = get_row(saucer.z);
  saucer.weightless = true;
  saucer.shadow.xscale = saucer.shadow.yscale = 0;
  saucer.image_speed = 0;
}

// Closes a third of the gap each time: from 400 towards 100 it goes to 300.
void hover(Combatant& saucer, double at) { saucer.height -= (saucer.height - at) / 3; }

bool fly_off(Combatant& saucer, double out_of_sight) {
  // Grows by a third of itself, 90 to 120 to 160, so it needs a height above 0 to start from.
  saucer.height += saucer.height / 3;
  return saucer.height >= out_of_sight;
}

void appear_over(Combatant& saucer, int row, int column) {
  saucer.x = column_x(column);
  saucer.position_init(row_ground(row), saucer.height);
}

void take_place(Combatant& saucer) {
  constexpr double higher = 32;
  saucer.position_update(-higher * saucer.image_yscale);
  saucer.row = get_row(saucer.z);
  saucer.weightless = !saucer.dead;
  // None from 600 up, full size at 200, and 1.5 on the ground.
  saucer.shadow.xscale = saucer.shadow.yscale = std::max((600 - saucer.height) / 400, 0.0);
}

void crash(Combatant& saucer, const Crash& crash) {
  if (saucer.above_water) {
    burst_splash(saucer.particles(), saucer.x, saucer.ground - saucer.height);
  } else {
    // Needs an entry for each difficulty; with 0 there the burst is only seen.
    const double damage = crash.damage[static_cast<size_t>(situation().difficulty)];
    if (damage > 0) explode({saucer.x, saucer.y, saucer.z, saucer.party, crash.radius}, damage);
    burst_explosion(saucer.x, saucer.y, crash.radius, crash.clouds);
  }
  saucer.remove();
}

}  // namespace saucer

void Saucer::create() {
  Enemy::create();
  saucer::arrive(*this);
  if (!sound_is_playing(sndUFO)) sound_play(sndUFO, {.priority = 10});
}

void Saucer::step() {
  Enemy::step();
  shine();
  // Cleared after Enemy::step(), so neither lasts into the next one.
  stunned = iced = 0;
  if (pausing || !alive()) return;  // the water may have it
  image_index = trim;
  if (stays() && !dead) saucer::hover(*this, hovering());
  saucer::take_place(*this);
  if (!dead) work();
  else if (height <= 0) saucer::crash(*this, crash());
}

void Saucer::shine() const { draw_light(x, y, 100, 100, colour::black, 1); }

Colour Saucer::lamp_colour() const {
  constexpr Colour colours[] = {colour::red, colour::lime, colour::blue};
  return colours[std::clamp(trim, 0, 2)];
}

void Saucer::draw() {
  Enemy::draw();
  const std::array<double, 4> strengths = tint();
  const ShaderScope shader(shdrEnemy, strengths);
  const Look look{drawn_scale() * image_xscale, drawn_scale() * image_yscale, image_angle, image_blend, image_alpha};
  const double left = x - 27 * drawn_scale(), up = 17 * drawn_scale();
  // The order is that of the layers: the ball lies under the hull, window and lamps over it.
  draw_sprite(sprUFOBall, window_index, left, y + up, look);
  draw_sprite(sprUFOBody, hull(), x, y, look);
  draw_hull_marks(look);
  draw_sprite(sprUFOWindow, window_index, left, y - up, look);
  draw_lamps(look);
  window_index = (window_index + 1) % 5;
}
