#pragma once
#include <numbers>

#include "combat/combatant.h"

// How mages cast: with a swing of their arms, at the end of which the magic leaves them.
inline constexpr double usual_swing = 8 * std::numbers::pi;  // radians from one spell to the next
bool swing_to_cast(double& phase, double& angle, double pace, double swing = usual_swing);  // true: it leaves them now

Bullet& shoot_ahead(Combatant& shooter, const Kind& projectile, double damage, double speed, double from_height);

// Who throws, and from how high; drawn anew each time where that varies.
struct Thrower {
  Combatant& mage;
  int lowest = 53, highest = lowest;
};
Bullet& throw_magic(const Thrower& by, const Kind& magic, double damage, double speed, int count = 1);  // the last one

// What the robes throw.
void throw_rocket(const Thrower& by, bool strong);  // orange; a weak one throws many small bolts in its place
void throw_bolts(const Thrower& by);                // white; more of them when hardly any health is left
void throw_ice_spray(const Thrower& by);            // who has changed sides
