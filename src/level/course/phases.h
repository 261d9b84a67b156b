#pragma once
#include "level/level_main.h"

// The controller's work, phase by phase. Each file below holds one of them; level_main.cpp shows when they run.

// setup.cpp: what a level is, before anything else stands in the room
void set_up_level(LevelMain& level);
void lay_out_house(const LevelMain& level);  // behind and before the field; again for a resumed level

// before_battle.cpp: from the entry to the battle
void enter_field(LevelMain& level);
void start_storm_sound(LevelMain& level);
void prepare_field(LevelMain& level);
void show_monsters_or_talk(LevelMain& level);
void go_to_monsters(LevelMain& level);
void start_talk(LevelMain& level);
void lay_hazards(LevelMain& level);

// preview.cpp: the choice of cards, on the monsters' side of the field
void open_card_chooser();

// layouts.cpp: what stands on the field from the start
void lay_sandbox(LevelMain& level);
void lay_level_objects(LevelMain& level);
void lay_paddle();

// battle_start.cpp and openings.cpp
void start_battle(LevelMain& level);
void open_stage(LevelMain& level);

// lessons.cpp: two levels teach something first and show what belongs to it only then
bool star_shard_unknown();
bool drive_unknown();

// running.cpp: every frame
void clear_sight(LevelMain& level);
void recharge_cards(LevelMain& level);
void count_energy(LevelMain& level);
void set_rhythm_target(LevelMain& level);
void free_sandbox_cards();
void explain_first_money(const LevelMain& level);
void hold_carts(const LevelMain& level);
void press_hotkey(int key);

// pausing.cpp
void listen_while_paused(LevelMain& level);
void listen_for_pause(LevelMain& level);
void record_motion(const LevelMain& level);
void hold_alarms(const LevelMain& level);

// ending.cpp: loss, and the fades into and out of a level
void lose(LevelMain& level);
void groan(LevelMain& level);
void fade(LevelMain& level);
void leave_field(LevelMain& level);
