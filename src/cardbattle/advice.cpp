/*
 * Turns a ChessAdvice into the text that the player reads, by using its number as an index into a
 * table of strings. The table and the enum in advice.h have to keep the same order.
 */
#include "advice.h"

#include <iterator>

#include "core/texts.h"

const std::string& chess_get_advice_string(ChessAdvice advice) {
  using namespace global;
  // Holds addresses and not copies, so a string that is assigned anew later is returned with its
  // new words. The first entry answers to Allowed, which has no text of its own and shares that of
  // Unknown.
  static const std::string* const texts[] = {&strChessAdviceUnknown,
                                             &strChessAdviceNeedOneTurnPreparation,
                                             &strChessAdviceJobsDone,
                                             &strChessAdviceChooseYourPlace,
                                             &strChessAdviceChooseAnEmptyPlace,
                                             &strChessAdviceChooseAFamiliar,
                                             &strChessAdviceChoossAHero,
                                             &strChessAdviceChooseAnEnemy,
                                             &strChessAdviceChooseAFriendly,
                                             &strChessAdviceChooseAnEnemyFamiliar,
                                             &strChessAdviceChooseAFriendlyFamilar,
                                             &strChessAdviceAquatic,
                                             &strChessAdviceTerrestrial,
                                             &strChessAdviceNoTarget,
                                             &strChessAdviceInvaildTarget,
                                             &strChessAdviceNotEnoughEnergy,
                                             &strChessAdviceNeedReloading,
                                             &strChessAdviceUnableAttack,
                                             &strChessAdviceImmovable,
                                             &strChessAdviceOutOfRange,
                                             &strChessAdviceFrozen,
                                             &strChessAdvicePetrified,
                                             &strChessAdviceMirrorShielded,
                                             &strChessAdviceStealth,
                                             &strChessAdviceImmune,
                                             &strChessAdviceNoAttack,
                                             &strChessAdviceBehindTaunt,
                                             &strChessAdviceHeroPowerOnce,
                                             &strChessAdviceUnknown};
  // Stops the build when a value is added to the enum without a text: Unknown is 28, so 29 entries
  // are needed. It compares counts alone; two entries in the wrong order still pass.
  static_assert(std::size(texts) == static_cast<int>(ChessAdvice::Unknown) + 1);
  // The value has to be one of the enumerators, as it becomes the index directly.
  return *texts[static_cast<int>(advice)];
}
