/*
 * Hides or narrows the sight of the field. Three kinds are veils that settle on the corner of the
 * view before they are drawn: two of them last until their alarm, and the dusk waits for its timer
 * and then fades. The spikes hold no state of their own, but read from the boss how far they reach
 * and go when it is gone.
 */
#include "assets.h"
#include "core/countdown.h"
#include "core/layers.h"
#include "level/level_main.h"
#include "level/level_object.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "runtime/sound.h"

// What takes the sight of the field.

namespace {

// The pictures are as large as the view; their makers may put them elsewhere.
class Veil : public LevelObject {
 public:
  // Repeated before each drawing, so that the veil stays on a view that moves.
  void pre_draw() override { x = world().view.x, y = world().view.y; }
};

class Blindness : public Veil {
 public:
  void create() override {
    sound_play(sndCave);
    constexpr OnLevels longer{15.01_lv};
    // The first condition that holds wins: 15.01 gets 450 even if it is bloody as well.
    alarm[0] = longer() ? 450 : is_bloody() ? 400 : 300;
  }
  void step() override {
    static const FirstMatch<Colour> tints{{{.levels = {15.01_lv}}, colour::blue},
                                          {{.levels = {15.14_lv}}, colour::orange},
                                          {{.levels = {15.13_lv}}, colour::yellow}};
    // The tint of the level goes before red. With neither, the present colour is kept, so a veil
    // once red stays red.
    image_blend = tints.find(situation(), is_bloody() ? colour::red : image_blend);
  }
  void alarm_event(int) override {
    sound_play(sndSmokey);
    remove();
  }

 private:
  static bool is_bloody() {
    static const LevelSet levels{.levels = {2.14_lv, 2.15_lv, 5.14_lv}};
    const LevelMain* level = level_main();
    // The list of levels is asked first; the count of saucers needs a level object, hence the test
    // for null.
    return levels.hold(situation()) || (level && level->rolled_slime_saucers >= 1);
  }
};

// Darkens the whole field as well; the level brings the light back.
class DarkVeil : public Veil {
 public:
  void create() override {
    sound_play(sndCave);
    alarm[0] = 300;
  }
  void step() override {
    LevelMain* level = level_main();
    if (!level) return;
    // Tested before adding: from 0 it takes 13 steps and ends at 1.04.
    if (level->dark_alpha < 1) level->dark_alpha += 0.08;
    draw_darkness(level->dark_alpha);
  }
  void alarm_event(int) override {
    sound_play(sndSmokey);
    remove();
  }
};

// Faint and black, while night falls.
class DuskVeil : public Veil {
 public:
  double fire_timer = 180;
  FIELDS(Veil, fire_timer)

  void create() override {
    image_alpha = 0.1;
    image_blend = colour::black;
  }
  void step() override {
    if (is_paused()) return;
    fire_timer = timer_go(fire_timer);
    // Nothing fades for the first 180 steps; the faint 0.1 is then gone within two.
    if (fire_timer > 0) return;
    fade_by(1.0 / 15);
  }
};

// They close in from both sides as far as the boss has it.
class NightmareSpike : public Instance {
 public:
  void draw() override {
    const NamedKind boss("Nightmare");
    const LevelMain* level = level_main();
    // Once the boss is gone there is no reach left to read, so the spikes remove themselves and
    // draw nothing more.
    if (!boss.exists()) return remove();
    if (level && level->death == LevelMain::LostAtOnce)  // crushed
      draw_rectangle({0, 0, world().room_width, world().room_height}, {.colour = {173, 12, 12}});
    boss.each([](Instance& nightmare) {
      // Read by name, so the field of the boss must keep this one. At 0 both pictures lie just
      // outside the view; 50 brings each of them 50 pixels in.
      const double reach = get_field(nightmare, "spike_expand").number();
      const View& view = world().view;
      const double width = sprite_width(sprNightmareSpike);
      draw_sprite(sprNightmareSpike, 0, view.x - width + reach, 0, {.blend = colour::red});
      draw_sprite(sprNightmareSpike, 1, view.x + view.width - reach, 0, {.blend = colour::red});
    });
  }
};

constexpr double over_field = -770;

}  // namespace

const Kind kind::Blindness{
    "Blindness", &kind::LevelObject, make<::Blindness>, {.sprite = sprBlindness, .depth = over_field}};
const Kind kind::DarkVeil{
    "DarkVeil", &kind::LevelObject, make<::DarkVeil>, {.sprite = sprBlindness2, .depth = over_field}};
const Kind kind::DuskVeil{
    "DuskVeil", &kind::LevelObject, make<::DuskVeil>, {.sprite = sprBlindness3, .depth = over_field}};
const Kind kind::NightmareSpike{"NightmareSpike", nullptr, make<::NightmareSpike>, {.depth = -841}};
