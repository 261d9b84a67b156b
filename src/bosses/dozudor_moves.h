/*
 * Holds the poses of a boss as timed targets for his joints, one row for each move. dozudor.cpp
 * starts a move with `puppet.play` and hands the whole table to `puppet.run` in its step. Changing
 * back into a human leads on into Stand by itself, while the change into a wolf stops in its last
 * pose.
 */
#pragma once
#include "combat/puppet.h"

namespace dozudor_moves {

// Names the rows of `moves`, so both must keep one order. `lie_down` also tests `puppet.action <
// FaintRight`: what comes before that is broken off by his death, what follows is not.
enum Move { Stand, TransformOut, TransformIn, FaintRight, FaintLeft, WakeRight, WakeLeft };

using enum Joint;
// `pose` sinks him by what `leg_height` lacks of this. As a full wolf he has 44 - 3 * 6 = 26, and
// is drawn 18 lower.
constexpr double standing = 44;  // hips above the feet

// clang-format off
inline const Puppet::Action moves[] = {
    // Breathes
    {{{0, 30, Easing::InAndOut,
       {{tilt, 0}, {skirt_xscale, 0.95}, {skirt_yscale, 1.05}, {RUarm, -5}, {LUarm, 5}, {RLarm, -15}, {LLarm, -15},
        {leg_height, standing + 2}}},
      {30, 60, Easing::InAndOut,
       {{skirt_xscale, 1}, {skirt_yscale, 1}, {RUarm, -15}, {LUarm, 15}, {RLarm, -15}, {LLarm, -15},
        {leg_height, standing}}}},
     Puppet::Loop},
    {{{0, 6, Easing::Linear,
       {{tilt, 0}, {head, 0}, {body, 0}, {skirt, 0}, {skirt_xscale, 1}, {skirt_yscale, 1}, {RUarm, -15}, {LUarm, 25},
        {RLarm, -15}, {LLarm, -25}, {leg_height, standing}}}},
     Puppet::Chain, 0, Stand},
    {{{0, 6, Easing::Linear, {{RUarm, -105}, {LUarm, 105}, {RLarm, 0}, {LLarm, 0}, {leg_height, standing}}}},
     Puppet::Stop},
    // The arms are the last to come down.
    {{{0, 10, Easing::In,
       {{tilt, -90}, {head, 0}, {body, 0}, {skirt, 0}, {skirt_xscale, 0.5}, {skirt_yscale, 1}, {RLarm, 0}, {LLarm, 0},
        {leg_height, standing}}, false},
      {0, 20, Easing::In, {{RUarm, 0}, {LUarm, 0}}, false}},
     Puppet::Clamp},
    {{{0, 10, Easing::In,
       {{tilt, 90}, {head, 0}, {body, 0}, {skirt, 0}, {skirt_xscale, 0.5}, {skirt_yscale, 1}, {RLarm, 0}, {LLarm, 0},
        {leg_height, standing}}, false},
      {0, 20, Easing::In, {{RUarm, 0}, {LUarm, -45}}, false}},
     Puppet::Clamp},
    // Comes to, and sits up on the floor
    {{{30, 60, Easing::InAndOut,
       {{tilt, -90}, {head, 10}, {body, 0}, {RUarm, 0}, {LUarm, 0}, {RLarm, 0}, {LLarm, 0}}},
      {61, 90, Easing::In, {{body, 50}, {skirt, -50}, {RUarm, 40}, {LUarm, 40}, {RLarm, -90}, {LLarm, -90}}},
      {91, 105, Easing::Out, {{body, 45}, {skirt, -45}, {RUarm, 45}, {LUarm, 45}}}}},
    {{{30, 60, Easing::InAndOut, {{tilt, 90}, {head, -10}}},
      {61, 90, Easing::In, {{body, -50}, {skirt, 50}, {RUarm, -90}, {LUarm, -45}, {RLarm, -35}}},
      {91, 105, Easing::Out, {{body, -45}, {skirt, 45}, {RUarm, -85}, {LUarm, -55}}}}},
};
// clang-format on

}  // namespace dozudor_moves
