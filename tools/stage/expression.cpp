/*
 * Reads an expression and works it out in the same pass, without building a tree. The levels of
 * Parser call one another from `or` down to single values, and they share rest_, the unread end of
 * the text, which shrinks as signs and words are taken. Names lead from there into the running
 * world, its globals or the context of the script. Setting a field goes another way: the target is
 * cut at its last dot, and the parser serves just for the index and for finding one instance.
 * Failures are thrown as sentences that quote the text at fault.
 */
#include "expression.h"

#include <charconv>
#include <cmath>
#include <optional>
#include <stdexcept>

#include "runtime/input.h"
#include "runtime/world.h"

namespace {

[[noreturn]] void fail(const std::string& reason) { throw std::runtime_error(reason); }

// Comparisons and logic give the whole number 1 or 0, so their results can be compared again or
// given to holds().
Value truth(bool value) { return int64_t(value); }

// Reads one field, or lists all names when there is none such.
Value read_field(const Instance& instance, const std::string& name) {
  std::optional<Value> found;
  auto look = [&](const Field& field) {
    if (!found && field.name == name) found = field.get();
  };
  auto& readable = const_cast<Instance&>(instance);
  // The fields of the kind come before the built-in ones and look() keeps the first match, so a
  // kind's own field hides a built-in one of the same name. assign() keeps the same order.
  readable.each_field(look);
  readable.each_builtin(look);
  if (!found) fail(std::string(instance.kind().name) + " has no field " + name);
  return *found;
}

Value read_global(const std::string& name) {
  std::optional<Value> found;
  each_global([&](const Field& field) {
    if (field.name == name) found = field.get();
  });
  if (!found) fail("there is no global." + name);
  return *found;
}

// A recursive descent: each function reads one level of binding, the loosest first.
class Parser {
 public:
  Parser(std::string_view text, const Context& context) : whole_(text), rest_(text), context_(context) {}

  Value all() {
    const Value value = either();
    skip_space();
    // Whatever the levels couldn't use is still in rest_: "1 2" gives 1 and then fails at "2"
    // instead of dropping it.
    if (!rest_.empty()) fail("can't read '" + std::string(rest_) + "' in '" + std::string(whole_) + "'");
    return value;
  }

  Instance& instance() {
    const std::string name = word();
    // Names given by `let` aren't looked up here: apart from `it`, the word must be a kind.
    Instance* found = name == "it" ? world().find(context_.it) : nth(name);
    if (!found) fail("there is no " + std::string(whole_));
    return *found;
  }

 private:
  Value either() {
    Value left = both();
    while (take_word("or")) {
      // The right side must be read to get past it, and reading is evaluating. So an error there
      // is thrown even when the left side has already decided the result; the same holds for
      // `and`.
      const Value right = both();
      left = truth(holds(left) || holds(right));
    }
    return left;
  }
  Value both() {
    Value left = comparison();
    while (take_word("and")) {
      const Value right = comparison();
      left = truth(holds(left) && holds(right));
    }
    return left;
  }
  Value comparison() {
    // `not` takes in a whole comparison but stops before `and`: "not 1 == 2" is not (1 == 2),
    // which gives 1.
    if (take_word("not")) return truth(!holds(comparison()));
    const Value left = sum();
    // The signs of two characters must be tried first, or "<=" would be taken as "<" and leave a
    // "=" that nothing can read. One comparison is the limit: in "1 < 2 < 3" the second "<" stays
    // unread and all() fails.
    for (const std::string_view sign : {"==", "!=", "<=", ">=", "<", ">"})
      if (take(sign)) return truth(compare(left, sign, sum()));
    return left;
  }
  static bool compare(const Value& a, std::string_view sign, const Value& b) {
    if (a.is_number() && b.is_number()) {
      const double x = a.number(), y = b.number();
      return sign == "=="   ? x == y
             : sign == "!=" ? x != y
             : sign == "<=" ? x <= y
             : sign == ">=" ? x >= y
             : sign == "<"  ? x < y
                            : x > y;
    }
    if (sign != "==" && sign != "!=") fail("only numbers can be larger or smaller");
    // As variants, two values are equal when they hold the same type and the same content, so a
    // text and a number are simply unequal and no error.
    const bool same = static_cast<const Value::variant&>(a) == static_cast<const Value::variant&>(b);
    // For "!=" the right side is false, which turns the answer round: two equal texts give true ==
    // false, so false.
    return same == (sign == "==");
  }
  Value sum() {
    Value left = product();
    // The loop groups from the left: 10 - 4 - 3 is 6 - 3, so 3. A recursion on the right side
    // would give 9.
    for (;;) {
      if (take("+")) left = left.number() + product().number();
      else if (take("-")) left = left.number() - product().number();
      else return left;
    }
  }
  Value product() {
    Value left = single();
    for (;;) {
      if (take("*")) left = left.number() * single().number();
      else if (take("/")) left = left.number() / single().number();
      else return left;
    }
  }

