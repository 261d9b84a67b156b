#pragma once
#include <string>

#include "level/level_object.h"

// A strip across the view with one line of advice, and an arrow to what it is about.
class TextBox : public LevelObject {
 public:
  // What it says
  enum Type {
    Lesson = 0,  // of the prologue and of two more levels: level/course/lessons.cpp
    WeaponRefresh = 1,
    CantAffordWeapon = 2,
    Money = 3,  // which coin to take, then what for
    PutLilyPad = 4,
    CantPutOnWater = 5,
    CantPutOnLand = 6,
    OnlyOnBase = 7,
    UnlockMiniGame = 8,
    PutOnSleepableWeapon = 9,
    CantPutOnSpawner = 10,
    OnlyOnSpawner = 11,
    MoreEnemies = 100  // saves the level, then cards are chosen anew
  };
  enum TextBoxAlarm { NextOrder = 0, Close = 1 };

  int type = Lesson;
  double order = 1;     // where a lesson is; others move it on when the player did what it says
  double entered = 0;   // the part of the lesson that has begun
  bool locked = false;  // no other advice may take the box over
  std::string text;
  std::string machine_name, base_name;  // filled in for {WEAPON_NAME} and {BASE_NAME}
  bool arrow_shown = false;
  double arrow_x = 0, arrow_y = 0;
  bool points_down = false;
  double arrow_bob = 0, arrow_bob_speed = 0.5;
  bool saved = false;
  Ref<Instance> subject;  // the coin that the advice is about, or the monster of a lesson

  FIELDS(LevelObject, type, order, entered, locked, text, machine_name, base_name, arrow_shown, arrow_x, arrow_y,
         points_down, arrow_bob, arrow_bob_speed, saved, subject)

  void alarm_event(int number) override;
  void step() override;
  void draw() override;

  void point_up_at(double x, double y) { arrow_shown = true, points_down = false, arrow_x = x, arrow_y = y; }
  void point_down_at(double x, double y) { arrow_shown = true, points_down = true, arrow_x = x, arrow_y = y; }
  bool enter_order();  // true once in each part of a lesson

 private:
  void explain_money();
  void bob();
  void save_and_choose_cards();  // level/course/preview.cpp
};

// Opens the advice box or takes over the open one; false while that is locked. A lesson stays until it is over.
bool show_text_box(TextBox::Type type);
TextBox* text_box();  // nullptr: none is open

// level/course/lessons.cpp
void teach(TextBox& box);           // in every frame of a lesson
void go_on_teaching(TextBox& box);  // its countdown to the next part has run out
void lesson_sees_monster_go();      // without a body: the first lesson may wait for that
