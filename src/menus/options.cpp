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
  bool of_player = false;  // kept with the player's progress; the others are the same for all players
};
const std::array options = {
    Option{global::InstantActivation, true}, Option{global::AllowLighting}, Option{global::Fullscreen},
    Option{global::DynamicEffect},           Option{global::Difficulty},
};
constexpr int difficulty = 5;  // by their numbers, from 1
const Option& option_of(const Button& button) { return options.at(static_cast<size_t>(button.option - 1)); }

void change(Button& button) {
  const Option& option = option_of(button);
  option.setting = button.option == difficulty ? (option.setting + 1) % 4 : !option.setting;
  if (option.of_player) save_progress(option.setting);
  else save_setting(option.setting);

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
