#pragma once
#include "card_face.h"
#include "item.h"

// What a won level gives, lying on the field. A click on it ends the level.
class ClearItem : public Item {
 public:
  bool fading = false;  // the talk after the level lets it go
  bool pays = false;    // a chest that pays
  double win_music = 30;
  Sprite picture;  // the machine on a won card
  int lying = 0;   // frames that nobody has clicked it

  FIELDS(Item, fading, pays, win_music, picture, lying)

  void create() override;
  void alarm_event(int number) override;
  void pressed(MouseButton button) override;
  void step() override;
  void draw() override;

 protected:
  bool answers_debug_key() const override { return false; }

 private:
  void pay() const;
  void end_level();
  void draw_arrow() const;
  void draw_words() const;
};

// What lies there: a card with its machine, a find, a letter, or a chest of money.
struct Reward {
  Sprite look;
  CardFrame frame = CardFrame::Ordinary;
  Sprite machine;
  bool pays = false;
  bool unfinished = false;  // the story stops here for now
};
Reward reward_of_level();
