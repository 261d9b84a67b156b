#pragma once
#include "kinds.h"

// Ways in and out of maps that other screens choose.
namespace global {
inline int MapTransition = 0;  // how the next map opens: 0 through the portal, 1 out of the dark
inline int NextInterlude = 0;
}  // namespace global

// The interludes, as the table of interlude.cpp has them
namespace interlude {
constexpr int to_castle = 0, to_temple = 1;
}

// The controller of a map: the view follows it. It lays the buttons, tells the story that waits, and leads away.
class Map : public Instance {
 public:
  enum { StartTalk = 0 };  // its alarm
  enum Portal { None, ThereAndBack, IntoDream };

  bool on_hold = false;  // held by a talk, a window or a way out: nothing can be clicked or moved
  bool level_chosen = false;
  bool nightmare = false;  // the dream map's other look
  bool unfolding = false;  // the main map appears for the first time
  int portal = None;
  bool entering_castle = false;   // for the first time: the view zooms in on it
  bool entering_crusher = false;  // the whirl into the clue cards
  bool from_dark = false;         // opens out of the dark
  double portal_alpha = 0, black_alpha = 0, circle_radius = 0, spinning_souls_angle = 0;
  int move_progress = 0;
  double move_x = 0, move_y = 0;    // where the whirl began
  double whirl_x = 0, whirl_y = 0;  // its candle on the screen
  int shake = 0;
  double shake_size = 5, shake_x = 0, shake_y = 0;
  bool dragging = false;
  double drag_x = 0, drag_y = 0;                 // where in the view the mouse took hold
  double seirensen_phase = 0, seirensen_y = 32;  // the ship above the main map

  FIELDS(Instance, on_hold, level_chosen, nightmare, unfolding, portal, entering_castle, entering_crusher, from_dark,
         portal_alpha, black_alpha, circle_radius, spinning_souls_angle, move_progress, move_x, move_y, whirl_x,
         whirl_y, shake, shake_size, shake_x, shake_y, dragging, drag_x, drag_y, seirensen_phase, seirensen_y)

  void create() override;
  void room_start() override;
  void alarm_event(int number) override;
  void pressed_anywhere(MouseButton button) override;
  void released_anywhere(MouseButton button) override;
  void step() override;
  void end_step() override;
  void draw() override;
  void draw_gui() override;

  void start_music() const;

 private:
  bool free_to_move() const;
  void zoom();
  void drag();
  void stay_inside();
  void enter_castle();
  void whirl_into_clues();
  void tell_story();
  void run_portal();
  void centre_on_next_level();
};
Map* world_map();  // nullptr: no map is open

void draw_won_machines(const Map& map);  // map_scenery.cpp: what stands in the landscape

void create_places();  // main_map.cpp: where the main map leads
void draw_ship(const Map& map);
