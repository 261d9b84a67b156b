// What lies flat on a cell, under all fighters.
#include "assets.h"
#include "combat/enemy.h"
#include "combat/field.h"
#include "combat/kind_set.h"
#include "core/countdown.h"
#include "ground.h"
#include "kinds.h"
#include "runtime/world.h"

// A frozen puddle: monsters slide over it towards the house.
class Ice : public OnGround {
 public:
  enum IceAlarm { Melt = 0 };

  void create() override {
    OnGround::create();
    alarm[Melt] = 800;
  }
  // After 800 frames the alarm rings in every frame, and each ring takes another fifteenth off the
  // ice.
  void alarm_event(int) override {
    alarm[Melt] = 1;
    fade_by(1.0 / 15);
  }
  void step() override {
    if (is_paused()) return;
    static const KindSet sure_footed("SailorZombie Slime Shulker TNTZombie Enderman Endermite");
    world().each<Enemy>(kind::Enemy, [this](Enemy& monster) {
      // Added anew in every frame on the ice, so the push grows the longer a monster stays on it.
      // Negative is towards the house. The sure-footed kinds are left out by name.
      if (walks_over(monster, *this, row, 64) && !sure_footed.holds(monster)) monster.knockback_speed -= 0.69;
    });
  }
};

// A scorch mark that crumbles.
class Charred : public OnGround {
 public:
  double time_left = 90;  // frames
  FIELDS(OnGround, time_left)

  void step() override {
    if (is_paused()) return;
    // At one frame per step, the mark keeps its first picture from 90 down to 60, then crumbles by
    // 0.3 a step: picture 15 is reached after 50 steps and stays for about the last ten.
    constexpr double still = 60, last_picture = 15;
    time_left = alarm_go(time_left);
    if (time_left <= still) image_index = std::min(image_index + 0.3, last_picture);
    if (alarm_triggered(time_left)) remove();
  }
};

const Kind kind::Ice{"Ice", &kind::LevelObject, make<::Ice>, {.sprite = sprIcePatch}};
const Kind kind::Charred{"Charred", &kind::LevelObject, make<::Charred>, {.sprite = sprCharred}};
// This and the next have only what OnGround gives them: a row, a depth and a still picture, with
// no timer of their own to end them.
const Kind kind::ZombieCharred{"ZombieCharred", &kind::LevelObject, make<OnGround>, {.sprite = sprZombieCharred}};
static const Kind damager{"Damager", &kind::LevelObject, make<OnGround>, {.sprite = sprDamager}};
