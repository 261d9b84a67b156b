#include <algorithm>
#include <functional>
#include <map>
#include <stdexcept>

#include "core/progress.h"
#include "core/snapshot.h"
#include "level/course/pausing.h"
#include "level/course/saved_level.h"
#include "level/level_main.h"
#include "level/named_kind.h"
#include "levels.h"
#include "menus/leaving.h"
#include "runtime/files.h"
#include "runtime/input.h"
#include "runtime/random.h"
#include "runtime/world.h"
#include "script.h"

// Whether a saved level goes on as it would have gone on unsaved.

namespace levels {

// What is only seen or heard. After loading the wallet shows itself, and the music before a boss dies away once more;
// while the player thinks, spirits fly on, flashes fade and darkness deepens.
static bool may_differ(const Instance& instance) {
  static constexpr std::string_view kinds[] = {"AudioStopper",       "ColorScreen", "ColorLayers", "DarkSmoke",
                                               "MiracleMalletFlash", "Wallet",      "Xiaoshenlin"};
  return std::ranges::find(kinds, instance.kind().name) != std::end(kinds);
}
static bool may_differ(const Field& field) {
  static constexpr std::string_view names[] = {"dark_alpha", "light_alpha", "snow_screen"};
  return std::ranges::find(names, field.name) != std::end(names);
}

// Every field of every instance. Who is meant by a reference is told by his place in the room: ids are never the same.
static std::vector<std::string> whole_room() {
  std::map<int, std::string> names;
  std::map<const Kind*, int> counts;
  world().each([&](Instance& instance) {
    if (may_differ(instance)) return;
    const int number = counts[&instance.kind()]++;
    names[instance.id().number] = std::string(instance.kind().name) + '[' + std::to_string(number) + ']';
  });
  std::vector<std::string> lines;
  const std::function<std::string(const Value&)> text = [&](const Value& value) {
    if (const auto* id = std::get_if<InstanceId>(&value))
      return names.contains(id->number) ? names[id->number] : "none";
    const auto* list = std::get_if<Values>(&value);
    if (!list) return to_text(value);
    std::string joined;
    for (const Value& element : *list) joined += text(element) + ' ';
    return joined;
  };
  world().each([&](Instance& instance) {
    if (!is_saved_with_level(instance) || may_differ(instance)) return;
    const auto write = [&](const Field& field) {
      if (may_differ(field)) return;
      lines.push_back(names[instance.id().number] + '.' + std::string(field.name) + " = " + text(field.get()));
    };
    instance.each_builtin(write);
    instance.each_field(write);
  });
  return lines;
}

// Pauses as a player does, in the middle of a frame: what was due has happened, and nobody has moved yet.
class Pause : public Instance {
 public:
  void create() override { alarm[last] = 1; }
  void alarm_event(int) override {
    level_pause();
    level_main()->pausing = 1;
    remove();
  }

 private:
  static constexpr int last = 11;
};
static const Kind pause{"Pause", nullptr, make<Pause>};

void compare_futures(Script& script, int frames) {
  if (!level_main()) throw std::runtime_error("no level is being played");
  if (level_main()->death) throw std::runtime_error("the level is lost");
  if (level_main()->victory) throw std::runtime_error("the level is won");
  const double pointer_x = mouse_screen_x(), pointer_y = mouse_screen_y();  // some bosses pull it
  const auto run_on = [&] {
    input::move_to(pointer_x, pointer_y);
    random_source().seed(1);
    random_looks().seed(1);
    std::vector<std::string> seen;
    const int soon = std::max(frames / 10, 1);  // what only comes too late can't be told at the end any more
    for (const int part : {soon, frames - soon}) {
      script.run_frames(part);
      std::ranges::move(whole_room(), std::back_inserter(seen));
    }
    return seen;
  };
  // Silk and powder fade in a pause, too, and who bites at them would go on the sooner.
  for (const NamedKind fading : {NamedKind("DreamSilk"), NamedKind("GlowPowder")}) fading.remove_all();
  world().create(pause, 0, 0);
  script.run_frames(1);
  if (!save_level()) throw std::runtime_error("the level couldn't be saved");
  const std::string file = get_save_path(global::level), saved = *read_file(file);
  level_resume();
  const std::vector<std::string> expected = run_on();
  write_file(file, saved);  // between two rounds the game saves by itself
  enter(script, global::level.number());
  script.run_frames(1000);  // nor does it matter how long the player thinks
  resume_saved_level();
  const std::vector<std::string> resumed = run_on();
  const auto [a, b] = std::mismatch(expected.begin(), expected.end(), resumed.begin(), resumed.end());
  if (a != expected.end() || b != resumed.end())
    throw std::runtime_error("resumed, " + (b == resumed.end() ? "nothing" : *b) + "\n  instead of " +
                             (a == expected.end() ? "nothing" : *a));
}

}  // namespace levels
