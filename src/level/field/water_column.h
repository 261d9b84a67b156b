#pragma once
#include "position.h"
#include "runtime/particles.h"
#include "runtime/sound.h"

// A column that shoots out of the ground, and falls back when nothing holds it up any more.
class RisingColumn : public FieldObject {
 public:
  double length = 0, expand_speed = 27;
  int position = 0;  // of its picture, which runs upwards
  int row = 0;
  FIELDS(FieldObject, length, expand_speed, position, row)

  void create() override { position_init(y, 0); }
  void step() override;
  void clean_up() override { sound_stop(hiss_); }
  void draw() override;

 protected:
  struct Matter {
    Sprite body, foam;
    double foam_rises;  // so far above the column's end
    Sound hiss;
  };
  virtual const Matter& matter() const = 0;
  virtual void strike() = 0;  // in every step
  virtual bool falls() const { return true; }
  bool reaches(const FieldObject& victim) const;  // in its row

 private:
  Playing hiss_ = 0;
  Particles drops_;
};

void raise_lava_columns(int count);                                            // anywhere on the field
void burst_foam(Particles& particles, double x, double y, double half_width);  // where water ends in the air
