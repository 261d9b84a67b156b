/*
 * Holds the giant's movements as a table of timed poses for a Puppet. bent() turns a few angles
 * into a whole pose, blow() strings a wind-up, a strike and the way back into one action, and
 * `actions` gathers the results at start-up. The table is read by position, so its entries and the
 * Action enum have to change together.
 */
#include "giant_actions.h"

namespace giant {

using enum Joint;
using Targets = std::vector<Puppet::Target>;

struct Arm {
  double upper, lower;
};
// From the hips up. The outer arm is the one on the player's side.
static Targets bent(double waist_to, double chest_to, double neck_to, double head_to, double jaws_to, Arm outer,
                    Arm inner) {
  return {{butt, 0},
          {waist, waist_to},
          {chest, chest_to},
          {neck, neck_to},
          {head, head_to},
          {jaws, jaws_to},
          {outer_upper_arm, outer.upper},
          {outer_lower_arm, outer.lower},
          {inner_upper_arm, inner.upper},
          {inner_lower_arm, inner.lower}};
}

static constexpr auto In = Easing::In, InAndOut = Easing::InAndOut;
// Has to stand above `actions`, whose initialiser reads it. It leaves out the yscale joints, so
// Crawl brings those back to 1 itself.
static const Targets at_rest = bent(0, 0, 0, 0, 0, {0, 0}, {0, 0});

// The wind-up takes 30 frames and the strike 5. No stretch covers frames 35 to 45, then the ten
// joints of at_rest go back to 0 by frame 60.
static Puppet::Action blow(const Targets& wind_up, const Targets& strike, Puppet::End end, int next = Puppet::idle) {
  return {{{0, 30, InAndOut, wind_up}, {30, 35, In, strike}, {45, 60, InAndOut, at_rest}}, end, 0, next};
}

// In the order of `Action`
const std::vector<Puppet::Action> actions{
    {{{0, 30, InAndOut, bent(2, 2, 0, 0, -10, {-4, 0}, {-4, 0})}, {30, 60, InAndOut, at_rest}}, Puppet::Loop},
    blow(bent(-15, 1, 0, -15, 0, {-140, 30}, {-5, 40}), bent(-2, 3, 0, 28, -17, {-38, 54}, {-3, 2}), Puppet::Chain,
         SmashInner),
    blow(bent(-15, 2, 0, -10, 0, {5, 17}, {-167, 40}), bent(-2, 3, 0, 17, -17, {-3, 3}, {-43, 60}), Puppet::ReturnLate),
    {{{0, 30, InAndOut, bent(-20, 20, 6, 25, -20, {0, 0}, {0, 0})},
      {35, 50, InAndOut, bent(-20, 10, -10, -20, 20, {5, 7}, {4, 12})},
      {50, 80, InAndOut, at_rest}},
     Puppet::Return},
    {{{0, 20, InAndOut, bent(0, 15, 45, 15, -15, {-35, 20}, {-35, 15})}}},
    {{{0, 10, InAndOut, {{outer_upper_arm_yscale, 0.5}}, false},
      {11, 20, InAndOut, {{outer_upper_arm_yscale, 1}}, false},
      {21, 30, InAndOut, {{inner_upper_arm_yscale, 0.5}}, false},
      {31, 40, InAndOut, {{inner_upper_arm_yscale, 1}}, false},
      {0, 20, InAndOut, bent(2, 2, 0, 4, -6, {-35, 30}, {40, -35})},
      {21, 40, InAndOut, bent(-2, 2, 0, -4, 0, {35, -30}, {-30, 25})}},
     Puppet::Loop}};

}  // namespace giant
