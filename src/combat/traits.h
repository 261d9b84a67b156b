#pragma once
#include <bitset>

#include "runtime/instance.h"

// Exceptions from the common rules that single kinds make, each a row of the table in traits.cpp. They hold for exactly
// the kinds named there, not for their children.
enum class Trait : char {
  // Monsters
  NeverDrowns,     // walks through water, at most knee deep
  RowsBoats,       // drowns unless it has a boat
  ClimbsOut,       // rises from below the ground
  ClimbsAnywhere,  // out of water and in the air as well
  MutantGiant,     // returns from biting, and goes when dead, by itself
  NeverBites,
  BitesAhead,     // only what is in front of it
  NeverTurns,     // faces one way on either side
  RefusesApples,  // golden ones don't tempt it
  IsMummy,        // bandages do nothing to it
  CharmsByTouch,
  SpentByCharm,
  TooHighToAimAt,      // while it is in the air
  StandsInMiddleRows,  // aimed at from there only
  ChargedByBolts,      // by any electric blow
  GreenBlood,
  ThrownByItself,  // flies as its own step says
  BecomesHero,     // a giant on the level of heroes
  StaysVisible,    // beside a ghost that hides its side
  StaysOutside,    // reaches the house without winning
  GoesOnInPause,
  // Blows and shots
  LosesOnePoint,  // by every blow
  ShotsTakeOnePoint,
  CountsBlows,  // 20 a blow in `damage_taken`, whatever the damage
  Unwinds,      // bandages: they come off in shreds, and burn
  FiresBack,    // a barrier: what hits it returns threefold
  BlastsTakeAnEighth,
  BlastsTakeFifty,
  BlastsShort,  // any but a plain one switches it off
  // Machines
  WalkedOver,        // never bitten
  BittenWhenUnable,  // only then
  Eaten,             // a golden apple: charms who eats it
  StaysDown,         // what lifts machines off the field leaves it
  NeverWanders,      // where all others do
  AimsFreely,
  AimsBothWays,
  AimsAtNearRows,
  AimsUp,
  AimsAround,
  AimsAtHidden,
  SwallowsShots,  // they vanish in it without effect
  SwallowsBandages,
  ThrowsShotsBack,
  LiesInDirt,
  // Projectiles
  FliesOverLanes,  // their upper edge doesn't end it
  TowersUp,        // reaches what stands at any height
  Binds,
  Cobble,  // thuds
  count
};
using Traits = std::bitset<static_cast<size_t>(Trait::count)>;
const Traits& traits_of(const Kind& kind);
inline bool has_trait(const Kind& kind, Trait trait) { return traits_of(kind)[static_cast<size_t>(trait)]; }
