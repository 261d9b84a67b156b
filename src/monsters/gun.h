#pragma once
#include "combat/shots.h"
#include "humanoid.h"

// For those who carry a machine: it fires on a countdown, whoever is there, while its bearer walks and bites. What
// stops him costs him the shot; the countdown stands still only where it is told to.
struct MuzzleRow {
  double x = -10, up_to = 0;  // where the shot starts: turned with him, and not
  double direction = 180;     // degrees; 180: ahead
  double damage = 0;          // 0: that of the shot
  int lane = 0;               // slides into the next row: 1 down, -1 up
  Point flash{-16, -1};       // (0, 0): none
};
struct GunRow {
  int first = 28, every = 28;      // frames. Between bursts: from the last shot to the next one.
  int burst = 0, first_burst = 0;  // so many more follow each shot, three frames apart; after the first one of all
  std::vector<ShotRow> shots{};
  std::vector<LevelRow<std::vector<ShotRow>>> elsewhere{};
  double speed = 10;               // pixels a frame
  double height = 21, spread = 0;  // above the ground, wherever he is; and how much that varies
  bool from_body = false;          // above his feet instead
  bool waits_for_him = false;      // the countdown runs only while he can act
  bool when_touched = false;       // only if he has touched a foe since the last shot, but then whatever befalls him
  std::vector<MuzzleRow> muzzles{MuzzleRow{}};  // one shot out of each
  Sound sound = sndShot;
  bool one_sound = false;  // for all of them
  double furthest = 1040;
};

class Gun : public AbilityWith<GunRow> {
 public:
  enum GunAlarm { Reload = 0 };
  double fire_timer = row.first, burst_timer = 0;
  int burst_left = row.first_burst;
  bool touched = false;  // a foe, since the last shot

  using AbilityWith::AbilityWith;
  void each_field(const FieldCallback& visit) override {
    VISIT_FIELDS(visit, fire_timer, burst_timer, burst_left, touched);
  }

  void create(Humanoid& bearer) override;
  void alarm_event(Humanoid& bearer, int number) override;
  void touch(Humanoid&, Combatant&) override { touched = true; }
  void act(Humanoid& bearer) override;

 private:
  void fire(Humanoid& bearer);
  void fire_burst(Humanoid& bearer);
};
