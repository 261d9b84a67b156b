/*
 * Writes the room's instances as one scrambled text and builds them again from it. room_as_text
 * lets Writer turn each value into text; on the way back SnapshotReader sorts the lines to their
 * instances, and fill has Reader parse the values. Reader takes the separators and escapes that
 * Writer puts, so the two have to change together. What doesn't fit is thrown as Damaged and
 * caught in level_load, which touches the room only after the whole text has been read.
 */
#include "snapshot.h"

#include <cstdio>
#include <map>
#include <vector>

#include "progress.h"
#include "runtime/files.h"
#include "runtime/utf.h"
#include "runtime/world.h"
#include "version.h"

std::string get_save_path(LevelCode code) {
  return "vnt_saves/game" + std::to_string(global::RunningPlayer) + "_" + std::to_string(code.chapter()) + "-" +
         std::to_string(code.level()) + ".vnt";
}

// Saving and loading both ask here, so a load removes the same sort of instance that a save wrote.
// The cast goes sideways, from Instance to a parent it knows nothing of, and gives null for a
// class without that parent.
bool is_saved_with_level(const Instance& instance) {
  return !instance.persistent || dynamic_cast<const BelongsToLevel*>(&instance);
}

// --- Scrambling

std::string text_crypt(std::string text, std::u32string_view phrase) {
  static constexpr std::string_view build = "1302";
  // Both texts are walked from their first character, then from the first again, and round.
  const auto walked = [](size_t step, size_t length) { return step == 0 ? 0 : (step - 1) % length; };
  std::string key;
  // Makes 20 bytes, the low byte of each XOR. The walk takes the first character twice: steps 0,
  // 1, 2, 3 give places 0, 0, 1, 2. The phrase can't be empty, or step 1 would divide by zero.
  for (size_t i = 0; i < 5 * build.size(); ++i)
    key += static_cast<char>(static_cast<char32_t>(build[i % build.size()]) ^
                             (phrase[walked(i, phrase.size())] - static_cast<char32_t>(i / 3)));
  // The key depends on the phrase alone, not on the text, so a second pass meets the same bytes
  // and undoes the first.
  for (size_t i = 0; i < text.size(); ++i) text[i] ^= key[walked(i, key.size())];
  return text;
}

namespace {

constexpr std::u32string_view phrase = U"明月照在青石桥上";

// --- Values as text. Lists stand in braces and nest; a field's own type decides whether "12" is a number.

std::string escaped(const std::string& text) {
  if (text.empty()) return "/e";
  std::string result;
  // A bare separator would end the value early, and a line break its line: "a,b" becomes "a/,b".
  // "@" is escaped because a bare one at the start marks a reference.
  for (const char c : text) {
    if (c == '\n') result += "/n";
    else if (std::string_view("/,{}@").find(c) != std::string_view::npos) result += {'/', c};
    else result += c;
  }
  return result;
}

struct Writer {
  std::string operator()(std::monostate) const { return "/e"; }
  std::string operator()(double number) const { return to_text(number); }  // reads back exactly
  std::string operator()(int64_t number) const { return to_text(number); }
  std::string operator()(const std::string& text) const { return escaped(text); }
  std::string operator()(InstanceId id) const { return '@' + std::to_string(id.number); }
  // A comma goes before whatever follows a plain value, while a nested list brings its own ", "
  // even when it is the last: 1, [2], 3 becomes "{ 1,{ 2 }, 3 }".
  std::string operator()(const Values& list) const {
    std::string text = "{ ";
    bool after_plain = false;
    for (const Value& value : list) {
      const bool nested = std::holds_alternative<Values>(value);
      text += (after_plain ? "," : "") + written(value) + (nested ? ", " : "");
      after_plain = !nested;
    }
    return text + " }";
  }
  static std::string written(const Value& value) {
    return std::visit(Writer{}, static_cast<const Value::variant&>(value));
  }
};

const char* type_tag(const Value& value) {
  return value.is_number()                           ? "number"
         : std::holds_alternative<Values>(value)     ? "array"
         : std::holds_alternative<InstanceId>(value) ? "instance"
                                                     : "string";
}

class Damaged : public std::runtime_error {
 public:
  using runtime_error::runtime_error;
};

using NewIds = std::map<int, InstanceId>;

class Reader {
 public:
  Reader(std::string_view text, const NewIds& ids) : rest_(text), ids_(ids) {}

