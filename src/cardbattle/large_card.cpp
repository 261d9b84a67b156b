/*
 * Draws a card or a hero's power large enough to read, with its text in a box beside it. Offsets
 * are given in unscaled pixels from the left and top edge and multiplied by size, so one set of
 * numbers serves every scale. A flying instance calls the same two functions each frame to show
 * what the opponent plays. It is created at scale 0 and its step sets the scale, so its other
 * fields have to be filled right after creation.
 */
#include "large_card.h"

#include "assets.h"
#include "cards/card_texts.h"
#include "core/texts.h"
#include "keywords.h"
#include "portraits.h"
#include "runtime/numbers.h"
#include "weapon_chess.h"

// Names wider than 100 pixels shrink to fit, shorter ones keep their size. A name 150 wide is
// drawn at size / 1.5 and so ends up 100 * size wide.
static void draw_name(double x, double y, double size, const std::string& name) {
  constexpr double widest = 100;
  const double fit = size / std::max(1.0, text_width(name, fntText18) / widest);
  draw_text(
      x, y, name,
      {.font = fntText18, .align = Align::Centre, .valign = Align::Middle, .xscale = fit, .yscale = fit, .outline = 1});
}

// Spells are sorted out before the race is looked at. A race without a name gives a static empty
// string, so the returned reference stays valid.
static const std::string& tribe(int card) {
  static const std::string none;
  if (chess_card(card).kind == ChessCardKind::Spell) return global::strSpell;
  switch (chess_card(card).race) {
    case Race::Mech: return global::strMech;
    case Race::Undead: return global::strUndead;
    case Race::Beast: return global::strBeast;
    case Race::Insect: return global::strInsect;
    default: return none;
  }
}

// The index must be 0 or more. One past the end gives an empty text, for which draw_large_card
// leaves out the box.
static const std::string& text_at(const std::vector<std::string>& texts, int index) {
  static const std::string none;
  return index < static_cast<int>(texts.size()) ? texts[index] : none;
}

void draw_large_card(double left, double top, double size, const ShownCard& shown) {
  const ChessCardRow& card = chess_card(shown.card);
  const Look look{.xscale = size, .yscale = size};
  auto mark = [&](Sprite sprite, int frame, double x, double y, double number, Colour colour) {
    draw_sprite(sprite, frame, left + x * size, top + y * size, look);
    draw_chess_number(left + x * size, top + y * size, {number, colour, fntText28, size});
  };
  if (const std::string& text = text_at(global::ChessTooltips, shown.card); !text.empty()) {
    draw_sprite(sprChessTooltip, 0, left + 131 * size, top + 23 * size, look);
    draw_keyword_text(left + 206 * size, top + 41 * size, text, size);
  }

  const double middle = left + 72 * size;
  draw_sprite(sprChessCardLarge, card.face, left, top, look);
  draw_card_portrait(shown.card, middle, top + 108 * size, size);
  if (card.kind == ChessCardKind::Familiar) draw_sprite(sprChessFrameLarge, 0, middle, top + 108 * size, look);
  draw_name(middle, top + 16 * size, size, card_get_name(shown.card));
  draw_name(middle, top + 196 * size, size, tribe(shown.card));

  const int load = shown.load_time.value_or(chess_get_load_time(shown.card));
  // Without a load time the card shows its usual one in white. With one it shows what is left: red
  // while it has to wait, lime at 0.
  const Colour load_colour = !shown.load_time ? colour::white : load ? colour::red : colour::lime;
  const int usual_price = std::max(0, chess_get_price(shown.card));
  mark(sprChessPriceLarge, 0, -10, 10, shown.price, price_colour(shown.price, usual_price));
  mark(sprChessLoadtimeLarge, 0, 143, 10, load, load_colour);
  if (card.kind == ChessCardKind::Spell) return;
  mark(sprChessAttackLarge, int(card.mode), 2, 201, shown.attack, strength_colour(shown.attack, card.attack));
  mark(sprChessHealthLarge, 0, 143, 201, shown.health, strength_colour(shown.health, card.health));
}

void draw_large_power(double left, double top, double size, int power) {
  const Look look{.xscale = size, .yscale = size};
  const double middle = left + 72 * size;
  draw_sprite(sprChessHeroPowerTooltip, 0, left, top, look);
  draw_sprite(sprChessHeroPowerPictures, power, middle, top + 48 * size, look);
  draw_sprite(sprChessHeroPowerFrame, 0, middle, top + 48 * size, look);
  draw_sprite(sprChessPrice, 0, middle, top + 76 * size, look);
  draw_chess_number(middle, top + 76 * size, {.value = double(chess_get_power_cost(power)), .size = size});
  draw_name(middle, top + 106 * size, size, text_at(global::ChessHeroPowerNames, power));
  draw_keyword_text(left + 200 * size, top + 18 * size, text_at(global::ChessHeroPowerTooltips, power), size);
}

// --- Held up by the opponent

namespace {

class ChessCardPreview : public Instance {
 public:
  int type = 0, cost = 0;
  bool is_hero_power = false;
  double target_x = 0;
  FIELDS(Instance, type, cost, is_hero_power, target_x)

  // Comes out of the opponent's hand and grows on its way.
  void step() override {
    constexpr double target_y = 144, speed = 0.3;
    x += (target_x - x) * speed;
    y += (target_y - y) * speed;
    // Both coordinates cover the same share of their way, so the path is straight and the scale
    // equals that share: 0.3 after one step, 0.51 after two, 0.657 after three. The divisor can't
    // be 0, since the target lies 144 below the start.
    image_xscale = point_distance(xstart, ystart, x, y) / point_distance(xstart, ystart, target_x, target_y);
  }
  void draw() override {
    // Attack and health stay at 0 here; for a spell draw_large_card returns before it would show
    // them.
    if (is_hero_power) draw_large_power(x, y, image_xscale, type);
    else draw_large_card(x, y, image_xscale, {.card = type, .price = cost, .load_time = 0});
  }
};

}  // namespace

const Kind kind::ChessCardPreview{
    "ChessCardPreview", nullptr, make<::ChessCardPreview>, {.depth = chess_depth::preview}};

void chess_preview_create(int card_or_power, int cost, bool is_power, bool to_the_right) {
  auto& preview = world().create<ChessCardPreview>(kind::ChessCardPreview, 256, 0, chess_depth::preview);
  preview.type = card_or_power;
  preview.cost = cost;
  preview.is_hero_power = is_power;
  preview.target_x = to_the_right ? 456 : 56;
  preview.image_xscale = 0;
}
