/*
 * Turns a place on the field into a spot on the screen and tells the ground's height and the row
 * there. An object is set up once with position_init, then gets its speeds; position_set moves and
 * places it, position_update only places it. Slopes and waves add up to the ground height, which
 * is flat 0 without a level.
 */
#include "position.h"

#include "assets.h"
#include "battle_rooms.h"
#include "level/level_main.h"
#include "runtime/numbers.h"
#include "runtime/world.h"
#include "water.h"

// Zeroes the speeds, so set them afterwards. y is left alone until the object is placed.
void FieldObject::position_init(double new_z, double new_height) {
  using_position = true;
  z = new_z;
  height = new_height;
  ground_height = last_ground_height = get_ground_height(x, z);
  ground = z - ground_height;
  total_height = height + ground_height;
  position_set_speed(0, 0, 0);
}

// The ground is taken where the object stood before it moved, so on a slope it lags one frame behind.
void FieldObject::position_set(Altitude altitude, double y_offset) {
  const bool moves = !level_main() || !pausing;
  ground_height = get_ground_height(x, z);
  if (moves) {
    z += zspeed;
    height += yspeed;
    x += xspeed;
    // If the ground rises from 10 to 14, height drops by 4, and only yspeed changes the total
    // height.
    if (altitude == Altitude::Kept) height += last_ground_height - ground_height;
    last_ground_height = ground_height;
  }
  place(y_offset);
}

void FieldObject::position_update(double y_offset) {
  ground_height = get_ground_height(x, z);
  place(y_offset);
}

// With z 300, ground height 16 and height 50, the shadow's line is 284, y is 234 and the total
// height 66.
void FieldObject::place(double y_offset) {
  total_height = height + ground_height;
  ground = z - ground_height;
  y = ground - height + y_offset;
}

void FieldObject::position_set_speed(double x_speed, double height_speed, double z_speed) {
  xspeed = x_speed, yspeed = height_speed, zspeed = z_speed;
}
double FieldObject::position_get_speed() const { return std::hypot(xspeed, yspeed, zspeed); }

void FieldObject::move_towards(double target_x, double target_z, double speed) {
  const double direction = point_direction(x, z, target_x, target_z);
  xspeed = along_x(speed, direction);
  zspeed = along_y(speed, direction);
}

double get_land_height(double x) {
  const LevelMain* level = level_main();
  if (!level) return 0;
  // The castle's slope meets its flats without a jump: 132 - 0.2 * 260 is 80, and at 660 it is 0.
  if (level->stage == stage::castle) return x < 260 ? 80 : x <= 660 ? 132 - 0.2 * x : 0;
  if (level->stage == stage::garden) return x < 160 ? 16 : x <= 660 ? 0.2 * x - 132 : 0;
  return 0;
}

double get_ground_height(double x, double z) {
  const LevelMain* level = level_main();
  if (!level) return 0;
  const bool over_pool =
      (level->stage == stage::dream && x > 500 && x < 820) || (level->stage == stage::mountain && x > 260 && x < 900);
  if (!over_pool) return get_land_height(x);
  const int row = get_row(z);
  return get_land_height(x) + (row >= 2 && row <= 5 ? water_bob(x) : 0);
}

double rows_shifted() {
  const LevelMain* level = level_main();
  if (!level) return 0;
  const double stage = level->stage;
  const RoomId room = world().room();
  // Vododiror is asked for by room because its lava room has the same stage but six rows.
  const bool lowered = stage == stage::castle || stage == stage::tomb || stage == stage::forecourt ||
                       stage == stage::library || stage == stage::dance_hall || room == roomVododiror || is_sea(room);
  return lowered ? 40 : level->row_count == 6 || stage == stage::garden ? -40 : 0;
}

int get_row(double z) {
  const double shifted = rows_shifted();
  // z 200 is row 1 either way: 119 / 80 rounds to 1, and with a shift of 40 the ceiling of 41 / 80
  // is 1.
  return static_cast<int>(shifted ? std::ceil((z - 119 - shifted) / 80) : round_even((z - 81) / 80));
}
