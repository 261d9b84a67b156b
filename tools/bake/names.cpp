/*
 * Generates the C++ constants and tables by which the game names its assets. Sprites come from a
 * table, sounds from the recipe file and rooms from the files of a folder. A constant's number is
 * the index of its entry in the matching table, so both are written from the same vector. Nothing
 * is written until all the input has been read.
 */
#include "names.h"

#include <algorithm>
#include <sstream>

#include "text.h"

namespace fs = std::filesystem;

namespace {

std::vector<std::string> sound_names(const fs::path& recipes) {
  std::vector<std::string> names;
  // A recipe's name runs to the first blank or tab, or to the end of the line if there is none.
  // Other lines are passed over.
  for (const std::string& line : split(read_text(recipes), '\n'))
    if (line.starts_with("snd")) names.push_back(line.substr(0, line.find_first_of(" \t")));
  std::sort(names.begin(), names.end());
  return names;
}

std::vector<std::string> room_names(const fs::path& folder) {
  std::vector<std::string> names;
  for (const auto& file : fs::directory_iterator(folder))
    if (file.path().extension() == ".txt") names.push_back(file.path().stem());
  // A directory is listed in no certain order; without sorting, the numbers could change though no
  // room did.
  std::sort(names.begin(), names.end());
  return names;
}

void declare(std::ostream& out, const char* type, const std::vector<std::string>& names) {
  // The names become C++ identifiers, as in "inline constexpr Sound sndHit{3};", so they must be
  // valid ones.
  for (size_t i = 0; i < names.size(); ++i) out << "inline constexpr " << type << ' ' << names[i] << '{' << i << "};\n";
}

void list(std::ostream& out, const char* type, const std::vector<std::string>& names) {
  out << "const char* const " << type << "_names[] = {\"\"";  // one more than needed: an empty array is no array
  for (const std::string& name : names) out << ",\n    \"" << name << '"';
  out << "};\n";
}

// "-20,-28,20,32" as it stands; without a box the whole canvas.
std::string box(const Table& sprites, size_t row) {
  const std::string& text = sprites.get(row, "box");
  if (!text.empty()) {
    // The parts are counted but not read as numbers; they go into the source as they are.
    if (split(text, ',').size() != 4) sprites.fail(row, "its box needs four numbers");
    return text;
  }
  // The origin is the zero point of the box. With ox 20, oy 28 and a canvas of 40 by 60 this gives
  // -20,-28,20,32.
  const int left = -sprites.number(row, "ox"), top = -sprites.number(row, "oy");
  std::ostringstream whole;
  whole << left << ',' << top << ',' << left + sprites.number(row, "width") << ','
        << top + sprites.number(row, "height");
  return whole.str();
}

}  // namespace

void bake_names(const fs::path& assets, const fs::path& out) {
  const Table sprites(assets / "sprites.tsv");
  std::vector<std::string> sprite_names;
  std::ostringstream header, source;
  source << "#include \"runtime/asset.h\"\n\nnamespace {\nconst SpriteInfo sprites[] = {\n";
  for (size_t i = 0; i < sprites.size(); ++i) {
    // Sprites keep the order of their table, unlike sounds and rooms, which are sorted.
    sprite_names.push_back(sprites.get(i, "name"));
    source << "    {\"" << sprite_names[i] << "\"," << sprites.number(i, "frames") << ',' << sprites.number(i, "width")
           << ',' << sprites.number(i, "height") << ',' << sprites.number(i, "ox") << ',' << sprites.number(i, "oy")
           << ',' << box(sprites, i) << "},\n";
  }
  const std::vector<std::string> sounds = sound_names(assets / "sounds.txt"), rooms = room_names(assets / "rooms");

  header << "#pragma once\n#include \"runtime/asset.h\"\n";
  declare(header, "Sprite", sprite_names);
  declare(header, "Sound", sounds);
  declare(header, "RoomId", rooms);

  source << "};\n";
  list(source, "sound", sounds);
  list(source, "room", rooms);
  // subspan(1) drops the empty first entry that list() put in, so that index 0 is the constant
  // with number 0 again.
  source << "}  // namespace\n\n"
            "std::span<const SpriteInfo> all_sprites() { return sprites; }\n"
            "std::span<const char* const> all_sounds() { return std::span(sound_names).subspan(1); }\n"
            "std::span<const char* const> all_rooms() { return std::span(room_names).subspan(1); }\n";
  write_if_changed(out / "assets.h", header.str());
  write_if_changed(out / "assets.cpp", source.str());
}
