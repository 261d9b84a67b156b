/*
 * Shows a familiar on the battlefield, from its arrival to its breaking apart. The shared step of
 * ChessImage places and scales it first; then its abilities advance once it has arrived, and a
 * dead one shakes until its timer runs out. synchronise sets the state that drawing reads, so the
 * picture may lag behind the rules while scenes play. Sounds are tied to moments that pass once,
 * such as the arrival or the shield's first appearance.
 */
#include "assets.h"
#include "core/particle_types.h"
#include "effects.h"
#include "images.h"
#include "portraits.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "weapon_chess.h"

const Kind kind::FamiliarImage{"FamiliarImage", &kind::ChessImage, make<::FamiliarImage>, {.shape = sprChessFrame}};

// The place in the hand gives the starting x: order 0 stands at 72, order 1 at 120. From there the
// image can travel to the origin that synchronise takes from the familiar.
FamiliarImage& familiar_image_create(Familiar& familiar, int order) {
  constexpr double first = 72, between = 48, height = 36;
  auto& image = world().create<FamiliarImage>(kind::FamiliarImage, first + between * order, height);
  // This must come before synchronise, which marks an image without an original as dead.
  image.original = &familiar;
  image.synchronise();
  image.z = height;
  return image;
}

void FamiliarImage::synchronise() {
  ChessImage::synchronise();
  // When the familiar is gone, the last known shield, stealth and moon stay for the remaining
  // drawings.
  if (!original) return;
  const auto& familiar = static_cast<const Familiar&>(*original);
  mirror_shield = familiar.mirror_shield;
  stealth = familiar.stealth;
  moon_phase = familiar.moon_phase;
}

void FamiliarImage::arrive() {
  if (arrived) return;
  arrived = true;
  arrival_scale = 1;
  // The bounces start from the present numbers, so that arriving doesn't count as a change.
  attack_bounce.shown = attack, health_bounce.shown = current_health;
  if (stealth) sound_play(sndChessStealthOn);
  if (!card().pounce) return;
  sound_play(sndChessPounce);
  pounce_light_alpha = 1;
}

// A guard's shield drops behind it a little later.
void FamiliarImage::show_abilities(double speed) {
  mirror_light = std::fmod(mirror_light + speed / 20, 2 * std::numbers::pi);
  stealth_angle = std::fmod(stealth_angle + speed, 360);
  // This light fades in fifteen steps whatever the animation speed, unlike the rest here.
  pounce_light_alpha = std::max(0.0, pounce_light_alpha - 1.0 / 15);
  if (!card().taunt || taunt_scale >= 1) return;
  const double before = taunt_scale;
  // The scale starts at -12, so at speed 1 the shield waits about twenty steps before it shows. A
  // scale below zero is that delay still running.
  taunt_scale = std::min(1.0, taunt_scale + 0.6 * speed);
  // Only the step that crosses zero gets past this, so the sounds play once.
  if (before > 0 || taunt_scale <= 0) return;
  sound_play(sndChessTauntShieldUp);
  sound_play(sndChessTauntShout);
}

void FamiliarImage::step() {
  ChessImage::step();
  if (arrived) show_abilities(weapon_chess().animation_speed);
  // This follows the shared step because that one sets y anew, which would undo the shaking.
  if (dead) break_up();
}

// Asked anew by each press: a finger brings the mouse along with it.
bool FamiliarImage::blast_pointed_at() const {
  const bool area = is_held() && original && card().shape == RangeShape::Area;
  return area && !under_mouse() && point_distance(x, y, mouse_x(), mouse_y()) < chess_blast_radius(*original);
}

