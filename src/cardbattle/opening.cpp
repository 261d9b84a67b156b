/*
 * Runs the opening of a battle along a timeline, from the heroes' entrance to the first turn.
 * prepare_opening places the heroes and starts the timeline, play_opening moves and fades things
 * by small amounts according to the position, and moment does what happens once at a given
 * position. At the last one the timeline stops and the battle takes over. The compass is an
 * instance with its own clock; it only displays current_side, which must be settled before it
 * appears.
 */
#include "assets.h"
#include "audio/music.h"
#include "core/easing.h"
#include "core/progress.h"
#include "core/texts.h"
#include "images.h"
#include "level/course/talk.h"
#include "level/level_table.h"
#include "runtime/canvas.h"
#include "runtime/numbers.h"
#include "runtime/sound.h"
#include "weapon_chess.h"

// Both heroes face each other, walk to their edges, and a compass shows who begins.

static constexpr int last_moment = 345;

// Both conditions have to hold: once get_next_level(4) gives 7, the same level opens without the
// talk.
bool first_battle() {
  constexpr OnLevels of_story{4.06_lv};
  return of_story() && get_next_level(4) <= 6;
}

void WeaponChess::prepare_opening() {
  constexpr double left = 240, right = 560;
  world().each<HeroImage>(kind::HeroImage, [](HeroImage& image) { image.x = image.side == own_side ? left : right; });
  run_timeline();
  if (!first_battle()) return;
  // The timeline was set up just above and is only halted here, so other battles run on without a
  // pause.
  timeline_running = false;  // a talk comes first, and starts it at its end
  talk_start(4, 6, 0);
}

void WeaponChess::moment(int position) {
  if (position == 0) sound_play(sndChessHeroStartDrop);
  if (position != last_moment) return;
  timeline_running = false;
  playing = true;
  black_alpha = 0;
  world().each<HeroImage>(kind::HeroImage, [](HeroImage& image) { image.arrived = true; });
  music_play(global::mscMausoleumChess);
  // The turn starts last, when playing is set and the heroes count as arrived.
  chess_start_turn(current_side);
}

// Most values grow or shrink by a fixed amount per call, so this relies on being called once per
// position. Twenty calls of 0.05 bring the names to full strength, and ten of 0.1 take them away
// again.
void WeaponChess::play_opening() {
  const double position = timeline_position;
  const bool part = position > 100 && position <= 110;
  if (position <= 20) black_alpha = std::min(1.0, black_alpha + 0.025);
  else if (position <= 40) hero_name_alpha = std::min(1.0, hero_name_alpha + 0.05);
  else if (part) hero_name_alpha = std::max(0.0, hero_name_alpha - 0.1);
  else if (position == 120) world().create(kind::SpectreCompass, 400, -80, chess_depth::before_veil);
  if (position > 320) black_alpha = std::max(0.0, black_alpha - 0.025);
  world().each<HeroImage>(kind::HeroImage, [&](HeroImage& image) {
    if (position > 20) image.image_alpha = std::min(1.0, image.image_alpha + 0.05);
    if (!part) return;
    constexpr double step = 40;
    image.x =
        image.side == own_side ? std::max(image.origin_x, image.x - step) : std::min(image.origin_x, image.x + step);
    // The amounts are 1/55, 2/55 and so on up to 10/55, which add up to exactly 1. The scale thus
    // shrinks faster and faster, from 2 to 1 for example, and never falls below 1.
    image.arrival_scale = std::max(1.0, image.arrival_scale - (position - 100) / 55);
  });
}

// --- The compass

namespace {

class SpectreCompass : public Instance {
 public:
  int age = 0;
  double pointer_angle = 0, pointer_speed = 30;
  double wing_angle = 0, wing_speed = 0;
  double text_alpha = 0;
  FIELDS(Instance, age, pointer_angle, pointer_speed, wing_angle, wing_speed, text_alpha)

  void step() override {
    constexpr int comes = 15, opens = 60, settled = 120, leaves = 180;
    constexpr double middle = 300, below = 680;
    const int time = ++age;
    if (time < comes) y = ease_out(ystart, middle, comes, time);
    if (time > leaves) y = ease_in(middle, below, comes, time - leaves);
    if (time == opens) sound_play(sndSpectreCompassEnd);
    pointer_angle += pointer_speed;
    if (time >= opens && time < settled) open_wings(), seek();
    // Whatever the swinging has come to, the pointer now jumps exactly onto the result, and the
    // text appears with it.
    if (time >= settled) pointer_speed = 0, pointer_angle = target(), text_alpha = 1;
    if (time > leaves + comes) remove();
  }

  void draw() override {
    constexpr double hinge = 78;
    draw_self();
    draw_sprite(sprSpectreCompassPointer, 0, x, y, {.angle = pointer_angle});
    draw_sprite(sprSpectreCompassWing, 0, x - hinge, y, {.angle = wing_angle});
    draw_sprite(sprSpectreCompassWing, 0, x + hinge, y, {.angle = wing_angle + 180});
    const bool player = weapon_chess().current_side == own_side;
    draw_text(x, y + 96, player ? global::strGoFirst : global::strGetExtraEnergy,
              {.alpha = text_alpha, .align = Align::Centre, .outline = 1});
  }

 private:
  static double target() { return weapon_chess().current_side == own_side ? 180 : 0; }

  // The wings fall open ever faster and bounce at 180 degrees. After 18 steps the angle is 171;
  // the next adds 19 and makes 190, which is mirrored to 170, and the speed turns into -7.6.
  void open_wings() {
    wing_angle += ++wing_speed;
    if (wing_angle < 180) return;
    wing_speed *= -0.4;
    wing_angle = 360 - wing_angle;
  }

  // Swings about whoever begins, less and less.
  void seek() {
    const double left = angle_difference(target(), pointer_angle);
    pointer_speed += sign(left);
    const double after = angle_difference(target(), pointer_angle + pointer_speed);
    // Brakes when the next step would cross the target. With 20 degrees left and a speed of 31 it
    // would land 11 beyond, so the speed drops to 12.4. The sign also flips on the far side,
    // opposite the target; the limit of 90 keeps that from braking.
    if (sign(after) != sign(left) && std::abs(left) < 90) pointer_speed *= 0.4;
  }
};

}  // namespace

const Kind kind::SpectreCompass{"SpectreCompass",
                                nullptr,
                                make<::SpectreCompass>,
                                {.sprite = sprSpectreCompass, .depth = chess_depth::before_veil}};
