/*
 * Punches with a fist that then droops and is pulled back by an alarm, or sends it down the row
 * for a star shard. Each running step() moves the timers first, then goes to sweep(), or to
 * anyone_in_reach() and punch(). Both attacks fill in a Blow and hand it to strike(), which sorts
 * out monsters, things and machines. The fist's place is kept in a few numbers that compose()
 * turns into pictures; elongation and fist_sent carry the sweep from frame to frame.
 */
#include "assets.h"
#include "combat/enemy.h"
#include "combat/field.h"
#include "combat/games.h"
#include "combat/kind_set.h"
#include "combat/machine_painter.h"
#include "combat/machine_sounds.h"
#include "core/countdown.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "level/camera.h"
#include "runtime/sound.h"
#include "runtime/world.h"

// Punches whoever comes close, then hangs its fist for fifteen seconds. For a star shard the fist goes through the
// whole row and comes back.
class Impiston : public Machine {
 public:
  bool has_punched = false;
  double arm_x = rest, hand_x = 0, hand_y = 0, hand_angle = 0, hand_alpha = 1;
  // Set to -1, a timer isn't running.
  double droop_timer = -1, retraction_timer = -1;
  enum Elongation { Back = -1, Still = 0, Out = 1 };
  int elongation = Still;
  bool fist_sent = false;
  FIELDS(Machine, has_punched, arm_x, hand_x, hand_y, hand_angle, hand_alpha, droop_timer, retraction_timer, elongation,
         fist_sent)

  enum PistonAlarm { Ready = 0 };

  void alarm_event(int) override { pull_fist_back(); }

  void step() override {
    Machine::step();
    if (stopped) return;
    run_timers();
    if (star_power) {
      sweep();
    } else {
      // Cleared only without a shard, so one shard sends the fist once and a later one can send it
      // again.
      fist_sent = false;
      attacking = !has_punched && anyone_in_reach();
      if (attacking) punch();
    }
    hand_x = std::max(hand_x, 0.0);
    // The steps don't end on the resting place: 64 droops by threes to 13, then 10, and is put
    // back to 12.
    arm_x = std::max(arm_x, rest);
  }

  void compose(MachinePainter& paint) const override {
    const PartLook rod{.alpha = hand_alpha};
    paint.part(sprImpistonBody, 0);
    // With arm_x at 100 this gives two pieces, at 28 and 64, behind the last one at 100.
    for (int piece = static_cast<int>((arm_x - 14) / 36); piece >= 1; --piece)
      paint.part(sprImpistonArm, 0, arm_x - 36 * piece, -4, rod);
    if (arm_x > 9) paint.part(sprImpistonArm, 0, arm_x, -4, rod);
    paint.part(sprImpistonCover, 0);
    paint.part(sprImpistonHand, 0, hand_x, hand_y, {.angle = hand_angle * facing(), .alpha = hand_alpha});
  }

 private:
  static constexpr double rest = 12, reach_up = 48;

  void pull_fist_back() {
    has_punched = false;
    hand_x = hand_y = hand_angle = 0;
    hand_alpha = 1;
    arm_x = rest;
    mask_index = no_sprite;
    droop_timer = -1;
  }

  void run_timers() {
    retraction_timer = alarm_go(retraction_timer);
    if (alarm_triggered(retraction_timer)) elongation = Back;
    droop_timer = alarm_go(droop_timer);
    if (!alarm_triggered(droop_timer)) return;
    hand_angle -= 3;  // the spent fist droops
    hand_y += 2;
    hand_alpha -= 1.0 / 30;
    arm_x -= 3;
    // From here on it droops each frame until pull_fist_back() stops it; after 30 such frames the
    // fist has faded out.
    droop_timer = 1;
  }

  // How far before it the nearer edge of a body is.
  double ahead(const Combatant& other) const {
    // Facing right at 100, a body whose left edge is at 150 is 50 ahead; one that overlaps the
    // middle comes out negative.
    const Box body = other.box();
    return image_xscale < 0 ? x - body.right : body.left - x;
  }
  bool faces(const Combatant& other) const {
    return other.party != party && other.row == row && other.total_height <= total_height + reach_up * image_yscale;
  }
  static bool is_thing(const Combatant& other) {
    static const KindSet things("Coffin CoffinLid GargoyleStatue WeaponRack");
    return things.holds(other);
  }

  bool anyone_in_reach() const {
    static const KindSet ignored("Creeper CoffinLid");  // a lid is struck, but not worth the blow
    return world().any<Combatant>(kind::Object, [&](Combatant& other) {
      if (!faces(other) || ignored.holds(other) || other.x >= field_right) return false;
      if ((other.x - x) * facing() <= -5) return false;
      if (other.role == Role::Monster) {
        const auto& monster = static_cast<const Enemy&>(other);
        return !monster.immortal && monster.golden_timer <= 0 && !monster.invisible && ahead(monster) <= 30;
      }
      return (other.role == Role::Machine || is_thing(other)) && ahead(other) <= 80;
    });
  }

