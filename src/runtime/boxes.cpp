/*
 * Puts a question to the player and waits for the answer, or takes it from a queue of scripted
 * answers without drawing anything. Unscripted, the public functions go through run, which folds
 * the text, lays the box out once and then loops over window events, keys, mouse and drawing until
 * a button is chosen. Typed answers collect in an Entry that the caller owns and reads after run
 * returns. Button order matters: callers take number 0 as the first choice, and the last one must
 * suit being dismissed.
 */
#include <chrono>
#include <stdexcept>
#include <thread>
#include <utility>

#include "canvas.h"
#include "fields.h"
#include "input.h"
#include "sound.h"
#include "utf.h"
#include "window.h"

// The game's own message boxes: parchment on wood, over the frame in which they opened.

bool answers_are_scripted = false;
std::deque<std::string>& scripted_answers() {
  static std::deque<std::string> answers;
  return answers;
}

namespace {
constexpr Colour wood{154, 103, 61}, dark_wood{95, 61, 40}, parchment{246, 236, 210}, shade{213, 193, 150},
    ink{43, 36, 48}, gold{255, 215, 94};
constexpr double widest_line = 560, line_height = 22, margin = 24, button_width = 112, button_height = 32;

// Takes the oldest scripted answer off the queue. With the queue empty it gives unless_scripted,
// or throws if that is empty too, so a question nobody foresaw stops the run instead of waiting
// for a player.
std::string next_answer(const std::string& text, const std::string& unless_scripted = "") {
  auto& answers = scripted_answers();
  if (answers.empty() && !unless_scripted.empty()) return unless_scripted;
  if (answers.empty()) throw std::runtime_error("no answer is scripted for the box: " + text);
  std::string answer = answers.front();
  answers.pop_front();
  return answer;
}

// Breaks lines that are wider than the box can be, never before a mark that ends a phrase.
std::string fold(std::string text) {
  while (!text.empty() && text.back() == '\n') text.pop_back();
  // The newline is listed too, so a full line is never broken just before its own line break,
  // which would leave an empty line.
  const std::string ends_phrase = "\n。，、；：！？”）";
  std::string folded, line;
  for (std::string_view rest = text; !rest.empty();) {
    const std::string letter = first_characters(rest, 1);
    take_character(rest);
    // A closing mark may push its line past the limit. lay_out measures the folded text, so the
    // panel grows with it.
    if (ends_phrase.find(letter) == ends_phrase.npos && text_width(line + letter) > widest_line) {
      folded += line + "\n";
      line.clear();
    }
    line += letter;
    if (letter == "\n") folded += std::exchange(line, "");
  }
  return folded + line;
}

// What the player types into a box.
struct Entry {
  std::string text;
  bool digits_only = false;
  bool proposed = true;  // the first letter typed takes the proposal's place
  int erasing = 0;       // how long the erasing key has been held

