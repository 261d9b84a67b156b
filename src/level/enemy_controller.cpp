/*
 * Finds the wave controller and sets its phase for other code, doing nothing where there is no
 * controller.
 */
#include "enemy_controller.h"

#include "runtime/world.h"

const Kind kind::EnemyController{"EnemyController", nullptr, make<::EnemyController>, {.visible = false}};

EnemyController* enemy_controller() { return world().first<EnemyController>(kind::EnemyController); }

void set_phase(EnemyController::Phase phase) {
  if (EnemyController* waves = enemy_controller()) waves->wave = phase;
}