  // All between two distances from its middle; things begin a little further on than monsters.
  struct Blow {
    double from_monsters, from_things, to;
    double damage;
    double knockback;  // of a monster
    bool sweeping;     // breaks any thing, whatever it is made of
  };
  void strike(const Blow& blow) {
    world().each<Combatant>(kind::Object, [&](Combatant& other) {
      const double distance = ahead(other);
      if (other.party == party || other.row != row || other.dead || distance > blow.to) return;
      if (other.role == Role::Monster) {
        if (distance > blow.from_monsters && faces(other)) strike_monster(static_cast<Enemy&>(other), blow);
      } else if (distance > blow.from_things) {
        // Unlike monsters and machines, things are hit whatever their height.
        if (is_thing(other)) strike_thing(other, blow);
        else if (other.role == Role::Machine && faces(other)) strike_machine(static_cast<Machine&>(other), blow);
      }
    });
  }
  static void strike_monster(Enemy& monster, const Blow& blow) {
    static const KindSet unmoved("Shulker");
    if (monster.immortal || monster.golden_timer > 0 || monster.spectral || unmoved.holds(monster)) return;
    if (!blow.sweeping) {
      monster.knockback_speed += blow.knockback;
    } else {
      if (monster.height <= 0 && !monster.weightless)
        monster.particles().burst({monster.x - 16, monster.y - 4, monster.x + 16, monster.y}, global::partDirt, 10);
      // The sweep can strike the same monster in several frames, so its push is a floor for the
      // speed and doesn't add up.
      monster.knockback_speed = std::max(monster.knockback_speed, monster.hero ? 8.0 / 3 : blow.knockback);
    }
    monster.take_damage(blow.damage, DeathReason::Ordinary, DamageType::Smash, Body);
  }
  static bool brittle(const Combatant& other) {
    return other.material == Material::Stone || other.material == Material::Crystal;
  }
  static void strike_thing(Combatant& thing, const Blow& blow) {
    if (thing.material == Material::Rack) thing.take_damage(300, DeathReason::Ordinary, DamageType::Smash, Body);
    // A punch leaves things that aren't stone or crystal standing, apart from the 300 that a rack
    // takes.
    if (!blow.sweeping && !brittle(thing)) return;
    thing.hp = 0;
    thing.death_reason = DeathReason::Ordinary;
  }
  static void strike_machine(Machine& machine, const Blow& blow) {
    machine.take_damage(blow.damage, DeathReason::Ordinary, DamageType::Smash, Body);
    play_machine_sound(machine.sound, MachineSound::Hurt);
    // A punch breaks brittle machines at once; the sweep does them only its damage.
    if (!blow.sweeping && brittle(machine)) machine.hp = 0;
  }

  void punch() {
    // Its own rear edge, so negative: for a body reaching 20 behind x, monsters are struck from
    // -12 and things from -8, up to 80.
    const double own_edge = ahead(*this);
    arm_x = 64;
    hand_x = 48;
    mask_index = sprImpistonBody;
    has_punched = true;
    droop_timer = 30;
    alarm[Ready] = 450;
    sound_play(sndImpact, {.priority = 10});
    const double push = heroes_come() ? 21.9 / 6 : 21.9;
    strike({own_edge + 8, own_edge + 12, 80, 100, push * image_xscale, false});
  }

  void sweep() {
    if (elongation == Still && !fist_sent) {
      fist_sent = true;
      pull_fist_back();
      // The alarm of an earlier punch would otherwise pull the fist back in mid-flight.
      alarm[Ready] = -1;
      elongation = Out;
    }
    if (elongation == Out) {
      hand_alpha = 1;
      if (fist_in_view()) arm_x += 16, hand_x += 16;
      else elongation = Still;
      // Wound up for the last time in the frame that finds the fist out of view, so it stays out
      // for some 30 frames before it turns back.
      retraction_timer = 30;
      strike({hand_x - 3, hand_x + 12, hand_x + 30, 10, 16, true});
    } else if (elongation == Back) {
      hand_x -= 12, arm_x -= 12;
      has_punched = false;
      if (hand_x > 0) return;
      // Ends the sweep; the next running step() without a shard then clears fist_sent.
      star_power = 0;
      elongation = Still;
    }
  }
  // Only the edge that it faces counts. From x 100, facing right with the middle at 400, the fist
  // stops at hand_x 704, the first step of 16 that brings it to 800 or more.
  bool fist_in_view() const {
    const double middle = camera() ? camera()->x : 400;
    const double fist = x + hand_x * facing();
    return image_xscale < 0 ? fist > middle - 400 : fist < middle + 400;
  }
};

const MachineKind kind::Impiston{{"Impiston", &kind::Machine, make<::Impiston>, {.sprite = sprImpiston}},
                                 {.shoot_height = 48}};
