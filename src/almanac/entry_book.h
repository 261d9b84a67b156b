#pragma once
#include "book.h"
#include "core/almanac_texts.h"

// The books of things and of people: a table of entries each.

struct OpenPicture {
  Sprite sprite;
  double x = 580, y = 160;
  int frame = 0;
  double scale = 1;
  Box part{};  // empty: the whole picture
};

// A square of a picture, from `left`, `top` on, scaled to the field of a button.
struct IconPart {
  Sprite sprite;
  int frame = 0;
  double left = 0, top = 0, size = icon_size;
};

struct Entry {
  bool (*found)();
  std::vector<OpenPicture> pictures;
  std::vector<IconPart> icon{};  // none: the pictures, whole
  Book::Place words{};
  bool can_be_read = false;  // a click on its picture shows that over the whole window
};

struct EntryBookKind : Kind {
  const std::vector<Entry>& entries;
  const Kind& button;
  const NumberedTexts &names, &descriptions;
};

class EntryBook : public Book {
 public:
  bool exploring = false;  // reads what can be read
  FIELDS(Book, exploring)

  void create() override;
  void pressed_anywhere(MouseButton button) override;
  void draw_icon(int entry, double x, double y) const override;
  bool answers() const override { return !exploring; }
  void draw() override;
  void draw_gui() override;

 private:
  const EntryBookKind& row() const { return static_cast<const EntryBookKind&>(kind()); }
  const Entry& entry(int number) const { return row().entries.at(static_cast<size_t>(number - 1)); }
};
