#pragma once
#include <span>

#include "combat/machine_sounds.h"
#include "combat/rows.h"
#include "core/kind_names.h"

class Machine;

// One number keys a card everywhere: in the bar, in the hand, on the field (`type` of its machine) and in the almanac.
// 1 to 60 are ordinary cards, 101 to 119 upgrades, 1.1 and 1.2 seeds; below 0 are actions of single levels. Where the
// player sends the monsters, card numbers are monster types. Texts and advice of a card: card_texts.h.
namespace card_flag {
enum : int {
  NotMechanical = 1,  // no mechanism: never short-circuited, seldom watered
  Fiery = 2,          // burns itself: can be put out, never freezes
  Aquatic = 4,
  Electric = 8,
  Sleepless = 16,
  Nocturnal = 32,  // rests by day
  Loyal = 64,      // can't be charmed
  Shining = 128,   // reveals ghosts
  FireProof = 256,
  ColdProof = 512,
  Shield = 1024,  // a wall: spiders climb over it
};
}  // namespace card_flag
enum Cooldown { NoWait, ShortWait, LongWait, LongerWait, LongestWait };  // frames of each: recharge.cpp
struct CardRow {
  double card = 0;
  KindName machine;  // the kind that it places
  Sprite picture = {};
  int price = 0, cooldown = ShortWait;
  int drive_price = 0;
  Material material = Material::Stone;
  int sound = LikeStone;
  int flags = 0;
};
std::span<const CardRow> all_cards();  // that place machines
const CardRow& card_row(double card);  // of what is no card: a plain one
bool monster_cards();                  // the player sends monsters here

const Kind* machine_of_card(double card);     // nullptr: it places none
double card_of_machine(const Kind& machine);  // 0: no card places it
Sprite card_get_sprite(double card);
int card_get_price(double card);  // as it stands now
int card_get_cooldown(double card);
int card_get_drive_price(double card);
bool grows_dearer(double card);  // in endless levels, with every machine of its kind on the field

int sound_of_card(double type);
