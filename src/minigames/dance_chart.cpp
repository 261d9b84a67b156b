#include <algorithm>
#include <array>
#include <string_view>

#include "audio/music.h"
#include "level/camera.h"
#include "level/dance.h"
#include "level/hooks.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "monsters/humanoid.h"
#include "runtime/random.h"
#include "waves/hooks.h"
#include "waves/wave_controller.h"

// Who comes on which beat of the rhythm levels' song.

namespace {

// Eight bars a line, eight half beats a bar. It follows whoever plays the tune, and the drums where nobody does: the
// song's own plan stands at the head of its notes.
constexpr std::string_view bars[] = {
    "........ x....... x...x... x...x... x...x... x...x.x. x...x.x. x.x.x.x.",  //   1 start
    "x..x.x.. x..x.x.x x..x.x.. x.x.x.x. x..x.x.. x..x.x.x x..x.x.. x...xxx.",  //   9 marimba
    "x..xxx.. x..x.xxx x..xxx.. x.xxx.x. x..xxx.. x..x.xxx x..xxx.. x.xxx.x.",  //  17 trumpet
    "x.xxx.xx x.xxx... x.xxx.xx x.xxx... x.xxx.xx x.xxx... x.xxx.x. x...x...",  //  25 accordion
    "x.xxx.xx x.xxx.x. x.xxx.xx x.xxx.x. x.xxx.xx x.xxx.x. x.xxx.x. x...x.x.",  //  33 marimba in front
    "x.xx.xx. x.xx.xx. x.xx.xx. x.xx.xx. x.xx.xx. x.xx.xx. x.xx.xx. x.xxx...",  //  41 claps
    "x.xxx.x. x.xxx.x. x.xxx.x. x.xxx.x. x.xxx.xx x.xxx.x. x.xxx.xx x.xxx.x.",  //  49 strings and trumpet
    "x.xxx... x.xxx... x.xxx... x.xxx... x.xxx.x. x.xxx.x. x.xxx.x. x.xxx.x.",  //  57 it grows
    "x..x.x.. x.xxx.xx x.......",                                               //  65 the roll
    "x.xxx.xx x.xxx.x. x.xxx.xx x.xxx.x. x.xxx.xx x.xxx.x. x.xxx.xx x.xxx.x.",  //  68 chorus, in the lights
    "x.xxx.xx x.xxx.x. x.xxx.xx x.xxx.x. x.xxx.xx x.xxx.x. x.xxx.xx x.xxx.x.",  //  76 higher
    "x..xxx.. x..xxx.. x..xxx.. x...x.x. x.xxx.x. x.xxx.x. x.xxx.x. x.x.x.x.",  //  84 accordion
    "x.xxx.xx x.xxx.x. x.xxx.xx x.xxx.x. x.xxx.xx x.xxx.x. x.xxx.x. x.x.x.x.",  //  92 marimba and piccolo
    "x...x.x. x...x.x. x...x.x. x...x.x. x.x.x.x. x.x.x.x. x.x.x.x. x.x.x.x.",  // 100 a breath
    "x..xx.x. x.x.x.x. x..xx.x. x.x.x.x. x..xx.x. x..xx.x. x.xxx.x. x.x.x...",  // 108 the climb
    "x.xxx.xx x.xxx.x. x.xxx.xx x.xxx.x. x.xxx.xx x.xxx.x. x.xxx.xx x.xxx.x.",  // 116 chorus, everybody
    "x.xxx.xx x.xxx.xx x.xxx.xx x.xxx.x. x.xxx.xx x.xxx.xx x.xxx.xx x.xxx.x.",  // 124 both tunes together
    "x.x.x.x. x.......",                                                        // 132 the last hits
};
constexpr int half_beat = 6;      // frames
constexpr size_t monsters = 605;  // the targets are made for so many
constexpr int song_ends = 6600;   // after the last monster has passed, before the song would begin again

constexpr auto beats = [] {
  std::array<int, monsters> found{};
  size_t count = 0;
  int frame = 0;
  for (const std::string_view line : bars)
    for (const char mark : line) {
      if (mark == 'x') found.at(count++) = frame;
      if (mark != ' ') frame += half_beat;
    }
  if (count != monsters) throw "the targets don't fit this many monsters";
  return found;
}();

// The first ones are plain zombies in rows that never change, so that the beginning can be learned.
constexpr std::string_view first_rows =
    "54315553"
    "23433414"
    "15333525"
    "53342345"
    "52351332"
    "53254554"
    "24313424"
    "15255431"
    "23423133"
    "53313353"
    "3";
constexpr size_t with_satellite[] = {144, 225, 540};

MonsterId dancer() {
  using enum MonsterId;
  constexpr OnLevels pots_dance{14.14_lv};
  if (pots_dance()) return DesirePotZombie;
  return choose({WitherBerserker, CappedWitherBerserker, HelmetWitherBerserker, FlagWitherBerserker});
}

void bring(size_t number) {
  const bool first = number < first_rows.size();
  const int row = first ? first_rows[number] - '0' : random_whole(1, 5);
  auto* monster = dynamic_cast<Humanoid*>(hook::summon_monster(first ? MonsterId::Zombie : dancer(), row, 1));
  if (!monster) return;
  monster->music_position = beats[number];
  monster->x = dance_x(monster->music_position);
}

void judge() {
  LevelMain& level = *level_main();
  if (level.dancing_score < level.dancing_target_score) level.death = LevelMain::ObjectiveFailed;
  else if (const Camera* view = camera()) level_reward_create(view->x, view->y + 36);
}

const bool dances = hook::dance.answer([](int frame) {
  if (frame == song_ends) return music_stop(global::music);
  if (frame == song_ends + 1) return judge();
  const auto beat = std::ranges::lower_bound(beats, frame);
  if (beat == beats.end() || *beat != frame) return;
  const auto number = static_cast<size_t>(beat - beats.begin());
  bring(number);
  if (std::ranges::find(with_satellite, number) != std::end(with_satellite))
    hook::summon_monster(MonsterId::ReverseSatellite, 1, 1);
});

}  // namespace
