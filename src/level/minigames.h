#pragma once

// Levels with rules of their own: what `minigame` and `puzzle` of LevelMain say there. Both are 0 on all others.
namespace minigame {
constexpr int pearl = 2;            // the player sends it back with a paddle
constexpr int steered_machine = 3;  // by the keyboard
constexpr int storm = 4;            // the player strikes with a mallet
constexpr int called_waves = 5;     // they wait for a button
constexpr int hungry_devourer = 6;
constexpr int belt = 7;
constexpr int guarded_cells = 8;   // they decide how it ends
constexpr int monsters_side = 10;  // with a belt
constexpr int paid = 11;           // each time it is won
constexpr int falling_cards = 20;
constexpr int brains_in_vats = 30;
constexpr int beach = 40;
}  // namespace minigame

namespace puzzle {
constexpr int dance = 1;
constexpr int monsters_side = 3;  // against a fixed board
}  // namespace puzzle
