#pragma once
#include "combat/puppet.h"

// How the electric giant moves. What happens at which frame stands in frankenstein.cpp.
namespace frankenstein {
enum Action { Stand, Awake, Charge, Jump, Launch, ShortOut, Death };
extern const std::vector<Puppet::Action> actions;
extern const std::vector<Puppet::Target> crouch;  // in which he rises
inline constexpr double upright = 91;             // hips above the ground
}  // namespace frankenstein
