/*
 * Tells whether an object of either veil kind exists now.
 */
#include "blindness.h"

#include "level/kinds.h"
#include "runtime/world.h"

bool is_blinded() { return world().exists(kind::Blindness) || world().exists(kind::DarkVeil); }
