/*
 * Builds the menu and options windows and the button actions that open and close them. A
 * MenuDialog gets its buttons in its first step, by which time its type is known. Each step then
 * places the window in the view and after it the buttons on the window, by the offsets kept in
 * Held. Opening the game's menu pauses the side game or level first, and resuming lets it run on
 * before the windows are removed.
 */
#include "menu_dialog.h"

#include "assets.h"
#include "button.h"
#include "core/progress.h"
#include "core/texts.h"
#include "level/course/entry.h"
#include "level/course/pausing.h"
#include "level/enemy_controller.h"
#include "level/level_main.h"
#include "level/named_kind.h"
#include "runtime/canvas.h"
#include "side_game.h"
#include "volume_slider.h"
#include "windows.h"

// The menu of a level or of a game without one, the options of the main menu and of the maps, and the window with more
// of them.

namespace {

// A button or slider that keeps its place on its window, also while a map behind it is zoomed.
struct Held {
  Ref<Button> button;
  // From the window's corner, at scale 1.
  double x = 0, y = 0;
  PARTS(button, x, y)
};

// Position and scale come from the window, so it has to be placed first or its buttons trail a
// step behind. At scale 0.5 an offset of 165 becomes 82.5. on_hold is overwritten on each call,
// whatever a button had before.
void keep_in_place(const Instance& window, const std::vector<Held>& all, bool on_hold) {
  for (const Held& held : all) {
    if (!held.button) continue;
    held.button->image_xscale = window.image_xscale;
    held.button->image_yscale = window.image_yscale;
    held.button->x = window.x + held.x * window.image_xscale;
    held.button->y = window.y + held.y * window.image_yscale;
    held.button->on_hold = on_hold;
  }
}

constexpr double width = 320, height = 320;

void keep_in_view(Instance& window) {
  const View& view = world().view;
  // The scale comes before the clamps because their upper limits use it. The window takes 320 of
  // 800 across and 320 of 600 down, so the upper limit stays above the lower one, as std::clamp
  // requires. In an unscaled view the left edge may lie from view.x to view.x + 480.
  window.image_xscale = view.width / 800;
  window.image_yscale = view.height / 600;
  window.x = std::clamp(window.x, view.x, view.x + view.width - width * window.image_xscale);
  window.y = std::clamp(window.y, view.y, view.y + view.height - height * window.image_yscale);
}

// Also on a map that is zoomed.
void keep_in_middle(Instance& window) {
  const View& view = world().view;
  // Half of what the window leaves free: (800 - 320) / 2 = 240 across and (600 - 320) / 2 = 140
  // down.
  window.x = view.x + 240 * view.width / 800;
  window.y = view.y + 140 * view.height / 600;
  keep_in_view(window);
}

void draw_window(const Instance& window, const std::string& title) {
  window.draw_self();
  draw_text(window.x + width * window.image_xscale / 2, window.y + 10 * window.image_yscale, title,
            {.font = fntText16,
             .colour = colour::black,
             .align = Align::Centre,
             .xscale = window.image_xscale,
             .yscale = window.image_yscale});
}

class MenuDialog : public FirstDialog {
 public:
  enum Type { OfGame, Options };
  int type = OfGame;
  bool has_buttons = false;
  std::vector<Held> buttons;

  FIELDS(FirstDialog, type, has_buttons, buttons)

  void step() override {
    FirstDialog::step();
    // Not done in create, because open_options sets type after the window has been created, and
    // add_buttons chooses by it.
    if (!has_buttons) add_buttons();
    has_buttons = true;
    // The options go back to the middle each step, whereas the game's menu may lie anywhere within
    // the view.
    if (type == Options) keep_in_middle(*this);
    else keep_in_view(*this);
    keep_in_place(*this, buttons, on_hold);
  }

  void draw() override { draw_window(*this, type == OfGame ? global::strMenu : global::strOptions); }

 private:
  // The offset is kept as well, because x + at_x holds good just for an unscaled window;
  // keep_in_place corrects the button later in the same step.
  void add(double at_x, double at_y, ButtonType action, const std::string& text, const ButtonExtra& extra = {}) {
    buttons.push_back(
        {&button_create(x + at_x, y + at_y, kind::MediumButton, this, depth - 1, action, text, extra), at_x, at_y});
  }
  void add_option(double at_x, double at_y, Setting option, const std::string& text) {
    add(at_x, at_y, ButtonType::ChangeOption, text, {.option = option});
  }
  void add_slider(double at_y, VolumeSlider::Volume volume) {
    buttons.push_back({&volume_slider_create(x + 60, y + at_y, this, depth - 1, volume), 60, at_y});
  }

