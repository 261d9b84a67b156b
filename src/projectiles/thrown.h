#pragma once
#include "level/field/position.h"

// Falls on whoever stands highest; a spike comes up there. Whoever throws it sets its speeds for a flight of 26 frames.
class SpikeBall : public FieldObject {
 public:
  static constexpr double frames = 26;
  int party = 0;
  double flight_time = 0;
  FIELDS(FieldObject, party, flight_time)

  void create() override;
  void step() override;
};

// A spike that bursts out of the ground and fades.
class GiantNeedle : public FieldObject {
 public:
  enum NeedleAlarm { Strike = 0 };
  int party = 0;
  bool has_struck = false;
  bool sounded = false;  // another one has been heard in this frame
  FIELDS(FieldObject, party, has_struck, sounded)

  void create() override;
  void alarm_event(int) override;
  void step() override;
};