  Value value() {
    if (!take("{ ")) return single();
    Values list;
    while (!take(" }")) {
      if (rest_.empty()) throw Damaged("a list without its end");
      // Has to be asked before value() takes the text away, since the separator to expect
      // afterwards depends on it.
      const bool nested = rest_.starts_with("{ ");
      list.push_back(value());
      if (nested ? !take(", ") : !take(",") && !rest_.starts_with(" }")) throw Damaged("a list out of joint");
    }
    return list;
  }

 private:
  bool take(std::string_view text) {
    if (!rest_.starts_with(text)) return false;
    rest_.remove_prefix(text.size());
    return true;
  }

  Value single() {
    const bool reference = take("@");
    std::string text;
    while (!rest_.empty() && rest_[0] != ',' && !rest_.starts_with(" }")) {
      char c = rest_[0];
      rest_.remove_prefix(1);
      if (c == '/') {
        if (rest_.empty()) throw Damaged("an escape without its character");
        c = rest_[0];
        rest_.remove_prefix(1);
        if (c == 'e') continue;  // an empty text
        if (c == 'n') c = '\n';
      }
      text += c;
    }
    if (!reference) return text;
    int64_t id = 0;
    if (!read_number(text, id)) throw Damaged("a reference to '" + text + "'");
    if (id == 0) return InstanceId();
    // Who was gone already stays so: by now his number may be somebody else's.
    constexpr InstanceId gone{-1};
    // The map holds only instances of the file, so a reference to a persistent one that belongs to
    // no level ends as gone, too.
    const auto found = ids_.find(static_cast<int>(id));
    return found == ids_.end() ? gone : found->second;
  }

  std::string_view rest_;
  const NewIds& ids_;
};

// --- Files

std::string header() { return "version=" + global::Version; }

std::string room_as_text() {
  std::string instances, variables;
  world().each([&](Instance& instance) {
    if (!is_saved_with_level(instance)) return;
    const std::string id = std::to_string(instance.id().number);
    // The id must stand before object_index: the reader makes the instance at the second line and
    // files it under the id it read last.
    instances += "id=" + id + "\nobject_index=" + instance.kind().name + '\n';
    instance.each_builtin(
        [&](const Field& field) { instances += std::string(field.name) + '=' + Writer::written(field.get()) + '\n'; });
    variables += '[' + id + "]\n";
    instance.each_field([&](const Field& field) {
      const Value value = field.get();
      variables += std::string(field.name) + "=(" + type_tag(value) + ')' + Writer::written(value) + '\n';
    });
    instances += '\n';
    variables += '\n';
  });
  return header() + "\n\n[Instances]\n\n" + instances + "[Variables]\n\n" + variables;
}

struct Saved {
  std::unique_ptr<Instance> instance;
  std::map<std::string, std::string, std::less<>> builtins, fields;  // still as text
};

// Each field that the class lists must be in the file and accept its value, so a new field makes
// older files damaged. Names in the file that the class doesn't list are passed over.
void fill(Instance& instance, const Saved& saved, const NewIds& ids) {
  const auto fill_from = [&](const auto& texts) {
    return [&](const Field& field) {
      const auto text = texts.find(field.name);
      if (text == texts.end() || !field.set(Reader(text->second, ids).value()))
        throw Damaged(std::string(instance.kind().name) + "." + std::string(field.name));
    };
  };
  instance.each_builtin(fill_from(saved.builtins));
  instance.each_field(fill_from(saved.fields));
}

class SnapshotReader {
 public:
  std::vector<Saved> read(std::string_view text) {
    while (!text.empty())
      if (const std::string_view line = take_part(text, '\n'); !line.empty()) read_line(line);
    // "[End]" is written last, so a text cut off between two lines is noticed as well. A room
    // without a single instance is refused, too.
    if (!ended_ || saved_.empty()) throw Damaged("it has no end");
    // Values wait until here because an instance may refer to one that stands further down, whose
    // new id wasn't known before.
    for (Saved& saved : saved_) fill(*saved.instance, saved, ids_);
    return std::move(saved_);
  }

