#pragma once
#include <functional>
#include <vector>

#include "core/kind_names.h"
#include "runtime/instance.h"

// Kinds by their names, for rules that single out some of other folders. The children of one aren't among them.
void each_kind_of(KindNames names, const std::function<void(const Kind&)>& visit);

class KindSet {
 public:
  KindSet() = default;
  explicit KindSet(KindNames names) : names_(names) {}
  bool holds(const Instance& instance) const;
  explicit operator bool() const { return static_cast<bool>(names_); }  // it names any

 private:
  KindNames names_;
  mutable std::vector<bool> kinds_;  // by index; found when first asked
};
