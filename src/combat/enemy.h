#pragma once
#include "combatant.h"
#include "core/monster_id.h"

class Cart;

// Every walking monster. Its step is the list of named functions in enemy.cpp: this one walks, bites, suffers, falls,
// dies and enters the house; a child animates and adds its own attacks.
//
// A child
//   - overrides `create`: Enemy::create(), which takes HP, speed and so on from its row, then its own state;
//   - overrides `step`: Enemy::step(); if (pausing) return; ...
//   - overrides `draw`: draws its figure under `tint()`, then calls Enemy::draw() for the marks that lie on top;
//   - leaves `type` to whoever makes it: enemy_create in factories.h. Armour and the like of its type go on right
//     before its first step (equipment.cpp).
// A humanoid needs no class at all: monsters/humanoid.h.
class Enemy : public Combatant {
 public:
  MonsterId type{};  // monster_table
  static constexpr double tiny = 1, usual_size = 3;
  double size = usual_size;  // up to 5: size_classes in enemy.cpp
  int slime_size = 0;
  bool hero = false;      // the giants of one level
  bool immortal = false;  // nothing can kill it
  bool harmless = false, non_melee = false, flying = false;
  int flag = 0;           // that it bears: an Equipment::Flag
  bool has_limbs = true;  // drawn by the child; otherwise its sprite is shown
  int shape = 0;          // a MonsterType::Body
  bool entered_house = false;
  bool equipped = false;

  // Walking; speeds in pixels a frame
  double basic_xspeed = 0, basic_yspeed = 0, basic_zspeed = 0;
  double speed_boost = 0, own_speed_boost = 0;  // shared, as by a flag bearer, and its own
  double own_pace = 1;                          // drawn when it comes
  double move_speed = 0;                        // of this frame, signed
  double charmed_xscale = 1;                    // -1 once it walks back
  bool stopped = false;                         // paused, or unable in the frame before: children skip their work

  // Biting; damage a frame
  double basic_damage = 10.0 / 3, damage_boost = 0, own_damage_boost = 0, damage_modifier = 1, damage = 10.0 / 3;
  double attack_height = 0;

  // Falling, swimming, being pushed: terrain.cpp
  double fall_speed = 0, fall_resistance = 0;
  bool in_air = false, in_water = false, buried = false, boat = false, swimming = false;
  bool knocked_back = false, being_thrown = false, blown_away = false;
  bool row_changing = false;
  int row_changing_direction = 0;  // -1 up, 1 down
  double row_changing_z = 0;
  bool in_chasm = false;
  double chasm_fall_speed = 1;
  double spinning = 0, spin_angle = 0, spin_radius = 0;
  double vortex_z = 0, vortex_x = 0;  // of the vortex that it spins in

  // Others that it belongs to
  Ref<Combatant> reflection_barrier, coffin_barrier;  // what it carries before it
  Ref<Enemy> flag_skeleton;                           // whose flag speeds it up
  Ref<Enemy> linked_emperor_zombie, linked_life_emperor;
  int rallied = 0, rally_healing = 0;  // guarded; health a frame
  int parasitized = 0;
  double parasite_health = -50;
  double poison_timer = 20;
  int touched_by_pearl = 0;
  int darted = 0;  // a dart sticks in it: the dart writes 2 in every frame
  bool blood_red = false, on_fire = false;

  // What it leaves: enemy_drop_item
  bool dropped = false, leaves_no_money = false, surely_leaves_money = false, carries_redstone = false,
       carries_star_shard = false;
  double death_timer = -1;
  bool death_cry_heard = false, size_taken = false, resized = false;
  double star_angle = 0, shard_alpha = 0;

