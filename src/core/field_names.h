#pragma once
#include <algorithm>

#include "runtime/instance.h"

// Fields of kinds of higher folders, which tables, levels and talks read and write by name. A name that isn't here
// doesn't compile; `missing` in the stage lists those that no kind has.
// clang-format off
inline constexpr std::string_view field_names[] = {
    "BEAN", "HP", "LengthAdded", "Pearl", "Power", "Sable", "able", "action_type", "attack_timer", "awake", "backing",
    "barrel", "bean", "beat_score", "broken", "can_drive", "change_into", "chapter_over", "color", "command", "cooling",
    "danger", "deathReason", "debuted", "disabled", "drived", "expand_size", "goods", "head_kind", "height",
    "invisible", "leaving", "maxHP", "max_alpha", "mode", "move_timer", "moving", "moving2", "musicplay", "number",
    "obj", "obtained", "open", "owner", "party", "pausable", "pot", "produce_timer", "raining_mode", "range", "ready",
    "revive", "robe", "row", "scroll_mode", "shake", "shake_size", "spawner", "speed_open", "spike_expand", "still",
    "stop", "store", "summoner", "talking", "target_x", "target_z", "timeline_running", "type", "updating_card",
    "viewing_field", "z",
};
// clang-format on
static_assert(std::ranges::is_sorted(field_names));

class FieldName {
 public:
  consteval FieldName(const char* name) : text_(name) {
    if (!std::ranges::binary_search(field_names, name)) throw "no field has this name";
  }
  constexpr std::string_view text() const { return text_; }

 private:
  std::string_view text_;
};

// Called when a value is written that the instance has no field for, or whose field can't hold it. The game goes on;
// the stage and the tests make it an error.
inline void (*write_failed)(const Instance&, std::string_view field) = [](const Instance&, std::string_view) {};

inline Value get_field(const Instance& instance, FieldName name) { return read_field(instance, name.text()); }
inline void set_field(Instance& instance, FieldName name, const Value& value) {
  if (!write_field(instance, name.text(), value)) write_failed(instance, name.text());
}
