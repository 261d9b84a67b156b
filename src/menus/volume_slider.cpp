#include "volume_slider.h"

#include "assets.h"
#include "core/progress.h"
#include "core/saves.h"
#include "core/texts.h"
#include "runtime/canvas.h"
#include "runtime/sound.h"
#include "runtime/world.h"

const Kind kind::VolumeSlider{"VolumeSlider", &kind::Button, make<::VolumeSlider>, {.sprite = sprScrollTrack}};

VolumeSlider& volume_slider_create(double x, double y, const Instance* owner, double depth,
                                   VolumeSlider::Volume volume) {
  auto& slider = world().create<VolumeSlider>(kind::VolumeSlider, x, y, depth);
  slider.owner = owner;
  slider.volume = volume;
  slider.text = volume == VolumeSlider::Volume::Music ? global::strMusic : global::strSound;
  return slider;
}

static constexpr double knob_width = 18, way = 182;  // on a track of 200 pixels

int& VolumeSlider::percent() const { return volume == Volume::Music ? global::MusicVolume : global::SoundVolume; }
double VolumeSlider::knob_x() const { return x + way * percent() / 100.0 * image_xscale; }

bool VolumeSlider::over_knob() const {
  return under_mouse() && mouse_x() >= knob_x() && mouse_x() < knob_x() + knob_width * image_xscale;
}

// The music and all sounds follow the setting by themselves.
void VolumeSlider::set_to_mouse() {
  const double along = (mouse_x() - x) / image_xscale - knob_width / 2;
  const int next = static_cast<int>(std::lround(100 * std::clamp(along / way, 0.0, 1.0)));
  if (next != percent()) save_number(percent(), next);
}

void VolumeSlider::step() {
  Button::step();
  image_index = 0;
  if (dragging) set_to_mouse();
}

// On the knob it starts to drag; elsewhere the knob jumps there.
void VolumeSlider::pressed(MouseButton button) {
  if (button != MouseButton::Left || on_hold) return;
  dragging = over_knob();
  set_to_mouse();
  sound_play(sndClick);
}

void VolumeSlider::released_anywhere(MouseButton button) {
  if (button != MouseButton::Left) return;
  if (dragging && volume == Volume::Sound) sound_play(sndClick);  // lets the player hear the new volume
  dragging = false;
}

// Outlined, so that it can be read on the knob as well.
ButtonCaption VolumeSlider::caption() const {
  return {.text = text + ":" + std::to_string(percent()) + "%", .outline = 1.5};
}

void VolumeSlider::draw() {
  draw_self();
  const int frame = dragging || over_knob() ? 2 : 1;
  draw_sprite(sprScroll, frame, knob_x(), y, {.xscale = image_xscale, .yscale = image_yscale});
  draw_caption();
}
