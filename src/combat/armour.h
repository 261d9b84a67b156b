#pragma once
#include "rows.h"

// The pieces that monsters wear over their bodies, by `armour_type`.
struct Armour {
  enum Piece {
    None,
    Cap,
    Helmet,
    Flag,
    ReverserHelmet,
    BerserkerHelmet,
    HermitHat,
    WarriorHelmet,
    AngryReverserHelmet,
    NetherHelmet,
    LeaderHelmet
  };  // a flag protects nothing

  Sprite sprite;
  Material material;
  double x, y;  // where it comes off, from the feet
  double full;  // its health when it is new
};
const Armour* armour(int type);  // nullptr: there is none of that number
Material armour_material_of(int type);

// Its picture as it wears: whole, damaged, nearly broken. `full` is the health of a whole piece.
int armour_frame(double health, double full, int frames = 3);
