#pragma once
#include "level/level_object.h"

// What announces something: level/rows.h says how.
class Banner : public LevelObject {
 public:
  double age = 0;  // frames
  bool fading = false;
  double shake_x = 0, shake_y = 0;

  FIELDS(LevelObject, age, fading)

  void create() override;
  void alarm_event(int number) override;
  void step() override;
  void draw() override;

 protected:
  enum BannerAlarm { Go = 0 };
  const BannerRow& row() const { return static_cast<const BannerKind&>(kind()).row; }
  virtual void stand() {}  // in every frame from the one in which it is fully there
  virtual void over() {}   // just before it is removed
};
