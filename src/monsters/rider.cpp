/*
 * step() brings the mount once, act() decides whether he still rides and seats him, and the legs
 * follow riding. Once that is false nothing here sets it again.
 */
#include "rider.h"

#include "combat/factories.h"

void Rider::step() {
  if (!came) {
    // Set before the attempt, so a failed one isn't repeated; act() then finds no carrier and he
    // walks.
    came = true;
    if (Enemy* carrier = enemy_create(x, z, comes_on(), party)) {
      mount = carrier;
      mounted();
    }
  }
  Humanoid::step();
  if (mode == OnShow && mount) mount->mode = Enemy::OnShow;
}

void Rider::act() {
  Enemy* carrier = mount.get();
  if (carrier && riding && carrier->charmed && carrier->charmer_party == party) carrier->party = party;  // as one
  if (!carrier || carrier->dead || carrier->party != party || is_thrown_off()) riding = false;
  if (dead) return;
  weightless = riding || swimming;
  if (riding) {
    if (entered_house && !carrier->entered_house) carrier->x = x, carrier->z = z;  // he was first through the door
    sit();
    entered_house = carrier->entered_house = entered_house || carrier->entered_house;
  } else {
    image_angle = 0;
  }
}

void Rider::swing_legs() {
  const double calm = settling();
  if (riding) {
    // Eases towards -105, not 0: with calm at 0.9, -5 becomes 100 * 0.9 - 105 = -15.
    inner_leg_angle = (inner_leg_angle + 105) * calm - 105;
    outer_leg_angle = (outer_leg_angle + 75) * calm - 75;
  } else if (walks()) {
    leg_phase += speed_modifier;
    inner_leg_angle = 25 * std::sin(leg_phase / 5);
    outer_leg_angle = -inner_leg_angle;
  } else {
    leg_phase = 0;
    inner_leg_angle *= calm, outer_leg_angle *= calm;
  }
}

Pose Rider::pose() const {
  Pose pose = Humanoid::pose();
  pose[Joint::ileg] = inner_leg_angle;
  pose[Joint::oleg] = outer_leg_angle;
  return pose;
}

void Rider::pre_draw() {
  Humanoid::pre_draw();
  // Again before drawing, as the mount may have moved since act().
  if (riding && mount && !dead) sit();
}
