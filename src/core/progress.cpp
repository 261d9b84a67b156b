/*
 * Answers how far the player is by arithmetic on running counters in global. Levels, extra levels,
 * cards and monsters are each counted through the chapters in one number, and next_step and owned
 * cut one chapter's share out of it. The questions about cleared levels, talks and the dream build
 * on get_next_level and get_next_extra_level. Nothing here changes progress, and a chapter outside
 * of the range that a function accepts goes to fail.
 */
#include "progress.h"

#include <algorithm>

#include "runtime/failure.h"

namespace global {
GLOBALS(RunningPlayer, MusicVolume, SoundVolume, Fullscreen, DynamicEffect, AllowLighting, AntiAliasingLevel,
        Difficulty, MachinesSpeak, Name, Money, ClearedLevels, ClearedExtraLevels, AllCleared, LevelLocked,
        ClearedCrushers, Cards, CardSlots, StarShardSlots, MonstersMet, RecordedMonsters, LastMap, InstantActivation,
        MusicInParts, NightmareBoxOpen, MoneyFound, AlmanacFound, StoreFound, StoreLevel, StarShardFound, DriveFound,
        MinigameFound, FrankensteinFound, MainMapFound, SecondStoreFound, CastleAnnounced, CastleVisited,
        WaitingStoreStory, CastleLeft, MausoleumVisited, ObsidianFirstAidGot, CommandBlockGot, InfectenserGot,
        SuperFireWorkDispenserGot, RealSmallDispenserGot, BrainInVatGot, SteamerGot, PurpleFlagGot, GatlingDispenserGot,
        GoldenFurnaceGot, ErrorStage, OwnedUpgrades, HalloweenLevel, DreamlandLevel, DavirovavurLevel, MausoleumLevel,
        SeirensenLevel, VododirorLevel, YoukaiMountainLevel, EternityHouseLevel, MinigameLevel, MinigameLevel2,
        UnlockedMusic, UnlockedAlmanac, TotalPlayers, HighestPlayer, UsersPath, UserPath, WaitingTalk, level)
}  // namespace global

namespace {

void check_chapter(const char* asked, int chapter, int first, int last) {
  if (chapter < first || chapter > last)
    fail(std::string(asked) + "(" + std::to_string(chapter) + "):\n章节参数不在范围内。");
}

// Which of `size` steps of a chapter comes next, when the counter runs through all chapters one after the other.
int next_step(int counter, int chapter, int size) {
  const int done = counter - 1 - size * (chapter - 1);
  // With 11 levels a chapter and a counter of 25, done is 2 in chapter 3, so level 3 is next;
  // chapter 2 has 13 and gives 12, finished; chapter 4 has -9 and gives 0, not open.
  return done >= size ? size + 1 : done < 0 ? 0 : done + 1;
}

// How many of a chapter's `size` things are owned, when every chapter brings as many.
int owned(int total, int chapter, int size) {
  // The 4 are owned from the start and count for no chapter. With 15 cards and 8 a chapter,
  // chapter 1 is full, chapter 2 has 15 - 4 - 8 = 3, and chapter 3 comes to -5, which max turns
  // into 0.
  return total >= size * chapter + 4 ? size : std::max(0, (total - 4 - size * (chapter - 1)) % size);
}

}  // namespace

int get_next_level(int chapter, int cleared_levels) {
  check_chapter("get_next_level", chapter, 0, 1000);
  if (chapter == 0) return cleared_levels == 0 ? 0 : 21;
  // The minigame chapters have 20 levels and are never done.
  if (chapter >= chapter::minigames) return std::max(0, (cleared_levels - 1 - 20 * (chapter - 1)) % 20 + 1);
  return next_step(cleared_levels, chapter, 11);
}

int get_next_extra_level(int chapter, int cleared_levels) {
  check_chapter("get_next_extra_level", chapter, 0, 1000);
  if (chapter == 0) return cleared_levels > 0;
  return next_step(cleared_levels, chapter, 4);
}

// A finished story chapter gives 12, above its 11 levels, and chapter 0 gives 21, so their levels
// all count as cleared then.
bool level_cleared(LevelCode code) { return get_next_level(code.chapter()) > code.level(); }

bool dream_has_gone_bad() {
  const int next = get_next_level(2), next_extra = get_next_extra_level(2);
  return (next >= 9 && next <= 11) || next_extra == 3 || next_extra == 4;
}

bool level_has_plot(LevelCode code) {
  static constexpr LevelCode once[] = {0_lv,    1.01_lv, 1.03_lv, 1.06_lv, 1.08_lv, 2.01_lv, 2.06_lv, 2.07_lv, 2.08_lv,
                                       2.09_lv, 3.01_lv, 3.03_lv, 3.05_lv, 3.06_lv, 3.07_lv, 3.08_lv, 3.09_lv, 3.10_lv,
                                       3.11_lv, 4.01_lv, 4.02_lv, 4.03_lv, 4.05_lv, 4.08_lv, 4.09_lv, 4.10_lv, 4.11_lv};
  // This talk hangs on the find, not on the level being cleared, so it comes again in a replay
  // until StarShardFound is set.
  if (code == 1.02_lv) return !global::StarShardFound;
  if (code == 1.07_lv) return !global::DriveFound || (global::CardSlots < 7 && !global::StoreFound);
  return std::find(std::begin(once), std::end(once), code) != std::end(once) && !level_cleared(code);
}

int get_chapter_cards(int chapter) {
  check_chapter("get_chapter_cards", chapter, 1, 12);
  return owned(global::Cards, chapter, 8);
}

int get_monsters_met(int chapter) {
  check_chapter("get_monsters_met", chapter, 1, 12);
  return owned(global::MonstersMet, chapter, 5);
}
