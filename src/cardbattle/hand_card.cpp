/*
 * Shows one place of the player's hand and turns presses on it into holding or putting back a
 * card. Each step takes type, price and load time from the battle, but only while the player's
 * turn is displayed. Whether it can be clicked is judged at each step, and pressed relies on that
 * result.
 */
#include "hand_card.h"

#include "assets.h"
#include "portraits.h"
#include "runtime/sound.h"
#include "weapon_chess.h"

const Kind kind::ChessCard{
    "ChessCard", nullptr, make<::ChessCard>, {.sprite = sprChessCard, .depth = chess_depth::hand}};

static constexpr double width = 48, height = 72;

ChessCard& chess_card_create(int order) {
  auto& card = world().create<ChessCard>(kind::ChessCard, width * (order + 1), 0, chess_depth::hand);
  card.order = order;
  // refresh fills in type, which the choice of the face below depends on.
  card.refresh();
  card.image_index = chess_card(card.type).face;
  // The frame is a card's face, not an animation, so it must stand still.
  card.image_speed = 0;
  return card;
}

void ChessCard::refresh() {
  type = weapon_chess().hands[own_side][order];
  // Reductions can bring the charge below zero; the card then shows 0.
  price = std::max(0, chess_card_charge(own_side, order));
  load_time = chess_card_load_left(own_side, order);
}

void ChessCard::step() {
  const bool players_turn = weapon_chess().display_current_side == own_side;
  if (players_turn) refresh();
  clickable = weapon_chess().player_may_act() && chess_card_playable(own_side, order);
}

void ChessCard::pressed(MouseButton button) {
  WeaponChess& battle = weapon_chess();
  if (button != MouseButton::Left || !battle.playing) return;
  // This comes before the look at what is held, so an unplayable card buzzes even then.
  if (!clickable) {
    sound_play(sndBuzzer);
    return;
  }
  const bool spell = chess_card(type).kind == ChessCardKind::Spell;
  // While a card is held, pressing a playable one puts the held card back instead of swapping
  // them. With a piece or a power held, nothing happens.
  if (battle.holding == Holding::Nothing) battle.hold(spell ? Holding::SpellCard : Holding::FamiliarCard, *this);
  else if (battle.holding == Holding::FamiliarCard || battle.holding == Holding::SpellCard) battle.put_back();
}

// Its numbers stand in its four corners: price and hourglass above, sword and heart below.
void ChessCard::draw() {
  constexpr double upper = 1, lower = 57, margin = 2;
  const ChessCardRow& card = chess_card(type);
  draw_self();
  draw_card_portrait(type, x + width / 2, y + height / 2, in_hand);
  const bool familiar = card.kind == ChessCardKind::Familiar;
  if (familiar)
    draw_sprite(sprChessFrameLarge, 0, x + width / 2, y + height / 2, {.xscale = in_hand, .yscale = in_hand});
  const WeaponChess& battle = weapon_chess();
  // Darkness depends on load time and displayed energy alone, so a bright card may still refuse a
  // click, for instance when the player may not act.
  const bool ready = load_time == 0 && battle.display_energy[own_side] >= price;
  if (!ready) draw_sprite(sprCardDark, 0, x, y);
  auto corner = [&](double number, bool right, double down, Colour colour) {
    draw_text(x + (right ? width - margin : margin), y + down, std::to_string(int(number)),
              {.font = fntText12, .colour = colour, .align = right ? Align::Right : Align::Left, .outline = 1});
  };
  // The colour compares the present price with the card's usual one, both kept from going below
  // zero.
  corner(price, false, upper, price_colour(price, std::max(0, chess_get_price(type))));
  corner(load_time, true, upper, load_time ? colour::red : colour::lime);
  // Spells leave the lower corners empty.
  if (familiar) corner(card.attack, false, lower, colour::white), corner(card.health, true, lower, colour::white);
  if (battle.held == *this) draw_rectangle({x, y, x + width, y + height}, {.colour = colour::lime, .outline = 2});
}