void FamiliarImage::break_up() {
  // This runs at each step of the shaking and for each dying familiar, so a sound still playing
  // isn't started again.
  if (!sound_is_playing(sndChessFamiliarDestroy)) sound_play(sndChessFamiliarDestroy);
  x = origin_x + random_looks().real(-3, 3);
  y = origin_z - above_ground + random_looks().real(-3, 3);
  // With dead_timer at 15, fourteen calls only shake; the fifteenth scatters the pieces and
  // removes the image.
  if (--dead_timer > 0) return;
  if (card().taunt) sound_play(sndChessTauntShieldBreak);
  for (int i = 0; i < 10 * global::ParticleModifier; ++i) {
    const double direction = random_looks().real(0, 360);
    chess_particle_create(x, y, depth, ChessParticleKind::Dust, 0.5, direction, random_looks().real(0, 3));
    chess_particle_create(x, y, depth, ChessParticleKind::Crack, 2, direction, random_looks().real(0, 6));
  }
  remove();
}

// --- Drawing

void FamiliarImage::draw_blast_circle() const {
  constexpr double rim = 10;
  // The circle turns lime when a click would find the blast within reach of the mouse, but not
  // over the bomb itself.
  const Colour colour = blast_pointed_at() ? colour::lime : colour::orange;
  const double radius = chess_blast_radius(*original);
  draw_circle(x, y, radius, {.colour = colour, .alpha = 0.3});
  draw_circle(x, y, radius - rim / 2, {.colour = colour, .outline = rim});
}

void FamiliarImage::draw_overlay() const {
  if (mirror_shield) draw_mirror(x, y, image_xscale, mirror_light);
  if (!stealth) return;
  const Look look{
      .xscale = on_board * image_xscale, .yscale = on_board * image_yscale, .angle = stealth_angle, .alpha = 0.9};
  draw_sprite(sprChessStealth, 0, x, y, look);
  draw_sprite(sprChessStealthSmoke, 0, x, y, look);
}

void FamiliarImage::draw_effect_marks() const {
  constexpr double below = 32, above = 28;
  constexpr Colour moonlight{203, 182, 237};
  const Look look{.xscale = image_xscale, .yscale = image_yscale};
  if (card().income) {
    const double light = income_light_scale * image_xscale, at_y = y + below * image_yscale;
    if (light > 0)
      draw_sprite(sprLight, 0, x, at_y, {.xscale = 4 * light, .yscale = 4 * light, .blend = colour::yellow});
    draw_sprite(sprChessTrigger, 0, x, at_y, look);
  }
  if (card().full_moon_income) {
    const double at_y = y - above * image_yscale;
    draw_sprite(sprChessMoonPhase, std::min(full_moon, moon_phase), x, at_y, look);
    // The full moon is drawn again in one flat colour over the current phase, as strong as
    // moon_alpha. The scope ends with this block, so nothing drawn later is tinted.
    const ShaderScope flat(shdrPureColor, {double(moonlight.red), double(moonlight.green), double(moonlight.blue)});
    draw_sprite(sprChessMoonPhase, full_moon, x, at_y,
                {.xscale = image_xscale, .yscale = image_yscale, .alpha = moon_alpha});
  }
}

void FamiliarImage::draw() {
  // The order of drawing is the order of layers: circle, shield and lights lie behind the
  // portrait, frame and numbers in front of it. draw_blast_circle relies on this check for its
  // original.
  if (is_held() && original && card().shape == RangeShape::Area) draw_blast_circle();
  const double frame = on_board * image_xscale;
  if (card().taunt && taunt_scale > 0)
    draw_sprite(sprChessTaunt, 0, x, y, {.xscale = frame * taunt_scale, .yscale = frame * taunt_scale});
  draw_lights();
  if (pounce_light_alpha > 0)
    draw_sprite(sprChessLight, 0, x, y,
                {.xscale = image_xscale, .yscale = image_yscale, .blend = colour::lime, .alpha = pounce_light_alpha});
  draw_card_portrait(type, x, y, frame, side == own_side ? 1 : -1);
  if (arrived) draw_overlay();
  draw_sprite(sprChessFrameLarge, 0, x, y, {.xscale = frame, .yscale = frame});
  draw_numbers(27);
  if (arrived) draw_effect_marks();
}
