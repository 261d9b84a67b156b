/*
 * Takes a mine from buried to exploded, and lets it throw seeds that become further mines. The
 * alarm sets rises, rise() then runs for 32 steps and sets ready, and from then on a monster's
 * touch leads to burst(). A star shard makes sow() choose cells and throw a TNTSeed at each, whose
 * plant() creates a new mine with its alarm nearly due. Both ends of that throw ask takes_mine(),
 * because the cell may change during the flight.
 */
#include "assets.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/games.h"
#include "combat/machine_painter.h"
#include "kinds.h"
#include "level/camera.h"
#include "level/field/cell.h"
#include "level/level_table.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/world.h"

// Ground to lie in: no water, and no air as beside the flying ship.
static bool takes_mine(const Cell& cell) {
  return cell.type == Cell::Land && !cell.over_void && cell.machine_type == Cell::Free;
}

// Buried at first. Once it has come up, the first monster to touch it sets it off. A star shard sows two more.
class MineTNT : public Machine {
 public:
  static constexpr double range = 120;
  bool rises = false, ready = false;
  int rise_time = 0;
  double head_out = 0, head_speed = 0;
  double dirt_frame = 0;  // of the heap of earth
  FIELDS(Machine, rises, ready, rise_time, head_out, head_speed, dirt_frame)

  enum MineAlarm { Rise = 0 };

  void create() override {
    Machine::create();
    // The wait is 1 where the player sends the monsters, 450 from hard difficulty upwards and 200
    // otherwise.
    alarm[Rise] = player_sends_monsters() ? 1 : situation().difficulty >= difficulty::hard ? 450 : 200;
  }
  void alarm_event(int) override {
    rises = true;
    sound_play(sndDirtRise, {.priority = 10});
  }
  void step() override {
    Machine::step();
    if (stopped || !alive()) return;
    if (star_power) sow();
    if (rises) rise();
  }
  void touched_by(Combatant& enemy) override {
    if (!stopped && ready && enemy.role == Role::Monster && enemy.hp > 0) burst();
  }
  // A mine broken while rising or ready still explodes; one that is still buried just disappears.
  void break_down() override {
    remove();
    if (ready || rises) burst();
  }

  void compose(MachinePainter& paint) const override {
    // The height of the strip and its offset change together and add up to 27, so the bomb seems
    // to grow out of a fixed line in the earth. Up to 5 there is nothing to show.
    if (head_out > 5) paint.cut(sprMineTNTBomb, 0, {2, 0, 66, head_out - 5}, -32, 32 - head_out);
    paint.part(sprDirtGround, dirt_frame);
  }

 private:
  void rise() {
    constexpr int frames = 32, slows_down = 24;
    // The speed grows for 25 steps (rise_time 0 to 24) to about 3.06, then falls for 7 and ends
    // slightly negative, so the head overshoots and settles. That brings head_out to about 47.4,
    // which the rounding at the end makes 48.
    head_speed += rise_time <= slows_down ? 0.122222222222222 : -0.488888888888889;
    rise_time += 1;
    dirt_frame = std::min(dirt_frame + 0.5, 5.0);
    head_out += head_speed;
    particles().burst({x - 28, y + 28, x + 28, y + 28, Area::Line}, thrown_up_dirt(), 4);
    if (rise_time < frames) return;
    ready = true;
    rises = false;
    head_speed = 0;
    head_out = std::ceil(head_out);
  }

  void burst() {
    burst_explosion(x, y, range, 64, 64);
    shake_view(15);
    constexpr OnLevels first_lesson{0_lv};  // no bodies are to lie in its way
    const DeathReason reason = first_lesson() ? DeathReason::AtOnce : DeathReason::Ordinary;
    die(DeathReason::AtOnce);
    // With both flags down, neither touched_by() nor break_down() can start a second burst while
    // explode() does its work.
    ready = rises = false;
    remove();
    explode({x, y, z, party, range}, 1000, DamageType::Plain, reason);
  }

  void sow() {
    star_power = 0;
    sound_play(sndFuse, {.priority = 10});
    // A mine still buried is hurried up as well; one that is rising or ready is left as it is.
    if (!ready && !rises) alarm[Rise] = 1;
    const Cell* sown = nullptr;
    for (int seed = 0; seed < 2; ++seed) {
      // The cell of the first seed is passed in so that the second goes elsewhere. If no cell is
      // left, fewer seeds are thrown, but the star shard is spent all the same.
      const Cell* cell = free_cell(sown);
      if (!cell) return;
      sown = cell;
      // The flight lasts 22 steps on level ground, and each 35 of height difference changes that
      // by one. The speeds below are distance divided by this time, so that the seed arrives over
      // its cell as the flight ends.
      const double frames = 22 + (ground_height - get_ground_height(cell->x + 40, cell->z)) / 35;
      auto& thrown = static_cast<FieldObject&>(world().create(kind::TNTSeed, x, y, depth));
      thrown.position_init(z, 0);
      thrown.position_set_speed((cell->x + 40 - x) / frames, 20, (cell->z - z) / frames);
    }
  }
  // The rightmost of a row drawn at random.
  static const Cell* free_cell(const Cell* taken) {
    // Holds at most one cell for each row, replaced whenever one further right turns up. Every row
    // with room thus has one entry in the draw, however many free cells it has.
    std::vector<const Cell*> free;
    world().each<Cell>(kind::Cell, [&](const Cell& cell) {
      if (!takes_mine(cell) || &cell == taken) return;
      const auto in_row = std::find_if(free.begin(), free.end(), [&](const Cell* it) { return it->row == cell.row; });
      if (in_row == free.end()) free.push_back(&cell);
      else if (cell.x > (*in_row)->x) *in_row = &cell;
    });
    return free.empty() ? nullptr : one_of(free);
  }
};

// Plants a mine on the free cell where it lands.
class TNTSeed : public FieldObject {
 public:
  GroundShadow shadow{.xscale = 0.5, .yscale = 0.5};
  FIELDS(FieldObject, shadow)

  void create() override {
    position_init(y, 0);
    yspeed = 20;
    image_speed = 0;
  }
  void step() override {
    if (is_paused()) return;
    position_set(Altitude::Kept);
    depth = -z;
    yspeed -= 2;
    if (height >= 0) return;
    remove();
    plant();
  }
  void end_step() override {
    shadow.x = x, shadow.y = z;
    shadow.draw();
  }

 private:
  void plant() const {
    const int row = get_row(z);
    world().each<Cell>(kind::Cell, [&](Cell& cell) {
      // Ground that was free at the throw may be taken by now; then no cell passes and the seed is
      // lost, as step() has already removed it.
      if (!cell.holds(x, row) || !takes_mine(cell)) return true;
      Machine& mine = machine_create(cell.x + Cell::width / 2, cell.z, kind::MineTNT);
      mine.alarm[MineTNT::Rise] = 1;  // it comes up at once
      // Marks the cell as occupied, so that takes_mine() refuses it to the next seed.
      cell.machine_type = mine.type;
      return false;
    });
  }
};

const Kind kind::TNTSeed{"TNTSeed", &kind::LevelObject, make<::TNTSeed>, {.sprite = sprTNTSeed}};
const MachineKind kind::MineTNT{{"MineTNT", &kind::Machine, make<::MineTNT>, {.sprite = sprMineTNT}}};
