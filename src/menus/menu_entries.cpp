/*
 * Defines the things in the main menu and what a click on them does. An Entry reaches its row
 * through its kind and takes caption, action and conditions from there. Its step works out
 * clickable, and both pressed and the pointer go by that result. Light and darkness come from the
 * MainMenu instance. create_found_entries adds the entries that depend on progress.
 */
#include "menu_entries.h"

#include "assets.h"
#include "audio/music.h"
#include "core/game_state.h"
#include "core/progress.h"
#include "core/texts.h"
#include "dialog.h"
#include "level/course/entry.h"
#include "main_menu.h"
#include "menu_dialog.h"
#include "runtime/canvas.h"
#include "runtime/window.h"
#include "runtime/world.h"

namespace {

class Entry : public Instance {
 public:
  bool on_hold = false, clickable = false;

  FIELDS(Instance, on_hold, clickable)

  void create() override { image_speed = 0; }
  void step() override {
    // main_menu() gives nullptr in other rooms, so an Entry may stand just where there is a
    // MainMenu.
    const bool dark = main_menu()->dark;
    on_hold = window_open();
    clickable = (!dark || row().open_in_the_dark) && !on_hold && !(row().shut && row().shut());
    // Darkness wins over the hover picture, even for a row that can still be clicked then.
    image_index = dark ? 2 : clickable && under_mouse() ? 1 : 0;
    // They stand in the light of the garden.
    constexpr Colour light[] = {{255, 232, 232}, colour::white, {255, 222, 205}, {190, 190, 228}, {90, 90, 120}};
    // sky runs from 0 to 4 as in MainMenu::draw, so a further sky needs a further colour here.
    image_blend = light[main_menu()->sky];
  }
  void pressed(MouseButton button) override {
    if (button == MouseButton::Left && clickable) row().open();
  }
  Pointer pointer_on_it() const override { return clickable ? Pointer::Hand : Pointer::Arrow; }

  void draw() override {
    draw_self();
    if (!row().caption || main_menu()->dark) return;
    draw_text(x + sprite_width(sprite_index) / 2.0, y + row().caption_y, *row().caption,
              {.font = fntText12, .align = Align::Centre, .valign = Align::Middle, .outline = 1.5});
  }

 private:
  // Holds because the kinds that make an Entry are EntryKind rows; with a plain Kind the cast
  // would be wrong.
  const EntryKind& row() const { return static_cast<const EntryKind&>(kind()); }
};

// --- What they do

void leave_for(RoomId room) {
  music_stop(global::music);
  // Help goes to the same roomPaper as a saved letter does in MainMenu::alarm_event, so a number
  // left from there is cleared.
  global::NextLetter = 0;
  global::ReturnRoom = roomMainMenu;
  world().go_to(room);
}

void read_notes() {
  if (global::strNotesAddress.empty() && global::strWikiAddress.empty()) return show_message(global::strNoAddress);
  bool opened = true;
  // &= doesn't stop at a failure: the second address is still tried when the first won't open, and
  // one failure is enough for the message.
  for (const std::string& address : {global::strNotesAddress, global::strWikiAddress})
    if (!address.empty()) opened &= window::open_web_page(address);
  if (!opened) show_message(global::strCantOpenAddress);
  if (!global::strWikiAddress.empty()) show_message("VNT百科网址：" + global::strWikiAddress);
}

const Question quit{DialogType::Quit, [](const Dialog&) { return global::strQuitQuery; },
                    [](Dialog&) { world().end_game(); }};

// --- The entries

constexpr double under_it = 52, in_its_middle = 23;

// Uses the address of adventure as the parent, so it serves the rows that follow adventure's own.
#define KIND(name, sprite, depth) {name, &adventure, make<Entry>, {sprite, no_sprite, depth}}

const EntryKind adventure{{"Adventure", nullptr, make<Entry>, {.sprite = sprMenuAdventure, .depth = -95}},
                          [] { main_menu()->start_adventure(); }};
const EntryKind option{KIND("Option", sprMenuOption, -90), [] { open_options(); }, &global::strOptions, under_it};
const EntryKind player_change{KIND("PlayerChange", sprMenuPlayerChange, -90),
                              [] { world().create(kind::PlayerList, 240, 140); }, &global::strWhatsYourName,
                              in_its_middle};
// The last value keeps this row clickable in the dark; it opens pages and messages without
// changing the room, so the adventure's alarm runs on.
const EntryKind donate{KIND("Donate", sprMenuDonate, -90), read_notes, &global::strNotes, under_it, nullptr, true};
const EntryKind help{KIND("Help", sprMenuHelp, -90), [] { leave_for(roomPaper); }, &global::strHelp, under_it};
const EntryKind leave{KIND("Quit", sprMenuQuit, -90), [] { dialog_create(DialogType::Quit); }, &global::strQuit,
                      under_it};

const EntryKind almanac{KIND("Almanac", sprMenuAlmanac, -100), [] { leave_for(roomAlmanac); }};
// Its keeper is on the road until he has opened the second store.
const EntryKind shop{KIND("Shop", sprMenuShop, -100), [] { leave_for(roomStore); }, nullptr, 0,
                     [] { return get_next_level(3) > 0 && !global::MainMapFound; }};
const EntryKind music_room{KIND("MusicRoomEntrance", sprMenuMusicRoom, -90), [] { leave_for(roomMusicRoom); }};
// leave_for stops the music, so the new track has to start after it.
const EntryKind minigame{KIND("Minigame", sprMenuMinigame, -90), [] {
                           leave_for(roomMiniGameMap);
                           music_play(global::mscChoosing);
                         }};

struct Found {
  const EntryKind& kind;
  double x, y;
  bool (*found)();
};
const Found found_entries[] = {
    {almanac, 0, 312, [] { return global::AlmanacFound != 0; }},
    {shop, 611, 337, [] { return global::StoreFound != 0; }},
    {minigame, 0, 169, [] { return global::MinigameFound != 0; }},
    {music_room, 565, 143, [] { return get_next_level(3) > 6; }},
};

}  // namespace

// MainMenu::room_start calls this, so new progress shows the next time the room starts, not while
// it is open.
void create_found_entries() {
  for (const Found& entry : found_entries)
    if (entry.found()) world().create(entry.kind, entry.x, entry.y);
}
