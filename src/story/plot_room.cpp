/*
 * Plays a talk before a painted scene and then changes the room, with global::StoryScene choosing
 * the delay, the talk, the painting and the way out. room_start() sets the alarm for the talk, and
 * a second alarm leaves. After the castle scene that alarm is set by a click, accepted once
 * chapter_over has let the closing picture appear in full.
 */
#include "assets.h"
#include "audio/music.h"
#include "core/progress.h"
#include "core/saves.h"
#include "kinds.h"
#include "level/camera.h"
#include "level/course/entry.h"
#include "level/course/talk.h"
#include "level/effects/screen_colours.h"
#include "map.h"
#include "runtime/canvas.h"
#include "runtime/world.h"

// A talk before a painted scene, between a map and the next chapter.

namespace {

class PlotRoom : public Instance {
 public:
  int shake = 0;  // frames; the talk sets both
  double shake_size = 0;
  bool chapter_over = false;  // the talk about the castle has come to its end
  double over_alpha = 0;

  FIELDS(Instance, shake, shake_size, chapter_over, over_alpha)

  void room_start() override;
  void alarm_event(int number) override;
  void pressed_anywhere(MouseButton button) override;
  void step() override;
  void draw() override;

 private:
  enum { StartTalk = 0, Leave = 1 };  // the talk in the cemetery sets the second one itself
};

void PlotRoom::room_start() {
  if (global::StoryScene == scene::castle_left) {
    // The black goes from 1 to 0 in 60 frames, and the talk waits 90, which leaves the scene clear
    // for 30 frames.
    veil_black(60, 1, -1.0 / 60);
    alarm[StartTalk] = 90;
  } else {
    alarm[StartTalk] = 30;
  }
}

void PlotRoom::alarm_event(int number) {
  if (number == StartTalk) return talk_start(global::StoryScene, 0, 1);
  if (global::StoryScene == scene::castle_left) {
    world().go_to(roomMainMap);
  } else {
    global::NextInterlude = interlude::to_temple;
    music_stop_all();
    world().go_to(roomInterlude);
  }
  // Replaces the fade that pressed_anywhere() may have begun, so that it does not run on in the
  // next room.
  music_set_fade(1, 0);
}

void PlotRoom::pressed_anywhere(MouseButton button) {
  // over_alpha needs 60 frames to reach 1, and until then clicks do nothing. CastleLeft is set at
  // the end of this method, so a second click can't start the 90 frames over.
  if (button != MouseButton::Left || over_alpha < 1 || global::CastleLeft) return;
  veil_black(ColorScreen::until_stopped, 0, 1.0 / 60);
  music_set_fade(-1, -1.0 / 60);
  // The veil is full after 60 frames, so the room changes behind black.
  alarm[Leave] = 90;
  save_number(global::CastleLeft, 1);
}

void PlotRoom::step() {
  if (chapter_over) over_alpha = std::min(over_alpha + 1.0 / 60, 1.0);
  const Point aside = shaken_aside(shake, shake_size);
  world().view.x = aside.x, world().view.y = aside.y;
}

void PlotRoom::draw() {
  draw_sprite(global::StoryScene == scene::castle_left ? sprDavirovavurLeft : sprMyourenjiCemetery, 0, 0, 0);
  if (chapter_over) draw_sprite(sprChapterOver, 0, 400, 300, {.alpha = over_alpha});
}

}  // namespace

const Kind kind::PlotRoom{"PlotRoom", nullptr, make<::PlotRoom>};
