#pragma once
#include <string>

namespace global {
inline const std::string Version = "0.13.2 Beta";          // a saved level of another version can't be resumed
inline const std::string WindowTitle = "VANTRO v0.1.2.5";  // has a number of its own
}  // namespace global
