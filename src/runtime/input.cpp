/*
 * Gathers presses, wheel steps and pointer moves as they arrive and, at each latch, turns them
 * into the state for the coming frame. The feeding functions write the pending side; the questions
 * about keys, buttons, wheel and position read the latched side. Typed text, the pointer's shape
 * and a taken press bypass the latch and count at once.
 */
#include "input.h"

#include <array>

namespace {

// What has arrived since the last frame, and what holds for this one. A press and its release within one frame both
// count.
template <size_t N>
struct Switches {
  std::array<bool, N> held{}, pressed{}, released{}, down_now{}, went_down{}, went_up{};

  void down(size_t n) {
    // A down that repeats while the key is held makes no new press. A negative number, cast to
    // size_t, is huge and ends here as well.
    if (n >= N || down_now[n]) return;
    down_now[n] = went_down[n] = true;
  }
  void up(size_t n) {
    if (n >= N || !down_now[n]) return;
    down_now[n] = false;
    went_up[n] = true;
  }
  void latch() {
    pressed = went_down;
    released = went_up;
    // After a quick tap down_now is false again but went_down is still true, so the key reads as
    // held for one frame.
    for (size_t n = 0; n < N; ++n) held[n] = down_now[n] || went_down[n];
    went_down = went_up = {};
  }
};

Switches<256> keys;
Switches<3> buttons;
int wheel_now = 0, wheel_next = 0;
bool press_taken = false;
double pointer_x = 0, pointer_y = 0, next_x = 0, next_y = 0;
std::string typed;
Pointer shape = Pointer::Arrow;

template <size_t N>
bool at(const std::array<bool, N>& list, int n) {
  return n >= 0 && n < static_cast<int>(N) && list[static_cast<size_t>(n)];
}

}  // namespace

bool key_pressed(int key) { return at(keys.pressed, key); }
bool key_released(int key) { return at(keys.released, key); }
bool key_held(int key) { return at(keys.held, key); }

bool mouse_pressed(MouseButton button) { return at(buttons.pressed, static_cast<int>(button)); }
bool mouse_released(MouseButton button) { return at(buttons.released, static_cast<int>(button)); }
bool mouse_held(MouseButton button) { return at(buttons.held, static_cast<int>(button)); }
bool press_is_taken() { return press_taken; }
int mouse_wheel() { return wheel_now; }

double mouse_screen_x() { return pointer_x; }
double mouse_screen_y() { return pointer_y; }

const std::string& typed_text() { return typed; }
void set_typed_text(std::string text) { typed = std::move(text); }
void set_pointer(Pointer pointer) { shape = pointer; }

namespace input {

void key_down(int key) { keys.down(static_cast<size_t>(key)); }
void key_up(int key) { keys.up(static_cast<size_t>(key)); }
void button_down(MouseButton button) { buttons.down(static_cast<size_t>(button)); }
void button_up(MouseButton button) { buttons.up(static_cast<size_t>(button)); }
void wheel(int steps) { wheel_next += steps; }
void move_to(double screen_x, double screen_y) { next_x = screen_x, next_y = screen_y; }
void text(const std::string& more) { typed += more; }

void take_press() { press_taken = true; }

void latch() {
  keys.latch();
  buttons.latch();
  press_taken = false;
  wheel_now = wheel_next;
  wheel_next = 0;
  pointer_x = next_x, pointer_y = next_y;
}

// Clears down_now too: a key still held needs a new down to count, and the up that follows is
// ignored. Typed text and the pointer's position stay.
void forget() {
  keys = {};
  buttons = {};
  wheel_now = wheel_next = 0;
}

Pointer pointer() { return shape; }

}  // namespace input
