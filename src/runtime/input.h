#pragma once
#include <string>

// Keys and mouse as they stood at the beginning of the frame: "pressed" reads the same in every phase.

enum class MouseButton { Left, Right, Middle };

// Keys are numbers: letters and digits their capital characters, the rest as below.
namespace key {
inline constexpr int backspace = 8, tab = 9, enter = 13, shift = 16, control = 17, alt = 18, pause = 19, escape = 27,
                     space = 32, page_up = 33, page_down = 34, end = 35, home = 36, left = 37, up = 38, right = 39,
                     down = 40, insert = 45, del = 46, slash = 47, menu = 93, num0 = 96, f1 = 112, backquote = 192;
constexpr int f(int number) { return f1 + number - 1; }
}  // namespace key

bool key_pressed(int key);  // went down in this frame
bool key_released(int key);
bool key_held(int key);

bool mouse_pressed(MouseButton button);
bool mouse_released(MouseButton button);
bool mouse_held(MouseButton button);
bool press_is_taken();  // by something under the pointer that shows the hand
int mouse_wheel();      // steps in this frame, up is positive

double mouse_x();  // in the room, by the view as it stands
double mouse_y();
double mouse_screen_x();  // on the 800 x 600 screen layer
double mouse_screen_y();

// Text typed, by any input method, since it was last emptied.
const std::string& typed_text();
void set_typed_text(std::string text);

enum class Pointer { Arrow, Drag, Hand, Text, None };  // where several are asked for, the last of these wins
void set_pointer(Pointer pointer);

// Feeds the game: the window's events, or the stage's script. What arrives during a frame counts in the next.
namespace input {
void key_down(int key);
void key_up(int key);
void button_down(MouseButton button);
void button_up(MouseButton button);
void wheel(int steps);
void move_to(double screen_x, double screen_y);
void text(const std::string& typed);
void take_press();
void latch();   // at the beginning of a frame
void forget();  // after a message box: no press leaks out of it
Pointer pointer();
}  // namespace input
