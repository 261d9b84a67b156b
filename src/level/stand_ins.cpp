#include "camera.h"
#include "core/progress.h"
#include "phases.h"
#include "runtime/world.h"
#include "text_box.h"
#include "atmosphere.h"

// What others are making at the moment: each line goes when theirs comes.

namespace {
struct Nothing : Instance {};
class Banner : public Instance {
  void create() override { alarm[0] = 75; }
  void alarm_event(int) override {
    level_main()->ReadySetWeapon = false;
    level_main()->alarm[LevelMain::StartBattle] = 1;
    remove();
  }
};
const Kind ready{"ReadyImage", nullptr, make<Banner>, {.visible = false}};
#define STAND_IN(name) const Kind name{#name, nullptr, make<Nothing>, {.visible = false}};
STAND_IN(Mine) STAND_IN(ColorScreen) STAND_IN(ColorScreen2) STAND_IN(Pool) STAND_IN(Pool2)
}  // namespace

void atmosphere_light(LevelMain&) {}
void atmosphere_weather(LevelMain&) {}
