/*
 * Arms monsters that walk over a rack. create() draws a piece of equipment from the stock of the
 * current level, and act() tries each taker listed for that piece. equip() swaps a fitting monster
 * for its armed form, calls in its company and uses up the rack, which explodes when it is
 * destroyed. What a piece looks like, who may take it and what follows all stand in one table
 * indexed by the Equipment value.
 */
#include "weapon_rack.h"

#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/field.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "level/enemy_controller.h"
#include "level/named_kind.h"
#include "runtime/random.h"
#include "waves/placement.h"
#include "waves/summon.h"

namespace {

using enum MonsterId;

// --- Who comes along with whom

void bring_next_wave() {
  // Brings the next wave on two steps from now, whatever the alarm still had to run.
  if (EnemyController* waves = enemy_controller()) waves->alarm[EnemyController::NextWave] = 2;
}
// The default company, so that equip() can call its pointer without a test.
void nobody() {}
void monks() { summon_monk(9, 1.5, 3); }
void skeletons() {
  summon_monster(Skeleton, 0, 2);
  bring_next_wave();
}
void ghosts() {
  summon_monster(Ghost, 0, 2);
  bring_next_wave();
}
void nether_warriors() {
  for (const MonsterId type : {NetherWarrior, NetherArcher, NetherLeader}) summon_monster(type, 0, 1);
  bring_next_wave();
}

// --- What hangs there

enum Burden { None, BearsFlag = 1, HoldsShield = 2, WearsArmour = 4 };  // hands that aren't free

// Who walks up, what it turns into, which burdens keep it from taking the piece, and whom its
// arming calls in.
struct Taker {
  KindName who;
  MonsterId becomes;
  // A mask of Burden bits, any one of which is enough to refuse. None accepts whatever the monster
  // carries: a Skeleton takes the plain flag even if it bears one already.
  int refuses = BearsFlag;
  void (*company)() = nobody;
};
struct Hanging {
  struct {
    Sprite picture;
    // A positive right shifts the piece to the right, and up counts from the foot of the rack: 0
    // is the foot, 1 the top.
    double right, up;  // pixels; share of the rack's height
    double scale, angle;
  } look;
  std::vector<Taker> takers;
};

// By WeaponRack::Equipment
const Hanging equipment[] = {
    {{sprFlag, 0, 0.5, 2, 0},
     {{"MonkZombie", FlagMonkZombie, BearsFlag, monks},
      {"SkeletonServant", FlagSkeletonServant, BearsFlag, skeletons},
      {"Skeleton", FlagSkeletonServant, None, skeletons},
      {"Ghost", FlagGhost, BearsFlag, ghosts},
      {"WitherSkeleton", FlagWitherSkeleton, BearsFlag, nether_warriors},
      {"WitherBerserker", FlagWitherBerserker, BearsFlag, nether_warriors}}},
    {{sprReflectionBarrier, 0, 0, 1, 0},
     {{"Zombie", ShieldZombie, BearsFlag | WearsArmour},
      {"RedZombie", ShieldRedZombie, BearsFlag | WearsArmour},
      {"WitherBerserker", ShieldWitherBerserker, BearsFlag | WearsArmour}}},
    {{sprRallyFlag, 0, 0.5, 1, 0},
     {{"MonkZombie", RallyMonkZombie, BearsFlag, monks},
      {"Ghost", RallyGhost, BearsFlag | HoldsShield, ghosts},
      {"SkeletonServant", RallySkeletonServant, BearsFlag | HoldsShield, skeletons},
      {"Skeleton", RallySkeletonServant, HoldsShield, skeletons},
      {"WitherSkeleton", RallyWitherSkeleton, BearsFlag | HoldsShield, nether_warriors},
      {"WitherBerserker", RallyWitherSkeleton, BearsFlag | HoldsShield, nether_warriors}}},
    {{sprTorch, 0, 0.5, 1, -45}, {{"MonkZombie", TorchWonkZombie}}},
    {{sprBroadSword, 20, 1, 1.5, 45}, {{"MonkZombie", BroadSwordZombie}}},
    {{sprFlintAndSteel, 0, 0.5, 1, 0}, {{"MonkZombie", FireWonkZombie}}},
    {{sprTorch1, 0, 1, 1, -45}, {{"MonkZombie", TorchZombie}}},
};

using Stock = std::vector<WeaponRack::Equipment>;
// Short names for the table below. Their values are also the indices into equipment, so the enum
// and that table have to keep the same order.
constexpr auto Flag = WeaponRack::Flag, Barrier = WeaponRack::Barrier, RallyFlag = WeaponRack::RallyFlag,
               Torch = WeaponRack::Torch, BroadSword = WeaponRack::BroadSword,
               FlintAndSteel = WeaponRack::FlintAndSteel, SmallTorch = WeaponRack::SmallTorch;
// The first fitting row counts. An inner pair is a range: {{4.03_lv, 4.05_lv}} takes in 4.04. A
// piece listed more than once has that many entries in the draw, so 4.02 holds two small torches
// against one flag. The last row has no condition and must stay last: it catches all other levels
// and guarantees create() a result.
const FirstMatch<Stock> stocks{
    {{.levels = {4.02_lv}}, {Flag, SmallTorch, SmallTorch}},
    {{.levels = {{4.03_lv, 4.05_lv}}}, {SmallTorch, SmallTorch, BroadSword, BroadSword, Flag}},
    {{.levels = {4.07_lv, 4.09_lv}}, {SmallTorch, SmallTorch, BroadSword, BroadSword, Flag, Torch, Torch, Torch}},
    {{.levels = {4.08_lv, 4.10_lv, 4.11_lv}},
     {SmallTorch, SmallTorch, BroadSword, BroadSword, Flag, Torch, Torch, FlintAndSteel}},
    {{.levels = {{4.12_lv, 4.15_lv}}},
     {SmallTorch, SmallTorch, BroadSword, BroadSword, Flag, Torch, Torch, Barrier, FlintAndSteel, RallyFlag}},
    {{}, {SmallTorch, SmallTorch, BroadSword, BroadSword, Flag, Torch, Torch, Torch, FlintAndSteel}},
};

// Adds up the bits that Taker::refuses is tested against. A flag bearer in ordinary armour gives 1
// | 4 = 5: it is refused the barrier, whose mask is 5, but a mask of HoldsShield alone would let
// it pass.
int burdens_of(const Enemy& monster) {
  // Who wears this helmet holds a shield, too.
  return (monster.flag ? BearsFlag : None) | (monster.armour_type == Armour::ReverserHelmet ? HoldsShield : None) |
         (monster.armour_type ? WearsArmour : None);
}

}  // namespace

