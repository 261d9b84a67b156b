#pragma once
#include "level/level_main.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "wave_controller.h"

// The wave controller's work that has files of its own.

void draw_endless_roster(WaveController& waves);  // drawn_rosters.cpp: sets the waves of the round too
void draw_random_roster(WaveController& waves);
void show_line_up(const WaveController& waves);  // line_up.cpp

void bring_wave(WaveController& waves);  // spawning.cpp: all that one run of NextWave does

// changes.cpp
double change_waves(WaveController& waves, double budget);  // who belongs to them, and what they may cost

// guests.cpp
void surprise(WaveController& waves);  // before everything else
void bring_guests(WaveController& waves);
void bring_late_guests(WaveController& waves);  // once the size of the wave stands

void change_weather(WaveController& waves);            // weather.cpp
void change_stage_music(const WaveController& waves);  // stage_music.cpp
void bring_music_back();
void bring_hazards(WaveController& waves);  // hazards.cpp

// boss_phase.cpp
void run_boss_phase(WaveController& waves);
void start_boss_talk(const WaveController& waves);
void hold_nightmare(WaveController& waves);
void break_glass(WaveController& waves);
void clear_weather(WaveController& waves);

// ambience.cpp
void sound_train(WaveController& waves);
void groan(WaveController& waves);

// Levels of bosses who are there long before they fight: one in the dark, one among the plain zombies
inline const LevelSet nightmares{.bosses = {"Nightmare"}}, marked_monster{.bosses = {"Frankenstein"}};

// A flag that the player has planted: more waves, and more often
inline const NamedKind purple_flag("PurpleFlag");
