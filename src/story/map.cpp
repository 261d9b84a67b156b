/*
 * Controls the view over a map and what lies between the player and the land: the portal, the
 * dark, waiting talks and the ways out. x and y are the centre of the view; the wheel, the drag
 * and the rides to castle and candle change them, and end_step() turns them into the view.
 * room_start() sets the scene once, then step() runs the parts in a fixed order and hands
 * `on_hold` to the buttons and places on the map. Waiting talks and the rides set that flag, which
 * also stops zooming and dragging.
 */
#include "map.h"

#include <algorithm>

#include "assets.h"
#include "audio/music.h"
#include "core/easing.h"
#include "core/game_state.h"
#include "core/progress.h"
#include "core/saves.h"
#include "core/texts.h"
#include "level/camera.h"
#include "level/course/entry.h"
#include "level/effects/screen_colours.h"
#include "level/level_main.h"
#include "level/named_kind.h"
#include "level_button.h"
#include "menus/button.h"
#include "menus/map_buttons.h"
#include "presenter.h"
#include "runtime/canvas.h"
#include "runtime/numbers.h"
#include "runtime/sound.h"
#include "runtime/world.h"

const Kind kind::Map{"Map", nullptr, make<::Map>, {.sprite = sprPortal, .shape = empty_shape}};

namespace global {
GLOBALS(MapTransition, NextInterlude)
}

Map* world_map() { return world().first<Map>(kind::Map); }

namespace {

struct MapRow {
  RoomId room;
  Stream music;
  int chapter = 0;     // whose next level comes into view; 0: the view stays where it is
  bool fixed = false;  // fills the window exactly
};
constexpr MapRow maps[] = {
    {roomMainMap, global::mscGensokyo, 0, true},
    {roomHalloweenMap, global::mscHalloweenMap, 1},
    {roomDreamlandMap, global::mscDreamlandMap, 2},
    {roomDavirovavurMap, global::mscDavirovavurMap, 3},
    {roomMausoleumMap, global::mscMausoleumMap, 4},
    {roomSeirensenMap, global::mscSeirensenMap, 5},
    {roomVododirorMap, global::mscVododirorMap, 6},
    {roomVododirorMap2, global::mscVododirorMap},
    {roomVododirorMap3, global::mscVododirorMap},
    {roomYoukaiMountainMap, global::mscYoukaiMountainMap, 7},
    {roomEternityHouseMap, global::mscEternityHouseMap, 9},
    {roomMiniGameMap, global::mscChoosing, 0, true},
    {roomMiniGameMap2, global::mscChoosing2},
    {roomPuzzleMap, global::mscChoosing, 0, true},
    {roomSurvivalMap, global::mscChoosing, 0, true},
};
// A room with a Map in it must have a row above: the search is taken to succeed.
const MapRow& row_of_room() { return *std::ranges::find(maps, world().room(), &MapRow::room); }

// A layer that the room doesn't have is passed over, so end_step() can ask for "Lamp" on any map.
void show_layer(const char* name, bool visible) {
  if (Background* layer = world().background(name)) layer->visible = visible;
}

// Reading the land of a map takes most of a frame. So the first one reads what stands on it, and the second the land:
// the portal, or the dark, still covers both.
constexpr int64_t land_frame = 2;
void show_land() {
  for (Background& layer : world().backgrounds) layer.visible = world().frames >= land_frame;
}

void show_dream(bool nightmare) {
  if (Background* walls = world().background("BackgroundColour"))
    walls->blend = nightmare ? Colour(35, 19, 47) : colour::white;
  if (Background* land = world().background("Land")) land->frame = nightmare;

  // Without a graphics card each layer takes a sixth of the frame, and most lie hidden most of the time: the bubble
  // covers the bedroom around it, and the bedroom all of the sky but what its window shows.
  const Box seen = world().view.seen(), window{2556, 276, 3044, 1024};
  const auto in_bubble = [](double x, double y) { return std::hypot((x - 1228) / 1187, (y - 960) / 750) < 1; };
  // The bubble is an ellipse, so a view with all four corners inside lies inside as a whole.
  // Around its centre that holds at scale 1, where a corner comes to 0.52, but no longer at scale
  // 2, with 1.05.
  const bool dream_only = in_bubble(seen.left, seen.top) && in_bubble(seen.right, seen.top) &&
                          in_bubble(seen.left, seen.bottom) && in_bubble(seen.right, seen.bottom);
  const bool read_ahead = world().frames == land_frame;  // later it would hold up who moves the view
  const bool bedroom = world().frames >= land_frame && (!dream_only || read_ahead);
  const bool sky = bedroom && seen.touches(window);
  show_layer("BackgroundColour", sky);
  show_layer("Background", sky && !nightmare);
  show_layer("Nightmare", sky && nightmare);
  show_layer("Land", bedroom);
  show_layer("bgCyan", bedroom && !nightmare);
  show_layer("bgBlood", bedroom && nightmare);
}

constexpr double frames_before_talk = 150;
constexpr double travel_time = 90;

}  // namespace

