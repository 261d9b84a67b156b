/*
 * Shows a box with one text field and turns what is typed there into a player's name. write_name
 * creates the box and calls ask, which sets the wording and the buttons; clicks, keys and step
 * then edit input, and end_step acts on the answer left in choice. confirm checks the name and
 * either refuses it, leaving the box open, or hands over to accept, which writes it and reloads
 * what depends on it. The caret is counted in characters while the string is indexed in bytes, so
 * edits convert between the two.
 */
#include "assets.h"
#include "button.h"
#include "core/progress.h"
#include "core/saves.h"
#include "core/texts.h"
#include "players.h"
#include "runtime/canvas.h"
#include "runtime/files.h"
#include "runtime/utf.h"
#include "runtime/window.h"
#include "runtime/world.h"

// The box that asks for a player's name. What is typed goes into its field once that has been clicked.

namespace {

constexpr int longest = 10;  // characters, as many as a player's file keeps
constexpr double widest = 80;

struct NameAnswer {
  std::string_view name, answer;
};
// Compared with the whole name and by case, which is why one of them stands here in both
// spellings.
constexpr NameAnswer refusals[] = {
    {"Torvelle", "孩子，我觉得你应该起个自己\n的名字"},
    {"ӵ", "我和Torvelle意见一致"},
    {"Orvasel", "所以，你是想要取代我吗？"},
    {"gcc", "这个名字已经被某个人取了！"},
    {"GCC", "这个名字已经被某个人取了！"},
    {"简慢", "简慢已经叫这个了。\n他晚点来。"},
    {"114514", "臭死了啊啊啊啊啊，啊啊啊啊！"},
};
// Unlike a refusal, a greeting is only shown: confirm goes on and the name is accepted.
constexpr NameAnswer greetings[] = {
    {"KORV482", "欢迎来到指令的世界！"},
    {"KORV482_EX", "欢迎来到指令的世界！"},
    {"QWMT", "当心你的背后"},
    {"QWMT_EX", "当心你的背后"},
};
// The result points into one of the tables above, so it stays valid; nullptr means the name isn't
// listed.
const NameAnswer* find(std::span<const NameAnswer> answers, std::string_view name) {
  const auto found = std::ranges::find(answers, name, &NameAnswer::name);
  return found == answers.end() ? nullptr : &*found;
}

bool taken(const std::string& name) {
  // Numbers may have gaps where a player was deleted, so the loop runs to the highest possible one
  // and skips missing files.
  for (int player = 1; player <= global::HighestPlayer; ++player)
    if (file_exists(user_path(player)) && save_read_name(user_path(player)) == name) return true;
  return false;
}

// A player's file has two bytes for each character: rarer ones would come back as others.
std::string kept(std::string_view typed) {
  std::string text;
  // take_character shortens the view, which ends the loop. U+4E2D is kept, U+1F600 is dropped.
  while (!typed.empty())
    if (const char32_t c = take_character(typed); c < 0x10000) append_character(text, c);
  return text;
}

class InputDialog : public SecondDialog {
 public:
  NameOf type = NameOf::FirstPlayer;
  int player = 0;
  // text is the line above the field: the request at first, later the reason for a refusal.
  std::string input = "tovel", text;
  bool proposed = true;  // nobody has touched it yet: what is typed takes its place
  bool typing = false;   // what is typed arrives
  int caret_index = 0;   // characters before the caret
  int caret_timer = 0;

  FIELDS(SecondDialog, type, player, input, text, proposed, typing, caret_index, caret_timer)

  void ask(NameOf whose, int number) {
    type = whose;
    player = number;
    if (type == NameOf::FirstPlayer) {  // he must have one
      text = global::strEnterYourName;
      add_button(78, ButtonType::Yes, global::strConfirm);
    } else {
      text = type == NameOf::NewPlayer ? global::strEnterNewPlayerName : global::strEnterNewName;
      add_button(16, ButtonType::Yes, global::strConfirm);
      add_button(142, ButtonType::No, global::strCancel);
    }
  }

  void pressed_anywhere(MouseButton button) override {
    if (button != MouseButton::Left) return;
    // A left click outside the field ends the typing. The click doesn't move the caret.
    typing = over_field();
    caret_timer = 0;
  }

  void key_pressed(int key) override {
    if (!typing) return;
    // The proposed name goes as a whole. An arrow key instead keeps it for editing, since any key
    // handled here ends the proposal.
    if (proposed && (key == key::backspace || key == key::del)) input.clear();
    else if (key == key::backspace && caret_index > 0) erase(--caret_index);
    else if (key == key::del) erase(caret_index);
    else if (key == key::left) --caret_index;
    else if (key == key::right) ++caret_index;
    else return;
    proposed = false;
    caret_timer = 0;
  }

