#pragma once
#include <string_view>

#include "runtime/hook.h"

// Talks. Their presenter is in story/; who takes part and says what stands in assets/talks/.

// A talk is told by chapter, level and its first line.
void talk_start(int place, int time, int order);
constexpr int after_victory = 51;  // the line with which the talk begins that follows a won level

bool somebody_talks();

// Somebody joins it by himself, as a boss who wakes up does: `dozudor`, the face that he makes, -1 left or 1 right.
void talk_join(std::string_view name, int image, int side);

// How the level goes on after a talk.
enum class TalkEnd {
  LeaveLevel,
  ToMonsters,   // the view goes to the monsters' side: preview and choice of cards
  ToCardChoice  // it is there already
};
void talk_over(TalkEnd end);

// Answered by the presenter.
namespace hook {
inline constinit Hook<void(int place, int time, int order)> show_talk;
inline constinit Hook<void(std::string_view name, int image, int side)> enter_talk;
}  // namespace hook