// --- Arrival

void Map::create() {
  x = world().room_width / 2, y = world().room_height / 2;
  alarm[StartTalk] = frames_before_talk;
  create_map_buttons();
  // Set this early because room_start() picks the music by it; later step() follows the box.
  nightmare = world().room() == roomDreamlandMap && (dream_has_gone_bad() || global::NightmareBoxOpen);
}

// The main map greets whoever comes for the first time, and whoever has found the second store since.
static void find_main_map() {
  // Each greeting is saved as given when it is set waiting, not when it is told, so it is set up
  // once. The land made invisible here returns through `unfolding` in step().
  if (!global::MainMapFound) {
    if (Background* land = world().background("Background")) land->alpha = 0;
    global::WaitingTalk = 13.01_lv;
    save_number(global::MainMapFound, 1);
  }
  if (global::SecondStoreFound && !global::CastleAnnounced) {
    global::WaitingTalk = 13.02_lv;
    save_number(global::CastleAnnounced, 1);
  }
}

void Map::centre_on_next_level() {
  const int chapter = row_of_room().chapter;
  if (!chapter) return;
  const int next = get_next_level(chapter);
  if (world().room() == roomHalloweenMap && next > 11) return;
  world().each<LevelButton>(kind::LevelButton, [&](const LevelButton& button) {
    if (button.level == LevelCode::of(chapter, next)) x = button.x + 28, y = button.y + 20;
  });
}

// The side games lie behind the menu: no talk waits for them, and the adventure goes on where the player was before.
static bool is_of_story(RoomId map) { return room_to_map(map) < chapter::minigames; }

void Map::room_start() {
  const RoomId room = world().room();
  if (room == roomMainMap) {
    find_main_map();
    create_places();
    x = 420, y = 315;
  } else {
    centre_on_next_level();
  }
  if (row_of_room().fixed && room != roomMainMap)
    button_create(8, 576, kind::SmallButton, nullptr, -10, ButtonType::Back, global::strBack,
                  {.return_room = roomMainMenu});
  if (room == roomHalloweenMap && get_next_level(1) >= 12) {
    const Instance& key = world().create(kind::Dreamkey, 2226, 1130, 1);
    const bool only_way_on = get_next_level(3) == 0;  // until then there is no map of the world
    if (only_way_on) x = key.x, y = key.y;
  }
  if (room == roomDreamlandMap && get_next_extra_level(3) >= 1) world().create(kind::NightmareBox, 1264, 1248, -711);

  // Out of the dark the music waits until step() has cleared the black; with the portal it starts
  // at once. The request is used up here, so the next map opens with the portal unless the dark is
  // asked for again.
  if (global::MapTransition) {
    from_dark = true;
    black_alpha = 1;
    global::MapTransition = 0;
  } else {
    portal_alpha = 1;
    if (!sound_is_playing(sndTravel)) sound_play(sndTravel);
    start_music();
  }
  if (is_of_story(room)) save_number(global::LastMap, room_to_map(room));
  // Places the view for the first frame, now that x and y are settled.
  end_step();
}

void Map::start_music() const { music_play(nightmare ? global::mscDeepCellar : row_of_room().music); }

// --- The story that waits

void Map::tell_story() {
  // A talk of a chapter below endless can be told on any map of the story, one of endless itself
  // on the main map alone; elsewhere it goes on waiting.
  const int chapter = global::WaitingTalk.chapter();
  const RoomId room = world().room();
  const bool here = global::WaitingTalk > LevelCode() && is_of_story(room) &&
                    (chapter < chapter::endless || (chapter == chapter::endless && room == roomMainMap));
  if (here && !talk_line(TalkFamily::Map, chapter, global::WaitingTalk.level(), 1))
    global::WaitingTalk = {};  // there is nothing to say
  else if (here) on_hold = true;
  // Wound up again each step while nothing waits, so a talk starts after its full 150 steps, and
  // the alarm doesn't go off on a map without one.
  if (!here || global::WaitingTalk == LevelCode()) alarm[StartTalk] = frames_before_talk;
}

