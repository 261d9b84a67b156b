// What is thrown in an arc and does its work where it comes down. Nothing is struck on the way.
#include "thrown.h"

#include "assets.h"
#include "kinds.h"
#include "lobbed.h"
#include "runtime/sound.h"
#include "runtime/world.h"

void SpikeBall::create() {
  position_init(y + 20, 0);
  zspeed = 10;
  party = global::OwnParty;
}

void SpikeBall::step() {
  if (is_paused()) return;
  image_angle += 10;
  depth = -z - 6;
  // Asking for a flight_time above 0 gives the ball at least one step of its arc, even if it
  // starts at ground height.
  if (height <= 0 && flight_time > 0) {
    auto& needle = world().create<GiantNeedle>(kind::GiantNeedle, x, ground, 0);
    needle.position_init(z, 0);
    // create() gave the needle global::OwnParty; the ball's side has to replace it before the
    // alarm strikes.
    needle.party = party;
    return remove();
  }
  flight_time += 1;
  height = lobbed_height(flight_time);
  position_set(Altitude::Kept);
}

void GiantNeedle::create() {
  position_init(y, 0);
  party = global::OwnParty;
  alarm[Strike] = 10;
  image_xscale = image_yscale = 0;
}

void GiantNeedle::alarm_event(int) {
  image_xscale = image_yscale = 1;  // the whole spike strikes at once
  // The box is taken at full size and kept, since the scale goes back to 0 for step() to grow the
  // spike from.
  const Box spike = box();
  image_xscale = image_yscale = 0;
  const int row = get_row(z);
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    if (other.row == row && other.party != party && other.box().touches(spike))
      other.take_damage(180, DeathReason::Ordinary, DamageType::Plain, Combatant::Body);
  });
  has_struck = true;
  if (!sounded) sound_play(sndGiantNeedle, {.priority = 10});
  // Each needle is marked, so others that strike in this frame stay silent. Their next unpaused
  // step() clears the mark.
  world().each<GiantNeedle>(kind::GiantNeedle, [](GiantNeedle& other) { other.sounded = true; });
}

void GiantNeedle::step() {
  if (is_paused()) return;
  sounded = false;
  position_set(Altitude::FollowsGround);
  depth = -z - 6;
  if (!has_struck) return;
  // Five steps bring the scale from 0 to 1 while the fade is already running.
  image_xscale = image_yscale = std::min(image_xscale + 0.2, 1.0);
  fade_by(0.1);
}

const Kind kind::SpikeBall{"SpikeBall", &kind::LevelObject, make<::SpikeBall>, {.sprite = sprSpikeBall}};
const Kind kind::GiantNeedle{"GiantNeedle", &kind::LevelObject, make<::GiantNeedle>, {.sprite = sprGiantNeedle}};
