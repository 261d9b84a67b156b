/*
 * Shows one box of text for what is under the mouse and keeps each request for a single frame. The
 * label forgets the last request in begin_step, a new one can be set through show_label during the
 * steps, and draw lays out whichever came last. Monsters on show are asked for in the label's own
 * step, cards through show_card_label. Without a Label in the world a request is dropped.
 */
#include "label.h"

#include <algorithm>
#include <optional>

#include "card_chooser.h"
#include "card_face.h"
#include "card_texts.h"
#include "combat/enemy.h"
#include "core/almanac_texts.h"
#include "core/card_numbers.h"
#include "core/layers.h"
#include "kinds.h"
#include "level/course/pausing.h"
#include "level/effects/blindness.h"
#include "level/level_main.h"
#include "runtime/canvas.h"
#include "runtime/numbers.h"
#include "runtime/world.h"

namespace {

class Label : public Instance {
 public:
  std::optional<HoverLabel> shown;

  void begin_step() override { shown.reset(); }
  void step() override;
  void draw() override;
};

// The monsters that are shown before the battle; the one in front counts.
const Enemy* monster_under_mouse() {
  const Enemy* found = nullptr;
  world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
    // At equal depth the one visited later wins, because of the <=.
    if (monster.mode == Enemy::OnShow && monster.under_mouse() && (!found || monster.depth <= found->depth))
      found = &monster;
  });
  return found;
}

void Label::step() {
  if (const Enemy* monster = monster_under_mouse())
    show_label({.x = monster->x,
                .y = monster->y,
                .top = monster->y,
                .name = global::MonsterName[static_cast<int>(monster->type)]});
}

// While the view moves before the battle, nothing keeps still under the mouse.
bool hidden() {
  if (window_open()) return true;
  const CardChooser* chooser = card_chooser();
  // While the card panel exists the label hides as long as the panel moves; without it, as long as
  // cards are being chosen. Outside a level neither counts.
  return level_main() && (chooser ? chooser->moving : level_main()->choosing);
}

void Label::draw() {
  if (!shown || hidden()) return;
  HoverLabel label = *shown;
  // Changes the copy that is drawn; the warning and the note stay readable.
  if (is_blinded()) label.name = "？？？", label.text = "？？？？？";

  struct Line {
    const std::string& text;
    Colour colour;
  };
  const Line lines[] = {{label.name, colour::black},
                        {label.warning, colour::red},
                        {label.text, colour::black},
                        {label.note, colour::black}};
  constexpr double line_height = 13;
  const auto height_of = [](const std::string& text) {  // a break at the end begins no line
    // Two lines with one break between them take 26 pixels; one line that ends with a break takes
    // 13, the same as without it.
    return text.empty() ? 0 : line_height * double(std::ranges::count(text, '\n') + !text.ends_with('\n'));
  };
  double width = 0, height = 3;
  for (const Line& line : lines) {
    width = std::max(width, text_width(line.text, fntSans9));
    height += height_of(line.text);
  }

  const View& view = world().view;
  // The right limit is applied last, so it wins over the left one if a text is wider than the
  // view.
  const double left = std::min(std::max(round_even(label.x - width / 2 - 5), view.x), view.x + view.width - width - 6);
  // Where the box would reach below the view, its bottom edge is put at label.top instead.
  const bool fits = label.y + height <= view.y + view.height;
  const double top = round_even(fits ? label.y : label.top - height);
  const Box box{left, top, left + width + 8, top + height};
  draw_rectangle(box, {.colour = {255, 255, 200}});
  draw_rectangle(box, {.colour = colour::black, .outline = 1});

  double y = top + 2;
  for (const Line& line : lines) {
    if (line.text.empty()) continue;
    const TextLook look{.font = fntSans9, .colour = line.colour, .align = Align::Centre, .line_height = line_height};
    const double middle = left + 5 + width / 2;
    // The first entry is the name, told by its address.
    if (&line == lines) draw_text_bold(middle - 1, y, line.text, look);
    else draw_text(middle, y, line.text, look);
    y += height_of(line.text);
  }
}

}  // namespace

const Kind kind::Label{"Label", nullptr, make<::Label>, {.depth = -901, .persistent = true}};

void show_label(const HoverLabel& label) {
  if (auto* box = world().first<::Label>(kind::Label)) box->shown = label;
}

void show_card_label(double card, double x, double y, bool command, const std::string& warning) {
  const std::string name = card_get_name(card);
  show_label({.x = x + card_width / 2,
              .y = y + card_height,
              .top = y,
              .name = command ? card_get_name(card::CommandBlock) + " " + name : name,
              .warning = warning,
              .text = card_get_tooltips(card),
              .note = card_get_extra(card)});
}
