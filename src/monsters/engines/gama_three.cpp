/*
 * Adds a beam on a timer to the common siege engine. act() counts `beam_timer` down, cut() lays
 * the beam along the row, and the same timer sets how fast the gear turns that draw_own_limb()
 * shows.
 */
#include "combat/games.h"
#include "core/countdown.h"
#include "projectiles/kinds.h"
#include "projectiles/snipe.h"
#include "runtime/world.h"
#include "siege_engine.h"

// A small armoured toad with a beam that cuts through its whole row. The gear on its back stands still when it is
// ready.
class GamaThree : public SiegeEngine {
 public:
  double beam_timer = 300, gear_angle = 0;
  FIELDS(SiegeEngine, beam_timer, gear_angle)

 protected:
  void act() override {
    constexpr WaitRow wait{200, 350};
    if (on_field() && !dead && !unable && mode != OnShow) {
      beam_timer = alarm_go(beam_timer);
      if (alarm_triggered(beam_timer)) cut();
    }
    // The gear slows down with the count: 3 degrees a frame at 300, 1 at 100. It has to come
    // before the new wait is drawn, which would set it spinning again.
    gear_angle = std::fmod(gear_angle + 0.01 * beam_timer, 360);
    if (beam_timer <= 0) beam_timer = wait.drawn();
    SiegeEngine::act();
  }
  void draw_own_limb(const Limb& limb, const LimbPlace& place) const override {
    draw_limb(limb, 0, {place.x, place.y, gear_angle});
  }

 private:
  void cut() {
    constexpr double length = 5000;
    sound_play(sndLaser, {.priority = 10});
    auto& beam = world().create<SnipeBlade>(kind::SnipeBlade, x - 30 * image_xscale, y - 30, 99);
    beam.position_init(beam.y + height + 32, height + 32);
    // The sign turns the beam: to the right from the players' side, otherwise to the left.
    beam.image_xscale = on_players_side() ? length : -length;
    beam.image_yscale = 2;
    beam.image_blend = colour::aqua;
    beam.damage = player_sends_monsters() ? 150 : 60;
    beam.party = party;
  }
};

static const EngineKind gama_three{
    {{"GamaThree", &kind::Enemy, make<GamaThree>, {.sprite = sprGamaThree}},
     {.hp = 600, .speed = -0.6, .material = Material::Stone}},
    {.crushes = {.giants = KindSet("MutantZombie RedMuta Hostant"), .engines = KindSet("HellChariot NetherBallista")},
     .shakes_off_slowness = false,
     .wears_from = 100,
     .shakes_from = 100,
     .chimney = false,
     .smokes = false,
     .blast = 50}};
