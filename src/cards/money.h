#pragma once
#include "item.h"

struct MoneyRow {
  int value = 0;
  double shadow = 1;  // its size; 0 none
  bool spins = true;
  bool precious = false;  // sounds of its own, and never fades
};
struct MoneyKind : Kind {
  MoneyRow row;
};

// A coin or gem that a monster left. Each kind is a row in money.cpp.
class ItemMoney : public Item {
 public:
  double spin_phase = 0, spin_scale = 1;  // its spin, and how narrow it looks

  FIELDS(Item, spin_phase, spin_scale)

  void create() override;
  void alarm_event(int) override;
  void pressed(MouseButton button) override;
  void step() override;
  void touch(Instance& other) override;
  void draw() override;

 protected:
  void landed() override;

 private:
  const MoneyRow& row_of_kind() const { return static_cast<const MoneyKind&>(kind()).row; }
  bool is_collected_by_itself() const;
  void collect();
};

// A coin that bursts out of a chest or a cart. It is paid by its picture, at once, whatever becomes of it.
class CollectedMoney : public LevelObject {
 public:
  enum CoinAlarm { Pay = 0, FlyToWallet = 1 };
  double burst_direction = 0;  // of the burst, which lasts until it flies

  FIELDS(LevelObject, burst_direction)

  void create() override;
  void alarm_event(int number) override;
  void step() override;
  void touch(Instance& other) override;
};
// `count` of them, spread over the upper half round a point.
void burst_of_money(double x, double y, Sprite coin, int count);
