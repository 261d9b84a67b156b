#include "player.h"

#include <algorithm>
#include <functional>
#include <set>
#include <stdexcept>

#include "cards/card.h"
#include "cards/card_item.h"
#include "cards/card_table.h"
#include "cards/drive_table.h"
#include "cards/item.h"
#include "cards/kinds.h"
#include "cards/picking.h"
#include "cards/placement.h"
#include "cards/star_shard.h"
#include "combat/enemy.h"
#include "combat/games.h"
#include "combat/machine.h"
#include "core/card_numbers.h"
#include "core/progress.h"
#include "level/field/cell.h"
#include "level/level_main.h"
#include "levels.h"
#include "machinery/fuse_bomb.h"
#include "machinery/kinds.h"
#include "menus/kinds.h"
#include "minigames/kinds.h"
#include "mouse.h"
#include "runtime/input.h"
#include "runtime/numbers.h"
#include "runtime/world.h"
#include "script.h"
#include "steering.h"
#include "story/presenter.h"
#include "tactics.h"

namespace {

// Not once the reward has fallen: a click on it would end the level.
void click(Script& script) {
  if (!world().exists(kind::ClearItem)) mouse::click();
  script.run_frame(false);
}
void click_in(Script& script, const Cell& cell) {
  mouse::point_at(cell.x + Cell::width / 2, cell.y + Cell::width / 2);
  click(script);
}
void click_on(Script& script, const Instance& instance) {
  mouse::point_at(instance);
  click(script);
}

// What somebody else removed or ate before the click is still to be done away with.
bool empty_hand(Script& script) {
  if (!picking() || picking()->type == Picking::Nothing || picking()->type == Picking::Mallet) return false;
  input::button_down(MouseButton::Right);
  input::button_up(MouseButton::Right);
  script.run_frame(false);
  return true;
}

// A tool, then what it is for, unless that falls in the frame between the two clicks.
void use_on(Script& script, const Instance& tool, const Ref<Instance>& other) {
  click_on(script, tool);
  if (other) click_on(script, *other);
  else empty_hand(script);
}

// The pickaxe or the star shards. Some bosses seal them for a while.
const Instance* find_tool(const Kind& slot) {
  const Instance* tool = world().first(slot);
  return tool && read_field(*tool, "disabled").number() <= 0 ? tool : nullptr;
}

// A click on what lies there would open the menu.
bool lies_under_button(const Instance& instance) {
  const Box box = instance.box();
  bool under = false;
  world().each<Instance>(kind::Button, [&](const Instance& button) {
    under |= button.box().holds((box.left + box.right) / 2, (box.top + box.bottom) / 2);
  });
  return under;
}

// In the bar, on the belt or on the ground.
struct FoundCard {
  const Instance* place = nullptr;
  bool comes_back = false;  // later, if not now
  bool usable = false;
};
FoundCard find_card(int number) {
  FoundCard found;
  world().each<CardItem>(kind::CardItem, [&](const CardItem& card) {
    if (card.type == number && card.clickable && !lies_under_button(card)) found = {&card, true, true};
  });
  world().each<Card>(kind::Card, [&](Card& card) {
    const bool on_belt = card.on_belt;  // there it is there to be taken
    if (card.type == number && !found.usable) found = {&card, on_belt || card.recharged, on_belt || card.usable()};
  });
  return found;
}

Cell* find_cell(int row, int column) {
  Cell* found = nullptr;
  const double middle = 220 + Cell::width * column;
  world().each<Cell>(kind::Cell, [&](Cell& cell) {
    if (cell.holds(middle, row)) found = &cell;
  });
  return found;
}

// The reward stays where it is: a click on it ends the level.
bool pick_something_up(Script& script) {
  const Instance* found = nullptr;
  world().each<Item>(kind::Item, [&](const Item& item) {
    if (!item.is(kind::ClearItem) && !item.is(kind::CardItem) && !item.moving && !lies_under_button(item))
      found = &item;
  });
  const bool room_for_shards =
      world().exists(kind::StarShardSlot) && level_main()->shard_count < global::StarShardSlots;
  world().each<StarShard>(kind::StarShard, [&](const StarShard& shard) {
    if (!shard.moving && room_for_shards && !lies_under_button(shard)) found = &shard;
  });
  if (found) click_on(script, *found);
  return found;
}

// What a bomblossom has grown
bool plant_seed(Script& script) {
  const CardItem* seed = nullptr;
  world().each<CardItem>(kind::CardItem, [&](const CardItem& item) {
    if (item.type > 1 && item.type < 2 && item.clickable) seed = &item;
  });
  const Cell* cell = seed ? tactics::best_cell_for_bomb(seed->type) : nullptr;
  if (!cell) return false;
  click_on(script, *seed);
  click_in(script, *cell);
  return true;
}

// Whoever has nothing but a mallet strikes who is nearest to the house, four times a second.
bool strike(Script& script) {
  constexpr int pause = 8;
  const Picking* hand = picking();
  if (!hand || hand->type != Picking::Mallet || script.context.frame % pause) return false;
  const Enemy* nearest = nullptr;
  world().each<Enemy>(kind::Enemy, [&](const Enemy& monster) {
    const bool in_sight = monster.row > 0 && monster.x < 1000;
    if (in_sight && !monster.dead && (!nearest || monster.x < nearest->x)) nearest = &monster;
  });
  if (nearest) click_on(script, *nearest);
  return nearest;
}

}  // namespace

