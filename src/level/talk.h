#pragma once
#include <string_view>
#include <vector>

#include "runtime/hook.h"

// Talks in a level. The presenter of all talks is in story/.

struct Speaker {
  std::string_view name;  // `villager`, `orant`: the names of the presenter's cast
  int picture = 1;        // of his portrait, from 1
  int side = 0;           // -1 left, 1 right, 0 where he usually stands
};
using Cast = std::vector<Speaker>;

// Answered by the presenter.
namespace hook {
inline constinit Hook<void(int place, int time, int order, const Cast& cast)> show_talk;
inline constinit Hook<void(const Speaker& speaker)> enter_talk;  // somebody joins it by himself: a boss who wakes up
}

// A talk is told by chapter, level and its first line.
void character_start(int place, int time, int order, const Cast& cast);

// How the level goes on after a talk.
enum class TalkEnd {
  LeaveLevel,
  ToMonsters,     // the view goes to the monsters' side: preview and choice of cards
  ToCardChoice    // it is there already
};
void character_over(TalkEnd end);
