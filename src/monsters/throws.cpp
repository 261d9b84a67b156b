/*
 * Times throws by the walking pace: take_aim turns basic_xspeed into the frames for a cell of 80,
 * 160 at a speed of 0.5, and act calls it again before each shot.
 */
#include "throws.h"

#include "combat/bullet.h"
#include "core/countdown.h"

void Throws::take_aim(const Humanoid& thrower) {
  constexpr double cell = 80;
  throw_timer = std::round(std::abs(cell / thrower.basic_xspeed));
}

void Throws::act(Humanoid& thrower) {
  const bool throws = thrower.mode == Enemy::Walking && !thrower.unable && !thrower.entered_house;
  if (throws) throw_timer = alarm_go(throw_timer, thrower.speed_modifier);
  if (!alarm_triggered(throw_timer)) return;
  take_aim(thrower);
  thrower.shoot(*row.missile, 0, row.speed).x = thrower.x + row.behind * thrower.image_xscale;
}
