/*
 * Draws a meter that shows either the progress of the battle or the health of a boss. create
 * plants the flags from the wave numbers, step moves the icon by the waves or, in the dance hall,
 * by the song, and draw reads these positions. The boss is looked up anew for each picture, so the
 * meter turns into a health bar and back without stored state, while the icon goes on moving
 * underneath.
 */
#include "wave_meter.h"

#include "assets.h"
#include "blindness.h"
#include "enemy_controller.h"
#include "level_main.h"
#include "named_kind.h"
#include "runtime/canvas.h"
#include "runtime/random.h"

const Kind kind::FlagMeter{"FlagMeter", &kind::LevelObject, make<::FlagMeter>, {.sprite = sprFlagMeter, .depth = -760}};
const Kind kind::FlagMeter2{"FlagMeter2", &kind::FlagMeter, make<::FlagMeter2>, {.sprite = sprFlagMeter, .depth = -760}};

namespace {

constexpr double left_end = 5, length = 120, right_end = 123;
constexpr int dance_hall = 13;

// A boss whose maximum is not above 0 counts as empty, which also keeps the division from 0.
double health(const Instance& boss) {
  const double most = get_field(boss, "maxHP").number();
  return most > 0 ? std::clamp(get_field(boss, "HP").number() / most, 0.0, 1.0) : 0;
}

}  // namespace

void FlagMeter::create() {
  image_speed = 0;
  const EnemyController* waves = enemy_controller();
  if (!waves || waves->waveInterval <= 0 || level_main()->stage == dance_hall) return;
  const double count = double(waves->totalWave) / waves->waveInterval;
  // Flags run from right to left. With 20 waves and an interval of 10 there are two: at 65 for
  // wave 11 and at 5 for wave 21.
  for (int i = 0; i < count; ++i)
    flags.push_back({.x = left_end + length - (i + 1) * length / count, .wave = (i + 1.0) * waves->waveInterval + 1});
}

void FlagMeter::step() {
  constexpr int monster_in_the_house = 1, monsters_side = 3;
  const LevelMain& level = *level_main();
  const bool dance = level.stage == dance_hall;
  // Comes before the pause check, so the meter goes even during a pause.
  if (level.puzzle == monsters_side || (level.death == monster_in_the_house && !dance)) return remove();
  if (is_paused()) return;
  if (dance) follow_song();
  else follow_waves();
  halo_hue = std::fmod(halo_hue + 2, 255);
}

void FlagMeter::follow_waves() {
  const EnemyController* waves = enemy_controller();
  if (!waves || waves->totalWave <= 0) return;
  constexpr double frames_of_wave = 30;
  const double share_of_wave = length / waves->totalWave;
  // The icon moves only to the left and takes 30 frames for the share of one wave. With 20 waves a
  // share is 6 pixels, so it goes 0.2 a frame and rests near 111 in wave 3.
  if (icon_x > right_end - share_of_wave * (waves->wave - 1) && icon_x > left_end) icon_x -= share_of_wave / frames_of_wave;
  constexpr double top = 3, rise = 11.0 / 30;
  for (Flag& flag : flags)
    if (waves->wave >= flag.wave && flag.y > top) flag.y -= rise;
}

void FlagMeter::follow_song() {
  constexpr double start = 217, frames = 6355, pace = 0.2;
  const EnemyController* waves = enemy_controller();
  // Without a controller, or before the start, the share is 0. Halfway through the song it is 0.5,
  // and the icon heads for 63.
  const double share = waves ? std::max(0.0, (waves->timeline_position - start) / frames) : 0;
  if (icon_x > right_end - length * share && icon_x > left_end) icon_x -= pace;
}

// --- Bosses

struct FlagMeter::Boss {
  const char* kind;
  int look;                  // of the whole meter
  int bar;                   // frame of sprMeterBar
  Box part{0, 1, length, 9};
  double x = 5, y = 6;       // of the bar
  bool makes_entrance = false;
  bool tinted = false;
  bool steered = false;      // by the player
  bool shrinks_to_right = false, has_icon = false;
};

