#pragma once
#include "combat/kinds.h"

// Bosses come by name, from the tables of waves/ and from talks. Here stands what they make themselves.
