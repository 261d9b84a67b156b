/*
 * Makes the row of buttons over a map and keeps it fixed in the window while the view moves and
 * zooms. create_map_buttons creates the buttons whose found() holds. Each one reaches its own
 * table row again through its kind, which gives keep_place its position and pressed its action.
 * Two classes add to the drawing, one an arrow and one a hint on moving the view. on_hold stops
 * the clicks, the hover light and the arrow.
 */
#include "map_buttons.h"

#include "assets.h"
#include "audio/music.h"
#include "core/found.h"
#include "core/game_state.h"
#include "core/progress.h"
#include "level/course/entry.h"
#include "level/course/talk.h"
#include "level/named_kind.h"
#include "menu_dialog.h"
#include "runtime/canvas.h"
#include "runtime/numbers.h"
#include "runtime/sound.h"
#include "runtime/world.h"

namespace {

void leave_for(RoomId room) {
  music_stop(global::music);
  global::ReturnRoom = world().room();
  world().go_to(room);
}

// --- What they do

void change_settings() {
  constexpr double before_the_map = -720;  // and all that stands on it
  open_options(before_the_map);
  NamedKind("LevelButton").set("on_hold", int64_t(1));
  NamedKind("Map").set("on_hold", int64_t(1));
}

// Nobody leaves the hanging castle without a word.
bool farewell_is_due() {
  return world().room() == roomDavirovavurMap && get_next_level(3) >= 12 && !global::CastleLeft;
}

// The side games let a talk wait that is told on the player's own map. The first look at the world would drown it out.
bool talk_waits_elsewhere() {
  // A code no greater than the default LevelCode counts as no talk, and talks from
  // chapter::endless on are left out.
  return global::WaitingTalk > LevelCode() && global::WaitingTalk.chapter() < chapter::endless;
}

void open_main_map() {
  // The talk replaces the journey: this click doesn't change the room. Once the farewell is no
  // longer due, a click travels on.
  if (farewell_is_due()) talk_start(3, 13, 1);
  else leave_for(talk_waits_elsewhere() ? get_last_map() : roomMainMap);
}

struct MapButtonKind : Kind {
  double place;  // from the left, in the window
  void (*open)();
  bool (*found)();  // whether the map has it
  // PointedAtButton::draw calls this without asking for null, so a row that makes that class must
  // supply it.
  bool (*points_at_itself)() = nullptr;
};
// Holds because create_map_buttons makes the buttons from MapButtonKind rows; with a plain Kind
// the cast would be wrong.
const MapButtonKind& row_of(const Instance& button) { return static_cast<const MapButtonKind&>(button.kind()); }

// --- An arrow shows a way that the player hasn't gone yet.

class PointedAtButton : public BackButton {
 public:
  double arrow_y = 16, black_phase = 0;
  int arrow_direction = 1;  // 1 down, 0 up

  FIELDS(BackButton, arrow_y, black_phase, arrow_direction)

  void draw() override {
    draw_self();
    if (on_hold || !row_of(*this).points_at_itself()) return;
    // A full wave takes 20 draws, and the black copy of the picture swings between alpha 0 and
    // 0.5.
    black_phase = std::fmod(black_phase + std::numbers::pi / 10, 2 * std::numbers::pi);
    draw_sprite(sprite_index, 0, x, y,
                {.xscale = image_xscale,
                 .yscale = image_yscale,
                 .blend = colour::black,
                 .alpha = (std::sin(black_phase) + 1) / 4});
    // It turns one past each limit, so it runs from 15 to 27 and back in 24 draws.
    arrow_y += arrow_direction ? 1 : -1;
    if (arrow_y > 26) arrow_direction = 0;
    if (arrow_y < 16) arrow_direction = 1;
    draw_sprite(sprPointArrow, 0, x + sprite_width(sprite_index) * image_xscale / 2,
                y + (sprite_height(sprite_index) + arrow_y) * image_yscale,
                {.xscale = image_xscale, .yscale = image_yscale});
  }
};

class SettingsButton : public BackButton {
 public:
  void draw() override {
    draw_self();
    const RoomId room = world().room();
    const bool stands_still =
        room == roomMainMap || room == roomPuzzleMap || room == roomSurvivalMap || room == roomMiniGameMap;
    if (stands_still) return;
    const View& view = world().view;
    draw_text(view.x + 16 * image_xscale, y + 40 * image_xscale,
              "按住并拖动鼠标右键以移动视野！\n滑动鼠标滚轮以缩放视野！",
              {.xscale = image_xscale, .yscale = image_yscale, .outline = 1});
  }
};

bool away_from_main_map() { return world().room() != roomMainMap; }

const MapButtonKind back{{"BackButton", nullptr, make<BackButton>, {.sprite = sprBackButton, .depth = -180}},
                         16,
                         [] { leave_for(roomMainMenu); },
                         always};
const MapButtonKind almanac{{"AlmanacButton", &back, make<BackButton>, {.sprite = sprAlmanacButton, .depth = -180}},
                            118,
                            [] { leave_for(roomAlmanac); },
                            [] { return global::AlmanacFound != 0; }};
const MapButtonKind store{{"StoreButton", &back, make<PointedAtButton>, {.sprite = sprStoreButton, .depth = -180}},
                          182,
                          [] { leave_for(roomStore); },
                          [] { return global::StoreFound && away_from_main_map(); },
                          [] { return global::WaitingStoreStory != 0; }};
// The arrow stays until the main map has been found, and comes back while the farewell is due.
const MapButtonKind map{{"MapButton", &back, make<PointedAtButton>, {.sprite = sprMapButton, .depth = -180}},
                        246,
                        open_main_map,
                        [] { return get_next_level(3) > 0 && away_from_main_map(); },
                        [] { return !global::MainMapFound || farewell_is_due(); }};
const MapButtonKind setting{{"SettingButton", &back, make<SettingsButton>, {.sprite = sprSettingButton, .depth = -180}},
                            744,
                            change_settings,
                            always};

}  // namespace

void BackButton::keep_place() {
  const View& view = world().view;
  // Places are given for a view of 800 by 600. In a view 400 wide the scale is 0.5, and the
  // store's 182 becomes 91 from the left edge.
  image_xscale = view.width / 800;
  image_yscale = view.height / 600;
  x = view.x + row_of(*this).place * image_xscale;
  y = view.y + 16 * image_yscale;
}

void BackButton::step() {
  // Placed before under_mouse is asked, so that the test uses this step's view; pre_draw places it
  // again in case the view has moved since.
  keep_place();
  image_blend = !on_hold && under_mouse() ? colour::white : Colour(225, 225, 225);  // it has but one picture
}

void BackButton::pressed(MouseButton button) {
  if (on_hold || button != MouseButton::Left) return;
  sound_play(sndClick);
  row_of(*this).open();
}

// found() is asked once for each button, so one that is earned while the map is open waits for the
// next call. The position 0, 0 lasts until keep_place first runs.
void create_map_buttons() {
  for (const MapButtonKind* button : {&back, &almanac, &store, &map, &setting})
    if (button->found()) world().create(*button, 0, 0);
}