 private:
  void read_line(std::string_view line) {
    if (line == "[Instances]") return;
    if (line == "[Variables]") {
      in_fields_ = true;
    } else if (line == "[End]") {
      ended_ = true;
    } else if (in_fields_ && line.starts_with('[')) {
      now_ = find(line.substr(1, line.size() - 2));
    } else {
      const size_t equals = line.find('=');
      if (equals == line.npos) throw Damaged(std::string(line));
      read_value(std::string(line.substr(0, equals)), line.substr(equals + 1));
    }
  }

  void read_value(std::string name, std::string_view text) {
    if (name == "version") return;
    if (name == "id") {
      next_id_ = id_number(text);
    } else if (name == "object_index") {
      const Kind* kind = kind_find(text);
      if (!kind) throw Damaged("no kind " + std::string(text));
      // Foretells the id in the room: with 500 as the next free one, the third instance gets 502.
      // This counts on adopt() giving out ids in the order of the file, and on nobody taking one
      // in between.
      ids_[next_id_] = InstanceId{world().next_id().number + static_cast<int>(saved_.size())};
      places_[next_id_] = saved_.size();
      saved_.push_back({World::make_silently(*kind), {}, {}});
      now_ = &saved_.back();
    } else if (!now_) {
      throw Damaged("a value of nobody");
    } else if (!in_fields_) {
      now_->builtins[std::move(name)] = text;
    } else {
      const size_t type_end = text.find(')');
      if (type_end == text.npos) throw Damaged(std::string(text));
      now_->fields[std::move(name)] = text.substr(type_end + 1);
    }
  }

  static int id_number(std::string_view text) {
    int64_t id = 0;
    if (!read_number(std::string(text), id)) throw Damaged("the id " + std::string(text));
    return static_cast<int>(id);
  }
  Saved* find(std::string_view id) {
    const auto place = places_.find(id_number(id));
    if (place == places_.end()) throw Damaged("fields of nobody");
    return &saved_[place->second];
  }

  std::vector<Saved> saved_;
  NewIds ids_;
  // From an id in the file to a place in saved_. It is an index because saved_ moves its elements
  // as it grows; now_ is a pointer and is set anew after each push_back.
  std::map<int, size_t> places_;
  Saved* now_ = nullptr;
  int next_id_ = 0;
  bool in_fields_ = false, ended_ = false;
};

}  // namespace

bool level_save(const std::string& path) {
  make_folder("vnt_saves");
  return write_file(path, text_crypt(room_as_text() + "[End]\n", phrase));
}

bool level_load(const std::string& path) {
  const std::optional<std::string> file = read_file(path);
  if (!file) return false;
  try {
    const std::string text = text_crypt(*file, phrase);
    // The line break belongs to the comparison: without it, version 12 would pass for version 1.
    if (!text.starts_with(header() + "\n")) throw Damaged("another version");
    std::vector<Saved> saved = SnapshotReader().read(text);
    world().each([](Instance& instance) {
      if (is_saved_with_level(instance)) world().remove_silently(instance);
    });
    // In the order of the file, which the new ids in the references were counted by.
    for (Saved& one : saved) world().adopt(std::move(one.instance));
    return true;
  } catch (const Damaged& damage) {
    std::fprintf(stderr, "%s can't be resumed: %s\n", path.c_str(), damage.what());
    return false;
  }
}

void level_scramble(const std::string& path) {
  if (const std::optional<std::string> file = read_file(path)) write_file(path, text_crypt(*file, phrase));
}

// Looks at the first line only; damage further down comes to light in level_load.
bool level_can_resume(const std::string& path) {
  const std::optional<std::string> file = read_file(path);
  if (!file) return false;
  if (text_crypt(*file, phrase).starts_with(header() + "\n")) return true;
  delete_file(path);
  return false;
}
