/*
 * Puts a state on all fighters of a kind, or blows the whole field up. spread_effect asks for an
 * effect and runs the matching row of the table; wither and change_sides then ask whom to strike
 * through ask_target, while the others have their targets built in. Timers are written straight
 * into the fighters, so a second use sets them back to the full value instead of adding to it.
 * blow_everything_up stands apart from the table and is a command of its own.
 */
#include "assets.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/short_circuit.h"
#include "commands.h"
#include "runtime/sound.h"
#include "runtime/window.h"
#include "runtime/world.h"

// --- What befalls everybody

namespace {

template <typename Deed>
void each_monster(Deed&& deed) {
  world().each<Enemy>(kind::Enemy, deed);
}
template <typename Deed>
void each_machine(Deed&& deed) {
  world().each<Machine>(kind::Machine, deed);
}

// Whom the answer means: none, where it means nobody.
std::vector<const Kind*> ask_target() {
  // An unknown word gives an empty list, and the loops over it then touch nobody.
  const std::string typed = ask_text("请输入要施加的该效果的对象").value_or("");
  if (is_named("Zombie zombie Z z 1", typed)) return {&kind::Enemy};
  if (is_named("Weapon weapon W w 0", typed)) return {&kind::Machine};
  if (is_named("All A a 2", typed)) return {&kind::Enemy, &kind::Machine};
  if (is_named("Boss B b", typed)) return {&kind::Boss};
  return {};
}

void enrage() {
  sound_play(sndFlame);
  each_monster([](Enemy& monster) { monster.enraged = 300; });
}
void freeze_machines() {
  sound_play(sndFreeze);
  each_machine([](Machine& machine) { machine.frozen_timer = 200; });
}
void short_machines() { each_machine(short_circuit); }
void freeze() {
  sound_play(sndFreeze);
  each_machine([](Machine& machine) { machine.iced = 300; });
  // Monsters get the same 300 for slowed as for iced, while machines are iced alone.
  each_monster([](Enemy& monster) { monster.iced = monster.slowed = 300; });
}
void wither() {
  for (const Kind* target : ask_target())
    world().each<Combatant>(*target, [](Combatant& fighter) { fighter.withered = 300; });
}
void stun() {
  each_monster([](Enemy& monster) {
    monster.stunned = 220;
    monster.invisible = false;
  });
}

// Machines turn by a charm that nobody can break, all others for good.
void change_sides() {
  const std::vector<const Kind*> targets = ask_target();
  if (targets.empty()) return;
  const std::string typed = ask_text("你想让这个类型的单位变成哪个阵营？").value_or("");
  if (!is_named("0 1 2", typed)) return;
  // is_named has let through just the words 0, 1 and 2, so the first character is the whole
  // answer: '2' - '0' gives 2.
  const int side = typed[0] - '0';
  for (const Kind* target : targets)
    world().each<Combatant>(*target, [&](Combatant& fighter) {
      // Anything but a machine changes its party itself. The return ends the work on this one
      // fighter, not the loop.
      if (fighter.role != Role::Machine) {
        fighter.party = side;
        return;
      }
      // Choosing global::OwnParty lifts a charm instead of laying one, since charmed then becomes
      // false.
      fighter.charmed = side != global::OwnParty;
      fighter.charmer_party = side;
      fighter.charm_breakable = false;
    });
}

constexpr Command effects[] = {
    {"Rage RA 1", enrage},
    {"Frozen FZ 2", freeze_machines},
    {"Shorted ST 3", short_machines},
    {"Watered WA 4", [] { each_machine([](Machine& machine) { machine.watered_timer = 600; }); }},
    {"Freeze 5", freeze},
    {"Slow SL 6", [] { each_monster([](Enemy& monster) { monster.slowed = 300; }); }},
    {"Wither WI 7", wither},
    {"Weak WE 8", [] { each_machine([](Machine& machine) { machine.weakened = 400; }); }},
    {"Poisoned PO 9", [] { each_monster([](Enemy& monster) { monster.poisoned = 300; }); }},
    {"Reverse RE 10", change_sides},
    {"Sleep 11", [] { each_machine([](Machine& machine) { machine.sleeping_timer = 700; }); }},
    {"Dizzy DI 12", stun},
};

}  // namespace

// The first row that fits runs and ends the search. An unknown word does nothing and brings no
// message.
void spread_effect() {
  const std::string typed = ask_text("请输入要施加的状态效果(请注意大小写)").value_or("");
  for (const Command& effect : effects)
    if (is_named(effect.names, typed)) return effect.run();
}

// One after the other, and each spares those that have gone off before.
void blow_everything_up() {
  const double radius = 120, clouds = 64;
  const auto blow_up = [&](Combatant& fighter) {
    // The blast sits half a sprite's height above the fighter's y: at 250 for a y of 300 and a
    // sprite 100 high.
    const double y = fighter.y - sprite_height(fighter.sprite_index) / 2.0;
    // Health and party change before the blast, so the fighter is already on the side that the
    // blast carries.
    fighter.hp = 0;
    fighter.party = global::nobodys_party;
    write_field(fighter, "range", radius);  // of a bomb, which goes off once more by itself
    explode({.x = fighter.x, .y = y, .z = fighter.z, .side = global::nobodys_party, .radius = radius}, 1000);
    burst_explosion(fighter.x, y, radius, clouds, clouds);
  };
  // Monsters go first, so machines may be caught in their blasts before their own turn comes.
  each_monster(blow_up);
  each_machine(blow_up);
}
