/*
 * Runs the books whose entries come from a table: row() reaches it through the kind, which must be
 * an EntryBookKind, and entry() counts it from 1. Buttons, pictures and texts are looked up there
 * by number, with type as the open one. The flag exploring switches between the page and one
 * picture shown over it; while it is set, answers() keeps the buttons still.
 */
#include "entry_book.h"

#include "assets.h"
#include "runtime/canvas.h"
#include "runtime/sound.h"

void EntryBook::create() {
  // An entry not yet found leaves its cell empty, as the others keep the cells of their own
  // numbers.
  for (int number = 1; number <= std::ssize(row().entries); ++number)
    if (entry(number).found()) lay_button(row().button, number);
}

// People are drawn large for their talks, and a page shows all of them at once.
static void expect(const Entry& entry, Sprite picture, int frame) {
  const auto is_small = [](const OpenPicture& open) { return open.scale <= 0.5; };
  if (std::ranges::all_of(entry.pictures, is_small)) expect_small(picture, frame);
}

void EntryBook::draw_icon(int number, double x, double y) const {
  const Entry& shown = entry(number);
  for (const IconPart& part : shown.icon) {
    expect(shown, part.sprite, part.frame);
    draw_icon_part(x, y, part.sprite, part.frame, part.left, part.top, part.size);
  }
  if (shown.icon.empty())
    for (const OpenPicture& picture : shown.pictures) draw_icon_whole(x, y, picture.sprite, picture.frame);
}

static Box box_of(const OpenPicture& picture) {
  return {picture.x, picture.y, picture.x + sprite_width(picture.sprite) * picture.scale,
          picture.y + sprite_height(picture.sprite) * picture.scale};
}

void EntryBook::pressed_anywhere(MouseButton button) {
  if (button != MouseButton::Left) return;
  // While a picture is being read this is false, so any left click closes it; otherwise only a
  // click on the first picture of a readable entry gets past the next line.
  const bool opens =
      !exploring && entry(type).can_be_read && box_of(entry(type).pictures.front()).holds(mouse_x(), mouse_y());
  if (!exploring && !opens) return;
  exploring = opens;
  sound_play(sndTap);
}

void EntryBook::draw() {
  const Entry& open = entry(type);
  for (const OpenPicture& picture : open.pictures) {
    const Look look{.xscale = picture.scale, .yscale = picture.scale};
    expect(open, picture.sprite, picture.frame);
    if (picture.part.width() > 0)
      draw_sprite_part(picture.sprite, picture.frame, picture.part, picture.x, picture.y, look);
    else draw_sprite(picture.sprite, picture.frame, picture.x, picture.y, look);
  }
  draw_words(row().names[type], row().descriptions[type], open.words);
}

void EntryBook::draw_gui() {
  if (exploring) draw_sprite(entry(type).pictures.front().sprite, 0, 0, 0);
}
