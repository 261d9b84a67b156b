#pragma once
#include "combatant.h"

class Cell;

class MachinePainter;

// Every machine that a card places. This one has the statuses that can stop it, its cell, its charm and its end; a
// child acts.
//
// A child
//   - overrides `create`, calls Machine::create() first;
//   - overrides `step`: Machine::step(); if (stopped) return; update_targets(); ...
//   - fires by alarms: they stand still while the machine can't act;
//   - overrides `compose` where it is more than its sprite: machine_painter.h.
class Machine : public Combatant {
 public:
  double type = 0;       // its card: cards/card_table.h. 1.1 and 1.2 are seeds; 0: no card places it
  bool stopped = false;  // paused or unable: nothing to do
  bool command = false;  // made by a command block

  // From its card
  bool mechanical = true, sleepable = true, nocturnal = false, shining = false, shield = false;
  int sound = 1;

  // Countdowns, -1 when off; each has a flag while it runs
  double shorted_timer = -1, watered_timer = -1, sleeping_timer = -1, frozen_timer = -1, curtain_timer = -1;
  bool watered = false, sleeping = false, frozen = false, curtained = false;
  int resting = 0;  // a night machine by day
  double slime_health = 0;

  // Its place and its neighbours there
  Ref<Instance> own_cell;
  Ref<Machine> protector;           // the fence before it
  Ref<Machine> carrier, passenger;  // of a lily pad
  Ref<Combatant> curse_bound;       // the bandages round it

  // Aiming: update_targets in targets.cpp
  bool attacking = false, back_attacking = false;
  Ref<Combatant> back_target;
  double shoot_height = 32, shoot_range = 800, min_shoot_range = 12, search_range = 0;

  int star_power = 0;  // 1 while the power of a star shard lasts; the machine clears it
  bool takes_no_star_shard = false;
  int times_driven = 0;
  double damage = 0;
  bool embedded = false, blast_resistance = false, must_survive = false, covers_mark = false, roams = false;
  bool levitated = false, in_water = false;
  double distance_left = 0;
  enum Way { Right, Up, Left, Down };
  int moving_direction = Right;

  // Look
  double recoil_x = 0;
  double choosing_white_alpha = 0, own_white_alpha = 0, white_alpha = 0, magenta_alpha = 0;
  double curtain_alpha = 0, curtain_phase = 0;
  double xscale_reverse_modifier = 1, yscale_modifier = 1;

  FIELDS(Combatant, type, stopped, command, mechanical, sleepable, nocturnal, shining, shield, sound, shorted_timer,
         watered_timer, sleeping_timer, frozen_timer, curtain_timer, watered, sleeping, frozen, curtained, resting,
         slime_health, own_cell, protector, carrier, passenger, curse_bound, attacking, back_attacking, back_target,
         shoot_height, shoot_range, min_shoot_range, search_range, star_power, takes_no_star_shard, times_driven,
         damage, embedded, blast_resistance, must_survive, covers_mark, roams, levitated, in_water, distance_left,
         moving_direction, recoil_x, choosing_white_alpha, own_white_alpha, white_alpha, magenta_alpha, curtain_alpha,
         curtain_phase, xscale_reverse_modifier, yscale_modifier)

  void create() override;
  void begin_step() override;
  void step() override;
  void touch(Instance& other) override;
  void pre_draw() override;
  void draw() override;
  void destroy() override;
  void meet_bullet(Bullet& bullet) override;
  void take_hit(Bullet& bullet) override;

  void update_targets();                         // keeps or finds `attack_target`, sets `attacking`
  void push_on();                                // into the next cell to the right
  bool shares_cell(const Machine& other) const;  // wherever they were placed

  // What a kind may answer for itself
  virtual void placed(Cell* cell);                                    // onto a cell, which may be missing
  virtual void break_down() { remove(); }                             // out of health; a lit bomb goes off instead
  virtual bool tempts(Enemy& monster);                                // may the monster at it bite it? melee.cpp
  virtual void light_fuse() {}                                        // of a bomb, by the drive hand
  virtual void swallowed(Bullet&) {}                                  // a shot that vanished in it
  virtual bool would_aim_at(const Combatant&) const { return true; }  // among those within its reach
  virtual void touched_by(Combatant&) {}  // by the other side, in its row; in every frame of the touch
  virtual bool lit() const { return !unable || row_of_kind().glow.while_unable; }
  virtual bool cracks_on_leaving() const { return true; }
  virtual void draw_behind_guarded() {}                      // a fence, before the machine that it guards
  virtual void compose(MachinePainter& paint) const;         // its parts, from back to front
  virtual const std::vector<Colour>& crack_colours() const;  // cracks.cpp

  const MachineRow& row_of_kind() const { return static_cast<const MachineKind&>(kind()).row; }

 protected:
  double lose_health(double amount, DamageType type, Target target) override;
  bool may_go(int way) const;                          // without leaving the field
  void spend_star_shard(double& left, double frames);  // its power lasts so long; called in every frame of it

 private:
  bool throws_back(Bullet& bullet);  // a shot that touches it: true, and it isn't hit
  bool swallows(const Bullet& bullet) const;

  // The step, in its order: machine.cpp
  void find_protector();
  void take_statuses();
  void wander();
  bool rise_from_field();
  void run_statuses();
  void shine_in_curtain();
  void wake();
  void follow_side();
  void thaw();
  void wither();

  // targets.cpp
  void measure_reach();
  bool in_reach(const Combatant& target) const;
  bool keeps(const Combatant* target, bool behind) const;
  void consider(Combatant& target);

  // machine_painter.cpp
  void draw_marks();
  void burst_sparks();

  double cracks_ = 0;  // chips that are still to fly: one for every 5 points of damage
};
// Chips in the colours of its kind
void machine_crack(Machine& machine, int count);
void machine_break(Machine& machine);
