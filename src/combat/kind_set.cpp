/*
 * Turns names separated by blanks into kinds, and a set of them into flags by index.
 */
#include "kind_set.h"

#include <sstream>

void each_kind_of(KindNames names, const std::function<void(const Kind&)>& visit) {
  std::istringstream words(names.text());
  for (std::string name; words >> name;) visit(kind_called(name));
}

bool KindSet::holds(const Instance& instance) const {
  // Empty means that the names haven't been looked up yet.
  if (kinds_.empty()) {
    kinds_.resize(all_kinds().size());
    each_kind_of(names_, [this](const Kind& kind) { kinds_[static_cast<size_t>(kind.index)] = true; });
  }
  return kinds_[static_cast<size_t>(instance.kind().index)];
}
