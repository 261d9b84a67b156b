#include "button.h"
#include "core/progress.h"
#include "core/saves.h"
#include "core/texts.h"
#include "level/enemy_controller.h"
#include "level/level_main.h"

// Buttons that change a setting and show how it stands.

namespace {

struct Option {
  int& setting;
  int key;
  bool of_player = false;  // kept with the player's progress; the others are the same for all players
};
const std::array options = {
    Option{global::InstantActivation, 43, true}, Option{global::AllowLighting, 5}, Option{global::Fullscreen, 3},
    Option{global::DynamicEffect, 4},            Option{global::Difficulty, 7},
};
constexpr int difficulty = 5;  // by their numbers, from 1
const Option& option_of(const Button& button) { return options.at(static_cast<size_t>(button.option - 1)); }

void change(Button& button) {
  const Option& option = option_of(button);
  option.setting = button.option == difficulty ? (option.setting + 1) % 4 : !option.setting;
  if (option.of_player) save_write_user(global::userPath, option.key, option.setting);
  else save_write_users(option.key, option.setting);

  // A level takes another difficulty as long as it is in its first round.
  LevelMain* level = level_main();
  const EnemyController* waves = enemy_controller();
  if (button.option == difficulty && level && (!waves || waves->total_rounds == 0)) level->difficulty = option.setting;
}

ButtonCaption setting_shown(const Button& button) {
  const std::string name = button.txt + global::strColon;
  if (button.option != difficulty) return {name + (option_of(button).setting ? global::strYes : global::strNo)};
  switch (global::Difficulty) {
    case 0: return {name + global::strEasy};
    case 1: return {name + global::strNormal};
    case 2: return {name + "EXTRA(HARD)"};
    default: return {name + "EXTRA(LUNATIC)", colour::red};
  }
}

const ButtonAction change_option{ButtonType::ChangeOption, change, nullptr, setting_shown};

}  // namespace
