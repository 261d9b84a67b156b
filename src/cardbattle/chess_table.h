#pragma once
#include <string>

// The cards of the battle carry the numbers of the game's own cards (core/card_numbers.h) and take their names, prices
// and times of recharge from there, unless a column says otherwise.

enum class ChessCardKind { Familiar = 1, Spell };
enum class AttackMode { None, Ranged, Melee, Blast, Electric };  // also frames of its mark
enum class RangeShape {
  Line,  // along its row
  Near,  // cells around it
  Area,  // all of them at once
  None   // aims at nobody
};
enum class Race { None, Mech, Undead, Beast, Insect };
enum class ChessTarget { None, Place, Friendly, AnyFamiliar };  // of a spell or of a hero's power

struct ChessCardRow {
  ChessCardKind kind = ChessCardKind::Familiar;
  int own_price = 0, own_load_time = 0;  // 0: as in the rest of the game
  int attack = 0, health = 3;
  AttackMode mode = AttackMode::None;
  int range = 9;  // cells
  RangeShape shape = RangeShape::Near;
  bool pounce = false;         // may attack in the turn in which it arrives
  bool taunt = false;          // shots at what stands behind it are stopped
  bool stealth = false;        // shots and foreign spells can't be aimed at it
  bool mirror_shield = false;  // no spell can be aimed at it
  bool infiltration = false;   // may be placed on the other half
  bool terrestrial = false, aquatic = false;
  Race race = Race::None;
  int face = 0;  // frame of the empty card
  ChessTarget target = ChessTarget::None;
  int income = 0;            // energy at each start of its side's turn
  int full_moon_income = 0;  // the same from its fifth turn on
  bool glows = false;        // shields everybody around it and drives them out of hiding, friend and foe
};
inline constexpr int last_chess_card = 32;
const ChessCardRow& chess_card(int card);

int chess_get_price(int card);
int chess_get_load_time(int card);  // turns of its side until it can be played again

enum HeroPowerType { IronPickaxe = 1, Knowledge, Dread };
int chess_get_power_cost(int power);
ChessTarget chess_power_target(int power);

const std::string& chess_get_hero_name(int hero);
