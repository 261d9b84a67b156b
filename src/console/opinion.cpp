/*
 * Asks one question and answers each no with more trouble, counted in the level's console_anger. A
 * yes fills energy and cards and leaves the count alone. A no drains them at 0, calls send_troops
 * at 1 and send_everybody from 2 on, and then adds one. The level is used without a check, so the
 * command belongs in the console's table for levels.
 */
#include "combat/factories.h"
#include "commands.h"
#include "deeds.h"
#include "level/level_main.h"
#include "runtime/random.h"
#include "runtime/window.h"
#include "runtime/world.h"
#include "waves/summon.h"

// One question, and what comes of the wrong answer: worse every time.

static void send_troops() {
  world().each<Machine>(kind::Machine, [](Machine& machine) { machine.hp = 0; });
  for (int row = 1; row <= 5; ++row) summon_monster(MonsterId::HellTroopCarrier, row, 1);
  show_message("说一遍还不够是吧");
}

static void send_everybody() {
  for (int i = 0; i < 10; ++i) {
    // The draw is an offset from 200: a 5 gives monster 205.
    auto type = MonsterId{200 + random_whole(0, 21)};
    if (type == MonsterId::MineZombie) type = MonsterId::RealSkeletonMage;
    const int row = random_whole(1, 6);
    summon_monster(type, row, random_whole(1, 7));
  }
  // Runs after the summoning and over the whole kind, so enemies that were on the field before
  // become as strong as the new ones.
  world().each<Enemy>(kind::Enemy, [](Enemy& monster) {
    monster.hp = monster.max_hp = 107107;
    monster.basic_damage = 1000;
    monster.basic_xspeed = -10;
  });
  show_message("很快就到你家门口");
}

void ask_opinion() {
  LevelMain& level = *level_main();
  if (ask("VANTRO做的好不好啊")) {
    add_energy(9990);
    reload_cards();
    show_message("瞎说什么实话");
    return;
  }
  if (level.console_anger == 0) {
    add_energy(-9990);
    reload_cards(0);
  } else if (level.console_anger == 1) {
    send_troops();
  } else if (level.console_anger >= 2) {
    send_everybody();
  }
  ++level.console_anger;
}
