/*
 * Shows the stage of the rhythm levels and the points of each strike. In each step the stage first
 * reads the music: its loudness swells the loudspeakers, its spectrum feeds the bars. Then it
 * moves the lights, which wait for the chorus. Drawing only reads what the steps have left, so
 * bars, loudspeakers and lights stand still during a pause and before the dance has started.
 */
#include "assets.h"
#include "audio/music.h"
#include "core/texts.h"
#include "kinds.h"
#include "level/level_main.h"
#include "level/level_object.h"
#include "runtime/canvas.h"

// What the rhythm levels show: the stage with its music, and the points of each strike. Who dances when stands in
// dance_chart.cpp; the mallet is the player's hand, in cards/picking.cpp.

namespace {

constexpr double panel_left = 253, panel_top = 12, panel_right = 559, panel_bottom = 123;

class DancingStage : public LevelObject {
 public:
  bool show_light = false;
  double light_y = 185, light_phase = 0, light_alpha = 0;
  FIELDS(LevelObject, show_light, light_y, light_phase, light_alpha)

  void step() override {
    const LevelMain& level = *level_main();
    if (level.pausing || !level.dancing_started) return;
    listen();
    shine(level);
  }

  void draw() override {
    draw_panel(*level_main());
    if (show_light)
      for (const double at : {15, 85, 155, 655, 725, 795})
        draw_sprite(sprDancingLight, 0, at, 5 + light_y, {.angle = 30 * std::sin(light_phase), .alpha = light_alpha});
    draw_sprite(sprLoudspeaker, 0, 245, 171, {.xscale = 1 + left_, .yscale = 1 + left_});
    // The negative scale mirrors the picture, so the swelling is subtracted here: a loudness of
    // 0.2 gives -1.1.
    draw_sprite(sprLoudspeaker, 0, 565, 171, {.xscale = -1 - right_, .yscale = 1 + right_});
  }

 private:
  void listen() {
    constexpr float fall = 0.005f;
    const Levels loud = stream_levels(global::music);
    left_ = loud.left / 2, right_ = loud.right / 2;
    const std::vector<float> heard = stream_spectrum(global::music, static_cast<int>(bars_.size()));
    // A bar jumps up with the music but sinks by at most 0.005 a step, so in silence it takes 20
    // steps to fall from 0.1. Bands that the spectrum lacks count as 0.
    for (size_t i = 0; i < bars_.size(); ++i)
      bars_[i] = std::max({i < heard.size() ? heard[i] : 0, bars_[i] - fall, 0.0f});
  }

  void shine(const LevelMain& level) {
    constexpr double chorus = 3224 / 30.0, risen = 160;  // seconds into the song; pixels
    // light_y goes from 185 to 160, so the rise takes 25 steps, while full alpha is reached after
    // 10. Then this branch is closed, and the lights stay on.
    if (light_y > risen && level.puzzle == puzzle::dance && stream_position(global::music) > chorus) {
      show_light = true;
      light_y -= 1;
      light_alpha = std::min(1.0, light_alpha + 0.1);
    }
    light_phase = std::fmod(light_phase + 0.1, 2 * std::numbers::pi);
  }

  void draw_panel(const LevelMain& level) const {
    constexpr Colour night{24, 17, 40}, gold{255, 215, 94}, pink{206, 72, 140};
    draw_rectangle({panel_left, panel_top, panel_right, panel_bottom}, {.colour = night});
    constexpr double tall = 400, highest = panel_bottom - panel_top;
    for (size_t i = 0; i < bars_.size(); ++i) {
      const double x = panel_left + 3 * static_cast<double>(i);
      // Cut off at the panel's height of 111, which a value of 0.2775 already reaches.
      const double top = panel_bottom - std::min(tall * bars_[i], highest);
      draw_rectangle_colours({x, top, std::min(x + 2, panel_right), panel_bottom}, gold, gold, pink, pink, 0.85);
    }
    const TextLook over_bars{.outline = 2};
    draw_text(260, 26, global::strCurrentScore + to_text(level.dancing_score), over_bars);
    draw_text(425, 26, global::strTargetScore + to_text(level.dancing_target_score), over_bars);
  }

  double left_ = 0, right_ = 0;    // how much the loudspeakers swell
  std::array<float, 103> bars_{};  // of the music, low to high
};

// Rises from the mallet.
class BeatScore : public LevelObject {
 public:
  double beat_score = 0;
  FIELDS(LevelObject, beat_score)

  void step() override {
    if (is_paused()) return;
    constexpr double life = 30;
    y -= 1;
    fade_by(1 / life);
  }

  void draw() override {
    // The lower limits are exclusive: 50 itself is Perfect!, but 40 is only Good! and 35 gets no
    // word.
    const char* praise = beat_score >= 50 ? "Perfect!" : beat_score > 40 ? "Nice!" : beat_score > 35 ? "Good!" : "";
    constexpr double above_the_mallet = 60;
    draw_text(x, y - above_the_mallet, to_text(beat_score) + "\n" + praise,
              {.font = fntText16, .alpha = image_alpha, .align = Align::Centre, .valign = Align::Middle, .outline = 1});
  }
};

}  // namespace

const Kind kind::DancingStage{"DancingStage", &kind::LevelObject, make<::DancingStage>, {.depth = 100}};
const Kind kind::BeatScore{"BeatScore", &kind::LevelObject, make<::BeatScore>};
