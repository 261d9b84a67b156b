/*
 * Lets a bowman draw, loose and draw again at whoever stands ahead, and bends the bow on screen to
 * match. While it can fight, act() picks the target afresh each time and hands over to pull() or
 * loose(). bow_warp carries the state between them and into the drawing; `shooting` bars both a
 * new pull and the arrow in the hand until the string is back at 0.
 */
#include "archer.h"

#include "combat/factories.h"
#include "projectiles/kinds.h"
#include "runtime/numbers.h"
#include "runtime/world.h"

// pull() takes a fixed part of what is left and so never gets to 10 itself: with a pull of 15 and
// a damageModifier of 1, about 100 frames lead from 0 to 9.99.
static constexpr double drawn = 9.99, breast = 53;  // the bow only comes near 10

const Kind& Archer::arrow() const {
  return kind::Arrow;
}

Combatant* target_ahead(const Enemy& shooter) {
  constexpr double in_field = 940, step = 66;
  Combatant* target = nullptr;
  if (shooter.x > in_field) return target;
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    // A positive facing() looks to the left, so ahead means a smaller x.
    const bool ahead = shooter.facing() > 0 ? other.x < shooter.x : other.x > shooter.x;
    if (ahead && other.row == shooter.row && other.party != shooter.party && !other.invisible && !other.dead &&
        other.Theight <= shooter.Theight + step && other.Theight + other.body_height() >= breast)
      target = &other;
  });
  return target;
}

void Archer::act() {
  if (mode == 0 || unable || dead) {
    position_set_speed(0, 0, 0);
    return;
  }
  atkobj = target_ahead(*this);
  mode = atkobj ? 2 : 1;
  if (mode == 2) {
    position_set_speed(0, 0, 0);
    if (!shooting) pull();
    if (bow_warp >= drawn) loose();
  } else {
    bow_warp -= bow_warp / 2 * speedModifier;
  }
  if (!shooting) return;
  // Runs in the frame of the shot too. At slack 1 and speedModifier 1 the bow is below `drawn`
  // before the next test, and back at 0 after ten frames.
  bow_warp = std::max(bow_warp - slack() * speedModifier, 0.0);
  if (bow_warp == 0) shooting = false;
}

void Archer::loose() {
  prepare(shoot(arrow(), 100, bow().speed, breast));
  shooting = true;
}

void Archer::swing_arms() {
  if (mode == 0 || mode == 1) Humanoid::swing_arms();
}

void Archer::draw_own_limb(const Limb& limb, const LimbPlace& place) const {
  if (limb.sprite == sprBowTexture) {
    draw_bow(place);
  } else if (limb.sprite == sprArrow && !shooting) {
    const Point nock = beside(place, image_xscale, image_yscale, bow_warp, 0);
    draw_sprite(limb.sprite, limb.frame, nock.x, nock.y,
                {-image_xscale, image_yscale, place.turn, image_blend, image_alpha});
  }
}

// A half circle of wood that bends further the more it is drawn, and the string from tip to tip.
void Archer::draw_bow(const LimbPlace& hand) const {
  constexpr int pairs = 37;
  auto at = [&](double radius, double angle) {
    return beside(hand, image_xscale, image_yscale, bow_warp / 10 + along_x(radius, angle),
                  bow_warp / 10 + along_y(radius, angle));
  };
  std::array<Vertex, 2 * pairs> wood;
  Point tips[2];
  for (int i = 0; i < pairs; ++i) {
    const double bulge = std::sin(5 * i * degrees), angle = -90 - 5 * i, v = 1 - i / (pairs - 1.0);
    // Both edges are divided by this. Fully drawn, the tips get 1.01 and come in from 16 to about
    // 15.8, while the middle, with a bulge of 1, hardly moves.
    const double bend = (1 - bow_warp * bulge / 1000) * (1 + bow_warp / 1000);
    const Point outer = at((24 - 8 * bulge) * (0.8 + 0.2 * bulge) / bend, angle);
    const Point inner = at((16 - 5 * bulge) / bend, angle);
    wood[static_cast<size_t>(2 * i)] = {outer.x, outer.y, 0, v, image_blend, image_alpha};
    wood[static_cast<size_t>(2 * i + 1)] = {inner.x, inner.y, 1, v, image_blend, image_alpha};
    if (i == 0 || i == pairs - 1) tips[i ? 1 : 0] = inner;
  }
  draw_strip(sprBowTexture, 0, wood);
  const Point nock = at(bow_warp, 0);
  for (const Point& tip : tips) draw_line(tip.x, tip.y, nock.x, nock.y, {.alpha = image_alpha});
}
