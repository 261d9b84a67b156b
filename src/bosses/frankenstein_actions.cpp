#include "frankenstein_actions.h"

namespace frankenstein {

using enum Joint;
using Targets = std::vector<Puppet::Target>;

struct Pair {
  double right, left;
};
// Arms point ahead at 0 and hang at 90; legs stand straight at 0.
struct Shape {
  double tilt = 0, head = 0, body = 0;
  Pair upper_arms{90, 90}, lower_arms{0, 0}, upper_legs{0, 0}, lower_legs{0, 0};
  double hips = upright;
};
static Targets all(const Shape& to, int trunk_easing = -1) {
  return {{tilt, to.tilt},
          {head, to.head},
          {body, to.body, trunk_easing},
          {RUarm, to.upper_arms.right},
          {LUarm, to.upper_arms.left},
          {RLarm, to.lower_arms.right},
          {LLarm, to.lower_arms.left},
          {RUleg, to.upper_legs.right},
          {LUleg, to.upper_legs.left},
          {RLleg, to.lower_legs.right},
          {LLleg, to.lower_legs.left},
          {leg_height, to.hips, trunk_easing}};
}

static constexpr auto In = Easing::In, Out = Easing::Out, InAndOut = Easing::InAndOut, Linear = Easing::Linear;

static constexpr Shape standing{},
    leans_back{.tilt = -11.25, .head = 4.5, .upper_arms{109.25, 109.25}, .lower_arms{-10, -10}},
    crouching{.head = 22.5,
              .body = 45,
              .upper_arms{45, 45},
              .lower_arms{-22.5, -22.5},
              .upper_legs{-60, 0},
              .lower_legs{60, 90},
              .hips = 70},
    on_his_knees{.lower_legs{90, 90}, .hips = 55};

const Targets crouch = all(crouching);

const std::vector<Puppet::Action> actions{
    // Stand: he sways like a mast
    {{{0, 30, Out, all({.tilt = 11.25, .head = -4.5, .upper_arms{70.75, 70.75}, .lower_arms{-10, -10}})},
      {30, 60, In, all(leans_back)}},
     Puppet::Loop},
    // Awake: a roar with his arms thrown up
    {{{0, 15, InAndOut, all({.head = -45, .body = -45, .upper_arms{-75, -75}, .lower_arms{-22.5, -22.5}})},
      {15, 30, InAndOut, all(standing)}},
     Puppet::Return},
    // Charge: both arms point ahead, and stay there while it lasts
    {{{0, 7, In, all({.upper_arms{0, 0}})}}, Puppet::Return, 37},
    // Jump: down, up with one fist raised, and into his knees
    {{{0, 15, InAndOut,
       all({.head = 22.5, .body = 45, .upper_arms{135, 120}, .upper_legs{-60, -40}, .lower_legs{90, 75}, .hips = 70})},
      {15, 30, InAndOut,
       all({.head = -22.5,
            .body = -45,
            .upper_arms{-75, 45},
            .lower_arms{-22.5, 0},
            .upper_legs{-45, -22.5},
            .lower_legs{90, 0}})},
      {31, 34, Linear,
       all({.head = -30, .body = 75, .upper_arms{15, 0}, .upper_legs{-60, -40}, .lower_legs{90, 75}, .hips = 70})},
      {54, 84, In, all(standing)}},
     Puppet::ReturnLate},
    // Launch: his right arm is the tube
    {{{0, 7, In, all({.tilt = -11.25, .head = -22.5, .upper_arms{-78.75, 90}})},
      {22, 30, InAndOut, all({.tilt = -30, .head = 4.5, .upper_arms{109.25, 109.25}, .lower_arms{-10, -10}})}},
     Puppet::Return},
    // ShortOut: he reels, slumps and twitches
    {{{0, 7, Out, all({.tilt = -11.25, .head = -22.5, .upper_arms{109.25, 109.25}, .lower_arms{-10, -10}})},
      {7, 17, In, all(crouching)},
      {17, 20, In,
       all({.head = 25,
            .body = 43,
            .upper_arms{48, 42},
            .lower_arms{-20, -25},
            .upper_legs{-58, 2},
            .lower_legs{58, 88},
            .hips = 72})},
      {20, 23, In, all(crouching)}}},
    // Death: he stands and sparks, then breaks down
    {{{0, 30, Out, all(standing)},
      {90, 100, In, all(on_his_knees)},
      {100, 115, In, all({.body = 10, .upper_arms{80, 80}, .lower_legs{85, 85}, .hips = 58}, static_cast<int>(Out))},
      {115, 130, In, all(on_his_knees)}}},
};

}  // namespace frankenstein
