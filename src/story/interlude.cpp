/*
 * Plays a fixed sequence along the instance's timeline. moment() switches titles and music at set
 * steps, step() works out from the same position which scene is on, and an alarm adds the letters
 * of its caption. global::NextInterlude must be set before the room is entered, as it picks the
 * story, the captions and the titles' frame. At the end the chapter is marked as visited and its
 * first level starts.
 */
#include <algorithm>

#include "assets.h"
#include "audio/music.h"
#include "core/progress.h"
#include "core/saves.h"
#include "core/texts.h"
#include "kinds.h"
#include "level/course/entry.h"
#include "level/level_main.h"
#include "map.h"
#include "runtime/canvas.h"
#include "runtime/random.h"
#include "runtime/utf.h"

// The way into a chapter: three titles, four paintings that pass by with a caption each, then its first level.

namespace {

struct Story {
  Sprite paintings;
  LevelCode level;
  int& visited;
  bool by_lamplight = false;
};
constexpr Story stories[] = {{sprPainting01, 3.01_lv, global::CastleVisited, true},
                             {sprPainting02, 4.01_lv, global::MausoleumVisited}};

constexpr int titles = 3, scenes = 4;
// Scenes begin at 300, 750, 1200 and 1650, and the last ends at 2100. moment() has its steps
// written out, so the fade of the music at 2100 doesn't follow a change made here.
constexpr double first_scene = 300, scene_length = 450, last_scene_over = first_scene + scenes * scene_length;

class Interlude : public Instance {
 public:
  std::array<double, titles> alpha{};
  std::array<bool, titles> title_comes{};
  bool ending = false;  // the titles go
  double light_alpha = 0;
  std::array<double, scenes> painting_position{};
  int told_scene = 0, letters_written = 0;  // the scene, and how much of its caption has been written

  FIELDS(Instance, alpha, title_comes, ending, light_alpha, painting_position, told_scene, letters_written)

  void create() override {
    alarm[WriteLetter] = first_scene + 30;
    run_timeline();
  }
  void alarm_event(int) override {
    // At 7 steps a letter, a scene of 450 steps has time for about 64; a longer caption isn't
    // written to its end.
    alarm[WriteLetter] = 7;
    ++letters_written;
  }
  void moment(int step) override;
  void step() override;
  void draw() override;

 private:
  enum { WriteLetter };
  static const Story& story() { return stories[global::NextInterlude]; }
  void draw_lamplight();
  Surface dark_;
};

void Interlude::moment(int step) {
  switch (step) {
    case 30: title_comes[0] = true; break;
    case 90:
      title_comes[1] = true;
      music_play(global::mscInterlude);
      music_set_fade(1, 0);
      break;
    case 150: title_comes[2] = true; break;
    case 240: ending = true; break;
    case 2100: music_set_fade(-1, -1.0 / 60); break;
    case 2190:
      save_number(story().visited, 1);  // who leaves on the way sees it all again
      global::StageTransition = LevelMain::FromTheDark;
      level_goto(level_room(story().level), story().level);
      music_set_fade(-1, 0);
      break;
  }
}

void Interlude::step() {
  // A title takes 30 steps to come or go. Sent away at 240, all are gone by about 270, before the
  // first painting.
  for (size_t i = 0; i < titles; ++i)
    if (ending || title_comes[i]) alpha[i] = std::clamp(alpha[i] + (ending ? -1 : 1) / 30.0, 0.0, 1.0);

  const double time = timeline_position - first_scene;
  if (time < 0 || timeline_position >= last_scene_over) {
    letters_written = 0;
    return;
  }
  const int scene = static_cast<int>(time / scene_length);
  if (scene != told_scene) letters_written = 0;
  told_scene = scene;
  // At 800 a painting is past the right edge of the window, by which draw() knows that it is over.
  for (int passed = 0; passed < scene; ++passed) painting_position[passed] = 800;
  painting_position[scene] -= 600 / scene_length;
  // The light comes in 20 steps and goes in the last 30, so that one painting gives way to the
  // next in the dark.
  const bool darkens = time - scene * scene_length >= scene_length - 30;
  light_alpha = std::clamp(light_alpha + (darkens ? -1.0 / 30 : 0.05), 0.0, 1.0);
}

// The paintings hang in the dark, and somebody holds a lamp.
void Interlude::draw_lamplight() {
  if (!dark_.exists()) {
    dark_ = Surface(800, 600);
    const DrawInto into(dark_);
    clear(colour::black, 1);
    const BlendScope light(Blend::Subtract);
    constexpr double reach = 24;  // into the corners, where it is nearly spent
    draw_sprite(sprLight, 0, 400, 300, {.xscale = reach, .yscale = reach});
  }
  draw_surface(dark_, 0, 0);
}

void Interlude::draw() {
  int scene = 0;  // the first that isn't over hides all behind it
  while (scene + 1 < scenes && painting_position[scene] >= 800) ++scene;
  draw_sprite(story().paintings, scene, painting_position[scene], 0);
  if (story().by_lamplight) draw_lamplight();
  draw_rectangle({0, 520, 800, 600}, {.colour = colour::black, .alpha = 0.3});

  const std::string& caption = global::strStory[global::NextInterlude][told_scene + 1];
  draw_text(16, 544, first_characters(caption, letters_written),
            {.font = fntText16, .colour = {246, 228, 170}, .outline = 2});
  // This covers the painting and its caption, and the random part makes the light flicker. The
  // titles are drawn after it and show on black.
  draw_rectangle({0, 0, 800, 600}, {.colour = colour::black, .alpha = 1 - light_alpha + random_looks().real(0, 0.1)});

  constexpr std::pair<Sprite, double> lines[titles] = {
      {sprInterludeTitle1, 185}, {sprInterludeTitle2, 288}, {sprInterludeTitle3, 335}};
  for (size_t i = 0; i < titles; ++i)
    draw_sprite(lines[i].first, global::NextInterlude, 400, lines[i].second, {.alpha = alpha[i]});
}

}  // namespace

const Kind kind::Interlude{"Interlude", nullptr, make<::Interlude>};