// Of several the last one counts.
const FlagMeter::Boss FlagMeter::bosses[] = {
    {"Frankenstein", 1, 1},
    {"Nightmare", 2, 2, .makes_entrance = true},
    {"Rodezuzureze", 3, 3},
    {"Vezidevad", 4, 4, .has_icon = true},
    {"Dozudor", 5, 5},
    {"Zuraz", 6, 6, .shrinks_to_right = true},
    {"SkeletonMagePro", 12, 7, .tinted = true},
    {"FireWorkDispenserPro", 13, 7, .tinted = true, .steered = true},
    {"SuperDispenser", 14, 7, .tinted = true, .steered = true},
    {"Devourer", 15, 7, .tinted = true, .steered = true},
    {"GiantUFO", 10, 7, {0, 0, length, 11}, 4, 4, .makes_entrance = true, .tinted = true},
    {"LockChest", 11, 7, {0, 0, length, 11}, 4, 4, .makes_entrance = true, .tinted = true},
    {"MiracleMallet", 9, 9, {0, 0, length, 11}, 4, 4, .makes_entrance = true},
    {"Wither", 7, 7, {0, 0, length, 11}, 4, 4, .makes_entrance = true},
    {"Giant", 8, 8, {0, 1, length, 12}, .makes_entrance = true},
};

const FlagMeter::Boss* FlagMeter::boss() const {
  const Boss* shown = nullptr;
  for (const Boss& boss : bosses) {
    if (boss.steered && !knows_steered_machines()) continue;
    const Instance* found = NamedKind(boss.kind).first();
    // Those with an entrance stay off the meter until their debuted field is 1.
    if (found && (!boss.makes_entrance || get_field(*found, "debuted").number() == 1)) shown = &boss;
  }
  return shown;
}

// --- What is seen

void FlagMeter::take_place() {
  x = world().view.x + 624;
  y = world().view.y + 570;
}

void FlagMeter::draw() {
  if (is_blinded()) return;
  take_place();
  const Boss* boss = this->boss();
  image_index = boss ? boss->look : 0;
  draw_self();
  if (boss) draw_boss(*boss);
  else draw_waves();
}

void FlagMeter::draw_waves() const {
  const Colour halo = colour_hsv(halo_hue, 255, 255);
  // The strip begins at the icon and its right edge stays at 124, because the cut into the sprite
  // moves along with the icon. So it grows as the icon goes left.
  draw_sprite_part(sprMeterBar, 0, {icon_x - 4, 1, length, 9}, x + icon_x, y + 6, {.blend = halo});
  for (const Flag& flag : flags) {
    draw_sprite(sprFlagPole, 0, x + flag.x, y + 14);
    draw_sprite(sprBanner, 0, x + flag.x, y + flag.y);
  }
  draw_sprite(sprMeterIcon, 0, x + icon_x, y + 10);
}

// Takes only what boss() returned in the same draw: that search is what shows that first() finds
// somebody here.
void FlagMeter::draw_boss(const Boss& boss) const {
  const double filled = length * health(*NamedKind(boss.kind).first());
  Box part = boss.part;
  part.right = filled;
  // At half health 60 pixels are filled and the bar starts 60 further right, so its right edge
  // stays put.
  const double bar_x = x + boss.x + (boss.shrinks_to_right ? length - filled : 0);
  const Colour tint = boss.tinted ? colour_hsv(halo_hue, 255, 255) : colour::white;
  draw_sprite_part(sprMeterBar, boss.bar, part, bar_x, y + boss.y, {.blend = tint});
  if (boss.has_icon) draw_sprite(sprMeterIcon, 1, bar_x + filled, y + 10);
  if (!boss.steered) return;
  // Static, so one generator serves all draws and its sequence runs on from frame to frame.
  static Random flicker;
  const auto channel = [] { return static_cast<int>(flicker.whole(0, 255)); };
  draw_text(x, y - 10, "使用WASD进行移动", {.colour = {channel(), channel(), channel()}, .outline = 1});
}

void FlagMeter2::draw() {
  FlagMeter::draw();
  constexpr int failed_objective = 3;
  if (level_main()->death == failed_objective) remove();
}
