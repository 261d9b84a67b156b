#pragma once
#include "combat/rows.h"
#include "level/rows.h"

// Games on the side. Each has its own controller and rules; they know nothing of each other.
namespace kind {
// The dance: dance.cpp, dance_chart.cpp
extern const Kind BeatScore;  // the points of a strike
extern const Kind DancingStage;

// Paddle and pearl: paddle.cpp
extern const Kind BoundBoard;  // the paddle
extern const Kind SupernaturalPearl;

// Where the player sends the monsters: boards.cpp, brain.cpp
extern const MachineKind Brain;  // what they are after

extern const Kind CellMark;   // the mark on a cell that needs a wall: marked_cells.cpp
extern const Kind RandomPot;  // vases.cpp
extern const MachineKind RandomChina;

// The clue cards: a deduction game at a table, by the light of a candle
extern const Kind RumourCrusher;                      // the controller: rumour_crusher.h
extern const Kind RumourCard;                         // a card in the strip above the table: rumour_strip.cpp
extern const Kind RumourCrusherDetails;               // the pictures that are searched: rumour_details.h
extern const Kind UpdatingRumourCard;                 // a card that comes while a picture is open
extern const Kind CrushStartImage, CrushFailedImage;  // rumour_banners.cpp
extern const BannerKind CrushTitleImage, CrushCompletedImage;
extern const Kind RumourCandle;  // on a map: the way in
}  // namespace kind
