#include "tactics.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <set>

#include "bosses/giant_pieces.h"
#include "cards/card.h"
#include "cards/card_table.h"
#include "cards/kinds.h"
#include "cards/picking.h"
#include "cards/placement.h"
#include "combat/boss.h"
#include "combat/enemy.h"
#include "combat/factories.h"
#include "combat/field.h"
#include "combat/kind_set.h"
#include "combat/machine.h"
#include "core/card_numbers.h"
#include "core/progress.h"
#include "hazards/fog.h"
#include "hazards/ground.h"
#include "hazards/kinds.h"
#include "level/enemy_controller.h"
#include "level/field/cell.h"
#include "level/level_main.h"
#include "level/named_kind.h"
#include "machinery/burst_shooter.h"
#include "machinery/fuse_bomb.h"
#include "machinery/hell_fire.h"
#include "machinery/kinds.h"
#include "minigames/kinds.h"
#include "runtime/numbers.h"
#include "runtime/world.h"

namespace tactics {

// Nobody sees who walks in the fog.
static bool is_in_fog(const Combatant& monster) {
  return world().any<Fog>(kind::Fog, [&](const Fog& tile) {
    return tile.invisible <= 0 && tile.row == monster.row && std::abs(tile.x - monster.x) < Cell::width / 2;
  });
}

static bool is_guest(const Enemy& monster) {
  return !monster.dead && !monster.on_players_side() && !is_in_fog(monster);
}

// Nobody spends his best on a boss who holds up a shield.
static bool is_open(const Combatant& boss) {
  constexpr double shielded = 0.75;
  return !boss.invincible && boss.damage_resistance < shielded;
}

static const Boss* find_hill() { return world().first<Boss>(NamedKind("Giant").kind()); }

// The hill, while he isn't a cell: he crushes what stands in the middle rows, so far to both sides.
static bool lies_in_middle_rows(const Combatant& boss) { return boss.has(Trait::StandsInMiddleRows) && boss.row != -1; }
static bool is_middle_row(int row) { return row == 2 || row == 3; }

static double middle_of(const Cell& cell) { return cell.x + Cell::width / 2; }

// As lumps he lies on the three outer columns of the half where his eye is, or was; held at half his health, on both in
// turn.
static bool lumps_will_lie_on(const Cell& cell, const Boss& hill) {
  constexpr double middle = 620, inner = 1.5 * Cell::width;
  const double x = middle_of(cell);
  if (lies_in_middle_rows(hill) || std::abs(x - middle) < inner) return false;
  const auto on_this_half = [&](double other) { return (other > middle) == (x > middle); };
  const auto lies_here = [&](const GiantCarcass& lump) { return on_this_half(lump.x); };
  return hill.invincible || on_this_half(hill.x) || world().any<GiantCarcass>(kind::GiantCarcass, lies_here);
}

static bool may_lie(const Cell& cell, double card) {
  const auto hand = World::make_silently(kind::Picking);
  static_cast<Picking&>(*hand).type = card;
  return may_place(cell, static_cast<Picking&>(*hand));
}

static bool is_vase(int card) { return machine_of_card(card) == &kind::RandomChina; }

bool is_wall(int card) { return card_row(card).flags & card_flag::Shield || is_vase(card); }

// Nobody builds under a monster's nose, let alone behind it, unless a wall stands between them: it is made for that.
// Nor does anybody build where the hill lies, or his lumps.
static bool is_safe(const Cell& cell, int card) {
  const double distance = Cell::width * (is_wall(card) ? 0.5 : 2);
  double wall = 1e9;
  world().each<Machine>(kind::Machine, [&](const Machine& machine) {
    const bool ahead = machine.row == cell.row && machine.x > cell.x + Cell::width && machine.on_players_side();
    if (ahead && is_wall(static_cast<int>(machine.type))) wall = std::min(wall, machine.x);
  });
  bool safe = true;
  world().each<Enemy>(kind::Enemy, [&](const Enemy& monster) {
    const double near = monster.height > 40 ? Cell::width : distance;  // who flies doesn't bite
    const bool walks_away = monster.facing() < 0 && monster.x > cell.x + Cell::width;
    const bool near_enough = monster.row == cell.row && monster.x < std::min(wall, cell.x + near);
    if (is_guest(monster) && near_enough && !walks_away) safe = false;
  });
  if (const Boss* hill = find_hill()) {
    const bool near = std::abs(hill->x - middle_of(cell)) < 3 * Cell::width;
    if (near && lies_in_middle_rows(*hill) && is_middle_row(cell.row)) safe = false;
    if (lasts(card) && lumps_will_lie_on(cell, *hill)) safe = false;
  }
  return safe;
}

// An orange plate: whoever builds on it sets his own row on fire.
static bool is_trapped(const Cell& cell) {
  bool trapped = false;
  NamedKind("FireTrap").each([&](const Instance& plate) {
    trapped |= cell.holds(plate.x, static_cast<const OnGround&>(plate).row);
  });
  return trapped;
}

bool makes_sense(const Cell& cell, int card) { return is_safe(cell, card) && !is_trapped(cell) && may_lie(cell, card); }

bool asks_for_pad(const Cell& cell, int card) {
  return cell.type == Cell::Water && cell.machine_type == Cell::Free && !cell.lily_pad && is_safe(cell, card) &&
         makes_sense(cell, card::LilyPad);
}

bool fights(int card) {
  static const std::set<int> fighters = {
      card::Dispenser, card::SmallDispenser,    card::Impiston,        card::SoulForge,       card::Silvenser,
      card::Drivenser, card::Pistenser,         card::Totenser,        card::WoodenDropper,   card::StoneDropper,
      card::TeslaCoil, card::Doublenser,        card::NoteBlock,       card::Pulsenser,       card::Beacon,
      card::Tripenser, card::FireWorkDispenser, card::RandomDispenser, card::FireDispenser,   card::RealSilvenser,
      card::Calypult,  card::StonePult,         card::GravelPult,      card::GatlingDispenser};
  return fighters.contains(card);
}

bool lasts(int card) {
  static const std::set<int> once = {card::TNT,          card::Nuke,      card::FireTNT,      card::GravitationBomb,
                                     card::PermanentIce, card::Glowstone, card::ThunderDrum,  card::DreamSilk,
                                     card::GlowPowder,   card::LilyPad,   card::VortexHopper, card::Devourer,
                                     card::MineTNT};
  return !once.contains(card);
}

// Most aim neither up nor into the dark. The flame of a totenser shows the others who hides there.
bool answers(int card, const Enemy& monster) {
  const Kind* kind = machine_of_card(card);
  const bool sees_hidden = card == card::Totenser || (kind && has_trait(*kind, Trait::AimsAtHidden));
  if (!kind || !fights(card) || (monster.invisible && !sees_hidden)) return false;
  const double reach = static_cast<const MachineKind*>(kind)->row.shoot_height;
  return monster.height <= reach && (monster.height > 40 || !has_trait(*kind, Trait::AimsUp));
}

static std::vector<int> rows_from_the_middle() {
  std::set<int> all;
  world().each<Cell>(kind::Cell, [&](const Cell& cell) { all.insert(cell.row); });
  std::vector<int> rows(all.begin(), all.end());
  const double middle = (*all.begin() + *all.rbegin()) / 2.0;
  std::ranges::stable_sort(rows, {}, [&](int row) { return std::abs(row - middle); });
  return rows;
}

// The row where the fewest such machines, and few others, stand against the most monsters comes first. Nobody yet is
// half a monster.
std::vector<int> rows_by_need(int card) {
  std::vector<int> rows = rows_from_the_middle();
  std::map<int, double> machines, monsters;
  for (const int row : rows) machines[row] = 1, monsters[row] = 0.5;
  const bool vase = is_vase(card);  // nobody knows what comes out of it
  world().each<Machine>(kind::Machine, [&](const Machine& machine) {
    if (machine.on_players_side() && machine.type != card::LilyPad)
      machines[machine.row] += (vase ? fights(static_cast<int>(machine.type)) : machine.type == card) ? 1 : 0.3;
  });
  world().each<Enemy>(kind::Enemy, [&](const Enemy& monster) { monsters[monster.row] += is_guest(monster); });
  std::ranges::stable_sort(rows, {}, [&](int row) { return machines[row] / monsters[row]; });
  return rows;
}

bool monsters_outnumber(int row) {
  constexpr double in_sight = 1000;
  double surplus = 0;
  world().each<Enemy>(kind::Enemy, [&](const Enemy& monster) {
    if (monster.dead || monster.harmless || monster.row != row || monster.x > in_sight) return;
    surplus += (monster.hp + monster.armour_health) * (monster.on_players_side() ? -1 : 1);
  });
  return surplus > 0;
}

// A sensor makes little, a furnace much. The nearest to the monsters goes first.
const Machine* dispensable_producer(int row) {
  const EnemyController* waves = enemy_controller();
  const bool few_come = waves && 3 * waves->wave > 2 * waves->total_waves;
  const Machine* found = nullptr;
  const auto look = [&](const Kind& producer, double plenty) {
    if (found || level_main()->energy < plenty) return;
    world().each<Machine>(producer, [&](const Machine& machine) {
      if (machine.row == row && machine.on_players_side() && (!found || machine.x > found->x)) found = &machine;
    });
  };
  look(kind::MoonlightSensor, 500);
  if (few_come) look(kind::Furnace, 2000);
  return found;
}

const Cell* cell_for_wall(int row, int card) {
  const Cell* nearest = nullptr;
  world().each<Cell>(kind::Cell, [&](const Cell& cell) {
    if (cell.row == row && cell.machine_type == Cell::Free && (!nearest || cell.x > nearest->x) &&
        makes_sense(cell, card))
      nearest = &cell;
  });
  return nearest;
}

std::vector<const Enemy*> unanswered() {
  constexpr double far = 750;
  std::map<int, const Enemy*> nearest;
  world().each<Enemy>(kind::Enemy, [&](const Enemy& monster) {
    if (!is_guest(monster) || monster.harmless || monster.x > far) return;
    const bool answered = world().any<Machine>(kind::Machine, [&](const Machine& machine) {
      return machine.row == monster.row && machine.on_players_side() && !machine.unable &&
             machine.x < monster.x + Cell::width && answers(static_cast<int>(machine.type), monster);
    });
    const Enemy*& known = nearest[monster.row];
    if (!answered && (!known || monster.x < known->x)) known = &monster;
  });
  std::vector<const Enemy*> all;
  for (const auto& [row, monster] : nearest)
    if (monster) all.push_back(monster);
  std::ranges::stable_sort(all, {}, [](const Enemy* monster) { return monster->x; });
  return all;
}

// --- Bombs

template <typename Worth>
static Cell* best_free_cell(double card, double least, Worth worth) {
  Cell* found = nullptr;
  world().each<Cell>(kind::Cell, [&](Cell& cell) {
    const double value = worth(cell);
    if (value > least && cell.machine_type == Cell::Free && may_lie(cell, card)) least = value, found = &cell;
  });
  return found;
}

// How far a bomb reaches, in cells to each side, and how many monsters make it worth it
struct Reach {
  double card = 0, columns = 1;
  int rows = 1;
  double least = 2;
};
static const Reach& reach_of(double card) {
  constexpr int everywhere = 20;
  static constexpr Reach ordinary;
  static constexpr Reach others[] = {
      {card::Nuke, 3.5, 1, 6},
      {card::FireTNT, everywhere, 0, 2},
      {card::Glowstone, everywhere, everywhere, 8},
      {card::PermanentIce, everywhere, everywhere, 8},
      {1.1, 0.6, 0, 0.9},  // a bomblossom's seeds burst under whoever stands there
      {1.2, 0.6, 0, 0.9},
  };
  const Reach* found = std::ranges::find(others, card, &Reach::card);
  return found == std::end(others) ? ordinary : *found;
}

// A storm carries who walks; the bomb lies where he will be when it bursts.
static double carried_by_wind(const Combatant& other) {
  constexpr double fuse = 105, a_frame = 0.05;
  return other.mode == Enemy::Walking ? level_main()->wind_force * a_frame * fuse : 0;
}

// A monster beside a burning bomb: a second one would be wasted on him.
using Bombs = std::vector<const FuseBomb*>;
static Bombs burning_bombs() {
  Bombs burning;
  world().each<Machine>(kind::Machine, [&](const Machine& machine) {
    const auto* bomb = dynamic_cast<const FuseBomb*>(&machine);
    if (bomb && bomb->ready && bomb->on_players_side()) burning.push_back(bomb);
  });
  return burning;
}
static bool is_doomed(const Combatant& other, const Bombs& burning) {
  const auto reaches = [&](const FuseBomb* bomb) {
    return point_distance(bomb->x, bomb->z, other.x, other.z) < bomb->range;
  };
  return other.role == Role::Monster && std::ranges::any_of(burning, reaches);
}

// How many monsters it would take there; who has nearly reached the house counts for three, a boss for ten. A bomb
// right under the hill would be crushed.
static double crowd_at(const Cell& cell, const Reach& reach, const Bombs& burning) {
  double crowd = 0;
  world().each<Combatant>(kind::Object, [&](const Combatant& other) {
    constexpr double in_sight = 1000, knee = 20;
    if (other.dead || other.on_players_side() || !is_open(other) || other.x > in_sight) return;
    if (is_doomed(other, burning)) return;
    constexpr double boss = 10, nearly_in = 500;
    const double away = std::abs(other.x + carried_by_wind(other) - middle_of(cell)) / Cell::width;
    const bool flies_over = reach.rows == 0 && other.height > knee;  // what keeps to its row keeps to the ground
    if (other.has(Trait::StandsInMiddleRows))
      crowd += lies_in_middle_rows(other) && is_middle_row(cell.row) && away > 2 && away < 3 ? boss : 0;
    else if (away <= reach.columns && std::abs(other.row - cell.row) <= reach.rows && !flies_over)
      crowd += other.role == Role::Boss      ? boss
               : other.role != Role::Monster ? 0
               : is_in_fog(other)            ? 0
               : other.x < nearly_in         ? 3
                                             : 1;
  });
  return crowd;
}

const Cell* middle_of_crowd() {
  constexpr Reach blast{.columns = 1, .rows = 0, .least = 1.5};
  const Bombs burning = burning_bombs();
  const Cell* found = nullptr;
  double most = blast.least;
  world().each<Cell>(kind::Cell, [&](const Cell& cell) {
    if (const double crowd = crowd_at(cell, blast, burning); crowd > most) found = &cell, most = crowd;
  });
  return found;
}

// At half his health the hill gives in only when all his lumps are in one place.
static bool hill_asks_for_gravitation() {
  const Boss* hill = find_hill();
  return hill && hill->invincible;
}

// How many of them it would pull together. They follow his eye one by one and lie still for two seconds when all have
// come: who lays it where the eye is as the first arrive is in time. A free cell is best, as they soon break what they
// lie on.
static double lumps_near(const Cell& cell) {
  constexpr double reach = 150, to_other_half = 480;
  constexpr int first = 3, half = 6;
  const double x = middle_of(cell), z = row_ground(cell.row);
  const double eye = find_hill()->x;
  double caught = 0;
  int arrived = 0;
  world().each<GiantCarcass>(kind::GiantCarcass, [&](const GiantCarcass& lump) {
    const double way = std::abs(lump.x - eye) > to_other_half / 2 ? std::copysign(to_other_half, eye - lump.x) : 0;
    const double away = std::hypot(lump.x + way - x, lump.z - z, lump.z - z);
    arrived += way == 0;
    caught += away < reach;
    if (away < Cell::width / 2) caught -= 0.1;
  });
  return arrived >= first && arrived <= half ? caught : 0;
}

// A mine lies in wait for the heaviest of those who walk towards none yet, so far ahead that it will be armed.
static Cell* cell_for_mine() {
  constexpr double light = 250, frames_to_arm = 250, in_sight = 1000, mine = card::MineTNT;
  std::map<int, double> mined;
  world().each<Machine>(kind::MineTNT, [&](const Machine& machine) {
    if (machine.on_players_side()) mined[machine.row] = std::max(mined[machine.row], machine.x);
  });
  Cell* found = nullptr;
  double heaviest = light;
  world().each<Enemy>(kind::Enemy, [&](const Enemy& monster) {
    const double weight = monster.hp + monster.armour_health;
    if (!is_guest(monster) || monster.harmless || monster.flying || monster.x > in_sight || weight <= heaviest) return;
    if (mined.contains(monster.row) && mined[monster.row] < monster.x) return;
    const double soon = monster.x - frames_to_arm * std::abs(monster.move_speed) - Cell::width / 2;
    Cell* nearest = nullptr;
    world().each<Cell>(kind::Cell, [&](Cell& cell) {
      const bool ahead = cell.row == monster.row && middle_of(cell) < soon && cell.machine_type == Cell::Free;
      if (ahead && (!nearest || cell.x > nearest->x) && may_lie(cell, mine)) nearest = &cell;
    });
    if (nearest) found = nearest, heaviest = weight;
  });
  return found;
}

// Spikes stop one engine each: they go before the first that would meet none, as far ahead as there is room.
static Cell* cell_for_spikes() {
  static const KindSet engines("HellChariot GhostChariot HellTroopCarrier");
  constexpr double in_sight = 1050;
  Cell* found = nullptr;
  double nearest = in_sight;
  world().each<Enemy>(kind::Enemy, [&](const Enemy& engine) {
    if (!engines.holds(engine) || !is_guest(engine) || engine.x > nearest) return;
    const bool stopped = world().any<Machine>(kind::SpikeBlock, [&](const Machine& spikes) {
      return spikes.on_players_side() && spikes.row == engine.row && spikes.x < engine.x + Cell::width;
    });
    if (stopped) return;
    Cell* outermost = nullptr;
    world().each<Cell>(kind::Cell, [&](Cell& cell) {
      const bool ahead = cell.row == engine.row && middle_of(cell) < engine.x - Cell::width;
      if (ahead && cell.machine_type == Cell::Free && (!outermost || cell.x > outermost->x) &&
          may_lie(cell, card::SpikeBlock))
        outermost = &cell;
    });
    if (outermost) found = outermost, nearest = engine.x;
  });
  return found;
}

Cell* best_cell_for_bomb(double card) {
  if (card == card::MineTNT) return cell_for_mine();
  if (card == card::SpikeBlock) return cell_for_spikes();
  if (card == card::GravitationBomb && hill_asks_for_gravitation()) return best_free_cell(card, 1.5, lumps_near);
  const Reach& reach = reach_of(card);
  int waiting = 0;  // a belt that is full of them brings nothing else
  world().each<Card>(kind::Card, [&](const Card& other) { waiting += other.on_belt && other.type == card; });
  const double least = reach.least / std::max(waiting, 1);
  const Bombs burning = burning_bombs();
  const int everywhere = last_row();  // then it may as well stand in somebody's way
  return best_free_cell(card, least, [&](const Cell& cell) {
    const double crowd = crowd_at(cell, reach, burning);
    return reach.rows < everywhere ? crowd : crowd + crowd_at(cell, {.columns = 3, .rows = 0}, burning) / 100;
  });
}

// --- Star shards

// The large arrows of a Drivenser go through everybody, and the hill is the best of them.
static const Combatant* target_of(const Machine& machine) {
  const Boss* hill = machine.is(kind::Drivenser) && is_middle_row(machine.row) ? find_hill() : nullptr;
  if (hill && hill->x > machine.x) return hill;
  return machine.attacking ? machine.attack_target.get() : machine.back_attacking ? machine.back_target.get() : nullptr;
}

// What the hill is to lose by those that have been fed.
static double volleys_take() {
  constexpr double each = 7500;
  double all = 0;
  world().each<Machine>(kind::Drivenser, [&](const Machine& machine) {
    if (machine.star_power || read_field(machine, "out_of_control").number()) all += each;
  });
  return all;
}

double health_here() {
  constexpr double sight = 1000;
  const Bombs burning = burning_bombs();
  double health = 0;
  world().each<Enemy>(kind::Enemy, [&](const Enemy& monster) {
    if (is_guest(monster) && !monster.harmless && monster.x < sight && !is_doomed(monster, burning))
      health += monster.hp + monster.armour_health;
  });
  return health;
}

// More than a few shots can stop.
static bool many_are_here() { return health_here() > 6000; }

const Machine* machine_to_feed(int card) {
  const double middle = (1 + last_row()) / 2.0;
  const auto aside = [&](const Machine& one) { return std::abs(one.row - middle); };
  const Machine* found = nullptr;
  world().each<Machine>(kind::Machine, [&](const Machine& machine) {
    const bool hungry =
        !machine.star_power && !machine.takes_no_star_shard && !machine.unable && machine.on_players_side();
    if (machine.type == card && hungry && (!found || aside(machine) < aside(*found))) found = &machine;
  });
  return found;
}

// What blows can take from him now: the hill holds at half his health until he has come apart.
static double open_health(const Boss& hill) {
  const double half = hill.max_hp / 2;
  return hill.hp > half ? hill.hp - half : hill.hp;
}

// Who strikes this row from afar. An orb gives him back more than he sends.
static const Combatant* shooter_at(const Machine& orb) {
  constexpr double afar = 1.5 * Cell::width;
  const Combatant* found = nullptr;
  world().each<Combatant>(kind::Object, [&](const Combatant& other) {
    const bool boss = other.role == Role::Boss;
    if ((!boss && other.role != Role::Monster) || other.dead || other.on_players_side()) return;
    if (other.row == orb.row && other.mode == Enemy::Attacking && other.x > orb.x + afar && (boss || !found))
      found = &other;
  });
  return found;
}

// The orb that somebody shoots at; who shoots at a boss, and before that the fire that its shots pass; who is better
// for good from then on; who has a monster near the house. With no room for more, and when many have come, anybody with
// a target.
const Machine* hungriest_machine(bool hands_are_full) {
  const Boss* hill = find_hill();
  if (hill) {  // all shards are for him, and no more than he needs
    const bool open = lies_in_middle_rows(*hill) && is_open(*hill);
    if (!open || volleys_take() >= open_health(*hill)) return nullptr;
  }
  const bool generous = hands_are_full || many_are_here();
  constexpr double too_near = 600, high = 60;
  const Machine* hungry = nullptr;
  int most = 1;
  const auto offer = [&](const Machine& machine, int need) {
    if (need >= most) hungry = &machine, most = need;
  };
  world().each<Machine>(kind::Machine, [&](const Machine& machine) {
    if (machine.star_power || machine.takes_no_star_shard || machine.unable || !machine.on_players_side()) return;
    const auto* bomb = dynamic_cast<const FuseBomb*>(&machine);
    if (!hill && bomb && bomb->ready && hands_are_full) offer(machine, 1);
    if (!hill && machine.is(kind::SuperFireWorkDispenser) && many_are_here()) offer(machine, 2);  // it rains on all
    const bool orb = machine.is(kind::LightningOrb);
    const Combatant* target = orb ? shooter_at(machine) : target_of(machine);
    if (!target) return;
    const bool boss = target->role == Role::Boss && is_open(*target);
    if (boss && target->height > high && !machine.has(Trait::AimsUp)) return;  // it shoots below
    if (hill && !machine.is(kind::Drivenser) && !machine.is(kind::RandomDispenser) && !machine.back_attacking) return;
    if (boss && !hill)  // two fed machines hurt him more than one with its fire
      world().each<HellFire>(kind::HellFire, [&](const HellFire& fire) {
        const bool between = (fire.x - machine.x) * (target->x - fire.x) > 0;
        if (fire.row == machine.row && between && !fire.cursed_fire && !fire.star_power) offer(fire, 5);
      });
    if (orb) return offer(machine, boss ? 7 : 3);
    if (machine.is(kind::Drivenser)) {  // it breaks of it: worth it where a full hand of shards may fell the boss
      constexpr double volley = 5000;
      if (boss && (hill || target->hp < volley * global::StarShardSlots)) offer(machine, 6);
      return;
    }
    const auto* grows = dynamic_cast<const BurstShooter*>(&machine);
    offer(machine, boss                        ? 3 + machine.back_attacking
                   : grows && !grows->upgraded ? 2
                                               : target->x < too_near || generous);
  });
  return hungry;
}

}  // namespace tactics
