// The marks that lie over every monster, whatever draws its figure.
#include "assets.h"
#include "core/layers.h"
#include "enemy.h"
#include "level/level_main.h"
#include "runtime/canvas.h"
#include "runtime/numbers.h"
#include "runtime/random.h"

void Enemy::pre_draw() {
  flash();
  if (dead && death_reason == DeathReason::Ordinary) hurt_alpha = 0.5;  // a body stays red
  // Set anew in every frame, so the look ends with the shard.
  shard_alpha = carries_star_shard ? 0.5 : 0;
  shadow.draw();
}

void Enemy::draw() {
  if (!has_limbs) draw_sprite_above_water();
  // A monster wholly under water gets no marks either.
  if (sunk() < drawn_height()) draw_marks();
}

void Enemy::draw_sprite_above_water() const {
  const std::array<double, 4> strengths = tint();
  const ShaderScope scope(shdrEnemy, strengths);
  const Colour blend = blood_red ? stain(colour::red) : image_blend;
  if (sunk() == 0) {
    draw_sprite(sprite_index, image_index, x, y, {image_xscale, image_yscale, image_angle, blend, image_alpha});
    return;
  }
  const SpriteInfo& sprite = sprite_info(sprite_index);
  // Counted in rows of the unscaled picture. With a height of 100, a scale of 0.5 and 20 pixels
  // sunk, the upper 60 rows remain; they take 30 pixels on the screen and end at the ground line.
  const double shown = sprite.height - sunk() / std::abs(image_yscale);
  if (shown <= 0) return;
  // A part is placed by its top left corner, not by the sprite's origin, so the origin is taken
  // off by hand. A negative image_xscale turns that shift round and keeps the mirrored picture in
  // place.
  draw_sprite_part(sprite_index, image_index, {0, 0, static_cast<double>(sprite.width), shown},
                   x - sprite.xorigin * image_xscale, ground - shown * image_yscale,
                   {image_xscale, image_yscale, 0, blend});
}

void Enemy::draw_marks() const {
  const Look look{image_xscale, image_yscale, image_angle};
  if (iced > 0 && height >= 0) draw_sprite(sprFreeze, 0, x, y, look);

  const double body = drawn_height();
  // The top of the head follows the body as it falls: at an angle of 90 a body of 80 has it 80
  // pixels to the left of x, level with y.
  const double top_x = x - body * std::sin(image_angle * degrees), top_y = y - body * std::cos(image_angle * degrees);
  for (double dizzy : {stunned, dazed})
    for (int star = 0; star < 5 && dizzy > 0; ++star)
      draw_sprite(sprStar, 0, top_x + image_xscale * along_x(24, star_angle + 72 * star),
                  top_y + image_yscale * along_y(12, star_angle + 72 * star), look);

  const double middle_x = (x + top_x) / 2, middle_y = (y + top_y) / 2;
  // Lies over the middle of the body, halfway between feet and head, and trembles unless the game
  // pauses.
  auto veil = [&](Sprite sprite, double size, double alpha, int copies) {
    double dx = 0, dy = 0;
    for (int copy = 0; copy < copies; ++copy) {
      const double shake = pausing ? 0 : copy ? 4 : 2;
      dx += random_looks().real(-shake, shake + 0.001), dy += random_looks().real(-shake, shake + 0.001);
      draw_sprite(sprite, 0, middle_x + dx, middle_y + dy,
                  {.xscale = image_xscale * size, .yscale = image_yscale * size, .alpha = alpha});
    }
  };
  if (parasitized) veil(sprParasitized, 1, 0.2, 2);
  if (looks_withered()) veil(sprWithered, 1, 0.45, 2);
  if (poisoned > 0) veil(sprPoisoned, 0.5, 0.3, 1);

  const LevelMain* level = level_main();
  if (rallied && level && level->difficulty > difficulty::easy && hp > 1) {
    // From hard on, the double flag shows above half health: of 200, 101 still has it and 100 has
    // the single one.
    const bool twice = level->difficulty >= difficulty::hard && hp > max_hp / 2;
    draw_sprite(twice ? sprEmperorZombieRallyDoubleFlag : sprEmperorZombieRallyFlag, 0, x, middle(), {.alpha = 0.5});
  }
  if (under_gravel > 0) draw_sprite(sprGravel, 0, x + 10, y - 86, look);
}
