/*
 * Puts up the window that asks whether to resume a saved level, restart it or go back. The window
 * makes its three buttons when it is created and keeps a Ref to each. The button types carry the
 * answers, so nothing here acts on a click itself. The window's own hold is handed down to the
 * buttons twice a frame.
 */
#include "assets.h"
#include "button.h"
#include "core/texts.h"
#include "level/course/entry.h"
#include "runtime/canvas.h"
#include "runtime/world.h"
#include "windows.h"

namespace {

class ContinueDialog : public FirstDialog {
 public:
  std::array<Ref<Button>, 3> button;
  FIELDS(FirstDialog, button)

  void create() override {
    const RoomId back = world().room() == roomPrologue ? roomMainMenu : get_last_map();
    button = {&add(16, ButtonType::AskToRestart, global::strRestart),
              &add(142, ButtonType::ResumeSavedLevel, global::strResume),
              &add(268, ButtonType::Back, global::strBack, {.return_room = back})};
  }
  void step() override {
    FirstDialog::step();
    hold_buttons();
  }
  // A hold set or lifted after step() has run would otherwise reach the buttons a frame late.
  void end_step() override { hold_buttons(); }

  void draw() override {
    draw_self();
    draw_text(x + 62, y + 16, "继续游戏还是重新开始？", {.font = fntText18, .colour = colour::black});
    draw_text(x + 122, y + 40, "或者是返回？", {.font = fntText18, .colour = colour::black});
  }

 private:
  Button& add(double across, ButtonType type, const std::string& text, const ButtonExtra& extra = {}) {
    return button_create(x + across, y + 144, kind::SmallButton, this, depth - 1, type, text, extra);
  }
  void hold_buttons() {
    // A button may be gone before its window, so its Ref is tested first.
    for (const Ref<Button>& held : button)
      if (held) held->on_hold = on_hold;
  }
};

}  // namespace

const Kind kind::ContinueDialog{
    "ContinueDialog", &kind::FirstDialog, make<::ContinueDialog>, {.sprite = sprContinueDialog, .depth = -1000}};
