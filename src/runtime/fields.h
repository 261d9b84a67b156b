#pragma once
#include <algorithm>
#include <array>
#include <concepts>
#include <cstdint>
#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <variant>
#include <vector>

#include "asset.h"
#include "colour.h"

// Every class lists its state once, with FIELDS. Saved levels, the stage driver and the debug overlay read that list,
// so a field can't be forgotten in one of them.

struct InstanceId {
  int number = 0;  // 0: none
  bool operator==(const InstanceId&) const = default;
};

struct Value;
using Values = std::vector<Value>;
struct Value : std::variant<std::monostate, double, int64_t, std::string, InstanceId, Values> {
  using variant::variant;
  bool is_number() const { return index() == 1 || index() == 2; }
  double number() const;  // 0 for what is no number
};
std::string to_text(const Value& value);  // for people: the stage, the debug overlay

class Instance;
template <typename T>
class Ref;

// How a type turns into a Value and back. `from_value` gives false, and changes nothing, when the value doesn't fit.
// Numbers also take a text that is one: saved levels leave it to the field whether "12" is a number.
bool read_number(const std::string& text, double& number);
bool read_number(const std::string& text, int64_t& number);
template <typename T>
  requires std::is_arithmetic_v<T> || std::is_enum_v<T>
Value to_value(const T& field) {
  if constexpr (std::floating_point<T>) return double(field);
  else return static_cast<int64_t>(field);
}
template <typename T>
  requires std::is_arithmetic_v<T> || std::is_enum_v<T>
bool from_value(const Value& value, T& field) {
  if (const auto* text = std::get_if<std::string>(&value)) {
    std::conditional_t<std::floating_point<T>, double, int64_t> number{};
    return read_number(*text, number) && from_value(Value(number), field);
  }
  if (!value.is_number()) return false;
  if constexpr (std::floating_point<T>) field = value.number();
  else if constexpr (std::is_same_v<T, bool>) field = value.number() != 0;
  else if (const auto* whole = std::get_if<int64_t>(&value)) field = static_cast<T>(*whole);
  else field = static_cast<T>(static_cast<int64_t>(value.number()));
  return true;
}

inline Value to_value(const std::string& field) { return field; }
bool from_value(const Value& value, std::string& field);
inline Value to_value(const Colour& field) { return field.number(); }
bool from_value(const Value& value, Colour& field);
Value to_value(const Sprite& field);  // assets are told by name: their numbers change when one is added
bool from_value(const Value& value, Sprite& field);
Value to_value(const Sound& field);
bool from_value(const Value& value, Sound& field);
Value to_value(const RoomId& field);
bool from_value(const Value& value, RoomId& field);

template <typename T>
Value to_value(const Ref<T>& field) {
  return field.id();
}
template <typename T>
bool from_value(const Value& value, Ref<T>& field) {
  const auto* id = std::get_if<InstanceId>(&value);
  if (id) field = Ref<T>(*id);
  return id != nullptr;
}

struct Kind;
Value to_value(const Kind* const& field);
bool from_value(const Value& value, const Kind*& field);

// Small structs (a component, a row of a list field) list theirs with PARTS and are stored as lists in that order.
template <typename T>
concept HasParts = requires(T& part) { part.parts(); };
#define PARTS(...) auto parts() { return std::tie(__VA_ARGS__); }

// Lists hold structs and structs hold lists, so each must know of the other.
template <HasParts T>
Value to_value(const T& field);
template <HasParts T>
bool from_value(const Value& value, T& field);
template <typename T, size_t N>
Value to_value(const std::array<T, N>& field);
template <typename T, size_t N>
bool from_value(const Value& value, std::array<T, N>& field);
template <typename T>
Value to_value(const std::vector<T>& field);
template <typename T>
bool from_value(const Value& value, std::vector<T>& field);

template <typename List>
Value list_to_value(const List& field) {
  Values values;
  for (const auto& element : field) values.push_back(to_value(element));
  return values;
}
template <typename T, size_t N>
Value to_value(const std::array<T, N>& field) {
  return list_to_value(field);
}
template <typename T>
Value to_value(const std::vector<T>& field) {
  return list_to_value(field);
}

template <typename T, size_t N>
bool from_value(const Value& value, std::array<T, N>& field) {
  const auto* list = std::get_if<Values>(&value);
  if (!list || list->size() != N) return false;
  std::array<T, N> result = field;
  for (size_t i = 0; i < N; ++i)
    if (!from_value((*list)[i], result[i])) return false;
  field = result;
  return true;
}
template <typename T>
bool from_value(const Value& value, std::vector<T>& field) {
  const auto* list = std::get_if<Values>(&value);
  if (!list) return false;
  std::vector<T> result(list->size());
  for (size_t i = 0; i < result.size(); ++i) {
    T element{};
    if (!from_value((*list)[i], element)) return false;
    result[i] = element;
  }
  field = std::move(result);
  return true;
}

template <HasParts T>
Value to_value(const T& field) {
  return std::apply([](const auto&... part) -> Value { return Values{to_value(part)...}; },
                    const_cast<T&>(field).parts());
}
template <HasParts T>
bool from_value(const Value& value, T& field) {
  const auto* list = std::get_if<Values>(&value);
  T result = field;
  auto parts = result.parts();
  if (!list || list->size() != std::tuple_size_v<decltype(parts)>) return false;
  size_t i = 0;
  if (!std::apply([&](auto&... part) { return (from_value((*list)[i++], part) && ...); }, parts)) return false;
  field = result;
  return true;
}

// One field of one object, by name.
class Field {
 public:
  template <typename T>
  Field(std::string_view name, T& field)
      : name(name),
        data_(&field),
        get_([](const void* p) { return to_value(*static_cast<const T*>(p)); }),
        set_([](void* p, const Value& value) { return from_value(value, *static_cast<T*>(p)); }) {}

  Value get() const { return get_(data_); }
  bool set(const Value& value) const { return set_(data_, value); }
  std::string_view name;

 private:
  void* data_;
  Value (*get_)(const void*);
  bool (*set_)(void*, const Value&);
};

using FieldCallback = std::function<void(const Field&)>;

// `names` is the text of the list in FIELDS: "throw_timer, hand_angle".
void visit_named(const FieldCallback& visit, std::string_view names, std::span<Field> fields);
template <typename... T>
void visit_fields(const FieldCallback& visit, std::string_view names, T&... fields) {
  std::array<Field, sizeof...(T)> list{Field({}, fields)...};
  visit_named(visit, names, list);
}

// The state of a class, after its parent's. Every field whose value lasts from one frame to the next belongs here.
#define FIELDS(Parent, ...)                              \
  void each_field(const FieldCallback& visit) override { \
    Parent::each_field(visit);                           \
    VISIT_FIELDS(visit, __VA_ARGS__);                    \
  }
#define VISIT_FIELDS(visit, ...) visit_fields(visit, #__VA_ARGS__ __VA_OPT__(, ) __VA_ARGS__)

// Globals: `namespace global { inline double Difficulty = 1; }` in a header, `GLOBALS(Difficulty)` once in a source
// file (in namespace global).
void add_globals(void (*each)(const FieldCallback&));
void each_global(const FieldCallback& visit);
#define GLOBALS(...)                                                                   \
  namespace {                                                                          \
  const bool globals_added = (add_globals([](const FieldCallback& visit) {             \
                                visit_fields(visit, #__VA_ARGS__, __VA_ARGS__);        \
                              }), true);                                               \
  }
