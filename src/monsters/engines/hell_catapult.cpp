/*
 * Lets a siege engine stop and throw at whoever is ahead, and sets up the archer who drives it.
 * act() first moves the engine as usual, then looks for a target, counts down and hands over to
 * throw_at(), until the shots are spent.
 */
#include "core/countdown.h"
#include "monsters/aim.h"
#include "monsters/bow.h"
#include "projectiles/kinds.h"
#include "projectiles/lobbed.h"
#include "siege_engine.h"

// Stops as soon as somebody is ahead, however high or low, and throws at him.
class HellCatapult : public SiegeEngine {
 public:
  static constexpr int every = 150;
  double attack_timer = every;
  int shots_left = 20;
  FIELDS(SiegeEngine, attack_timer, shots_left)

 protected:
  void act() override {
    constexpr double furthest = 940;
    static const KindSet spared("Brain");
    SiegeEngine::act();
    // Comes after the common step, in which the engine may have come to its end.
    if (!alive() || mode == OnShow || dead || shots_left <= 0) return;
    Combatant* target =
        x > furthest ? nullptr
                     : target_towards(*this, -facing(), [](const Combatant& other) { return !spared.holds(other); });
    // The count is kept while nobody is ahead, so the next target may be thrown at sooner than 150
    // frames after it is seen.
    if (!target) {
      mode = Walking;
      return;
    }
    stand();
    attack_timer = timer_go(attack_timer);
    if (!alarm_triggered(attack_timer)) return;
    attack_timer = every;
    // At 150 frames a throw, the 20 shots last for 3000 frames of standing.
    --shots_left;
    throw_at(*target);
  }

 private:
  void throw_at(const Combatant& target) {
    // The flight time goes by the engine's own height. Every distance is divided by it, so that
    // height and row are reached together: a target 160 further down and a flight of 50 frames
    // give 3.2 a frame.
    const double frames = flight_frames(18.5, height);
    Bullet& shot = shoot(kind::Caly, 80, 0, 160);
    shot.x = x + 40;
    shot.xspeed = (target.x - x) / frames;
    shot.yspeed = (target.height - height) / frames;
    shot.zspeed = (target.z - z) / frames;
  }
};

static const EngineKind hell_catapult{
    {{"HellCatapult", &kind::Enemy, make<HellCatapult>, {.sprite = sprHellCatapult}},
     {.hp = 1100,
      .speed = -1.1,
      .changes = {{{.from_difficulty = difficulty::hardest}, {.hp = 1650}}},
      .material = Material::Stone,
      .cries = sounds::skeleton_cries}},
    {.crushes = {.giants = KindSet("MutantZombie"), .engines = KindSet("HellChariot")},
     .shakes_off_slowness = false,
     .wears_from = 200,
     .wears = 2,
     .shakes_from = 200,
     .shake = 2,
     .chimney = false,
     .blast = 0,
     .crew = {{.type = MonsterId::HellCatapultDriver}}}};

// An ordinary humanoid with a bow of its own. The pull of 5 fills the bow in 31 frames instead of
// the usual 101.
static const MonsterKind driver{{"HellCatapultDriver", &kind::Enemy, make<Humanoid>, {.sprite = sprHellCatapultDriver}},
                                {.hp = 600,
                                 .speed = -29.0 / 30,
                                 .material = Material::Bone,
                                 .non_melee = true,
                                 .fire_resistance = true,
                                 .abilities = {with<Bow>({.pull = 5})},
                                 .cries = sounds::skeleton_cries,
                                 .swims = true}};
