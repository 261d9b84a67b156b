#pragma once
#include "runtime/particles.h"

class Combatant;

inline Emission around(double x, double y, double radius) {
  return {x - radius, y - radius, x + radius, y + radius};
}
ParticleType rising_dot(Colour colour);  // a spark over something that burns or crackles
void burst_digits(Particles particles, double x, double y);  // of all colours

// Bursts that many fighters share.
void burst_blood(Particles particles, double x, double y, Colour colour);      // from a cut
void burst_splash(Particles particles, double x, double y, Colour colour);     // of a big body, 50 drops
void burst_health_star(Particles particles, double x, double y, Colour colour);
void burst_rubble(Combatant& broken, Colour colour, double count = 100);       // all over its picture
void burst_wisps(Combatant& ghostly, Colour colour = colour::white);           // three souls that leave its chest
void burst_black_cloud(double x, double y, double radius);                     // of a wither blast, with its sound
// Fire and smoke, with their sound; by itself as many of each as half the radius.
void burst_explosion(double x, double y, double radius, double count = 0);
void charm_rays(double x, double y, double depth);                             // 18 in a ring, with their sound
