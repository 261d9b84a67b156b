/*
 * Holds the poses and timed moves of one puppet as plain data. A pose is a list of joint targets
 * built by pose(), and `moves` strings poses together over ranges of time, adding single joints
 * through with(). The entries of `moves` stand in the order of Move, so a change to one needs its
 * counterpart at the same position in the other.
 */
#pragma once
#include "combat/puppet.h"

namespace zuraz_moves {

enum Move { Stand, Jump, Upthrow, Reverse, Downthrow, Faint };

using enum Joint;
using Targets = std::vector<Puppet::Target>;

struct Trunk {
  double turned, head, body;  // `turned`: 7 shows her face, -7 her back
  double skirt = 0, skirt_xscale = 1, skirt_yscale = 1;
};
struct Arms {
  double RU, LU, RL = 0, LL = 0;
};
struct Legs {
  double RU, RL, LU, LL;
};
// Sets all fourteen of these joints, so none of them keeps its value from the pose before. `tilt`
// is not among them and has to be added through with().
inline Targets pose(const Trunk& trunk, const Arms& arms, const Legs& legs) {
  return {{alternation, trunk.turned, static_cast<int>(Easing::InAndOut)},
          {head, trunk.head},
          {body, trunk.body},
          {skirt, trunk.skirt},
          {skirt_xscale, trunk.skirt_xscale},
          {skirt_yscale, trunk.skirt_yscale},
          {RUarm, arms.RU},
          {LUarm, arms.LU},
          {RLarm, arms.RL},
          {LLarm, arms.LL},
          {RUleg, legs.RU},
          {RLleg, legs.RL},
          {LUleg, legs.LU},
          {LLleg, legs.LL}};
}

// With her back to everybody, one foot up
inline const Targets at_rest = pose({-7, -25, -20}, {-45, -100}, {-30, 60, 0, 0});
inline const Targets breathing = pose({-7, -20, -16, 0, 0.95, 1.05}, {-38, -92}, {-34, 64, 0, 0});
inline const Targets crouching = pose({7, 30, 30, 0, 1.5, 0.75}, {-30, 45}, {-90, 90, -70, 80});
inline const Targets flying = pose({7, -30, 30, -15}, {-60, 45}, {-30, 90, 0, 0});
inline const Targets casting = pose({-7, -25, -50}, {-45, -135}, {-30, 10, 0, 0});
inline const Targets winding_up = pose({-7, -25, -55}, {-30, -150}, {-40, 10, 0, 0});

// Takes the pose by value, so the shared constant stays as it is. Extra targets go to the end and
// earlier ones are kept: at_rest with {RLleg, 10} lists RLleg twice, first 60, then 10.
inline Targets with(Targets pose, const Targets& others) {
  pose.insert(pose.end(), others.begin(), others.end());
  return pose;
}

constexpr auto InAndOut = Easing::InAndOut;
// The poses above are copied in when this is initialized, so they must stay defined before it.
inline const Puppet::Action moves[] = {
    {{{0, 30, InAndOut, with(breathing, {{tilt, 0}})}, {30, 60, InAndOut, at_rest}}, Puppet::Loop},
    // She takes off at 20, and the rest waits until she is down again.
    {{{0, 15, InAndOut, crouching},
      {16, 20, InAndOut, flying},
      {21, 24, Easing::Linear, crouching},
      {54, 84, InAndOut, at_rest}},
     Puppet::ReturnLate},
    {{{0, 30, InAndOut, at_rest},
      {30, 50, InAndOut, {{body, 10}, {LUarm, -30}}},
      {51, 60, InAndOut, casting},
      {61, 80, InAndOut, with(at_rest, {{RLleg, 10}})}},
     Puppet::ReturnLate},
    // Whatever she winds up for begins from before that: it snaps.
    {{{0, 55, InAndOut, casting},
      {56, 60, InAndOut, winding_up, true, false},
      {61, 65, InAndOut, {{head, 0}, {body, 0}, {LUarm, -90}}},
      {95, 125, InAndOut, at_rest}},
     Puppet::ReturnLate},
    {{{1, 5, InAndOut, winding_up, true, false},
      {6, 10, InAndOut, {{head, 0}, {body, 30}, {LUarm, -60}}},
      {40, 70, InAndOut, at_rest}},
     Puppet::ReturnLate},
    {{{0, 10, Easing::In, with(pose({-7, 0, 0, 0, 0.75, 1}, {-135, -180}, {-20, 30, 0, 0}), {{tilt, 90}})}},
     Puppet::Clamp},
};

}  // namespace zuraz_moves
