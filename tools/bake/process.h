#pragma once
#include <string>
#include <vector>

// Runs a program without a shell and waits for it; `input` goes to its standard input. Returns what it printed on
// standard output. Throws std::runtime_error with the command and its error output when it fails or is missing.
std::string run(const std::vector<std::string>& command, const std::string& input = "");
