/*
 * Paints what lies over the board: counters, tooltip, arrow, names, advice, the result and the
 * reward. The helpers change nothing in the battle; they read its display values, scales and
 * alphas, and those that grow or fade in return early at 0. The order of calls in draw() is the
 * stacking order: the black veil covers what comes before it, and what comes after stays bright.
 */
#include "assets.h"
#include "core/game_state.h"
#include "core/texts.h"
#include "hand_card.h"
#include "images.h"
#include "keywords.h"
#include "large_card.h"
#include "level/hud/notice.h"
#include "portraits.h"
#include "runtime/canvas.h"
#include "runtime/numbers.h"
#include "weapon_chess.h"

// Everything on the screen that belongs to no single piece, from back to front.

namespace {

constexpr double middle_x = 400, middle_y = 300;

void draw_energy(const WeaponChess& battle) {
  constexpr double left_of_hand = 0, right_of_hand = 528, number_x = 24, number_y = 58;
  for (const int side : {0, 1}) {
    // The own side is on the left whichever number it has, so sides are compared with own_side and
    // not used as positions.
    const double x = side == own_side ? left_of_hand : right_of_hand;
    draw_sprite(sprEnergy, 0, x, 0);
    draw_chess_number(x + number_x, number_y,
                      {.value = battle.display_energy[side], .size = battle.energy_bounce[side].size()});
  }
}

// For those who make the game: the rules may be a turn ahead of the screen.
void draw_sides(const WeaponChess& battle) {
  if (!global::DebugMode) return;
  constexpr double below_energy = 104;
  draw_text(4, below_energy,
            "current_side = " + std::to_string(battle.current_side) +
                "\ndisplay_current_side = " + std::to_string(battle.display_current_side),
            {.font = fntSans9, .outline = 1});
}

// --- What lies under the mouse

void draw_keyword_boxes(double x, double y, double size, int card, double alpha) {
  constexpr double top = 25, line = 14, bottom = 8, margin = 6;
  // The list may be shorter than the range of cards; a card beyond its end gets no boxes.
  if (card >= static_cast<int>(global::ChessTooltips.size())) return;
  const Look look{.xscale = size, .yscale = size, .alpha = alpha};
  const TextLook text{.font = fntSans9, .alpha = alpha, .xscale = size, .yscale = size, .line_height = line};
  for (const ChessKeyword* keyword : keywords_in(global::ChessTooltips[card])) {
    const std::string& explanation = *keyword->explanation;
    // The last line has no line break after it, hence the 1: two breaks make three lines.
    const auto lines = 1 + std::count(explanation.begin(), explanation.end(), '\n');
    draw_sprite(sprAffixFrameTop, 0, x, y, look);
    for (int i = 0; i < lines; ++i) draw_sprite(sprAffixFrameMiddle, 0, x, y + (top + line * i) * size, look);
    draw_sprite(sprAffixFrameBottom, 0, x, y + (top + line * lines) * size, look);
    draw_text(x + margin * size, y + margin * size, *keyword->name, text);
    // Drawn a second time one pixel to the right, which makes the name look bold.
    draw_text(x + (margin + 1) * size, y + margin * size, *keyword->name, text);
    draw_text(x + margin * size, y + top * size, explanation, text);
    // Moves on to the place of the next box: three lines take 25 + 42 + 8 = 75 at size 1. y is
    // this function's own copy, so the caller's corner stays where it is.
    y += (top + line * lines + bottom) * size;
  }
}

struct Corner {
  double x, y;
};
Corner tooltip_corner(double anchor_x, double anchor_y, double size) {
  // The offset shrinks with the size, so the card seems to grow around its anchor. The limits keep
  // it on the screen: at size 1 an anchor at x = 700 gives 542, while one at 100 would give -58
  // and is held at 40.
  return {std::clamp(anchor_x - 158 * size, 40.0, 616.0), std::clamp(anchor_y - 131 * size, 40.0, 344.0)};
}

void draw_tooltip(const WeaponChess& battle) {
  const Instance* shown = battle.pointed_at.get();
  const double size = battle.tooltip_scale;
  if (!shown || size <= 0) return;
  // The tooltip goes to the side with more room: for something at x = 600 it opens to the left.
  const double towards_middle = shown->x > middle_x ? -1 : 1;
  if (shown->is(kind::HeroPowerImage)) {
    const Corner corner = tooltip_corner(shown->x + 177 * towards_middle, shown->y, size);
    return draw_large_power(corner.x, corner.y, size, static_cast<const HeroPowerImage*>(shown)->type);
  }
  ShownCard card;
  // These values suit a card in the hand, with the tooltip below it; for a familiar they are
  // replaced further down.
  double anchor_x = shown->x + 24, anchor_y = shown->y + 224;
  if (shown->is(kind::ChessCard)) {
    const auto& in_hand = static_cast<const ChessCard&>(*shown);
    // A card in the hand brings its own price and load time, which may differ from the usual ones.
    // A familiar on the board is shown with the usual price, not below 0.
    card = {.card = in_hand.type, .price = in_hand.price, .load_time = in_hand.load_time};
  } else {
    // What is neither a power nor a card in the hand is taken for a FamiliarImage without a check,
    // so pointed_at must not refer to another kind.
    const int type = static_cast<const FamiliarImage*>(shown)->type;
    card = {.card = type, .price = std::max(0, chess_get_price(type))};
    anchor_x = shown->x + 198 * towards_middle, anchor_y = shown->y;
  }
  // Attack and health come from the card's table, so the tooltip shows the usual strength and not
  // the present one.
  card.attack = chess_card(card.card).attack;
  card.health = chess_card(card.card).health;
  const Corner corner = tooltip_corner(anchor_x, anchor_y, size);
  draw_large_card(corner.x, corner.y, size, card);
  // The boxes stand on the side of the card that faces the middle of the screen.
  const double boxes = anchor_x > middle_x ? -204 : 293;
  draw_keyword_boxes(corner.x + boxes * size, corner.y, size, card.card, battle.keywords_alpha);
}

void draw_placing_tip(const PlacingTip& tip) {
  // Type 0 means that there is no tip; drop() clears it by assigning an empty one.
  if (!tip.type) return;
  draw_large_card(
      tip.x, tip.y, 1,
      {.card = tip.type, .price = std::max(0, tip.cost), .attack = tip.attack, .health = tip.health, .load_time = 0});
}

// --- The arrow from what is held to the mouse

void draw_arrow(const WeaponChess& battle) {
  const Instance* from = battle.held.get();
  if (battle.holding == Holding::Nothing || battle.holding == Holding::Done || !from) return;
  const bool bomb =
      battle.holding == Holding::Piece && battle.held_piece() && battle.held_piece()->card().shape == RangeShape::Area;
  if (bomb) return;  // it shows its circle
  constexpr double between = 96, head = 32, last_length = 48;
  const bool card = from->is(kind::ChessCard);
  // A card in the hand is placed by its corner, so the arrow starts from 24 and 36 further in;
  // other things are placed by their middle.
  const double x = from->x + (card ? 24 : 0), y = from->y + (card ? 36 : 0);
  const double to_x = mouse_x(), to_y = mouse_y(), offset = battle.arrow_line_offset;
  const double way = point_distance(x, y, to_x, to_y), angle = point_direction(x, y, to_x, to_y);
  auto dash = [&](double along, double length) {
    draw_sprite(sprChessPointingLine, 0, x + along_x(along, angle), y + along_y(along, angle),
                {.xscale = length, .angle = angle});
  };
  if (battle.over_target) draw_sprite(sprChessPointingCircle, 0, to_x, to_y);
  // Whole dashes that fit on the way. Below 96 there are none, and the head alone is drawn.
  const int dashes = static_cast<int>(way / between);
  // Fills the gap that the moving offset leaves at the start, so the line seems to flow out of its
  // source.
  if (dashes > 0) dash(0, offset / between);
  for (int i = 0; i < dashes; ++i) {
    const double along = between * i + offset;
    // The last dash is shortened to leave 32 for the head. With a way of 300 and an offset of 30
    // the dashes start at 30, 126 and 222, and the last has the length (300 - 222 - 32) / 48,
    // about 0.96. The clamp stops it from turning negative when the offset carries it into the
    // head.
    dash(along, i + 1 < dashes ? 1 : std::clamp((way - along - head) / last_length, 0.0, 1.0));
  }
  draw_sprite(sprChessPointingArrow, 0, to_x, to_y, {.angle = angle});
}

// --- Played cards

void draw_played_cards(const WeaponChess& battle) {
  constexpr double left = 4, right = 796, bottom = 598;
  constexpr int soon = 10;
  const std::string title = global::strPlayedCardsCount + global::strColon,
                    limit = global::strSlash + std::to_string(fatigue_limit);
  // Returns where the text ends, so that title, number and limit can be set in a row, each in its
  // own colour.
  auto shaded = [](double x, const std::string& text, Colour colour) {
    const Colour shade(colour.red / 3, colour.green / 3, colour.blue / 3);
    draw_text(x + 1, bottom + 1, text, {.font = fntText16, .colour = shade, .valign = Align::Bottom});
    draw_text(x, bottom, text, {.font = fntText16, .colour = colour, .valign = Align::Bottom});
    return x + text_width(text, fntText16);
  };
  for (const int side : {0, 1}) {
    const int count = battle.display_used_cards_count[side];
    const std::string number = std::to_string(count);
    // Orange starts ten cards before the limit. Red starts at the limit itself, when no damage has
    // been dealt yet but the next card will cost 1.
    const Colour colour = count >= fatigue_limit          ? colour::red
                          : count >= fatigue_limit - soon ? colour::orange
                                                          : colour::white;
    // The right-hand text must end at a fixed edge, so the whole of it is measured before its
    // first part is drawn.
    double x = side == own_side ? left : right - text_width(title + number + limit, fntText16);
    x = shaded(x, title, colour::white);
    x = shaded(x, number, colour);
    shaded(x, limit, colour::white);
  }
}

// --- Opening and advice

void draw_heroes_names(double alpha) {
  if (alpha <= 0) return;
  for (const int side : {0, 1})
    world().each<Hero>(kind::Hero, [&](const Hero& hero) {
      if (hero.side == side)
        draw_text(side == own_side ? 240 : 560, 420, chess_get_hero_name(hero.type),
                  {.alpha = alpha, .align = Align::Centre, .outline = 1});
    });
  draw_text(middle_x, 320, "VS",
            {.font = fntText28,
             .colour = colour::red,
             .alpha = alpha,
             .align = Align::Centre,
             .valign = Align::Middle,
             .outline = 1});
}

void draw_advice(const WeaponChess& battle) {
  if (battle.advice_timer > 0) draw_notice(0, 492, chess_get_advice_string(battle.unable_advice));
}

// --- The result

void draw_result(const WeaponChess& battle) {
  const double size = battle.game_over_screen_scale;
  if (size <= 0) return;
  auto show = [&](Sprite sprite, int frame, double x, double y, double face = 1, double angle = 0) {
    // Offsets and sprites are scaled alike around the middle of the screen, so the whole emblem
    // grows as one. face at -1 mirrors a sprite without changing its size.
    draw_sprite(sprite, frame, middle_x + x * size, middle_y + y * size,
                {.xscale = size * face, .yscale = size, .angle = angle});
  };
  const bool won = battle.victory;
  // Later parts cover earlier ones: the flag lies behind the poles, the portrait beneath its
  // frame, and the crown over both.
  if (!won) show(sprChessGameOverWhiteFlag, 0, 0, -83);
  show(sprChessGameOverPole, 0, -40, -59);
  show(sprChessGameOverBanner, won ? 0 : 1, -120, -64);
  // A victory repeats pole and banner on the right, the pole mirrored; a defeat has a different
  // pole there and no second banner.
  if (won) show(sprChessGameOverPole, 0, 40, -59, -1), show(sprChessGameOverBanner, 0, 120, -64);
  else show(sprChessGameOverPoleDefeat, 0, 40, -59);
  world().each<Hero>(kind::Hero, [&](const Hero& hero) {
    if (hero.side == own_side) draw_hero_portrait(hero.type, middle_x, middle_y, size);
  });
  show(sprChessHeroFrameLarge, 0, 0, 0);
  if (won) show(sprChessGameOverCrown, 0, 0, -83);
  const double angle = won ? 0 : -15;
  show(sprChessGameOverBoard, 0, 0, 115, 1, angle);
  // Doesn't go through show(), so it repeats the scaled offset and the angle of the board to stay
  // on it, also when a defeat tilts both by -15.
  draw_text(middle_x, middle_y + 115 * size, won ? "胜利！" : "战败！",
            {.font = fntText18,
             .align = Align::Centre,
             .valign = Align::Middle,
             .xscale = size,
             .yscale = size,
             .angle = angle,
             .outline = 1});
}

void draw_reward(const WeaponChess& battle) {
  const double size = battle.reward_scale;
  if (size <= 0) return;
  constexpr double picture = 135.0 / 64;
  draw_sprite(sprCardItem, 0, middle_x, middle_y, {.xscale = size, .yscale = size});
  draw_sprite(sprNecrotombstone, 0, middle_x, middle_y, {.xscale = size * picture, .yscale = size * picture});
  // Unlike the pictures, the text doesn't grow: it stands at full size as soon as reward_scale is
  // above 0.
  draw_text(middle_x, 428, "获得奖励！",
            {.font = fntText18, .align = Align::Centre, .valign = Align::Middle, .outline = 1});
}

// What one sees of the room while it shakes, and a little more.
Box shaken_room() {
  // The shakes asked for in scene_table.cpp go up to 32, so 50 on each side leaves some to spare.
  constexpr double beyond = 50;
  return {-beyond, -beyond, world().room_width + beyond, world().room_height + beyond};
}

}  // namespace

// The wall goes on beyond the picture.
void WeaponChess::draw_begin() {
  constexpr Colour above{28, 45, 51}, below{16, 26, 34};
  // Needed while the room shakes, when strips beyond the picture's edges come into view. The
  // colours run from above at the top to below at the bottom.
  if (shake_time > 0) draw_rectangle_colours(shaken_room(), above, above, below, below);
}

void WeaponChess::draw() {
  draw_sides(*this);
  draw_energy(*this);
  draw_played_cards(*this);
  draw_tooltip(*this);
  draw_placing_tip(placing_tip);
  draw_arrow(*this);
  // Larger than the room, so that a shake doesn't uncover a bright edge beside the veil.
  draw_rectangle(shaken_room(), {.colour = colour::black, .alpha = black_alpha});
  draw_heroes_names(hero_name_alpha);
  draw_advice(*this);
  draw_result(*this);
  draw_reward(*this);
}
