#pragma once
#include <stdexcept>
#include <string>

// Something that the game can't go on from. The player reads the text, then the program ends.
class Failure : public std::runtime_error {
 public:
  using runtime_error::runtime_error;
};

[[noreturn]] inline void fail(const std::string& text) { throw Failure(text); }