  void read() {
    // Counts frames, not time: the first frame of a press erases once, then nothing happens until
    // the 26th, from which each frame erases.
    erasing = key_held(key::backspace) ? erasing + 1 : 0;
    const bool erase = erasing == 1 || erasing > 25;
    // The proposal goes as a whole, whether the player types over it or erases.
    if (proposed && (erase || !typed_text().empty())) {
      text.clear();
      proposed = false;
    }
    // Goes byte by byte. Characters of several bytes stay whole in free text, and in a number none
    // of their bytes pass. A minus sign counts only as the first character.
    for (const char letter : typed_text()) {
      const bool digit = (letter >= '0' && letter <= '9') || (letter == '-' && text.empty());
      if (digit || !digits_only) text += letter;
    }
    // Emptied here so that the next frame doesn't add the same letters again.
    set_typed_text("");
    if (erase) text = first_characters(text, character_count(text) - 1);
  }
  std::optional<int64_t> number() const {
    int64_t value = 0;
    return read_number(text, value) ? std::optional(value) : std::nullopt;
  }
};

struct BoxLayout {
  Box panel, entry;
  std::vector<Box> buttons;
};
// Places everything on the 800 x 600 layer, centred. The text must be folded already, since lines
// are counted by their newlines.
BoxLayout lay_out(const std::string& text, size_t buttons, bool has_entry) {
  const double lines = 1 + double(std::count(text.begin(), text.end(), '\n'));
  const double width =
      std::max({text_width(text), buttons * (button_width + 16), has_entry ? 360.0 : 240.0}) + 2 * margin;
  // One line without an entry gives 22 + 32 + 48 + 18 = 120. The 44 for an entry holds its height
  // of 28 and a gap of 8 on either side.
  const double height = lines * line_height + (has_entry ? 44 : 0) + button_height + 2 * margin + 18;
  BoxLayout layout;
  const double left = std::round((800 - width) / 2), top = std::round((600 - height) / 2);
  layout.panel = {left, top, left + width, top + height};
  const double entry_top = top + margin + lines * line_height + 8;
  layout.entry = {left + margin, entry_top, left + width - margin, entry_top + 28};
  for (size_t i = 0; i < buttons; ++i) {
    // Each button has a slot of 128 with 8 free on both sides. Two buttons start at 400 - 128 + 8
    // = 280 and at 408, so the row is centred on 400.
    const double x = std::round(400 + (double(i) - double(buttons) / 2) * (button_width + 16) + 8);
    const double y = layout.panel.bottom - margin - button_height;
    layout.buttons.push_back({x, y, x + button_width, y + button_height});
  }
  return layout;
}

Box grown(const Box& box, double by) { return {box.left - by, box.top - by, box.right + by, box.bottom + by}; }

void draw(const BoxLayout& layout, const std::string& text, const std::vector<std::string>& names, size_t chosen,
          const Entry* entry, bool caret) {
  draw_rectangle({0, 0, 800, 600}, {colour::black, 0.45});
  draw_round_rectangle(grown(layout.panel, 12), 12, {ink});
  draw_round_rectangle(grown(layout.panel, 10), 10, {wood});
  draw_round_rectangle(grown(layout.panel, 3), 5, {dark_wood});
  draw_round_rectangle(layout.panel, 4, {parchment});
  draw_text(layout.panel.left + margin, layout.panel.top + margin, text, {.colour = ink, .line_height = line_height});
  if (entry) {
    draw_rectangle(layout.entry, {colour::white});
    draw_rectangle(layout.entry, {dark_wood, 1, 1});
    const double end = layout.entry.left + 8 + text_width(entry->text);
    // Shaded like a selection, to show that typing will replace it.
    if (entry->proposed)
      draw_rectangle({layout.entry.left + 7, layout.entry.top + 4, end + 1, layout.entry.bottom - 4}, {shade});
    draw_text(layout.entry.left + 8, layout.entry.top + 5, entry->text, {.colour = ink});
    if (caret) draw_rectangle({end + 1, layout.entry.top + 5, end + 2, layout.entry.bottom - 5}, {ink});
  }
  for (size_t i = 0; i < names.size(); ++i) {
    const Box& button = layout.buttons[i];
    draw_round_rectangle(grown(button, 2), 8, {i == chosen ? ink : dark_wood});
    draw_round_rectangle(button, 6, {i == chosen ? Colour{184, 128, 80} : wood});
    draw_text(
        (button.left + button.right) / 2, (button.top + button.bottom) / 2, names[i],
        {.font = fntText12, .colour = i == chosen ? gold : parchment, .align = Align::Centre, .valign = Align::Middle});
  }
}

// Halts the game until a button is chosen, and gives its number. The last button is what Escape and closing mean.
size_t run(const std::string& text, const std::vector<std::string>& names, size_t chosen = 0, Entry* entry = nullptr) {
  // The game's typed text is put aside here and given back at the end, as the box uses the same
  // buffer.
  const std::string folded = fold(text), typed_before = typed_text();
  const BoxLayout layout = lay_out(folded, names.size(), entry != nullptr);
  audio::halt(true);
  input::forget();
  set_typed_text("");
  // names must not be empty: this would wrap round, and the steps below divide by its size.
  const size_t last = names.size() - 1;
  bool answered = false;
  for (int frame = 0; !answered; ++frame) {
    const bool open = window::pump();
    window::show_pointer(Pointer::Arrow);
    input::latch();
    if (entry) entry->read();
    if (key_pressed(key::tab) || key_pressed(key::right)) chosen = (chosen + 1) % names.size();
    // Adding last is one step back that can't go below zero: with two buttons, 0 becomes 1 and 1
    // becomes 0.
    if (key_pressed(key::left)) chosen = (chosen + last) % names.size();
    for (size_t i = 0; i < names.size(); ++i) {
      if (!layout.buttons[i].holds(mouse_screen_x(), mouse_screen_y())) continue;
      chosen = i;
      // The pointer resting on a button chooses it in every frame, overruling the arrow keys; only
      // releasing the mouse button answers.
      answered = mouse_released(MouseButton::Left);
    }
    answered = answered || key_released(key::enter);
    // An unreadable number keeps the box open. This has to come before the Escape check, which
    // must be able to leave even then.
    if (answered && chosen == 0 && entry && entry->digits_only && !entry->number()) answered = false;
    if (key_released(key::escape) || !open) {
      chosen = last;
      answered = true;
    }
    // The caret shows for 30 frames and hides for 30.
    canvas::draw_interlude([&] { draw(layout, folded, names, chosen, entry, frame / 30 % 2 == 0); });
    std::this_thread::sleep_for(std::chrono::milliseconds(15));
  }
  input::forget();
  set_typed_text(typed_before);
  audio::halt(false);
  return chosen;
}
}  // namespace

void show_message(const std::string& text) {
  if (answers_are_scripted) next_answer(text);
  else run(text, {"确定"});
}

bool ask(const std::string& question) {
  if (answers_are_scripted) return next_answer(question) == "yes";
  return run(question, {"是", "否"}) == 0;
}

// Gives nothing when cancelled, while an empty text is an answer of its own.
std::optional<std::string> ask_text(const std::string& question, const std::string& proposal) {
  if (answers_are_scripted) {
    const std::string answer = next_answer(question);
    return answer == "cancel" ? std::nullopt : std::optional(answer);
  }
  Entry entry{proposal};
  return run(question, {"确定", "取消"}, 0, &entry) == 0 ? std::optional(entry.text) : std::nullopt;
}

// Scripted text that can't be read as a number also gives nothing, just as "cancel" does.
std::optional<int64_t> ask_number(const std::string& question, int64_t proposal) {
  Entry entry{std::to_string(proposal), true};
  if (answers_are_scripted) {
    entry.text = next_answer(question);
    return entry.text == "cancel" ? std::nullopt : entry.number();
  }
  return run(question, {"确定", "取消"}, 0, &entry) == 0 ? entry.number() : std::nullopt;
}

// Ignoring is chosen at first and is also what Escape means, so aborting takes a deliberate step.
// Scripted runs ignore errors for which no answer is queued.
ErrorAnswer show_error(const std::string& text, const std::string& abort, const std::string& ignore) {
  if (answers_are_scripted) return next_answer(text, "ignore") == "abort" ? ErrorAnswer::Abort : ErrorAnswer::Ignore;
  return run(text, {abort, ignore}, 1) == 0 ? ErrorAnswer::Abort : ErrorAnswer::Ignore;
}
