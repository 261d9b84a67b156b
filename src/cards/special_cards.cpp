/*
 * Keeps two tables by card number: rules that allow or forbid a card by level and by what stands
 * on the field, and actions that a card carries out. special_card_allowed goes through all the
 * rules and returns the last answer given, or nothing; act runs the matching action and then plays
 * its sound. The two tables meet in fields of the machines: an action writes times_driven,
 * called_back or lengthened, and a rule reads it back to decide what may be played next.
 */
#include "special_cards.h"

#include <algorithm>

#include "assets.h"
#include "combat/factories.h"
#include "core/card_numbers.h"
#include "level/enemy_controller.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "runtime/sound.h"

namespace {

using namespace card;

const NamedKind board("BoundBoard"), firework_machine("FireWorkDispenserPro"), steered_machine("SuperDispenser");

// A missing instance reads as 0. That is why PearlReturn, which wants moving to be 1, is refused
// when there is no pearl.
double field(const Instance* instance, FieldName name) { return instance ? get_field(*instance, name).number() : 0; }
// Goes from the board to the pearl by the id in own_pearl. Null when there is no board, when the
// field holds no id, or when no instance is found for it.
Instance* pearl() {
  Instance* holder = board.first();
  const Value value = holder ? get_field(*holder, "own_pearl") : Value();
  const auto* id = std::get_if<InstanceId>(&value);
  return id ? find_instance(*id) : nullptr;
}
bool stands(KindName machine) { return NamedKind(machine).exists(); }

// --- When a card may be played

using Allowed = std::optional<bool>;  // nothing: as before

Allowed never(double) { return false; }
Allowed once(KindName machine) { return !stands(machine); }
// Its three cards follow each other, each once.
Allowed next_drive(const NamedKind& machine, double first_card, double card) {
  // Card numbers must fall by one along the three cards. Haste needs times_driven 0 and sets it to
  // 1; that fits Speed, numbered one lower, which sets 2 for Restoration. With no machine, or with
  // several, the rule gives no answer.
  if (machine.count() != 1) return {};
  return field(machine.first(), "times_driven") == first_card - card;
}
Allowed after_start(double) {
  const EnemyController* waves = enemy_controller();
  return waves && waves->clock_runs;
}

struct Rule {
  std::vector<double> cards;
  LevelSet levels;
  // A plain function pointer, so the lambdas in the table can't capture anything; what a rule
  // needs beyond the card it must name itself.
  Allowed (*allowed)(double card);
};
// Order decides where a card is listed twice. Steamer first gets a yes while none stands, but in
// called_waves the later rule says never, and that one holds.
const Rule rules[] = {
    // the last one counts
    {{PearlReturn},
     {},
     [](double) -> Allowed { return field(pearl(), "moving") == 1 && field(pearl(), "called_back") == 0; }},
    {{LengthenBoard}, {}, [](double) -> Allowed { return field(board.first(), "lengthened") == 0; }},
    {{BuyPearl}, {}, [](double) { return pearl() ? Allowed(field(pearl(), "moving") != 0) : Allowed(); }},
    {{Haste, Speed, Restoration}, {}, [](double card) { return next_drive(firework_machine, Haste, card); }},
    {{IceShots, ThreeShots, EndlessShots}, {}, [](double card) { return next_drive(steered_machine, IceShots, card); }},
    {{Furnace, MoonlightSensor, Glowstone, Magichest, ThunderDrum, Pulsenser, DoubleObsidian, GatlingDispenser,
      RealSmallDispenser},
     {.levels = {15.41_lv}},
     [](double) -> Allowed { return stands("PurpleFlag"); }},
    {{Steamer}, {}, [](double) { return once("Steamer"); }},
    {{BrainInVat}, {}, [](double) { return once("BrainInVat"); }},
    {{PurpleFlag}, {}, [](double) { return once("PurpleFlag"); }},
    {{SuperFireWorkDispenser}, {.except = {{6.11_lv, 6.15_lv}, {6.23_lv, 6.25_lv}}, .chapters = {6}}, never},
    {{Furnace, MoonlightSensor, DesirePot, GunpowderBarrel, Nuke, GoldenFurnace, RealSmallDispenser, Steamer,
      BrainInVat, PurpleFlag},
     {.minigames = {minigame::called_waves}},
     never},
    {{TNT, Magichest, DreamSilk, ThunderDrum, GravitationBomb, Pulsenser, Pagoda, FireTNT, Bomblossom},
     {.minigames = {minigame::called_waves}},
     after_start},
    {{ThunderDrum}, {.rooms = {roomPirateSea, roomPirateSeaNight}}, never},
};

// --- What the action cards do

void drive(const NamedKind& machine, int64_t step) {
  // The step is the number of cards played so far, this one included; next_drive compares it with
  // the next card's distance from the first.
  if (Instance* found = machine.first()) set_field(*found, "times_driven", step);
}
Machine& place(KindName machine, double x, double z) { return machine_create(x, z, NamedKind(machine).kind()); }
template <typename Change>
void each_machine(Change change) {
  world().each<Machine>(kind::Machine, change);
}

struct Action {
  double card;
  Sound sound;
  void (*run)();
};
const Action actions[] = {
    {PearlReturn, sndStarShardUse,
     [] {
       // Setting called_back also closes the rule for PearlReturn, which wants it to be 0, so the
       // same pearl isn't called back twice in a flight.
       if (Instance* flying = pearl()) set_field(*flying, "called_back", int64_t(1)), flying->set_speed(0);
     }},
    {LengthenBoard, sndGem, [] { board.set("lengthened", int64_t(1)); }},
    {BuyPearl, sndGem,
     [] {
       Instance* holder = board.first();
       if (!holder) return;
       Instance& bought = NamedKind("SupernaturalPearl").create(holder->x + 40, holder->y);
       // Board and pearl hold each other's id. Without own_pearl in the board, pearl() wouldn't
       // find the new one and the rules for it would see none.
       set_field(bought, "own_board", holder->id());
       set_field(*holder, "own_pearl", bought.id());
       set_field(*holder, "cooling", int64_t(1));
     }},
    {Haste, sndStarShardUse, [] { drive(firework_machine, 1); }},
    {Speed, sndGem, [] { drive(firework_machine, 2); }},
    {Restoration, sndGem, [] { drive(firework_machine, 3); }},
    {Stun, no_sound,
     [] {
       place("Glowstone", 380, 232);
       NamedKind("Berserker").remove_all();
     }},
    {NuclearStrike, no_sound,
     [] {
       Machine& nuke = place("Nuke", 620, 312);
       nuke.nocturnal = false;
       set_field(nuke, "ready", int64_t(1));
       set_field(nuke, "range", 500.0);
     }},
    {ClearSand, no_sound, [] { NamedKind("SoulSand").remove_all(); }},
    {IceShots, sndStarShardUse, [] { drive(steered_machine, 1); }},
    {ThreeShots, sndGem, [] { drive(steered_machine, 2); }},
    {EndlessShots, sndGem, [] { drive(steered_machine, 3); }},
    {Healing, sndGem, [] { each_machine([](Machine& machine) { machine.hp += 200; }); }},
    {Invincibility, sndGem, [] { each_machine([](Machine& machine) { machine.curtain_timer = 150; }); }},
};

}  // namespace

std::optional<bool> special_card_allowed(double card) {
  Allowed allowed;
  const Situation now = situation();
  // The innermost test asks whether there is an answer, not whether it is yes: a no replaces an
  // earlier yes, while an empty answer leaves it standing.
  for (const Rule& rule : rules)
    if (std::ranges::find(rule.cards, card) != rule.cards.end() && rule.levels.hold(now))
      if (const Allowed answer = rule.allowed(card)) allowed = answer;
  return allowed;
}

void act(double card) {
  const auto* action = std::ranges::find(actions, card, &Action::card);
  if (action == std::end(actions)) return;
  action->run();
  // Stun, NuclearStrike and ClearSand carry no_sound and stay silent here.
  if (action->sound) sound_play(action->sound);
}
