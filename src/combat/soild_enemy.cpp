/*
 * Keeps a stationary fighter of the monsters' side going: create places it, step refreshes its
 * state, touch takes hits and pre_draw tints it. A cart that runs into it sets HP to 0, and the
 * next unpaused step turns that into dead.
 */
#include "soild_enemy.h"

#include "bullet.h"
#include "cart.h"
#include "core/countdown.h"
#include "core/layers.h"
#include "field.h"

const Kind kind::SoildEnemy{"SoildEnemy", &kind::Object, make<::SoildEnemy>, {}, {&kind::Bullet, &kind::Cart}};

void SoildEnemy::create() {
  Combatant::create();
  object_type = Stationary;
  party = original_party = 1 - global::OwnParty;
  mind_clearable = false;
  position_init(y, 0);
  row = get_row(z);
  shadow.x = x, shadow.y = ground - 8;
}

void SoildEnemy::step() {
  HP = std::clamp(HP, 0.0, maxHP);
  // Wiped before the pause check, so these effects go even while it is paused.
  Slow = Freeze = Stunned = Poison = 0;
  row = get_row(z - 40);
  depth = -z - 1;
  take_team();
  if (is_paused()) return;
  if (HP <= 0) dead = true;
  image_xscale = on_players_side() ? -1 : 1;
  run_charm();
  // After take_team, so that a charmed one ends up on its charmer's side.
  if (charmed) party = charmer_party;
  aboveWater = over_water(x, row);
  get_hurt_timer = alarm_go(get_hurt_timer);
  if (Weak > 0) Weak -= 1;
  position_set(Altitude::FollowsGround);
}

void SoildEnemy::touch(Instance& other) {
  if (other.is(kind::Bullet)) {
    meet_bullet(static_cast<Bullet&>(other));
  } else if (const auto& cart = static_cast<const Cart&>(other); !is_pausing() && !cart.still && cart.row == row) {
    HP = 0;
  }
}

void SoildEnemy::pre_draw() {
  image_blend = hurted > 0 ? stain(colour::red) : charmed ? stain(colour::fuchsia) : colour::white;
  flash();
  shadow.x = x, shadow.y = ground - 8;
  shadow.draw();
}
