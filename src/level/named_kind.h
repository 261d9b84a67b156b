#pragma once
#include <string_view>

#include "core/field_names.h"
#include "core/kind_names.h"
#include "runtime/world.h"

// The folders above this one have objects that a level makes or looks for. It knows them by name, as room files do.
class NamedKind {
 public:
  consteval NamedKind(const char* name) : name_(KindName(name).text()) {}
  constexpr NamedKind(KindName name) : name_(name.text()) {}
  constexpr NamedKind(const Kind& kind) : name_(kind.name) {}  // so that both can stand in one list

  const Kind& kind() const {
    if (!kind_) kind_ = &kind_called(name_);
    return *kind_;
  }
  Instance& create(double x, double y, double depth = 0) const { return world().create(kind(), x, y, depth); }
  Instance* first() const { return world().first(kind()); }
  bool exists() const { return world().exists(kind()); }
  int count() const { return world().count(kind()); }
  template <typename Visit>
  void each(Visit&& visit) const {
    world().each(kind(), visit);
  }
  void remove_all() const {
    each([](Instance& instance) { instance.remove(); });
  }
  void set(FieldName field, const Value& value) const {  // on all of them
    each([&](Instance& instance) { set_field(instance, field, value); });
  }

 private:
  const char* name_;
  mutable const Kind* kind_ = nullptr;  // kinds never change, so each is sought once
};
