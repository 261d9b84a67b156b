#include <algorithm>
#include <string_view>

#include "assets.h"
#include "core/found.h"
#include "core/game_state.h"
#include "core/texts.h"
#include "level/course/entry.h"
#include "map.h"
#include "runtime/canvas.h"
#include "runtime/numbers.h"
#include "runtime/sound.h"
#include "runtime/window.h"
#include "runtime/world.h"

// The main map has no buttons: its places themselves can be clicked.

const Kind kind::Place{"Place", nullptr, nullptr};

namespace {

class Place : public Instance {
 public:
  bool on_hold = true;  // the map is held; the click that ends a talk goes nowhere else

  FIELDS(Instance, on_hold)

  void pressed(MouseButton button) override;
  void draw() override;
  Pointer pointer_on_it() const override;
};

struct PlaceKind : Kind {
  struct Point {
    double x, y;
  };
  using Condition = bool (*)();

  PlaceKind(const char* name, Point at, const std::string& title, Point title_at, Condition named, Condition open,
            RoomId room, bool (*sets_out)() = nullptr)
      // Any square wider than 64 pixels will do: `reaches` leaves its corners out.
      : Kind(name, &kind::Place, ::make<::Place>, {.shape = sprWeaponRoom, .depth = -1}),
        at(at),
        title(title),
        title_at(title_at),
        named(named),
        open(open),
        room(room),
        sets_out(sets_out) {}

  const Point at;
  const std::string& title;
  const Point title_at;
  const Condition named, open;  // some have a name long before anybody may go there
  const RoomId room;            // none: nobody gets there
  bool (*const sets_out)();     // what else happens; false: the way leads elsewhere this time
};
const PlaceKind& row_of(const Instance& place) { return static_cast<const PlaceKind&>(place.kind()); }

// --- What happens on the way

bool remember_the_way_back() {
  global::ReturnRoom = roomMainMap;
  return true;
}

// The first way to the castle is a fall: the map is drawn up to it, and the interlude begins.
bool fly_to_the_castle() {
  if (global::CastleVisited) return true;
  sound_play(sndSwoosh);
  world_map()->entering_castle = true;
  return false;
}

bool greet_the_temple() {
  if (global::MausoleumVisited) return true;
  goto_plot_room(scene::cemetery);
  return false;
}

// --- The places

bool castle_left() { return global::CastleLeft && get_next_level(3) >= 12; }
constexpr PlaceKind::Condition store_found = seen<global::SecondStoreFound>, late_in_chapter_4 = reached<4, 9>;

// clang-format off
const PlaceKind places[] = {
    {"Halloween", {63, 580}, global::strLevelName[1], {40, 589}, always, always, roomHalloweenMap},
    {"Dreamland", {143, 580}, global::strLevelName[2], {112, 589}, always, always, roomDreamlandMap},
    {"Kourindou", {600, 190}, global::strKourindou, {574, 210}, always, always, roomStore, remember_the_way_back},
    {"Davirovavur", {450, 45}, global::strLevelName[3], {425, 61}, store_found, store_found, roomDavirovavurMap,
     fly_to_the_castle},
    {"Myourenji", {52, 415}, global::strMyourenji, {26, 457}, castle_left, castle_left, roomMausoleumMap,
     greet_the_temple},
    {"Seirensen", {625, 75}, global::strLevelName[5], {600, 75}, late_in_chapter_4, reached<4, 12>, roomSeirensenMap},
    {"Vododiror", {230, 240}, global::strLevelName[6], {205, 240}, late_in_chapter_4, reached<5, 12>, roomVododirorMap},
    {"YoukaiMountain", {160, 200}, global::strLevelName[7], {135, 215}, late_in_chapter_4, reached<6, 12>,
     roomYoukaiMountainMap},
    {"Sunflower", {450, 180}, global::strLevelName[8], {425, 195}, late_in_chapter_4, late_in_chapter_4, {}},
    {"EternityHouse", {770, 555}, global::strLevelName[9], {745, 540}, late_in_chapter_4, late_in_chapter_4,
     roomEternityHouseMap},
    {"Hakugyokurou", {355, 60}, global::strLevelName[10], {330, 75}, late_in_chapter_4, late_in_chapter_4, {}},
    {"ScarletDevilLibrary", {270, 365}, global::strLevelName[11], {245, 380}, late_in_chapter_4, late_in_chapter_4, {}},
    {"HakureiShrine", {745, 175}, global::strLevelName[12], {720, 190}, late_in_chapter_4, late_in_chapter_4, {}},
};
// clang-format on

Pointer Place::pointer_on_it() const {
  constexpr double radius = 32;
  const bool reaches = point_distance(x, y, mouse_x(), mouse_y()) <= radius;
  return reaches && !on_hold && row_of(*this).open() ? Pointer::Hand : Pointer::Arrow;
}

void Place::pressed(MouseButton button) {
  if (button != MouseButton::Left || pointer_on_it() == Pointer::Arrow) return;
  const PlaceKind& place = row_of(*this);
  if (!place.room) return show_message("地图仍在开发中！");
  if (!place.sets_out || place.sets_out()) world().go_to(place.room);
}

// Where the story goes on: the last place on its way that is open, or the store while its keeper sends for him. After
// the city it goes that way once more, through the levels from 12 on. Nowhere once all of them are won.
const PlaceKind* next_place() {
  if (get_next_level(7) >= 12 && get_next_extra_level(7) > 4) return nullptr;
  constexpr std::string_view way[] = {"Halloween", "Dreamland", "Kourindou", "Davirovavur",
                                      "Myourenji", "Seirensen", "Vododiror", "YoukaiMountain"};
  const bool once_more = get_next_level(6) >= 12;
  const PlaceKind* next = nullptr;
  for (const PlaceKind& place : places) {
    if (!place.open() || std::ranges::find(way, place.name) == std::end(way)) continue;
    next = &place;
    const bool goes_on_here = place.room == roomStore ? global::WaitingStoreStory != 0
                                                      : once_more && get_next_extra_level(room_to_map(place.room)) <= 4;
    if (goes_on_here) break;
  }
  return next;
}

// Its name is white and larger than the others; the names of closed places are faint.
constexpr Colour cream{255, 229, 160};
void Place::draw() {
  const PlaceKind& place = row_of(*this);
  if (!place.named()) return;
  const Background* land = world().background("Background");
  const bool next = next_place() == &place;
  draw_text(place.title_at.x, place.title_at.y, place.title,
            {.font = next ? fntText16 : fntSans12,
             .colour = next ? colour::white : cream,
             .alpha = (land ? land->alpha : 1) * (place.open() ? 1 : 0.6),
             .outline = 2});
}

}  // namespace

void create_places() {
  for (const PlaceKind& place : places) world().create(place, place.at.x, place.at.y, place.look.depth);
}

void draw_ship(const Map& map) {
  const Background* land = world().background("Background");
  draw_sprite(sprMapSeirensen, 0, 612, map.seirensen_y + 15, {.alpha = land ? land->alpha : 1});
}
