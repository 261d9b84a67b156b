#include "assets.h"
#include "combat/factories.h"
#include "combat/kinds.h"
#include "hazards/ground.h"
#include "kinds.h"
#include "level/enemy_controller.h"
#include "level/named_kind.h"
#include "machinery/kinds.h"
#include "runtime/sound.h"

// A cell on which the player is to put a wall of obsidian: machinery/obsidian.cpp removes the mark. A wall that falls
// leaves it there again. The last one that goes wins the level.

namespace {

class CellMark : public OnGround {
 public:
  void destroy() override {
    sound_play(sndDiamond);
    if (world().count(kind::CellMark) > 1 || NamedKind("ClearItem").exists()) return;
    constexpr int over = 42;
    if (EnemyController* waves = enemy_controller()) waves->wave = over;
    item_create(x, z, 1, "ClearItem");
    world().each(kind::Enemy, [](Instance& monster) { monster.remove(); });
  }
};

}  // namespace

const Kind kind::CellMark{"CellMark", &kind::LevelObject, make<::CellMark>, {.sprite = sprWeaponRoom}};
