#pragma once
#include <string_view>

// Keys pressed in the main menu lead to places that it doesn't show, once the player has come far enough.
bool open_hidden_door(std::string_view keys);  // false: these open none
