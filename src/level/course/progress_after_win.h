#pragma once
#include "core/level_code.h"

// All that a won level can change in the player's save, best results excepted. Names and meaning as in core/progress.h.
struct Progress {
  int ClearedLevels = 0, ClearedExtraLevels = 1, Cards = 4, LevelLocked = 0;
  int AlmanacFound = 0, StoreFound = 0, StoreLevel = 0, MinigameFound = 0, WaitingStoreStory = 0, DiamondSpikesGot = 0;
  int CommandBlockGot = 0, InfectenserGot = 0, SuperFireWorkDispenserGot = 0, GatlingDispenserGot = 0,
      GoldenFurnaceGot = 0;
  LevelCode WaitingTalk;  // the talk that waits on the map

  bool operator==(const Progress&) const = default;
};

Progress progress_after_win(Progress progress, LevelCode level);
int letter_after_win(LevelCode level);  // its number; -1 asks for support, 0: the level ends with a talk or on the map

Progress progress_now();
void progress_keep(const Progress& progress);  // in memory, and in the player's file what has changed
