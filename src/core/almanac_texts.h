#pragma once
#include <string>
#include <unordered_map>

#include "texts.h"

// What the almanac says of machines (by card number), monsters (by type), other things and people.
#define ALMANAC_TEXTS(T) \
  T(COST, strCost) T(WAIT_TIME, strWaittime) T(WAIT_TIME_SHORT, strWaittimeShort) \
  T(WAIT_TIME_LONG, strWaittimeLong) T(WAIT_TIME_VERY_LONG, strWaittimeVeryLong) T(PEARL_RETURN, strPearlReturn) \
  T(PEARL_RETURN_TOOLTIP, strPearlReturnTooltip) T(LENGTHEN_PLATE, strLengthenBoard) \
  T(LENGTHEN_PLATE_TOOLTIP, strLengthenBoardTooltip) T(BUY_PEARL, strBuyPearl) \
  T(BUY_PEARL_TOOLTIP, strBuyPearlTooltip)

// Texts by number; a number without one reads as "".
class NumberedTexts {
 public:
  const std::string& operator[](int number) const {
    static const std::string none;
    const auto found = texts_.find(number);
    return found == texts_.end() ? none : found->second;
  }
  std::string& add(int number) { return texts_[number]; }
  void clear() { texts_.clear(); }
  template <typename Use>
  void each(Use use) {
    for (auto& [number, text] : texts_) use(text);
  }

 private:
  std::unordered_map<int, std::string> texts_;
};

namespace global {
#define DECLARE(tag, name) inline std::string name;
ALMANAC_TEXTS(DECLARE)
#undef DECLARE
inline NumberedTexts MachineName, MachineTooltip, MachineDescription, MonsterName, MonsterDescription, OtherName,
    OtherDescription, CharacterName, CharacterDescription;
inline TextMap RumourCardName, RumourCardTooltip;  // by card, "07", or card and state, "07_01"
}  // namespace global

void almanac_texts_init();
void load_almanac_texts();
