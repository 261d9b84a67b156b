#include "blindness.h"

#include "named_kind.h"

bool is_blinded() { return NamedKind("Blindness").exists() || NamedKind("Blindness2").exists(); }
