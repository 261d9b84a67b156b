/*
 * Decides which card a belt brings and how many frames pass until the next. belt_level finds a row
 * with rules, belt_pace reads the frames for the wave, and belt_card draws from the deck of the
 * last rule that holds. A rule is split at blanks, and word_holds takes each word as a wave, a
 * boss's state or a count of kinds.
 */
#include <algorithm>
#include <sstream>
#include <stdexcept>

#include "belt_rules.h"
#include "combat/machine.h"
#include "core/card_numbers.h"
#include "level/named_kind.h"

namespace {

using namespace card;

const Level plain_belt{
    .belt = {{{0, 150}}, {{"", {Dispenser, Furnace, Obsidian, Glowstone, TNT, Silvenser, Magichest}}}}};

// --- The words of a rule

struct State {
  std::string_view word;
  KindName boss;
  bool (*holds)(const Instance& boss);
};
double field(const Instance& boss, FieldName name) { return get_field(boss, name).number(); }
bool above_half(const Instance& boss) { return field(boss, "hp") > field(boss, "max_hp") / 2; }
// Exactly half of max_hp counts as weak. With broken at 1 both words about the Giant hold.
const State states[] = {
    {"strong_Wither", "Wither", above_half},
    {"weak_Wither", "Wither", [](const Instance& boss) { return !above_half(boss); }},
    {"Giant_falls", "Giant", [](const Instance& boss) { return field(boss, "broken") == 1; }},
    {"Giant_lies", "Giant",
     [](const Instance& boss) { return field(boss, "broken") == 1 || field(boss, "broken") == 3; }},
};

int count_any(const std::string& kinds) {
  int count = 0;
  std::istringstream names(kinds);
  for (std::string name; std::getline(names, name, '|');) {
    // The search needs kind_names in sorted order. A misspelt name throws instead of counting as
    // zero.
    if (!std::ranges::binary_search(kind_names, name)) throw std::logic_error("a belt asks for the unknown " + name);
    count += world().count(kind_called(name));
  }
  return count;
}

bool wave_lies_in(const std::string& waves, int wave) {
  const size_t dash = waves.find('-');
  if (dash == waves.npos) return wave == std::stoi(waves);
  const bool open = dash + 1 == waves.size();
  // stoi stops at the dash, so "6-30" gives 6 here and 30 from the rest; "31-" ends with its dash
  // and has no upper limit.
  return wave >= std::stoi(waves) && (open || wave <= std::stoi(waves.substr(dash + 1)));
}

bool word_holds(const std::string& word, int wave) {
  if (std::isdigit(static_cast<unsigned char>(word[0]))) return wave_lies_in(word, wave);
  for (const State& state : states)
    if (state.word == word) {
      const Instance* boss = NamedKind(state.boss).first();
      // Without the boss on the field neither state holds, so weak_Wither is false when there is
      // no Wither.
      return boss && state.holds(*boss);
    }
  // In "Pistenser<7" the sign is at 9, the name before it is counted, and 7 itself no longer
  // holds. Without a sign the whole word is a name, and one on the field is enough.
  const size_t sign = std::min(word.find_first_of("<>"), word.size());
  const int count = count_any(word.substr(0, sign));
  if (sign == word.size()) return count > 0;
  const int limit = std::stoi(word.substr(sign + 1));
  return word[sign] == '<' ? count < limit : count > limit;
}

// The pool would be covered, or nobody there to put to sleep.
bool is_useless(LevelCode level, int card) {
  if (level != 2.11_lv) return false;
  if (card == LilyPad || card == VortexHopper) return count_any("LilyPad|VortexHopper") >= 16;
  return card == DreamSilk && world().count(kind::Machine) < 8;
}

}  // namespace

const Level& belt_level(LevelCode level) {
  for (const LevelCode code : {level, LevelCode::of(level.chapter(), 11)})
    if (const Level& row = level_row(code); !row.belt.rules.empty()) return row;
  return plain_belt;
}

// Later entries overwrite earlier ones, so paces must rise by from_wave, and there must be at
// least one.
int belt_pace(const Level& level, int wave) {
  int frames = level.belt.paces.front().frames;
  for (const LevelBelt::Pace& pace : level.belt.paces)
    if (wave >= pace.from_wave) frames = pace.frames;
  return frames;
}

bool belt_rule_holds(const char* when, int wave) {
  std::istringstream words(when);
  for (std::string word; words >> word;)
    if (!word_holds(word, wave)) return false;
  return true;
}

int belt_card(const Level& level, int wave) {
  const Deck* cards = nullptr;
  for (const LevelBelt::Rule& rule : level.belt.rules)
    if (belt_rule_holds(rule.when, wave)) cards = &rule.cards;
  if (!cards) return 0;
  int card = 0;
  // Draws again until the card is of use, so a deck needs at least one card that is_useless lets
  // through.
  do card = draw_card(*cards);
  while (is_useless(level.code, card));
  return card;
}
