/*
 * Draws a debugging layer over a level and answers its keys. step goes through the shortcuts
 * table, runs the deed of each key pressed, and flips the two switches that draw consults:
 * shows_log for the counters, shows_health for the numbers on fighters and cards. Both methods
 * return at once without a LevelMain, which is why the deeds and read-outs may use level_main()
 * unchecked. Text is placed in world coordinates, so what should stay put on the screen is
 * measured from the view's corner.
 */
#include <cmath>

#include "bosses/last_breath.h"
#include "cards/belt.h"
#include "cards/card.h"
#include "cards/hud.h"
#include "cards/kinds.h"
#include "cards/picking.h"
#include "combat/boss.h"
#include "combat/enemy.h"
#include "combat/machine.h"
#include "combat/monster_table.h"
#include "core/countdown.h"
#include "deeds.h"
#include "kinds.h"
#include "level/camera.h"
#include "level/enemy_controller.h"
#include "level/hud/text_box.h"
#include "level/level_main.h"
#include "level/named_kind.h"
#include "prompts.h"
#include "runtime/canvas.h"
#include "runtime/clock.h"
#include "runtime/loop.h"
#include "runtime/window.h"
#include "waves/summon.h"

// Over a level, for those who make the game: its counters, numbers on everything that fights, and keys that drop
// things, kill, load cards and steer the waves. Every overlay answers every key.

namespace {

// Counts from midnight: 01:02:03 gives (1 * 60 + 2) * 60 + 3 = 3723. It falls back to 0 each day,
// which draw_counters has to allow for.
int seconds_of_day() {
  const Moment time = now();
  return (time.hour * 60 + time.minute) * 60 + time.second;
}

class DebugOverlay : public Instance {
 public:
  // The counters show from the start; the numbers on fighters wait for F4 unless DebugMode is on.
  bool shows_log = true, shows_health = global::DebugMode != 0;
  // Taken when the overlay is made, so one called up in the middle of a level counts from then,
  // not from the level's beginning.
  int start_time = seconds_of_day();

  FIELDS(Instance, shows_log, shows_health, start_time)

  void create() override { depth = frame_depth - 2; }  // whoever makes it: in front of the cards, also on a belt
  void step() override;
  void draw() override;

