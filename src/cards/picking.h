#pragma once
#include "kinds.h"

// What the player has in hand: a card, a tool or nothing. It follows the mouse.
class Picking : public Instance {
 public:
  static constexpr double Aiming = -5, Mallet = -4, StarShard = -3, DriveHand = -2, Nothing = -1, Pickaxe = 0;

  double type = Nothing;  // a tool, or the number of a card
  double price = 0;
  Ref<Instance> card_source;  // where the card came from: a CardSource
  bool command = false;       // a command card
  bool places_monster = false;
  bool frame_lock = false;  // the press of this frame isn't for it: that took it, goes on with a talk or ends a pause
  bool has_struck = false;  // the mallet has struck in this frame
  double ban_timer = 0;     // frames left in which the mallet strikes nothing

  FIELDS(Instance, type, price, card_source, command, places_monster, frame_lock, has_struck, ban_timer)

  void create() override { image_speed = 0; }
  void begin_step() override;
  void pressed_anywhere(MouseButton button) override;
  void step() override;
  void touch(Instance& monster) override;
  void draw_begin() override { follow_mouse(); }
  void draw() override;

  bool holds_card() const { return type > 0; }

 private:
  void follow_mouse();
  void keep_up_with_card();
  void choose_picture();
  void swing();
  void strike(class Enemy& monster);
};
Picking* picking();  // nullptr where no level is played

void picking_set(double type, double price = 0, const Instance* source = nullptr, bool command = false);
void picking_reset();

// Levels in which the hands never come free: what lies on the field is collected by itself.
bool hands_are_full(const class LevelMain& level);

// Where the card in hand came from: the bar, the belt or the field. It knows what placing it costs.
class CardSource {
 public:
  // A card of the bar takes its price and recharges; the others are gone.
  virtual void card_placed() = 0;
  virtual int placing_sound() const = 0;  // class of sounds, as of the machine
  virtual double price_in_hand() const { return 0; }

 protected:
  ~CardSource() = default;
};
