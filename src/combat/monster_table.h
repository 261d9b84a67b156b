#pragma once
#include "sound_sets.h"

struct Kind;

// Waves, summons, monster cards, the almanac and saved progress name a monster by its type. Several types can be one
// kind: armour, flags and shields then tell them apart (equipment.cpp).
struct MonsterType {
  enum Body : char { Humanoid, Other };  // only humanoids can be wrapped, and turned into giants
  int type;
  const char* kind;
  Sprite picture;
  Body shape;
  SoundSet death_sounds;
  int price = 150;                   // where monsters are the cards
};
extern const std::vector<MonsterType> monster_table;

const MonsterType* monster_type(int type);     // nullptr: there is none of that number
const Kind* enemy_get_object(int type);        // nullptr also where the kind isn't made yet
const SoundSet& enemy_get_death_sound(int type);
