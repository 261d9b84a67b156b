/*
 * A bolt that homes in on its owner in an arc and makes two cards fly out on arrival. Place and
 * height are worked out anew in each step from the start and the owner's present position, so a
 * moving owner is still met. If the owner vanishes, the bolt goes too, without cards.
 */
#include "desire_bolt.h"

#include "assets.h"
#include "cards/card_item.h"
#include "kinds.h"

void throw_cards(const FieldObject& pot) {
  for (int i = 0; i < 2; ++i) throw_card(pot.x, pot.z, pot.height + 32, any_card_in_play());
}

void DesireBolt::create() {
  position_init(y + 20, 0);
  zstart = z;
}

void DesireBolt::step() {
  if (is_paused()) return;
  if (!owner) return remove();
  constexpr double flight = 30, apex = 160;
  if (frames_flown > flight) {
    throw_cards(*owner);
    return remove();
  }
  depth = -z;
  const double share = frames_flown / flight;
  x = xstart + (owner->x - xstart) * share;
  z = zstart + (owner->z - zstart) * share;
  frames_flown += 1;
  // Through both ends, with its top so far above the first one
  const double rise = owner->height + 32 - height_start;
  // The smaller root of rise * m * m - 2 * apex * flight * m + apex * flight * flight = 0, where m
  // is the frame of the top. A rise of 120 gives (4800 - 2400) / 120 = 20, and at frame 30 the
  // height is 160 * (1 - 0.25) = 120 again. A rise of 0 would divide by zero, and one above 160
  // would need the root of a negative number.
  const double middle =
      rise == 0 ? flight / 2 : (apex * flight - std::sqrt(apex * flight * flight * std::max(apex - rise, 0.0))) / rise;
  const double away = (frames_flown - middle) / middle;
  height = height_start + apex * (1 - away * away);
  position_update();
}

void DesireBolt::draw() {
  // Smallest and faintest first, a whole step back, so that the larger copies cover them.
  for (int i = 15; i >= 0; --i) {
    const double back = (i + 1) / 16.0, size = 1 - i / 16.0;
    draw_sprite(sprite_index, 0, x + (xprevious - x) * back, y + (yprevious - y) * back,
                {.xscale = size, .yscale = size, .alpha = size});
  }
  draw_self();
}

const Kind kind::DesireBolt{"DesireBolt", &kind::LevelObject, make<::DesireBolt>, {.sprite = sprDesireBolt}};
