#include "special_cards.h"

#include <algorithm>

#include "assets.h"
#include "combat/factories.h"
#include "core/progress.h"
#include "level/enemy_controller.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "runtime/sound.h"

namespace {

const NamedKind board("BoundBoard"), firework_machine("FireWorkDispenserPro"), steered_machine("SuperDispenser");

double field(const Instance* instance, FieldName name) { return instance ? get_field(*instance, name).number() : 0; }
Instance* pearl() {
  Instance* holder = board.first();
  const Value value = holder ? get_field(*holder, "Pearl") : Value();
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
  if (machine.count() != 1) return {};
  return field(machine.first(), "drived") == first_card - card;
}
Allowed after_start(double) {
  const EnemyController* waves = enemy_controller();
  return waves && waves->opened;
}

struct Rule {
  std::vector<double> cards;
  LevelSet levels;
  Allowed (*allowed)(double card);
};
const Rule rules[] = {  // the last one counts
    {{-1}, {}, [](double) -> Allowed { return field(pearl(), "moving") == 1 && field(pearl(), "backing") == 0; }},
    {{-2}, {}, [](double) -> Allowed { return field(board.first(), "LengthAdded") == 0; }},
    {{-3}, {}, [](double) { return pearl() ? Allowed(field(pearl(), "moving") != 0) : Allowed(); }},
    {{-4, -5, -6}, {}, [](double card) { return next_drive(firework_machine, -4, card); }},
    {{-10, -11, -12}, {}, [](double card) { return next_drive(steered_machine, -10, card); }},
    {{2, 6, 7, 12, 24, 38, 52, 109, 119},
     {.levels = {15.41_lv}},
     [](double) -> Allowed { return stands("PurpleFlag"); }},
    {{131}, {}, [](double) { return once("Steamer"); }},
    {{132}, {}, [](double) { return once("BrainInVat"); }},
    {{133}, {}, [](double) { return once("PurpleFlag"); }},
    {{117}, {.except = {{6.11_lv, 6.15_lv}, {6.23_lv, 6.25_lv}}, .chapters = {6}}, never},
    {{2, 6, 36, 37, 55, 110, 119, 131, 132, 133}, {.minigames = {minigame::called_waves}}, never},
    {{9, 12, 20, 24, 30, 38, 44, 50, 54}, {.minigames = {minigame::called_waves}}, after_start},
    {{24}, {.rooms = {roomPirateSea, roomPirateSeaNight}}, never},
};

// --- What the action cards do

void drive(const NamedKind& machine, int64_t step) {
  if (Instance* found = machine.first()) set_field(*found, "drived", step);
}
Weapon& place(KindName machine, double x, double z) { return weapon_create(x, z, NamedKind(machine).kind()); }
template <typename Change>
void each_machine(Change change) {
  world().each<Weapon>(kind::Weapon, change);
}

struct Action {
  double card;
  Sound sound;
  void (*run)();
};
const Action actions[] = {
    {-1, sndStarShardUse, [] {
       if (Instance* flying = pearl()) set_field(*flying, "backing", int64_t(1)), flying->set_speed(0);
     }},
    {-2, sndGem, [] { board.set("LengthAdded", int64_t(1)); }},
    {-3, sndGem, [] {
       Instance* holder = board.first();
       if (!holder) return;
       Instance& bought = NamedKind("SupernaturalPearl").create(holder->x + 40, holder->y);
       set_field(bought, "obj", holder->id());
       set_field(*holder, "Pearl", bought.id());
       set_field(*holder, "cooling", int64_t(1));
     }},
    {-4, sndStarShardUse, [] { drive(firework_machine, 1); }},
    {-5, sndGem, [] { drive(firework_machine, 2); }},
    {-6, sndGem, [] { drive(firework_machine, 3); }},
    {-7, no_sound, [] {
       place("Glowstone", 380, 232);
       NamedKind("Berserker").remove_all();
     }},
    {-8, no_sound, [] {
       Weapon& nuke = place("Nuke", 620, 312);
       nuke.nightUse = false;
       set_field(nuke, "ready", int64_t(1));
       set_field(nuke, "range", 500.0);
     }},
    {-9, no_sound, [] { NamedKind("SoulSand").remove_all(); }},
    {-10, sndStarShardUse, [] { drive(steered_machine, 1); }},
    {-11, sndGem, [] { drive(steered_machine, 2); }},
    {-12, sndGem, [] { drive(steered_machine, 3); }},
    {-13, sndGem, [] { each_machine([](Weapon& machine) { machine.HP += 200; }); }},
    {-14, sndGem, [] { each_machine([](Weapon& machine) { machine.curtain_timer = 150; }); }},
};

}  // namespace

std::optional<bool> special_card_allowed(double card) {
  Allowed allowed;
  const Situation now = situation();
  for (const Rule& rule : rules)
    if (std::ranges::find(rule.cards, card) != rule.cards.end() && rule.levels.hold(now))
      if (const Allowed answer = rule.allowed(card)) allowed = answer;
  return allowed;
}

void act(double card) {
  const auto* action = std::ranges::find(actions, card, &Action::card);
  if (action == std::end(actions)) return;
  action->run();
  if (action->sound) sound_play(action->sound);
}
