/*
 * Fills the almanac's global texts from Almanac.txt. A table from bracketed tag to the address of
 * its text is built first, and each line read is appended to the text its tag points to. Rumour
 * cards have no place in that table: their key is cut out of the tag itself. Loading appends, so
 * the init function has to empty the texts before they are loaded again.
 */
#include "almanac_texts.h"

#include <algorithm>

#include "almanac_keys.h"
#include "tagged_lines.h"

namespace {

using Targets = std::unordered_map<std::string, std::string*>;

std::string tag(std::string_view name, const char* ending = "") { return '[' + std::string(name) + ending + ']'; }

void add_numbered(Targets& targets, const std::vector<AlmanacKey>& keys, const char* ending, NumberedTexts& texts) {
  // Stores addresses of map elements. They outlive later additions, since an unordered_map never
  // moves its elements when it grows, but not a clear().
  for (const AlmanacKey& key : keys) targets[tag(key.tag, ending)] = &texts.add(key.type);
}

Targets all_targets() {
  Targets targets;
#define ADD(name, text) targets[tag(#name)] = &global::text;
  ALMANAC_TEXTS(ADD)
#undef ADD
  add_numbered(targets, machine_keys, "", global::MachineName);
  add_numbered(targets, machine_keys, "_TOOLTIP", global::MachineTooltip);
  add_numbered(targets, machine_keys, "_DESCRIPTION", global::MachineDescription);
  add_numbered(targets, monster_keys, "", global::MonsterName);
  add_numbered(targets, monster_keys, "_DESCRIPTION", global::MonsterDescription);
  add_numbered(targets, other_keys, "", global::OtherName);
  add_numbered(targets, other_keys, "_DESCRIPTION", global::OtherDescription);
  add_numbered(targets, character_keys, "", global::CharacterName);
  add_numbered(targets, character_keys, "_DESCRIPTION", global::CharacterDescription);
  // Three descriptions have tags of their own.
  targets["[FISH_DROWNED_DESCRIPTION]"] = &global::MonsterDescription.add(246);
  targets["[SHIP_DROWNED_DESCRIPTION]"] = &global::MonsterDescription.add(247);
  targets["[SPAILOR_ZOMBIE_DESCRIPTION]"] = &global::MonsterDescription.add(253);
  // Must follow the loops above, which form description tags from the key lists and could bring
  // these back.
  for (const char* unused : {"[FISHDROWNED_DESCRIPTION]", "[SHIPDROWNED_DESCRIPTION]", "[SAILOR_ZOMBIE_DESCRIPTION]"})
    targets.erase(unused);
  return targets;
}

// "[RUMOUR_CARD_07]" gives "07", "[RUMOUR_CARD_07_01]" gives "07_01".
std::string rumour_key(std::string_view tag) {
  // substr throws when it starts past the end, so the start is held to the length and a short tag
  // gives "".
  const auto at = [&](size_t from) { return std::string(tag.substr(std::min(from, tag.size()), 2)); };
  const std::string card = at(13), state = at(16);
  // A tag such as "[RUMOUR_CARD_07_TOOLTIP]" has "TO" at this place, which is no number, so its
  // key is plain "07".
  const bool number = !state.empty() && state.find_first_not_of("0123456789") == state.npos;
  return number ? card + '_' + state : card;
}

void drop_line_breaks(std::string& text) { std::erase(text, '\n'); }

}  // namespace

void almanac_texts_init() {
#define CLEAR(tag, text) global::text.clear();
  ALMANAC_TEXTS(CLEAR)
#undef CLEAR
  using namespace global;
  for (NumberedTexts* texts : {&MachineName, &MachineTooltip, &MachineDescription, &MonsterName, &MonsterDescription,
                               &OtherName, &OtherDescription, &CharacterName, &CharacterDescription})
    texts->clear();
  RumourCardName.clear();
  RumourCardTooltip.clear();
}

void load_almanac_texts() {
  const Targets targets = all_targets();
  each_tagged_line("Almanac.txt", [&](std::string_view tag, std::string_view line) {
    // The break keeps the lines of a longer text apart; names and the single texts lose theirs
    // after the reading.
    const std::string text = std::string(line) + '\n';
    if (const auto found = targets.find(std::string(tag)); found != targets.end()) {
      *found->second += text;
      return;
    }
    const std::string letters = capital_letters(tag);
    // Only the first line under a key is kept here, while a tooltip gathers all of its lines.
    if (letters == "RUMOURCARD") global::RumourCardName.try_emplace(rumour_key(tag), text);
    if (letters == "RUMOURCARDTOOLTIP") global::RumourCardTooltip[rumour_key(tag)] += text;
  });
  for (NumberedTexts* names : {&global::MachineName, &global::MonsterName, &global::OtherName, &global::CharacterName})
    names->each(drop_line_breaks);
#define ONE_LINE(tag, text) drop_line_breaks(global::text);
  ALMANAC_TEXTS(ONE_LINE)
#undef ONE_LINE
}
