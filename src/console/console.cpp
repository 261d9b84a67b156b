/*
 * Reads a word typed after O or slash is pressed and runs the command that carries it.
 * open_console is registered with the console hook; it lets a fixed list of player names through,
 * asks for the word and searches one of two tables: in_level while a LevelMain exists, elsewhere
 * otherwise. Each row pairs its names with a function, and many of these ask for a number and
 * write it to a global or to the level. Some functions of in_level use level_main() without a
 * check, so they can't move to the other table as they are.
 */
#include <algorithm>
#include <array>
#include <filesystem>

#include "audio/music.h"
#include "bosses/last_breath.h"
#include "cards/card_table.h"
#include "cards/kinds.h"
#include "cards/picking.h"
#include "combat/machine.h"
#include "commands.h"
#include "core/hooks.h"
#include "core/progress.h"
#include "core/saves.h"
#include "deeds.h"
#include "level/course/entry.h"
#include "level/field/water_column.h"
#include "level/hooks.h"
#include "level/level_main.h"
#include "level/named_kind.h"
#include "prompts.h"
#include "runtime/random.h"
#include "runtime/utf.h"
#include "runtime/window.h"
#include "runtime/world.h"
#include "story/kinds.h"
#include "story/presenter.h"

// For those who make the game: some players, told by their names, can type commands.

bool is_named(std::string_view names, std::string_view typed) {
  // take_part shortens this copy of the view word by word, so the table's own text stays whole.
  // Full words are compared, with their case: against "kill k K", both k and K fit, but kil
  // doesn't.
  while (!names.empty())
    if (take_part(names, ' ') == typed) return true;
  return false;
}

