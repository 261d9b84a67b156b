#pragma once
#include "level/level_object.h"

// The field is drawn flat but played as rows seen at an angle. Whatever stands, walks or flies on it has a place in
// three coordinates: x, the lane z (how far down the field its foot line lies) and the height above the ground there.
class FieldObject : public LevelObject {
 public:
  double z = 0, height = 0;
  double xspeed = 0, yspeed = 0, zspeed = 0;         // a frame; yspeed is that of the height
  double ground_height = 0, last_ground_height = 0;  // of the ground above the flat field, now and at the last move
  double ground = 0;                                 // the ground's line on the screen: shadows lie there
  double total_height = 0;                           // height above the flat field: what decides hits

  FIELDS(LevelObject, z, height, xspeed, yspeed, zspeed, ground_height, last_ground_height, ground, total_height)

  void position_init(double z, double height);
  enum class Altitude { FollowsGround, Kept };
  void position_set(Altitude altitude, double y_offset = 0);  // moves, unless the level stands still
  void position_update(double y_offset = 0);                  // only places it
  void position_set_speed(double xspeed, double yspeed, double zspeed);
  double position_get_speed() const;
  void move_towards(double target_x, double target_z, double speed);

 private:
  void place(double y_offset);
};

double get_ground_height(double x, double z);  // the ground's height there, waves of a pool included
double get_land_height(double x);              // without them
double rows_shifted();                         // how much lower they lie than on most fields
int get_row(double z);
