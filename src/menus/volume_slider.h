/*
 * Edits one of two global volume settings, picked by the volume field, from the mouse position on
 * a press and during a drag.
 */
#pragma once
#include "button.h"

// The slider of a volume. It has no state but the setting itself.
class VolumeSlider : public Button {
 public:
  enum class Volume { Music, Sound };
  Volume volume = Volume::Music;
  bool dragging = false;

  FIELDS(Button, volume, dragging)

  void step() override;
  void pressed(MouseButton button) override;
  void released_anywhere(MouseButton button) override;
  void draw() override;

 protected:
  ButtonCaption caption() const override;

 private:
  // Refers to the global setting itself; set_to_mouse() keeps new values within 0 to 100.
  int& percent() const;
  double knob_x() const;
  bool over_knob() const;
  void set_to_mouse();
};
VolumeSlider& volume_slider_create(double x, double y, const Instance* owner, double depth,
                                   VolumeSlider::Volume volume);
