#pragma once
#include <string_view>

#include "core/field_names.h"
#include "core/kind_names.h"
#include "runtime/world.h"

// The folders above this one have objects that a level makes or looks for. It knows them by name, as room files do.
// A kind that the game doesn't have yet stands for nothing: none is made, none is found.
class NamedKind {
 public:
  consteval NamedKind(const char* name) : name_(KindName(name).text()) {}
  constexpr NamedKind(KindName name) : name_(name.text()) {}
  constexpr NamedKind(const Kind& kind) : name_(kind.name) {}  // so that both can stand in one list

  const Kind* find() const {
    if (!sought_) kind_ = kind_find(name_);
    sought_ = true;
    return kind_;
  }
  Instance* create(double x, double y, double depth = 0) const {
    const Kind* kind = find();
    return kind ? &world().create(*kind, x, y, depth) : nullptr;
  }
  Instance* first() const {
    const Kind* kind = find();
    return kind ? world().first(*kind) : nullptr;
  }
  bool exists() const { return first() != nullptr; }
  int count() const {
    const Kind* kind = find();
    return kind ? world().count(*kind) : 0;
  }
  template <typename Visit>
  void each(Visit&& visit) const {
    if (const Kind* kind = find()) world().each(*kind, visit);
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
  mutable bool sought_ = false;
};
