/*
 * Ties almanac pages to monster types through one table, where the index is the page number.
 * Unlocking looks up the page of a type, and monster_in_slot() goes the other way.
 */
#include "almanac_slots.h"

#include <algorithm>

#include "combat/hooks.h"
#include "combat/monster_table.h"
#include "core/progress.h"
#include "core/saves.h"
#include "runtime/window.h"
#include "runtime/world.h"

namespace {

// Whose pages they are. Two robes of a mage have pages of their own, though they are no types.
const std::vector<MonsterId>& pages() {
  static const std::vector<MonsterId> types = [] {
    // One empty entry for index 0, so that pages count from 1.
    std::vector<MonsterId> list(1);
    auto give = [&](int page, MonsterId type) {
      // Pages may come in any order; the table grows as needed and gaps keep the zero value.
      if (page >= std::ssize(list)) list.resize(static_cast<size_t>(page) + 1);
      list[page] = type;
    };
    give(32, MonsterId::RedRobe), give(47, MonsterId::OrangeRobe);
    for (const MonsterType& monster : monster_table)
      if (monster.page) give(monster.page, monster.id);
    return list;
  }();
  return types;
}

void check(int number) {
  // Any answer but Abort lets the game go on, so the callers still need a slot to fall back on.
  if (number <= 0 && show_error("你是神马东西？") == ErrorAnswer::Abort) world().end_game();
}

}  // namespace

void almanac_unlock(MonsterId type) {
  check(static_cast<int>(type));
  const auto found = std::ranges::find(pages(), type);
  const int slot = found == pages().end() ? 1 : static_cast<int>(found - pages().begin());  // the first is always open
  // Written at the first meeting only; later ones save nothing.
  if (!global::UnlockedAlmanac[slot]) save_number(global::UnlockedAlmanac[slot], 1);
}

int monster_slots() { return static_cast<int>(pages().size()) - 1; }

MonsterId monster_in_slot(int slot) {
  check(slot);
  return pages()[slot >= 1 && slot < std::ssize(pages()) ? static_cast<size_t>(slot) : 1];
}

static const bool answered = hook::almanac_unlock.answer(almanac_unlock);
