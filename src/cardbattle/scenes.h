#pragma once
#include <vector>

#include "runtime/fields.h"

// What happens in a battle, as it is told to whoever shows it.
enum class ChessAnimation {
  None,
  SummonDrop,        // subject; value0 its place in the hand, value1 what it cost
  CardPreview,       // object: the target; value0 what it cost, value1 the card
  HeroPowerPreview,  // subject, object: the target; value0 what it cost, value1 the power
  MeleeAttack,       // subject, object; value0 damage, value1 the blow that it gets back
  RangedAttack,      // subject, object; value0 damage
  MoveHop,           // subject; value0 and value1 where it stands now
  IncomeGlow,        // subject; value0 the energy that it brings, value1 its side
  MineLaying,        // value0 and value1 the middle of the cell
  MineBlast,         // object
  AreaBlast,         // subject, struck; value0 damage
  MoonPhase,         // subject
  DriveGears,        // subject
  Saw,               // object
  YourTurn,
  StatusUpdate,    // subject; value0 whether it has a mirror shield, value1 whether it hides
  EnergySpend,     // value0 how much, value1 the side
  PickaxeStrike,   // object
  PowerShutter,    // subject; value0 whether it closes
  FatigueStrike,   // object; value0 damage
  PlayedCardCount  // value0 the side
};

struct ChessScene {
  ChessAnimation animation = ChessAnimation::None;
  InstanceId subject, object;  // pieces and powers; they may be gone when it is shown
  double value0 = 0, value1 = 0;
  bool inside = false;  // happens within the scene told before, which waits for it
  std::vector<InstanceId> struck;
};
void chess_animate(const ChessScene& scene);
