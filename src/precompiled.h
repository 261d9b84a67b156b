// Compiled once for all sources: the standard library and the parts of the runtime that nearly every file includes.
#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>
