#include "card_face.h"

#include "assets.h"
#include "card_table.h"

void CardData::card_type_choose(double type) {
  spr = card_get_sprite(type);
  original_price = card_get_price(type);
  Dprc = card_get_drive_price(type);
  sound = weapon_get_sound(type);
}

CardFrame card_frame(double card, bool command) {
  constexpr double own_small_dispenser = 119;
  if (monster_cards()) return CardFrame::Ordinary;
  if (card >= 131 && card <= 133) return CardFrame::Special;
  if (command) return CardFrame::Command;
  return card > 100 && card != own_small_dispenser ? CardFrame::Prize : CardFrame::Ordinary;
}

namespace {

struct Place {
  double x, y, scale;  // of the origin, from the middle of the card
};

Place place_on_card(Sprite picture) {
  if (picture == sprLilyPad) return {0, -16, 45.0 / 64};
  if (picture == sprTeslaCoil) return {0, 11, 45.0 / 128};
  if (picture == sprStoneFence) return {0, 0, 45.0 / 80};
  const SpriteInfo& info = sprite_info(picture);
  const bool is_guest = info.yorigin > 0.6 * info.height || info.width > 80;
  if (!is_guest) return {0, 0, 45.0 / 64};
  // Guests stand on the price; the big ones are drawn smaller, or they would cover the next card.
  constexpr double floor = 22, width = 46, height = 54;
  const double scale = std::min({9.0 / 16, width / info.width, height / info.height});
  return {(info.xorigin - info.width / 2.0) * scale, floor - (info.height - info.yorigin) * scale, scale};
}

}  // namespace

Worn worn_by(double guest) {
  if (guest == 2) return {sprCap, -7, -92};
  if (guest == 3) return {sprHelmet, -7, -92};
  if (guest == 4) return {sprFlag, -18, -44};
  return {};
}

void draw_card_picture(Sprite picture, double middle_x, double middle_y, const OnCard& look) {
  const SpriteInfo& info = sprite_info(picture);
  const Place place = place_on_card(picture);
  const double scale = place.scale * look.size;
  const double left = middle_x + place.x * look.size - info.xorigin * scale;
  const double top = middle_y + place.y * look.size - info.yorigin * scale;
  const double shown = std::min<double>(info.width, (look.cut - left) / scale);
  if (shown <= 0) return;
  const ShaderScope shader(look.command ? shdrCommandBlock : Shader::None, {});
  draw_sprite_part(picture, 0, {0, 0, shown, double(info.height)}, left, top,
                   {.xscale = scale, .yscale = scale, .alpha = look.alpha});
  if (const Worn worn = worn_by(look.guest); worn.sprite && shown == info.width)
    draw_sprite(worn.sprite, 0, left + (info.xorigin + worn.x) * scale, top + (info.yorigin + worn.y) * scale,
                {.xscale = scale, .yscale = scale, .alpha = look.alpha});
}

void draw_card_prices(double x, double y, const std::string& price, int drive_price) {
  const double line = y + 55;
  draw_text(x + 1, line, price, {.font = fntText12, .colour = colour::black});
  if (drive_price > 0)
    draw_text(x + 47, line, std::to_string(drive_price),
              {.font = fntText12, .colour = colour::red, .align = Align::Right});
}

void draw_card_shade(double x, double y, int layers) {
  for (int i = 0; i < layers; ++i) draw_sprite(sprCardDark, 0, x, y);
}