void WeaponRack::create() {
  Obstacle::create();
  // The result of find() is used without a test, which holds as long as stocks ends in a row that
  // fits everything.
  holds = one_of(*stocks.find(situation()));
}

void WeaponRack::act() {
  for (const Taker& taker : equipment[holds].takers) equip(taker.who, taker.becomes, taker.refuses, taker.company);
  // Only the large torch gives off embers; SmallTorch doesn't.
  if (holds == Torch) particles().burst({x - 32, y - 64, x + 32, y}, global::partEmber, -2);
}

// The name has to belong to an Enemy kind, as the cast below doesn't check it. A monster qualifies
// if it is of the rack's side, walks over it, is alive, may be equipped and has none of the
// refused burdens.
void WeaponRack::equip(KindName who, MonsterId becomes, int refuses, void (*company)()) {
  NamedKind(who).each([&](Instance& instance) {
    auto& monster = static_cast<Enemy&>(instance);
    const bool at_it = monster.party == party && walks_over(monster, *this, row);
    if (!at_it || !monster.equipped || monster.dead || (burdens_of(monster) & refuses)) return;
    // The armed form is made before the old one goes, because it takes over its place.
    if (Enemy* armed = enemy_create(monster.x, monster.y, becomes, party)) armed->position_init(monster.z, 0);
    monster.remove();
    company();
    // Only hp changes here: the rack still exists for the rest of the loop and for what act() does
    // afterwards.
    hp = 0;
  });
}

// The blast and both bursts of particles share centre and range, so a changed range alters the
// harm and the picture together.
void WeaponRack::destroy() {
  const double centre = middle();
  explode({x, centre, z, party, range}, 0);
  const Emission all_round = around(x, centre, range);
  global::ps_above.burst(all_round, global::partExplosion, 64);
  global::ps_above.burst(all_round, global::partSmoke, 64);
  sound_play(sndWeaponrackDestory, {.priority = 10});
}

void WeaponRack::draw() {
  Obstacle::draw();
  const auto& hanging = equipment[holds].look;
  // The height is a share of drawn_height(), not a number of pixels, so the piece keeps its place
  // on the rack at any drawn size. It comes after Obstacle::draw() to lie on top.
  draw_sprite(hanging.picture, 0, x + hanging.right, y - hanging.up * drawn_height(),
              {.xscale = hanging.scale, .yscale = hanging.scale, .angle = hanging.angle});
}

const ObstacleKind kind::WeaponRack{
    {"WeaponRack", &kind::StationaryEnemy, make<::WeaponRack>, {.sprite = sprWeaponRack}},
    {.buried = 67, .pace = 3, .material = Material::Rack, .breaks_machines = true}};
