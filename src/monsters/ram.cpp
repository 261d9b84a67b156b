/*
 * bump() deals the blows and counts them; Ram::act() charges with it until the count isn't 0, then
 * gives up dash, which nothing here sets again.
 */
#include "ram.h"

#include "core/countdown.h"
#include "core/particle_types.h"
#include "level/effects/field_effects.h"
#include "runtime/sound.h"
#include "runtime/world.h"
#include "water_body.h"

int bump(Enemy& runner, double damage) {
  int struck = 0;
  const Box body = runner.box();
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    if (other.party == runner.party || other.row != runner.row || other.dead || !body.touches(other.box())) return;
    other.take_damage(damage);
    runner.particles().burst(other.x - 16 * other.image_xscale, other.y - other.image_yscale, global::partFlash, 1);
    sound_play(sndBonk3, {.priority = 10});
    ++struck;
  });
  return struck;
}

void Ram::act(Humanoid& runner) {
  constexpr double between_waves = 10;
  wave_timer = timer_go(wave_timer);
  if (dash && runner.swimming && wave_timer <= 0) {
    force_wave_create(runner);
    wave_timer = between_waves;
  }
  if (dash && !runner.dead) {
    const int struck = bump(runner, runner.swimming && row.afloat ? row.afloat : row.damage);
    dash = !struck;
    if (struck && row.wrecked) {
      // Paid for each one struck: two at a cost of 100 take 200.
      runner.hp -= struck * row.wrecked;
      break_boat(runner);
    }
  }
  // Added to the usual speed, 3 makes the fourfold charge.
  runner.own_speed_boost = dash ? 3 : 0;
}
