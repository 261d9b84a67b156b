#pragma once
#include "kinds.h"
#include "runtime/canvas.h"

class NamedKind;

// The view shows what lies round the camera. It goes along the field by itself, and any object may shake it:
//   camera->shake = 15;
class Camera : public Instance {
 public:
  // Ways along the field
  enum Way {
    ToMonsters = 1,  // or back from them, as `stage` says
    ToHouse = 2,
    IntoBattle = 3,
    ToField = 4  // and back, while cards are chosen
  };
  enum CameraAlarm { Move = 0, StartTalk = 1, ChooseCards = 3, CardsChosen = 5 };

  int mode = 0;  // the present way
  enum Leg { There, Back };
  int stage = There;
  double origin_x = 0;              // where it began
  int moving_time = 0;              // of 30 frames
  bool arrival_done = false;        // what follows on arrival has been started
  int shake = 0;                    // frames left
  double shake_size = 3;            // pixels; 3 again after every shake
  double shake_x = 0, shake_y = 0;  // how far off the view is drawn
  double rest_x = 0, rest_y = 0;    // where a shake holds the camera
  bool viewing_field = false;       // the player looks at the field and has yet to come back
  bool groan = true;                // the monsters are still to be heard

  FIELDS(Instance, mode, stage, origin_x, moving_time, arrival_done, shake, shake_size, shake_x, shake_y, rest_x,
         rest_y, viewing_field, groan)

  void create() override;
  void alarm_event(int number) override;
  void pressed_anywhere(MouseButton button) override;
  void step() override;
  void end_step() override;
  void draw() override {}
  void draw_gui() override;

 private:
  double target() const;
  void move();
  void arrive();

  // course/preview.cpp
  static bool starts_at_battle();
  void let_monsters_groan();
  void talk_or_choose_cards();
  void talk();
};
Camera* camera();  // nullptr where no level is played
inline void shake_view(int frames) {
  if (Camera* view = camera()) view->shake = frames;
}
inline void shake_view(int frames, double size) {
  if (Camera* view = camera()) view->shake = frames, view->shake_size = size;
}

// For rooms without a camera: how far the view is off its place in this frame, of those that are left.
Point shaken_aside(int& frames, double size);

// Begins after a delay in frames. A new way starts from where the camera is.
void camera_move(double delay, int way);

// Banners and windows come up where the camera looks; nullptr: there is none
Instance* show_in_view(const NamedKind& kind, double to_the_left, double above, double depth);