void Map::alarm_event(int number) {
  if (number == StartTalk) talk_start(global::WaitingTalk.chapter(), global::WaitingTalk.level(), 1);
}

// --- The view

bool Map::free_to_move() const { return !on_hold && !level_chosen && !row_of_room().fixed; }

void Map::zoom() {
  const int wheel = mouse_wheel();
  if (wheel == 0) return;
  constexpr double nearest = 1, furthest = 2, notch = 0.1;
  const double before = global::view_xscale;
  const double after = std::clamp(before + (wheel > 0 ? -notch : notch), nearest, furthest);
  if (equal(before, after)) return;
  global::view_xscale = global::view_yscale = after;
  // The centre goes a tenth of the way to the mouse when coming nearer, and as much away from it
  // on the way back: 200 pixels off gives 20.
  const double toward_mouse = wheel > 0 ? 0.1 : -0.1;
  x += (mouse_x() - x) * toward_mouse;
  y += (mouse_y() - y) * toward_mouse;
}

void Map::pressed_anywhere(MouseButton button) {
  if (button != MouseButton::Right || !free_to_move()) return;
  dragging = true;
  // Kept relative to the view, or its own movement would change the distance that drives it.
  drag_x = mouse_x() - world().view.x;
  drag_y = mouse_y() - world().view.y;
}
void Map::released_anywhere(MouseButton button) {
  if (button == MouseButton::Right) dragging = false;
}

// The further the mouse is from where it took hold, the faster.
void Map::drag() {
  // A hold ends the drag for good; the button has to be pressed again afterwards.
  dragging = dragging && free_to_move();
  if (!dragging) return;
  x += (mouse_x() - world().view.x - drag_x) / 5;
  y += (mouse_y() - world().view.y - drag_y) / 5;
}

void Map::stay_inside() {
  const double half_width = 400 * global::view_xscale, half_height = 300 * global::view_yscale;
  // std::clamp() needs its bounds in order, and a room smaller than the view turns them round.
  // Here the second bound then wins: a width of 1000 at scale 2 gives 800 and 200, so x becomes
  // 200.
  x = std::min(std::max(x, half_width), world().room_width - half_width);
  y = std::min(std::max(y, half_height), world().room_height - half_height);
}

void Map::end_step() {
  View& view = world().view;
  view.width = 800 * global::view_xscale;
  view.height = 600 * global::view_yscale;
  // The shake is added here and not to x and y, so it leaves no trace in them.
  view.x = x + shake_x - view.width / 2;
  view.y = y + shake_y - view.height / 2;
  // Must come first: it shows or hides all layers alike, and the lines below then settle single
  // ones.
  show_land();
  if (world().room() == roomDreamlandMap) show_dream(nightmare);
  if (level_cleared(4.09_lv)) show_layer("Lamp", false);
}

// --- Ways out

void Map::enter_castle() {
  constexpr double closest = 0.02, gate_x = 430, gate_y = 30, pace = 10;
  on_hold = true;
  global::view_xscale = std::max(global::view_xscale - 0.02, closest);
  global::view_yscale = std::max(global::view_yscale - 0.02, closest);
  const double distance = point_distance(x, y, gate_x, gate_y);
  // Ten pixels a step, and the whole rest once it is nearer than that, which also avoids dividing
  // by a distance of 0.
  const double share = distance > pace ? pace / distance : 1;
  x += (gate_x - x) * share;
  y += (gate_y - y) * share;
  const double half = 300 * global::view_yscale;
  y = std::clamp(y, 15 + half, 615 - half);
  global::music_fade_speed = -1.0 / 30;
  black_alpha += 1.0 / 60;
  if (black_alpha < 1) return;
  global::NextInterlude = interlude::to_castle;
  world().go_to(roomInterlude);
}

