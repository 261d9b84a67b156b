#pragma once
#include <span>
#include <string>
#include <vector>

#include "runtime/canvas.h"

// Abilities that several cards have. The texts of cards name them in braces, as {TAUNT}; what they mean stands in a
// box of its own.
struct ChessKeyword {
  const char* token;
  const std::string* name;
  const std::string* explanation;
};
std::span<const ChessKeyword> chess_keywords();

std::vector<const ChessKeyword*> keywords_in(const std::string& text);

// Lines centred on x, keywords bold.
void draw_keyword_text(double x, double y, const std::string& text, double size);
