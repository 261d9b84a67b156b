/*
 * Burns down a bomb's fuse: create() takes the numbers from the kind, light_fuse() starts it, and
 * step() counts, flashes and swells the bomb until the child's burst(), then removes it.
 */
#include "fuse_bomb.h"

#include "assets.h"
#include "combat/machine_painter.h"
#include "core/countdown.h"
#include "core/progress.h"
#include "projectiles/flying_tnt.h"
#include "runtime/numbers.h"
#include "runtime/sound.h"

void FuseBomb::create() {
  Machine::create();
  const BombRow& how = static_cast<const BombKind&>(kind()).bomb;
  blast_timer = how.fuse;
  ready = how.lit;
  range = how.range;
  if (global::InstantActivation) light_fuse();
}

void FuseBomb::light_fuse() {
  sound_play(sndFuse, {.priority = 10});
  ready = true;
}

void FuseBomb::break_down() {
  // A lit one has its fuse cut to the last frame, so step() still does the blast.
  if (ready) blast_timer = 1;
  else remove();
}

void FuseBomb::step() {
  Machine::step();
  if (stopped || !alive()) return;
  if ((charmed || star_power) && !ready) light_fuse();
  // A shard doesn't lengthen a fuse that is already below 30.
  if (star_power) blast_timer = std::min(blast_timer, 30.0);
  if (!ready) return;
  flash_timer = (flash_timer + 1) % 20;
  blast_timer = alarm_go(blast_timer);
  if (blast_timer <= 5) {
    basic_xscale += 0.1;
    basic_yscale += 0.1;
  }
  if (!alarm_triggered(blast_timer)) return;
  burst();
  die(DeathReason::AtOnce);
  remove();
}

// Frame 0 gives 0, frame 10 gives 1 and frame 20 is 0 again, which is why flash_timer wraps at 20.
double flash_of_fuse(int frames) { return (std::sin((18 * frames - 90) * degrees) + 1) / 2; }

void FuseBomb::compose(MachinePainter& paint) const {
  paint.part(sprite_index, image_index, 0, 0, {.white = flash_of_fuse(flash_timer)});
}

void FuseBomb::throw_four_more() {
  for (const auto& [xspeed, zspeed] : {std::pair{0, -5}, {5, 0}, {0, 5}, {-5, 0}}) {
    FlyingTNT& block = throw_tnt(*this, xspeed, zspeed);
    block.charged = charged;
    block.range = range;
  }
  shout(sndFireInTheHole);
}
