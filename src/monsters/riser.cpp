/*
 * Lifts a buried monster by 5 a call with dirt and noise until it reaches the ground, and draws
 * only what is out already.
 */
#include "riser.h"

#include "assets.h"
#include "combat/bursts.h"
#include "core/particle_types.h"
#include "runtime/canvas.h"

void Riser::run(Combatant& monster, bool buried) {
  if (!buried || monster.height >= 0) return fall_silent();
  monster.particles().burst({monster.x - 30, monster.ground, monster.x + 30, monster.ground, Area::Line},
                            thrown_up_dirt(), 2 * global::ParticleModifier);
  if (!sound_is_playing(digging_)) digging_ = sound_play(sndDirtRise, {.priority = 10});
  monster.height += 5;
}

void Riser::fall_silent() {
  // The handle is cleared too, so that the next rise starts its own sound.
  sound_stop(digging_);
  digging_ = 0;
}

// Drawn aside first, and only what is above the ground line shown.
void draw_above_ground(const Combatant& monster, Pose pose, const std::function<void(const Pose&)>& draw_figure) {
  constexpr int width = 420, height = 300, middle = 210, feet = 256;  // giants fit in, too
  // One surface serves all monsters in turn, hence the clearing; it is made anew if it was lost.
  static Surface aside;
  if (!aside.exists()) aside = Surface(width, height);
  pose.x = middle, pose.y = feet;
  {
    const DrawInto into(aside);
    clear(colour::black, 0);
    draw_figure(pose);
  }
  // At height -56 the ground line is at row 200, and the 56 rows down to the feet are cut off.
  const double shown = feet + monster.height;
  if (shown > 0) draw_surface_part(aside, {0, 0, width, shown}, monster.x - middle, monster.y - feet);
}
