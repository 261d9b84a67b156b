#pragma once
#include <string>

std::string level_name();  // of the level being played, as it is shown