void Map::whirl_into_clues() {
  const Instance* candle = NamedKind("RumourCandle").first();
  if (!candle) return;
  constexpr int glide = 30;
  spinning_souls_angle = std::fmod(spinning_souls_angle + 20, 360);
  on_hold = true;
  if (global::music_fade <= 0) {
    music_stop_all();
    music_set_fade(1, 0);
  }
  if (move_progress == 0) move_x = x, move_y = y;
  move_progress = std::min(move_progress + 1, glide);
  x = ease_in_and_out(move_x, candle->x, glide, move_progress);
  y = ease_in_and_out(move_y, candle->y, glide, move_progress);
  stay_inside();
  // In pixels of the window. stay_inside() can keep the candle out of the middle: 100 to the right
  // of the centre at scale 2 puts the whirl at 450.
  whirl_x = (candle->x - x) / global::view_xscale + 400;
  whirl_y = (candle->y - y) / global::view_yscale + 300;
  if (circle_radius >= 3000) {
    // From 0, black is complete after 45 steps, and as many again pass in the dark before the room
    // changes.
    black_alpha += 1.0 / 45;
    if (black_alpha >= 2) world().go_to(roomRumourCrusher);
  } else if (move_progress == glide) {
    // The constant gets the circle going, as a third of 0 is 0. Growing by a third each step, it
    // passes 3000 after 49.
    circle_radius += circle_radius / 3 + 0.001;
    if (circle_radius > 200 && circle_radius < 400 && !sound_is_playing(sndSwoosh)) sound_play(sndSwoosh);
  }
}

void Map::run_portal() {
  portal_alpha = std::clamp(portal_alpha + (portal == None ? -1 : 1) / travel_time, 0.0, 1.0);
  const bool full = equal(portal_alpha, 1);
  if (portal == IntoDream) {
    // step() runs this before tell_story(), so the talk is gone before it could hold the map.
    global::WaitingTalk = {};
    global::StageTransition = LevelMain::ThroughPortal;
    if (!full) return;
    level_goto(roomDreamland, 2.01_lv);
  } else if (portal == ThereAndBack && full) {
    portal = None;
  }
}

// --- Every frame

void Map::step() {
  seirensen_phase = std::fmod(seirensen_phase + 0.1, 2 * std::numbers::pi);
  seirensen_y = 32 + 2 * std::sin(seirensen_phase);
  if (free_to_move()) zoom();
  if (const Instance* box = world().first(kind::NightmareBox)) nightmare = box->image_index >= 1;
  drag();
  if (entering_castle) enter_castle();
  else stay_inside();
  if (from_dark) {
    if (black_alpha <= 0) {
      from_dark = false;
      start_music();
    }
    black_alpha = std::max(black_alpha - 1.0 / 60, 0.0);
  }
  if (unfolding) {
    Background* land = world().background("Background");
    if (land) land->alpha = std::min(land->alpha + 1.0 / 30, 1.0);
    unfolding = land && land->alpha < 1;
  }
  run_portal();
  tell_story();
  static const NamedKind buttons[] = {"BackButton",   "RumourCandle",     kind::LevelButton,
                                      kind::Dreamkey, kind::NightmareBox, kind::Place};
  // Comes after the parts above, which may have set the flag this frame. The field is named as
  // text, so the compiler won't notice if LevelButton or Place renames it.
  for (const NamedKind& button : buttons) button.set("on_hold", int64_t(on_hold));
  const Point aside = shaken_aside(shake, shake_size);
  shake_x = aside.x, shake_y = aside.y;
  if (entering_crusher) whirl_into_clues();
}

// --- Pictures

void Map::draw() {
  draw_won_machines(*this);
  if (world().room() == roomMainMap) draw_ship(*this);
  if (!dragging) return;
  const double from_x = world().view.x + drag_x, from_y = world().view.y + drag_y;
  draw_sprite(sprCrosshair, 0, from_x, from_y);
  draw_line(from_x, from_y, mouse_x(), mouse_y());
  const double way = point_direction(from_x, from_y, mouse_x(), mouse_y());
  // Turns of 150 and 210 degrees point backward, 30 to either side of the line, and make the barbs
  // of an arrow.
  const auto corner = [&](double turn) {
    return Point{mouse_x() + along_x(10, way + turn), mouse_y() + along_y(10, way + turn)};
  };
  const Point left = corner(150), right = corner(210);
  draw_triangle(mouse_x(), mouse_y(), left.x, left.y, right.x, right.y);
}

void Map::draw_gui() {
  if (portal_alpha > 0) draw_portal(image_index, portal_alpha);
  if (circle_radius > 0) {
    draw_circle(whirl_x, whirl_y, circle_radius);
    draw_sprite(sprSpinningSouls, 0, whirl_x, whirl_y,
                {.xscale = circle_radius / 64, .yscale = circle_radius / 64, .angle = spinning_souls_angle});
  }
  // Drawn last, so that the dark covers portal and whirl too.
  if (black_alpha > 0) draw_rectangle({0, 0, 800, 600}, {.colour = colour::black, .alpha = black_alpha});
}
