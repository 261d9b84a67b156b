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
  constexpr int to_letter = 2, from_letter = 1;
  if (level.clear == to_letter || level.transition == from_letter) cover_view(level.warp_alpha);
  if (level.times > 1 && level.death != LevelMain::ObjectiveFailed) return;
  cover_view(level.death_alpha);
  if (level.death_alpha < 0.5) level.death_alpha += 0.02;
}

void EnemyCtrl::draw_gui() {
  const LevelMain& level = *level_main();
  constexpr int through_portal = 2;
  if (level.portal == through_portal || level.transition == through_portal)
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
