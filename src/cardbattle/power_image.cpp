/*
 * Shows a hero power on the board and lets the player pick it up. Each step finds out whether it
 * is hovered and usable and moves its shutter; a click then holds the power or tells why it can't
 * be used. Type and side are taken over at creation, but the rules are asked about the original
 * power, which must therefore live as long as its image.
 */
#include "assets.h"
#include "images.h"
#include "legality.h"
#include "portraits.h"
#include "weapon_chess.h"

const Kind kind::HeroPowerImage{
    "HeroPowerImage", nullptr, make<::HeroPowerImage>, {.shape = sprChessHeroPowerFrame, .depth = -1}};

HeroPowerImage& hero_power_image_create(HeroPower& power) {
  auto& image = world().create<HeroPowerImage>(kind::HeroPowerImage, power.x, power.y, kind::HeroPowerImage.look.depth);
  image.original = &power;
  image.type = power.type;
  image.side = power.side;
  return image;
}

void HeroPowerImage::step() {
  constexpr double shut = 24, speed = 5;
  const WeaponChess& battle = weapon_chess();
  hovered = battle.playing && battle.holding == Holding::Nothing && under_mouse();
  usable = side == own_side && battle.player_may_act() && allowed(chess_why_not_use(*original));
  // Moves by 5 a step whatever the frame time: closing goes 0, 5, 10, 15, 20, 24.
  close_progress = std::clamp(close_progress + (closed ? speed : -speed), 0.0, shut);
}

void HeroPowerImage::pressed(MouseButton button) {
  WeaponChess& battle = weapon_chess();
  // Doesn't ask whether the power is usable, so that a click on an unusable one still gets its
  // reason.
  const bool answers = side == own_side && battle.answers_clicks() && battle.holding == Holding::Nothing;
  if (button != MouseButton::Left || !answers) return;
  if (usable) return battle.hold(Holding::Power, *this);
  battle.refuse(chess_why_not_use(*original));
}

// Two halves of a shutter meet in the middle.
static void draw_shutter(double x, double y, double progress) {
  constexpr double width = 64, half = 24;
  if (progress <= 0) return;
  draw_sprite_part(sprChessHeroPowerCloseUp, 0, {0, half - progress, width, half}, x - width / 2, y - half);
  // The lower half grows upwards from a fixed edge: at progress 10 its first 10 rows lie between y
  // + 14 and y + 24, and at 24 it reaches the middle.
  draw_sprite_part(sprChessHeroPowerCloseDown, 0, {0, 0, width, progress}, x - width / 2, y + half - progress);
}

void HeroPowerImage::draw() {
  constexpr double light = 0.8, mark_below = 28;
  if (hovered) draw_sprite(sprChessLight, 0, x, y, {.xscale = light, .yscale = light});
  if (usable) draw_sprite(sprChessLight, 0, x, y, {.xscale = light, .yscale = light, .blend = colour::lime});
  draw_sprite(sprChessHeroPowerPictures, type, x, y);
  // After the picture, to hide it, and before the frame, to stay beneath it.
  draw_shutter(x, y, close_progress);
  draw_sprite(sprChessHeroPowerFrame, 0, x, y);
  draw_sprite(sprChessPrice, 0, x, y + mark_below);
  draw_chess_number(x, y + mark_below, {double(chess_get_power_cost(type))});
}
