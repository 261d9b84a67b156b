#pragma once
#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "picture.h"
#include "text.h"

// What the table of sprites tells about their pictures.
struct SpriteRow {
  int frames, width, height, xorigin, yorigin;
  double scale() const;  // baked pixels to one of the game
};
using SpriteRows = std::map<std::string, SpriteRow, std::less<>>;
SpriteRows sprite_rows(const Table& sprites);

// Draws all frames of an SVG file: the groups whose id is "sprite.frame", with (0,0) at the sprite's origin. Throws one
// std::runtime_error that tells everything wrong with the file.
std::vector<Frame> draw_sprites(const std::filesystem::path& file, const SpriteRows& rows);

// The rows that matter to a file, as text: whether it must be drawn again.
std::string rows_used(std::string_view svg, const SpriteRows& rows);

// A labelled box as large as the sprite, for want of a picture.
Frame draw_stand_in(const std::string& sprite, const SpriteRow& row);