  void step() override {
    // Runs from 0 to 29. draw shows the caret up to 15, so setting the timer to 0 makes it visible
    // at once after a click or an edit.
    caret_timer = (caret_timer + 1) % 30;
    if (const std::string typed = kept(typed_text()); typing && !typed.empty()) {
      if (std::exchange(proposed, false)) input.clear();
      // The place to insert is the byte length of the text before the caret: with "é" before it,
      // caret_index is 1 but the offset is 2.
      input.insert(before_caret().size(), typed);
      caret_index += character_count(typed);
    }
    // Emptied even when the field isn't active, or text typed earlier would appear at the next
    // click into it.
    set_typed_text("");
    while (text_width(input) > widest) input = first_characters(input, character_count(input) - 1);
    // Must follow the trimming above, which takes characters off the end wherever the caret stands
    // and can leave it beyond the text.
    caret_index = std::clamp(caret_index, 0, character_count(input));
  }

  void end_step() override {
    // Reading the choice also resets it, so one press is answered once and a refused name waits
    // for another press.
    const int answer = std::exchange(choice, None);
    if (answer == Yes) confirm();
    if (answer == No) remove();
  }

  Pointer pointer_on_it() const override { return over_field() ? Pointer::Text : Pointer::Arrow; }

  void draw() override {
    draw_self();
    draw_text(x + 16, y + 16, text, {.colour = colour::black});
    if (typing && proposed) draw_rectangle({x + 24, y + 65, x + 26 + text_width(input), y + 83}, {colour::black, 0.2});
    draw_text(x + 25, y + 66, input, {.colour = colour::black});
    if (!typing || caret_timer > 15) return;
    const double caret = x + 25 + text_width(before_caret());
    draw_line(caret, y + 66, caret, y + 82, {.colour = colour::black});
  }

 private:
  void add_button(double across, ButtonType answer, const std::string& text) {
    button_create(x + across, y + 96, kind::SmallButton, this, depth - 1, answer, text);
  }
  bool over_field() const { return Box{x + 24, y + 65, x + 232, y + 83}.holds(mouse_x(), mouse_y()); }
  std::string before_caret() const { return first_characters(input, caret_index); }
  void erase(int index) {
    // Finds the bytes of one character: in "aéb", index 1 gives from 1 and to 3, so two bytes go.
    const size_t from = first_characters(input, index).size(), to = first_characters(input, index + 1).size();
    input.erase(from, to - from);
  }

  void refuse(std::string_view reason) {
    text = reason;
    input.clear();
  }

  void confirm() {
    // Cut first, so that the checks see the name as it will be stored. Narrow letters can fit the
    // field's width and still be more than ten.
    input = first_characters(input, longest);
    constexpr std::string_view dreaded = "Brann";  // the game is hardest for him
    // Concerns renaming only, and not while the running player bears this name; first and new
    // players get the warning further down.
    if (type == NameOf::OldPlayer && input == dreaded && global::Name != dreaded) return refuse("无法更换成该名字！");
    if (input.empty()) return refuse("你丫根本没输名字吧！");
    if (taken(input)) return refuse("名称与已有玩家名称重复！");
    if (const NameAnswer* refusal = find(refusals, input)) return refuse(refusal->answer);
    if (const NameAnswer* greeting = find(greetings, input)) show_message(std::string(greeting->answer));
    if (input == dreaded) {
      // The :: reaches the global function, which the member ask would hide. Declining empties the
      // field and leaves the box open.
      if (!::ask("警告，若使用该名字会使你陷入地狱，是否继续？")) return input.clear();
      show_message("真正的名字");
    }
    accept();
  }

  // The file is written before the users are reloaded, so that the reload finds the name. A new
  // player also becomes the running one and the room starts afresh; for a renamed player it is
  // enough to update the name in memory, and only if he is the one playing.
  void accept() {
    const bool is_new = type == NameOf::NewPlayer;
    if (is_new) player = free_player_number();
    // Number 0 is what write_name passes by default; the name then goes to the current user's
    // file.
    save_write_name(player ? user_path(player) : global::UserPath, input);
    if (is_new) save_write_users(running_player_key, player);
    save_load_users();
    if (is_new) {
      save_load_user();
      world().restart_room();
    } else if (!player || player == global::RunningPlayer) {
      global::Name = input;
    }
    remove();
  }
};

}  // namespace

const Kind kind::InputDialog{
    "InputDialog", &kind::SecondDialog, make<::InputDialog>, {.sprite = sprInputDialog, .depth = -1010}};

void write_name(NameOf whose, int player) {
  // Placed relative to the view, so the box appears at the same spot of the window wherever the
  // view stands.
  const View& view = world().view;
  world().create<InputDialog>(kind::InputDialog, view.x + 272, view.y + 236).ask(whose, player);
}