void Player::place(Script& script, int card, int row, int column) {
  const FoundCard found = find_card(card);
  if (!found.place) throw std::runtime_error("card " + std::to_string(card) + " isn't in the bar");
  const Cell* cell = find_cell(row, column);
  if (!cell) throw std::runtime_error("there is no cell in row " + std::to_string(row));
  const bool in_hand = picking() && picking()->type == card;
  if (!in_hand) click_on(script, *found.place);
  click_in(script, *cell);
}

void Player::dig_all_up(Script& script) {
  for (int left = world().count(kind::Machine); left > 0; --left) {
    const Instance *machine = world().first(kind::Machine), *pickaxe = world().first(kind::PickaxeSlot);
    if (!machine || !pickaxe) throw std::runtime_error("nothing to dig, or nothing to dig with");
    use_on(script, *pickaxe, *machine);
  }
}

bool Player::feed_somebody(Script& script) const {
  const Instance* shards = find_tool(kind::StarShardSlot);
  const int owned = level_main()->shard_count;
  if (!shards || owned <= kept_shards_) return false;
  const bool saves = fed_card_ > 0;
  if (saves && tactics::health_here() < saved_for_) return false;
  const Machine* hungry =
      saves ? tactics::machine_to_feed(fed_card_) : tactics::hungriest_machine(owned == global::StarShardSlots);
  if (!hungry) return false;
  use_on(script, *shards, *hungry);
  return true;
}

// The crank, once for each machine that gains by it: for a bomb beside a monster, for others when there is energy to
// spare. Where that costs nothing, or energy is no matter, as often as it does something.
bool Player::drive_somebody(Script& script) {
  constexpr int spare = 100, endless = 5000;
  const Instance *gear = world().first(kind::Gear), *crank = gear ? gear : world().first(kind::Energy);
  if (!crank || !global::DriveFound) return false;
  const Machine* found = nullptr;
  world().each<Machine>(kind::Machine, [&](const Machine& machine) {
    const auto* bomb = dynamic_cast<const FuseBomb*>(&machine);
    const bool again = (gear || level_main()->energy > endless) && !machine.is(kind::ElasticCloud);
    const int left = gear ? spare : level_main()->energy - card_get_drive_price(machine.type);
    if (!can_be_driven(machine) || (bomb && bomb->ready) || machine.unable || left < 0) return;
    if (!machine.on_players_side() || (!again && driven_.contains(machine.id().number))) return;
    bool near = gear && bomb;
    world().each<Enemy>(kind::Enemy, [&](const Enemy& monster) {
      near |= std::abs(monster.x - machine.x) < 1.5 * Cell::width && std::abs(monster.row - machine.row) <= 1;
    });
    if (near || (left >= spare && machine.attacking)) found = &machine;
  });
  if (!found) return false;
  driven_.insert(found->id().number);
  use_on(script, *crank, *found);
  return true;
}

// Some things are worth more in pieces. A vase holds a machine; a tombstone that raises nobody while it stands frees
// somebody when it breaks, best against those who are there already.
static bool break_open(Script& script) {
  const Instance* pickaxe = world().first(kind::PickaxeSlot);
  const Machine* found = nullptr;
  world().each<Machine>(kind::Machine, [&](const Machine& machine) {
    const bool wasted = machine.is(kind::Necrotombstone) && only_tombstones();
    const bool needed = wasted && tactics::monsters_outnumber(machine.row);
    if (machine.on_players_side() && (machine.is(kind::RandomChina) || needed) && (!found || machine.x > found->x))
      found = &machine;
  });
  if (!pickaxe || !found) return false;
  use_on(script, *pickaxe, *found);
  return true;
}

