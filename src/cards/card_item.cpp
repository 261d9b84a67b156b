/*
 * Handles a card lying on the field, from being thrown to being placed or fading away. It reads
 * its data from the card table in each step, so type may be set after creation. A press puts it in
 * the hand with itself as the source, and it stays on the field, shaded, until it is placed.
 */
#include "card_item.h"

#include "assets.h"
#include "card.h"
#include "combat/factories.h"
#include "combat/random_pick.h"
#include "core/card_numbers.h"
#include "core/countdown.h"
#include "hud.h"
#include "level/effects/blindness.h"
#include "level/level_main.h"
#include "runtime/sound.h"

const Kind kind::CardItem{"CardItem", &kind::Item, make<::CardItem>, {.sprite = sprCardItem, .depth = -720}};

void throw_card(double x, double z, double height, double card) {
  static_cast<CardItem&>(item_create(x, z, height, "CardItem")).type = card;
}

double any_card_in_play() {
  const auto* card = random_pick<Card>(kind::Card, [](const Card&) { return true; });
  return card ? card->type : card::DesirePot;
}

void CardItem::create() {
  Item::create();
  image_speed = 0;
  // Shown until the first step reads the type.
  picture = sprCardUnknown;
}

bool CardItem::is_held() const {
  const Picking* hand = picking();
  return hand && hand->card_source == *this;
}

void CardItem::step() {
  Item::step();
  const LevelMain* level = level_main();
  // Set before the return below, so that it is also right during a pause.
  clickable = level && !level->victory && !level->pausing;
  if (pausing) return;
  take_card_type(type);
  const CardFrame frame = card_frame(type);
  if (frame == CardFrame::Special) return remove();  // these can't be had for nothing
  image_index = static_cast<int>(frame);
  if (from_sky && height > 0) {
    height -= 1.5;
    position_update(-32);
  }
  if (height <= 0 && !is_held()) grow_old();
}

// With 300 and 210 at the start, blinking begins at the 210th call, changes every 15 and ends with
// removal at the 299th.
void CardItem::grow_old() {
  if (--duration <= 1) return remove();
  if (--twinkle > 0) return;
  twinkle = 15;
  twinkling = !twinkling;
}

void CardItem::pressed(MouseButton button) {
  const Picking* hand = picking();
  if (button != MouseButton::Left || is_pausing() || !clickable || global::TimeStopping || !hand) return;
  // A hand that already holds something keeps it.
  if (hand->type != Picking::Nothing || hand->frame_lock) return;
  picking_set(type, 0, this);
  sound_play(sndPick);
}

void CardItem::draw() {
  constexpr double third = 1.0 / 3;
  draw_sprite(sprCardItem, image_index, x, y, {.xscale = third, .yscale = third});
  draw_card_picture(is_blinded() ? sprCardUnknown : picture, x, y);
  const bool dark = (is_held() || twinkling) && !frames_are_hidden();
  if (dark && !level_main()->choosing) draw_card_shade(x - card_width / 2, y - card_height / 2, 1);
}
