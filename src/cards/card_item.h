#pragma once
#include "card_face.h"
#include "item.h"
#include "picking.h"

// A card lying on the field. Who takes it places a machine for nothing.
class CardItem : public Item, public CardSource, public CardData {
 public:
  double type = 0;  // set by who throws it
  bool clickable = true;
  bool from_sky = false;
  double duration = 300;  // frames left; they don't count in the air or in the hand
  double twinkle = 210;   // until it blinks
  bool twinkling = false;

  FIELDS(Item, type, picture, original_price, drive_price, sound, clickable, from_sky, duration, twinkle, twinkling)

  void create() override;
  void pressed(MouseButton button) override;
  void step() override;
  void draw() override;
  Pointer pointer_on_it() const override { return clickable ? Pointer::Hand : Pointer::Arrow; }

  void card_placed() override { remove(); }
  int placing_sound() const override { return sound; }

 protected:
  bool falls() const override { return Item::falls() && !from_sky; }

 private:
  bool is_held() const;
  void grow_old();
};
void throw_card(double x, double z, double height, double card);
double any_card_in_play();  // that of a desire pot where there is none
