#include "mage.h"

#include "bow.h"
#include "combat/bullet.h"
#include "core/layers.h"
#include "projectiles/kinds.h"
#include "runtime/numbers.h"

Combatant* Mage::find_target() const {
  return target_ahead(*this);
}

void Mage::act() {
  if (mode == 0 || unable || dead) return position_set_speed(0, 0, 0);
  atkobj = find_target();
  mode = atkobj ? 2 : 1;
  if (mode == 2) position_set_speed(0, 0, 0);
}

void Mage::swing_arms() {
  if (!casts() || unable || dead) return Humanoid::swing_arms();
  constexpr double release = 4 * std::numbers::pi;
  const double step = pace() * speedModifier;
  if (hand_a <= release && hand_a + step > release) cast();
  hand_a = std::fmod(hand_a + step, swing());
  hand_angle = std::min(0.0, -45 * std::sin(hand_a / 5));
}

Bullet& Mage::throw_magic(const Kind& magic, double damage, double speed, int count) {
  Bullet* last = nullptr;
  for (; count > 0; --count) {
    last = &shoot(magic, damage, speed);
    last->x = x;
    if (on_players_side()) last->basic_xscale = last->image_xscale = -image_xscale;
    sound_play(&magic == &kind::FireBolt ? sndFire : sndSnow, {.priority = 10});
  }
  return *last;
}

void Mage::draw() {
  constexpr double knee = -66, arm = 32;
  for (const Point shoulder : {Point{10, -66}, Point{14, -62}}) {
    if (height <= knee) break;
    const Point hand =
        beside({x, y, facing() * image_angle}, image_xscale, image_yscale,
               shoulder.x - arm * std::cos(hand_angle * degrees), shoulder.y + arm * std::sin(hand_angle * degrees));
    draw_light(hand.x, hand.y, 32, 32, light(), 1);
  }
  Humanoid::draw();
}
