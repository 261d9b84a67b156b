/*
 * Keeps an armed trap hidden and searches it in every frame for monsters of another party. The
 * first frame that finds some gilds them all, lays a shining floor that later fades by itself, and
 * disarms the trap. From then on the trap is visible and can be hit, and it counts down to its own
 * removal; destroy() then takes the gold off whoever stands on it.
 */
#include "assets.h"
#include "combat/enemy.h"
#include "combat/field.h"
#include "combat/machine.h"
#include "kinds.h"
#include "level/level_table.h"
#include "runtime/world.h"

namespace {

constexpr Colour golden{255, 215, 95};

// The floor under a sprung trap. Nothing can be placed there as long as it shines.
class GoldenFloor : public FieldObject {
 public:
  int row = 0;
  FIELDS(FieldObject, row)

  enum FloorAlarm { Fade = 0 };

  void create() override {
    position_init(y + 32, 0);
    row = get_row(z);
    image_blend = golden;
    image_speed = 0;
    alarm[Fade] = situation().difficulty >= difficulty::hard ? 1440 : 720;
  }
  void alarm_event(int) override {
    // Set to 1 again in every call, so after the long wait the fade goes on frame by frame.
    alarm[Fade] = 1;
    fade_by(1.0 / 15);
  }
};

// An unseen trap: who steps on it turns to gold, and dies of it when the trap crumbles.
class Pagoda : public Machine {
 public:
  bool armed = true;
  // Runs only once armed is false. It equals the 720 that golden_timer gets, so trap and gold
  // share one length.
  double death_timer = 720;
  FIELDS(Machine, armed, death_timer)

  void create() override {
    Machine::create();
    take_cover(true);
  }
  void step() override {
    Machine::step();
    if (stopped || !alive()) return;
    depth = -z - 8;
    image_blend = golden;
    if (armed) lie_in_wait();
    else if (--death_timer <= 0) remove();
  }
  void destroy() override {
    Machine::destroy();
    each_on_it([](Enemy& monster) {
      monster.golden_timer = 0;
      monster.invisible = monster.spectral = false;
      monster.image_blend = colour::white;
    });
  }

 private:
  void take_cover(bool covered) { invincible = invisible = spectral = covered; }

  template <typename Visit>
  void each_on_it(Visit visit) const {
    world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
      if (monster.party != party && walks_over(monster, *this, row)) visit(monster);
    });
  }
  void lie_in_wait() {
    take_cover(true);
    bool any = false;
    each_on_it([&](Enemy& monster) {
      any = true;
      monster.golden_timer = 720;
      monster.invisible = monster.spectral = true;
    });
    // An empty trap returns here, still armed and covered.
    if (!any) return;
    world().create(kind::GoldenFloor, x, y, 10);
    armed = false;
    take_cover(false);
  }
};

}  // namespace

const Kind kind::GoldenFloor{"GoldenFloor", &kind::LevelObject, make<::GoldenFloor>, {.sprite = sprGoldenRoom}};
const MachineKind kind::Pagoda{{"Pagoda", &kind::Machine, make<::Pagoda>, {.sprite = sprPagoda}},
                               {.hp = 800, .embedded = true}};
