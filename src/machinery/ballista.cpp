/*
 * A machine that replaces itself, in its first step, with a cart of its own party in the same
 * place and row.
 */
#include "assets.h"
#include "combat/factories.h"
#include "kinds.h"

// Becomes a siege cart that drives at the monsters.
class Ballista : public Machine {
 public:
  void step() override {
    if (Enemy* cart = enemy_create(x, z, MonsterId::NetherBallista, party)) {
      cart->position_init(z, 0);
      cart->row = row;
      cart->basic_xspeed = 0.5;
      cart->basic_yscale = cart->basic_xscale;
    }
    // Goes even when no cart came into being.
    die(DeathReason::AtOnce);
    remove();
  }
};

const MachineKind kind::Ballista{{"Ballista", &kind::Machine, make<::Ballista>, {.sprite = sprBallista}}};
