#include "assets.h"
#include "combat/bullet.h"
#include "combat/weapon.h"
#include "kinds.h"

// Flies to and fro between its block and the first in its row, a little weaker each time.
class Note : public Bullet {
 public:
  Ref<Combatant> attacked_obj;        // whom it struck last, or who sent it back: not the same one again
  FIELDS(Bullet, attacked_obj)

  void step() override {
    Bullet::step();
    image_xscale = 0.2 + basic_xscale * damage / 6;
    image_yscale = 0.2 + basic_yscale * damage / 6;
    shadow.xscale = image_xscale / 2;
    shadow.yscale = image_yscale / 2;
  }
  bool may_hit(const Combatant& target) const override { return attacked_obj != target; }
  void hit(Combatant& target) override {
    x -= 8;
    turn_back(target);
    damage -= 0.2;
    if (damage <= 0) remove();
  }
  bool comes_home(Weapon& machine) override {
    if (party != machine.party || owner != machine || attacked_obj == machine) return false;
    turn_back(machine);
    machine.basic_xscale = machine.basic_yscale = 1.1;  // a block that has no use for it sets them anew
    return true;
  }

 private:
  void turn_back(Combatant& from) {
    position_set_speed(-xspeed, -yspeed, -zspeed);
    attacked_obj = from;
  }
};

const BulletKind kind::Note{{"Note", &kind::Bullet, make<::Note>, {.sprite = sprNote}},
                            {.nonexpendable = true, .directional = false}};
