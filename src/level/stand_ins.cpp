#include "camera.h"
#include "core/progress.h"
#include "phases.h"
#include "runtime/world.h"
#include "text_box.h"

// What others are making at the moment: each line goes when theirs comes.

namespace {
struct Nothing : Instance {};
class Camera : public Instance {
 public:
  void create() override { x = 400, y = 300; }
  void step() override { world().view.x = x - 400, world().view.y = y - 300; }
  void alarm_event(int) override {
    x = 620;
    if (LevelMain* level = level_main()) level->alarm[mode == 1 ? LevelMain::LayHazards : LevelMain::StartBattle] = mode == 2 ? -1 : 30;
  }
  int mode = 0;
  FIELDS(Instance, mode)
};
const Kind camera{"Camera", nullptr, make<Camera>, {.visible = false}};
#define STAND_IN(name) const Kind name{#name, nullptr, make<Nothing>, {.visible = false}};
STAND_IN(Room) STAND_IN(AirRoom2) STAND_IN(AirRoom3) STAND_IN(AirRoom4) STAND_IN(LavaRoom) STAND_IN(WaterRoom)
STAND_IN(Picking) STAND_IN(Mine)
}  // namespace

void camera_move(double delay, int mode) {
  if (auto* camera = world().first<Camera>(*kind_find("Camera"))) camera->mode = mode, camera->alarm[0] = delay + 30;
}
void open_card_chooser() { camera_move(1, 1); }
bool show_text_box(int, bool, double) { return true; }
