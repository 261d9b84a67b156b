#include "combat/cart.h"
#include "core/countdown.h"
#include "monsters/ability.h"
#include "monsters/throw_ahead.h"
#include "runtime/world.h"
#include "siege_engine.h"

// Stops at the edge of the field, throws ten imps over it and drives on. Its driver is thrown out of the wreck.
class ImpPult : public SiegeEngine {
 public:
  static constexpr WaitRow wait{150, 200};
  double attack_timer = wait.drawn();
  int shots_left = 10;
  FIELDS(SiegeEngine, attack_timer, shots_left)

 protected:
  void act() override {
    constexpr double line = 1020;
    SiegeEngine::act();
    if (!alive() || mode == OnShow || dead || shots_left <= 0) return;
    if (x >= line) {
      mode = Walking;
      return;
    }
    stand();
    attack_timer = timer_go(attack_timer);
    if (!alarm_triggered(attack_timer)) return;
    attack_timer = wait.drawn();
    --shots_left;
    throw_ahead(*this, MonsterId::Imp, x - 85 * image_xscale, height + 60);
  }
  void let_crew_out() override {
    if (cart_is_coming()) return;  // he would be thrown over it, and the house stands open behind it
    Enemy* driver = enemy_create(x - 110 * image_xscale, z, MonsterId::PirateSkeletonEX, party);
    if (!driver) return;
    driver->position_init(z, 180);
    driver->being_thrown = true;
  }
  Pose pose() const override {
    Pose pose = SiegeEngine::pose();
    pose.variant = shots_left > 0 ? 0 : 1;  // of the fire
    return pose;
  }

 private:
  bool cart_is_coming() const {
    return world().any<Cart>(kind::Cart, [this](const Cart& cart) { return !cart.still && cart.row == row; });
  }
};

static const EngineKind imp_pult{
    {{"ImpPult", &kind::Enemy, make<ImpPult>, {.sprite = sprImpPult}},
     {.hp = 1100, .speed = -1.1, .material = Material::Stone, .cries = sounds::skeleton_cries}},
    {.crushes = {.giants = KindSet("MutantZombie RedMuta")},
     .shakes_off_slowness = false,
     .wears_from = 200,
     .wears = 2,
     .shakes_from = 200,
     .shake = 2,
     .chimney = false,
     .blast = 0,
     .works_standing = true}};
