/*
 * Whitens the screen, then goes through the monsters and psychic spheres of any party but the
 * given one, stunning and revealing the former and removing the latter.
 */
#include "dazzle.h"

#include "combat/bullet.h"
#include "combat/enemy.h"
#include "level/effects/screen_colours.h"
#include "projectiles/kinds.h"
#include "runtime/world.h"

void dazzle(int party, const Flash& flash) {
  // By default 30 frames at 1/30 each use up the full 1.
  veil_white(flash.frames, 1, -flash.fading);
  world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
    if (monster.party == party) return;
    monster.stunned = flash.stun;
    monster.invisible = false;
  });
  world().each<Bullet>(kind::PsychicSphere, [&](Bullet& sphere) {
    if (sphere.party != party) sphere.remove();
  });
}
