#pragma once
#include <array>

#include "level/level_object.h"
#include "runtime/canvas.h"

// What the layers of core/layers.h hold is shown by two objects of every battle room: the shadows under whatever stands
// on the field, the lights and the darkness over it. Both begin each frame with empty layers.

// Lights and darkness; also the shafts of evening light that open as the clouds part over the castle slope.
class FieldLight : public LevelObject {
 public:
  double twilight_phase = 0, twilight_alpha = 1;  // the shafts' slow breath
  std::array<double, 32> shine_phase{};           // of their rays, which twinkle
  double light_alpha = 1;                         // strength of all shafts
  static constexpr double clouds_closed = 700;
  double cloud_x = clouds_closed;  // half their width: then nothing is seen of the shafts
  bool dispersing = false;         // the clouds part

  FIELDS(LevelObject, twilight_phase, twilight_alpha, shine_phase, light_alpha, cloud_x, dispersing)

  void create() override;
  void begin_step() override;
  void step() override;
  void pre_draw() override;
  void draw() override;

 private:
  void draw_shafts();
  Surface shafts_;
};
FieldLight* field_light();  // nullptr where nothing is lit
