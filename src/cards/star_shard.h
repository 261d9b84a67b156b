#pragma once
#include "level/level_object.h"
#include "star_rings.h"

// A star that a monster carried. It drifts about the field, each chapter's in its own way, until it is clicked or gone.
class StarShard : public LevelObject {
 public:
  enum ShardAlarm { Blink = 0, Vanish = 1 };
  int moving = 0;  // 1 collected
  double blink_phase = 0;
  double wobble_x = 0, wobble_y = 0;  // added to its size
  double wobble_phase_x = 0, wobble_phase_y = 0;
  StarRings rings;

  FIELDS(LevelObject, moving, blink_phase, wobble_x, wobble_y, wobble_phase_x, wobble_phase_y, rings)

  void create() override;
  void alarm_event(int number) override;
  void pressed(MouseButton button) override;
  void step() override;
  void draw() override;
  Pointer pointer_on_it() const override { return moving ? Pointer::Arrow : Pointer::Hand; }

 private:
  void drift();
  void stay_in_view();
  void fly_to_slots();
};
int star_shard_frame();  // each chapter has its own
