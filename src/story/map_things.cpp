/*
 * Objects of the maps that react to the mouse or merely move: a key between two rooms, a box that
 * switches the dream map's look, butterflies on a fixed path and swaying sunflowers. They work
 * together through the Map that world_map() returns: the box writes its nightmare flag, a
 * butterfly reads it when created, and the key holds the map and sets its talk alarm. The box also
 * saves its state and takes it up again in create().
 */
#include "assets.h"
#include "audio/music.h"
#include "core/layers.h"
#include "core/progress.h"
#include "core/saves.h"
#include "map.h"
#include "runtime/canvas.h"
#include "runtime/numbers.h"
#include "runtime/path.h"
#include "runtime/world.h"

// Small things between the buttons of the maps.

namespace {

// --- The key between the village and the dream

class Dreamkey : public Instance {
 public:
  double bob_phase = 1;  // how far its bobbing is
  // The height is worked out from this and not from the last y, so the bobbing can't drift. One
  // swing takes 60 steps and reaches 10 up and down.
  double rest_y = 0;
  bool on_hold = true;

  FIELDS(Instance, bob_phase, rest_y, on_hold)

  void create() override { rest_y = y; }
  void step() override {
    bob_phase += std::numbers::pi / 30;
    y = rest_y + 10 * std::sin(bob_phase);
    if (!under_mouse()) image_index = 0;
  }
  void pressed(MouseButton button) override {
    if (button != MouseButton::Left || on_hold) return;
    if (world().room() != roomHalloweenMap) return world().go_to(roomHalloweenMap);
    // This branch relies on a map being open in roomHalloweenMap. The map is held before anything
    // else, so that no second choice can be made while the room changes or the talk is about to
    // start.
    Map& map = *world_map();
    map.on_hold = true;
    if (get_next_level(2) > 0) return world().go_to(roomDreamlandMap);
    global::WaitingTalk = 1.11_lv;  // he has yet to fall asleep
    map.alarm[Map::StartTalk] = 1;
  }
  Pointer pointer_on_it() const override { return on_hold ? Pointer::Arrow : Pointer::Hand; }
};

// --- The dream map

class NightmareBox : public Instance {
 public:
  bool open = false;
  bool on_hold = true;  // held with the map

  FIELDS(Instance, open, on_hold)

  void create() override {
    open = global::NightmareBoxOpen != 0;
    show();
  }
  void step() override { show(); }
  void pressed(MouseButton button) override {
    if (button != MouseButton::Left || !answers()) return;
    open = !open;
    if (Map* map = world_map()) map->nightmare = open;
    save_number(global::NightmareBoxOpen, open);
    music_play(open ? global::mscDeepCellar : global::mscDreamlandMap);
    // Removes the butterflies already in the air; one created later removes itself in its create()
    // while the map is a nightmare.
    if (open) world().each(kind::ButterFly, [](Instance& butterfly) { butterfly.remove(); });
  }
  Pointer pointer_on_it() const override { return answers() ? Pointer::Hand : Pointer::Arrow; }

 private:
  // Also refuses once a level has been chosen. Without a map, on_hold alone decides.
  bool answers() const {
    const Map* map = world_map();
    return !on_hold && !(map && map->level_chosen);
  }
  void show() {
    image_speed = 0;
    image_index = open;
  }
};

const Path pathButterFly{
    {{0, 0}, {60, -40}, {130, -10}, {150, 50}, {90, 80}, {30, 60}, {-40, 90}, {-90, 40}, {-50, 0}}};

class ButterFly : public Instance {
 public:
  void create() override {
    image_speed = 1.0 / 3;
    follow(pathButterFly, 1);
    if (const Map* map = world_map(); map && map->nightmare) remove();
  }
  void step() override {
    const double heading = direction();
    // Folds the heading so that up and down give the same tilt: 90 and 270 both become 90 / 2 - 60
    // = -15. The tilt runs from -60 to 30.
    image_angle = (heading <= 180 ? heading : 360 - heading) / 2 - 60;
  }
};

// --- The main map

class MapSunflower : public Instance {
 public:
  bool waving = false;

  FIELDS(Instance, waving)

  void create() override {
    image_speed = 0;
    // The start depends on the place, so a wave crosses the field: a flower at x 600 first turns
    // after 60 frames.
    alarm[0] = round_even(x / 10);
  }
  void alarm_event(int) override { waving = !waving; }
  // It bends, rests, and comes back.
  void step() override {
    depth = 1000 - y;
    image_index = waving ? std::min(image_index + 0.1, 2.5) : std::max(image_index - 0.1, 0.1);
    // While the flower is still bending, the alarm is put back to 60 each frame. Past the
    // threshold it runs down and flips waving, which gives the rest. At the start the index is
    // below 1, so the alarm from create() is left to run.
    if (waving ? image_index < 2 : image_index > 1) alarm[0] = 60;
    if (const Background* land = world().background("Background")) image_alpha = land->alpha;
  }
  void draw() override {
    if (global::shadowSurface.exists()) {
      // Drawing goes to the shadow surface for the life of this object. Its block must end before
      // draw_self(), or the flower itself would land there too.
      const DrawInto shadows(global::shadowSurface);
      draw_sprite(sprite_index, image_index, x, y,
                  {.xscale = image_xscale,
                   .yscale = image_yscale,
                   .angle = image_angle - 120,
                   .blend = colour::black,
                   .alpha = image_alpha / 2});
    }
    draw_self();
  }
};

}  // namespace

const Kind kind::Dreamkey{"Dreamkey", nullptr, make<::Dreamkey>, {.sprite = sprDreamkeyMap, .depth = -1}};
const Kind kind::NightmareBox{"NightmareBox", nullptr, make<::NightmareBox>, {.sprite = sprNightmareBox}};
const Kind kind::ButterFly{"ButterFly", nullptr, make<::ButterFly>, {.sprite = sprButterFly}};
const Kind kind::MapSunflower{"MapSunflower", nullptr, make<::MapSunflower>, {.sprite = sprMapSunflower}};
