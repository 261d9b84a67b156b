/*
 * A blade that may go through several targets and is turned back by bodies that repel it. strike
 * runs the electric effect, deals the damage or just plays a sound, and then raises rebounded, as
 * reaching the edge of the lanes also does. From then on may_hit refuses everyone, and step hands
 * the knife to fall_away.
 */
#include "assets.h"
#include "combat/bullet.h"
#include "combat/bursts.h"
#include "combat/damage_table.h"
#include "combat/machine.h"
#include "combat/machine_sounds.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "rebound.h"
#include "runtime/numbers.h"

// Strikes while it `can_strike`. Off hard bodies, and off the edge of the lanes, it bounces and falls away.
class Knife : public Bullet {
 public:
  bool turned_back = false;
  FIELDS(Bullet, turned_back)

  void step() override {
    Bullet::step();
    if (pausing) return;
    depth = -z - 3;
    image_index = infinite_pierce ? 0 : 1;
    if (rebounded) fall_away();
  }
  void reach_lane_edge() override { rebounded = true; }
  void pass_coil() override { energized = true; }

  bool may_hit(const Combatant&) const override { return can_strike && !rebounded; }
  void hit(Combatant&) override {
    if (!energized) return;
    discharge(20, DamageType::Electric);
    particles().burst(around(x, y, 30), global::partStatic, 30);
  }
  void strike(Combatant& target) override {
    hit(target);
    const bool repelled = repels_blade(target);
    // Machines and bosses of stone and metal aren't even scratched.
    const bool unhurt = repelled && (target.role == Role::Machine || target.role == Role::Boss);
    if (!unhurt) target.take_hit(*this);
    else if (target.role == Role::Machine) play_machine_sound(static_cast<Machine&>(target).sound, MachineSound::Hurt);
    else hurt_sound_play(target.armour_type ? target.armour_material : target.material, DamageType::Blade);
    if (repelled) rebounded = true;
  }

 private:
  void fall_away() {
    shadow.off = true;
    // The turn must happen once only, or the speed would flip and shrink in each step: 10 becomes
    // -4 and stays there.
    if (!turned_back) {
      turned_back = true;
      xspeed *= -0.4;
      zspeed *= -0.4;
      can_strike = false;
    }
    yspeed -= 0.25;
    // Spins with the speed and the way it flies: at a speed of 10, a heading of 0 takes 10 off the
    // angle and 180 adds 10.
    image_angle -= position_get_speed() * std::cos(point_direction(0, 0, xspeed, zspeed) * degrees);
    fade_by(0.05);
  }
};

const BulletKind kind::Knife{{"Knife", &kind::Bullet, make<::Knife>, {.sprite = sprKnife}},
                             {.damage_type = DamageType::Blade}};
