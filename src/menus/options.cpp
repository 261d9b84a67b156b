/*
 * Gives the option buttons their action and caption. Both go through setting_of, which ties a
 * button to the global variable it stands for; change also carries a new difficulty into a level
 * that has hardly begun.
 */
#include "button.h"
#include "core/progress.h"
#include "core/saves.h"
#include "core/texts.h"
#include "level/enemy_controller.h"
#include "level/level_main.h"

// Buttons that change a setting and show how it stands.

namespace {

// Returned by reference, so that change can write through it. Any option not listed ends at the
// difficulty.
int& setting_of(const Button& button) {
  switch (button.option) {
    case Setting::InstantActivation: return global::InstantActivation;
    case Setting::Lighting: return global::AllowLighting;
    case Setting::FullScreen: return global::Fullscreen;
    case Setting::DynamicEffects: return global::DynamicEffect;
    default: return global::Difficulty;
  }
}

void change(Button& button) {
  int& setting = setting_of(button);
  const bool is_difficulty = button.option == Setting::Difficulty;
  // Difficulty goes round, from the hardest back to 0; the others flip between 0 and 1.
  save_number(setting, is_difficulty ? (setting + 1) % (difficulty::hardest + 1) : !setting);

  // A level takes another difficulty as long as it is in its first round.
  LevelMain* level = level_main();
  EnemyController* waves = enemy_controller();
  if (!is_difficulty || !level || (waves && waves->total_rounds > 0)) return;
  // The level holds a difficulty of its own, which the saved setting alone wouldn't alter.
  level->difficulty = setting;
  const bool has_table = waves && !level->endless && !level->survival;  // the others have drawn their guests already
  if (has_table) waves->alarm[EnemyController::TakeTable] = 1;
}

ButtonCaption setting_shown(const Button& button) {
  const std::string name = button.text + global::strColon;
  if (button.option != Setting::Difficulty) return {name + (setting_of(button) ? global::strYes : global::strNo)};
  switch (global::Difficulty) {
    case difficulty::easy: return {name + global::strEasy};
    case difficulty::normal: return {name + global::strNormal};
    case difficulty::hard: return {name + "EXTRA(HARD)"};
    default: return {name + "EXTRA(LUNATIC)", {255, 214, 204}};
  }
}

const ButtonAction change_option{ButtonType::ChangeOption, change, nullptr, setting_shown};

}  // namespace
