/*
 * Keeps a carried thing with its bearer, and breaks, empties and removes it when it dies or leaves
 * the field to the right.
 */
#include "burden.h"

#include "combat/figure.h"

void Burden::create() {
  Enemy::create();
  image_speed = 0;
}

void Burden::step() {
  Enemy::step();
  Enemy* bearer = owner.get();
  if (bearer) {
    depth = bearer->depth + 1;
    if (bearer->mode == Enemy::OnShow) death_reason = DeathReason::AtOnce;  // one that was only shown leaves nothing
  }
  image_index = cracked();
  if (pausing) return;
  // Has to follow `held` each frame, so that the thing falls once it is let go.
  weightless = held;
  if (mode == OnShow) return;
  constexpr double off_field = 1084;
  if (x > off_field || dead) {
    // Past the edge but alive, it lets out whoever is inside without shattering.
    if (dead && death_reason == DeathReason::Ordinary) shatter();
    if (death_reason == DeathReason::Ordinary) let_out();
    return remove();
  }
  if (bearer) follow_master_of(*bearer);
  act();
}

void Burden::draw() {
  if (!held) Enemy::draw();
}

// Moves the thing as well as drawing it: step() tests the `x` that was set here. draw() skips a
// held one, which would otherwise be seen twice.
void Burden::draw_held(double ahead, double up) {
  const Enemy* bearer = owner.get();
  if (!bearer || !held) return;
  const Point hand =
      beside({0, 0, bearer->facing() * bearer->image_angle}, bearer->image_xscale, bearer->image_yscale, -ahead, -up);
  x = bearer->x + hand.x, height = bearer->height - hand.y, z = bearer->z;
  image_angle = bearer->image_angle;
  in_chasm = bearer->in_chasm;  // falls with him, in one piece
  position_update();
  Enemy::draw();
}
