/*
 * Shows the player's cards as a grid, with the picture, words, price and waiting time of the
 * chosen one. Unlike the other books it lays no buttons: cells_of works out the cards of the
 * current page anew in each step and each draw, and both use the same places, so a click hits what
 * is seen. The click sets type in step, and draw reads it. The command block has a slot of its own
 * and is added to every page once the player has it.
 */
#include "assets.h"
#include "book.h"
#include "cards/card_chooser.h"
#include "cards/card_face.h"
#include "cards/card_table.h"
#include "core/almanac_texts.h"
#include "core/card_numbers.h"
#include "core/progress.h"
#include "menus/page_button.h"
#include "runtime/canvas.h"
#include "runtime/sound.h"
#include "runtime/world.h"

// The book of machines: the player's cards, in the order in which they are chosen before a battle.

namespace {

constexpr int command_block = 122;
constexpr CardChooser::Place slot{45, 464};  // of the command block, below the others

struct Cell {
  int card;
  double x, y;
  bool holds_mouse() const { return Box{x, y, x + card_width, y + card_height}.holds(mouse_x(), mouse_y()); }
};

std::vector<Cell> cells_of(int page) {
  std::vector<Cell> cells;
  for (const CardChooser::Cell& cell : CardChooser::cells(page))
    cells.push_back({static_cast<int>(cell.card), 26 + card_width * cell.column, 86 + card_height * cell.row});
  if (global::CommandBlockGot) cells.push_back({command_block, slot.x + 2, slot.y + 2});
  return cells;
}

// Some show more of themselves than on their card.
struct Portrait {
  int card;
  Sprite picture;
  int frame;
  double y = 160;
};
// Cards that aren't listed here show their usual card picture, at y 160.
constexpr Portrait portraits[] = {{card::Furnace, sprBurningFurnace, 0},
                                  {card::MineTNT, sprMineTNT, 15},
                                  {card::SoulForge, sprSoulForge, 1},
                                  {card::LilyPad, sprLilyPad, 0, 144}};

const std::string& waiting_time(int card) {
  const int cooldown = card_get_cooldown(card);
  // Only a cooldown of exactly LongWait is called long; whatever else exceeds ShortWait counts as
  // very long.
  return cooldown <= ShortWait  ? global::strWaittimeShort
         : cooldown == LongWait ? global::strWaittimeLong
                                : global::strWaittimeVeryLong;
}

class MachineBook : public Book {
 public:
  bool pointing = false;  // at a card
  FIELDS(Book, pointing)

  // The first four rows hold what everybody finds; before there is more, there is nothing to turn.
  void create() override {
    // One owned upgrade, or one card from chapters 5 to 12, is enough for the page buttons. This
    // is settled in create, not while the book is open.
    bool has_more = std::ranges::any_of(global::OwnedUpgrades, [](int owned) { return owned == 1; });
    for (int chapter = 5; chapter <= 12; ++chapter) has_more |= get_chapter_cards(chapter) > 0;
    if (has_more) page_buttons_create(*this, 198, 492, depth);
  }

  void step() override {
    // Cleared first in each step, since the loop only ever sets it; otherwise the hand would stay
    // after the mouse has left the cards.
    pointing = false;
    for (const Cell& cell : cells_of(page)) {
      if (!cell.holds_mouse()) continue;
      pointing = true;
      if (!mouse_pressed(MouseButton::Left)) continue;
      type = cell.card;
      sound_play(sndTap);
    }
  }
  Pointer pointer_on_it() const override { return pointing ? Pointer::Hand : Pointer::Arrow; }

  void draw() override {
    if (global::CommandBlockGot) draw_sprite(sprCommandBlockSlot, 0, slot.x, slot.y);
    for (const Cell& cell : cells_of(page)) draw_cell(cell);
    draw_picture();
    draw_words(global::MachineName[type], global::MachineDescription[type], {});
    constexpr int last_with_price = 120;  // the others aren't played like cards
    // The command block, 122, stops here and shows neither cost nor wait.
    if (type > last_with_price) return;
    const TextLook black{.colour = colour::black};
    draw_text(440, 80, global::strCost + ": " + std::to_string(card_get_price(type)), black);
    draw_text(640, 80, global::strWaittime + ": " + waiting_time(type), black);
  }

 private:
  static void draw_cell(const Cell& cell) {
    draw_sprite(sprCard, static_cast<int>(card_frame(cell.card, cell.card == command_block)), cell.x, cell.y);
    draw_card_picture(card_get_sprite(cell.card), cell.x + card_width / 2, cell.y + card_window);
    draw_text(cell.x, cell.y, std::to_string(cell.card), {.font = fntText12, .colour = {255, 89, 94}, .outline = 1});
    if (cell.card != command_block)
      draw_card_prices(cell.x, cell.y, std::to_string(card_get_price(cell.card)), card_get_drive_price(cell.card));
  }

  void draw_picture() const {
    const Portrait* portrait = std::ranges::find(portraits, type, &Portrait::card);
    if (portrait == std::end(portraits)) return draw_sprite(card_get_sprite(type), 0, 580, 160);
    // Only type 2 moves, by 7 pictures in 30 frames of the world: after 60 frames 14 are added to
    // its first one.
    const double flickers = type == 2 ? static_cast<double>(world().frames) * 7 / 30 : 0;
    draw_sprite(portrait->picture, portrait->frame + flickers, 580, portrait->y);
  }
};

}  // namespace

// The leading :: is needed: after kind::MachineBook, names are looked up in kind first, where
// MachineBook is this object and not the class.
const Kind kind::MachineBook{"MachineBook", nullptr, make<::MachineBook>, {.shape = bgAlmanac}};
