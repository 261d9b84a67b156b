/*
 * Moves and draws the water of a field. In each frame begin_step wipes the layer of electric
 * light, glows may then be drawn on it, step advances the phases, end_step throws sparks and draw
 * lays everything together. A glow drawn before begin_step is lost. The water and the net of light
 * are painted once on surfaces of their own and afterwards only bent, shifted and tinted, while
 * water_bob reads the wave to lift what floats.
 */
#include "water.h"

#include "assets.h"
#include "battle_rooms.h"
#include "core/particle_types.h"
#include "core/progress.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "runtime/random.h"
#include "runtime/world.h"

constexpr double on_the_ground = 130;  // under decks and banks

const PoolKind kind::Pool{{"Pool", &kind::LevelObject, make<::Pool>, {.depth = on_the_ground}},
                          {{500, 160, 820, 480}, sprPoolWater, sprPool}};
const PoolKind kind::Lake{{"Lake", &kind::Pool, make<::Pool>, {.depth = on_the_ground}},
                          {{260, 40, 980, 580}, sprPoolWater2, sprpool2}};

constexpr double full_turn = 2 * std::numbers::pi;
constexpr int cells = 20;  // of the net that is bent, each way

// Keeps the phase below one full turn; a sine does not notice the wrap.
static double grow_phase(double phase, double by) { return std::fmod(phase + by, full_turn); }
// True means the surface is new and its picture has to be painted; false means the old picture is
// still there. The size counts only when it is made.
static bool remake(Surface& surface, const Box& size) {
  if (surface.exists()) return false;
  surface = Surface(int(size.width()), int(size.height()));
  return true;
}

void Pool::create() {
  const Box& box = row().area;
  // area() and holds() read these copies, not the row.
  left_x = box.left, right_x = box.right, top_z = box.top, bottom_z = box.bottom;
}

void Pool::begin_step() {
  const LevelMain* level = level_main();
  pausing = level && level->pausing;  // it goes on while cards are chosen and after a loss
  charged = false;
  // Done during a pause as well, so a glow has to be drawn anew in every frame to stay visible.
  remake(elec_surface, area());
  const DrawInto into(elec_surface);
  clear(colour::white, 0);
}

void Pool::step() {
  if (pausing) return;
  static Random ripples;  // its own, so that what is shown never changes what happens
  wave = grow_phase(wave, 0.05);
  // A ripple takes between 40 and 120 steps for a turn. Each direction draws its own random step,
  // so the two drift apart.
  ripple_phase_x = grow_phase(ripple_phase_x, ripples.real(full_turn / 120, full_turn / 40));
  ripple_phase_y = grow_phase(ripple_phase_y, ripples.real(full_turn / 120, full_turn / 40));
  // Adding 0.99 and dropping the whole part goes back by 0.01: 0.50 becomes 0.49, and 0 becomes
  // 0.99.
  caustic_x = std::fmod(caustic_x + 0.99, 1);
  caustic_y = std::fmod(caustic_y + 0.99, 1);
  charge_frame = (charge_frame + 1) % 6;
  // Three steps yellow, three steps blue.
  water_colour = charge_frame < 3 ? colour::yellow : colour::blue;
}

void Pool::end_step() {
  if (pausing) return;
  const LevelMain* level = level_main();
  const bool glitters = !level || (!level->nightmare && level->stage != stage::mountain);
  constexpr double rim = 20, one_in_four = -4;
  if (glitters)
    sparks.burst({left_x + rim, top_z + rim, right_x - rim, bottom_z - rim}, global::partPoolSpark, one_in_four);
  // Whoever charges the water must do so after begin_step, which resets the flag, and before this.
  if (charged) sparks.burst({left_x, top_z - 10, right_x, bottom_z - 10}, global::partStatic, 5);
}

void Pool::room_end() { sparks.clear(); }

void Pool::electrify(double x, double y, double width, double height) {
  static Random flicker;
  constexpr double light_width = 45;
  const double size = global::DynamicEffect ? flicker.real(0.85, 0.95) : 1;
  const DrawInto into(elec_surface);
  // The surface starts at the pool's corner, so the place is taken relative to it. A width of 90
  // gives a scale of 2, or 1.7 to 1.9 with the flicker.
  draw_sprite(sprLight, 0, x - left_x, y - top_z,
              {.xscale = width / light_width * size, .yscale = height / light_width * size, .blend = water_colour});
}

// --- Drawing

// How far the net is bent at present, at most.
Point Pool::swell(double width) const { return {width * std::sin(ripple_phase_x), width * std::sin(ripple_phase_y)}; }

// How far a knot of the net is from its place. The sines of whole numbers let no two neighbours move alike; the rim
// rests.
static Point bend(int column, int line, const Point& swell) {
  static const auto sines = [] {
    std::array<double, cells + 1> sines;
    for (int i = 0; i <= cells; ++i) sines[i] = std::sin(i);
    return sines;
  }();
  const bool at_side = column <= 1 || column == cells, at_end = line <= 1 || line >= cells - 1;
  if (at_side || line == 0) return {};
  return {swell.x * sines[line - 1], at_end ? 0 : swell.y * sines[column]};
}

