#include "assets.h"
#include "combat/bursts.h"
#include "combat/enemy.h"
#include "combat/field.h"
#include "combat/kind_set.h"
#include "combat/machine.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "level/field/cell.h"
#include "level/kinds.h"
#include "runtime/world.h"

// Carries another machine over the water, and takes it down when it goes. A star shard spreads it over the cells beside
// it.
class LilyPad : public Machine {
 public:
  bool moving = false;  // gliding to its cell
  double target_x = 0, target_y = 0;
  FIELDS(Machine, moving, target_x, target_y)

  void create() override {
    Machine::create();
    shadow.off = true;
    mechanical = false;
    target_x = x, target_y = z;
  }
  void placed(Cell*) override {}
  void step() override {
    Machine::step();
    depth = 11;
    if (stopped || !star_power) return;
    star_power = 0;
    spread();
  }
  void end_step() override {
    Machine::end_step();
    if (stopped || !alive()) return;
    static const KindSet fence("StoneFence");
    passenger = nullptr;
    each_on_it([&](Machine& machine) {
      if (!fence.holds(machine)) passenger = machine;
    });
    const bool hidden = passenger || protector;
    mask_index = hidden ? empty_shape : no_sprite;
    if (hidden)
      world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
        if (monster.attack_target == *this) monster.attack_target = nullptr;
      });
    if (moving) glide();
  }
  void destroy() override {
    Machine::destroy();
    if (auto* cell = static_cast<Cell*>(own_cell.get())) cell->lily_pad = nullptr;
    const bool another =
        world().any<LilyPad>(kind::LilyPad, [this](const LilyPad& other) { return shares_cell(other); });
    if (another || !over_water(x, row)) return;  // nobody sinks on a second pad or on the shore
    static const KindSet flying("ElasticCloud");
    bool any = false;
    each_on_it([&](Machine& machine) {
      if (flying.holds(machine)) return;
      machine.die(DeathReason::AtOnce);
      machine.remove();
      any = true;
    });
    if (!any) return;
    burst_splash(global::ps_above, x, y, water_is_blood() ? colour::red : colour::aqua);
  }

 private:
  // Wherever they were placed: hooks and monsters part them. A steered machine, which no card places, only drives past.
  template <typename Visit>
  void each_on_it(Visit visit) {
    world().each<Machine>(kind::Machine, [&](Machine& other) {
      if (other.type && shares_cell(other) && !other.is(kind::LilyPad)) visit(other);
    });
  }

  void glide() {
    x += (target_x - x) / 4;
    z += (target_y - z) / 4;
    if (std::abs(target_x - x) > 0.5 || std::abs(target_y - z) > 0.5) return;
    x = target_x, z = target_y;
    moving = false;
  }

  void spread() {
    const Cell* own = cell_at(x, row);  // also of one that lay there from the start
    if (!own) return;
    world().each<Cell>(kind::Cell, [&](Cell& cell) {
      const double across = std::abs(cell.x - own->x), down = std::abs(cell.row - own->row);
      const bool beside = (down == 0 && across == Cell::width) || (down == 1 && across == 0);
      if (!beside || cell.type != Cell::Water || cell.lily_pad || cell.machine_type != Cell::Free) return;
      auto& pad = world().create<LilyPad>(kind::LilyPad, x, y, depth);
      pad.moving = true;
      pad.row = cell.row;
      pad.own_cell = cell;
      pad.target_x = cell.x + Cell::width / 2;
      pad.target_y = cell.z;
      cell.lily_pad = pad;
    });
  }
};

const MachineKind kind::LilyPad{{"LilyPad", &kind::Machine, make<::LilyPad>, {.sprite = sprLilyPad}}};
