// A trap on which nobody should step: the whole row burns, friend and foe, machines most of all.
#include "assets.h"
#include "combat/bursts.h"
#include "combat/machine.h"
#include "core/countdown.h"
#include "core/particle_types.h"
#include "ground.h"
#include "kinds.h"
#include "level/field/cell.h"
#include "level/level_main.h"
#include "runtime/world.h"

namespace {

ParticleType grey_smoke() {
  ParticleType smoke = global::partSmoke;
  smoke.colours = {colour::grey};
  return smoke;
}

// Waits until somebody stands on it, then lays a BurningCell on every cell of its row and counts
// down until it can do so again. It does no damage itself: the flames live and burn on their own.
class FireTrap : public OnGround {
 public:
  int rearm_timer = 1;  // frames until it is armed again
  FIELDS(OnGround, rearm_timer)

  void create() override {
    OnGround::create();
    image_blend = armed;
    sound_play(sndFireBall, {.priority = 2});
  }
  void step() override {
    const LevelMain* level = level_main();
    // The row comes from where it was placed, so a trap outside the rows of this level takes
    // itself away. Without a level there is nothing to compare with, and it stays.
    if (level && (row < 1 || row > level->row_count)) return remove();
    if (is_paused()) return;
    if (rearm_timer > 0) --rearm_timer;
    if (rearm_timer == 0 && stepped_on()) set_row_on_fire();
    image_blend = rearm_timer > 0 ? colour::red : armed;
  }

 private:
  static constexpr Colour armed{255, 160, 64};

  // Reaches 34 pixels to the left and 36 to the right, edges excluded: a trap at x = 100 feels 66
  // < x < 136. The party is not asked, but whoever is in the air or weightless does not set it
  // off.
  bool stepped_on() const {
    return world().any<Combatant>(kind::Object, [&](const Combatant& other) {
      return other.row == row && other.x > x - 34 && other.x < x + 36 && other.height <= 0 && !other.weightless;
    });
  }
  void set_row_on_fire() {
    // Longer than the 180 frames of fire and the 15 of fading out, so the old flames are gone
    // before the row can burn again.
    rearm_timer = 230;
    for (const Sound roar : {sndFireOpen, sndFireOpen, sndFireBall}) sound_play(roar, {.priority = 2});
    world().each<Cell>(kind::Cell, [this](const Cell& cell) {
      // The flame adds 32 to its y when it is created, so 32 is taken off here to bring its ground
      // line back to that of the cell.
      if (cell.row == row) world().create(kind::BurningCell, cell.x + 40, cell.z - 32);
    });
  }
};
const Kind fire_trap{"FireTrap", &kind::LevelObject, make<FireTrap>, {.sprite = sprFireTrap}};

}  // namespace

class BurningCell : public FieldObject {
 public:
  int row = 0;
  double fire_timer = 180;
  FIELDS(FieldObject, row, fire_timer)

  enum FireAlarm { Spark = 0 };

  void create() override {
    position_init(y + 32, 0);
    row = get_row(z);
    depth = -z - 1;
    image_alpha = 0.1;
    image_speed = 0.5;
    alarm[Spark] = 1;
  }
  void alarm_event(int) override {
    // Set again before the early return, or the sparks would never start: the first alarms come
    // while the flame is still fading in.
    alarm[Spark] = 2;
    if (image_alpha < 1) return;
    const Emission cell{x - 40, ground - 24, x + 40, ground};
    for (const ParticleType& type : {global::partCursedFire, rising_dot(colour::lime), grey_smoke()})
      global::ps_above.burst(cell, type, 1);
  }
  void step() override {
    if (is_paused()) return;
    fire_timer = timer_go(fire_timer);
    // From 0.1 it takes 27 frames to be fully visible, and 15 to vanish once the timer has run
    // out. It hurts only at full strength, so both fades are harmless.
    image_alpha = std::min(image_alpha + (fire_timer > 0 ? 1.0 / 30 : -1.0 / 15), 1.0);
    // The small margins here and below absorb the rounding of the added fractions.
    if (image_alpha > 1 - 1e-5) image_alpha = 1, burn();
    if (image_alpha <= 1e-5) remove();
  }
  void pre_draw() override { draw_light(x, y, 80, 80, colour::lime, image_alpha); }

 private:
  void burn() {
    constexpr double hurt = 2.5, hurt_of_machines = 12.5;
    world().each<Combatant>(kind::Object, [&](Combatant& other) {
      // Less than 64 to either side is wider than the 80 pixels of sparks: between two flames 80
      // apart, a fighter 40 from each is hurt by both in every frame.
      if (other.row != row || std::abs(other.x - x) >= 64 || other.height > 0 || other.fire_resistance) return;
      other.take_damage(other.role == Role::Machine ? hurt_of_machines : hurt, DeathReason::Ordinary, DamageType::Plain,
                        Combatant::Body);
    });
  }
};
const Kind kind::BurningCell{"BurningCell", &kind::LevelObject, make<::BurningCell>, {.sprite = sprFireRoom}};
