#pragma once
#include "level/field/position.h"
#include "runtime/sound.h"

// A rock from the sky, with a tail of cursed fire. A child says what happens where it lands.
class Meteor : public FieldObject {
 public:
  int party = -4, row = 0;
  FIELDS(FieldObject, party, row)

  void create() override;
  void step() override;
  void clean_up() override { sound_stop(falling_audio_); }

 protected:
  virtual void land() = 0;
  virtual Colour sparks() const = 0;

 private:
  void blaze(double radius, double count);
  Playing falling_audio_ = 0;
};
void drop_meteor(const Kind& kind, double x, double z, int party);  // onto a ground line
