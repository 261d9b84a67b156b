/*
 * Draws a machine and the marks that lie over it. `pre_draw` puts down the shadow, the glow and
 * the chips of new damage; `draw` then settles the white flash, lets the fence draw its back, has
 * `compose` lay out the parts and ends with the marks. The parts go through one shared routine
 * that repeats their picture for the flashes, so a kind's `compose` gives only pictures and
 * offsets. The strengths of those flashes are read from the machine's own fields.
 */
#include "machine_painter.h"

#include "assets.h"
#include "core/layers.h"
#include "runtime/numbers.h"
#include "runtime/random.h"

template <typename Draw>
void MachinePainter::passes(const PartLook& look, Draw draw) {
  const double alpha = machine_.image_alpha * look.alpha, charm = machine_.magenta_alpha;
  // The machine's charm needs the shader slot. A part with a shader of its own gets it below as a
  // fuchsia flash at half strength instead: a charm of 0.6 gives 0.3.
  const Shader own = shape_only ? Shader::None : machine_.command ? shdrCommandBlock : look.shader;
  if (alpha > 0) {
    const bool glows = own == Shader::None && charm > 0 && !shape_only;
    const ShaderScope scope(glows ? shdrEnemy : own, {0, 0, 0, charm});
    draw(alpha);
  }
  if (shape_only) return;
  auto flash = [&](double strength, Colour colour) {
    if (strength <= 0) return;
    const ShaderScope plain(shdrPureColor, {double(colour.red), double(colour.green), double(colour.blue)});
    draw(strength);
  };
  flash((machine_.image_alpha * machine_.white_alpha + look.white) * look.alpha, colour::white);
  if (own != Shader::None) flash(charm / 2 * look.alpha, colour::fuchsia);
  flash(machine_.curtain_alpha, colour::black);
}

void MachinePainter::part(Sprite sprite, double frame, double dx, double dy, const PartLook& look) {
  const double sx = machine_.image_xscale, sy = machine_.image_yscale, angle = machine_.image_angle;
  const double c = look.turned ? std::cos(angle * degrees) : 1, s = look.turned ? std::sin(angle * degrees) : 0;
  // With scales of 1 and an angle of 90, an offset of (10, 0) becomes (0, -10), straight up, since
  // y grows downwards.
  const double x = x_ + sx * dx * c + sy * dy * s, y = y_ + sy * dy * c - sx * dx * s;
  passes(look, [&](double alpha) {
    draw_sprite(
        sprite, frame, x, y,
        {sx * look.xscale, sy * look.yscale, angle + look.angle, color_mix(machine_.image_blend, look.blend), alpha});
  });
}

void MachinePainter::cut(Sprite sprite, double frame, const Box& part, double dx, double dy, const PartLook& look) {
  const double sx = machine_.image_xscale, sy = machine_.image_yscale;
  passes(look, [&](double alpha) {
    draw_sprite_part(sprite, frame, part, x_ + dx * sx, y_ + dy * sy,
                     {sx, sy, look.angle, machine_.image_blend, alpha});
  });
}

void Machine::compose(MachinePainter& paint) const { paint.part(sprite_index, image_index); }

void Machine::pre_draw() {
  shadow.draw();
  if (const GlowRow& glow = row_of_kind().glow; glow.size && lit())
    draw_light(x, y, glow.size, glow.size, glow.colour, glow.strength);
  // Less than a whole chip waits for more damage. Beyond that the store is emptied, whatever was
  // thrown: 2.6 gives two chips and 130 gives 64.
  if (cracks_ < 1) return;
  machine_crack(*this, static_cast<int>(std::min(cracks_, 64.0)));
  cracks_ = 0;
}

void Machine::draw() {
  white_alpha = choosing_white_alpha + own_white_alpha;
  choosing_white_alpha = 0;  // whoever points at it renews it in every frame
  // The flash is summed and reset before this exit, so it can't pile up while nothing is drawn.
  if (!canvas::enabled()) return;
  if (protector) protector->draw_behind_guarded();
  if (image_alpha > 0) {
    MachinePainter paint(*this);
    compose(paint);
  }
  draw_marks();
}

void Machine::draw_marks() {
  if (unable && !cursed) {
    // Only one mark fits, so the first status in this order wins: a machine both asleep and frozen
    // shows sleep.
    const Sprite mark = sleeping  ? sprSleeping
                        : shorted ? sprShortCircuit
                        : watered ? sprWatered
                        : resting ? sprNightUse
                        : frozen  ? sprFrozen
                                  : no_sprite;
    if (mark) draw_sprite(mark, 0, x, y);
    if (mark == sprShortCircuit) burst_sparks();
  }
  double dx = 0, dy = 0;
  for (int copy = 0; copy < 2 && withered >= 1; ++copy) {
    const double shake = pausing ? 0 : copy ? 4 : 2;
    // The offsets add up, so the second copy can be about 6 pixels off, 2 and then 4.
    dx += random_looks().real(-shake, shake + 0.001), dy += random_looks().real(-shake, shake + 0.001);
    draw_sprite(sprWithered, 0, x + dx, y + dy, {.xscale = image_xscale, .yscale = image_yscale, .alpha = 0.45});
  }
  if (iced > 1 && height >= 0) draw_sprite(sprFreeze, 0, x, y + 40, {image_xscale, image_yscale, image_angle});
}