 private:
  void draw_counters() const;
};

// --- Keys

void go_on_after_loss() {
  if (enemy_controller()) level_main()->death = 0;
}
void end_lesson() {
  world().each<TextBox>(kind::TextBox, [](TextBox& box) { box.order = 17; });
}
void create_banner(NamedKind banner) {
  // The leading :: is needed: the new variable already hides the function of the same name inside
  // its own initialiser.
  if (const Camera* camera = ::camera()) banner.create(camera->x, camera->y, -810);
}
void lock_tools() {
  constexpr double frames = 300;
  for (const NamedKind slot : {NamedKind(kind::PickaxeSlot), NamedKind(kind::StarShardSlot)})
    slot.set("disabled", frames);
}
void hurt_bosses() {
  world().each<Boss>(kind::Boss, [](Boss& boss) { boss.hp -= 3400; });
}
void summon_with_star() {
  const std::optional<int> type = ask_whole("生成僵尸类型：", 0, 9999, "1");
  const std::optional<int> row = ask_whole("生成列：", -6, 6, "1");
  const std::optional<int> count = ask_whole("生成数量：", 0, most_at_once, "1");
  const std::optional<int64_t> star = ask_number("带有星之碎片：", 0);
  // All four answers must be there, and the type must have an entry in the monster table, before
  // anything is summoned.
  if (!type || !row || !count || !star || !monster_type(MonsterId{*type})) return;
  // summon_monster returns a single monster, so in a group of five the star setting reaches just
  // that one.
  if (Enemy* last = summon_monster(MonsterId{*type}, *row, *count)) last->carries_star_shard = *star != 0;
}
void ask_wave() {
  if (const std::optional<int> wave = ask_whole("wave = ", 0, 9999)) set_wave(*wave);
}
// From tool to tool; a card turns into the next one.
void change_hand() {
  Picking* hand = picking();
  if (!hand) return;
  // Below Pickaxe the type goes up by one, and on reaching Pickaxe it becomes Aiming within the
  // same call. A hand that is already at Pickaxe skips the increase and goes to Aiming as well.
  if (hand->type != Picking::Pickaxe) ++hand->type;
  if (hand->type == Picking::Pickaxe) hand->type = Picking::Aiming;
}

// Letters stand for their own keys, in upper case, beside the key constants. The functions take no
// arguments, so deeds that need one are wrapped in lambdas; so is reload_cards, because a plain
// function pointer would lose its default argument.
constexpr struct {
  int key;
  void (*run)();
} shortcuts[] = {
    {key::f(5), ask_game_speed},
    {key::f(12), [] { throw_item("GoldNugget"); }},
    {key::f(11), [] { throw_item("CopperIngot"); }},
    {key::f(10), [] { throw_item("IronIngot"); }},
    {key::f(9), [] { throw_item("GoldIngot"); }},
    {key::f(8), [] { throw_item("Redstone"); }},
    {key::f(7), [] { throw_item("Gunpowder"); }},
    {'C', [] { throw_item("Ruby"), lock_tools(); }},
    {'V', [] { throw_item("Diamond"); }},
    {'B', [] { throw_item("StarShard"); }},
    {'L', [] { throw_item("ClearItem"); }},
    {'F', bring_final_wave},
    {'K', kill_monsters},
    {key::menu, go_on_after_loss},
    {'T', end_lesson},
    {'X', [] { create_banner("CopyingGuys"); }},
    {'G', [] { create_banner("CopyingSkeletons"); }},
    {'M', [] { add_energy(9990); }},
    {'H', [] { reload_cards(); }},
    {'U', hurt_bosses},
    {'I', change_card},
    {key::insert, summon_with_star},
    {key::home, [] { global::TimeStopping = !global::TimeStopping; }},
    {'Y', ask_wave},
    {'Z', change_hand},
};

void DebugOverlay::step() {
  if (!level_main()) return;
  // The whole table is gone through on each step, so two keys pressed together both act, in the
  // order of their rows.
  for (const auto& shortcut : shortcuts)
    if (::key_pressed(shortcut.key)) shortcut.run();
  // Asks for held and not pressed: slowed is set back to 90 on each step while P is down, so the
  // effect lasts as long as the key and a little beyond.
  if (key_held('P')) world().each<Boss>(kind::Boss, [](Boss& boss) { boss.slowed = 90; });
  if (::key_pressed(key::f(3))) shows_log = !shows_log;
  if (::key_pressed(key::f(4))) shows_health = !shows_health;
}

// --- Read-outs

std::string rounded(double number) { return std::to_string(std::lround(number)); }

void write(double x, double y, const std::string& text, Colour colour = colour::white) {
  draw_text(x, y, text, {.font = fntSans9, .colour = colour, .outline = 1});
}

void draw_waves(const EnemyController& waves) {
  // The lines are placed by the flag meter, so without one there is nowhere to write them. The
  // dance puzzle shows none either.
  const Instance* meter = NamedKind(kind::FlagMeter).first();
  if (!meter || level_main()->puzzle == puzzle::dance) return;
  // y grows downwards, so the distance is subtracted: the first line stands 20 over the meter, and
  // each later one 15 higher.
  const auto line = [&](double above, const std::string& text) { write(meter->x, meter->y - above, text); };
  line(20, "总波数:" + std::to_string(waves.total_waves));
  line(35, "现波数:" + std::to_string(waves.wave));
  line(50, "旗帜间隔:" + std::to_string(waves.waves_to_flag));
  line(65, "EnemyCtrl.pro:" + to_text(read_field(waves, "wave_growth")));
  line(80, "EnemyCtrl.a2:" + rounded(waves.alarm[EnemyController::NextWave]));
}

void draw_numbers() {
  world().each<Machine>(kind::Machine,
                        [](const Machine& machine) { write(machine.x, machine.y, rounded(machine.hp), colour::lime); });
  world().each<Enemy>(kind::Enemy, [](const Enemy& monster) {
    write(monster.x, monster.y, rounded(monster.hp), colour::red);
    // An armour_type of 0 means no armour, and the health stands alone. Otherwise the armour's
    // health goes 15 above it and the type 30 above.
    if (!monster.armour_type) return;
    write(monster.x, monster.y - 15, rounded(monster.armour_health), colour::red);
    write(monster.x, monster.y - 30, std::to_string(monster.armour_type), colour::red);
  });
  world().each<Combatant>(kind::StationaryEnemy, [](const Combatant& obstacle) {
    write(obstacle.x, obstacle.y - 10, rounded(obstacle.hp), colour::yellow);
  });
  world().each<Card>(kind::Card,
                     [](const Card& card) { write(card.x, card.y, to_text(Value(card.type)), colour::aqua); });
}

void DebugOverlay::draw() {
  if (!level_main()) return;
  // Placed anew on each draw, to keep up with a moving view. draw_counters takes its x from here,
  // so this must come first.
  x = world().view.x + 15;
  y = world().view.y + 560;
  if (shows_log) draw_counters();
  if (shows_health) draw_numbers();
}

void DebugOverlay::draw_counters() const {
  // Adding a day before the remainder carries the time over midnight: started at 86390 and now at
  // 10, it is 10 - 86390 + 86400 = 20 seconds. On the same day the remainder takes the added day
  // off again. After a full day the count begins anew.
  constexpr int day = 24 * 60 * 60;
  const LevelMain& level = *level_main();
  const std::string lines[] = {
      "FPS:" + rounded(loop::measured_rate()),
      "敌方实体数:" + std::to_string(world().count(kind::Enemy)),
      "本关已经进行了" + std::to_string((seconds_of_day() - start_time + day) % day) + "秒",
      "风力:" + to_text(Value(level.wind_force)),
      "Dark_alpha:" + to_text(Value(level.dark_alpha)),
  };
  // The list is built upwards: its five lines go from 515 to 455 below the view's top, with the
  // first one lowest.
  double line_y = world().view.y + 515;
  for (const std::string& line : lines) {
    write(x, line_y, line);
    line_y -= 15;
  }
  if (const EnemyController* waves = enemy_controller()) draw_waves(*waves);
  const Picking* hand = picking();
  // The two leading spaces keep the text clear of the pointer. Without a hand the last part stays
  // empty.
  write(mouse_x(), mouse_y(),
        "  " + rounded(mouse_x()) + " , " + rounded(mouse_y()) + " , " + (hand ? to_text(Value(hand->type)) : ""));
  if (const Instance* belt = world().first(kind::Belt))
    write(belt->x, belt->y + 100, "alarm0:" + rounded(belt->alarm[Belt::Feed]));
}

}  // namespace

// The console's Logic command finds this kind by its text, so the name here and the one there must
// stay the same.
const Kind kind::DebugOverlay{"DebugOverlay", nullptr, make<::DebugOverlay>};
