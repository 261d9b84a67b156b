#pragma once
#include "core/kind_names.h"
#include "core/monster_id.h"
#include "sound_sets.h"

struct Kind;

// What its type tells of a monster besides its kind: armour, a flag, a shield.
struct Equipment {
  enum Flag { NoFlag, WaveFlag, RallyFlag };
  int armour = 0;                      // an Armour::Piece
  double health = 0, hero_health = 0;  // of the armour; on the level of heroes, 0: the same
  int hardest_armour = 0;              // other armour on the hardest difficulty; 0: the same
  double hardest_health = 0;
  int flag = NoFlag;                     // its bearer doesn't mind the cold
  double speed = 0, damage = 1, hp = 0;  // 0: as its kind
  KindName shield{};                     // carried before it
  double shield_x = 0, shield_height = 0;
  int slime_size = 0;
};

// How it comes into a battle: waves/summon.cpp.
struct Entering {
  enum Boat : char { Never, InWaves, Always } boat = Never;  // Always: also as a card, where monsters are the cards
  double further_out = 0;                                    // pixels beyond the edge
  bool whistles = false;
  enum Roaming : char { OnWater = 1, OverPits = 2, OverSea = 4, OverLava = 8, Everywhere = 15 };
  int roams = 0;  // where it isn't kept to the rows of dry land
};

// A row a monster type. Several can be one kind.
struct MonsterType {
  enum Body : char { Humanoid, Other };  // only humanoids can be wrapped, and turned into giants
  // Where waves/drawn_rosters.cpp may draw it. Survival levels are endless ones here.
  enum Drawn : char {
    InEndless = 1,
    InEndlessNights = InEndless | 2,
    InEndlessMountains = InEndless | 4,
    InRandomLevel = 8,
    Anywhere = InEndless | InRandomLevel,
    AsNobody = 16  // takes a place in the roster, but doesn't come
  };
  MonsterId id;
  KindName kind;
  Sprite picture = sprCardUnknown;  // on a card
  Body shape = Humanoid;
  SoundSet death_sounds{sndZombieDeath};
  int price = 150;            // where monsters are the cards
  double weight = 0.5;        // in the budget of a wave
  double endless_weight = 0;  // on endless levels; 0: the same
  int drawn = 0;              // a Drawn; 0: never
  int page = 0;               // of the almanac; 0: none
  Entering enters{};
  Equipment wears{};
};
extern const std::vector<MonsterType> monster_table;

// nullptr: there is none of that number
const MonsterType* monster_type(MonsterId type);
const Kind* enemy_get_object(MonsterId type);

const SoundSet& enemy_get_death_sound(MonsterId type);