  Value single() {
    skip_space();
    if (take("(")) {
      const Value value = either();
      expect(")");
      return value;
    }
    // The minus belongs to the next single value, before any * or /. from_chars below therefore
    // never meets a sign.
    if (take("-")) return -single().number();
    if (take("\"")) {
      // A text runs to the next quote, since there is no way to escape one. Spaces inside it are
      // kept, as skip_space() has run before the opening quote was taken.
      const size_t end = rest_.find('"');
      if (end == rest_.npos) fail("a text without its closing quote");
      const std::string text(rest_.substr(0, end));
      rest_.remove_prefix(end + 1);
      return text;
    }
    if (!rest_.empty() && (std::isdigit(static_cast<unsigned char>(rest_[0])) || rest_[0] == '.')) {
      double number = 0;
      const auto [end, error] = std::from_chars(rest_.data(), rest_.data() + rest_.size(), number);
      if (error != std::errc()) fail("can't read a number at '" + std::string(rest_) + "'");
      rest_.remove_prefix(static_cast<size_t>(end - rest_.data()));
      return number;
    }
    return indexed(named());
  }

  static std::string shape_of_pointer() {
    switch (input::pointer()) {
      case Pointer::Arrow: return "arrow";
      case Pointer::Drag: return "drag";
      case Pointer::Hand: return "hand";
      case Pointer::Text: return "text";
      case Pointer::None: return "none";
    }
    return "";
  }

  Value named() {
    // The order of the tests decides who owns a name: the fixed words come first, then those given
    // by `let`, then `it` and the kinds. A `let` name like "frame" is thus never reached, while
    // one like a kind hides that kind.
    const std::string name = word();
    if (name == "frame") return context_.frame;
    if (name == "room") return std::string(room_name(world().room()));
    if (name == "pointer") return shape_of_pointer();
    if (name == "exists" || name == "count") {
      expect("(");
      // The kind is read as a bare word, not as an expression, which would ask for a living
      // instance and fail when there is none.
      const std::string kind = word();
      const int count = world().count(kind_called(kind));
      expect(")");
      return int64_t(name == "count" ? count : count > 0);
    }
    if (name == "near") {
      expect("(");
      const double a = either().number();
      expect(",");
      const double b = either().number();
      expect(",");
      const double tolerance = either().number();
      expect(")");
      // The edge counts as near: near(10, 12, 2) compares 2 <= 2 and gives 1.
      return truth(std::abs(a - b) <= tolerance);
    }
    if (name == "global") {
      expect(".");
      return read_global(word());
    }
    if (const auto given = context_.names.find(name); given != context_.names.end()) return given->second;
    const Instance* instance = name == "it" ? world().find(context_.it) : nth(name);
    if (!instance) fail("there is no " + name + " now");
    // Without a field the value is a reference to the instance, for which holds() asks whether it
    // still exists.
    if (!take(".")) return instance->id();
    return read_field(*instance, word());
  }

  Value indexed(Value value) {
    // Each round puts the element in place of the list, so lists within lists can be read with
    // [1][2]. Unlike the number after a kind, a negative index is refused.
    while (take("[")) {
      const auto index = static_cast<int64_t>(either().number());
      expect("]");
      const auto* list = std::get_if<Values>(&value);
      if (!list) fail("only lists can have [ ]");
      if (index < 0 || index >= static_cast<int64_t>(list->size()))
        fail("the list has no [" + std::to_string(index) + "]");
      // The element lies inside the very value that is overwritten, so a copy of it is made first.
      value = Value((*list)[static_cast<size_t>(index)]);
    }
    return value;
  }

  static const Kind& kind_called(const std::string& name) {
    const Kind* kind = kind_find(name);
    if (!kind) fail("no kind of object is called " + name);
    return *kind;
  }

  // "Zombie[2]": the oldest is 0, the last is -1.
  Instance* nth(const std::string& name) {
    const Kind& kind = kind_called(name);
    int n = 0;
    if (take("[")) {
      n = static_cast<int>(either().number());
      expect("]");
    }
    // With three zombies, -1 becomes 3 - 1 = 2, the last one. A kind without brackets keeps n at
    // 0.
    return world().nth(kind, n < 0 ? world().count(kind) + n : n);
  }

