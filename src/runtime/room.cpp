/*
 * Reads the text of a room file into a RoomLayout, and draws the backgrounds that such a layout
 * holds. parse_room hands each line to RoomReader, which splits it into words and lets the first
 * decide: a size, a view, a background, or else a kind of object. The current words and the line's
 * number stay in the reader, so that its helpers can take words by position and fail can name file
 * and line. A failure ends the whole reading: no half-read layout comes back.
 */
#include "room.h"

#include <stdexcept>

#include "canvas.h"
#include "instance.h"
#include "utf.h"

void Background::draw(double room_width, double room_height) const {
  if (!visible || !sprite) return;
  if (tiled) draw_sprite_tiled(sprite, frame, x, y, {0, 0, room_width, room_height}, {.blend = blend, .alpha = alpha});
  else draw_scenery(sprite, frame, x, y, {.blend = blend, .alpha = alpha});
}

bool Background::fills(double room_width, double room_height) const {
  return visible && alpha >= 1 && !tiled && covers(sprite, frame, x, y, {0, 0, room_width, room_height});
}

namespace {

class RoomReader {
 public:
  explicit RoomReader(const std::string& file) : file_(file) {}

  void read_line(std::string_view line) {
    ++line_;
    words_ = words(line);
    if (words_.empty() || words_[0].starts_with('#')) return;
    if (words_[0] == "size") layout.width = number(1), layout.height = number(2);
    else if (words_[0] == "view") layout.view_x = number(1), layout.view_y = number(2);
    else if (words_[0] == "background") read_background();
    else read_instances();
  }

  RoomLayout layout;

 private:
  // Quotes keep spaces inside a word but stay part of it, for value to take off. Several spaces in
  // a row make no empty words, and the '\r' of a Windows line end is dropped.
  static std::vector<std::string> words(std::string_view line) {
    std::vector<std::string> result;
    bool quoted = false, open = false;
    for (const char c : line) {
      if (c == '"') quoted = !quoted;
      if ((c == ' ' || c == '\r') && !quoted) {
        open = false;
      } else {
        if (!open) result.emplace_back();
        open = true;
        result.back() += c;
      }
    }
    return result;
  }

  [[noreturn]] void fail(const std::string& reason) const {
    throw std::runtime_error(file_ + ":" + std::to_string(line_) + ": " + reason);
  }

  static Value value(const std::string& text) {
    if (double number = 0; read_number(text, number)) return number;
    if (text.size() >= 2 && text.front() == '"') return text.substr(1, text.size() - 2);
    return text;
  }

  // Words count from 0, the line's first word, but the message counts from 1: if number(2) fails,
  // it speaks of word 3.
  double number(size_t word) const {
    const Value read = word < words_.size() ? value(words_[word]) : Value();
    if (!read.is_number()) fail("'" + words_[0] + "' needs a number as word " + std::to_string(word + 1));
    return read.number();
  }

  std::pair<std::string, Value> setting(const std::string& word) const {
    const size_t equals = word.find('=');
    if (equals == word.npos) fail("'" + word + "' is no setting: name=value");
    return {word.substr(0, equals), value(word.substr(equals + 1))};
  }

  void read_background() {
    Background background;
    if (words_.size() < 3) fail("a background needs a name and a picture");
    background.name = words_[1];
    background.sprite = sprite_find(words_[2]);
    // "none" is allowed and leaves the sprite empty; draw then does nothing.
    if (!background.sprite && words_[2] != "none") fail("no picture is called " + words_[2]);
    for (size_t i = 3; i < words_.size(); ++i) {
      const auto [name, value] = setting(words_[i]);
      // Stays false both for an unknown name and for a value that the field refuses, so both end
      // in the same message.
      bool fits = false;
      background.each_field(
          [&, &name = name, &value = value](const Field& field) { fits |= field.name == name && field.set(value); });
      if (!fits) fail("a background can't take " + words_[i]);
    }
    layout.backgrounds.push_back(background);
  }

  void read_instances() {
    const Kind* kind = kind_find(words_[0]);
    if (!kind) fail("no kind of object is called " + words_[0]);
    RoomLayout::Placed placed{kind, number(1), number(2), {}};
    double across = 1, by = 0;
    for (size_t i = 3; i < words_.size(); ++i) {
      auto [name, value] = setting(words_[i]);
      if (name == "across") across = value.number();
      else if (name == "by") by = value.number();
      else placed.settings.emplace_back(name, value);
    }
    // With x 300, across=9 and by=80 the copies stand at 300, 380 and so on up to 940. An across
    // below 1 places none.
    for (; across >= 1; --across, placed.x += by) layout.instances.push_back(placed);
  }

  // Only a reference: the string must outlive the reader.
  const std::string& file_;
  int line_ = 0;
  std::vector<std::string> words_;
};

}  // namespace

RoomLayout parse_room(std::string_view text, const std::string& file) {
  RoomReader reader(file);
  while (!text.empty()) reader.read_line(take_part(text, '\n'));
  return reader.layout;
}
