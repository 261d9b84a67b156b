#pragma once
#include <functional>
#include <optional>
#include <string_view>
#include <vector>

#include "core/difficulty.h"
#include "core/kind_names.h"
#include "core/level_code.h"
#include "core/wave_monsters.h"
#include "core/weighted_cards.h"
#include "runtime/asset.h"
#include "runtime/sound.h"

// A row a level, in `levels/`: all that belongs to one level alone. What several share because of where they are
// played, how hard the game is or who comes stands in the table of its rule; `rules` in the stage lists what names
// a level. Waves are counted as the wave controller counts them: a boss is due in the 40th and fights in the 41st.

inline constexpr int last_wave = 1 << 30;
struct Waves {  // one, or all from one to another; all, if nothing is told
  int from = 0, to = last_wave;
  constexpr Waves() = default;
  constexpr Waves(int one) : from(one), to(one) {}
  constexpr Waves(int from, int to) : from(from), to(to) {}
  constexpr bool hold(int wave) const { return wave >= from && wave <= to; }
};

// --- What stands there

// What stands on the field from the start; a machine knows its card by its number.
struct Placed {
  KindName kind;
  double x, y;
  int type = 0;
  double depth = 0;
  bool pausable = true;  // false: it moves while cards are chosen
};
using Layout = std::vector<Placed>;

// What grows from the ground before the first wave, around a column on the right
struct Growth {
  int statues = 0, coffins = 0, spawners = 0, racks = 0;
  double column = 9;
};

// --- Cards

enum class CardFrame { Ordinary, Prize, Command, Special };  // frames of the empty card
struct PrizeCard {
  Sprite machine{};
  CardFrame frame = CardFrame::Ordinary;
};

// What the belt brings: whenever a card is due, the last rule that holds says from which cards it is drawn. A rule
// holds while everything holds that it names:
//   5  6-30  31-                 the wave, or the first and last of several
//   Ghast  Ghast|ZombieUFO       one of them is on the field
//   Pistenser<7  Snipenser>5     so many of them are
//   strong_Wither ...            states of bosses
struct LevelBelt {
  struct Pace {
    int from_wave, frames;  // from one card to the next
  };
  struct Rule {
    const char* when;
    Deck cards;
  };
  std::vector<Pace> paces{};
  std::vector<Rule> rules{};
};

// --- Who comes

// How many waves a level has, from flag to flag, and how much each is larger than the one before.
struct WaveTable {
  int waves = 30, to_flag = 10;
  double growth = 1.18;
};
struct HarderWaves {
  WaveTable table{0, 0, 0};
  int from_difficulty = difficulty::hard;
};

// Who belongs to the level, but not before this wave
struct Latecomers {
  int wave;
  MonsterIds who;
};

// Who joins or leaves on the way, and what the monsters of a wave may cost. Of several rows for a wave a later one
// counts over an earlier one. Who has joined or left stays so.
struct Change {
  Waves waves{};
  double budget = as_reckoned;
  double times = 1;
  MonsterIds joins{}, leaves{};
  int to_difficulty = difficulty::hardest;
  static constexpr double as_reckoned = -1;
};

// Monsters that are kept for set waves, beside those that are drawn
struct Guests {
  std::vector<int> waves;
  MonsterId type;
  std::vector<int> rows;  // 0: any
  int each = 1;
};

// Several at once who come straight onto the field, each to a cell of its own
struct CellGuests {
  enum Who { Saucers, SlimeSaucers, Ghosts, GloomGhosts } who;
  int count = 1;
  struct Span {
    int from = 0, to = 0;
  };
  Span columns{}, rows{};  // where they don't keep to their usual ones
};
struct Landing {
  Waves waves;
  CellGuests guests;
};

// Most come when their wave is due, the mallet stands there from the start, and the mage is in a MageChest: on his own
// he waits for a talk that calls him.
struct LevelBoss {
  KindName kind{};
  MonsterId escort{};  // a monster in the middle row
};
// A boss who comes between two waves: the counter goes on from another number.
struct Interlude {
  int wave;
  KindName boss;
  Stream music;  // 0: as it was
  int wave_after;
};

// --- Weather

struct Weather {
  enum Falls { Nothing, Rain, BloodRain, BloodForRain } falls = Nothing;
  double thunder_from = 0, thunder_to = 0;  // frames to the first flash; 0: none
};
struct WeatherChange {
  int wave;
  Weather weather;
};

// How dark it grows, up to 1, and how fast. Where several rows are for one wave, it darkens by each of them.
struct Darkness {
  double most, a_frame;
  Waves waves{};
};

// --- The row

// What a loss teaches: up to three lines below who got in.
struct Lesson {
  enum After { AnyLoss, LossBesideBoss, LossOfGuarded };
  std::string_view text{};
  After after = AnyLoss;
};

struct Level {
  LevelCode code{};
  std::string_view name{};         // what the evening was about, as the guest book puts it
  Lesson lesson{};                 // none: that of its minigame or puzzle
  RoomId field{};                  // no room: that of its chapter
  int minigame = 0, puzzle = 0;    // minigames.h
  Stream music = 0;                // of the battle; 0: that of the field
  std::optional<double> energy{};  // at the start
  Layout stands{};
  Growth grows{};

  PrizeCard brings{};                      // the card of its first win
  Sprite finds{};                          // or something else
  std::vector<int> cards{}, second_row{};  // dealt instead of chosen
  bool carts = false;                      // on every difficulty
  LevelBelt belt{};

  int first_wave = 0;  // frames until it comes; 0: as usual
  WaveTable waves{};
  HarderWaves harder{};
  MonsterIds sends{MonsterId::HelmetZombie};  // who comes
  std::vector<Latecomers> later{};
  std::vector<Change> changes{};
  std::vector<Guests> guests{};
  std::vector<Landing> landings{};
  LevelBoss boss{};
  std::vector<Interlude> interludes{};

  std::vector<WeatherChange> weather{};
  std::vector<Darkness> darkness{};
  int night_falls = 0;                       // the wave whose banner says so
  std::vector<int> racks_copied{}, raids{};  // the waves that bring them
};
const Level& level_row(LevelCode code);       // an empty one for those that have none
const Level& this_level();                    // the one being played
const Lesson& lesson_of(const Level& level);  // an empty one where a loss teaches nothing
bool belt_takes_bar(LevelCode code);          // cards come by the belt alone
void each_level(const std::function<void(const Level&)>& visit);
