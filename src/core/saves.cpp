/*
 * Keeps the settings in the users file and each player's progress in a separate file, both as
 * bytes at fixed positions. A value has a key, and the key gives its position. The tables
 * settings, progress and lists tie keys to global variables: loading walks through them, and
 * save_number goes the other way, from a variable's address to its key. save_load_users has to run
 * before save_load_user, as it chooses the player and sets UserPath. A write reads the whole file,
 * changes a few bytes and hands all of it to write_file_late.
 */
#include "saves.h"

#include <algorithm>
#include <cstdio>
#include <optional>
#include <span>
#include <vector>

#include "progress.h"
#include "runtime/failure.h"
#include "runtime/files.h"
#include "runtime/sound.h"
#include "runtime/utf.h"
#include "runtime/window.h"

namespace {

// --- Where a key's value lies. The byte before it says whether it is there.

int users_position(int key) { return key >= 0 && key <= 9 ? 2 * key + 1 : 0; }

// Position 0 means that the key has no place. The name fills bytes 1 to 20. Key 6 lies at 32 and
// key 7 at 36, not 34, which leaves key 6 three bytes. The later formulas start new areas: the
// result keys in use, 501 to 662, reach position 824, and music begins at 1026. With any formula
// changed, existing files would be read wrongly.
int player_position(int key) {
  if (key == 0) return 1;
  if (key >= 1 && key <= 6) return 20 + 2 * key;
  if (key >= 7 && key <= 57) return 22 + 2 * key;
  if (key >= 501 && key <= 1024) return 2 * key - 500;
  if (key >= 1025 && key <= 2048) return 2 * key - 1024;
  if (key >= 2049 && key <= 4096) return 2 * key - 2048;
  if (key > 4096) return 2 * key - 4096;
  return 0;
}

constexpr int name_key = 0, name_length = 10;

// Position 0 goes to fail here, before anyone looks for a presence byte at position - 1. The -1
// that player_key gives for an unknown variable ends up here too.
size_t slot(int position, const char* routine, int key, int64_t value) {
  if (position == 0)
    fail(std::string(routine) + "(" + std::to_string(key) + "," + std::to_string(value) + ")\n参数错误。");
  return static_cast<size_t>(position);
}

// --- Bytes

std::optional<std::string> read_bytes(const std::string& file, size_t position, size_t count) {
  // A file that is too short counts as not having the value. The length is tested first, so the
  // presence byte is not read past the end.
  if (file.size() < position + count || file[position - 1] == 0) return {};
  return file.substr(position, count);
}

// A file that can't be written is told once; the game goes on with what it holds in memory. One that is there and can't
// be read just now stays as it is: whatever else it holds would be lost.
void write_bytes(const std::string& path, size_t position, const std::string& bytes) {
  const std::optional<std::string> before = read_file(path);
  const bool unreadable = !before && file_exists(path);
  std::string file = before.value_or("");
  // Growing fills with zeros, so keys that are skipped over still read as absent.
  if (file.size() < position + bytes.size()) file.resize(position + bytes.size());
  file[position - 1] = 1;
  file.replace(position, bytes.size(), bytes);
  static bool told = false;
  // For an unreadable file && stops before write_file_late is called. Once told is set, later
  // failures stay quiet for the rest of the run.
  if ((!unreadable && write_file_late(path, file)) || told) return;
  told = true;
  std::fprintf(stderr, "can't write %s\n", path.c_str());
  show_message("存档写不进去：磁盘满了，或者文件夹不让写。\n可以接着玩，但这次的进度留不下来。");
}

int64_t read_number(const std::string& file, size_t position, size_t bytes, int64_t fallback) {
  const std::optional<std::string> found = read_bytes(file, position, bytes);
  if (!found) return fallback;
  int64_t value = 0;
  // The lowest byte comes first in the file, so the loop runs from the last one down: 16, 39, 0
  // gives 39 * 256 + 16 = 10000. Without the cast a byte above 127 could count as negative.
  for (size_t i = bytes; i-- > 0;) value = value << 8 | static_cast<unsigned char>((*found)[i]);
  return value;
}

std::string number_bytes(int64_t value, size_t count) {
  std::string bytes;
  // Puts the lowest byte first and drops what lies above count bytes: 300 in one byte becomes 44.
  for (size_t i = 0; i < count; ++i) bytes += static_cast<char>(value >> 8 * i);
  return bytes;
}

int64_t read_player_number(const std::string& file, int key, int64_t fallback) {
  const size_t position = slot(player_position(key), "save_read_user", key, fallback);
  return read_number(file, position, key == money_key ? 3 : 1, fallback);
}

// --- The talk that waits: chapter and level in one byte

constexpr int story_key = 56;
// The story byte as last loaded or saved, so that save_story writes only after a change.
int story_saved = 0;

int story_now() {
  constexpr int last_chapter = 14;
  const int chapter = global::WaitingTalk.chapter();
  // 3.07 becomes 16 * 3 + 7 = 55, and save_load_user takes it apart with / 16 and % 16, which
  // works for levels up to 15. A chapter outside of 0 to 14, such as the sandbox's -1, is kept as
  // 0, no talk.
  return chapter >= 0 && chapter <= last_chapter ? 16 * chapter + global::WaitingTalk.level() : 0;
}

// --- What belongs to which key

struct SavedNumber {
  int key;
  int* number;
  int fallback = 0;
};

const SavedNumber settings[] = {
    {1, &global::MusicVolume, 100},
    {2, &global::SoundVolume, 100},
    {3, &global::Fullscreen, 1},
    {4, &global::DynamicEffect, 1},
    {5, &global::AllowLighting, 1},
    {6, &global::AntiAliasingLevel, 12},
    {7, &global::Difficulty, difficulty::normal},
    {8, &global::MachinesSpeak, 0},
};

// The fallbacks equal the initial values in progress.h, so a player without a file starts like a
// fresh program. Keys 9 to 24 are missing because the sixteen OwnedUpgrades take them, and 56 is
// the story's.
const SavedNumber progress[] = {
    {1, &global::ClearedLevels},
    {2, &global::LevelLocked},
    {3, &global::Cards, 4},
    {4, &global::CardSlots, 6},
    {5, &global::StarShardSlots, 3},
    {7, &global::ClearedCrushers},
    {8, &global::ObsidianFirstAidGot},
    {25, &global::CommandBlockGot},
    {26, &global::MonstersMet, 4},
    {27, &global::RecordedMonsters, 4},
    {28, &global::MoneyFound},
    {29, &global::AlmanacFound},
    {30, &global::StoreFound},
    {31, &global::StoreLevel},
    {32, &global::StarShardFound},
    {33, &global::DriveFound},
    {34, &global::MinigameFound},
    {35, &global::FrankensteinFound},
    {36, &global::MainMapFound},
    {37, &global::SecondStoreFound},
    {38, &global::CastleAnnounced},
    {39, &global::CastleVisited},
    {40, &global::WaitingStoreStory},
    {41, &global::CastleLeft},
    {42, &global::MausoleumVisited},
    {43, &global::InstantActivation},
    {44, &global::LastMap, 1},
    {45, &global::ClearedExtraLevels, 1},
    {46, &global::InfectenserGot},
    {47, &global::ErrorStage},
    {48, &global::SuperFireWorkDispenserGot},
    {49, &global::RealSmallDispenserGot},
    {50, &global::BrainInVatGot},
    {51, &global::SteamerGot},
    {52, &global::PurpleFlagGot},
    {53, &global::GatlingDispenserGot},
    {54, &global::GoldenFurnaceGot},
    {55, &global::MusicInParts},
    {57, &global::NightmareBoxOpen},
};

struct SavedList {
  int key;  // of index 0
  std::span<int> numbers;
  size_t first = 1;  // the first index in use

