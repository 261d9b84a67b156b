/*
 * Wraps a machine in rows of cloth, follows it and puts it out of action once the rows reach its
 * height. step() copies the machine's place and sprite and winds on; begin_step() compares the
 * rows done with that sprite and sets `cursed`; destroy() hands the machine back. For the picture,
 * the strips go on one surface and everything but the machine's shape on another, and the second
 * is subtracted from the first, so that cloth shows only on the machine.
 */
#include "combat/bursts.h"
#include "combat/machine_painter.h"
#include "combat/sound_sets.h"
#include "combat/stationary_enemy.h"
#include "machinery/kinds.h"
#include "runtime/canvas.h"
#include "runtime/numbers.h"

// Winds itself round a machine from the ground up. Once it covers that, the machine can neither act nor be seen or hurt
// until somebody shoots or burns the bandages.
class Bound : public StationaryEnemy {
 public:
  Ref<Machine> wrapped;
  double winding_length = 0, winding_height = 0;  // of the row that it winds; rows that are done
  double oblique_length = 0;                      // of two more strips across
  FIELDS(StationaryEnemy, wrapped, winding_length, winding_height, oblique_length)

  void create() override {
    StationaryEnemy::create();
    hp = max_hp = 200;
    material = Material::Soft;
    image_speed = 0;
    shadow.off = true;
    sound_play(sndPulse, {.priority = 10});
  }

  void begin_step() override {
    StationaryEnemy::begin_step();
    // At 12 pixels a row, a sprite 100 tall is covered by nine rows (108) but not by eight (96).
    // The ninth is done in the 55th step of winding.
    if (!wrapped || winding_height * row_height < sprite_height(wrapped->sprite_index)) return;
    wrapped->cursed = true;
    shadow.off = false;
  }

  void step() override {
    StationaryEnemy::step();
    position_update(-32);
    if (is_paused()) return;
    if (!wrapped || wrapped->is(kind::HellFire)) return remove();  // which burns them
    wrapped->curse_bound = this;
    depth = wrapped->depth - 0.5;
    wind();
    if (dead) return fall_off();
    x = wrapped->x, z = wrapped->z, height = wrapped->height;
    // The machine's own mask, so that whatever would meet the machine meets the bandages in the
    // same place.
    sprite_index = wrapped->sprite_index, mask_index = wrapped->mask_index;
  }

  void destroy() override {
    // A machine that is gone needs nothing; one that still stands would stay cursed without the
    // lines below.
    if (!wrapped) return;
    wrapped->cursed = false;
    wrapped->curse_bound = nullptr;
  }

  void draw() override {
    if (!canvas::enabled() || !wrapped) return;
    // Shared by all bandages, which works because each draw() clears and fills both before using
    // them.
    static Surface wrap, hole;
    for (Surface* surface : {&wrap, &hole})
      if (!surface->exists()) *surface = Surface(width, tall);
    draw_strips(wrap);
    cut_out_machine(hole);
    {
      const DrawInto into(wrap);
      const BlendScope subtract(Blend::Subtract);
      draw_surface(hole, 0, 0);
    }
    const ShaderScope outline(shdrOutline);
    // The machine stands at (120, 120) on the surface, so taking `feet` off both ways puts the
    // cloth back over it.
    draw_surface(wrap, x - feet, wrapped->y - feet);
  }

 private:
  static constexpr int width = 240, tall = 152, feet = 120, piece = 60;
  static constexpr double row_height = 12;

  void wind() {
    constexpr double rows = 21;
    if (winding_height < rows) winding_length += 40;
    if (winding_length > width) {
      // What runs over the end of a row begins the next: 240 + 40 is 280, which makes one more
      // finished row and 40 pixels of the new one.
      winding_height += std::trunc(winding_length / width);
      winding_length = std::fmod(winding_length, width);
    }
    oblique_length = std::min(oblique_length + 20, double(width));
  }

  void fall_off() {
    particles().burst(around(x, y, 20), chip(bandage_cloth), 32);
    play_one(sounds::cloth);
    remove();
  }

  // Laid end to end, every other row shifted like bricks
  void draw_strips(const Surface& surface) const {
    const DrawInto into(surface);
    clear(colour::black, 0);
    // From the top down, so that each lower row, 13 high at steps of 12, laps a pixel over the one
    // above. Only the topmost is partly laid: an even one with a length of 100 gets pieces of 60
    // and 40.
    for (int row = static_cast<int>(winding_height); row >= 0; --row) {
      const double length = row == winding_height ? winding_length : width;
      const double start = row % 2 ? -15 : 0;
      for (double at = start; at < length; at += piece)
        draw_sprite_part(sprBoundTexture, 0, {0, 0, std::min<double>(piece, length - at), 13}, at,
                         tall - 13 - row_height * row);
    }
    const struct {
      double x, y, angle;
    } across[] = {{48, 152, 30}, {0, -9.19, -45}};
    for (const auto& strip : across)
      for (double at = 0; at < oblique_length; at += piece)
        draw_sprite_part(sprBoundSlant, 0, {0, 0, std::min<double>(piece, oblique_length - at), 13},
                         strip.x + along_x(at, strip.angle), strip.y + along_y(at, strip.angle),
                         {.angle = strip.angle});
  }

  // Black but for the machine's shape: what it covers of the strips is taken away.
  void cut_out_machine(const Surface& surface) const {
    const DrawInto into(surface);
    clear(colour::black, 1);
    const BlendScope subtract(Blend::Subtract);
    MachinePainter shape(*wrapped, feet, feet);
    wrapped->compose(shape);
  }
};

static const Kind bound{"Bound", &kind::StationaryEnemy, make<Bound>, {}};
