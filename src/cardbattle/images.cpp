/*
 * Gives the images of familiars and heroes their shared movement, lights, numbers and answers to
 * clicks. synchronise copies the piece's values, and step turns them into position, size and
 * depth. step also judges what the player's pointing would mean; the pointer, the lights and
 * pressed all use that judgement. A click can thus start an attack or use a spell or power, which
 * changes the rules' pieces, while the images keep their own numbers until they are told
 * otherwise.
 */
#include "images.h"

#include "animator.h"
#include "assets.h"
#include "legality.h"
#include "portraits.h"

// What the copies of familiars and heroes have in common.

const Kind kind::ChessImage{"ChessImage", nullptr, nullptr};

Instance* chess_image_of(InstanceId piece) {
  Instance* found = nullptr;
  // Without this, an image that has no original could match the empty id.
  if (piece == InstanceId{}) return found;
  world().each<ChessImage>(kind::ChessImage, [&](ChessImage& image) {
    if (image.original.id() == piece) found = &image;
  });
  // A HeroPowerImage isn't a ChessImage, so it needs a search of its own.
  world().each<HeroPowerImage>(kind::HeroPowerImage, [&](HeroPowerImage& image) {
    if (image.original.id() == piece) found = &image;
  });
  return found;
}

void ChessImage::synchronise() {
  if (!original) {
    // The old values stay as they were, so a dying image can still be drawn.
    dead = true;
    return;
  }
  type = original->type;
  side = original->side;
  attack = original->attack;
  base_attack = original->base_attack;
  current_health = original->current_health;
  max_health = original->max_health;
  // Only the home is copied, not the position, so the image glides there by go_home instead of
  // jumping.
  origin_x = original->x;
  origin_z = original->z;
}

bool ChessImage::is_held() const {
  const WeaponChess& battle = weapon_chess();
  return battle.holding == Holding::Piece && battle.held == *this;
}

void ChessImage::go_home(double speed) {
  // At speed 1 three quarters of the way remain after each step: 40 becomes 30, then 22.5. The
  // power makes ten steps at speed 0.1 cover as much as one at speed 1.
  const double left = std::pow(0.75, speed);
  x = origin_x + (x - origin_x) * left;
  z = origin_z + (z - origin_z) * left;
}

// Whoever is about to act swells.
void ChessImage::take_pose(double speed) {
  // At speed 1 it swells to 1.2 in ten steps but shrinks back in two.
  acting_scale =
      is_held() || attacking ? std::min(1.2, acting_scale + 0.02 * speed) : std::max(1.0, acting_scale - 0.1 * speed);
}

// Whether what the player holds may be used on this piece.
void ChessImage::follow_pointing() {
  WeaponChess& battle = weapon_chess();
  hovered = battle.playing && battle.holding != Holding::FamiliarCard && under_mouse();
  cannot_act = !original || !battle.player_may_act() || !allowed(chess_why_not_act(*original));
  // Cleared before the early returns, so that a target from the last step doesn't linger.
  is_target = false;
  if (!original || !battle.held) return;
  if (battle.holding == Holding::Piece) {
    // The cast holds because a Piece is held only through ChessImage::pressed, which hands over
    // itself.
    const auto& fighter = static_cast<const ChessImage&>(*battle.held);
    // Area pieces strike all around them and so have no single target.
    if (!fighter.original || chess_card(fighter.type).shape == RangeShape::Area) return;
    // The reason is kept, so that pressed can show it when the player clicks here in vain.
    unable_advice = chess_why_not_attack(*fighter.original, *original);
  } else if (battle.holding == Holding::SpellCard || battle.holding == Holding::Power) {
    unable_advice = chess_why_not_target(battle.wanted_target(), *original);
  } else {
    return;
  }
  is_target = allowed(unable_advice);
  // An image only raises this flag, so it can't undo what another has found.
  if (is_target && hovered) battle.over_target = true;
}

