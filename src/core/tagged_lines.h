#pragma once
#include <functional>
#include <string>
#include <string_view>

// Text files are lines under tags: a line that begins with "[" is the tag of those below it. Calls `use` for every
// other line. A byte-order mark and carriage returns are dropped. A missing file has no lines, and the log says so.
using UseLine = std::function<void(std::string_view tag, std::string_view line)>;
void each_tagged_line(const std::string& file, const UseLine& use);

std::string capital_letters(std::string_view tag);  // "[Level_Name 3]" gives "LEVELNAME"
int digits_of(std::string_view tag);                // and 3; -1 without a digit
