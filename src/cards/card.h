#pragma once
#include "card_face.h"
#include "kinds.h"
#include "level/level_object.h"
#include "picking.h"
#include "recharge.h"

// A card of the bar or of the belt. Chosen ones fly in from the panel of the choice and can be sent back there.
class Card : public LevelObject, public CardSource, public CardData {
 public:
  enum CardAlarm { SetUp = 1 };
  enum Way { ToBar = 1, AtRest = 2, ToPanel = 3 };

  double type = 0;       // its number, or the type of a monster
  bool command = false;  // places a command block that turns into the machine
  bool places_monster = false;
  int price = 0;            // as it stands now
  bool affordable = false;  // there is energy enough
  bool recharged = false;
  bool allowed_now = false;                // by the level
  bool clickable = true, on_hold = false;  // held by a question in front of it

  int flight = AtRest;
  int order = 0;                                            // its place in the bar, from 1, while cards are chosen
  double original_x = 0, original_y = 0, moving_speed = 0;  // its place on the panel

  bool on_belt = false;  // costs nothing there
  int number = 0;        // its place on the belt, from the left

  bool refreshing = false;  // a boss turns it into another one
  double black_hole_scale = 0;

  FIELDS(LevelObject, type, command, places_monster, picture, original_price, drive_price, sound, price, affordable,
         recharged, allowed_now, clickable, on_hold, flight, order, original_x, original_y, moving_speed, on_belt,
         number, refreshing, black_hole_scale)

  void create() override;
  void alarm_event(int number) override;
  void pressed(MouseButton button) override;
  void pressed_anywhere(MouseButton button) override;
  void step() override;
  void pre_draw() override;
  void draw() override;
  Pointer pointer_on_it() const override;

  void card_placed() override;
  int placing_sound() const override { return sound; }
  double price_in_hand() const override { return price; }

  bool is_action() const { return type < 1; }  // acts at once when it is pressed
  bool usable() const { return affordable && recharged && allowed_now; }
  void start_first_clock() const;
  void fly(Way way, double frames);
  double slot_x() const;

 private:
  struct Clock {
    double &time, &progress;
  };
  Clock clock() const;  // shared by all cards of its number
  void start_clock(Recharge when) const;
  void set_price();

  void use_in_bar();
  void use_on_belt();
  void fly_on();
  void refresh();
  void show_its_label() const;
  const std::string& reason_against() const;
  void take_or_refuse();
  void leave_bar(double frames);
  double cut() const;  // where the end of the belt cuts it off
  void draw_shades() const;
};
