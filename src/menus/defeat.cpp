/*
 * Supplies what the defeat dialog says and where its buttons lead. text() gets a number from
 * message_of_loss(), looks up the message by it and may put the level's lesson in place of all but
 * the first line. make_buttons() offers a retry and the way back that way_out() picks. Both hang
 * on the Question at the end, which the dialog finds by its type. A running side game is asked
 * first, for the message as for the way out.
 */
#include "assets.h"
#include "button.h"
#include "combat/enemy.h"
#include "core/texts.h"
#include "dialog.h"
#include "level/course/entry.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "level/levels.h"
#include "level/named_kind.h"
#include "runtime/world.h"
#include "side_game.h"

// The message after a loss tells who got into the house, or what else went wrong; and the lesson of a level that has
// one.

namespace {

struct Intruder {
  const char* kind;
  int message;
};
// clang-format off
constexpr Intruder intruders[] = {
    {"Zombie", 1}, {"ZomHead", 1}, {"Skeleton", 2}, {"Ghost", 3}, {"GhostWarrior", 3}, {"GloomGhost", 3},
    {"Gargoyle", 4}, {"Mummy", 5}, {"Werewolf", 6}, {"Spider", 7}, {"CaveSpider", 8}, {"Ghast", 9},
    {"MotherTerror", 10}, {"ParasiteTerror", 11}, {"Reverser", 12}, {"Berserker", 13}, {"GhostBerserker", 13},
    {"Dullahan", 14}, {"SkeletonHorse", 14}, {"DullahanHead", 14}, {"Skull", 14}, {"DarkHorse", 14},
    {"BerserkerHead", 14}, {"DullahanPro", 14}, {"HellChariot", 15}, {"Anubisand", 16}, {"SpellZombie", 17},
    {"WickedHermitZombie", 18}, {"ShikaisenZombie", 19}, {"EmperorZombie", 20}, {"MutantZombie", 59}, {"RedMuta", 59},
    {"Imp", 60}, {"SkeletonWarrior", 65}, {"SkeletonMage", 65}, {"RealSkeletonMage", 65}, {"HostZombie", 67},
    {"RedHost", 67}, {"NetherWarrior", 69}, {"NetherArcher", 70}, {"AnubiGod", 71}, {"FlyingHead", 72},
    {"NetherLeader", 73}, {"FlyingPot", 74}, {"RedZombie", 75}, {"RedHead", 75}, {"KingSkeleton", 77},
    {"SkeletonServant", 78}, {"ShipZombie", 79}, {"Slime", 80}, {"DispenserZombie", 81}, {"ObsidianZombie", 82},
    {"SmallDispenserHead", 83}, {"GoldenAppleZombie", 84}, {"LightningOrbZombie", 85}, {"NukeZombie", 86},
    {"NecrotombstoneSkeleton", 87}, {"DesirePotZombie", 88}, {"WitherMage", 89}, {"Hostant", 90}, {"ReverserKing", 300},
    {"HellTroopCarrier", 301}, {"WitherGhost", 302}, {"NetherServant", 303}, {"GhostLeader", 304}, {"GhostArcher", 305},
    {"Creeper", 306}, {"WitherBerserker", 307}, {"WitherSkeleton", 307}, {"MineZombie", 308}, {"SatoriGhost", 309},
    {"KoishiSkeleton", 310}, {"SatoriSkeleton", 311},
};
// clang-format on

int message_of(std::string_view kind) {
  // Compares characters, not addresses, so a kind must be spelled here exactly as it names itself;
  // otherwise it falls through to 0.
  for (const Intruder& intruder : intruders)
    if (intruder.kind == kind) return intruder.message;
  return 0;
}

// The order of the tests decides: a side game, then the dance or no level at all (101), then
// LostAtOnce (100), and only then the monsters. Other deaths keep 0.
int message_of_loss() {
  constexpr int nightmare = 100, dance = 101;
  if (const SideGame* game = side_game()) return game->message_of_loss();
  const LevelMain* level = level_main();
  if (!level || level->stage == stage::dance_hall) return dance;
  if (level->death == LevelMain::LostAtOnce) return nightmare;
  int message = 0;
  if (level->death == LevelMain::MonsterInHouse)
    world().each<Enemy>(kind::Enemy, [&](const Enemy& monster) {
      // A later monster overwrites an earlier one: a Zombie (1) followed by a Mummy (5) gives 5,
      // and one that isn't in the table puts the number back to 0.
      if (monster.entered_house) message = message_of(monster.kind().name);
    });
  return message;
}

bool teaches(const Lesson& lesson) {
  const LevelMain* level = level_main();
  if (lesson.text.empty() || !level || level->death == LevelMain::LostAtOnce) return false;
  switch (lesson.after) {
    // The boss has to exist at the moment of asking; if it hasn't come yet or is already gone, the
    // lesson stays out.
    case Lesson::LossBesideBoss: return NamedKind(this_level().boss.kind).exists();
    case Lesson::LossOfGuarded: return level->death == LevelMain::ObjectiveFailed;
    default: return true;
  }
}

std::string text(const Dialog&) {
  const std::string* message = death_message_get(message_of_loss());
  const std::string text = message ? *message : "";
  const Lesson& lesson = lesson_of(this_level());
  // A message of the lines A and B with the lesson C becomes A and C. Without a line break find()
  // returns npos and substr() keeps the whole message; a missing message leaves the first line
  // empty.
  return teaches(lesson) ? text.substr(0, text.find('\n')).append("\n").append(lesson.text) : text;
}

struct WayOut {
  std::string name;
  RoomId room;
};
WayOut way_out() {
  if (const SideGame* game = side_game()) return {global::strBackToTheMap, game->way_out()};
  constexpr OnLevels sandbox{special_level::sandbox}, prologue{0_lv};
  if (sandbox()) return {"没有选择", world().room()};
  if (prologue()) return {global::strBackToTheMainmenu, roomMainMenu};
  return {global::strBackToTheMap, get_last_map()};
}

void make_buttons(Dialog& dialog) {
  const auto [back, room] = way_out();
  button_create(dialog.x + 16, dialog.y + 96, kind::SmallButton, &dialog, dialog.depth - 1, ButtonType::RestartRoom,
                global::strRetry);
  button_create(dialog.x + 142, dialog.y + 96, kind::SmallButton, &dialog, dialog.depth - 1, ButtonType::Back, back,
                {.return_room = room});
}

// Its constructor registers it under DialogType::Defeat. As make_buttons is given, Dialog::step()
// adds no yes and no buttons of its own.
const Question defeat{DialogType::Defeat, text, dialog_close, dialog_close, make_buttons};

}  // namespace
