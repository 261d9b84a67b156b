#pragma once
#include "combat/puppet.h"

// How the hill moves. His blows fall, and his mouth opens, at set frames: giant.cpp.
namespace giant {
enum Action { Stand, SmashOuter, SmashInner, Vomit, Huddle, Crawl };
extern const std::vector<Puppet::Action> actions;
}  // namespace giant
