/*
 * Draws a bow frame by frame while somebody is ahead, looses an arrow once it is full and lets the
 * string run back before drawing again. act() picks the row for this archer and level and drives
 * `bow_warp`, which is both the progress towards the shot and the shape that draw_limb() and
 * draw_bow() show. loose() sets `shooting`, which stops the drawing and hides the arrow until
 * act() has brought `bow_warp` down to 0.
 */
#include "bow.h"

#include "aim.h"
#include "combat/bullet.h"
#include "projectiles/kinds.h"
#include "runtime/numbers.h"

// Each frame adds only a part of what is left: at a pull of 15 and a modifier of 1 it takes 101
// frames to get here, at a pull of 5 only 31.
static constexpr double drawn = 9.99;  // the bow only comes near 10

// Sort 0 is the row itself, sort 1 is others[0] and so on, so a sort must not exceed the size of
// `others` unless that is empty.
const BowRow& Bow::bow_of(const Humanoid& archer) const {
  const BowRow* bow = archer.sort && !row.others.empty() ? &row.others[static_cast<size_t>(archer.sort - 1)] : &row;
  if (bow->elsewhere.empty()) return *bow;
  const Situation now = situation();
  const BowRow* found = bow;
  for (const auto& [levels, other] : bow->elsewhere)
    if (levels.hold(now)) found = &other;
  return *found;
}

void Bow::act(Humanoid& archer) {
  if (archer.mode == Enemy::OnShow || archer.unable || archer.dead) return archer.position_set_speed(0, 0, 0);
  const BowRow& bow = bow_of(archer);
  archer.attack_target = target_ahead(archer, bow.furthest);
  archer.mode = archer.attack_target ? Enemy::Attacking : Enemy::Walking;
  if (archer.mode == Enemy::Attacking) {
    if (bow.stands) archer.position_set_speed(0, 0, 0);
    if (!shooting) bow_warp += (10 - bow_warp) / bow.pull * archer.damage_modifier;
    if (bow_warp >= drawn) loose(archer, bow);
  } else {
    bow_warp -= bow_warp / 2 * archer.speed_modifier;
  }
  if (!shooting) return;
  const double haste = std::max(bow.nervous - archer.hp, 0.0) / 100;
  // Runs in the frame of the shot, too, so a slack of 1 takes 9.99 below `drawn` at once and to 0
  // in 10 frames. With `nervous` 500 and 300 health left, haste adds 2 a frame. The clamp makes
  // the test for exactly 0 below work.
  bow_warp = std::max(bow_warp - (bow.slack + haste) * archer.speed_modifier, 0.0);
  if (bow_warp == 0) shooting = false;
}

void Bow::loose(Humanoid& archer, const BowRow& bow) {
  const ArrowRow& arrow = archer.hp < bow.nervous && bow.last_arrows.damage ? bow.last_arrows : bow.arrow;
  Bullet& shot = archer.shoot(arrow.kind ? *arrow.kind : kind::Arrow, arrow.damage, bow.speed);
  shot.fire_type = arrow.fire_type;
  shooting = true;
}

bool Bow::draw_limb(const Humanoid& archer, const Limb& limb, const LimbPlace& place) const {
  if (limb.sprite == sprBowTexture) {
    draw_bow(archer, place);
  } else if (limb.sprite == sprArrow) {
    // The arrow has left the string: the limb counts as dealt with, though nothing is drawn.
    if (shooting) return true;
    const Point nock = beside(place, archer.image_xscale, archer.image_yscale, bow_warp, 0);
    draw_sprite(limb.sprite, limb.frame, nock.x, nock.y,
                {-archer.image_xscale, archer.image_yscale, place.turn, archer.image_blend, archer.image_alpha});
  } else {
    return false;
  }
  return true;
}

// A half circle of wood that bends further the more it is drawn, and the string from tip to tip.
void Bow::draw_bow(const Humanoid& archer, const LimbPlace& hand) const {
  constexpr int pairs = 37;
  auto at = [&](double radius, double angle) {
    return beside(hand, archer.image_xscale, archer.image_yscale, bow_warp / 10 + along_x(radius, angle),
                  bow_warp / 10 + along_y(radius, angle));
  };
  std::array<Vertex, 2 * pairs> wood;
  Point tips[2];
  for (int i = 0; i < pairs; ++i) {
    // The 37 pairs stand 5 degrees apart, from -90 to -270. `bulge` is 0 at both tips and 1 in the
    // middle, so the slack wood is 3.2 thick at the tips and 5 in the middle.
    const double bulge = std::sin(5 * i * degrees), angle = -90 - 5 * i, v = 1 - i / (pairs - 1.0);
    const double bend = (1 - bow_warp * bulge / 1000) * (1 + bow_warp / 1000);
    const Point outer = at((24 - 8 * bulge) * (0.8 + 0.2 * bulge) / bend, angle);
    const Point inner = at((16 - 5 * bulge) / bend, angle);
    wood[static_cast<size_t>(2 * i)] = {outer.x, outer.y, 0, v, archer.image_blend, archer.image_alpha};
    wood[static_cast<size_t>(2 * i + 1)] = {inner.x, inner.y, 1, v, archer.image_blend, archer.image_alpha};
    if (i == 0 || i == pairs - 1) tips[i ? 1 : 0] = inner;
  }
  draw_strip(sprBowTexture, 0, wood);
  const Point nock = at(bow_warp, 0);
  for (const Point& tip : tips) draw_line(tip.x, tip.y, nock.x, nock.y, {.alpha = archer.image_alpha});
}
