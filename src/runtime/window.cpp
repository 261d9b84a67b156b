/*
 * Owns the SDL window and its OpenGL context and passes the system's events to the input module.
 * After start, each frame calls pump, which handles the waiting events and tells whether to go on,
 * and show, which brings the picture to the screen; stop releases everything. The state lives in
 * the variables below, and `hidden` switches off most of what would touch a real desktop.
 */
#include "window.h"

#include <SDL.h>

#include <cctype>
#include <csignal>
#include <map>
#include <utility>

#include "canvas.h"
#include "failure.h"
#include "input.h"

namespace {
SDL_Window* window_handle = nullptr;
SDL_GLContext context = nullptr;
bool hidden = false;  // the stage's: always in front, its pointer goes where it is told
bool appeared = false;
// Also written by a signal handler, hence the type. Once true it stays so until the next start,
// and pump returns false.
volatile std::sig_atomic_t closing = false;
// Filled as pointers are first needed and freed in stop.
std::map<Pointer, SDL_Cursor*> cursors;
Pointer shown_pointer = Pointer::Arrow;

// Works at any stage of start, since stop skips whatever has not been created yet.
[[noreturn]] void give_up(const char* sentence) {
  window::stop();
  fail(sentence);
}

// A key that says neither a Latin letter nor a digit is known by its place, as on a Russian keyboard; a letter that
// another key says stays there, as on a Dvorak one.
SDL_Keycode code_of(const SDL_Keysym& key) {
  // The limit comes first because isalnum accepts no more than the values of a byte.
  if (key.sym < 128 && std::isalnum(key.sym)) return key.sym;
  if (key.scancode == SDL_SCANCODE_GRAVE) return SDLK_BACKQUOTE;
  if (key.scancode < SDL_SCANCODE_A || key.scancode > SDL_SCANCODE_Z) return key.sym;
  // Both the scancodes and the key codes run from A to Z without gaps, so the distance carries
  // over.
  const SDL_Keycode letter = SDLK_a + (key.scancode - SDL_SCANCODE_A);
  // On a Russian layout no key says "a", so the key in its place stands for it. On Dvorak the key
  // in the place of Q says an apostrophe and another key says "q", so the apostrophe stays.
  return SDL_GetScancodeFromKey(letter) == SDL_SCANCODE_UNKNOWN ? letter : key.sym;
}

// Turns SDL's code into the game's key number; left and right modifiers share one. 0 means that
// the game has no such key, and pass_on then drops it.
int key_number(SDL_Keycode code) {
  if ((code >= SDLK_a && code <= SDLK_z)) return code - SDLK_a + 'A';
  if (code >= SDLK_0 && code <= SDLK_9) return code;
  if (code >= SDLK_F1 && code <= SDLK_F12) return code - SDLK_F1 + key::f1;
  // SDL puts the keypad's 0 behind its 9, so it needs a case of its own below.
  if (code >= SDLK_KP_1 && code <= SDLK_KP_9) return code - SDLK_KP_1 + key::num0 + 1;
  switch (code) {
    case SDLK_KP_0: return key::num0;
    case SDLK_BACKSPACE: return key::backspace;
    case SDLK_TAB: return key::tab;
    case SDLK_RETURN:
    case SDLK_KP_ENTER: return key::enter;
    case SDLK_LSHIFT:
    case SDLK_RSHIFT: return key::shift;
    case SDLK_LCTRL:
    case SDLK_RCTRL: return key::control;
    case SDLK_LALT:
    case SDLK_RALT: return key::alt;
    case SDLK_PAUSE: return key::pause;
    case SDLK_ESCAPE: return key::escape;
    case SDLK_SPACE: return key::space;
    case SDLK_PAGEUP: return key::page_up;
    case SDLK_PAGEDOWN: return key::page_down;
    case SDLK_END: return key::end;
    case SDLK_HOME: return key::home;
    case SDLK_LEFT: return key::left;
    case SDLK_UP: return key::up;
    case SDLK_RIGHT: return key::right;
    case SDLK_DOWN: return key::down;
    case SDLK_INSERT: return key::insert;
    case SDLK_DELETE: return key::del;
    case SDLK_APPLICATION:
    case SDLK_MENU: return key::menu;
    case SDLK_SLASH: return key::slash;
    case SDLK_BACKQUOTE: return key::backquote;
    default: return 0;
  }
}

MouseButton button_of(uint8_t button) {
  return button == SDL_BUTTON_RIGHT    ? MouseButton::Right
         : button == SDL_BUTTON_MIDDLE ? MouseButton::Middle
                                       : MouseButton::Left;
}

void move_pointer(int x, int y) {
  const Point at = canvas::window_to_screen(x, y);
  input::move_to(at.x, at.y);
}

// An input method lists its words below the place where the player types, which is where he clicked.
void show_words_at(int x, int y) {
  const SDL_Rect line{x, y, 1, window::height() / 30};
  // Without active text input there is no word list to place.
  if (SDL_IsTextInputActive()) SDL_SetTextInputRect(&line);
}

// Told to SDL at the start instead, a smallest size would hold up the first picture by 100 ms.
void keep_readable(int width, int height) {
  constexpr int least_width = 400, least_height = 300;
  // Only the side that is too short grows: 300 x 500 becomes 400 x 500.
  if (width < least_width || height < least_height)
    window::set_size(std::max(width, least_width), std::max(height, least_height));
}

// While the input method is kept out no text arrives: what the keys say counts as typed all the same.
void type_by_key(SDL_Keycode code) {
  // Key codes name the key without Shift, so letters arrive here as small ones.
  if (code >= SDLK_SPACE && code <= SDLK_z) input::text({char(code)});
}

void pass_on(const SDL_Event& event) {
  switch (event.type) {
    case SDL_QUIT: closing = true; break;
    case SDL_KEYDOWN:
      if (const int key = key_number(code_of(event.key.keysym))) input::key_down(key);
      // Only while text input is off; otherwise SDL_TEXTINPUT brings the same letter and it would
      // be typed twice.
      if (!SDL_IsTextInputActive()) type_by_key(code_of(event.key.keysym));
      break;
    case SDL_KEYUP:
      if (const int key = key_number(code_of(event.key.keysym))) input::key_up(key);
      break;
    case SDL_TEXTINPUT: input::text(event.text.text); break;
    case SDL_MOUSEMOTION: move_pointer(event.motion.x, event.motion.y); break;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      // Further buttons are dropped here, because button_of would take them for the left one.
      if (event.button.button > SDL_BUTTON_RIGHT) break;
      // The pointer moves first, so that the click counts at its own place even if no motion event
      // came before it.
      move_pointer(event.button.x, event.button.y);
      show_words_at(event.button.x, event.button.y);
      if (event.type == SDL_MOUSEBUTTONDOWN) input::button_down(button_of(event.button.button));
      else input::button_up(button_of(event.button.button));
      break;
    case SDL_WINDOWEVENT:
      if (event.window.event == SDL_WINDOWEVENT_RESIZED) keep_readable(event.window.data1, event.window.data2);
      break;
    case SDL_MOUSEWHEEL: input::wheel(event.wheel.y); break;
    default: break;
  }
}

struct Pair {
  int first = 0, second = 0;
};
// Like position and desktop, this gives zeros while there is no window.
Pair size() {
  Pair size;
  if (window_handle) SDL_GL_GetDrawableSize(window_handle, &size.first, &size.second);
  return size;
}
Pair position() {
  Pair position;
  if (window_handle) SDL_GetWindowPosition(window_handle, &position.first, &position.second);
  return position;
}
Pair desktop() {
  SDL_DisplayMode mode{};
  // A negative index means that SDL could not tell the display; the first one is asked instead.
  if (window_handle) SDL_GetDesktopDisplayMode(std::max(SDL_GetWindowDisplayIndex(window_handle), 0), &mode);
  return {mode.w, mode.h};
}

// Holds for one pump only: whoever wants the keys for longer has to call keep_keys again before
// each one.
bool keys_are_kept = false;
void let_input_method_in(bool in) {
  // SDL is called only when the state changes. A hidden window keeps the text input that start
  // switched on.
  if (hidden || in == (SDL_IsTextInputActive() == SDL_TRUE)) return;
  if (in) SDL_StartTextInput();
  else SDL_StopTextInput();
}

// May be set before the window exists; start then opens it in full screen.
bool wants_full_screen = false;  // a hidden window keeps its size, so that pictures of the stage stay comparable
}  // namespace

