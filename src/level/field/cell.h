#pragma once
#include "level/level_object.h"
#include "runtime/hook.h"

// A place for one machine, 80 pixels wide. Its x is the left edge; what stands on it has x + 40.
class Cell : public LevelObject {
 public:
  static constexpr double width = 80;

  double z = 0;  // of the ground line of what stands here
  int row = 0;
  int num = 0;                // how many cells there were when it came, itself included
  enum Type { Land, Water };  // lava is water, too
  int type = Land;
  int over_void = 0;

  // Who stands here: found anew in every frame
  Ref<Instance> machine;
  double machine_type = 0;  // the card of the machine, or one of these
  Ref<Instance> lily_pad, fence;
  bool placeable = false;  // the card in hand may be placed here
  static constexpr double Free = 0, Blocked = -1, OnlyForDevourer = -3;

  FIELDS(LevelObject, z, row, num, type, over_void, machine, machine_type, lily_pad, fence, placeable)

  void create() override;
  void step() override;
  void draw() override;

  bool holds(double at_x, double at_row) const { return at_x >= x && at_x < x + width && at_row == row; }
  void show_marker(bool shown);  // whether the card in hand may be placed
};

// Answered by cards/placement.cpp, which knows machines and cards.
namespace hook {
inline constinit Hook<void(Cell&)> find_occupants, use_cell;
}
