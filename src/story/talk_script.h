#pragma once
#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "runtime/asset.h"

// Who says what line with which face, and what happens then: the files in assets/talks/. The head of level.txt tells
// how they are written. This is what they become.

enum class TalkFamily { Level, Map, Letter, Store, Clues, StoryRoom };

// --- People

struct CastMember {
  const char* name;
  Sprite portrait;
  int side = 1;  // where he usually stands: -1 left, 1 right
};
inline constexpr int cast_size = 23;
const std::array<CastMember, cast_size>& cast_members();  // by slot
int cast_find(std::string_view name);                     // -1: nobody

// Speakers without a portrait
enum : int { the_book = -1, a_voice = -2, a_tale = -3 };

struct Appearance {
  int slot = 0, image = 0, side = 1;
};

// --- What happens

class Presenter;

struct TalkWord {
  using Deed = void (*)(Presenter&, const TalkWord&);
  Deed run = nullptr;
  Appearance who;  // of words about a person
  Sound sound;
  std::string value;  // what stands behind "="
  double number = 0;  // the same; 0 without one
};
using TalkWords = std::vector<TalkWord>;

// Gives a word its meaning, once:
//   const TalkDeed mute{"mute", [](Presenter&, const TalkWord&) { music_set_fade(0, 0); }};
struct TalkDeed {
  TalkDeed(const char* name, TalkWord::Deed run);
};

// --- Lines

// What a press on a line leads to before the next one opens.
struct TalkStep {
  enum Verb { Wait, Stay, Go, Halt, End };
  Verb verb = End;
  int number = 0;  // frames to wait, or the line to go to
  Sound voice;     // of that line, if not its own
  TalkWords words;
};
struct TalkLine {
  int speaker = 0;
  Sound voice;  // none: silent
  TalkWords words;
  std::vector<TalkStep> then;
  std::vector<Appearance> cast;  // of the talk that begins here
};
const TalkLine* talk_line(TalkFamily family, int place, int time, int order);  // nullptr: there is none

struct TalkAddress {
  int place = 0, time = 0, order = 0;
  auto operator<=>(const TalkAddress&) const = default;
};
using TalkScript = std::vector<std::pair<TalkAddress, TalkLine>>;  // in the order of the addresses
const TalkScript& talk_script(TalkFamily family);
TalkScript parse_talks(std::string_view text, const std::string& file);  // throws std::runtime_error with file and line

// The words of a line, as the player reads them. What the texts lack says so.
std::string talk_text(TalkFamily family, const TalkAddress& line);
