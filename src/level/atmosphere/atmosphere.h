#pragma once
class LevelMain;

// The mood of a level, which the controller keeps up in every frame.

// Scenery, lights and darkness, also while the level is paused: atmosphere.cpp
void atmosphere_light(LevelMain& level);
// The music of bosses, then all that falls, shakes, blows and strikes
void atmosphere_weather(LevelMain& level);

// weather.cpp
void rain_cards(LevelMain& level);
void shake_the_earth(LevelMain& level);
void let_it_rain(LevelMain& level);
void blow(LevelMain& level);
void flash(LevelMain& level);
void draw_bolt(LevelMain& level);  // where the wave controller wants one

// A wall of smoke to the right of the field; its clouds drift in once they are `moving`
void lay_fog_bank();
