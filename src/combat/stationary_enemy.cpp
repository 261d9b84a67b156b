/*
 * Runs what fights from one spot: step wipes the slowing effects and settles side, charm and
 * height, touch lets bullets and carts at it, and pre_draw colours it. Health that a cart takes to
 * 0 becomes dead in the next unpaused step.
 */
#include "stationary_enemy.h"

#include "bullet.h"
#include "cart.h"
#include "core/countdown.h"
#include "core/layers.h"
#include "field.h"

const Kind kind::StationaryEnemy{
    "StationaryEnemy", &kind::Object, make<::StationaryEnemy>, {}, {&kind::Bullet, &kind::Cart}};

void StationaryEnemy::create() {
  Combatant::create();
  role = Role::Stationary;
  party = original_party = 1 - global::OwnParty;
  charm_breakable = false;
  position_init(y, 0);
  row = get_row(z);
  shadow.x = x, shadow.y = ground - 8;
}

void StationaryEnemy::step() {
  hp = std::clamp(hp, 0.0, max_hp);
  slowed = iced = stunned = poisoned = 0;
  row = get_row(z - 40);
  depth = -z - 1;
  take_team();
  if (is_paused()) return;
  if (hp <= 0) dead = true;
  image_xscale = on_players_side() ? -1 : 1;
  run_charm();
  if (charmed) party = charmer_party;
  above_water = over_water(x, row);
  hurt_sound_timer = alarm_go(hurt_sound_timer);
  if (weakened > 0) weakened -= 1;
  position_set(Altitude::FollowsGround);
}

// Whatever isn't a bullet is cast to a cart, so another kind in the list above would need a branch
// of its own here.
void StationaryEnemy::touch(Instance& other) {
  if (other.is(kind::Bullet)) {
    meet_bullet(static_cast<Bullet&>(other));
  } else if (const auto& cart = static_cast<const Cart&>(other); !is_pausing() && !cart.still && cart.row == row) {
    hp = 0;
  }
}

void StationaryEnemy::pre_draw() {
  // A hit shows red even on a charmed one.
  image_blend = hurt_flash > 0 ? stain(colour::red) : charmed ? stain(colour::fuchsia) : colour::white;
  flash();
  shadow.x = x, shadow.y = ground - 8;
  shadow.draw();
}
