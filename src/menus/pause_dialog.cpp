/*
 * Shows a window during a pause that can be dragged about, with a picture, a remark and a tip
 * drawn by lot. create makes all the choices once, so that draw repeats them unchanged, apart from
 * a flickering remark. step moves the window with the mouse, keeps it in the view and takes the
 * button along.
 */
#include "assets.h"
#include "button.h"
#include "core/texts.h"
#include "level/level_main.h"
#include "runtime/canvas.h"
#include "runtime/clock.h"
#include "runtime/random.h"
#include "runtime/world.h"

namespace {

// clang-format off
constexpr const char* remarks[] = {
    "这行字每次都换颜色。它也拿不定主意。",
    "火候攒着不会变多，也不会变香。花吧。",
    "宾客簿里有一页是空的。请别在上头放碗。",
    "迟到让我带句话：是天黑得早。",
    "您歇着。客人都抬着一只脚，等您回来。",
};
constexpr const char* tips[] = {
    "有些名字一报上来，就能对这间屋子发号施令。",
    "老按暂停，汤会凉的。别的事也说不准。",
    "按一下 J，满地的钱自己跳进口袋。",
    "墩子会挡，不大会打。后头要有吐匣。",
    "炮仗自己不会响：点一下火候，拿摇把点它。",
    "输给谁了，就去宾客簿里翻翻谁。",
    "在主菜单上随手按个键，说不定走进哪扇门。",
    "有些名字生来命苦，选了轻松也不轻松。",
};
// clang-format on
constexpr const char* way_to_help = "还是没招？宾客簿里飘着一枚 WIKI 按钮，点两下试试。";

// Only looks: a pause must not change what happens afterwards.
Random& looks() {
  // Seeded once, at the first use, from the clock: 12 minutes 34 seconds gives 754. Later pauses
  // go on in the same sequence.
  static Random looks(static_cast<uint64_t>(now().minute * 60 + now().second));
  return looks;
}
// last itself can come out, hence the size minus 1 in the calls for lists.
int up_to(int last) { return static_cast<int>(looks().whole(0, last)); }

// Chosen anew by each pause: the picture, a remark in its own colour, a tip.
class PauseDialog : public Instance {
 public:
  int figure = 0;  // 0: somebody says hello in place of the picture
  int picture_index = 0, remark = 0, tip = 0;
  Colour remark_colour;
  bool flickers = false;
  Ref<Button> button;
  bool dragging = false;
  double drag_x = 0, drag_y = 0;

  FIELDS(Instance, figure, picture_index, remark, tip, remark_colour, flickers, button, dragging, drag_x, drag_y)

  void create() override {
    // One pause in four gives 0.
    figure = up_to(3);
    button = &button_create(x + 60, y + 260, kind::LargeButton, this, depth - 1, ButtonType::Resume,
                            figure == 0 ? "你好呀～" : "回到游戏", {.in_level = true});
    picture_index = up_to(sprite_frames(sprPauseImage) - 1);
    // With this sprite draw leaves out the picture, which it shows only on the usual dialog.
    if (level_main() && level_main()->nightmare) sprite_index = sprPauseDialogDie;
    tip = up_to(std::size(tips) - 1);
    remark = up_to(std::size(remarks) - 1);
    remark_colour = any_colour();
    // One chance in eleven.
    flickers = up_to(10) == 1;
  }

  void step() override {
    if (dragging) x = mouse_x() - drag_x, y = mouse_y() - drag_y;
    const View& view = world().view;
    // The box counts as 320 by 320. std::clamp needs its lower bound not to exceed the upper, so
    // the view must be at least that large.
    x = std::clamp(x, view.x, view.x + view.width - 320);
    y = std::clamp(y, view.y, view.y + view.height - 320);
    // Done after the clamping, with the offsets from create, or the button would part from the box
    // at the edges.
    if (button) button->x = x + 60, button->y = y + 260;
  }

  void pressed(MouseButton mouse) override {
    // A press on a button reaches the box beneath it too and must not start a drag.
    const bool on_button = world().any(kind::Button, [&](Instance& other) { return other.under_mouse(); });
    if (mouse != MouseButton::Left || on_button) return;
    // Remembers where the box was gripped: with x at 100 and the mouse at 110, drag_x is 10, and a
    // mouse at 150 later puts x at 140.
    drag_x = mouse_x() - x, drag_y = mouse_y() - y;
    dragging = true;
  }
  void released_anywhere(MouseButton) override { dragging = false; }
  Pointer pointer_on_it() const override { return mouse_held(MouseButton::Left) ? Pointer::Drag : Pointer::Arrow; }

  void draw() override {
    draw_self();
    if (figure == 0) draw_sprite(sprPauseFigure, picture_index, x + 120, y + 95);
    else if (sprite_index == sprPauseDialog) draw_sprite(sprPauseImage, picture_index, x + 160, y + 160);
    // A flickering remark gets a fresh colour at each drawing.
    write(100, remarks[remark], flickers ? any_colour() : remark_colour);
    if (!global::strWikiAddress.empty()) write(500, way_to_help, colour::lettering);
    write(535, tips[tip], colour::lettering);
  }

 private:
  // Each channel lies between 125 and 255, so the colour stays light.
  static Colour any_colour() { return {255 - up_to(130), 255 - up_to(130), 255 - up_to(130)}; }
  void write(double at_y, const char* text, Colour colour) const {
    draw_text(x, at_y, text, {.colour = colour, .outline = 1});
  }
};

}  // namespace

const Kind kind::PauseDialog{"PauseDialog", nullptr, make<::PauseDialog>, {.sprite = sprPauseDialog, .depth = -1000}};