  FIELDS(Combatant, type, size, slime_size, hero, immortal, harmless, non_melee, flying, flag, has_limbs, shape,
         entered_house, equipped, basic_xspeed, basic_yspeed, basic_zspeed, speed_boost, own_speed_boost, own_pace,
         move_speed, charmed_xscale, stopped, basic_damage, damage_boost, own_damage_boost, damage_modifier, damage,
         attack_height, fall_speed, fall_resistance, in_air, in_water, buried, boat, swimming, knocked_back,
         being_thrown, blown_away, row_changing, row_changing_direction, row_changing_z, in_chasm, chasm_fall_speed,
         spinning, spin_angle, spin_radius, vortex_z, vortex_x, reflection_barrier, coffin_barrier, flag_skeleton,
         linked_emperor_zombie, linked_life_emperor, rallied, rally_healing, parasitized, parasite_health, poison_timer,
         touched_by_pearl, darted, blood_red, on_fire, dropped, leaves_no_money, surely_leaves_money, carries_redstone,
         carries_star_shard, death_timer, death_cry_heard, size_taken, resized, star_angle, shard_alpha)

  void create() override;
  void step() override;
  void touch(Instance& other) override;
  void pressed_anywhere(MouseButton button) override;
  void end_step() override;
  void pre_draw() override;
  void draw() override;
  bool at_height_of(const Bullet& bullet) const override;
  void meet_bullet(Bullet& bullet) override;

  void throw_into_next_row();  // up and over: terrain.cpp
  void hop_into_row(int way);  // -1 the one above, 1 the one below

  // How deep it stands in the ground or in water. Beside the flying ship there is neither to hide it.
  double sunk() const { return in_chasm ? 0 : std::max(-height, 0.0); }

  // What a kind may answer for itself
  virtual bool is_biter() const;                            // at all; nobody else is charmed by a touch
  virtual bool stands_on_machine() const { return false; }  // fences don't stop spiders that do
  virtual bool climbs_over(Machine&) { return false; }      // a wall before it, instead of biting
  virtual bool attacks_backwards() const { return false; }
  virtual void bitten(Combatant&, double) {}                         // it has bitten so much out of another
  virtual std::vector<Ref<Enemy>> companions() const { return {}; }  // change sides with it: horse, head, servant
  virtual void over_anti_gravity() {}                                // in every frame
  virtual int shape_now() const;                                     // 0 humanoid, 1 any other: a werewolf changes
  virtual bool looks_withered() const { return withered > 0; }

  // The tint of the figure; armour flashes by itself. For a ShaderScope(shdrEnemy, tint()).
  std::array<double, 4> tint(bool of_armour = false) const {
    return {of_armour ? armour_hurt_alpha : hurt_alpha, shard_alpha, cold_alpha, charm_alpha};
  }
  const MonsterRow& row_of_kind() const { return static_cast<const MonsterKind&>(kind()).row; }
  MonsterValues values_here() const;  // of its row, on this level and difficulty

 protected:
  double lose_health(double amount, DamageType type, Target target) override;
  void wear_equipment();  // of its type: equipment.cpp

 private:
  // The step, in its order: enemy.cpp
  void hurt_body(double amount);
  void refresh();
  void keep_to_field();
  void let_go_of_links();
  bool leave_field();
  void heal_by_life_emperor();
  void check_target();
  bool run_timers();
  void suffer();
  void change_sides();
  void take_pace();
  void suffer_poison_and_rage();
  void take_speeds();
  void feed_parasite();
  void give_up_star();
  void lie_dead();
  void lose_armour();
  void walk();
  void enter_house();
  void wither();
  void take_size();
  void keep_house_rules();

  // terrain.cpp
  void fly_thrown();
  void meet_terrain();
  void spin_in_vortex();
  void fall();
  void land();
  void sink();
  void fall_into_chasm();
  void change_row();
  void fade_knockback();
  void meet_lava();

  // hits.cpp and melee.cpp
  bool reaches(const Combatant& other) const;  // whom it touches
  void touch_machine(Machine& machine);
  void touch_fighter(Combatant& other);
  void touch_cart(const Cart& cart);
  void strike(Combatant& target);

  void draw_sprite_above_water() const;
  void draw_marks() const;
};
