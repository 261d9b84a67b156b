/*
 * Turns names into ids and ids back into table entries. An id is a position in its table, so the
 * maps are numbered in table order, each built at the first search and kept.
 */
#include "asset.h"

#include <string>
#include <unordered_map>

namespace {

const SpriteInfo nothing{"none", 1, 0, 0, 0, 0, 0, 0, 0, 0};

template <typename Id>
using Names = std::unordered_map<std::string_view, Id>;

template <typename Id, typename List>
Names<Id> index_names(const List& list) {
  Names<Id> names;
  int16_t index = 0;
  for (const auto& entry : list) {
    // Sprites are entries with a name, sounds and rooms are bare names. If a name comes twice, the
    // later one wins.
    if constexpr (requires { entry.name; }) names[entry.name] = Id{index++};
    else names[entry] = Id{index++};
  }
  return names;
}

template <typename Id>
Id find(const Names<Id>& names, std::string_view name) {
  const auto found = names.find(name);
  return found == names.end() ? Id{} : found->second;
}

}  // namespace

const SpriteInfo& sprite_info(Sprite sprite) {
  static const std::span<const SpriteInfo> sprites = all_sprites();
  // Negative ids, empty_shape among them, get the empty entry; an id of 0 or more must lie within
  // the table.
  return sprite ? sprites[static_cast<size_t>(sprite.index)] : nothing;
}

Sprite sprite_find(std::string_view name) {
  static const auto names = index_names<Sprite>(all_sprites());
  return find(names, name);
}
Sound sound_find(std::string_view name) {
  static const auto names = index_names<Sound>(all_sounds());
  return find(names, name);
}
RoomId room_find(std::string_view name) {
  static const auto names = index_names<RoomId>(all_rooms());
  return find(names, name);
}

const char* sound_name(Sound sound) { return sound ? all_sounds()[static_cast<size_t>(sound.index)] : "none"; }
const char* room_name(RoomId room) { return room ? all_rooms()[static_cast<size_t>(room.index)] : "none"; }
