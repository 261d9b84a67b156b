/*
 * Gives the books their shared parts: the music, the way back, the words of the open entry and the
 * buttons that open one. A derived book calls lay_button for the entries it offers; such a button
 * then asks the book in every step whether it answers, and a left click writes its entry into
 * Book::type. The button leaves its picture to the book's draw_icon, for which the two icon
 * functions do the fitting.
 */
#include "book.h"

#include <algorithm>

#include "assets.h"
#include "audio/music.h"
#include "core/texts.h"
#include "menus/button.h"
#include "runtime/canvas.h"
#include "runtime/sound.h"
#include "runtime/world.h"

void Book::room_start() {
  music_play(global::mscChoosing);
  button_create(8, 576, kind::SmallButton, this, 0, ButtonType::Back, global::strBack, {.return_room = roomAlmanac});
}

void Book::draw_words(const std::string& name, const std::string& text, const Place& place) {
  TextLook look{.font = fntText18, .colour = colour::black, .align = Align::Centre};
  draw_text(place.name_x + 1, place.name_y + 1, name, look);
  look.colour = colour::lettering;
  draw_text(place.name_x, place.name_y, name, look);
  draw_text(place.text_x, place.text_y, text, {.colour = colour::black});
}

static constexpr double edge = 12;  // of a button

void draw_icon_part(double x, double y, Sprite sprite, double frame, double left, double top, double size) {
  const Box whole{0, 0, double(sprite_width(sprite)), double(sprite_height(sprite))};
  const Box part = common(whole, {left, top, left + size, top + size});
  if (part.empty()) return;
  const double scale = icon_size / size;
  // Where the square reaches beyond the picture the field stays empty, so the rest must move by
  // that much: with left -12 and size 44 the picture starts 12 + 12 = 24 to the right of x.
  draw_sprite_part(sprite, frame, part, x + edge + (part.left - left) * scale, y + edge + (part.top - top) * scale,
                   {.xscale = scale, .yscale = scale});
}

void draw_icon_whole(double x, double y, Sprite sprite, double frame) {
  const double width = sprite_width(sprite), height = sprite_height(sprite);
  // At least the size of the field, so small pictures are centred and not enlarged: 20 by 30 gives
  // left -12 and top -7, while 88 by 44 is halved.
  const double size = std::max({width, height, icon_size});
  draw_icon_part(x, y, sprite, frame, (width - size) / 2, (height - size) / 2, size);
}

namespace {

class EntryButton : public Instance {
 public:
  int type = 1;  // its entry, on the first page of the book
  Ref<Book> book;
  bool clickable = false;

  FIELDS(Instance, type, book, clickable)

  void create() override { image_speed = 0; }
  void step() override { clickable = book && book->answers(); }
  Pointer pointer_on_it() const override { return clickable ? Pointer::Hand : Pointer::Arrow; }

  void pressed(MouseButton button) override {
    if (button != MouseButton::Left || !clickable) return;
    sound_play(sndTap);
    book->type = entry();
  }
  void draw() override {
    draw_self();
    book->draw_icon(entry(), x, y);
  }

 private:
  int entry() const { return type + book->first_on_page(); }
};

}  // namespace

const Kind kind::MonsterButton{"MonsterButton", nullptr, make<EntryButton>, {.sprite = sprZombieButton}};
const Kind kind::OtherButton{"OtherButton", nullptr, make<EntryButton>, {.sprite = sprOtherButton}};
const Kind kind::CharacterButton{"CharacterButton", nullptr, make<EntryButton>, {.sprite = sprCharacterButton}};

void Book::lay_button(const Kind& button, int entry) {
  constexpr int columns = 5;
  const int column = (entry - 1) % columns, row = (entry - 1) / columns;
  // Entry 7 lands in column 1 of row 1, at 108, 138. Its type and book are set only after create
  // has returned.
  auto& laid = world().create<EntryButton>(button, 32 + 76 * column, 58 + 80 * row);
  laid.type = entry;
  laid.book = *this;
}
