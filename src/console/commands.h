#pragma once
#include <string>

// What the console can do. `names`: all by which it is called, with spaces between them.
struct Command {
  std::string_view names;
  void (*run)();
};
bool is_named(std::string_view names, std::string_view typed);

// spawning.cpp
void summon_item();
void summon_monsters();
void summon_monsters_at();
void summon_satellite();
void summon_pot_bearer();
void summon_engines();
void summon_ghosts();
void summon_locked_chest();
void throw_pot();
void place_shooters();
void place_fences();
void place_coils();
void place_rockets();

// effects.cpp
void spread_effect();
void blow_everything_up();

// opinion.cpp
void ask_opinion();
