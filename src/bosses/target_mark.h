#pragma once
#include "runtime/canvas.h"

class Combatant;

// Marks by which a boss shows where he is about to strike. Who has never met him shall see it in a still picture, too:
// his pose tells who strikes, the colour ties it to the mark, the mark tells where, and its omen what.
// They are looks only. Call them in `pre_draw`, in every frame of the wind-up:
//   if (puppet.playing(Hammer) && puppet.frame < 40)
//     mark_place(goal_x, goal_ground, 64, {.colour = red, .coming = puppet.frame / 40, .omen = Omen::Explosion});
enum class Omen : int8_t {  // of sprOmen
  None = -1,
  Lightning,
  Explosion,
  Boot,
  Paw,
  Skull,
  Slime,
  Water,
  Turn,
  Ray,
  Frost,
  Rage,
  Wolf,
  Door,
  Saucer
};
struct Mark {
  Colour colour;
  double coming = 1;       // 0 when it is announced, 1 when the blow falls
  Sprite sign{};           // lies in the ring and turns
  Omen omen = Omen::None;  // hangs over the place or the victim, and comes down with the blow
};
void mark_place(double x, double ground, double radius, const Mark& mark);                   // a ring closes in on it
void mark_row(double from_x, double to_x, double z, const Mark& mark, double breadth = 72);  // arrows run along it
void mark_victim(const Combatant& victim, const Mark& mark);               // a ring round its feet, and a glow
void mark_track(Point from, Point to, const Mark& mark);                   // its omen leaves prints all the way
void mark_turn(double x, double ground, double radius, const Mark& mark);  // all that stands there is turned round
void mark_change(double x, double ground, double head, const Mark& mark);  // he turns into what hangs over his head
void mark_call(double x, double y, double radius, int guests, const Mark& mark);  // so many gather round him
void mark_turning_view(const Combatant& caster, double coming);                   // all of it, upside down

// Sparks run ahead along the way that a shot is going to take. Call it in `draw`.
void draw_way(Point from, Point to, const Mark& mark);
