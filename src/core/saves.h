#pragma once
#include <cstdint>
#include <string>

// The users file (settings) and the player files (progress): numbered slots of one byte each, the player's name and
// money excepted, with a byte before each that says whether it was ever written. Every change is written at once.

// Changes a setting or a number of the player, one of core/progress.h, and writes it into its file.
void save_number(int& number, int value);

// By key: what isn't held there, and what is read again.
inline constexpr int running_player_key = 0, letter_shown_key = 9;  // in the users file
inline constexpr int money_key = 6, letter_key = 1024;              // in a player file; the letter that isn't read yet
int64_t save_read_users(int key, int64_t fallback);
void save_write_users(int key, int64_t value);

// A player file by its path; `global::UserPath` is the present player's.
int64_t save_read_user(const std::string& path, int key, int64_t fallback);
void save_write_user(const std::string& path, int key, int64_t value);
std::string save_read_name(const std::string& path);
void save_write_name(const std::string& path, const std::string& name);  // its first 10 characters

std::string user_path(int player);
int free_player_number();  // for a new player; 0: there are 255 already

void save_load_users();  // settings, and who plays
void save_load_user();   // the present player's progress
void save_story();       // which talk waits, when it is another one: who closes the window hears it the next day

int best_result(int chapter, int level);  // the highest difficulty at which it was cleared + 1; 0: never
void save_best_result(int chapter, int level, int result);  // unless there is a better one

inline constexpr int most_money = 0xffffff;  // what three bytes hold
