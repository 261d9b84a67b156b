#pragma once
#include <string>

struct Moment;

// The line behind the game's name in the window's title, another one at every start. Six of them announce something
// that then happens in the game.
struct Caption {
  std::string text;
  int announces = 0;  // 1: a strange guest in the main menu; 2 to 5: something odd at one place of the map
};
// A line of `Captions.txt`, drawn by chance; on some days the day's own line, which keeps what the drawn one announced.
Caption choose_caption(const Moment& today);
