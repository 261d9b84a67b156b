#pragma once
#include "level/level_object.h"

// What the player has in hand: a card, a tool or nothing. It follows the mouse.
class Picking : public Instance {
 public:
  static constexpr bool pausable = false;
  static constexpr double Aiming = -5, Mallet = -4, StarShard = -3, DriveHand = -2, Nothing = -1, Pickaxe = 0;

  double type = Nothing;       // a tool, or the number of a card
  double price = 0;
  Ref<Instance> obj;           // the card, or what lay on the field
  bool command = false;        // a command card
  bool zom = false;            // a monster's card
  bool frame_lock = false;     // taken in this frame: the same press doesn't place it

  FIELDS(Instance, type, price, obj, command, zom, frame_lock)

  void begin_step() override { frame_lock = false; }
  void step() override;
  bool holds_card() const { return type > 0; }
};
Picking* picking();            // nullptr where no level is played

void picking_set(double type, double price, const Instance* source, bool command);
void picking_reset();

// Where the card in hand came from: the bar, the belt or the field. It knows what placing it costs.
class CardSource {
 public:
  // A card of the bar takes its price and recharges; the others are gone.
  virtual void card_placed() = 0;
  virtual int placing_sound() const = 0;  // class of sounds, as of the machine

 protected:
  ~CardSource() = default;
};
