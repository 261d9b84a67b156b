#pragma once
#include "combat/stationary_enemy.h"

// What rises out of a cell for the monsters and stands in it until it breaks.
struct ObstacleRow {
  double hp = 900;
  double buried = 90;  // how deep it begins: as much as it is high
  int pace = 1;        // 1: it is up after 30 frames, 2: after 15
  Material material = Material::Stone;
  bool breaks_machines = false;  // those that stand in its place
  bool two_stones = false;       // its second five pictures show it as some levels have it
  MonsterId releases{};          // comes out of it however it ends; it goes as soon as it is up
};
struct ObstacleKind : Kind {
  ObstacleRow row{};
};

class Obstacle : public StationaryEnemy {
 public:
  int rising_time = 0;
  double target_x = 0, target_z = 0;  // its cell, for those who look for a free one
  FIELDS(StationaryEnemy, rising_time, target_x, target_z)

  void create() override;
  void step() override;
  void draw() override;
  void destroy() override;

 protected:
  const ObstacleRow& row_of_kind() const { return static_cast<const ObstacleKind&>(kind()).row; }
  virtual double worn() const;  // the picture that shows its damage
  virtual void act() {}         // in every frame, also while it rises
  virtual void break_apart();

 private:
  void rise();
};

// Where coffins and statues are of a harder stone.
inline constexpr OnLevels harder_stone{1.14_lv, 1.15_lv, 14.16_lv};

void break_machines_at(double x, int row);

// For others that come out of the ground
void draw_above_ground(const Combatant& risen, double buried);
double fifths_lost(const Combatant& worn);
void crumble(Combatant& broken);  // with the sound of it
