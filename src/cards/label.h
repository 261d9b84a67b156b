#pragma once
#include <string>

// The small box that names what is under the mouse: a card, or a monster before the battle. Whoever wants one asks in
// each step; the last one to ask in a frame is shown.
struct HoverLabel {
  double x = 0, y = 0;                    // hangs from here
  double top = 0;                         // of the thing itself: the box goes above it where there is no room below
  std::string name, warning, text, note;  // lines of their own; empty ones take no room
};
void show_label(const HoverLabel& label);

// For a card whose upper left corner lies there. The warning says why it can't, or shouldn't, be played.
void show_card_label(double card, double x, double y, bool command = false, const std::string& warning = {});
