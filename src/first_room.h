/*
 * Fixes the room that counts as the first, as a compile-time constant.
 */
#pragma once
#include "assets.h"

inline constexpr RoomId first_room = roomStart;
