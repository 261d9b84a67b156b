#pragma once
#include <string>
#include <string_view>

#include "level_code.h"

// An unfinished level as a file: every instance of the room with all that its class lists as state. Particles, surfaces
// and sounds are left out; their owners make new ones.

// Most of what lives on when the room changes belongs to no level. A class of those that do has this as a parent, too.
class BelongsToLevel {};
class Instance;
bool is_saved_with_level(const Instance& instance);

std::string get_save_path(LevelCode code);
bool level_save(const std::string& path);
// Replaces the room's instances by the saved ones, without any of their events. All is read and checked first: a
// damaged file, or one of another version, changes nothing and gives false.
bool level_load(const std::string& path);
// Of a saved level that this version can resume. Any other file there is deleted.
bool level_can_resume(const std::string& path);

// What stands on disk isn't readable at a glance. The same call turns it back.
std::string text_crypt(std::string text, std::u32string_view phrase);
void level_scramble(const std::string& path);  // a readable one becomes unreadable, and the other way round
