#pragma once
#include <string>
#include <vector>

#include "runtime/instance.h"

class Script;

// Levels without a person: in, on to the battle, out with a saved game and back again.
namespace levels {
void start_game(Script& script);  // unless it runs already
void enter(Script& script, double code);
void reach_battle(Script& script, const std::vector<int>& cards = {});  // chosen where there is a choice
void hear_talk(Script& script, const std::string& until = {});
void answer_talk();  // a click that leads on
// Nobody who comes lives long, until the reward lies there or EXPR holds; fails after so many frames.
void play_out(Script& script, int frames, const std::string& until = {});
// Drags the open map with the right button where it must, as far as it can be moved.
void point_at(Script& script, Ref<Instance> wanted);
// In by its button on the open map, played out, and through all that is told on the way back. Without
// a number it goes on with the level that is open already.
void walk(Script& script, int number);
void win(Script& script);
void save(Script& script);
void load(Script& script);
// Runs on, then the same again from a saved game after a long pause; fails at the first field that became another.
void compare_futures(Script& script, int frames);
}  // namespace levels
