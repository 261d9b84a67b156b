#include "dance.h"

#include "audio/music.h"
#include "core/countdown.h"
#include "enemy_controller.h"
#include "level_main.h"

// Seconds, below 0 before the song. Once it is over the last ones go on by the timeline.
static double dance_clock() {
  constexpr double frames = 30;
  const LevelMain& level = *level_main();
  if (level.dancing_music_timer >= 0) return -level.dancing_music_timer / frames;
  const double sung = global::music == global::mscGardenoftheSun ? stream_position(global::music) : 0;
  const EnemyController* waves = enemy_controller();
  return sung > 0 || !waves ? sung : (waves->timeline_position - dance_lead) / frames;
}

double dance_x(double beat) {
  constexpr double line = 173, pace = 160;  // pixels a second
  return line + pace * (beat / 30 - dance_clock());
}

void count_to_dance_music(LevelMain& level) {
  level.dancing_music_timer = alarm_go(level.dancing_music_timer);
  if (alarm_triggered(level.dancing_music_timer) && level.puzzle == puzzle::dance)
    music_play(global::mscGardenoftheSun);
}
