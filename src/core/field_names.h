#pragma once
#include <algorithm>

#include "runtime/instance.h"

// Fields of kinds of higher folders, which tables, levels and talks read and write by name. A name that isn't here
// doesn't compile, and a test sees to it that some kind has each.
// clang-format off
inline constexpr std::string_view field_names[] = {
    "action_type", "allowed_now", "attack_timer", "awake", "barrel", "beat_score", "blown", "broken", "called_back",
    "can_drive", "carries_star_shard", "change_into", "chapter_over", "command", "cooling", "death_reason", "debuted",
    "disabled", "fast", "from_sky", "goods", "head_kind", "height", "hp", "invisible", "leaving", "lengthened",
    "max_alpha", "max_hp", "mode", "move_timer", "moving", "music_in_parts", "must_survive", "number", "obtained",
    "on_belt", "on_hold", "open", "own_board", "own_pearl", "owner", "party", "pausable", "placeable", "pot", "power",
    "produce_timer", "range", "ready", "revive", "robe", "row", "shake", "shake_size", "shards", "shown_money",
    "shrunk_by", "spawner", "spike_expand", "star_power", "still", "talking", "target_x", "target_z",
    "timeline_running", "times_driven", "trim", "type", "unable", "updating_card", "viewing_field", "with_boss",
    "wrapped", "z",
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
