/*
 * Keeps the menu button at the top of the view, lets it slide in from above and holds it while the
 * game is in a state that shouldn't open the menu.
 */
#include "menu_button.h"

#include "assets.h"
#include "cards/card_chooser.h"
#include "core/texts.h"
#include "level/level_main.h"
#include "runtime/world.h"
#include "side_game.h"

const Kind kind::MenuButton{"MenuButton", &kind::Button, make<::MenuButton>, {.sprite = sprButton4, .depth = -780}};

void MenuButton::create() {
  Button::create();
  type = ButtonType::OpenMenu;
  text = global::strMenu;
}

void MenuButton::update() {
  on_hold = held();
  depth = kind::MenuButton.look.depth;
}

// Also true without a chooser, so while choosing the button is held until a chooser is there and
// answers.
static bool cards_come_and_go(const LevelMain& level) {
  const CardChooser* chooser = card_chooser();
  return level.choosing && (!chooser || !chooser->answers());
}

bool MenuButton::held() const {
  if (const SideGame* game = side_game(); game && game->menu_held()) return true;
  const LevelMain* level = level_main();
  return world().exists(kind::SecondDialog) ||
         (level && (level->pausing || level->victory || cards_come_and_go(*level)));
}

// Takes the present offset and gives the next. While a level is choosing, -4 becomes -1.5 and then
// 1, which pre_draw caps at 0; a side game halves it, from -40 to -20 to -10.
double MenuButton::slide(double from) const {
  if (const SideGame* game = side_game()) return game->menu_hidden() ? from : from / 2;
  return level_main() && level_main()->choosing ? from + 2.5 : 0;
}

void MenuButton::pre_draw() {
  const View& view = world().view;
  x = view.x + 600;
  y = view.y + std::min(0.0, slide(y - view.y));
}
