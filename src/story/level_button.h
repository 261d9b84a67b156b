#pragma once
#include "core/level_code.h"
#include "kinds.h"

// Of a sign, in the order of its sprite's frames.
enum class Plate { Yellow, Green, Grey, Orange, Purple, Pink };
Value to_value(const Plate& plate);
bool from_value(const Value& value, Plate& plate);

// A sign on a map, into a level or to another page. Its line in the room file says all that it has of its own:
//   LevelButton 960 1480 level=1.02                  a number, open when its turn has come
//   LevelButton 332 945 level=5.19 colour=purple     beside the road: the level's name, always open
//   LevelButton 2042 725 level=2.80 caption="8+"     with a caption of its own: always open, too
//   LevelButton 392 540 page=roomPuzzleMap caption=解谜模式
//   LevelButton 400 300 caption=WIKI                 neither level nor page: to the game's wiki, drifting about
class LevelButton : public Instance {
 public:
  LevelCode level;
  RoomId page;
  std::string caption;          // in place of the level's number or name
  Plate colour = Plate::Green;  // of what is always open
  int announced = 0;            // of an odd level: there only while the window's caption announces this (captions.h)
  bool unfinished = false;      // nobody gets into the level yet
  bool on_hold = false;         // the map is held
  bool level_chosen = false;

  FIELDS(Instance, level, page, caption, colour, announced, unfinished, on_hold, level_chosen)

  void create() override { image_speed = 0; }
  void room_start() override;
  void alarm_event(int number) override;
  void pressed(MouseButton button) override;
  void step() override;
  void draw() override;
  Pointer pointer_on_it() const override;

 private:
  bool leads_to_wiki() const { return level == LevelCode() && !page; }
  Plate plate() const;
  void drift();
  void draw_plate() const;
  void choose_guest();
  void draw_guest() const;

  Sprite guest;  // who looks over it
};
