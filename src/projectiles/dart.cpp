/*
 * A shot that stays in its target instead of being used up by it. use_up either turns the dart
 * back or records the target and the offset to it; from then on step calls ride, which carries the
 * dart along until the holder is lost or the time runs out. Both endings raise rebounded, after
 * which the dart hits nobody and fall_away spins, drops and fades it.
 */
#include "assets.h"
#include "combat/bullet.h"
#include "combat/enemy.h"
#include "kinds.h"
#include "rebound.h"
#include "runtime/numbers.h"

// Sticks in whom it strikes and weakens him.
class Dart : public Bullet {
 public:
  bool sticking = false;
  Ref<Combatant> stuck_in;
  double stuck_x = 0, stuck_height = 0;  // from the holder to the dart
  double stick_timer = 151;
  double falling_speed = 0;
  FIELDS(Bullet, sticking, stuck_in, stuck_x, stuck_height, stick_timer, falling_speed)

  void step() override {
    Bullet::step();
    row = get_row(z - 16 * std::sin(image_angle * degrees));
    if (pausing) return;
    if (sticking) ride();
    if (rebounded) fall_away();
  }

  bool may_hit(const Combatant&) const override { return !rebounded && !sticking; }
  void use_up(Combatant& target) override {
    if (repels_dart(target)) {
      rebounded = true;
      xspeed *= -0.4;
      return;
    }
    sticking = true;
    stuck_in = target;
    // Holder minus dart, so ride has to subtract it: 300 - 290 keeps 10, and a holder now at 280
    // puts the dart at 270.
    stuck_x = target.x - x;
    stuck_height = target.height - height;
    position_set_speed(0, 0, 0);
  }

 private:
  void ride() {
    Combatant* holder = stuck_in.get();
    const bool holds = holder && !holder->dead && !hard(holder->material);
    // From 151 the dart rides for 151 steps and lets go on the next.
    if (!holds || stick_timer <= 0) {
      sticking = false;
      rebounded = true;
      // Only a holder that is still fit can pass on its speed; here it means that the time ran
      // out.
      if (holds) xspeed = holder->xspeed;
      stuck_in = nullptr;
      return;
    }
    stick_timer -= 1;
    xspeed = zspeed = 0;
    x = holder->x - stuck_x;
    height = holder->height - stuck_height;
    z = holder->z;
    if (holder->role == Role::Monster) static_cast<Enemy*>(holder)->darted = 2;
  }
  static bool hard(Material material) {
    return material == Material::Stone || material == Material::Metal || material == Material::Crystal ||
           material == Material::Diamond || material == Material::Reflective;
  }
  void fall_away() {
    shadow.off = true;
    image_angle += 50;
    // The drop quickens by 3 a step: 3, then 6, then 9, or 18 in all after three.
    falling_speed -= 3;
    height += falling_speed;
    fade_by(0.1);
  }
};

const BulletKind kind::Dart{{"Dart", &kind::Bullet, make<::Dart>, {.sprite = sprDart}}, {.damage = 15}};
