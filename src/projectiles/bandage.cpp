/*
 * Transforms or binds what it strikes instead of merely hurting it. may_hit() lets it pass mummies
 * and machines already bound. strike() deals the usual hit and then chooses by role and shape
 * between wrap(), which puts a mummy in the monster's place, bind(), which ties a wrapping to the
 * machine, and plain burning. After any of these three the bandage is gone.
 */
#include "assets.h"
#include "combat/bullet.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/monster_table.h"
#include "kinds.h"
#include "level/named_kind.h"
#include "runtime/sound.h"

// Makes mummies of humanoids, burns whatever else lives, and binds machines.
class Bandage : public Bullet {
 public:
  void create() override {
    Bullet::create();
    party = 1 - global::OwnParty;
  }
  void step() override {
    Bullet::step();
    image_speed = 0;
    // One picture a frame, backwards when it flies left.
    if (!pausing) image_index += xspeed > 0 ? 1 : -1;
  }

  bool may_hit(const Combatant& target) const override {
    return !target.has(Trait::IsMummy) &&
           !(target.role == Role::Machine && static_cast<const Machine&>(target).curse_bound);
  }
  void strike(Combatant& target) override {
    hit(target);
    // These take the hit alone, and the bandage isn't removed here. The cast to Enemy below relies
    // on the roles tested before it.
    if (target.role == Role::Stationary || target.role == Role::Boss) return;
    if (target.role == Role::Machine) bind(static_cast<Machine&>(target));
    else if (auto& monster = static_cast<Enemy&>(target); monster.shape == MonsterType::Humanoid) wrap(monster);
    else monster.take_damage(100, DeathReason::Ordinary, DamageType::Fire);
    remove();
  }

 private:
  void wrap(Enemy& monster) const {
    Enemy* mummy = enemy_create(monster.x, monster.z, MonsterId::Mummy);
    // If no mummy can be made, the monster stays as it was. Otherwise its place and looks are
    // copied before it is removed.
    if (!mummy) return;
    mummy->position_init(monster.z, monster.height);
    mummy->row = monster.row;
    mummy->boat = monster.boat;
    mummy->image_xscale = monster.image_xscale, mummy->image_yscale = monster.image_yscale;
    mummy->image_angle = monster.image_angle, mummy->image_alpha = monster.image_alpha;
    if (mummy->party != party) mummy->charm_for_good(party);  // it fights for whoever threw the bandage
    Particles(monster.depth - 1).burst(all_over(monster.box()), chip(bandage_cloth), 64);
    sound_play(sndPulse, {.priority = 10});
    monster.remove();
  }
  static void bind(Machine& machine) {
    auto& bound = static_cast<Combatant&>(NamedKind("Bound").create(machine.x, machine.y, machine.depth + 1));
    set_field(bound, "wrapped", machine.id());
    bound.row = machine.row;
    bound.position_init(machine.z, machine.height);
    // While this is set, may_hit() refuses the machine.
    machine.curse_bound = bound;
  }
};

const BulletKind kind::Bandage{{"Bandage", &kind::Bullet, make<::Bandage>, {.sprite = sprBandage}},
                               {.directional = false}};
