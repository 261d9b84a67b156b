/*
 * Moves and draws short-lived effects on the field, which their makers set up right after creating
 * them. While the level is paused their steps return at once, so motion, flicker and timers hold
 * still together. The wave ends on leaving the room, the ray by its timer, the electric ground
 * with its owner or by alarm, and the bolt once it has faded.
 */
#include "field_effects.h"

#include <algorithm>

#include "assets.h"
#include "core/countdown.h"
#include "runtime/canvas.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/world.h"

const Kind kind::ForceWave{"ForceWave", &kind::LevelObject, make<::ForceWave>, {.sprite = sprForceWave}};
const Kind kind::MindControlLine{
    "MindControlLine", &kind::LevelObject, make<::MindControlLine>, {.sprite = sprMindControlLine}};
const Kind kind::ElectricArea{
    "ElectricArea", &kind::LevelObject, make<::ElectricArea>, {.sprite = sprElectricArea, .depth = 12}};
const Kind kind::StatueBolt{"StatueBolt", &kind::LevelObject, make<::StatueBolt>, {.sprite = sprBolt2}};

void ForceWave::step() {
  if (is_paused()) return;
  depth = -z - 1;
  // Set anew in each step, because the maker chooses the type after creation.
  yspeed = type == Fast ? 40 : 20;
  position_set(Altitude::FollowsGround);
}

void force_wave_create(const FieldObject& runner) {
  auto& wave = world().create<ForceWave>(kind::ForceWave, runner.x - 15, runner.y - 65, runner.depth - 1);
  wave.type = ForceWave::Slow;
  wave.position_init(runner.z, runner.height + 30);
}

// --- Mind control

void MindControlLine::create() {
  set_speed(1);
  image_xscale = image_yscale = 0.5;
}

void MindControlLine::step() {
  if (is_paused()) return;
  if (colour == 1) image_blend = colour::yellow;
  // From 1 down by 0.05 a step the ray comes to rest after about 20 steps, as many as its timer
  // starts with. The floor at 0 keeps it from turning back.
  set_speed(std::max(speed() - 0.05, 0.0));
  disappear_timer = timer_go(disappear_timer);
  if (alarm_triggered(disappear_timer)) remove();
}

void mind_control_burst(Instance& around, int colour) {
  const double middle = around.y - sprite_height(around.sprite_index) / 2.0;
  // Stops at 340: a ray at 360 would lie on the one at 0.
  for (double angle = 0; angle < 360; angle += 20) {
    auto& ray = world().create<MindControlLine>(kind::MindControlLine, around.x + along_x(20, angle),
                                                middle + along_y(20, angle), around.depth - 1);
    ray.set_direction(angle);
    ray.image_angle = angle;
    ray.colour = colour;
  }
}

// --- Electricity

void ElectricArea::create() {
  flicker();
  // The first copy begins at plain size and full opacity, until the next step makes it flicker.
  first = {};
}

void ElectricArea::step() {
  if (is_paused()) return;
  flicker();
  if (!owner) remove();
}

void ElectricArea::flicker() {
  static Random random;
  // Mirrored rather than turned: it lies on the ground.
  auto size = [](double smallest, double largest) {
    // The sign is drawn apart from the size, so 0.8 to 1 also gives -1 to -0.8.
    return random.real(smallest, largest) * (random.chance(1, 2) ? 1 : -1);
  };
  auto copy = [&](double smallest, double largest) {
    return Flicker{size(smallest, largest), size(smallest, largest), random.real(0.5, 1)};
  };
  electric = random.chance(1, 2);
  first = copy(0.8, 1);
  second = copy(0, 0.95);
}

void ElectricArea::draw() {
  const ShaderScope shader(electric ? shdrElectric : Shader::None);
  for (const Flicker& copy : {first, second})
    draw_sprite(sprite_index, 0, x, y, {.xscale = copy.xscale, .yscale = copy.yscale, .alpha = copy.alpha});
}

void StatueBolt::create() { image_alpha = 0.6; }

void StatueBolt::step() {
  if (is_paused()) return;
  constexpr double foot = 32;  // below the picture's origin
  position_set(Altitude::FollowsGround, -foot * image_yscale);
  row = get_row(z - 32);
  depth = -100;
  // Opacity and phase wait until the bolt has reached the ground.
  if (height > 0) return;
  height = 0;
  position_update(-foot);
  // From 0.6 it takes about 8 steps to reach 1, then about 10 to fade out.
  image_alpha += phase == Brightens ? 0.05 : -0.1;
  if (phase == Brightens && image_alpha >= 1) phase = Fades;
  if (phase == Fades && image_alpha <= 1e-5) remove();
}
