#pragma once
#include "runtime/instance.h"

// The objects of a battlefield that are neither machine, monster nor projectile.
namespace kind {

// The controller of the level and what belongs to the room itself
extern const Kind Backstage;        // keeps the shared particles behind the interface
extern const Kind Deck;             // planks that make land of a water cell
extern const Kind EnemyController;  // parent of the wave controller: enemy_controller.h
extern const Kind LevelLoader;      // goes along into the next room and resumes the saved level there
extern const Kind LevelMain;        // the controller: level_main.h
extern const Kind LevelObject;      // whatever stands still with the level: level_object.h
extern const Kind PirateSea, SeirensenDeck, SeirensenDeckNight, SeirensenLeft, SeirensenRight;  // scenery
extern const Kind YoukaiMountainLeft, YoukaiMountainNightLeft, YoukaiMountainNightRight, YoukaiMountainRight;

// What stands on the field and in the frame
extern const Kind Camera;                // the view follows it: camera.h
extern const Kind FlagMeter, FlagMeter2; // how far the waves are: wave_meter.h
extern const Kind Room;                  // a cell of the field: cell.h
extern const Kind TxtBox;                // advice and lessons: text_box.h

}  // namespace kind
