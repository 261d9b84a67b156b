/*
 * Draws the parts of a card that the bar, the panel and cards on the field have in common, and
 * copies a card's table values into CardData. Pictures differ in size and origin, so
 * place_on_card() first finds a scale and an offset from the middle of the card;
 * draw_card_picture() turns these into screen coordinates and cuts off what lies beyond the edge
 * given.
 */
#include "card_face.h"

#include "assets.h"
#include "card_table.h"
#include "core/card_numbers.h"
#include "core/monster_id.h"

void CardData::take_card_type(double type) {
  picture = card_get_sprite(type);
  original_price = card_get_price(type);
  drive_price = card_get_drive_price(type);
  sound = sound_of_card(type);
}

// The order decides: with monster cards all frames are ordinary, and command goes before prize.
// Whoever passes command for a prize gets the command frame, so the chooser rules prizes out
// first.
CardFrame card_frame(double card, bool command) {
  if (monster_cards()) return CardFrame::Ordinary;
  if (card >= card::Steamer && card <= card::PurpleFlag) return CardFrame::Special;
  if (command) return CardFrame::Command;
  return card > 100 && card != card::RealSmallDispenser ? CardFrame::Prize : CardFrame::Ordinary;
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
  // A guest is known by an origin low in the picture or by a width above 80.
  const bool is_guest = info.yorigin > 0.6 * info.height || info.width > 80;
  if (!is_guest) return {0, 0, 45.0 / 64};
  // Guests stand on the lower edge, as large as the card allows.
  constexpr double floor = 22, width = 46, height = 54;
  // A guest of 92 by 108 gets scale 0.5 and fills 46 by 54; small ones are never enlarged.
  const double scale = std::min({1.0, width / info.width, height / info.height});
  return {(info.xorigin - info.width / 2.0) * scale, floor - (info.height - info.yorigin) * scale, scale};
}

}  // namespace

Worn worn_by(double guest) {
  switch (MonsterId{static_cast<int>(guest)}) {
    case MonsterId::CappedZombie: return {sprCap, -7, -92};
    case MonsterId::HelmetZombie: return {sprHelmet, -7, -92};
    case MonsterId::FlagZombie: return {sprFlag, -18, -44};
    default: return {};
  }
}

void draw_card_picture(Sprite picture, double middle_x, double middle_y, const OnCard& look) {
  const SpriteInfo& info = sprite_info(picture);
  const Place place = place_on_card(picture);
  const double scale = place.scale * look.size;
  const double left = middle_x + place.x * look.size - info.xorigin * scale;
  const double top = middle_y + place.y * look.size - info.yorigin * scale;
  // Counted in pixels of the picture, not of the screen: at scale 45/64, with left at 100 and the
  // cut at 122.5, 32 columns remain.
  const double shown = std::min<double>(info.width, (look.cut - left) / scale);
  if (shown <= 0) return;
  const ShaderScope shader(look.command ? shdrCommandBlock : Shader::None, {});
  draw_sprite_part(picture, 0, {0, 0, shown, double(info.height)}, left, top,
                   {.xscale = scale, .yscale = scale, .alpha = look.alpha});
  // Worn things aren't cut, so they vanish as soon as the picture is.
  if (const Worn worn = worn_by(look.guest); worn.sprite && shown == info.width)
    draw_sprite(worn.sprite, 0, left + (info.xorigin + worn.x) * scale, top + (info.yorigin + worn.y) * scale,
                {.xscale = scale, .yscale = scale, .alpha = look.alpha});
}

// Both on the strip below the picture; closer together where they are long.
void draw_card_prices(double x, double y, const std::string& price, int drive_price) {
  const std::string drive = drive_price > 0 ? std::to_string(drive_price) : "";
  constexpr double edge = 4, room = card_width - 2 * edge, gap = 3;
  // 37 pixels are left for both: widths of 30 and 20 get scale 0.74.
  const double scale = std::min(1.0, (room - gap) / (text_width(price, fntText12) + text_width(drive, fntText12)));
  TextLook look{.font = fntText12, .colour = colour::black, .valign = Align::Middle, .xscale = scale};
  const double line = y + 62;
  draw_text(x + edge, line, price, look);
  look.colour = {200, 0, 0};
  look.align = Align::Right;
  if (!drive.empty()) draw_text(x + card_width - edge, line, drive, look);
}

void draw_card_shade(double x, double y, int layers) {
  for (int i = 0; i < layers; ++i) draw_sprite(sprCardDark, 0, x, y);
}
