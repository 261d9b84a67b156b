// Cages of monsters. One is thrown in from the right as a ball that unfolds where it lands; whenever the horde calls,
// each lets somebody out. The figure inside turns the faster, the nearer the next flag is.
#include "assets.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "core/easing.h"
#include "core/layers.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "level/effects/dark_smoke.h"
#include "level/enemy_controller.h"
#include "level/field/cell.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "runtime/random.h"
#include "runtime/world.h"
#include "waves/hooks.h"

namespace {

// Throws cages onto the field and lets monsters out of them. A SpawnerCell flies to its target,
// puts a Spawner on the cell it lands in and removes itself. The Spawner breaks the machines
// there, then idles with sparks and a turning figure until the release_spawners hook calls
// release() on every cage. Whether cages are strong is asked anew at each drawing and each
// release, so colour and contents follow the same rule.
bool strong_cages() {
  const LevelMain* level = level_main();
  constexpr OnLevels strong{4.14_lv, 4.15_lv, 5.09_lv};
  return strong() || (level && level->rolled_spawners >= 2);
}

// The creator has to set target_x and target_z, since z itself isn't derived from target_z here.
// The flight lasts 15 unpaused steps, and x and height are computed from falling_time rather than
// added up.
class SpawnerCell : public FieldObject {
 public:
  double target_x = 0, target_z = 0;
  int falling_time = 0;
  int row = 0;
  FIELDS(FieldObject, target_x, target_z, falling_time, row)

  void step() override {
    depth = -z - 1;
    if (is_paused_in_battle()) return;
    constexpr int flight = 15;
    constexpr double edge = 1036, sky = 600;
    ++falling_time;
    x = linear(edge, target_x, flight, falling_time);
    height = ease_in(sky, 0, flight, falling_time);
    position_update(-16);
    row = get_row(z);
    // By now x, z and row are those of the landing, and unfold() needs all three to find the cell.
    if (falling_time == flight) unfold();
  }

 private:
  void unfold() {
    sound_play(sndOdd, {.priority = 10});
    world().each<Cell>(kind::Cell, [this](const Cell& cell) {
      // Spawner::create() adds 32 to y to get its z, so the 32 is taken off here: landing at z 200
      // creates it at y 168, and it stands at z 200 again. Where no cell holds the spot there is
      // smoke but no cage.
      if (cell.holds(x, row)) world().create<FieldObject>(kind::Spawner, cell.x + 40, z - 32, depth);
    });
    for (int i = 0; i < 10; ++i) {
      auto& puff = world().create<DarkSmoke>(kind::DarkSmoke, target_x, target_z, -709);
      puff.type = DarkSmoke::FliesOut;
      puff.pausable = false;
      puff.radius = random_looks().real(5, 10);
      puff.angle = random_looks().real(0, 360);
      puff.image_blend = colour::dark_grey;
    }
    remove();
  }
};
const Kind spawner_cell{"SpawnerCell", &kind::LevelObject, make<SpawnerCell>, {.sprite = sprSpawnerCell}};

class Spawner : public FieldObject {
 public:
  int party = 0, row = 0;
  double figure_speed = 0, figure_frame = 0;  // of the figure: pictures a frame, and which it shows
  FIELDS(FieldObject, party, row, figure_speed, figure_frame)

  void create() override {
    position_init(y + 32, 0);
    // The side opposed to the player's, with sides numbered 0 and 1. Whatever is let out inherits
    // it.
    party = 1 - global::OwnParty;
    row = get_row(z);
    // Needs the row, which in turn needs the z from position_init().
    break_machines_at(x, row);
  }

  void step() override {
    depth = -z - 1;
    position_update(-32);
    if (is_paused_in_battle()) return;
    spark(-2);
    // Between two releases the figure never slows down, even when the wave count passes a flag and
    // haste() drops. Only release() sets it back to 0.
    figure_speed = std::max(figure_speed, haste());
    figure_frame = std::fmod(figure_frame + figure_speed, 68);
  }

  void pre_draw() override { GroundShadow{.x = x, .y = ground - 8}.draw(); }
  void draw() override {
    const Colour iron = strong_cages() ? stain(colour::red) : image_blend;
    // The figure stands between back and cover, so this order puts it behind the bars. Only the
    // iron is stained.
    draw_sprite(sprSpawnerBack, 0, x, y, {.blend = iron});
    draw_sprite(sprSpawnerZombie, figure_frame, x, y);
    draw_sprite(sprSpawnerCover, 0, x, y, {.blend = iron});
  }

  void release() {
    spark(20);
    figure_speed = 0;
    strong_cages() ? send(MonsterId::HelmetRedZombie, MonsterId::RedZombie)
                   : send(MonsterId::Zombie, MonsterId::HelmetZombie);
    constexpr OnLevels soldiers_too{6.06_lv};
    // This one comes in addition to the first monster.
    if (soldiers_too()) send(MonsterId::NetherWarrior, MonsterId::NetherLeader);
  }

 private:
  double haste() const {
    const EnemyController* waves = enemy_controller();
    if (!waves || !waves->open || waves->waves_to_flag <= 0) return 1;
    // With 10 waves to a flag, wave 3 gives 5 * 4 / 10 = 2 pictures a frame, wave 9 the full 5,
    // and wave 10 starts over at 0.5. The check above keeps the division from meeting a zero.
    return 5.0 * (waves->wave % waves->waves_to_flag + 1) / waves->waves_to_flag;
  }
  void spark(double count) {
    sparks_.set_depth(depth + 1);
    sparks_.burst(around(x, y, 32), global::partEmber, count);
  }
  void send(MonsterId from, MonsterId to) {
    // Draws from a stretch of MonsterId, so the order of that enum matters: a monster inserted
    // between the two ends could come out of the cage as well.
    const auto type = static_cast<MonsterId>(random_whole(static_cast<int>(from), static_cast<int>(to)));
    if (Enemy* monster = enemy_create(x, z, type, party)) monster->position_init(z + 8, height);  // where monsters walk
  }
  Particles sparks_;
};

// The constant is there for its initialiser, which registers the answer when the program starts.
const bool answered =
    hook::release_spawners.answer([] { world().each<Spawner>(kind::Spawner, [](Spawner& cage) { cage.release(); }); });

}  // namespace

const Kind kind::Spawner{"Spawner", &kind::LevelObject, make<::Spawner>, {.sprite = sprSpawnerBack}};
