#pragma once
#include <optional>
#include <string>

// Numbers that somebody types into a box. What is no number gives none, and what lies beyond the limits is brought back
// to them: nothing typed may stop the game or spoil a player's file.
std::optional<double> ask_value(const std::string& question, double least, double most,
                                const std::string& proposal = "");
std::optional<int> ask_whole(const std::string& question, int least, int most, const std::string& proposal = "");

inline constexpr int most_saved = 255;    // what a place of the player's file holds
inline constexpr int most_at_once = 200;  // monsters that one command brings
