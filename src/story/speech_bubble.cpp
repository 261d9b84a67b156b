/*
 * Draws the bubble of the talk from what the presenter holds, and changes nothing there. The order
 * is bubble, text, hint, each with its own condition, so that a bubble still growing is seen
 * empty.
 */
#include "assets.h"
#include "menus/windows.h"
#include "presenter.h"
#include "runtime/canvas.h"
#include "runtime/utf.h"
#include "runtime/world.h"

namespace {

class SpeechBubble : public Instance {
 public:
  void draw() override {
    const Presenter& talk = presenter();
    if (!talk.shows_bubble) return;
    // One row for each Anchor in the order of its values, as the index is the position minus Left:
    // Left takes row 0, Lowered row 4.
    struct Form {
      Sprite sprite;
      double x, y;  // where it stands in the view
      double text_x, text_y, hint_x, hint_y;
    };
    // clang-format off
    const Form forms[] = {
        {sprSpeechBubble, 200, 200, 16, -144, 116, -23},
        {sprSpeechBubbleCenter, 400, 600, -124, -160, -24, -45},
        {sprSpeechBubble, 600, 200, -264, -144, -159, -23},
        {sprSpeechBubbleTop, 400, 200, -124, -160, -24, -45},
        {sprSpeechBubbleTop, 400, 622, -124, -160, -24, -45},
    };
    // clang-format on
    const Form& form = forms[talk.bubble_position - Presenter::Left];
    const View& view = world().view;
    // The numbers in the forms are meant for a view 800 wide. In a view 400 wide all offsets and
    // sizes are halved.
    const double zoom = view.width / 800;
    const double x = view.x + form.x * zoom, y = view.y + form.y * zoom;
    draw_sprite(form.sprite, talk.bubble_image, x, y,
                {.xscale = talk.bubble_xscale * zoom, .yscale = talk.bubble_yscale * zoom});
    if (!talk.open()) return;
    const int shown = static_cast<int>(std::lround(talk.letters_shown));
    draw_text(x + form.text_x * zoom, y + form.text_y * zoom,
              talk.letter_by_letter ? first_characters(talk.text, shown) : talk.text,
              {.colour = colour::black, .xscale = zoom, .yscale = zoom});
    // The storekeeper's chatter uses the same bubble outside a talk, and so gets no hint.
    if (talk.talking && !talk.typing() && !window_open())
      draw_text(x + form.hint_x * zoom, y + form.hint_y * zoom, "点击继续",
                {.font = fntSans9, .colour = colour::black, .xscale = zoom, .yscale = zoom});
  }
};

}  // namespace

const Kind kind::SpeechBubble{"SpeechBubble", nullptr, make<::SpeechBubble>, {.depth = -831, .persistent = true}};
