#include "almanac_slots.h"

#include <algorithm>

#include "combat/hooks.h"
#include "core/progress.h"
#include "core/saves.h"
#include "runtime/window.h"
#include "runtime/world.h"

namespace {

// The monsters in the order of their pages
constexpr int types[] = {1,   2,   3,   4,   256, 99,  97,  5,   60,  259, 106, 116, 20,  6,   23,  7,   66,  8,   9,
                         230, 21,  117, 118, 260, 100, 101, 10,  11,  12,  13,  14,  191, 119, 134, 125, 67,  107, 15,
                         16,  108, 17,  120, 105, 109, 18,  19,  192, 127, 130, 126, 207, 208, 209, 210, 257, 200, 201,
                         22,  281, 280, 24,  275, 124, 25,  282, 26,  27,  98,  62,  63,  64,  123, 132, 122, 284, 285,
                         286, 287, 288, 289, 291, 292, 290, 294, 203, 104, 252, 253, 254, 251, 261, 262, 255, 263, 264,
                         266, 240, 225, 202, 227, 232, 222, 223, 205, 258, 274, 234, 268, 204, 224, 217, 218, 219, 220,
                         211, 216, 226, 245, 246, 247, 248, 249, 271, 267, 236, 235, 237, 233, 206, 102, 231, 110, 111,
                         112, 113, 114, 115, 241, 242, 243, 244, 250, 103, 276, 296, 297, 298, 293};
constexpr int slot_count = std::size(types);

void check(int number) {
  if (number <= 0 && show_error("你是神马东西？") == ErrorAnswer::Abort) world().end_game();
}

}  // namespace

void almanac_unlock(int type) {
  check(type);
  const auto* found = std::ranges::find(types, type);
  const int slot = found == std::end(types) ? 1 : static_cast<int>(found - types) + 1;  // the first is always open
  if (global::UnlockedAlmanac[slot]) return;
  global::UnlockedAlmanac[slot] = 1;
  constexpr int first_key = 2048;
  save_write_user(global::userPath, first_key + slot, 1);
}

int zombie_description_num(int slot) {
  check(slot);
  return slot >= 1 && slot <= slot_count ? types[slot - 1] : types[0];
}

static const bool answered = hook::almanac_unlock.answer(almanac_unlock);
