#pragma once
#include <cstdint>
#include <string>

#include "runtime/instance.h"

// The player's money, at the lower left. It is shown for a while whenever something changes.
class Wallet : public Instance {
 public:
  int64_t shown_money = 0;  // the amount shown: what still flies towards it isn't counted yet

  FIELDS(Instance, shown_money)

  void create() override;
  void alarm_event(int number) override;
  void begin_step() override;
  void step() override;
  void draw() override;

  void show();
  void count_up();

 private:
  void take_place();
};
Wallet* wallet();  // nullptr: there is none

// Paid at once, and kept in the player's file.
void money_add(int64_t amount);
void money_save();
std::string amount_text(int64_t amount);  // one comma, before the last three digits, and no more
