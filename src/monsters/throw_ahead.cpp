/*
 * Creates the small one at the thrower's z and on its side, then sets it flying; if none is
 * created, only the sounds remain.
 */
#include "throw_ahead.h"

#include "combat/factories.h"

void throw_ahead(const Enemy& thrower, MonsterId small_one, double x, double height) {
  sound_play(sndSwing, {.priority = 10});
  play_one({sndImpThrow1, sndImpThrow2});
  Enemy* thrown = enemy_create(x, thrower.z, small_one, thrower.party);
  if (!thrown) return;
  thrown->position_init(thrower.z, height);
  thrown->fall_speed = 10 * thrower.image_yscale;
  thrown->being_thrown = true;
  thrown->follow_master_of(thrower);
}
