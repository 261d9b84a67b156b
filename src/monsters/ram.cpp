#include "ram.h"

#include "core/particle_types.h"
#include "runtime/sound.h"
#include "runtime/world.h"

bool bump(Enemy& runner, double damage) {
  bool struck = false;
  const Box body = runner.box();
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    if (other.party == runner.party || other.row != runner.row || other.dead || !body.touches(other.box())) return;
    other.behurt(damage);
    runner.particles().burst(other.x - 16 * other.image_xscale, other.y - other.image_yscale, global::partFlash, 1);
    sound_play(sndBonk3, {.priority = 10});
    struck = true;
  });
  return struck;
}

void Ram::act(Humanoid& runner) {
  if (dash && !runner.dead) dash = !bump(runner, runner.swimming && row.afloat ? row.afloat : row.damage);
  runner.privateSpeedBoost = dash ? 3 : 0;
}
