#include "dazzle.h"

#include "combat/bullet.h"
#include "combat/enemy.h"
#include "level/screen_colours.h"
#include "projectiles/kinds.h"
#include "runtime/world.h"

void dazzle(int party, const Flash& flash) {
  if (ColorScreen* screen = color_screen())
    screen->white = flash.frames, screen->white_alpha = 1, screen->white_alpha_speed = -flash.fading;
  world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
    if (monster.party == party) return;
    monster.Stunned = flash.stun;
    monster.invisible = false;
  });
  world().each<Bullet>(kind::PsychicSphere, [&](Bullet& sphere) {
    if (sphere.party != party) sphere.remove();
  });
}
