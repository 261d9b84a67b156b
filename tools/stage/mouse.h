#pragma once

class Instance;

// The player's mouse. A click is seen by the next frame.
namespace mouse {
void point_at(double x, double y);  // in the room
void point_at(const Instance& instance);
void click();
}  // namespace mouse
