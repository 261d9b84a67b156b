#pragma once
#include <array>
#include <cstdint>
#include <string>

#include "difficulty.h"
#include "level_code.h"

// Settings and progress, as they stand in the users file and in the player's file. `save_number` changes one of them
// there as well; `saves.cpp` knows the key of each.
namespace global {

// Settings, the same for all players
inline int RunningPlayer = 1;
inline int MusicVolume = 100, SoundVolume = 100;  // percent
inline int Fullscreen = 1, DynamicEffect = 1, AllowLighting = 1, AntiAliasingLevel = 12;
inline int Difficulty = difficulty::normal;
inline int MachinesSpeak = 0;

// The player
inline std::string Name;
inline int64_t Money = 0;
inline int ClearedLevels = 0, ClearedExtraLevels = 1, AllCleared = 0, LevelLocked = 0, ClearedCrushers = 0;
inline int Cards = 4, CardSlots = 6, StarShardSlots = 3;
inline int MonstersMet = 4, RecordedMonsters = 4;
inline int LastMap = 1;
inline int InstantActivation = 0, MusicInParts = 0, NightmareBoxOpen = 0;

// Things found, bought and seen
inline int MoneyFound = 0, AlmanacFound = 0, StoreFound = 0, StoreLevel = 0, StarShardFound = 0, DriveFound = 0,
           MinigameFound = 0, FrankensteinFound = 0, MainMapFound = 0, SecondStoreFound = 0, CastleAnnounced = 0,
           CastleVisited = 0, WaitingStoreStory = 0, CastleLeft = 0, MausoleumVisited = 0;
inline int ObsidianFirstAidGot = 0, CommandBlockGot = 0, InfectenserGot = 0, SuperFireWorkDispenserGot = 0,
           RealSmallDispenserGot = 0, BrainInVatGot = 0, SteamerGot = 0, PurpleFlagGot = 0, GatlingDispenserGot = 0,
           GoldenFurnaceGot = 0, ErrorStage = 0;
inline std::array<int, 16> OwnedUpgrades{};

// Best results: the highest difficulty at which a level was cleared + 1; 0 never. Index 0 is unused.
inline std::array<int, 19> HalloweenLevel{}, DreamlandLevel{}, DavirovavurLevel{}, MausoleumLevel{}, SeirensenLevel{},
    VododirorLevel{}, YoukaiMountainLevel{}, EternityHouseLevel{};
inline std::array<int, 105> MinigameLevel{};
inline std::array<int, 317> MinigameLevel2{};

inline constexpr int MusicCount = 127;
inline std::array<int, MusicCount + 1> UnlockedMusic{};
inline std::array<int, 201> UnlockedAlmanac{};

inline int TotalPlayers = 0, HighestPlayer = 0;  // player files, and the highest number among them
inline std::string UsersPath = "users.vnt", UserPath = "user_1.vnt";

inline LevelCode WaitingTalk;  // the level whose talk waits on the map; 0 none
inline LevelCode level;        // the level being played, or last played
}  // namespace global

// How far a chapter is: 0 not open yet, 1 to 11 the next level to play, 12 done. Chapter 0 gives 0 or 21.
int get_next_level(int chapter, int cleared_levels = global::ClearedLevels);
// The same for its four extra levels: 0, 1 to 4, 5.
int get_next_extra_level(int chapter, int cleared_levels = global::ClearedExtraLevels);
bool level_cleared(LevelCode code);
bool dream_has_gone_bad();            // late in the second chapter, and again in its extra levels
bool level_has_plot(LevelCode code);  // opens with a talk
int get_chapter_cards(int chapter);   // of a chapter's 8 cards
int get_monsters_met(int chapter);    // of a chapter's 5 monsters in the almanac
