#pragma once

// Moves the view along the field, after a delay in frames:
//   1 to the monsters' side or back, 2 to the house, 3 to the field and into the battle, 4 while cards are chosen
void camera_move(double delay, int mode);

// The choice of cards, on the monsters' side of the field.
void open_card_chooser();
