#include "button.h"
#include "core/progress.h"
#include "core/saves.h"
#include "core/texts.h"
#include "level/enemy_controller.h"
#include "level/level_main.h"

// Buttons that change a setting and show how it stands.

namespace {

// By their numbers, from 1
constexpr std::array options = {&global::InstantActivation, &global::AllowLighting, &global::Fullscreen,
                                &global::DynamicEffect, &global::Difficulty};
constexpr int difficulty = 5;
int& setting_of(const Button& button) { return *options.at(static_cast<size_t>(button.option - 1)); }

void change(Button& button) {
  int& setting = setting_of(button);
  save_number(setting, button.option == difficulty ? (setting + 1) % (difficulty::hardest + 1) : !setting);

  // A level takes another difficulty as long as it is in its first round.
  LevelMain* level = level_main();
  const EnemyController* waves = enemy_controller();
  if (button.option == difficulty && level && (!waves || waves->total_rounds == 0)) level->difficulty = setting;
}

ButtonCaption setting_shown(const Button& button) {
  const std::string name = button.txt + global::strColon;
  if (button.option != difficulty) return {name + (setting_of(button) ? global::strYes : global::strNo)};
  switch (global::Difficulty) {
    case difficulty::easy: return {name + global::strEasy};
    case difficulty::normal: return {name + global::strNormal};
    case difficulty::hard: return {name + "EXTRA(HARD)"};
    default: return {name + "EXTRA(LUNATIC)", {255, 156, 146}};
  }
}

const ButtonAction change_option{ButtonType::ChangeOption, change, nullptr, setting_shown};

}  // namespace
