/*
 * Tells whether an instance's kind is in a list of names, which the first call parses into a table
 * of flags by kind index; names that kind_find() doesn't know are dropped.
 */
#include "kind_set.h"

#include <sstream>

bool KindSet::holds(const Instance& instance) const {
  if (kinds_.empty()) {
    kinds_.resize(all_kinds().size());
    std::istringstream names(names_);
    for (std::string name; names >> name;)
      if (const Kind* kind = kind_find(name)) kinds_[static_cast<size_t>(kind->index)] = true;
  }
  return kinds_[static_cast<size_t>(instance.kind().index)];
}
