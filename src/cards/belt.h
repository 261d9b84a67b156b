#pragma once
#include "kinds.h"
#include "level/level_object.h"

// Brings free cards from the right, where no more than ten wait already.
class Belt : public LevelObject {
 public:
  static constexpr double window_right = 492;  // where cards come into sight
  enum BeltAlarm { Feed = 0 };
  double belt_x = 13;  // how far its surface has run

  FIELDS(LevelObject, belt_x)

  void create() override;
  void alarm_event(int number) override;
  void step() override;
  void draw() override;

 private:
  bool has_room() const;
};
