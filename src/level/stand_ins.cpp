#include "runtime/instance.h"

// What others are making at the moment: each line goes when theirs comes.

namespace {
struct Nothing : Instance {};
const Kind mine{"Mine", nullptr, make<Nothing>, {.visible = false}};
}  // namespace
