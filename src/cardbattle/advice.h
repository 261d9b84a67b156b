/*
 * Numbers the reasons for which a move can be refused, so that advice.cpp can look up their texts.
 */
#pragma once
#include <string>

// Why something isn't allowed, as the player reads it.
enum class ChessAdvice {
  Allowed,
  NeedOneTurnPreparation,
  JobsDone,
  ChooseYourPlace,
  ChooseAnEmptyPlace,
  ChooseAFamiliar,
  ChooseAHero,
  ChooseAnEnemy,
  ChooseAFriendly,
  ChooseAnEnemyFamiliar,
  ChooseAFriendlyFamiliar,
  Aquatic,
  Terrestrial,
  NoTarget,
  InvalidTarget,
  NotEnoughEnergy,
  NeedReloading,
  UnableAttack,
  Immovable,
  OutOfRange,
  Frozen,
  Petrified,
  MirrorShielded,
  Stealth,
  Immune,
  NoAttack,
  BehindTaunt,
  HeroPowerOnce,
  // Has to stay last: advice.cpp checks the size of its table against it.
  Unknown
};
const std::string& chess_get_advice_string(ChessAdvice advice);
