#pragma once
#include <vector>
#include "core/monster_id.h"

#include "cards/card_face.h"

// How the monsters look in the almanac, by type. In which slot each stands is told by menus/almanac_slots.h.
struct MonsterLook {
  MonsterId type;
  Sprite picture;
  struct {
    double left = 0, top = 0;  // of the part that its button shows
    Sprite picture = {};       // another one than in the entry
    double size = 44;          // of the part
  } icon{};
  std::vector<Worn> wears{};
  Worn flag{};  // seen from afar: its slot shows it before they have met
};
extern const std::vector<MonsterLook> monster_looks;

// Standing on the ground with all that it wears, no taller than that. Before it has been met there is but its flag.
void draw_monster(int slot, double x, double ground, double tallest, bool met = true);
