#include "assets.h"
#include "level/screen_colours.h"
#include "phases.h"
#include "runtime/canvas.h"
#include "runtime/random.h"

// The level controller counts its fades; they are drawn here, over the field and all that announces something.

static void cover_view(double alpha) {
  const View& view = world().view;
  draw_rectangle({view.x, view.y, view.x + view.width, view.y + view.height},
                 {.colour = colour::black, .alpha = alpha});
}

void EnemyCtrl::draw() {
  LevelMain& level = *level_main();
  if (level.clear == LevelMain::WonWithLetter || level.transition == LevelMain::FromTheDark)
    cover_view(level.warp_alpha);
  if (level.times > 1 && level.death != LevelMain::ObjectiveFailed) return;
  cover_view(level.death_alpha);
  if (level.death_alpha < 0.5) level.death_alpha += 0.02;
}

void EnemyCtrl::draw_gui() {
  const LevelMain& level = *level_main();
  if (level.portal == LevelMain::ThroughPortal || level.transition == LevelMain::ThroughPortal)
    draw_portal(static_cast<double>(world().frames), level.warp_alpha);
  if (!level.snow_screen) return;
  static Random flicker;
  {
    const ShaderScope snow(shdrSnowscreen, {800, 600, flicker.real(0, 1.25)});
    draw_screen_again();
  }
  constexpr int last_frames = 3;
  if (nightmare_timer <= last_frames) draw_sprite(sprFacelessMan, 0, 0, 0);
}
