#pragma once
#include "level_object.h"

// A picture that announces something: it appears, stands for a while and goes. Each kind is a row.
struct BannerRow {
  double life = 0;                 // frames until it goes
  double appears = 0;              // frames in which it reaches its full opacity and size
  double alpha = 1, scale = 1;     // at first
  double fades = 0;                // frames in which it vanishes; 0: at once
  int shakes = 0;                  // frames
  Sound sound = no_sound;          // as it comes
  bool stands_still_with_level = true;
};
struct BannerKind : Kind { BannerRow row; };

class Banner : public LevelObject {
 public:
  double age = 0;                  // frames
  bool fading = false;
  double shake_x = 0, shake_y = 0;

  FIELDS(LevelObject, age, fading, shake_x, shake_y)

  void create() override;
  void alarm_event(int number) override;
  void step() override;
  void draw() override;

 protected:
  enum BannerAlarm { Go = 0 };
  const BannerRow& row() const { return static_cast<const BannerKind&>(kind()).row; }
  virtual void stand() {}          // in every frame from the one in which it is fully there
  virtual void over() {}           // just before it is removed
};
