/*
 * Shows how far a battle has come, as an icon that moves left along a bar with flags, or the
 * health of a boss in its place. create() lays out the flags, step() moves the icon by waves or by
 * the song, raises flags and turns the hue, and draw() asks boss() which of the two pictures is
 * due. Icon and flags keep their places relative to the meter, which is moved to the view before
 * each drawing.
 */
#include "wave_meter.h"

#include "assets.h"
#include "level/dance.h"
#include "level/effects/blindness.h"
#include "level/enemy_controller.h"
#include "level/level_main.h"
#include "level/named_kind.h"
#include "runtime/canvas.h"

// Behind people who talk, like the level's name beside it.
const Kind kind::FlagMeter{"FlagMeter", &kind::LevelObject, make<::FlagMeter>, {.sprite = sprFlagMeter, .depth = -749}};
const Kind kind::SteeringFlagMeter{
    "SteeringFlagMeter", &kind::FlagMeter, make<::SteeringFlagMeter>, {.sprite = sprFlagMeter, .depth = -749}};

namespace {

constexpr double left_end = 5, length = 120, right_end = 123;

// Gives the share from 0 to 1; a greatest health of 0 or less counts as empty instead of being
// divided by.
double health(const Instance& boss) {
  const double most = get_field(boss, "max_hp").number();
  return most > 0 ? std::clamp(get_field(boss, "hp").number() / most, 0.0, 1.0) : 0;
}

}  // namespace

void FlagMeter::create() {
  image_speed = 0;
  const EnemyController* waves = enemy_controller();
  if (!waves || waves->waves_to_flag <= 0 || level_main()->stage == stage::dance_hall) return;
  const double count = double(waves->total_waves) / waves->waves_to_flag;
  // With 20 waves and a flag every 10 the flags stand at 65 and 5, the first being nearer to the
  // right end where the icon starts its way. They belong to waves 11 and 21, so a flag rises when
  // the wave after its own stretch begins.
  for (int i = 0; i < count; ++i)
    flags.push_back({.x = left_end + length - (i + 1) * length / count, .wave = (i + 1.0) * waves->waves_to_flag + 1});
}

void FlagMeter::step() {
  const LevelMain& level = *level_main();
  const bool dance = level.stage == stage::dance_hall;
  // These tests come before the one for a pause, so the meter also goes while the battle stands
  // still. In the dance hall a lost house does not remove it.
  if (level.puzzle == puzzle::monsters_side || (level.death == LevelMain::MonsterInHouse && !dance)) return remove();
  if (is_paused()) return;
  if (dance) follow_song();
  else follow_waves();
  halo_hue = std::fmod(halo_hue + 2, 255);
}

void FlagMeter::follow_waves() {
  const EnemyController* waves = enemy_controller();
  if (!waves || waves->total_waves <= 0) return;
  constexpr double frames_of_wave = 30;
  const double share_of_wave = length / waves->total_waves;
  // With 20 waves each has 6 of the length. In wave 3 the icon glides towards 123 - 12 = 111 by
  // 0.2 a frame, which covers one wave's share in 30 frames, and it never turns back.
  if (icon_x > right_end - share_of_wave * (waves->wave - 1) && icon_x > left_end)
    icon_x -= share_of_wave / frames_of_wave;
  constexpr double top = 3, rise = 11.0 / 30;
  for (Flag& flag : flags)
    if (waves->wave >= flag.wave && flag.y > top) flag.y -= rise;
}

void FlagMeter::follow_song() {
  constexpr double frames = 6355, pace = 0.2;
  const EnemyController* waves = enemy_controller();
  // Up to dance_lead the share is 0; halfway through the 6355 frames the icon is due at 63. It
  // approaches by at most 0.2 a frame, so a leap of the timeline is caught up with gradually.
  const double share = waves ? std::max(0.0, (waves->timeline_position - dance_lead) / frames) : 0;
  if (icon_x > right_end - length * share && icon_x > left_end) icon_x -= pace;
}

// --- Bosses

struct FlagMeter::Boss {
  struct Bar {
    Box part;
    double x, y;
  };
  enum Manner {
    // Each value is a bit of its own, so that a row can join several with |.
    MakesEntrance = 1,  // not there before that
    Tinted = 2,
    Steered = 4,  // by the player
    ShrinksToRight = 8,
    RidesOnBar = 16
  };
  KindName kind;
  int look;   // of the whole meter
  int frame;  // of the bar
  Bar bar;
  int manner = 0;
  bool is(Manner one) const { return manner & one; }
};

