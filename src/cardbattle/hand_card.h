#pragma once
#include "kinds.h"

// A card of the player's hand, along the upper edge. The opponent's hand isn't shown.
class ChessCard : public Instance {
 public:
  int order = 0;  // its place in the hand
  int type = 0;
  int price = 0;  // as the player sees it now; it stands still while the opponent plays
  int load_time = 0;
  bool clickable = false;
  FIELDS(Instance, order, type, price, load_time, clickable)

  void step() override;
  void pressed(MouseButton button) override;
  void draw() override;
  Pointer pointer_on_it() const override { return clickable ? Pointer::Hand : Pointer::Arrow; }

  void refresh();
};
ChessCard& chess_card_create(int order);
