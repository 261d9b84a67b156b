#include "dark_smoke.h"

#include "assets.h"
#include "core/layers.h"
#include "runtime/numbers.h"

const Kind kind::DarkSmoke{"DarkSmoke", &kind::LevelObject, make<::DarkSmoke>, {.sprite = sprDarkSmoke, .depth = -709}};

constexpr double drawn_scale = 1.5, fade = 0.1;
constexpr double shade = 0.05;  // of the darkness that each puff adds: where many meet the caster must still be seen

void DarkSmoke::create() { image_xscale = image_yscale = 0.5; }

void DarkSmoke::step() {
  if (is_paused()) return;
  type == FliesOut ? fly() : spiral();
}

void DarkSmoke::spiral() {
  // Nearer than this it would pass the target with its next step.
  const double reach = radius * std::sin(std::abs(angle_speed) / 2 * degrees) * 3.5;
  if (point_distance(x, y, target_x, target_y) > reach) {
    angle += angle_speed;
    x = center_x + along_x(radius, angle);
    y = center_y + along_y(radius, angle);
    return;
  }
  x = target_x, y = target_y;
  fade_by(fade);
}

void DarkSmoke::fly() {
  x += along_x(radius, angle);
  y += along_y(radius, angle);
  fade_by(fade);
}

void DarkSmoke::pre_draw() {
  if (!global::darkSurface.exists()) return;
  const DrawInto into(global::darkSurface);
  const BlendScope blend(Blend::OneOne);
  draw_sprite(
      sprite_index, 0, x, y,
      {image_xscale * drawn_scale, image_yscale * drawn_scale, image_angle, colour::black, image_alpha * shade});
}

void DarkSmoke::draw() {
  draw_sprite(sprite_index, 0, x, y,
              {image_xscale * drawn_scale, image_yscale * drawn_scale, image_angle, image_blend, image_alpha / 2});
}
