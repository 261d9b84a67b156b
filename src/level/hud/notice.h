#pragma once
#include <string_view>

// One line of gold-brown writing on a dark band as wide as the view.
inline constexpr double notice_height = 60;
void draw_notice(double x, double y, std::string_view text);
