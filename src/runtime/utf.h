#pragma once
#include <string>
#include <string_view>

// Texts are UTF-8. Lengths that a player sees count characters; saved names are 16-bit units.
char32_t take_character(std::string_view& text);  // the first one, removed; a damaged byte gives U+FFFD
int character_count(std::string_view text);
std::string first_characters(std::string_view text, int count);
// Up to the first `end`, which goes with it; all that is left where there is none.
std::string_view take_part(std::string_view& text, char end);
void append_character(std::string& text, char32_t character);
