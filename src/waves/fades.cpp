#include "assets.h"
#include "level/effects/screen_colours.h"
#include "phases.h"
#include "runtime/canvas.h"
#include "runtime/random.h"

// The level controller counts its fades; they are drawn here, over the field and all that announces something.

static void cover_view(double alpha) {
  const View& view = world().view;
  draw_rectangle({view.x, view.y, view.x + view.width, view.y + view.height},
                 {.colour = colour::black, .alpha = alpha});
}

void WaveController::draw() {
  LevelMain& level = *level_main();
  if (level.victory == LevelMain::WonWithLetter || level.entered_by == LevelMain::FromTheDark)
    cover_view(level.portal_alpha);
  if (level.groans_left > 1 && level.death != LevelMain::ObjectiveFailed) return;
  cover_view(level.death_alpha);
  if (level.death_alpha < 0.5) level.death_alpha += 0.02;
}

void WaveController::draw_gui() {
  const LevelMain& level = *level_main();
  if (level.left_by == LevelMain::ThroughPortal || level.entered_by == LevelMain::ThroughPortal)
    draw_portal(static_cast<double>(world().frames), level.portal_alpha);
  if (!level.snow_screen || level.pausing) return;  // a saved battle first asks whether to go on
  static Random flicker;
  {
    const ShaderScope snow(shdrSnowscreen, {800, 600, flicker.real(0, 1.25)});
    draw_screen_again();
  }
  constexpr int last_frames = 3;
  if (nightmare_timer <= last_frames) draw_sprite(sprFacelessMan, 0, 0, 0);
}
