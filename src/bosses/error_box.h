#pragma once
#include <string>

// Some bosses speak in windows of the operating system, and the whole game waits for the answer. Who chooses the first
// button gives up for today: no further window opens, and at the end of the frame the program ends. The battle can be
// resumed like any other.
void error_box(const std::string& text);
void error_box(const std::string& text, const std::string& give_up, const std::string& go_on);
