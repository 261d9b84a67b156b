/*
 * Carries out what console commands and debug keys share: steering waves, filling energy and
 * cards, changing a card, dropping items and setting the speed. What needs the wave controller or
 * the level looks it up first and does nothing without it. Questions go through ask_value and
 * ask_whole, and a dismissed one changes nothing.
 */
#include "deeds.h"

#include <algorithm>

#include "cards/card.h"
#include "cards/card_table.h"
#include "combat/factories.h"
#include "level/enemy_controller.h"
#include "level/energy.h"
#include "level/level_main.h"
#include "prompts.h"
#include "runtime/world.h"

void set_wave(int wave) {
  EnemyController* waves = enemy_controller();
  if (!waves) return;
  waves->wave = wave;
  // One tick is left on the alarm, so the wave doesn't wait out its usual time.
  waves->alarm[EnemyController::NextWave] = 1;
}
void bring_final_wave() {
  if (const EnemyController* waves = enemy_controller()) set_wave(waves->total_waves);
}

// Adds once for each Energy instance, and nothing where there is none. A negative amount takes
// energy away, as ask_opinion does.
void add_energy(double amount) {
  world().each(kind::Energy, [&](Instance&) { energy_add(amount); });
}

void reload_cards(double progress) {
  constexpr size_t cards = 200;
  LevelMain* level = level_main();
  if (!level) return;
  // Fills entries 1 to 200 and leaves entry 0 alone, so the container must hold at least 201.
  std::fill_n(level->card_reload_progress.begin() + 1, cards, progress);
  level->card_command_reload_progress = progress;
}

void change_card() {
  constexpr int most_in_bar = 99;
  const std::optional<int> place = ask_whole("改变第几个卡片：", 0, most_in_bar);
  const std::optional<double> type = ask_value("变为：", 0, 999);
  if (!place || !type || card_row(*type).card != *type) return;
  // A card's place is one more than the number of cards left of it: with x at 100, 180 and 260,
  // the last has two before it and is third. Cards at the same x share a place and change
  // together; place 0 fits none.
  const auto place_of = [](const Card& card) {
    int before = 0;
    world().each(kind::Card, [&](Instance& other) { before += other.x < card.x; });
    return before + 1;
  };
  world().each<Card>(kind::Card, [&](Card& card) {
    if (place_of(card) != *place) return;
    card.type = *type;
    card.take_card_type(*type);
  });
}

void throw_item(KindName item) {
  if (item == "StarShard") star_shard_create(mouse_x(), mouse_y());  // it drifts over the field, and never lies there
  else item_create(mouse_x(), mouse_y(), 1, item);
}

void ask_game_speed() {
  // The lower limit keeps the rate above zero: a typed 0 becomes 1.
  if (const std::optional<double> rate = ask_value("设置游戏速度（帧每秒）", 1, 240)) world().rate = *rate;
}
