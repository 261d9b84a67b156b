/*
 * Starts the weather that a level's row sets for the current wave: rain, blood rain, thunder, and
 * on a few levels fog or a first bolt. It mostly sets timers and flags on the level and the wave
 * controller.
 */
#include "assets.h"
#include "level/atmosphere/atmosphere.h"
#include "level/levels.h"
#include "phases.h"
#include "runtime/random.h"

namespace {

void lay_fog_block() {
  for (double x = 620; x <= 1020; x += 80)
    for (double y = 120; y <= 520; y += 80) NamedKind("Fog").create(x, y);
}

}  // namespace

void change_weather(WaveController& waves) {
  const Situation now = situation();
  const auto& changes = this_level().weather;
  const auto change = std::ranges::find(changes, now.wave, &WeatherChange::wave);
  // The fog and the first bolt below also depend on this: on a wave without a weather entry they
  // don't come.
  if (change == changes.end()) return;
  const Weather& weather = change->weather;
  LevelMain& level = *level_main();
  if (weather.falls == Weather::Rain) level.rain_timer = 1;
  if (weather.falls == Weather::BloodRain || weather.falls == Weather::BloodForRain) level.blood_rain_timer = 1;
  // Blood instead of rain stops the rain timer and starts no sound. Other rainfall starts the loop
  // only if it isn't playing yet, so that two never overlap.
  if (weather.falls == Weather::BloodForRain) level.rain_timer = 0;
  else if (weather.falls != Weather::Nothing && !sound_is_playing(level.rain_sound))
    level.rain_sound = sound_play(sndRain, {.loop = true});
  if (weather.thunder_to > 0)
    level.lightning = static_cast<double>(
        random_whole(static_cast<int64_t>(weather.thunder_from), static_cast<int64_t>(weather.thunder_to)));

  constexpr OnLevels foggy{2.15_lv, 14.18_lv}, fog_drifts_in{2.14_lv}, lightning_first{15.01_lv};
  if (foggy()) lay_fog_block();
  if (fog_drifts_in()) {
    lay_fog_bank();
    NamedKind("SmokeCloud").set("moving", int64_t(1));
  }
  if (lightning_first()) {
    waves.bolt_due = true;
    waves.bolt_x = random_whole(1, 3), waves.bolt_y = random_whole(1, 3);
  }
}
