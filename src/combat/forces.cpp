#include "factories.h"
#include "kind_set.h"
#include "level/hooks.h"
#include "runtime/world.h"

// What the weather and the earth do to those who fight.

namespace {

void blow(double force) {
  static const KindSet firm("ZombieUFO Slime SlimeUFO UFOProtector Brain NetherBallista BoneWall Shulker");
  world().each<Bullet>(kind::Bullet, [=](Bullet& shot) { shot.xspeed += force * 0.025; });
  world().each<Enemy>(kind::Enemy, [=](Enemy& monster) {
    const bool walks = monster.mode == Enemy::Walking && monster.golden_timer <= 0;
    if (walks && !firm.holds(monster)) monster.x += force * 0.05;
  });
}

// Throws whatever stands on the ground into a row beside its own.
void quake() {
  world().each<Enemy>(kind::Enemy, [](Enemy& monster) {
    if (monster.height <= 0 && !monster.weightless) monster.throw_into_next_row();
  });
}

FieldObject* create_item(double x, double z, double height, KindName item) { return &item_create(x, z, height, item); }

const bool answered =
    hook::item_create.answer(create_item) && hook::wind_blows.answer(blow) && hook::earth_quakes.answer(quake);

}  // namespace
