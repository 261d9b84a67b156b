#pragma once
#include "tracks.h"

// The background music. One track plays, chosen by name with music_play(global::mscDay); the object `Music` fades it
// and keeps it at the player's volume. A track is a stream: runtime/sound.h pauses it, tells its position and so on.
namespace global {
inline constexpr Stream no_music = -4;
inline Stream music = no_music;
inline double music_fade = 1;        // the fade: 0 silent, 1 full
inline double music_fade_speed = 0;  // its change a frame; it comes to rest at exactly 0 or 1
inline double music_pitch = 0;       // semitones
}  // namespace global

void music_play(Stream music);  // unless it plays already; what played before stops
void music_stop(Stream music);
void music_stop_all();                           // every track, whoever plays it
void music_set_fade(double fade, double speed);  // a negative fade: from where it is
void music_wait();                               // called in every frame of a pause: it fades on afterwards
// Called in every frame of it: one track fades out while another one, the music from now on, fades in.
void music_cross_fade(Stream from, Stream to, double speed);
void music_unlock(Stream track);  // it has been heard: the music room offers it

// A sound effect can be the music as well, repeated without end.
constexpr Stream as_music(Sound sound) { return sound.index + 1; }