namespace {

// --- Values

void show(const auto& value) { show_message(to_text(Value(value))); }

// A dismissed box, or text that is no number, leaves the value as it was.
void set_value(int& value, const std::string& question, int most, const std::string& proposal = "") {
  if (const std::optional<int> typed = ask_whole(question, 0, most, proposal)) value = *typed;
}
// Asks as set_value does, but the number goes through save_number, because it belongs to the
// player's file and not just to this run.
void set_progress(int& value, const std::string& question, int most, const std::string& proposal = "") {
  if (const std::optional<int> typed = ask_whole(question, 0, most, proposal)) save_number(value, *typed);
}

// Gives the highest card number below 100, not a count of rows: with cards 3, 57 and 101 it is 57.
// set_cards takes it as the upper limit. With no such card it is 0, and then nothing but 0 could
// be set.
int ordinary_cards() {
  constexpr double last_place = 100;  // upgrades come after it, and are bought one by one
  double last = 0;
  for (const CardRow& row : all_cards())
    if (row.card < last_place) last = std::max(last, row.card);
  return static_cast<int>(last);
}

void set_money() {
  if (const std::optional<int> money = ask_whole("你要把自己设定为多少钱？", 0, most_money)) global::Money = *money;
}
void set_cards() {
  show(int64_t(global::Cards));
  set_progress(global::Cards, "你要给自己设定多少卡片？", ordinary_cards());
}
void set_minigames() {
  show(int64_t(global::MinigameFound));
  set_progress(global::MinigameFound, "是否拥有小游戏？", most_saved, "0");
}
void set_day_of_jokes() {
  show(int64_t(global::AprilFool));
  set_value(global::AprilFool, "是否开启愚人节？", 1);
}
void show_save_version() { show_message("VANTRO_0.1.2_ut"); }

// Numbers up to Picking::Pickaxe are tools and pass at once. Above that, the row that card_row
// finds must carry the very number typed, or the hand stays as it is.
void set_hand() {
  const std::optional<double> type = ask_value("切换鼠标形态", Picking::Aiming, 999);
  Picking* hand = picking();
  if (hand && type && (*type <= Picking::Pickaxe || card_row(*type).card == *type)) hand->type = *type;
}
// Sets the counter that ask_opinion reads, so the next wrong answer can be made mild or harsh.
// From -3, three wrong answers do nothing but raise it by one each, and the fourth, at 0, drains
// energy and cards.
void set_anger() {
  if (const std::optional<double> anger = ask_value("你打算让KORV482多生气", -most_saved, most_saved))
    level_main()->console_anger = *anger;
}

// --- The level

void read_help_letter() {
  music_stop(global::music);
  global::NextLetter = 0;
  world().go_to(roomPaper);
}
void power_machines() {
  world().each<Machine>(kind::Machine, [](Machine& machine) { machine.star_power = 1; });
}

// --- Voices

// The talk on the screen goes on by a line, in the villager's own voice.
void speak(Sound voice) {
  auto* talk = world().first<Presenter>(kind::Presenter);
  if (!talk || !talk->talking) return;
  // This step may end the talk, which is why talking is tested again before the line is said.
  talk->tell(talk->order + 1);
  if (talk->talking) talk->say(talk->text, 0, voice);
}
void speak_with_voice() {
  Sound voice;
  const std::optional<std::string> name = ask_text("请输入要说的声音id");
  // voice has no value of its own until from_value succeeds, so that test must come before speak.
  if (name && from_value(Value(*name), voice)) speak(voice);
}
void babble() {
  constexpr std::array voices{sndShort1, sndShort2, sndShort3, sndLong1, sndLong2, sndLong3,
                              sndElong1, sndElong2, sndElong3, sndSc1,   sndSc2,   sndSc3};
  // Each line draws its voice anew. If the talk ends before ten lines are through, the remaining
  // calls return at speak's first test.
  for (int line = 0; line < 10; ++line) speak(one_of(voices));
}

// Searched from the top, and the first row that fits wins, so a name repeated further down would
// never be reached. A name can't contain a space, since is_named splits there. The lambdas must
// capture nothing, or they wouldn't turn into the plain function pointer of Command.
constexpr Command in_level[] = {
    {"global.MinigameFound", set_minigames},
    {"global.Money", set_money},
    {"global.Cards", set_cards},
    {"global.AprilFool", set_day_of_jokes},
    {"AutoLoot", [] { set_value(global::AutoLoot, "开启自动拾取？", 1, "1"); }},
    {"SaveVersion global.SaveVersion", show_save_version},
    {"instance_number(Belt)", [] { show(int64_t(world().count(kind::Belt))); }},
    {"dark_alpha", [] { show(level_main()->dark_alpha); }},
    {"current_dir", [] { show_message("Current Working Directory: " + std::filesystem::current_path().string()); }},
    {"Picking", set_hand},
    {"FPS", ask_game_speed},
    {"*2", [] { world().rate = 60; }},
    {"KVA", set_anger},
    {"114", read_help_letter},
    {"DIE", [] { level_main()->death = LevelMain::LostAtOnce; }},
    {"kill k K", kill_monsters},
    {"finalwave", bring_final_wave},
    {"ClearItem", [] { NamedKind(kind::ClearItem).remove_all(); }},
    {"energy E e", [] { add_energy(9990); }},
    {"reload r R", [] { reload_cards(); }},
    {"bigbrother X", power_machines},
    {"I i", change_card},
    {"Logic", [] { NamedKind("DebugOverlay").create(0, 0); }},
    {"lava", [] { raise_lava_columns(6); }},
    {"coffin", [] { hook::summon_coffin(9, 2, 1); }},
    {"gargoyle gargoyle_statue", [] { hook::summon_gargoyle_statue(9, 1.5, 2); }},
    {"spawner", [] { hook::summon_spawner(9, 2, 2); }},
    {"randompot", throw_pot},
    {"summon s S", summon_item},
    {"Z z zombie", summon_monsters},
    {"zombie.", summon_monsters_at},
    {"Re re", summon_satellite},
    {"random", summon_pot_bearer},
    {"panzer", summon_engines},
    {"QWMT", summon_ghosts},
    {"LockChest", summon_locked_chest},
    {"shoot", place_shooters},
    {"IronCurtain", place_fences},
    {"Tesla", place_coils},
    {"MK2", place_rockets},
    {"bigbang", blow_everything_up},
    {"effect ef EF", spread_effect},
    {"KORV482", ask_opinion},
    {"say", speak_with_voice},
    {"Davasay", babble},
};

// --- Outside a level

void size_window(bool may_fill_screen) {
  // Both boxes come up before either answer is judged, and dismissing one leaves the window and
  // the setting alone. With may_fill_screen false, Fullscreen is cleared before the mode is set
  // from it; with true, the current setting is kept.
  const std::optional<int> width = ask_whole("宽？", 400, window::desktop_width());
  const std::optional<int> height = ask_whole("高？", 300, window::desktop_height());
  if (!width || !height) return;
  if (!may_fill_screen) global::Fullscreen = 0;
  window::set_full_screen(global::Fullscreen != 0);
  window::set_size(*width, *height);
}
// Changes the box itself as well as the saved number, so that the two agree. A dismissed question
// changes neither.
void set_nightmare_box() {
  const std::optional<int> open = ask_whole("是否打开噩梦盒子？", 0, 1);
  if (!open) return;
  NamedKind("NightmareBox").set("open", int64_t(*open));
  save_number(global::NightmareBoxOpen, *open);
}
// clang-format off
constexpr Command elsewhere[] = {
    {"full", [] { size_window(true); }},
    {"4:3", [] { size_window(false); }},
    {"FPS", ask_game_speed},
    {"*2", [] { world().rate = 60; }},
    {"NightmareBox", set_nightmare_box},
};
// clang-format on

// --- The prompt

bool may_command() {
  // Compared letter for letter, so a spelling that differs just in its case needs an entry of its
  // own.
  constexpr std::string_view names[] = {"Korv482", "QWMT", "QWMT_EX", "KORV482", "KORV482_EX"};
  return std::ranges::find(names, global::Name) != std::end(names);
}

void open_console() {
  if (!(key_pressed('O') || key_pressed(key::slash)) || !may_command()) return;
  // A dismissed box counts as an empty word and goes through the same search.
  const std::string typed = ask_text("请输入指令").value_or("");
  // The tables differ in length and so in type; a span lets one search serve both.
  const std::span<const Command> commands = level_main() ? std::span<const Command>(in_level) : elsewhere;
  const auto command = std::ranges::find_if(commands, [&](const Command& one) { return is_named(one.names, typed); });
  if (command != commands.end()) command->run();
  else show_message(level_main() ? "请输入正确的指令" : "114514");
}

// The constant is there for its initialiser, which registers open_console with the hook as the
// program starts.
const bool answered = hook::console.answer(open_console);

}  // namespace
