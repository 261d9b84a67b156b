#pragma once
#include "level/field/position.h"

// Effects on the field whose makers set something.

// A ring that shoots up. Its maker places it: wave.position_init(z, height).
class ForceWave : public FieldObject {
 public:
  enum Type { Fast, Slow };
  int type = Fast;
  FIELDS(FieldObject, type)

  void step() override;
  void outside_room() override { remove(); }
};
void force_wave_create(const FieldObject& runner);  // slow, from the breast of one that runs

// The rays round whoever changes sides: 18 of them, each with its own direction.
class MindControlLine : public LevelObject {
 public:
  double disappear_timer = 20;
  int colour = 0;  // 1: yellow
  FIELDS(LevelObject, disappear_timer, colour)

  void create() override;
  void step() override;
};
void mind_control_burst(Instance& around, int colour = 0);

// The ground round a discharging coil.
class ElectricArea : public LevelObject {
 public:
  enum AreaAlarm { End = 0 };  // set by the maker
  Ref<Instance> owner;         // it goes with its owner
  // How its two copies lie in this frame; only seen
  struct Flicker {
    double xscale = 1, yscale = 1, alpha = 1;
  };
  Flicker first, second;
  bool electric = false;  // drawn through the shader
  FIELDS(LevelObject, owner)

  void create() override;
  void step() override;
  void alarm_event(int) override { remove(); }
  void draw() override;

 private:
  void flicker();
};

// Lightning that strikes a statue awake. Its maker sets it on the statue's ground line, at height 0 and falling.
class StatueBolt : public FieldObject {
 public:
  enum Phase { Brightens = 1, Fades };
  int phase = Brightens;
  int row = 0;
  FIELDS(FieldObject, phase, row)

  void create() override;
  void step() override;
};
