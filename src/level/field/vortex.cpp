#include "assets.h"
#include "runtime/world.h"
#include "water.h"

const Kind kind::Vortex{"Vortex", &kind::LevelObject, make<::Vortex>, {.sprite = sprVortex, .depth = 19}};

constexpr double fastest = 180;  // degrees a frame

void Vortex::step() {
  if (!hopper) angle_acceleration = -1;
  angle_speed = std::clamp(angle_speed + angle_acceleration, -fastest, fastest);
  image_alpha = angle_speed / 30;
  if (!hopper && angle_speed <= 0) return remove();
  image_angle += angle_speed;
  image_xscale = image_yscale = size;
  if (growing) size += (max_size - size) / 3;
}

// Turned in a picture of its own, of which only what lies on water is shown. Where the whole field is water there is no
// pool to cut it.
void Vortex::draw() {
  const Pool* pool = world().first<Pool>(kind::Pool);
  const double scale = image_xscale, radius = sprite_width(sprite_index) / 2.0;
  if (scale <= 0) return;
  if (!whirl.exists()) whirl = Surface(int(2 * radius), int(2 * radius));
  {
    const DrawInto into(whirl);
    clear(colour::black, 0);
    draw_sprite(sprite_index, 0, radius, radius, {.angle = image_angle, .alpha = image_alpha});
  }
  const double left = x - radius * scale, top = y - radius * scale;
  const Box vortex{left, top, x + radius * scale, y + radius * scale};
  const Box seen = pool ? common(vortex, pool->area()) : vortex;
  if (seen.empty()) return;
  const Box part{(seen.left - left) / scale, (seen.top - top) / scale, (seen.right - left) / scale,
                 (seen.bottom - top) / scale};
  draw_surface_part(whirl, part, seen.left, seen.top, {.xscale = scale, .yscale = scale, .blend = image_blend});
}