// One strip a column. `opacity` is asked for each knot.
template <typename Bend, typename Opacity>
static void draw_bent(const Box& area, const Bend& bend, Opacity&& opacity, Colour tint,
                      const std::function<void(std::span<Vertex>)>& draw) {
  const double width = area.width() / cells, height = area.height() / cells;
  std::array<Vertex, 2 * (cells + 1)> strip;
  for (int column = 0; column < cells; ++column) {
    for (int line = 0; line <= cells; ++line)
      for (int side = 0; side < 2; ++side) {
        // The right side of one strip and the left side of the next ask for the same knot, so bend
        // must depend on the knot alone, or gaps would open between strips.
        const int k = column + side;
        const Point moved = bend(k, line);
        // Only the place is bent, not the picture's coordinates, so the picture stretches along.
        // All corners are written again for each column, which lets `draw` change them.
        strip[line * 2 + side] = {area.left + width * k + moved.x,
                                  area.top + height * line + moved.y,
                                  double(k) / cells,
                                  double(line) / cells,
                                  tint,
                                  opacity(k, line)};
      }
    draw(strip);
  }
}

void Pool::draw_surface_of_water(Colour tint, bool nightmare) const {
  const Box size{0, 0, right_x - left_x, bottom_z - top_z};
  // Taken before the test below, so the new state is stored even when the surface has to be remade
  // anyway.
  const bool turned = std::exchange(still_nightmare, nightmare) != nightmare;
  if (remake(still_water, size) || turned) {
    const DrawInto into(still_water);
    // After a turn the surface still holds the old picture, and the half clear overlay would mix
    // with it.
    clear(colour::white, 0);
    const auto layer = [&](Sprite picture, double frame, double alpha) {
      const Vertex corners[] = {{0, 0, 0, 0, colour::white, alpha},
                                {size.right, 0, 1, 0, colour::white, alpha},
                                {0, size.bottom, 0, 1, colour::white, alpha},
                                {size.right, size.bottom, 1, 1, colour::white, alpha}};
      draw_strip(picture, frame, corners);
    };
    layer(row().surface, 0, 1);
    layer(sprPoolOverlay, nightmare, 0.5);
  }
  // The tint is applied here and not on the surface, so a new tint needs no repainting.
  draw_bent(
      area(), [swell = swell(10)](int column, int line) { return bend(column, line, swell); },
      [](int, int) { return 1.0; }, tint, [this](std::span<const Vertex> strip) { draw_strip(still_water, strip); });
}

void Pool::draw_net_of_light() const {
  constexpr double scale = 1.25;
  const double tile = sprite_width(sprCaustics) * scale, width = right_x - left_x, height = bottom_z - top_z;
  const Box size{0, 0, width + tile, height + tile};  // one tile more, so that it only has to be shifted
  if (remake(net_of_light, size)) {
    const DrawInto into(net_of_light);
    draw_sprite_tiled(sprCaustics, 0, 0, 0, size, {.xscale = scale, .yscale = scale});
  }
  // 0 at the rim, 0.5 one knot in, 1 from knot 2 to 18. Next to a corner both factors are 0.5, and
  // the opacity is 0.35 * 0.25.
  const auto fade = [](int i) { return std::min({i, cells - i, 2}) / 2.0; };  // towards the rim
  draw_bent(
      area(), [swell = swell(9)](int column, int line) { return bend(column, line, swell); },
      [&](int column, int line) { return 0.35 * fade(column) * fade(line); }, colour::white,
      [&](std::span<Vertex> strip) {
        for (Vertex& knot : strip) {
          // Scales from the pool to the larger surface and shifts by less than one tile, so u
          // stays below 1. The wrap of the drift does not show, as the pattern repeats after a
          // tile.
          knot.u = (knot.u * width + caustic_x * tile) / size.width();
          knot.v = (knot.v * height + caustic_y * tile) / size.height();
        }
        draw_strip(net_of_light, strip);
      });
}

static Colour water_tint() {
  static const LevelSet night{.levels = dark_dreams}, night_lake{.rooms = {roomYoukaiMountainNight}};
  constexpr Colour blood{232, 84, 92}, moonlight{136, 148, 214};
  const LevelMain* level = level_main();
  // The order decides: a nightmare beats the night, and the night beats the silver of the mountain
  // stage.
  if (level && level->nightmare) return blood;
  if (night.hold(situation()) || night_lake.hold(situation())) return moonlight;
  return level && level->stage == stage::mountain ? colour::silver : colour::white;
}

void Pool::draw() {
  if (!canvas::enabled()) return;
  const Colour tint = water_tint();
  const bool nightmare = level_main() && level_main()->nightmare;
  if (global::DynamicEffect) {
    draw_surface_of_water(tint, nightmare);
    // Between the layers, so that the net of light, or the shade below, falls on the glow too.
    if (elec_surface.exists()) draw_surface(elec_surface, left_x, top_z);
    draw_net_of_light();
  } else {
    draw_sprite(row().still, 0, left_x, top_z, {.blend = tint});
    if (elec_surface.exists()) draw_surface(elec_surface, left_x, top_z);
    draw_sprite(sprPoolShade, nightmare, left_x, top_z,
                {.xscale = area().width() / sprite_width(sprPoolShade),
                 .yscale = area().height() / sprite_height(sprPoolShade),
                 .alpha = 0.5});
  }
}

// --- For everyone

void draw_electric_water(double x, double y, double width, double height) {
  world().each<Pool>(kind::Pool, [=](Pool& pool) { pool.electrify(x, y, width, height); });
}

double water_bob(double x) {
  double lift = 0;
  // Each pool lifts by 0 to 6. A wave is about 314 pixels long and takes about 126 steps to pass.
  world().each<Pool>(kind::Pool, [&](Pool& pool) { lift += (std::sin(pool.wave + x / 50) + 1) * 3; });
  return lift;
}
