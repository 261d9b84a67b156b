#pragma once
#include <optional>

// Cards that single levels, or what stands on the field, allow and forbid. Nothing: the level decides once for all.
std::optional<bool> special_card_allowed(double card);

void act(double card);  // what an action card does
