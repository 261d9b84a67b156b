/*
 * Reports blindness while at least one object of either kind exists.
 */
#include "blindness.h"

#include "kinds.h"
#include "runtime/world.h"

bool is_blinded() { return world().exists(kind::Blindness) || world().exists(kind::Blindness2); }
