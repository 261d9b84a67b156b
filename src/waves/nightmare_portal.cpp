// A hole in the air that lets one monster onto the field and closes again. Whoever opens it, the level decides who
// comes.
#include "nightmare_portal.h"

#include "assets.h"
#include "combat/factories.h"
#include "combat/field.h"
#include "combat/monster_table.h"
#include "core/layers.h"
#include "kinds.h"
#include "level/field/cell.h"
#include "level/level_table.h"
#include "runtime/random.h"
#include "runtime/world.h"

namespace {

using enum MonsterId;

struct Visitors {
  std::vector<MonsterId> types;  // one of them
  bool in_boats = true;          // in rows with water
  bool dressed = false;          // in the armour of their type
};
// Repeats weigh the draw: of eight entries four are Zombie, three CappedZombie and one
// HelmetZombie.
const std::vector<MonsterId> zombies{Zombie,       Zombie,       Zombie,       Zombie,
                                     CappedZombie, CappedZombie, CappedZombie, HelmetZombie};
// The first row that fits wins, so the order counts. The last row has no condition and must stay,
// and stay last, because let_somebody_in dereferences the result without a test.
const FirstMatch<Visitors> visitors{
    {{.levels = {2.10_lv, 2.11_lv, 2.14_lv, 5.18_lv, 5.19_lv, 6.14_lv, 15.20_lv}}, {zombies, true, true}},
    {{.levels = {2.15_lv, 6.08_lv, 15.13_lv, 15.14_lv}},
     {{Ghost, Ghost, Ghost, Ghost, Ghast, Anubisand, DullahanHead, DullahanHead, Skull, Skull}, false}},
    {{.levels = {15.01_lv}}, {{RealSkeletonMage, SkeletonWarrior}, false}},
    {{.levels = {14.11_lv, 14.18_lv}}, {{Skull, DullahanHead}}},
    {{.levels = {5.08_lv}}, {{FlyingPot, DullahanHead, DullahanHead, Skull, Skull}}},
    {{.levels = {5.14_lv}}, {{Anubisand, DullahanHead, DullahanHead, Skull, Skull}}},
    {{.levels = {6.23_lv}}, {{Skeleton, DullahanHead}, false}},
    {{.stages = {stage::courtyard}},
     {{NetherServant, Ghast,        GhostArcher,  Anubisand,     Spider,          SkeletonServant,
       Slime,         Skeleton,     Gargoyle,     Reverser,      Berserker,       Anubisand,
       NetherWarrior, NetherArcher, NetherLeader, AngryReverser, SkeletonWarrior, ShikaisenZombie,
       WitherGhost,   GhostLeader,  ReverserKing, KingSkeleton,  AnubiGod}}},
    {{.levels = {6.11_lv, 6.15_lv, 6.25_lv, 15.27_lv}}, {{GhostArcher, WitherGhost, GhostLeader}}},
    {{.levels = {6.18_lv}}, {{Ghast, Anubisand}}},
    {{}, {{Ghost, Anubisand, DullahanHead, DullahanHead, Skull, Skull}}},
};

constexpr double above_ground = 58;  // its middle

class NightmarePortal : public FieldObject {
 public:
  int row = 0;
  bool released = false;
  FIELDS(FieldObject, row, released)

  enum PortalAlarm { Close = 0 };

  // The portal is created by its middle, 58 above the ground, so that much is added back before
  // the row is read from z.
  void create() override {
    position_init(y + above_ground, 0);
    row = get_row(z);
    image_speed = 0;
  }

  void step() override {
    if (is_paused()) return;
    depth = -z;
    // Must be asked before the frame is: while the portal closes, the frame drops below 3 again,
    // and without this it would reopen and let in a second monster.
    if (released) {
      if (image_index <= 0) remove();
    } else if (image_index < open) {
      image_speed = 1;
      // Set again in each step of opening, so the 30 count from the last of them. Then alarm_event
      // runs the picture backwards, and step removes the portal once frame 0 is reached.
      alarm[Close] = 30;
    } else {
      image_speed = 0;
      released = true;
      let_somebody_in();
    }
  }

  void alarm_event(int) override { image_speed = -1; }

  void pre_draw() override {  // who looks out of it is seen in the darkest dream, too
    // The last factor grows from 0.25 at frame 0 to 1 at frame 3.
    draw_light(x, y, 180, 220, {190, 150, 255}, (1 + image_index) / (1 + open));
  }

 private:
  static constexpr double open = 3;  // frame of the picture

  // Beside the field nobody could reach him.
  void let_somebody_in() const {
    // The cells of the portal's row tell both whether the row exists and whether any of it is
    // water.
    bool on_field = false, water = false;
    world().each<Cell>(kind::Cell, [&](const Cell& cell) {
      if (cell.row != row) return;
      on_field = true;
      water |= cell.type == Cell::Water;
    });
    const Visitors& who = *visitors.find(situation());
    const MonsterId type = one_of(who.types);
    // A row without cells gets no monster, yet the portal already counts as released and closes as
    // usual.
    if (!on_field) return;
    auto& visitor = world().create<Enemy>(*enemy_get_object(type), x, z, depth - 1);
    visitor.type = type;
    visitor.mode = Enemy::Walking;
    visitor.equipped = !who.dressed;
    visitor.boat = who.in_boats && water;
  }
};

}  // namespace

const Kind kind::NightmarePortal{
    "NightmarePortal", &kind::LevelObject, make<::NightmarePortal>, {.sprite = sprNightmarePortal}};

void open_nightmare_portal(double x, int row) {
  world().create(kind::NightmarePortal, x, row_ground(row) - above_ground);
}

void open_nightmare_portals(int count) {
  const std::vector<double> columns{620, 700, 780, 860, 940};
  std::vector<double> free = columns;
  constexpr int apart = 3;
  for (int i = 0; i < count; ++i) {
    // Of five portals the first three take different columns; the other two draw from all five
    // columns again and may repeat one.
    const double x = one_of(i < apart ? free : columns);
    std::erase(free, x);
    open_nightmare_portal(x, random_whole(1, last_row()));
  }
}
