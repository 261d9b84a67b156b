#include <algorithm>

#include "factories.h"
#include "level/hooks.h"
#include "level/level_main.h"
#include "runtime/random.h"
#include "runtime/world.h"

// What the weather and the earth do to those who fight.

namespace {

bool stands_firm(const Enemy& monster) {
  static const std::vector<const Kind*> firm = [] {
    std::vector<const Kind*> kinds;
    for (const char* name :
         {"ZombieUFO", "Slime", "SlimeUFO", "UFOProtector", "Brain", "NetherBallista", "BoneWall", "Shulker"})
      kinds.push_back(kind_find(name));
    return kinds;
  }();
  return std::ranges::find(firm, &monster.kind()) != firm.end();
}

void blow(double force) {
  world().each<Bullet>(kind::Bullet, [=](Bullet& shot) { shot.xspeed += force * 0.025; });
  world().each<Enemy>(kind::Enemy, [=](Enemy& monster) {
    const bool walks = monster.mode == 1 && monster.golden_timer <= 0;
    if (walks && !stands_firm(monster)) monster.x += force * 0.05;
  });
}

// Throws whatever stands on the ground into a row beside its own.
void quake() {
  const int last_row = level_main()->row_count;
  world().each<Enemy>(kind::Enemy, [=](Enemy& monster) {
    if (monster.height > 0 || monster.NoGravity) return;
    const int way = monster.row <= 1 ? 1 : monster.row >= last_row ? -1 : choose({1, -1});
    monster.fallSpeed = 20;
    monster.row_changing = true;
    monster.row_changing_direction = way;
    monster.row_changing_z = monster.z + 80 * way;
  });
}

const bool answered =
    hook::item_create.answer(item_create) && hook::wind_blows.answer(blow) && hook::earth_quakes.answer(quake);

}  // namespace
