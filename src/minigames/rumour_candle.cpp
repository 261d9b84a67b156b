#include "assets.h"
#include "audio/music.h"
#include "core/progress.h"
#include "kinds.h"
#include "rumour_cases.h"
#include "runtime/canvas.h"
#include "runtime/random.h"
#include "runtime/world.h"
#include "story/map.h"

// The candle on the maps of the castle and of the tombs. It burns once there is something to be cleared up.

namespace {

class RumourCandle : public Instance {
 public:
  bool open = false;
  bool on_hold = false;  // held with the map

  FIELDS(Instance, open, on_hold)

  void create() override { image_speed = 0; }
  void step() override {
    constexpr int levels_before = 9;
    open = get_next_level(castle() ? 3 : 4) > levels_before;
    if (world().frames % 3 == 0) flame_ = static_cast<int>(random_looks().whole(0, 44));
  }
  void pressed(MouseButton button) override {
    Map* map = world_map();
    if (button != MouseButton::Left || on_hold || !open || !map) return;
    music_set_fade(-1, -1.0 / 30);
    global::CrusherLevel = castle() ? 1 : 2;
    map->entering_crusher = true;
  }
  void draw() override {
    constexpr int jolts = 3;  // now and then
    draw_self();
    if (!open) draw_sprite(sprRumourCandle, 0, x, y);
    else if (flame_ < jolts) draw_sprite(sprRumourCandleShake, flame_, x, y);
    else draw_sprite(sprRumourCandleLit, (flame_ - 2) / 2, x, y);
    if (bars_the_way() && !on_hold)  // who heard of it yesterday may have forgotten
      draw_sprite(sprPointArrow, 0, x, y - 80 + 5 * std::sin(world().frames / 5.0), {.yscale = -1});
  }
  Pointer pointer_on_it() const override { return open && !on_hold ? Pointer::Hand : Pointer::Arrow; }

 private:
  int flame_ = 0;
  static bool castle() { return world().room() == roomDavirovavurMap; }
  static bool bars_the_way() { return global::LevelLocked && get_next_level(castle() ? 3 : 4) == 10; }
};

}  // namespace

const Kind kind::RumourCandle{
    "RumourCandle", nullptr, make<::RumourCandle>, {.sprite = sprRumourCandleBase, .depth = -10}};
