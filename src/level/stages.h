#pragma once

// Where a battle takes place, as `stage` of LevelMain says. What depends on the picture alone asks for the room
// instead.
namespace stage {
constexpr double home = 0;
constexpr double village = 1;
constexpr double dream = 2;   // a garden with a pool
constexpr double castle = 3;  // its ground rises towards the house
constexpr double tomb = 4;
constexpr double forecourt = 4.5;  // before the tomb
constexpr double ship = 5;         // in the air
constexpr double temple = 6;
constexpr double mountain = 7;  // its lake, and the pirates' sea
constexpr double courtyard = 9;
constexpr double garden = 10;  // its ground falls towards the house
constexpr double library = 11;
constexpr double dance_hall = 13;  // dance.h

constexpr bool has_water(double stage) { return stage == dream || stage == mountain || stage == courtyard; }
}  // namespace stage

// What `time` of LevelMain says.
namespace daytime {
constexpr int night = 0, day = 1;
}