  void add_buttons() {
    add_slider(45, VolumeSlider::Volume::Music);
    add_slider(96, VolumeSlider::Volume::Sound);
    if (global::DriveFound) add_option(10, 145, Setting::InstantActivation, global::strInstantActivation);
    add_option(165, 145, Setting::Lighting, global::strAllowLighting);
    add_option(10, 210, Setting::FullScreen, global::strFullscreen);
    if (type == Options) add_ways_out();
    else add_ways_out_of_game();
  }

  void add_ways_out() {
    add_option(165, 210, Setting::Difficulty, global::strDifficulty);
    add(165, 260, ButtonType::CloseMenu, global::strBack);
    add(10, 260, ButtonType::MoreOptions, global::strMoreOptions);
  }

  void add_ways_out_of_game() {
    const SideGame* game = side_game();
    // Without a side game, a level below 1 leads back to the main menu and the others to the last
    // map. A side game names its own way out.
    const bool to_menu = !game && global::level < 1_lv;
    add(165, 210, ButtonType::Back, to_menu ? global::strBackToTheMainmenu : global::strBackToTheMap,
        {.return_room = game      ? game->way_out()
                        : to_menu ? roomMainMenu
                                  : get_last_map(),
         .in_level = true});
    add(165, 260, ButtonType::Resume, global::strResume);
    const LevelMain* level = level_main();
    const EnemyController* waves = enemy_controller();
    // Restart gives way to the difficulty while a level is choosing and no rounds are counted; a
    // missing enemy controller counts as no rounds. With total_rounds at 1 it is Restart again.
    if (!level || !level->choosing || (waves && waves->total_rounds > 0))
      add(10, 260, ButtonType::AskToRestart, global::strRestart);
    else add_option(10, 260, Setting::Difficulty, global::strDifficulty);
  }
};

// Its way back lies over that of the options window, which must not hear the same click.
class MoreOptionsDialog : public SecondDialog {
 public:
  std::vector<Held> buttons;
  FIELDS(SecondDialog, buttons)

  void create() override {
    // Both start at the window's corner, and the first step moves them to 10, 45 and 170, 270 on
    // it.
    buttons = {
        {&button_create(x, y, kind::MediumButton, this, depth - 1, ButtonType::ChangeOption, global::strDynamicEffects,
                        {.option = Setting::DynamicEffects}),
         10, 45},
        {&button_create(x, y, kind::MediumButton, this, depth - 1, ButtonType::Close, global::strBack), 170, 270}};
  }
  void step() override {
    keep_in_middle(*this);
    keep_in_place(*this, buttons, false);
  }
  void draw() override { draw_window(*this, global::strMoreOptions); }
};

// --- What opens and closes them

void remove_menus() {
  world().each(kind::MenuDialog, [](Instance& menu) { menu.remove(); });
}

bool pause_game() {
  // A side game comes before a level. False means that nothing was paused, and menu_button then
  // opens no window.
  if (SideGame* game = side_game()) {
    game->pause();
    return true;
  }
  LevelMain* level = level_main();
  if (!level || level->snow_screen) return false;
  level->pausing = LevelMain::InMenu;
  level_pause();
  return true;
}

const ButtonAction menu_button{ButtonType::OpenMenu, [](Button&) {
                                 if (pause_game()) open_menu();
                               }};

const ButtonAction resume{ButtonType::Resume, [](Button& button) {
                            if (SideGame* game = side_game()) game->resume();
                            else if (level_main()) level_resume();
                            remove_menus();
                            button.remove();
                          }};

const ButtonAction close_menu{ButtonType::CloseMenu, [](Button& button) {
                                remove_menus();
                                // Takes back the hold that change_settings of the map buttons has
                                // put on the map.
                                NamedKind("Map").set("on_hold", int64_t(0));
                                button.remove();
                              }};

const ButtonAction more_options{ButtonType::MoreOptions, [](Button&) {
                                  const View& view = world().view;
                                  // In an unscaled view this is already the middle; on a zoomed
                                  // map the window's first step corrects it.
                                  world().create(kind::MoreOptionsDialog, view.x + 240, view.y + 140);
                                }};

}  // namespace

void open_menu() {
  const View& view = world().view;
  world().create(kind::MenuDialog, view.x + 240, view.y + 140);
}

void open_options(double depth) {
  const View& view = world().view;
  auto& window = world().create<MenuDialog>(kind::MenuDialog, view.x + 240, view.y + 140, depth);
  window.type = MenuDialog::Options;
}

const Kind kind::MenuDialog{
    "MenuDialog", &kind::FirstDialog, make<::MenuDialog>, {.sprite = sprMenuDialog, .depth = -1000}};
const Kind kind::MoreOptionsDialog{"MoreOptionsDialog",
                                   &kind::SecondDialog,
                                   make<::MoreOptionsDialog>,
                                   {.sprite = sprMoreOptionsDialog, .depth = -1010}};
