#pragma once
#include <string>

#include "core/level_code.h"

class Script;

// What a person wants to see, hear or measure of the running game.
namespace report {
void record_sound(Script& script, const std::string& file, double seconds);
void draw_sheet(const std::string& pattern, const std::string& file);    // pattern: a name, with * for anything
void draw_figures(const std::string& pattern, const std::string& file);  // at rest and in mid-stride
void print_missing();
void print_rules(LevelCode level);             // all that the source says of it
void print_speed(Script& script, int frames);  // and the slowest of the next ones
}  // namespace report
