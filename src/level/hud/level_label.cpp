/*
 * Writes the lettering that lies over a battle: the level's name at the lower right, its
 * difficulty at the upper right, and one more line of state in each of two special levels.
 * draw_lettering() decides what is shown. The name and the difficulty are placed from the current
 * view and so move along with it, while the extra lines stand at fixed coordinates.
 */
#include "level_label.h"

#include "core/countdown.h"
#include "core/game_state.h"
#include "core/progress.h"
#include "level/enemy_controller.h"
#include "level/level_main.h"
#include "level/levels/level_names.h"
#include "runtime/canvas.h"
#include "runtime/random.h"
#include "runtime/world.h"

namespace {

constexpr Colour dark_brown{61, 49, 8};

// Draws red, green and blue anew on each call, so motley writing changes with every drawing, and
// its shadow and face get their colours separately.
Colour any_colour() {
  static Random looks;
  const auto part = [] { return static_cast<int>(looks.whole(0, 255)); };
  return {part(), part(), part()};
}

void write_name(const LevelMain& level) {
  const bool motley = global::AprilFool || global::level == 15.46_lv;
  const EnemyController* waves = enemy_controller();
  const std::string name = level_name(global::level, level.branch, waves ? waves->total_rounds : 0);
  const Instance* meter = world().first(kind::FlagMeter);
  const View& view = world().view;
  // The text is aligned to the right, so it ends 5 before the flag meter, or 5 before the edge of
  // the view when there is no meter.
  const double x = (meter ? meter->x : view.x + view.width) - 5, y = view.y + view.height - 32;
  draw_text(x + 1, y + 1, name, {.colour = motley ? any_colour() : dark_brown, .align = Align::Right});
  draw_text(x, y, name, {.colour = motley ? any_colour() : colour::lettering, .align = Align::Right});
}

void write_difficulty(const LevelMain& level) {
  struct Label {
    const char* text;
    Colour colour;
  };
  static const Label labels[] = {{"VNT(EASY)", {146, 222, 84}},
                                 {"VNT(NORMAL)", {255, 222, 70}},
                                 {"VNT(HARD)", {214, 146, 246}},
                                 {"VNT(LUNATIC)", {244, 78, 92}}};
  // The difficulty is the index into the table, so the labels must stay in the order of its
  // values; anything outside the range gets no label.
  if (level.difficulty < difficulty::easy || level.difficulty > difficulty::hardest) return;
  const Label& label = labels[level.difficulty];
  const View& view = world().view;
  const double x = view.x + view.width - 5, y = view.y + 40;
  draw_text(
      x, y, label.text,
      {.font = fntText16, .colour = label.colour, .align = Align::Right, .outline = 1.5, .outline_colour = dark_brown});
}

}  // namespace

void draw_lettering(const LevelMain& level) {
  if (level.shows_level_name && !level.death) {
    write_name(level);
    write_difficulty(level);
  }
  if (global::level == special_level::random) {
    // A chaos of 11 is still white, 12 is red.
    const bool very = level.chaos >= 12;
    draw_text(1280, 44, "混乱等级：" + to_text(level.chaos),
              {.colour = very ? colour::red : colour::white, .outline = 1});
  }
  if (global::level == special_level::sandbox)
    draw_text(220, 100, "global.TimeStopping = " + std::to_string(global::TimeStopping));
}
