#include "cell.h"

#include "assets.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "position.h"
#include "runtime/canvas.h"
#include "runtime/world.h"

const Kind kind::Cell{"Cell", &kind::LevelObject, make<::Cell>, {.shape = sprPlaceable}};

namespace {

// --- What the ground is

struct Ground {
  int type = Cell::Land, over_void = 0;
};

struct Area {
  Box cells;
  Ground ground{Cell::Water, 0};
};
constexpr Ground air{Cell::Land, 1};
const FirstMatch<Area> areas{
    {{.stages = {stage::dream}}, {{500, 160, 820, 480}}},
    {{.rooms = {roomYoukaiMountain, roomYoukaiMountainNight}}, {{260, 80, 980, 500}}},
    {{.rooms = {roomPirateSea, roomPirateSeaNight}}, {{660, 80, 980, 500}, {Cell::Water, 1}}},  // open sea
    // Where the player sends the monsters he places none among the machines.
    {{.levels = {6.06_lv, {15.301_lv, 15.305_lv}}}, {{260, 160, 580, 560}, air}},
    {{.levels = {{15.306_lv, 15.309_lv}, {15.312_lv, 15.316_lv}}}, {{260, 160, 660, 560}, air}},
    {{.levels = {15.311_lv}}, {{260, 160, 740, 560}, air}},
    {{.levels = {15.47_lv}}, {{500, 160, 980, 560}, air}},  // what rolls starts near the house
};

// Cells that battlefields mark themselves
struct MarkedCell {
  MarkedCell(const char* name, Ground ground) : kind(name, &kind::Cell, nullptr, kind::Cell.look), ground(ground) {}

  const Kind kind;
  Ground ground;
};
const MarkedCell marked_cells[] = {{"LavaCell", {Cell::Water, 1}}, {"WaterCell", {Cell::Water, 0}}};

Ground ground_of(const Cell& cell) {
  for (const MarkedCell& marked : marked_cells)
    if (cell.is(marked.kind)) return marked.ground;
  const Area* area = areas.find(situation());
  return area && area->cells.holds(cell.x, cell.y) ? area->ground : Ground();
}

// The flying ship has no deck at its first and last row.
bool over_the_rail(int num) { return (num >= 2 && num <= 8) || (num >= 38 && num <= 44); }

}  // namespace

void Cell::create() {
  image_speed = 0;
  num = world().count(kind::Cell);
  const Ground ground = ground_of(*this);
  type = ground.type;
  over_void = ground.over_void;
  z = y + 72;
  row = get_row(z);
  y -= get_land_height(x);  // rooms lay the rows out flat
  depth = -z + 1;
}

void Cell::step() {
  if (is_paused()) return;
  if (over_the_rail(num) && level_main()->stage == stage::ship) over_void = 1;
  hook::find_occupants(*this);
  hook::use_cell(*this);
}

void Cell::show_marker(bool shown) { sprite_index = !shown ? no_sprite : placeable ? sprPlaceable : sprUnplaceable; }

void Cell::draw() {
  if (!sprite_index) return;
  const double to_right = get_land_height(x + width) - get_land_height(x);
  if (to_right == 0) draw_sprite(sprite_index, 0, x, y);
  else if (to_right < 0) draw_sprite(sprite_index, 1, x, y);
  else draw_sprite(sprite_index, 1, x, y + width, {.yscale = -1});  // the same slope, the other way
}
