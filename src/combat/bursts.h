#pragma once
#include "runtime/box.h"
#include "runtime/particles.h"

class Combatant;

inline Emission around(double x, double y, double radius) { return {x - radius, y - radius, x + radius, y + radius}; }
inline Emission within(double x, double y, double radius) {  // no corners
  return {x - radius, y - radius, x + radius, y + radius, Area::Ellipse};
}
inline Emission all_over(const Box& box) { return {box.left, box.top, box.right, box.bottom}; }

// What flies about
ParticleType rising_dot(Colour colour);  // a spark over something that burns or crackles
ParticleType falling_drop(Colour colour, Range speed = {1, 5});
ParticleType chip(Colour colour);
ParticleType thrown_up_dirt();  // where something digs
ParticleType black_smoke();     // shaded and thin enough to see who stands in it
inline constexpr Colour bandage_cloth{196, 189, 123};

void burst_digits(Particles particles, double x, double y);  // of all colours

// Bursts that many fighters share.
void burst_blood(Particles particles, double x, double y, Colour colour);  // from a cut
// Of a big body that falls into water, with its sound
void burst_splash(Particles particles, double x, double y, Colour colour = colour::aqua);
void burst_health_star(Particles particles, double x, double y, Colour colour);
void burst_rubble(Combatant& broken, Colour colour, double count = 100);  // all over its picture
enum class Bones : char { Pale, Black };
void burst_bones(const Combatant& heap, Bones bones, double of_each, double above = 0);  // from so far over its foot
void burst_wisps(Combatant& ghostly, Colour colour = colour::white);  // three souls that leave its chest
void burst_black_cloud(double x, double y, double radius);            // of a wither blast, with its sound
// So many clouds of fire and as many of smoke, and sparks in them, with their sound
void burst_explosion(double x, double y, double radius, double clouds = 64, double sparks = 0);
void burst_open(const Combatant& carrier, double radius = 70);  // somebody breaks out of it, in sparks
void charm_rays(double x, double y, double depth);              // 18 in a ring, with their sound
