/*
 * Draws the clue cards as textured strips in a perspective computed by hand, and looks up their
 * pictures and texts. A pose goes through corners_of(), which mixes the lying shape with the
 * upright one, and then through turned(); draw_clue_card() cuts the result into bands. The texture
 * relies on this path, because turned() exchanges the sides. The lookups at the end go by card
 * number and state.
 */
#include "clue_card.h"

#include <array>
#include <cmath>

#include "assets.h"
#include "core/almanac_texts.h"
#include "runtime/canvas.h"
#include "runtime/numbers.h"

// --- The shape on the screen

constexpr double flat_width = 144 / 1.345;
constexpr double vanishing_x = 400, vanishing_y = -1739;

// 0.000575 is about 1 / 1739, so the width shrinks to nothing at vanishing_y. At y = 0 it is about
// 107, at y = 600 it is 144, as wide as an upright card.
double card_flat_width(double y) { return (0.000575 * y + 1) * flat_width; }

namespace {

struct Corners {
  Point top_left, top_right, bottom_right, bottom_left;
};

// Lying flat its sides lean towards the far end of the table, upright it is a plain rectangle; between the two they
// mix.
Corners corners_of(const CardPose& pose) {
  const double flat = pose.flatness, upright = 1 - flat;
  const auto mixed = [&](double lying, double standing) { return lying * flat + standing * upright; };
  const double y1 = pose.y;
  const double depth = (31.0 / 89 * y1 + 600) / 618 * flat_width * 54 / 31;
  const double y3 = y1 + mixed(depth, card_upright_height);
  const double top = mixed(card_flat_width(y1), card_upright_width);
  const double bottom = mixed(card_flat_width(y3), card_upright_width);
  const double x1 = pose.x, x2 = x1 + top;
  // Lying flat, the right side continues the line from the vanishing point through the top right
  // corner; upright, the added term is 0 and the side is vertical.
  const double x3 = x2 + flat * (x2 - vanishing_x) * depth / (y1 - vanishing_y);
  return {{x1, y1}, {x2, y1}, {x3, y3}, {x3 - bottom, y3}};
}

// Turned about its upright axis: the sides change places, and the nearer one grows.
Corners turned(Corners c, const CardPose& pose) {
  // across is 1 at 0 degrees, where the sides have changed places, 0.5 at 90, where they meet in
  // the middle, and 0 at 180, where nothing moves.
  const double across = (1 + std::cos(pose.turn * degrees)) / 2, near = std::sin(pose.turn * degrees);
  const double top = (c.top_right.x - c.top_left.x) * across, bottom = (c.bottom_right.x - c.bottom_left.x) * across;
  c.top_left.x += top, c.top_right.x -= top;
  c.bottom_left.x += bottom, c.bottom_right.x -= bottom;
  constexpr double tilt = 144.0 / 5;
  const double lying = tilt * (std::abs(c.top_left.x - vanishing_x) + 200) / 600 * pose.flatness;
  const double standing = tilt * (1 - pose.flatness);
  // standing stretches one side and shrinks the other: at 90 degrees an upright card of 216
  // measures 273.6 on the right and 158.4 on the left. lying only shifts the sides against each
  // other.
  c.top_left.y += (standing + lying) * near, c.top_right.y -= (standing + lying) * near;
  c.bottom_right.y += (standing - lying) * near, c.bottom_left.y -= (standing - lying) * near;
  return c;
}

Point between(Point a, Point b, double share) { return {a.x + (b.x - a.x) * share, a.y + (b.y - a.y) * share}; }

}  // namespace

void draw_clue_card(const ClueCard& card, int number) {
  const Corners c = turned(corners_of(card.pose), card.pose);
  // The picture changes at 90 and 270 degrees, where the card has no width and the change can't be
  // seen.
  const bool shows_face = card.pose.turn < 90 || card.pose.turn >= 270;
  constexpr int bands = 64;  // so that the picture follows the slanting sides
  std::array<Vertex, (bands + 1) * 2> strip;
  for (int i = 0; i <= bands; ++i) {
    const double share = double(i) / bands;
    const Point left = between(c.top_left, c.bottom_left, share), right = between(c.top_right, c.bottom_right, share);
    // The face is laid on from 1 to 0, because at turn 0 the left corners are on the right.
    strip[i * 2] = {left.x, left.y, shows_face ? 1.0 : 0.0, share};
    strip[i * 2 + 1] = {right.x, right.y, shows_face ? 0.0 : 1.0, share};
  }
  if (shows_face) draw_strip(rumour_card_face(number), rumour_card_get_image(number, card.state), strip);
  else draw_strip(sprRumourCardBack, 0, strip);
  if (card.white <= 0) return;
  for (Vertex& vertex : strip) vertex.alpha = card.white;
  const ShaderScope white(shdrPureColor, {255, 255, 255});
  draw_strip(rumour_card_face(number), 0, strip);
}

void draw_task(std::string_view question, std::string_view help) {
  constexpr double x = 400, y = 556;
  draw_sprite(sprChessGameOverBoard, 0, x, y);
  TextLook look{.font = fntText18, .align = Align::Centre, .valign = Align::Middle, .outline = 1};
  draw_text(x, y - 9, question, look);
  look.font = fntSans9;
  draw_text(x, y + 13, help, look);
}

void draw_headline(double y, std::string_view text, double alpha) {
  draw_text(400, y, text, {.alpha = alpha, .align = Align::Centre, .xscale = 2.2, .yscale = 2.2, .outline = 1.2});
}

void draw_card_news(const std::string& what, int card, int state, double alpha) {
  const std::string name = rumour_card_get_name(card, state);
  // 1.1 is half of the headline's scale of 2.2, and 24 is the margin: a text width of 200 gives
  // 244.
  const double half_width = std::max(text_width(what), text_width(name)) * 1.1 + 24;
  draw_round_rectangle({400 - half_width, 70, 400 + half_width, 156}, 12,
                       {.colour = colour::black, .alpha = alpha * 0.7});
  draw_headline(75, what + '\n' + name, alpha);
}

// --- What is known of it

constexpr int snuffer = 8, lamp_room = 9;

Sprite rumour_card_face(int card) {
  constexpr std::array faces{sprRumourCardFace00, sprRumourCardFace01, sprRumourCardFace02, sprRumourCardFace03,
                             sprRumourCardFace04, sprRumourCardFace05, sprRumourCardFace06, sprRumourCardFace07,
                             sprRumourCardFace08, sprRumourCardFace09, sprRumourCardFace10};
  // The card must be 0 to 10; the index isn't checked.
  return faces[card];
}

int rumour_card_get_image(int card, int state) { return card == snuffer && state == 1; }

static std::string text_of(const global::TextMap& texts, int card, int state) {
  const auto two_digits = [](int number) { return (number < 10 ? "0" : "") + std::to_string(number); };
  // Card 8 in state 1 is looked up as 08_01, in state 0 as 08.
  const auto found = texts.find(two_digits(card) + (state ? "_" + two_digits(state) : ""));
  if (found == texts.end()) return "";
  // If there is nothing but newlines, npos + 1 wraps to 0 and the result is empty.
  return found->second.substr(0, found->second.find_last_not_of('\n') + 1);
}
std::string rumour_card_get_name(int card, int state) { return text_of(global::RumourCardName, card, state); }
std::string rumour_card_get_tooltip(int card, int state) { return text_of(global::RumourCardTooltip, card, state); }

int rumour_card_get_details(int card, int state) {
  if (card == lamp_room) return 1;
  return card == snuffer && state == 1 ? 2 : 0;
}
