#pragma once
#include <cstdint>
#include <span>
#include <string_view>

// Names of the things that the bake makes, as small typed numbers. `assets.h`, generated from the tables in assets/,
// defines one constant for each: `sprZombie`, `sndArrow`, `roomHalloween`.

template <typename Tag>
struct AssetId {
  int16_t index = -1;
  constexpr explicit operator bool() const { return index >= 0; }
  constexpr bool operator==(const AssetId&) const = default;
  constexpr auto operator<=>(const AssetId&) const = default;
};
using Sprite = AssetId<struct SpriteTag>;
using Sound = AssetId<struct SoundTag>;
using RoomId = AssetId<struct RoomTag>;

inline constexpr Sprite no_sprite{};
inline constexpr Sprite empty_shape{-2};  // as a collision shape: touches nothing, never under the mouse
inline constexpr Sound no_sound{};

struct SpriteInfo {
  const char* name;
  int frames;
  int width, height;
  int xorigin, yorigin;
  int left, top, right, bottom;  // collision box, relative to the origin
};

std::span<const SpriteInfo> all_sprites();
std::span<const char* const> all_sounds();
std::span<const char* const> all_rooms();

const SpriteInfo& sprite_info(Sprite sprite);  // of no sprite: an empty one with one frame
inline int sprite_frames(Sprite sprite) { return sprite_info(sprite).frames; }
inline int sprite_width(Sprite sprite) { return sprite_info(sprite).width; }
inline int sprite_height(Sprite sprite) { return sprite_info(sprite).height; }

// By name, for the stage, rooms and saved levels. An unknown name gives none.
Sprite sprite_find(std::string_view name);
Sound sound_find(std::string_view name);
RoomId room_find(std::string_view name);
const char* sound_name(Sound sound);
const char* room_name(RoomId room);