void ChessImage::step() {
  const double speed = weapon_chess().animation_speed;
  y = z - above_ground;
  take_pose(speed);
  image_xscale = image_yscale = acting_scale * arrival_scale * resting_scale();
  // An acting scale of 1.2 gives a depth of -2. The resting scale is left out, so a smaller
  // familiar at rest still lies at 0.
  depth = -(acting_scale * arrival_scale - 1) * 10;  // who grows comes to the front
  if (arrived) {
    health_bounce.follow(current_health, speed);
    attack_bounce.follow(attack, speed);
    // While scenes play, they move the images, and the pull towards home would work against them.
    if (!weapon_chess().animation_playing) go_home(speed);
  }
  glow_phase = std::fmod(glow_phase + 0.05 * speed, 1);
  follow_pointing();
}

Pointer ChessImage::pointer_on_it() const {
  const bool answers = weapon_chess().holding == Holding::Nothing ? side == own_side && !cannot_act : is_target;
  return answers ? Pointer::Hand : Pointer::Arrow;
}

void ChessImage::pressed(MouseButton button) {
  WeaponChess& battle = weapon_chess();
  if (button != MouseButton::Left || !battle.answers_clicks() || !arrived || !original) return;
  const bool is_familiar = is(kind::FamiliarImage);
  switch (battle.holding) {
    case Holding::Nothing:
      if (side != own_side) return;
      if (!cannot_act) return battle.hold(Holding::Piece, *this);
      // An own piece that can't act tells why; the opponent's pieces stay silent.
      return battle.refuse(chess_why_not_act(*original));
    case Holding::Piece: {
      // A second press on the held piece lets it go, and this must come before it is judged as a
      // target.
      if (is_held()) return battle.put_back();
      auto& fighter = static_cast<ChessImage&>(*battle.held);
      if (!fighter.original || chess_card(fighter.type).shape == RangeShape::Area) return;
      if (!is_target) return battle.show_advice(unable_advice);
      // Once let_go ends the holding, this flag keeps the fighter swollen.
      fighter.attacking = true;
      chess_attack(*fighter.original, *original);
      return battle.let_go();
    }
    case Holding::SpellCard:
    case Holding::Power:
      // Heroes can't be chosen here, and a spell or power that wants a place ignores the pieces.
      if (!is_familiar || battle.wanted_target() == ChessTarget::Place) return;
      if (!is_target) return battle.show_advice(unable_advice);
      return battle.use_on(original->cell);
    default: return;
  }
}

// --- Drawing

void ChessImage::draw_lights() {
  const WeaponChess& battle = weapon_chess();
  auto light = [&](Colour colour, double size = 1, double alpha = 1) {
    draw_sprite(
        sprChessLight, 0, x, y,
        {.xscale = size * image_xscale, .yscale = size * image_yscale, .blend = colour, .alpha = alpha * image_alpha});
  };
  // Orange goes before red, so an enemy familiar that can be struck shows as a target.
  if (is_target && !battle.game_over) light(colour::orange);
  else if (side != own_side && is(kind::FamiliarImage)) light(colour::red);
  if (hovered) light(colour::white);
  // With each round of glow_phase this light grows from 0.9 to 1.2 of its size while fading to
  // nothing.
  if (!cannot_act && side == own_side && arrived && !battle.game_over)
    light(colour::lime, 0.9 * (1 + glow_phase / 3), 1 - glow_phase);
}

void ChessImage::draw_numbers(double down) const {
  constexpr double aside = 27;
  const Look look{.xscale = image_xscale, .yscale = image_yscale, .alpha = image_alpha};
  const double at_y = y + down * image_yscale, left = x - aside * image_xscale, right = x + aside * image_xscale;
  const AttackMode mode = is(kind::FamiliarImage) ? chess_card(type).mode : AttackMode::None;
  // Heroes show only their health, on the right.
  if (is(kind::FamiliarImage)) {
    // The mode's number picks the frame, so the order of AttackMode must match the sprite's
    // frames.
    draw_sprite(sprChessAttack, int(mode), left, at_y, look);
    draw_chess_number(left, at_y,
                      {double(attack), strength_colour(attack, base_attack), fntText12,
                       attack_bounce.size() * image_xscale, image_alpha});
  }
  draw_sprite(sprChessHealth, 0, right, at_y, look);
  draw_chess_number(right, at_y,
                    {double(current_health), strength_colour(current_health, max_health), fntText12,
                     health_bounce.size() * image_xscale, image_alpha});
}