namespace window {
void start(bool hide) {
  hidden = hide;
  appeared = false;
  closing = false;
  // Must come before SDL_Init, which chooses the driver.
  if (hidden) SDL_setenv("SDL_VIDEODRIVER", "offscreen", true);
  SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
  SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
  // std::signal returns the former handler, so an ignored SIGHUP is noticed just after it was
  // replaced and is set to be ignored again.
  if (hidden) SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");  // nobody reads its events: Ctrl+C and `timeout` end it
  else if (std::signal(SIGHUP, [](int) { closing = true; }) == SIG_IGN)  // its terminal is closed
    std::signal(SIGHUP, SIG_IGN);                                        // `nohup`: it is to stay
  // Without any display SDL would run a game that nobody sees, unless that is asked for.
  const bool any_driver = SDL_getenv("SDL_VIDEODRIVER") != nullptr;
  if (SDL_Init(SDL_INIT_VIDEO) || (!any_driver && SDL_GetCurrentVideoDriver() == std::string("offscreen"))) {
    give_up("无法打开游戏窗口：找不到可用的显示器。");
  }
  // These attributes have to be set before the window is created, as SDL uses them for both window
  // and context.
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
  const auto filling = wants_full_screen && !hidden ? SDL_WINDOW_FULLSCREEN_DESKTOP : SDL_WindowFlags{};
  // Created hidden, so that the player first sees it when show has a picture for it.
  window_handle = SDL_CreateWindow("Vantro", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, 800, 600,
                                   SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_HIDDEN | filling);
  if (window_handle) context = SDL_GL_CreateContext(window_handle);
  // The context is also null when the window could not be created, so one check covers both.
  if (!context) give_up("无法启动游戏：显卡或驱动不支持 OpenGL 3.3。");
  // A visible window waits for the screen's refresh at each swap; a hidden one runs as fast as it
  // can.
  SDL_GL_SetSwapInterval(hidden ? 0 : 1);
  SDL_StartTextInput();
}

// The context goes before its window, and SDL itself last. The handles become null, so a second
// call finds nothing to free twice.
void stop() {
  for (const auto& [pointer, cursor] : cursors) SDL_FreeCursor(cursor);
  cursors.clear();
  if (context) SDL_GL_DeleteContext(std::exchange(context, nullptr));
  if (window_handle) SDL_DestroyWindow(std::exchange(window_handle, nullptr));
  SDL_Quit();
}

bool pump() {
  let_input_method_in(!std::exchange(keys_are_kept, false));
  for (SDL_Event event; SDL_PollEvent(&event);) pass_on(event);
  // Comes after the events, which may have changed the pointer that is wanted.
  show_pointer(input::pointer());
  return !closing;
}

void show() {
  if (!std::exchange(appeared, true)) SDL_ShowWindow(window_handle);  // later on the player may have minimised it
  SDL_GL_SwapWindow(window_handle);
}

void show_pointer(Pointer pointer) {
  if (hidden || pointer == shown_pointer) return;
  shown_pointer = pointer;
  SDL_ShowCursor(pointer == Pointer::None ? SDL_DISABLE : SDL_ENABLE);
  if (pointer == Pointer::None) return;
  // A reference into the map: a new entry starts as null, and the cursor created below is kept
  // there for the next time.
  SDL_Cursor*& cursor = cursors[pointer];
  if (!cursor) {
    cursor = SDL_CreateSystemCursor(pointer == Pointer::Hand   ? SDL_SYSTEM_CURSOR_HAND
                                    : pointer == Pointer::Text ? SDL_SYSTEM_CURSOR_IBEAM
                                    : pointer == Pointer::Drag ? SDL_SYSTEM_CURSOR_SIZEALL
                                                               : SDL_SYSTEM_CURSOR_ARROW);
  }
  SDL_SetCursor(cursor);
}

void set_caption(const std::string& caption) { SDL_SetWindowTitle(window_handle, caption.c_str()); }
void set_full_screen(bool on) {
  wants_full_screen = on;
  // Before start, and for a hidden window, the wish is only remembered.
  if (window_handle && !hidden) SDL_SetWindowFullscreen(window_handle, on ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
}
bool full_screen() { return wants_full_screen; }
// SDL accepts only sizes above zero.
void set_size(int width, int height) { SDL_SetWindowSize(window_handle, std::max(width, 1), std::max(height, 1)); }
void set_position(int x, int y) { SDL_SetWindowPosition(window_handle, x, y); }
void centre() { set_position(SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED); }
int width() { return size().first; }
int height() { return size().second; }
int left() { return position().first; }
int top() { return position().second; }
int desktop_width() { return desktop().first; }
int desktop_height() { return desktop().second; }
bool has_focus() { return hidden || SDL_GetWindowFlags(window_handle) & SDL_WINDOW_INPUT_FOCUS; }
// SDL forgets that a maximised window is minimised, but never that it is hidden.
bool minimised() { return appeared && SDL_GetWindowFlags(window_handle) & SDL_WINDOW_HIDDEN; }

// Input learns the new place at once instead of waiting for a motion event. For a hidden window
// that is all that happens, as there is no real pointer to move.
void put_mouse(double screen_x, double screen_y) {
  if (!has_focus()) return;
  input::move_to(screen_x, screen_y);
  const Point at = canvas::screen_to_window(screen_x, screen_y);
  if (!hidden) SDL_WarpMouseInWindow(window_handle, int(std::lround(at.x)), int(std::lround(at.y)));
}

void keep_keys() { keys_are_kept = true; }

// A hidden window opens nothing and reports success.
bool open_web_page(const std::string& address) { return hidden || SDL_OpenURL(address.c_str()) == 0; }

void report_failure(const std::string& text) {
  if (!hidden) SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, "Vantro", text.c_str(), nullptr);
}
}  // namespace window
