/*
 * act() looks for a target and sets mode by it; casts() reads that mode, and while it holds
 * swing_arms() drives the swing and calls the child's cast() whenever swing_to_cast() reports one.
 */
#include "mage.h"

#include "aim.h"
#include "core/layers.h"
#include "runtime/numbers.h"

Combatant* Mage::find_target() const { return target_ahead(*this); }

void Mage::act() {
  if (mode == OnShow || unable || dead) return position_set_speed(0, 0, 0);
  attack_target = find_target();
  mode = attack_target ? Attacking : Walking;
  if (mode == Attacking) position_set_speed(0, 0, 0);
}

void Mage::swing_arms() {
  if (!casts() || unable || dead) return Humanoid::swing_arms();
  if (swing_to_cast(hand_phase, hand_angle, pace() * speed_modifier, swing())) cast();
}

void Mage::draw() {
  constexpr double arm = 32;
  // Ahead is negative x: at hand_angle 0 the first hand is at 10 - 32 = -22, level with its
  // shoulder.
  for (const Point shoulder : {Point{10, -66}, Point{14, -62}}) {
    const Point hand =
        beside({x, y, facing() * image_angle}, image_xscale, image_yscale,
               shoulder.x - arm * std::cos(hand_angle * degrees), shoulder.y + arm * std::sin(hand_angle * degrees));
    const bool hidden = height < 0 && hand.y > y + height;  // under the ground, the water or the deck
    if (!hidden) draw_light(hand.x, hand.y, 32, 32, light(), 1);
  }
  Humanoid::draw();
}
