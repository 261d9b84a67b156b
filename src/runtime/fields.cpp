/*
 * Turns values into text and back into typed fields, and walks the lists of fields that classes
 * and globals give. Fields that name something, such as assets, rooms and kinds, share one lookup
 * by name; colours and alarms go through the number conversion and so take a text like "12" as
 * well. A refused value leaves its field as it was. Each GLOBALS list registers one function while
 * the program starts, and each_global later runs them in the order of registration.
 */
#include "fields.h"

#include <charconv>
#include <cmath>

#include "instance.h"

double Value::number() const {
  if (const auto* real = std::get_if<double>(this)) return *real;
  if (const auto* whole = std::get_if<int64_t>(this)) return static_cast<double>(*whole);
  return 0;
}

template <typename T>
static bool read_whole_text(const std::string& text, T& number) {
  // Both tests are needed: "12x" parses without error but stops before the x.
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size();
}
// from_chars also reads "inf" and "nan", which are turned away here.
bool read_number(const std::string& text, double& number) {
  return read_whole_text(text, number) && std::isfinite(number);
}
bool read_number(const std::string& text, int64_t& number) { return read_whole_text(text, number); }

namespace {

// The shortest text that reads back as the same number.
std::string number_text(double number) {
  char text[32];
  return {text, std::to_chars(text, text + sizeof text, number).ptr};
}

template <typename T, typename Find>
bool set_by_name(const Value& value, T& field, Find find) {
  const auto* name = std::get_if<std::string>(&value);
  if (!name) return false;
  const T found = find(*name);
  // A falsy result means that the name is unknown, except for "none", where it is the very value
  // to store. A misspelt name thus fails instead of clearing the field.
  if (!found && *name != "none") return false;
  field = found;
  return true;
}

}  // namespace

std::string to_text(const Value& value) {
  struct Text {
    std::string operator()(std::monostate) const { return "none"; }
    std::string operator()(double number) const { return number_text(number); }
    std::string operator()(int64_t number) const { return std::to_string(number); }
    std::string operator()(const std::string& text) const { return '"' + text + '"'; }
    std::string operator()(InstanceId id) const {
      // The id may outlive its instance, and then reads as none.
      const Instance* instance = find_instance(id);
      return instance ? instance->kind().name + ("#" + std::to_string(id.number)) : "none";
    }
    std::string operator()(const Values& list) const {
      std::string text = "[";
      for (const Value& element : list) text += (text.size() > 1 ? ", " : "") + to_text(element);
      return text + "]";
    }
  };
  return std::visit(Text{}, static_cast<const Value::variant&>(value));
}

bool from_value(const Value& value, std::string& field) {
  const auto* text = std::get_if<std::string>(&value);
  if (text) field = *text;
  return text != nullptr;
}

bool from_value(const Value& value, Colour& field) {
  int64_t number = 0;
  if (!from_value(value, number)) return false;
  field = Colour::from_number(number);
  return true;
}

Value to_value(const Sprite& field) { return std::string(field == empty_shape ? "empty" : sprite_info(field).name); }
bool from_value(const Value& value, Sprite& field) {
  const auto* name = std::get_if<std::string>(&value);
  // empty_shape is told as "empty", so that word is caught before the sprites are searched.
  if (!name || *name != "empty") return set_by_name(value, field, sprite_find);
  field = empty_shape;
  return true;
}
Value to_value(const Sound& field) { return std::string(sound_name(field)); }
bool from_value(const Value& value, Sound& field) { return set_by_name(value, field, sound_find); }
Value to_value(const RoomId& field) { return std::string(room_name(field)); }
bool from_value(const Value& value, RoomId& field) { return set_by_name(value, field, room_find); }
Value to_value(const Kind* const& field) { return std::string(field ? field->name : "none"); }
bool from_value(const Value& value, const Kind*& field) { return set_by_name(value, field, kind_find); }

bool from_value(const Value& value, Alarm& alarm) {
  double frames = 0;
  if (!from_value(value, frames)) return false;
  alarm = frames;
  return true;
}

namespace {
std::vector<void (*)(const FieldCallback&)>& global_lists() {
  // Made at the first call, since GLOBALS in other source files adds to it before main, in no
  // fixed order among files.
  static std::vector<void (*)(const FieldCallback&)> lists;
  return lists;
}
}  // namespace

void add_globals(void (*each)(const FieldCallback&)) { global_lists().push_back(each); }
void each_global(const FieldCallback& visit) {
  for (auto each : global_lists()) each(visit);
}

void visit_named(const FieldCallback& visit, std::string_view names, std::span<Field> fields) {
  const auto is_space = [](char c) { return c == ' ' || c == '\n'; };
  for (Field& field : fields) {
    // From "throw_timer, hand_angle" the first cut takes 11 characters and leaves " hand_angle",
    // whose space is trimmed below.
    const size_t end = std::min(names.find(','), names.size());
    std::string_view name = names.substr(0, end);
    // The last name has no comma, so end + 1 would pass the end of names, which remove_prefix
    // doesn't allow.
    names.remove_prefix(std::min(end + 1, names.size()));
    while (!name.empty() && is_space(name.front())) name.remove_prefix(1);
    while (!name.empty() && is_space(name.back())) name.remove_suffix(1);
    field.name = name;
    visit(field);
  }
}
