/*
 * A touch by a swimming monster or a star shard starts the whirl, and nothing here stops it again.
 * From then on each step splashes, catches whoever is within reach and sinks the hopper faster,
 * until it is deep enough to die and be removed. Caught monsters get the centre of the whirl and
 * their own place on it written into their fields.
 */
#include "assets.h"
#include "combat/bursts.h"
#include "combat/enemy.h"
#include "combat/field.h"
#include "combat/kind_set.h"
#include "combat/machine_painter.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "level/field/cell.h"
#include "level/field/water.h"
#include "level/kinds.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/world.h"

// Lies in the water until a swimmer touches it: then it goes down in a whirl and takes along all that swim round it.
// With a star shard the whirl spans three rows.
class VortexHopper : public Machine {
 public:
  bool spinning = false;
  int spin_time = 0;  // frames
  FIELDS(Machine, spinning, spin_time)

  bool cracks_on_leaving() const override { return !spinning; }

  void touched_by(Combatant& other) override {
    // With a star shard step() starts the whirl by itself, so a touch has nothing to add.
    if (stopped || star_power || spinning || other.role != Role::Monster) return;
    const auto& monster = static_cast<const Enemy&>(other);
    if (monster.in_water && !monster.spinning) spin();
  }
  void placed(Cell* cell) override {
    // Set before the base class handles the placing, so that it already finds the hopper sunk.
    if (cell && cell->type == Cell::Water) height = -24;
    Machine::placed(cell);
  }
  void step() override {
    Machine::step();
    if (stopped || !alive()) return;
    if (star_power && !spinning) spin();
    if (!spinning) return;
    // Once it spins it can neither be put to sleep nor be given a shard, which would change the
    // reach of a whirl already running.
    sleepable = false;
    takes_no_star_shard = true;
    spin_time += 1;
    splash();
    world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
      if (catches(monster)) draw_in(monster);
    });
    // After n frames it has sunk by n(n + 1) / 6. From -24 down to -64 that takes about fifteen
    // frames, as 15 * 16 / 6 = 40.
    height -= spin_time / 3.0;
    if (height > -64) return;
    die(DeathReason::AtOnce);
    remove();
  }

  // The water hides its lower part.
  void compose(MachinePainter& paint) const override {
    // At a height of -24 the upper 40 of the 64 lines are left to see.
    if (height > 0) Machine::compose(paint);
    else if (height > -64) paint.cut(sprite_index, image_index, {0, 0, 64, 64 + height}, -32, -32);
  }

 private:
  void spin() {
    spinning = true;
    sound_play(sndVortex, {.priority = 10});
    auto& whirl = world().create<Vortex>(kind::Vortex, x, y, 19);
    whirl.hopper = this;
    if (star_power) whirl.max_size = 1;
  }

  bool catches(const Enemy& monster) const {
    static const KindSet too_tall(
        "MutantZombie SkeletonMage Hostant RedMuta SkeletonWarrior NetherLeader NetherWarrior NetherArcher WitherMage "
        "SkeletonServant NetherServant Reverser Berserker Creeper AngryReverser RealSkeletonMage PirateMuta");
    // A monster whose top lies 32 or more below the hopper is out of reach; with the hopper at -24
    // that means a top at -56 or lower.
    if (monster.party == party || !monster.in_water || monster.height + monster.y - monster.box().top <= height - 32 ||
        too_tall.holds(monster))
      return false;
    // The wide whirl measures from the monster's middle, the small one below by any overlap of its
    // body with the 64 wide strip round the hopper.
    if (star_power) return std::abs(monster.row - row) <= 1 && point_distance(monster.x, monster.z, x, z) <= 112;
    const Box body = monster.box();
    return monster.row == row && body.right > x - 32 && body.left < x + 32;
  }

  void draw_in(Enemy& monster) const {
    monster.vortex_x = x;
    monster.vortex_z = z;
    // draw_in() comes again in each frame for the same monster. Radius and angle are taken at the
    // first catch alone, or its path round the centre would start over each time.
    if (!monster.spinning) {
      monster.spin_radius = point_distance(x, z, monster.x, monster.z);
      monster.spin_angle = point_direction(x, z, monster.x, monster.z);
    }
    monster.spinning = 1;
    monster.position_set_speed(0, 0, 0);
    // Set directly, without take_damage().
    monster.hp = 0;
  }

  void splash() const {
    const double radius = star_power ? 212 : 54;
    const ParticleType drop = falling_drop(water_is_blood() ? colour::red : colour::aqua);
    // Nine tries a frame for the wide whirl, one for the small. A try that falls on land is
    // dropped, not repeated.
    for (int i = star_power ? 9 : 1; i > 0; --i) {
      const double at_x = x + random_looks().real(-radius, radius), at_y = y + random_looks().real(-radius, radius);
      if (!over_water(at_x, get_row(at_y))) continue;
      global::ps_above.burst(at_x, at_y, drop, 1);
      global::ps_above.burst(at_x, at_y, water_is_blood() ? global::partBubbleRed : global::partBubble, 1);
    }
  }
};

const MachineKind kind::VortexHopper{
    {"VortexHopper", &kind::Machine, make<::VortexHopper>, {.sprite = sprVortexHopper}}};
