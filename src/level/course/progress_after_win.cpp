/*
 * Works out on a copy what winning a level changes in the player's progress. progress_now gathers
 * the globals into a Progress, progress_after_win takes one by value and returns it changed, and
 * progress_keep writes back what differs. Level counters go up only when a win reaches the next
 * level that is due, while the machines given at the end of the calculation are granted at every
 * win.
 */
#include "progress_after_win.h"

#include <utility>

#include "core/progress.h"
#include "core/saves.h"

namespace {

// Side levels and minigames have chapter numbers of their own; winning them doesn't move the story.
bool tells_story(int chapter) { return chapter >= 0 && chapter <= 7; }

constexpr int last_level = 11, last_extra = 4, most_cards = 60;

// Called for a chapter's level 0 or 11. The counter moves on only if the following chapter still
// has no next level, that is, a value below 1.
void open_next_chapter(Progress& progress, int chapter) {
  if (get_next_level(chapter + 1, progress.ClearedLevels) < 1) ++progress.ClearedLevels;
}
void open_next_extras(Progress& progress, int chapter) {
  if (get_next_extra_level(chapter + 1, progress.ClearedExtraLevels) < 1) ++progress.ClearedExtraLevels;
}

// What the first win of a level brings besides its card.
void take_finds(Progress& progress, LevelCode level) {
  if (level == 1.05_lv) progress.AlmanacFound = 1;
  if (level == 2.05_lv) progress.StoreFound = 1;
  if (level == 3.05_lv) progress.DiamondSpikesGot = progress.StoreLevel = progress.WaitingStoreStory = 1;
  if (level == 4.05_lv) progress.CommandBlockGot = 1, progress.StoreLevel = progress.WaitingStoreStory = 2;
  if (level == 3.05_lv || level == 3.09_lv || level == 4.05_lv || level == 4.09_lv) progress.LevelLocked = 1;
}

void win_main_level(Progress& progress, LevelCode code) {
  const int chapter = code.chapter(), level = code.level();
  // A win counts when its number is at or past the one that is due: with 4 due, winning level 3
  // changes nothing, while 4 or 6 moves the counter by a single step.
  const bool is_next = get_next_level(chapter, progress.ClearedLevels) <= level;
  if (level > last_level || !is_next) return;

  const bool has_talk = chapter <= 4 && code != 1.09_lv && code != 1.10_lv && code != 4.11_lv;
  // Set before the return below, so that levels 0 and 11 can leave a talk too.
  if (has_talk) progress.WaitingTalk = code;
  if (level == 0 || level == last_level) return open_next_chapter(progress, chapter);
  ++progress.ClearedLevels;
  const bool brings_card = level < 10 && level != 5 && chapter < 6;
  if (brings_card) ++progress.Cards;
  take_finds(progress, code);
}

// The four extra levels of a chapter, from 12 on, are counted apart. Chapter 7's can be won before their turn.
void win_extra_level(Progress& progress, LevelCode code) {
  // Level 12 becomes extra 1 and level 15 extra 4. Main levels come out at 0 or below and are
  // turned away, so a win changes something in only one of the two functions.
  const int chapter = code.chapter(), extra = code.level() - last_level;
  const bool is_extra = extra > 0 && extra <= last_extra && code != 0.15_lv;
  const int next = get_next_extra_level(chapter, progress.ClearedExtraLevels);
  if (!is_extra || next == 0 || next > extra) return;
  if (extra == last_extra) return open_next_extras(progress, chapter);
  ++progress.ClearedExtraLevels;
  ++progress.Cards;
}

}  // namespace

Progress progress_after_win(Progress progress, LevelCode level) {
  if (tells_story(level.chapter())) {
    win_main_level(progress, level);
    win_extra_level(progress, level);
  }
  // Machines that a level gives at every win, so that a player who won it long ago has them too
  if (level == 4.11_lv) progress.InfectenserGot = 1;
  if (level == 4.15_lv) progress.SuperFireWorkDispenserGot = 1;
  if (level == 5.05_lv) progress.GatlingDispenserGot = 1;
  if (level == 6.15_lv) progress.GoldenFurnaceGot = 1, progress.WaitingTalk = level;
  if (level == 2.14_lv) progress.MinigameFound = 1;

  // Judged after this win has been counted. Once chapter 6 is past level 11, Cards becomes 60
  // whatever was counted before; until then 60 is merely the ceiling.
  const bool all_cards_earned = get_next_level(6, progress.ClearedLevels) > last_level;
  if (all_cards_earned) progress.Cards = most_cards;
  progress.Cards = std::min(progress.Cards, most_cards);
  return progress;
}

int letter_after_win(LevelCode level) {
  constexpr std::pair<LevelCode, int> letters[] = {{0_lv, 1},    {1.10_lv, 2},  {2.10_lv, 3}, {3.10_lv, 4},
                                                   {4.10_lv, 5}, {5.10_lv, -1}, {2.15_lv, -1}};
  for (const auto& [won, letter] : letters)
    if (won == level) return letter;
  return 0;
}

namespace {

struct Kept {
  int Progress::* number;
  int* global;
};
// Used in both directions, by progress_now and progress_keep. A new number in Progress needs a row
// here, or progress_now leaves it at its default and progress_keep passes it over. WaitingTalk is
// copied separately because it is a LevelCode and not an int.
const Kept kept[] = {
    {&Progress::ClearedLevels, &global::ClearedLevels},
    {&Progress::LevelLocked, &global::LevelLocked},
    {&Progress::Cards, &global::Cards},
    {&Progress::DiamondSpikesGot, &global::OwnedUpgrades[14]},
    {&Progress::CommandBlockGot, &global::CommandBlockGot},
    {&Progress::AlmanacFound, &global::AlmanacFound},
    {&Progress::StoreFound, &global::StoreFound},
    {&Progress::StoreLevel, &global::StoreLevel},
    {&Progress::MinigameFound, &global::MinigameFound},
    {&Progress::WaitingStoreStory, &global::WaitingStoreStory},
    {&Progress::ClearedExtraLevels, &global::ClearedExtraLevels},
    {&Progress::InfectenserGot, &global::InfectenserGot},
    {&Progress::SuperFireWorkDispenserGot, &global::SuperFireWorkDispenserGot},
    {&Progress::GatlingDispenserGot, &global::GatlingDispenserGot},
    {&Progress::GoldenFurnaceGot, &global::GoldenFurnaceGot},
};

}  // namespace

Progress progress_now() {
  Progress progress{.WaitingTalk = global::WaitingTalk};
  for (const Kept& field : kept) progress.*field.number = *field.global;
  return progress;
}

void progress_keep(const Progress& progress) {
  global::WaitingTalk = progress.WaitingTalk;
  for (const Kept& field : kept)
    if (*field.global != progress.*field.number) save_number(*field.global, progress.*field.number);
}