// Some machines wait for two presses: one that wakes them, and one that tells them where.
static bool aim_fireworks(Script& script) {
  const bool loaded = world().any<Machine>(kind::SuperFireWorkDispenser, [](const Machine& machine) {
    return machine.on_players_side() && !machine.unable && read_field(machine, "ready_timer").number() <= 0;
  });
  const Cell* cell = loaded ? tactics::middle_of_crowd() : nullptr;
  if (!cell) return false;
  click_in(script, *cell);
  script.run_frame(false);
  const bool aims = picking() && picking()->type == Picking::Aiming;
  if (aims) click_in(script, *cell);
  return aims;
}

// A bomb that nobody can light is no use.
static bool can_light(int bomb) {
  const int price = world().exists(kind::Gear) ? 0 : card_get_price(bomb) + card_get_drive_price(bomb);
  return level_main()->energy >= price;
}

// Where the card would sink a lily pad comes first, as soon as there is energy for both.
static bool lay_pad_for(Script& script, int card, int row, int column) {
  const double price = world().exists(kind::Gear) ? 0 : card_get_price(card) + card_get_price(card::LilyPad);
  if (level_main()->energy < price || !find_card(card::LilyPad).usable) return false;
  Player::place(script, card::LilyPad, row, column);
  return true;
}

bool Player::keeps(int card) const {
  const auto kept = std::ranges::count(kept_cards_, card);
  int owned = 0;
  world().each<Card>(kind::Card, [&](const Card& other) { owned += other.type == card; });
  return kept > 0 && owned <= kept;
}

// Its own columns first, then those of the other fighters, then any before them.
std::vector<int> Player::columns_for(int card) const {
  constexpr int outermost = 6;
  std::vector<int> columns;
  for (const bool own : {true, false})
    for (const Wish& wish : wishes_)
      if (wish.column != among_monsters && (own ? wish.card == card : tactics::fights(wish.card)))
        columns.push_back(wish.column);
  for (int column = outermost; column > 0; --column) columns.push_back(column);
  return columns;
}

// Where somebody comes whom nobody would shoot at, any card that would does, planned or not; where he is too near for
// that, a wall.
bool Player::close_open_row(Script& script) const {
  std::vector<int> cards;
  world().each<Card>(kind::Card, [&](const Card& card) {
    if (!keeps(static_cast<int>(card.type))) cards.push_back(static_cast<int>(card.type));
  });
  for (const Enemy* monster : tactics::unanswered()) {
    const int row = monster->row;
    for (const int card : cards) {
      if (!tactics::answers(card, *monster) || !find_card(card).usable) continue;
      for (const int column : columns_for(card)) {
        const Cell* cell = find_cell(row, column);
        if (!cell || cell->machine_type > 0) continue;
        if (tactics::makes_sense(*cell, card)) return place(script, card, row, column), true;
        if (tactics::asks_for_pad(*cell, card) && lay_pad_for(script, card, row, column)) return true;
      }
    }
    constexpr double near = 560, knee = 20;
    if (monster->x >= near || monster->height >= knee) continue;
    for (const int card : cards) {
      const bool at_hand = tactics::is_wall(card) && card != card::StoneFence && find_card(card).usable;
      const Cell* cell = at_hand ? tactics::cell_for_wall(row, card) : nullptr;
      if (!cell) continue;
      click_on(script, *find_card(card).place);
      click_in(script, *cell);
      return true;
    }
  }
  return false;
}

// A machine of its own for every row comes before a card that is laid on one.
bool Player::place_next(Script& script) const {
  if (wishes_.empty()) return false;
  if (close_open_row(script)) return true;
  for (const bool onto_machine : {false, true}) {
    for (const Wish& wish : wishes_) {
      const FoundCard card = find_card(wish.card);
      if (!card.place || !card.comes_back || keeps(wish.card)) continue;  // another one meanwhile
      if (wish.column == among_monsters) {
        if (wish.card == card::Nuke && tactics::health_here() < saved_for_) continue;
        const Cell* cell = card.usable && can_light(wish.card) ? tactics::best_cell_for_bomb(wish.card) : nullptr;
        if (!cell) continue;
        click_on(script, *card.place);
        click_in(script, *cell);
        return true;
      }
      for (const int row : tactics::rows_by_need(wish.card)) {
        const Cell* cell = find_cell(row, wish.column);
        const bool onto = onto_machine || upgrade_base(wish.card);
        if (!cell || !wish.wants(row) || (cell->machine_type > 0) != onto) continue;
        if (find_card(card::LilyPad).comes_back && tactics::asks_for_pad(*cell, wish.card))
          return lay_pad_for(script, wish.card, row, wish.column);
        if (!tactics::makes_sense(*cell, wish.card)) continue;
        if (!card.usable) return false;  // saving up for it
        place(script, wish.card, row, wish.column);
        return true;
      }
    }
  }
  return clear_belt(script) || fill_gap(script);
}

