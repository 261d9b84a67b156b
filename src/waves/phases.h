#pragma once
#include "level/level_main.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "wave_controller.h"

// The wave controller's work that has files of its own.

void draw_endless_roster(EnemyCtrl& waves);  // drawn_rosters.cpp: sets the waves of the round too
void draw_random_roster(EnemyCtrl& waves);
void show_line_up(const EnemyCtrl& waves);  // line_up.cpp

void bring_wave(EnemyCtrl& waves);  // spawning.cpp: all that one run of NextWave does

// changes.cpp
double change_waves(EnemyCtrl& waves, double budget);  // who belongs to them, and what they may cost

// guests.cpp
void surprise(EnemyCtrl& waves);  // before everything else
void bring_guests(EnemyCtrl& waves);
void bring_late_guests(EnemyCtrl& waves);  // once the size of the wave stands

void change_weather(EnemyCtrl& waves);            // weather.cpp
void change_stage_music(const EnemyCtrl& waves);  // stage_music.cpp
void bring_music_back();
void bring_hazards(EnemyCtrl& waves);  // hazards.cpp

// boss_phase.cpp
void run_boss_phase(EnemyCtrl& waves);
void start_boss_talk(const EnemyCtrl& waves);
void hold_nightmare(EnemyCtrl& waves);
void break_glass(EnemyCtrl& waves);
void clear_weather(EnemyCtrl& waves);

// ambience.cpp
void sound_train(EnemyCtrl& waves);
void groan(EnemyCtrl& waves);

// Levels of bosses who are there long before they fight: one in the dark, one among the plain zombies
inline const LevelSet nightmares{.bosses = {"Nightmare"}}, marked_monster{.bosses = {"Frankenstein"}};

// A flag that the player has planted: more waves, and more often
inline const NamedKind purple_flag("PurpleFlag");
