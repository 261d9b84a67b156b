#include "assets.h"
#include "level/atmosphere.h"
#include "phases.h"
#include "runtime/random.h"

namespace {

struct Weather {
  enum Falls { Nothing, Rain, BloodRain, BloodForRain } falls = Nothing;
  double thunder_from = 0, thunder_to = 0;  // frames to the first flash; 0: none
};
constexpr Weather storm{Weather::Rain, 75, 150}, blood_storm{Weather::BloodRain, 75, 150};

const FirstMatch<Weather> changes{
    {{.levels = {1.10_lv}, .waves = {19}}, {Weather::Rain}},
    {{.levels = {1.11_lv}, .waves = {16}}, storm},
    {{.levels = {1.15_lv}, .waves = {1}}, {Weather::Rain, 50, 300}},
    {{.levels = {2.10_lv, {15.13_lv, 15.14_lv}}, .waves = {1}}, blood_storm},
    {{.levels = {2.11_lv, 2.14_lv}, .waves = {16}}, blood_storm},
    {{.levels = {2.13_lv, 5.15_lv, 7.02_lv, 7.03_lv, 7.08_lv, 7.10_lv, 7.11_lv, 9.06_lv, 14.07_lv}, .waves = {1}},
     storm},
    {{.levels = {2.15_lv, 14.18_lv}, .waves = {3}}, blood_storm},
    {{.levels = {5.08_lv}, .waves = {18}}, {Weather::Rain, 300, 600}},
    {{.levels = {5.08_lv}, .waves = {36}}, {Weather::BloodForRain}},
    {{.levels = {5.12_lv}, .waves = {15}}, {Weather::BloodRain, 300, 600}},
    {{.levels = {5.14_lv}, .waves = {16}}, {Weather::Rain, 300, 600}},
    {{.levels = {5.14_lv}, .waves = {33}}, {Weather::BloodForRain}},
    {{.levels = {14.17_lv}, .waves = {16}}, {Weather::Rain, 150, 300}},
    {{.levels = {15.01_lv}, .waves = {5}}, blood_storm},
    {{.levels = {{15.05_lv, 15.06_lv}}, .waves = {1}}, {Weather::Nothing, 75, 150}},
    {{.levels = {{15.19_lv, 15.20_lv}, 15.24_lv}, .waves = {2}}, {Weather::BloodRain, 200, 400}},
    {{.levels = {15.60_lv}, .waves = {10}}, storm},
};

void lay_fog_block() {
  for (double x = 620; x <= 1020; x += 80)
    for (double y = 120; y <= 520; y += 80) NamedKind("Fog").create(x, y);
}

}  // namespace

void change_weather(EnemyCtrl& waves) {
  const Situation now = situation();
  const Weather* weather = changes.find(now);
  if (!weather) return;
  LevelMain& level = *level_main();
  if (weather->falls == Weather::Rain) level.rain_timer = 1;
  if (weather->falls == Weather::BloodRain || weather->falls == Weather::BloodForRain) level.blood_rain_timer = 1;
  if (weather->falls == Weather::BloodForRain)
    level.rain_timer = 0;
  else if (weather->falls != Weather::Nothing && !sound_is_playing(level.rain_sound))
    level.rain_sound = sound_play(sndRain, {.loop = true});
  if (weather->thunder_to > 0)
    level.lightning = static_cast<double>(
        random_whole(static_cast<int64_t>(weather->thunder_from), static_cast<int64_t>(weather->thunder_to)));

  if (now.level == 2.15_lv || now.level == 14.18_lv) lay_fog_block();
  if (now.level == 2.14_lv) {
    lay_fog_bank();
    NamedKind("SmokeCloud").set("moving", int64_t(1));
  }
  if (now.level == 15.01_lv) {
    waves.Bolt = true;
    waves.Boltx = random_whole(1, 3), waves.Bolty = random_whole(1, 3);
  }
}