// A full belt brings nothing new, so what nobody planned goes wherever it may.
bool Player::clear_belt(Script& script) const {
  constexpr size_t many = 5, full = 8;
  std::vector<int> cards;
  world().each<Card>(kind::Card, [&](const Card& card) {
    if (card.on_belt) cards.push_back(static_cast<int>(card.type));
  });
  if (cards.size() < many) return false;
  for (const int card : cards) {
    if (keeps(card) || (!tactics::lasts(card) && (card != card::Glowstone || cards.size() < full))) continue;
    for (const int row : tactics::rows_by_need(card))
      for (int i = 1; i <= 8; ++i) {
        const int column = tactics::fights(card) ? i : 9 - i;
        const Cell* cell = find_cell(row, column);
        if (cell && cell->machine_type == Cell::Free && tactics::makes_sense(*cell, card))
          return place(script, card, row, column), true;
      }
  }
  return false;
}

// Who has all that he planned and is rich puts fighters wherever there is room behind his outermost column.
bool Player::fill_gap(Script& script) const {
  constexpr int plenty = 500;
  if (level_main()->energy < plenty) return false;
  int outermost = 0;
  for (const Wish& wish : wishes_) outermost = std::max(outermost, wish.column);
  for (const Wish& wish : wishes_) {
    if (wish.column == among_monsters || !tactics::fights(wish.card) || !find_card(wish.card).usable) continue;
    for (const int row : tactics::rows_by_need(wish.card))
      for (int column = 1; column <= outermost; ++column) {
        const Cell* cell = find_cell(row, column);
        const auto is_planned = [&](const Wish& other) { return other.column == column && other.wants(row); };
        if (!cell || cell->machine_type != Cell::Free || std::ranges::any_of(wishes_, is_planned)) continue;
        if (tactics::makes_sense(*cell, wish.card)) return place(script, wish.card, row, column), true;
        if (tactics::asks_for_pad(*cell, wish.card) && lay_pad_for(script, wish.card, row, column)) return true;
      }
  }
  return false;
}

// Then those who only make energy make room for more of those who stand next to them.
bool Player::make_room(Script& script) const {
  const Instance* pickaxe = find_tool(kind::PickaxeSlot);
  if (!pickaxe) return false;
  for (const Wish& wish : wishes_) {
    if (wish.column == among_monsters || !tactics::fights(wish.card) || !find_card(wish.card).usable) continue;
    for (const int row : tactics::rows_by_need(wish.card)) {
      const Machine* producer = wish.wants(row) ? tactics::dispensable_producer(row) : nullptr;
      const int column = producer ? static_cast<int>(std::lround((producer->x - 220) / Cell::width)) : 0;
      if (!producer || std::abs(column - wish.column) > 2) continue;
      use_on(script, *pickaxe, *producer);
      place(script, wish.card, row, column);
      return true;
    }
  }
  return false;
}

// Who stands nearest to the house, and so is in it.
static std::string who_came_in() {
  const Enemy* first = nullptr;
  world().each<Enemy>(kind::Enemy, [&](const Enemy& monster) {
    if (!monster.dead && !monster.on_players_side() && (!first || monster.x < first->x)) first = &monster;
  });
  return first ? std::string(first->kind().name) + " in row " + std::to_string(first->row) : "nobody";
}

// Calls `play`, which lets time pass, until the expression holds.
static void play_until(Script& script, const std::string& expression, int frames, const std::function<void()>& play) {
  const int64_t end = script.context.frame + frames;
  while (!holds(evaluate(expression, script.context))) {
    if (level_main() && level_main()->death) throw std::runtime_error("the level is lost to " + who_came_in());
    if (script.context.frame >= end)
      throw std::runtime_error("not reached within " + std::to_string(frames) + " frames");
    play();
  }
}

void Player::defend(Script& script, const std::string& expression, int frames) {
  play_until(script, expression, frames, [&] {
    if (presenter().talking) return levels::answer_talk(), script.run_frame(false);
    const bool busy =
        level_main() && (strike(script) || empty_hand(script) || pick_something_up(script) || plant_seed(script) ||
                         feed_somebody(script) || drive_somebody(script) || break_open(script) ||
                         aim_fireworks(script) || place_next(script) || make_room(script));
    if (!busy) script.run_frame(false);
  });
}

