#pragma once
#include <vector>

class Instance;

// Calls `touch` for each overlapping pair in which one asks for the other's kind, in both directions where both ask.
void run_collisions(const std::vector<Instance*>& instances);