  void skip_space() {
    while (!rest_.empty() && rest_[0] == ' ') rest_.remove_prefix(1);
  }
  bool take(std::string_view sign) {
    skip_space();
    // On a mismatch nothing but spaces is gone, so the caller can go on to try another sign.
    if (!rest_.starts_with(sign)) return false;
    rest_.remove_prefix(sign.size());
    return true;
  }
  void expect(std::string_view sign) {
    if (!take(sign)) fail("'" + std::string(sign) + "' is missing before '" + std::string(rest_) + "'");
  }
  // Where char is signed, the bytes of letters beyond ASCII are negative, and c < 0 lets them into
  // names. isalnum needs the cast, as negative values are undefined for it.
  static bool in_word(char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_' || c < 0; }
  std::string word() {
    skip_space();
    size_t length = 0;
    while (length < rest_.size() && in_word(rest_[length])) ++length;
    if (length == 0) fail("a name is missing before '" + std::string(rest_) + "'");
    const std::string result(rest_.substr(0, length));
    rest_.remove_prefix(length);
    return result;
  }
  bool take_word(std::string_view expected) {
    skip_space();
    // The word must end there: "order" begins with "or", but the "d" after it shows that it is
    // another name.
    if (!rest_.starts_with(expected) || (rest_.size() > expected.size() && in_word(rest_[expected.size()])))
      return false;
    rest_.remove_prefix(expected.size());
    return true;
  }

  // Both are views of the caller's text and context_ is a reference, so a Parser mustn't outlive
  // the call it is made for.
  std::string_view whole_, rest_;
  const Context& context_;
};

// Speed and direction agree with their components, so they are set by the instance itself.
bool set_motion(Instance& instance, const std::string& name, double value) {
  if (name == "speed") instance.set_speed(value);
  else if (name == "direction") instance.set_direction(value);
  else if (name == "hspeed") instance.set_hspeed(value);
  else if (name == "vspeed") instance.set_vspeed(value);
  else return false;
  return true;
}

}  // namespace

Value evaluate(std::string_view text, const Context& context) { return Parser(text, context).all(); }

bool holds(const Value& value) {
  if (value.is_number()) return value.number() != 0;
  if (const auto* id = std::get_if<InstanceId>(&value)) return find_instance(*id) != nullptr;
  // Other values count by which alternative of the variant they hold, not by their content.
  return value.index() != 0;
}

Instance& find_one(std::string_view text, const Context& context) { return Parser(text, context).instance(); }

void assign(std::string_view target, const Value& value, const Context& context) {
  const size_t dot = target.rfind('.');
  if (dot == target.npos) fail("'" + std::string(target) + "' is no field: KIND.field or global.NAME");
  const std::string_view owner = target.substr(0, dot);
  std::string name(target.substr(dot + 1));
  int64_t index = -1;
  if (const size_t bracket = name.find('['); bracket != name.npos) {
    // Cuts off both brackets: in "alarm[2]" the bracket is at 5 and the size is 8, so 8 - 5 - 2 =
    // 1 character is left, the "2". The -1 above stands for a target without brackets.
    index = static_cast<int64_t>(evaluate(name.substr(bracket + 1, name.size() - bracket - 2), context).number());
    name.resize(bracket);
  }

  // known tells that a field of this name was met, fits that it accepted the value. The lambdas
  // below share them, and the two errors at the end depend on them.
  bool known = false, fits = false;
  auto set = [&](const Field& field) {
    if (known || field.name != name) return;
    known = true;
    if (index < 0) {
      fits = field.set(value);
    } else if (Value whole = field.get(); auto* list = std::get_if<Values>(&whole)) {
      if (index >= static_cast<int64_t>(list->size())) fail(name + " has no [" + std::to_string(index) + "]");
      (*list)[static_cast<size_t>(index)] = value;
      // The element was changed in a copy of the list, so the whole list has to be written back.
      fits = field.set(whole);
    }
  };
  auto set_on = [&](Instance& instance) {
    // For the names of motion both flags become true here, which keeps set() from writing a field
    // of that name afterwards.
    known = fits = set_motion(instance, name, value.number());
    instance.each_field(set);
    instance.each_builtin(set);
  };

  if (owner == "global") {
    each_global(set);
  } else if (const Kind* kind = kind_find(owner)) {  // a kind without a number: all of them
    // No instance of the kind means nothing to set, which is no error. Without this return, known
    // would stay false and the field would be reported as missing.
    if (!world().exists(*kind)) return;
    world().each(*kind, [&](Instance& instance) {
      known = fits = false;
      set_on(instance);
    });
  } else {
    set_on(find_one(owner, context));
  }
  if (!known) fail("there is no " + std::string(target));
  if (!fits) fail(std::string(target) + " can't be " + to_text(value));
}