// Towards whoever is nearest to the house: the board stands before him, and a little beside the pearl that comes back.
void Player::bounce(Script& script, const std::string& expression, int frames) {
  play_until(script, expression, frames, [&] {
    const Instance* board = world().first(kind::BoundBoard);
    const Value held = board ? read_field(*board, "own_pearl") : Value();
    const auto* id = std::get_if<InstanceId>(&held);
    const Instance* pearl = id ? find_instance(*id) : nullptr;
    const Enemy* target = nullptr;
    world().each<Enemy>(kind::Enemy, [&](const Enemy& monster) {
      if (!monster.dead && monster.x < 1000 && (!target || monster.x < target->x)) target = &monster;
    });
    if (!pearl || !target) return script.run_frame(false);
    for (const int wanted : {card::LengthenBoard, card::BuyPearl})
      if (const FoundCard card = find_card(wanted); card.usable) return click_on(script, *card.place);
    constexpr double heart = 40, contact = 24, distance = 130;
    const double aim = target->ground - heart, x = std::max(260.0, target->x - distance);
    if (read_field(*pearl, "moving").number() == 0) {
      mouse::point_at(x, aim);
      if (std::abs(pearl->y - aim) < 10) mouse::click();
    } else {
      // Where it will be in the next frame, and the direction that it is to take from there
      const double to_x = pearl->x + read_field(*pearl, "xspeed").number();
      const double to_y = pearl->y + read_field(*pearl, "zspeed").number();
      const double direction = point_direction(to_x, to_y, std::max(target->x, to_x + 1), aim);
      const bool near = to_x - x < 2 * contact && to_x < target->x;
      mouse::point_at(near ? to_x - along_x(contact, direction) : x, to_y - along_y(contact, direction));
    }
    script.run_frame(false);
  });
}

// Buys what makes the machine better as soon as there is energy for it. Nobody presses a key more than seven times a
// second.
void Player::steer(Script& script, const std::string& expression, int frames) {
  using namespace card;
  play_until(script, expression, frames, [&] {
    if (pick_something_up(script)) return;
    if (const Machine* machine = steered_machine()) {
      for (const int wanted : {Healing, Haste, Speed, Restoration, NuclearStrike, IceShots, ThreeShots, EndlessShots})
        if (const FoundCard card = find_card(wanted); card.usable && is_worth_it(wanted, *machine))
          return click_on(script, *card.place);
      if (const int key = key_to_steer(*machine)) input::key_down(key), input::key_up(key);
    }
    constexpr int between_presses = 4;
    for (int i = 0; i < between_presses; ++i) script.run_frame(false);
  });
}

void Player::storm(Script& script, int row, const std::vector<int>& cards, int frames) {
  int column = 1;
  while (find_cell(row, column)->over_void) ++column;  // as near to the machines as may be
  const auto is_there = [row](const Kind& kind, int side) {
    bool found = false;
    world().each<Combatant>(kind,
                            [&](const Combatant& one) { found |= one.row == row && one.party == side && !one.dead; });
    return found;
  };
  constexpr int machines = 0, monsters = 1;
  size_t next = 0;
  int price = 0;
  for (const int card : cards) price += card_get_price(card);
  const int64_t end = script.context.frame + frames;
  while (is_there(kind::Brain, machines)) {
    if (level_main()->death) throw std::runtime_error("the level is lost");
    if (script.context.frame >= end) throw std::runtime_error("the brain is still there");
    if (pick_something_up(script)) continue;
    if (next == cards.size() && !is_there(kind::Enemy, monsters)) next = 0;
    const bool affordable = next > 0 || level_main()->energy >= price;
    if (next < cards.size() && affordable && find_card(cards[next]).usable) place(script, cards[next++], row, column);
    else script.run_frame(false);
  }
}

void Player::dance(Script& script, double early, const std::string& expression, int frames) {
  constexpr double line = 173, pace = 160.0 / 30;
  const double struck_at = line + (early + 1.5) * pace;  // it takes one more step before the mallet falls
  play_until(script, expression, frames, [&] {
    const Enemy* due = nullptr;
    world().each<Enemy>(kind::Enemy, [&](const Enemy& monster) {
      if (!monster.dead && monster.x <= struck_at && (!due || monster.x < due->x)) due = &monster;
    });
    if (due) mouse::point_at(due->x, due->z), mouse::click();
    script.run_frame(false);
  });
}