  int key_of(size_t index) const { return key + static_cast<int>(index); }
};

// Keys of the best results: one a level
constexpr int levels_of_chapter = 18;
// Chapter 1 gets 501 to 518 and chapter 2 gets 519 to 536. Index 0 of chapter 2 would have key
// 518, the last level of chapter 1, so these lists must start at index 1.
constexpr int results_key(int chapter) { return 500 + levels_of_chapter * (chapter - 1); }
constexpr int minigames_key = 4096, more_minigames_key = 4200;

const SavedList lists[] = {
    {9, global::OwnedUpgrades, 0},
    {results_key(1), global::HalloweenLevel},
    {results_key(2), global::DreamlandLevel},
    {results_key(3), global::DavirovavurLevel},
    {results_key(4), global::MausoleumLevel},
    {results_key(5), global::SeirensenLevel},
    {results_key(6), global::VododirorLevel},
    {results_key(7), global::YoukaiMountainLevel},
    {results_key(9), global::EternityHouseLevel},
    {1024, global::UnlockedMusic},
    {2048, global::UnlockedAlmanac},
    {minigames_key, global::MinigameLevel},
    {more_minigames_key, global::MinigameLevel2},
};

// Compares addresses, not values, so it must be given the global itself; a copy finds nothing and
// gives -1.
int player_key(const int& number) {
  for (const SavedNumber& saved : progress)
    if (saved.number == &number) return saved.key;
  for (const SavedList& saved : lists)
    for (size_t i = saved.first; i < saved.numbers.size(); ++i)
      if (&saved.numbers[i] == &number) return saved.key_of(i);
  return -1;
}

}  // namespace

