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
class Impiston : public Weapon {
 public:
  bool isAttacked = false;  // it has punched, and is spent
  double arm_x = rest, hand_x = 0, hand_y = 0, hand_angle = 0, hand_alpha = 1;
  double damagetimer = -1, retractiontimer = -1;
  enum Elongation { Back = -1, Still = 0, Out = 1 };
  int elongation = Still;
  bool isStatsReseted = false;  // the fist has set out
  FIELDS(Weapon, isAttacked, arm_x, hand_x, hand_y, hand_angle, hand_alpha, damagetimer, retractiontimer, elongation,
         isStatsReseted)

  enum PistonAlarm { Ready = 0 };

  void alarm_event(int) override { pull_fist_back(); }

  void step() override {
    Weapon::step();
    if (stopped) return;
    run_timers();
    if (bean) {
      sweep();
    } else {
      isStatsReseted = false;
      attacking = !isAttacked && anyone_in_reach();
      if (attacking) punch();
    }
    hand_x = std::max(hand_x, 0.0);
    arm_x = std::max(arm_x, rest);
  }

  void compose(MachinePainter& paint) const override {
    const PartLook rod{.alpha = hand_alpha};
    paint.part(sprImpistonBody, 0);
    for (int piece = static_cast<int>((arm_x - 14) / 36); piece >= 1; --piece)
      paint.part(sprImpistonArm, 0, arm_x - 36 * piece, -4, rod);
    if (arm_x > 9) paint.part(sprImpistonArm, 0, arm_x, -4, rod);
    paint.part(sprImpistonCover, 0);
    paint.part(sprImpistonHand, 0, hand_x, hand_y, {.angle = hand_angle * facing(), .alpha = hand_alpha});
  }

 private:
  static constexpr double rest = 12, reach_up = 48;

  void pull_fist_back() {
    isAttacked = false;
    hand_x = hand_y = hand_angle = 0;
    hand_alpha = 1;
    arm_x = rest;
    mask_index = no_sprite;
    damagetimer = -1;
  }

  void run_timers() {
    retractiontimer = alarm_go(retractiontimer);
    if (alarm_triggered(retractiontimer)) elongation = Back;
    damagetimer = alarm_go(damagetimer);
    if (!alarm_triggered(damagetimer)) return;
    hand_angle -= 3;  // the spent fist droops
    hand_y += 2;
    hand_alpha -= 1.0 / 30;
    arm_x -= 3;
    damagetimer = 1;
  }

  // How far before it the nearer edge of a body is.
  double ahead(const Combatant& other) const {
    const Box body = other.box();
    return image_xscale < 0 ? x - body.right : body.left - x;
  }
  bool faces(const Combatant& other) const {
    return other.party != party && other.row == row && other.Theight <= Theight + reach_up * image_yscale;
  }
  static bool is_thing(const Combatant& other) {
    static const KindSet things("CoffinRoom CoffinLid Gargoyle_Statue WeaponRack");
    return things.holds(other);
  }

  bool anyone_in_reach() const {
    static const KindSet ignored("Creeper CoffinLid");  // a lid is struck, but not worth the blow
    return world().any<Combatant>(kind::Object, [&](Combatant& other) {
      if (!faces(other) || ignored.holds(other) || other.x >= field_right) return false;
      if ((other.x - x) * facing() <= -5) return false;
      if (other.object_type == Monster) {
        const auto& monster = static_cast<const Enemy&>(other);
        return !monster.special && monster.golden_timer <= 0 && !monster.invisible && ahead(monster) <= 30;
      }
      return (other.object_type == Machine || is_thing(other)) && ahead(other) <= 80;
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
      if (other.object_type == Monster) {
        if (distance > blow.from_monsters && faces(other)) strike_monster(static_cast<Enemy&>(other), blow);
      } else if (distance > blow.from_things) {
        if (is_thing(other)) strike_thing(other, blow);
        else if (other.object_type == Machine && faces(other)) strike_machine(static_cast<Weapon&>(other), blow);
      }
    });
  }
  static void strike_monster(Enemy& monster, const Blow& blow) {
    static const KindSet unmoved("Shulker");
    if (monster.special || monster.golden_timer > 0 || monster.spectral || unmoved.holds(monster)) return;
    if (!blow.sweeping) {
      monster.knockback_speed += blow.knockback;
    } else {
      if (monster.height <= 0 && !monster.NoGravity)
        monster.particles().burst({monster.x - 16, monster.y - 4, monster.x + 16, monster.y}, global::partDirt, 10);
      monster.knockback_speed = std::max(monster.knockback_speed, monster.hero ? 8.0 / 3 : blow.knockback);
    }
    monster.behurt(blow.damage, DeathReason::Ordinary, DamageType::Smash, Body);
  }
  static bool brittle(const Combatant& other) {
    return other.texture == Material::Stone || other.texture == Material::Crystal;
  }
  static void strike_thing(Combatant& thing, const Blow& blow) {
    if (thing.texture == Material::Rack) thing.behurt(300, DeathReason::Ordinary, DamageType::Smash, Body);
    if (!blow.sweeping && !brittle(thing)) return;
    thing.HP = 0;
    thing.deathReason = DeathReason::Ordinary;
  }
  static void strike_machine(Weapon& machine, const Blow& blow) {
    machine.behurt(blow.damage, DeathReason::Ordinary, DamageType::Smash, Body);
    weapon_play_sound(machine.sound, MachineSound::Hurt);
    if (!blow.sweeping && brittle(machine)) machine.HP = 0;
  }

  void punch() {
    const double own_edge = ahead(*this);
    arm_x = 64;
    hand_x = 48;
    mask_index = sprImpistonBody;
    isAttacked = true;
    damagetimer = 30;
    alarm[Ready] = 450;
    sound_play(sndImpact, {.priority = 10});
    const double push = heroes_come() ? 21.9 / 6 : 21.9;
    strike({own_edge + 8, own_edge + 12, 80, 100, push * image_xscale, false});
  }

  void sweep() {
    if (elongation == Still && !isStatsReseted) {
      isStatsReseted = true;
      pull_fist_back();
      alarm[Ready] = -1;
      elongation = Out;
    }
    if (elongation == Out) {
      hand_alpha = 1;
      if (fist_in_view()) arm_x += 16, hand_x += 16;
      else elongation = Still;
      retractiontimer = 30;
      strike({hand_x - 3, hand_x + 12, hand_x + 30, 10, 16, true});
    } else if (elongation == Back) {
      hand_x -= 12, arm_x -= 12;
      isAttacked = false;
      if (hand_x > 0) return;
      bean = 0;
      elongation = Still;
    }
  }
  bool fist_in_view() const {
    const double middle = camera() ? camera()->x : 400;
    const double fist = x + hand_x * facing();
    return image_xscale < 0 ? fist > middle - 400 : fist < middle + 400;
  }
};

const WeaponKind kind::Impiston{{"Impiston", &kind::Weapon, make<::Impiston>, {.sprite = sprImpiston}},
                                {.ShootHeight = 48}};
