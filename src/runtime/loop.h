#pragma once

// Starts and runs the game, for a player or for the stage.
namespace loop {
enum class Audience {
  Player,  // a window, real time, the sound device
  Stage    // no window; time goes on by frames, so that every run is the same
};
void start(Audience audience);  // the first room is then entered by world().go_to and finish_frame
void frame(bool drawn = true);  // one frame of everything; undrawn ones cost less, their rules run all the same
void play();                    // until the game or its window is closed
double measured_rate();         // frames that the last second really had
void stop();
void close();  // the same after a failure, when no instance can be asked any more
}  // namespace loop
