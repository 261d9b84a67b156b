/*
 * Sets the shooter's target and mode, and counts fire_timer down only while there is a target, so
 * the wait is kept between two of them.
 */
#include "marksman.h"

#include "aim.h"
#include "combat/bullet.h"
#include "core/countdown.h"

void Marksman::act(Humanoid& shooter) {
  if (!shoots() || shooter.mode == Enemy::OnShow || shooter.dead) return;
  shooter.attack_target = shooter.unable ? nullptr : target_ahead(shooter, row.furthest, true);
  shooter.mode = shooter.attack_target ? Enemy::Attacking : Enemy::Walking;
  if (shooter.mode == Enemy::Walking) return;
  shooter.position_set_speed(0, 0, 0);
  fire_timer = row.in_time_stop ? timer_go(fire_timer) : alarm_go(fire_timer);
  if (!alarm_triggered(fire_timer)) return;
  shooter.shoot(*row.shot, row.damage, row.speed).x = shooter.x;
  fire_timer = row.every.drawn();
  // With row.shots at 0 nothing is counted, and shoots() stays true.
  if (row.shots && --shots_left == 0) shooter.non_melee = false;
}