// The variable changes first, so the game has the new value even when the file can't be written.
// Settings go to the users file, and whatever is not among them to the file at UserPath.
void save_number(int& number, int value) {
  number = value;
  const auto setting = std::ranges::find(settings, &number, &SavedNumber::number);
  if (setting != std::end(settings)) save_write_users(setting->key, value);
  else save_write_user(global::UserPath, player_key(number), value);
}

int64_t save_read_users(int key, int64_t fallback) {
  const size_t position = slot(users_position(key), "save_read_users", key, fallback);
  return read_number(read_file(global::UsersPath).value_or(""), position, 1, fallback);
}

void save_write_users(int key, int64_t value) {
  const size_t position = slot(users_position(key), "save_write_users", key, value);
  write_bytes(global::UsersPath, position, number_bytes(value, 1));
}

int64_t save_read_user(const std::string& path, int key, int64_t fallback) {
  return read_player_number(read_file(path).value_or(""), key, fallback);
}

void save_write_user(const std::string& path, int key, int64_t value) {
  const size_t position = slot(player_position(key), "save_write_user", key, value);
  // What doesn't fit is kept as large as it can be: a rich player stays rich, and monster 260 doesn't become 4.
  if (key == money_key) write_bytes(path, position, number_bytes(std::clamp<int64_t>(value, 0, most_money), 3));
  else write_bytes(path, position, number_bytes(std::clamp<int64_t>(value, 0, 255), 1));
}

std::string save_read_name(const std::string& path) {
  const std::optional<std::string> bytes = read_bytes(read_file(path).value_or(""), 1, 2 * name_length);
  std::string name;
  for (size_t i = 0; bytes && i < bytes->size(); i += 2) {
    const auto low = static_cast<unsigned char>((*bytes)[i]), high = static_cast<unsigned char>((*bytes)[i + 1]);
    if (low || high) append_character(name, static_cast<char32_t>(low | high << 8));
  }
  return name;
}

void save_write_name(const std::string& path, const std::string& name) {
  std::string_view rest = name;
  std::string bytes;
  // Fills up with zeros to ten characters, so a shorter name leaves nothing of a longer one
  // behind; characters after the tenth are dropped.
  for (int i = 0; i < name_length; ++i) bytes += number_bytes(rest.empty() ? 0 : take_character(rest), 2);
  write_bytes(path, static_cast<size_t>(player_position(name_key)), bytes);
}

std::string user_path(int player) { return "user_" + std::to_string(player) + ".vnt"; }

static constexpr int last_player = 255;  // their numbers are kept in a byte

int free_player_number() {
  // Gaps are left alone while higher numbers are free: with 7 the highest, 8 is next even if 3 is
  // missing. Gaps are searched once 255 is in use, and 0 means that all numbers are taken.
  if (global::HighestPlayer < last_player) return global::HighestPlayer + 1;
  for (int player = 1; player <= last_player; ++player)
    if (!file_exists(user_path(player))) return player;
  return 0;
}

