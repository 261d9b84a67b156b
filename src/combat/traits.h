#pragma once
#include <cstdint>

#include "runtime/instance.h"

// Exceptions from the common rules that single kinds make, each a row of the table in traits.cpp. They hold for exactly
// the kinds named there, not for their children.
enum class Trait : char {
  // Monsters
  NeverDrowns,       // walks through water, at most knee deep
  RowsBoats,         // drowns unless it has a boat
  ClimbsOut,         // rises from below the ground
  NeverBites,
  BitesAhead,        // only what is in front of it
  Climbs,            // over walls and fences, while it isn't held by gravity
  KeepsMode,         // returns from biting by itself
  KeepsBody,         // removes itself when dead
  FacesByItself,
  RefusesApples,     // golden apples don't tempt it
  IsMummy,           // bandages do nothing to it
  CharmsByTouch, SpentByCharm,
  ChargedByBolts,    // by any electric blow
  GreenBlood,
  CountsBlows,       // 20 a blow in `hurt_accumulation`, whatever the damage
  LosesOnePoint,     // by every blow
  ShotsTakeOnePoint,
  Unwinds,           // bandages: they come off in shreds, and burn
  // Bosses in a blast
  BlastsTakeAnEighth, BlastsTakeFifty,
  BlastsShort,       // any but a plain one switches it off
  // Machines
  WalkedOver,        // never bitten
  StaysDown,         // what lifts machines off the field leaves it
  AimsFreely, AimsBothWays, AimsAtNearRows, AimsUp, AimsAround,
  AimsAtHidden,
  SwallowsShots,     // they vanish in it without effect
  SwallowsBandages,
  count
};
bool has_trait(const Kind& kind, Trait trait);
