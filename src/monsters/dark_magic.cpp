/*
 * Sets puffs of smoke on four great circles round the target, mirrored to the side the caster
 * faces, and gives each the centre, angle and turn it moves by.
 */
#include "dark_magic.h"

#include "level/effects/dark_smoke.h"
#include "level/kinds.h"
#include "runtime/canvas.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/world.h"

// Pure red and blue would swallow the shading of the puffs.
constexpr Colour crimson{236, 84, 110}, indigo{112, 116, 240};

void sweep_smoke(const Combatant& caster, Point target, int puffs) {
  struct Arc {
    double dx, dy, radius, from, turn;
    Colour colour;
  };
  static const double root = std::sqrt(3.0);
  static const Arc arcs[] = {{-400, 400 * root, 775, 110, -3, crimson},
                             {-400, -400 * root, 775, 230, 3, indigo},
                             {-400 * root, 400 / root, 725, 320, 3, indigo},
                             {-400 * root, -400 / root, 725, 20, -3, crimson}};
  const double way = caster.facing();
  for (const Arc& arc : arcs)
    for (int puff = 0; puff < puffs; ++puff) {
      auto& smoke = world().create<DarkSmoke>(kind::DarkSmoke, target.x, target.y);
      // The centres of the first two arcs lie 800 from the target and radii run from 775 to 825,
      // so the band of smoke passes over it. The other two lie about 730 away, with radii from 725
      // to 775.
      smoke.radius = arc.radius + random_looks().real(0, 50);
      const double angle = arc.from + random_looks().real(0, 20);
      // Facing left, angle, turn and centre have to be mirrored together: 110 degrees becomes 70.
      smoke.angle = way > 0 ? angle : 180 - angle;
      smoke.angle_speed = arc.turn * way;
      smoke.center_x = target.x + arc.dx * way;
      smoke.center_y = target.y + arc.dy;
      smoke.target_x = target.x, smoke.target_y = target.y;
      smoke.x = smoke.center_x + along_x(smoke.radius, smoke.angle);
      smoke.y = smoke.center_y + along_y(smoke.radius, smoke.angle);
      smoke.image_blend = arc.colour;
    }
}
