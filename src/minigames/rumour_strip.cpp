/*
 * Shows the player's cards as a row of small instances that take their look from the crusher's
 * card of the same type. Each step decides whether a card is clickable, and the pointer, the label
 * and the drawing go by that. A press on the face goes to RumourCrusher::choose, one on the glass
 * opens the search in the details picture.
 */
#include "assets.h"
#include "cards/label.h"
#include "rumour_crusher.h"
#include "rumour_details.h"
#include "runtime/canvas.h"
#include "runtime/numbers.h"
#include "runtime/world.h"

// The cards that the player has, small, in a row above the table. Here they are chosen and, under their magnifying
// glass, searched.

namespace {

constexpr double width = 48, height = 72;
// The glass reaches from 76 to 100 below the card's top, clear of the face, which ends at 72.
constexpr double glass_x = 24, glass_y = 88, glass_radius = 12;

class RumourCard : public Instance {
 public:
  int type = 0;   // the card
  int order = 0;  // its place in the row
  bool clickable = false;

  FIELDS(Instance, type, order, clickable)

  void create() override {
    // The count includes this card, so the first one gets place 0.
    order = world().count(kind::RumourCard) - 1;
    x = -400;
  }
  void step() override;
  void pressed_anywhere(MouseButton button) override;
  void draw() override;
  Pointer pointer_on_it() const override { return clickable ? Pointer::Hand : Pointer::Arrow; }

 private:
  int state() const { return rumour_crusher().cards[type].state; }
  // A details number of 0 means there is nothing to search in this state.
  bool searchable() const { return rumour_crusher().researchable && rumour_card_get_details(type, state()); }
  bool under_pointer() const {
    // The far edges are excluded, so neighbours 48 apart never share a point once at rest.
    return mouse_x() >= x && mouse_x() < x + width && mouse_y() >= y && mouse_y() < y + height;
  }
  // A new one slides in behind the others.
  bool covered() const {
    return world().any<RumourCard>(
        kind::RumourCard, [this](const RumourCard& other) { return other.order < order && other.under_pointer(); });
  }
};

void RumourCard::step() {
  const RumourCrusher& game = rumour_crusher();
  // Worked out before the return below, so that a pause makes the card unclickable too.
  clickable = game.running && !game.pausing && !game.researching && !game.chosen(type) &&
              game.chosen_right == RumourCrusher::none;
  if (game.pausing) return;
  sprite_index = rumour_card_face(type);
  image_index = rumour_card_get_image(type, state());
  image_speed = 0;
  image_xscale = image_yscale = width / card_upright_width;
  depth = -821 + order;
  // Half the remaining way in each step: towards place 2, at 96, it goes from -400 to -152, -28
  // and 34.
  x += (width * order - x) / 2;
  if (clickable && under_pointer())
    show_label({.x = x + width / 2,
                .y = y + height,
                .top = y,
                .name = rumour_card_get_name(type, state()),
                .text = rumour_card_get_tooltip(type, state())});
}

void RumourCard::pressed_anywhere(MouseButton button) {
  RumourCrusher& game = rumour_crusher();
  if (button != MouseButton::Left || !game.running || game.pausing) return;
  const bool on_glass = point_distance(mouse_x(), mouse_y(), x + glass_x, y + glass_y) < glass_radius;
  // A chosen card is not clickable, yet a press must still reach choose, which can take it back.
  if (under_pointer() && !covered() && (clickable || game.chosen(type))) game.choose(type);
  else if (on_glass && clickable && searchable())
    rumour_crusher_details().start_research(rumour_card_get_details(type, state()));
}

void RumourCard::draw() {
  draw_self();
  if (!clickable)
    draw_sprite(sprite_index, image_index, x, y,
                {.xscale = image_xscale, .yscale = image_yscale, .blend = colour::black, .alpha = 0.5});
  if (searchable())
    draw_sprite(sprRumourCardDetailsButton, 0, x + glass_x, y + glass_y,
                {.blend = clickable ? colour::white : Colour(64, 64, 64)});
}

}  // namespace

const Kind kind::RumourCard{"RumourCard", nullptr, make<::RumourCard>};
