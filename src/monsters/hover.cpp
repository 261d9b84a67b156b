/*
 * Moves a flyer towards its height by at most one step a frame and never past it; one that can't
 * act gets its weight back and is left to fall or rock.
 */
#include "hover.h"

#include "combat/bursts.h"

static void rock(Enemy& monster) {
  if (!monster.above_water || monster.height >= 0) return;
  const double size = monster.drawn_height();
  // A positive speed goes up. The result is 0 for a resting body with 0.425 of its size under
  // water: -2 * 0.85 + 4 * 0.425. Deeper, it is pushed up.
  monster.fall_speed = (monster.fall_speed - 2) * 0.85 + 4 * std::min(size, -monster.height) / size;
  // Only one that has just come down through the surface splashes.
  if (monster.height - monster.fall_speed < 0) return;
  burst_splash(monster.particles(), monster.x, monster.ground - monster.height);
}

void hover(Enemy& monster, double height, double pace, bool sinks) {
  monster.weightless = !monster.unable;
  if (monster.unable) return rock(monster);
  if (monster.dead) return;
  const double step = pace * monster.speed_modifier;
  if (monster.height < height) monster.height = std::min(monster.height + step, height);
  else if (sinks) monster.height = std::max(monster.height - step, height);
}

double height_before_house(const Enemy& monster, double height) {
  constexpr double house = 260;
  return !monster.on_players_side() && monster.x <= house ? 0 : height;
}
