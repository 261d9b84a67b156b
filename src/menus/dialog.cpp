/*
 * Runs a question box from its opening to its answer. dialog_create() sets the type, by which
 * step() finds the registered Question, takes its text and makes the buttons. end_step() then
 * passes a choice on to yes or no. Questions enter themselves in one shared table when they are
 * constructed.
 */
#include "dialog.h"

#include "assets.h"
#include "button.h"
#include "core/texts.h"
#include "runtime/canvas.h"
#include "runtime/world.h"

const Kind kind::Dialog{"Dialog", &kind::SecondDialog, make<::Dialog>, {.sprite = sprDialog, .depth = -1010}};

// A static inside a function is built on the first call, so Questions constructed at start-up in
// other files find the table ready, whatever order the files are initialised in.
static std::unordered_map<DialogType, const Question*>& questions() {
  static std::unordered_map<DialogType, const Question*> questions;
  return questions;
}

Question::Question(DialogType type, std::string (*text)(const Dialog&), void (*yes)(Dialog&), void (*no)(Dialog&),
                   void (*make_buttons)(Dialog&))
    : text(text), yes(yes), no(no), make_buttons(make_buttons) {
  questions()[type] = this;
}

Dialog& dialog_create(DialogType type) {
  const View& view = world().view;
  auto& dialog = world().create<Dialog>(kind::Dialog, view.x + 272, view.y + 236);
  dialog.type = type;
  return dialog;
}

void dialog_close(Dialog& dialog) {
  world().each<FirstDialog>(kind::FirstDialog, [](FirstDialog& window) { window.on_hold = false; });
  dialog.remove();
}

void Dialog::step() {
  if (has_buttons) return;
  const Question& question = *questions().at(type);
  text = question.text(*this);
  // With unread at 2, two steps return here and the third makes the buttons; at 0 the first one
  // does.
  if (unread-- > 0) return;
  has_buttons = true;
  if (question.make_buttons) return question.make_buttons(*this);
  button_create(x + 16, y + 96, kind::SmallButton, this, depth - 1, ButtonType::Yes, global::strYes);
  button_create(x + 142, y + 96, kind::SmallButton, this, depth - 1, ButtonType::No, global::strNo);
}

void Dialog::end_step() {
  // Cleared before the handler runs, so an answer counts once even if the box stays open.
  const int answer = std::exchange(choice, None);
  if (answer == Yes) questions().at(type)->yes(*this);
  if (answer == No) questions().at(type)->no(*this);
}

void Dialog::draw() {
  draw_self();
  draw_text(x + 16, y + 16, text, {.colour = colour::black});
}