static constexpr FlagMeter::Boss::Bar narrow{{0, 1, length, 9}, 5, 6}, wide{{0, 0, length, 11}, 4, 4},
    low{{0, 1, length, 12}, 5, 6};
// Of several the last one counts.
const FlagMeter::Boss FlagMeter::bosses[] = {
    {"Frankenstein", 1, 1, narrow},
    {"Nightmare", 2, 2, narrow, Boss::MakesEntrance},
    {"Rodezuzureze", 3, 3, narrow},
    {"Vezidevad", 4, 4, narrow, Boss::RidesOnBar},
    {"Dozudor", 5, 5, narrow},
    {"Zuraz", 6, 6, narrow, Boss::ShrinksToRight},
    {"SkeletonMagePro", 12, 7, narrow, Boss::Tinted},
    {"FireWorkDispenserPro", 13, 7, narrow, Boss::Tinted | Boss::Steered},
    {"SuperDispenser", 14, 7, narrow, Boss::Tinted | Boss::Steered},
    {"Devourer", 15, 7, narrow, Boss::Tinted | Boss::Steered},
    {"GiantUFO", 10, 7, wide, Boss::Tinted | Boss::MakesEntrance},
    {"LockChest", 11, 7, wide, Boss::Tinted | Boss::MakesEntrance},
    {"MiracleMallet", 9, 9, wide, Boss::MakesEntrance},
    {"Wither", 7, 7, wide, Boss::MakesEntrance},
    {"Giant", 8, 8, low, Boss::MakesEntrance},
};

// Goes through the whole table without stopping, so a later row replaces an earlier one. Steered
// kinds count only when knows_steered_machines() agrees, and those with an entrance only once
// debuted is 1. The result points into the static table and stays valid; nullptr means that the
// waves are shown.
const FlagMeter::Boss* FlagMeter::boss() const {
  const Boss* shown = nullptr;
  for (const Boss& boss : bosses) {
    if (boss.is(Boss::Steered) && !knows_steered_machines()) continue;
    const Instance* found = NamedKind(boss.kind).first();
    if (found && (!boss.is(Boss::MakesEntrance) || get_field(*found, "debuted").number() == 1)) shown = &boss;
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
  // Cuts the bar off at the icon: at 65 the columns from 61 to 120 are drawn starting at 65, so
  // the coloured part lengthens leftwards as the icon moves.
  draw_sprite_part(sprMeterBar, 0, {icon_x - 4, 1, length, 9}, x + icon_x, y + 6, {.blend = halo});
  for (const Flag& flag : flags) {
    draw_sprite(sprFlagPole, 0, x + flag.x, y + 14);
    draw_sprite(sprBanner, 0, x + flag.x, y + flag.y);
  }
  draw_sprite(sprMeterIcon, 0, x + icon_x, y + 10);
}

void FlagMeter::draw_boss(const Boss& boss) const {
  // Relies on boss() having found an instance of this kind earlier in the same draw(); call it
  // only with such a result.
  const double filled = length * health(*NamedKind(boss.kind).first());
  Box part = boss.bar.part;
  part.right = filled;
  // At a quarter of its health a boss has 30 of the bar left. Normally that starts at the left
  // end; with ShrinksToRight it is moved by 90, so the right end stays in place.
  const double bar_x = x + boss.bar.x + (boss.is(Boss::ShrinksToRight) ? length - filled : 0);
  const Colour tint = boss.is(Boss::Tinted) ? colour_hsv(halo_hue, 255, 255) : colour::white;
  draw_sprite_part(sprMeterBar, boss.frame, part, bar_x, y + boss.bar.y, {.blend = tint});
  if (boss.is(Boss::RidesOnBar)) draw_sprite(sprMeterIcon, 1, bar_x + filled, y + 10);
  if (!boss.is(Boss::Steered)) return;
  draw_text(x, y - 18, "使用WASD进行移动", {.colour = colour_hsv(halo_hue, 80, 255), .outline = 2});
}

void SteeringFlagMeter::draw() {
  FlagMeter::draw();
  // The meter is drawn once more before it goes, so the test must follow the drawing.
  if (level_main()->death == LevelMain::ObjectiveFailed) remove();
}
