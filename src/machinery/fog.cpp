#include "fog.h"

#include "combat/weapon.h"
#include "core/progress.h"
#include "level/named_kind.h"

void clear_fog(const Weapon& light, double reach, int rows) {
  if (global::level == 15.49_lv) return;  // there the player wipes it away
  static const NamedKind fog("Fog");
  fog.each([&](Instance& tile) {
    const double row = get_field(tile, "row").number();
    if (std::abs(tile.x - light.x) < reach && std::abs(row - light.row) <= rows &&
        get_field(tile, "invisible").number() <= 0)
      set_field(tile, "invisible", 1);
  });
}
