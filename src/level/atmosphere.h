#pragma once
class LevelMain;

// Backgrounds, lights and darkness, also while the level is paused; then the music of bosses and the weather.
void atmosphere_light(LevelMain& level);
void atmosphere_weather(LevelMain& level);
