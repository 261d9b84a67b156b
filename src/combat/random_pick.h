#pragma once
#include "combat/machine.h"
#include "runtime/random.h"
#include "runtime/world.h"

// Somebody of a kind on whom a spell makes sense, or nullptr. It looks only as often as there are any of the kind, at
// the same one twice if chance wants it: with few that qualify, a spell can come to nothing.
template <typename T, typename Test>
T* random_pick(const Kind& kind, Test&& qualifies) {
  const int all = world().count(kind);
  for (int look = 0; look < all; ++look) {
    T& seen = static_cast<T&>(*world().nth(kind, random_whole(0, all - 1)));
    if (qualifies(seen)) return &seen;
  }
  return nullptr;
}

// A machine that somebody of this side can strike with a spell.
inline Machine* machine_to_strike(int party) {
  return random_pick<Machine>(kind::Machine,
                              [party](const Machine& machine) { return !machine.spectral && machine.party != party; });
}
