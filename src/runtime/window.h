#pragma once
#include <cstdint>
#include <deque>
#include <optional>
#include <string>

#include "input.h"

// The window on the desktop, its message boxes, and the few things of the system that the game touches.

namespace window {
void start(bool hidden);  // throws with one clear sentence: no display, no OpenGL 3.3
void stop();
bool pump();  // passes on what happened to `input`; false: the player closed the window
void show();  // what was drawn
void show_pointer(Pointer pointer);
void set_caption(const std::string& caption);
void set_full_screen(bool on);  // before the start: it opens like that
bool full_screen();
void set_size(int width, int height);
void set_position(int x, int y);
void centre();
int width();
int height();
int left();
int top();
int desktop_width();
int desktop_height();
bool has_focus();
bool minimised();
void put_mouse(double screen_x, double screen_y);  // the real pointer; only while the game has the focus
void keep_keys();  // in each frame in which letters and digits are orders: no input method makes words of them
bool open_web_page(const std::string& address);
void report_failure(const std::string& text);  // the desktop's own box, for when the game can't go on
}  // namespace window

// The game's own boxes. They halt the whole game, sound included, and no press or key leaks out of them.
void show_message(const std::string& text);
bool ask(const std::string& question);
std::optional<std::string> ask_text(const std::string& question, const std::string& proposal = "");  // none: cancelled
std::optional<int64_t> ask_number(const std::string& question, int64_t proposal = 0);
enum class ErrorAnswer { Abort, Ignore };
ErrorAnswer show_error(const std::string& text, const std::string& abort = "中止", const std::string& ignore = "忽略");

// The stage answers boxes from a script. A question without an answer there is an error; other errors are ignored.
std::deque<std::string>& scripted_answers();
extern bool answers_are_scripted;
