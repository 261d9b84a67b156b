#pragma once

// Standing still and going on. What takes part in it is in level/level_object.h.

void level_pause();       // music and all pausable objects; the caller sets LevelMain.pausing
void pause_object_all();  // without the music
void level_resume();
void level_resume_without_music();
void hide_gui();     // before cards are chosen
void die();          // clears the field after a loss
bool window_open();  // of menus/, on either of its levels: what lies beneath stands still
