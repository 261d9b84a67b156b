#pragma once
class LevelMain;

// The rhythm levels: monsters slide to the line where the mallet stands, each on a beat of the song.
constexpr double dance_lead = 217;  // frames: their timeline runs so far ahead of the song, so that they come in time

// Where a monster stands now that reaches the line `beat` frames into the song. The song is the clock: it waits with a
// paused level, and no slow frame puts anybody out of step.
double dance_x(double beat);
void count_to_dance_music(LevelMain& level);