void save_load_users() {
  global::UsersPath = "users.vnt";
  global::TotalPlayers = global::HighestPlayer = 0;
  int lowest = 0;
  // Runs downwards, so lowest ends up as the smallest number present; that player takes over if
  // the running player's file is gone.
  for (int player = last_player; player >= 1; --player) {
    if (!file_exists(user_path(player))) continue;
    ++global::TotalPlayers;
    global::HighestPlayer = std::max(global::HighestPlayer, player);
    lowest = player;
  }
  global::RunningPlayer = static_cast<int>(save_read_users(running_player_key, 1));
  if (lowest && !file_exists(user_path(global::RunningPlayer))) global::RunningPlayer = lowest;
  global::UserPath = user_path(global::RunningPlayer);

  const std::string file = read_file(global::UsersPath).value_or("");
  for (const SavedNumber& saved : settings)
    *saved.number =
        static_cast<int>(read_number(file, static_cast<size_t>(users_position(saved.key)), 1, saved.fallback));
  // A byte can hold up to 255, so what was read is brought back into range before it is used.
  global::MusicVolume = std::min(global::MusicVolume, 100);
  global::SoundVolume = std::min(global::SoundVolume, 100);
  global::Difficulty = std::min(global::Difficulty, difficulty::hardest);
  sound_master_gain(global::SoundVolume / 100.0);
  if (window::full_screen() != (global::Fullscreen != 0)) window::set_full_screen(global::Fullscreen != 0);
}

void save_load_user() {
  const std::optional<std::string> found = read_file(global::UserPath);
  if (!found && file_exists(global::UserPath))  // a beginner's progress would take its place
    fail("存档 " + global::UserPath + " 读不出来。它还在，请检查文件的权限或磁盘，再打开游戏。");
  const std::string file = found.value_or("");
  global::Name = save_read_name(global::UserPath);
  global::Money = read_player_number(file, money_key, 0);
  // Each entry is set whether the file has it or not, so nothing of the player loaded before
  // remains.
  for (const SavedNumber& saved : progress)
    *saved.number = static_cast<int>(read_player_number(file, saved.key, saved.fallback));
  for (const SavedList& saved : lists)
    for (size_t i = saved.first; i < saved.numbers.size(); ++i)
      saved.numbers[i] = static_cast<int>(read_player_number(file, saved.key_of(i), 0));

  story_saved = static_cast<int>(read_player_number(file, story_key, 0));
  global::WaitingTalk = LevelCode::of(story_saved / 16, story_saved % 16);
  if (global::WaitingTalk == 14.01_lv) save_number(global::SecondStoreFound, 0);  // her first story begins again

  constexpr int last_story_map = 9;  // the pages of the small games lie behind the menu
  if (global::LastMap > last_story_map) global::LastMap = 1;
  constexpr int known_tracks = 23, known_monsters = 4;  // to everybody
  // Has to come after the lists are loaded, which would set these entries back to 0. They are
  // marked in memory only.
  std::fill_n(global::UnlockedMusic.begin() + 1, known_tracks, 1);
  std::fill_n(global::UnlockedAlmanac.begin() + 1, known_monsters, 1);
  // Has no key of its own: it follows from ClearedLevels, loaded above, and becomes true at 133.
  global::AllCleared = get_next_level(12) >= 12;
}

void save_story() {
  if (story_now() == story_saved) return;
  story_saved = story_now();
  save_write_user(global::UserPath, story_key, story_saved);
}

// 0: the level keeps none.
static int best_result_key(int chapter, int level) {
  // Side levels with a medal of their own; the lists of their chapters end before them.
  constexpr int first_side_level = minigames_key + 80;
  if (chapter == 2 && level == 80) return first_side_level;
  if (chapter == 18 && level >= 1 && level <= 3) return first_side_level + level;
  if (chapter == chapter::minigames && level >= 1 && level <= 104) return minigames_key + level;
  if (chapter == chapter::more_minigames && ((level >= 1 && level <= 200) || (level >= 301 && level <= 316)))
    return more_minigames_key + level;
  if (chapter >= 1 && chapter <= 9 && chapter != 8 && level >= 1 && level <= levels_of_chapter)
    return results_key(chapter) + level;
  return 0;
}

static int* best_result_place(int key) {
  for (const SavedList& saved : lists) {
    // Key 0 gives a negative index in each list, and so nullptr in the end. Index 0 is passed
    // over, which leaves key 518 to chapter 1.
    const int index = key - saved.key;
    if (index >= 1 && index < static_cast<int>(saved.numbers.size())) return &saved.numbers[index];
  }
  return nullptr;
}

int best_result(int chapter, int level) {
  const int* best = best_result_place(best_result_key(chapter, level));
  return best ? *best : 0;
}

void save_best_result(int chapter, int level, int result) {
  int* best = best_result_place(best_result_key(chapter, level));
  // Equal or worse results write nothing, and a level without a place is ignored. Here *best is
  // the array element itself, so save_number can find its key by the address.
  if (best && result > *best) save_number(*best, result);
}
