#pragma once
#include "armour.h"
#include "core/game_state.h"
#include "core/layers.h"
#include "kinds.h"
#include "level/field/position.h"
#include "runtime/particles.h"
#include "traits.h"

class Bullet;
class Enemy;
class Machine;

// What can befall a fighter. All are frames left, 0 when off. Anyone may write them on anyone: what a fighter is immune
// to, its own step clears again.
struct StatusSet {
  double slowed = 0;    // half speed
  double iced = 0;      // can't act, in ice
  double poisoned = 0;  // loses health in ticks
  double stunned = 0;
  double shocked = 0;  // a sixth of its speed, in sparks
  double dazed = 0;    // stunned by bricks
  double under_gravel = 0;
  double weakened = 0;      // takes double damage
  double enraged = 0;       // double speed and damage
  double withered = 0;      // bursts when it dies
  double golden_timer = 0;  // turned to gold; dies into a star shard at 1
  double health_boost = 0;  // being healed by a boss, out of reach meanwhile

  void count_down();
  bool stops() const {
    return stunned > 0 || iced > 0 || health_boost > 0 || under_gravel > 0 || golden_timer > 0 || dazed > 0;
  }
};

enum class Role : char { None, Machine, Monster, Stationary, Boss };  // a None loses no health

// Whatever fights: machines, monsters, what stands for the monsters, bosses. Anything that looks for victims or targets
// goes through the kind `Object`. The fields that others read and write on a fighter stand here, whoever uses them.
class Combatant : public FieldObject, public StatusSet {
 public:
  enum Mode {
    Fallen = -1,
    OnShow,  // stands beside the field before the battle; nothing harms it yet
    Walking,
    Attacking  // has stopped to bite, shoot or cast
  };
  Role role = Role::None;

  double hp = 200, max_hp = 200;
  bool dead = false;
  DeathReason death_reason = DeathReason::Ordinary;
  int party = 0, original_party = 0;  // sides: global::OwnParty is the player's
  int mode = Walking;
  static constexpr int every_row = -4, no_row = -1;
  int row = 0;  // from 1, or one of these

  // What it is made of, and what harms it
  Material material = Material::None;
  bool spectral = false;  // nothing touches it
  bool invincible = false;
  bool invisible = false;        // nobody aims at it
  double damage_resistance = 0;  // the share of damage that is ignored
  bool monk = false;             // steeled: hard to cut or poison, never charmed
  bool fire_resistance = false, cold_resistance = false;
  bool fiery = false, aquatic = false, electric = false;  // its nature, which withstands some harm: damage.cpp
  bool charged = false, shorted = false;
  double damage_taken = 0;  // so far, for those that answer to it: they take from it themselves

  // Armour, worn over the body
  int armour_type = Armour::None;  // an Armour::Piece
  double armour_health = 0;
  Material armour_material = Material::None;
  Colour armour_blend = colour::white;

  // Charm: the side that controls it, and whose death frees it
  bool charmed = false, loyal = false, charm_breakable = true;
  int charmer_party = 0;
  Ref<Combatant> controller;
  bool glow_guard = false;  // a glowstone of its side stands near

  Ref<Combatant> attack_target;  // what it bites or aims at
  bool unable = false;           // can't act in this frame
  bool cursed = false, slimed = false;
  bool weightless = false, above_water = false;
  double knockback_speed = 0;
  double basic_xscale = 1, basic_yscale = 1;
  double speed_modifier = 1;
  double hurt_sound_timer = -1;  // spaces the cries of who is bitten
  bool wither_spent = false;     // its wither blast has gone off

  // How it shows what befalls it: strengths of the tints, and flashes that last while above 0
  double hurt_flash = 0, armour_hurt_flash = 0;
  double hurt_alpha = 0, cold_alpha = 0, charm_alpha = 0, armour_hurt_alpha = 0;
  GroundShadow shadow;

  FIELDS(FieldObject, role, hp, max_hp, dead, death_reason, party, original_party, mode, row, material, spectral,
         invincible, invisible, damage_resistance, monk, fire_resistance, cold_resistance, fiery, aquatic, electric,
         charged, shorted, damage_taken, armour_type, armour_health, armour_material, armour_blend, charmed, loyal,
         charm_breakable, charmer_party, controller, glow_guard, attack_target, unable, cursed, slimed, weightless,
         above_water, knockback_speed, basic_xscale, basic_yscale, speed_modifier, hurt_sound_timer, wither_spent,
         hurt_flash, armour_hurt_flash, hurt_alpha, cold_alpha, charm_alpha, armour_hurt_alpha, shadow, slowed, iced,
         poisoned, stunned, shocked, dazed, under_gravel, weakened, enraged, withered, golden_timer, health_boost)

  void create() override;

  // Every loss of health goes through here: damage.cpp. Blasts and most spells go for the body.
  enum Target : bool { ArmourFirst, Body };
  void take_damage(double amount, DeathReason reason = DeathReason::Ordinary, DamageType type = DamageType::Plain,
                   Target target = ArmourFirst);
  void die(DeathReason reason) { hp = 0, dead = true, death_reason = reason; }

  // What a kind may answer for itself. The defaults hold for nearly all.
  virtual bool dies_now() const { return true; }  // at 0 health: bosses with several lives say no
  virtual bool shot_harms(const Bullet&) const { return !invincible; }
  virtual void shot_at(Bullet&) {}                // by the other side at its height, even from another row
  virtual void blow_taken(double, DamageType) {}  // after every blow, with what it cost

  // Projectiles: hits.cpp
  virtual void meet_bullet(Bullet& bullet);  // it overlaps this one: is that a hit?
  virtual bool at_height_of(const Bullet& bullet) const;
  virtual double body_height() const { return box().height(); }  // of what can be shot and blown up
  virtual bool touches_circle(double x, double y, double radius) const { return box().touches_circle(x, y, radius); }
  virtual void take_hit(Bullet& bullet);  // the harm of an accepted hit, and the projectile's end

  // For good where there is no controller. A loyal or guarded one says no: false, with the sound of it.
  bool charm(int side, Combatant* by);
  void charm_for_good(int side);
  void follow_master_of(const Combatant& other);  // under the same charm, or free like it
  void meet_charmer(Enemy& charmer);              // whose mere touch turns it

  bool has(Trait trait) const {
    if (!traits_) traits_ = &traits_of(kind());
    return (*traits_)[static_cast<size_t>(trait)];
  }
  bool wears_armour() const { return armour_type != Armour::None && armour_type != Armour::Flag; }
  bool on_players_side() const { return party == global::OwnParty; }
  int cracked() const { return hp > max_hp * 2 / 3 ? 0 : hp > max_hp / 3 ? 1 : 2; }  // whole, cracked, badly cracked
  double facing() const { return image_xscale < 0 ? -1 : 1; }
  double drawn_height() const;
  double middle() const { return y - drawn_height() / 2; }  // of a body that stands on its feet
  Particles& particles();                                   // its own, just before it

 protected:
  // The part of a blow that depends on who is hurt. Gives what it came to.
  virtual double lose_health(double amount, DamageType type, Target target);
  void drown();
  void run_charm();  // ends it with its controller, or follows that one's side
  void take_team() { team = static_cast<int8_t>(party + 1); }  // fighters of one side needn't meet
  void flash();                                                // tints of the next picture
  void look_for_glowstone(double reach);

 private:
  mutable const Traits* traits_ = nullptr;  // asked for all the time
  Particles particles_;
};
