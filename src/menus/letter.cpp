#include "assets.h"
#include "core/saves.h"
#include "kinds.h"
#include "runtime/canvas.h"
#include "runtime/clock.h"
#include "runtime/world.h"

// A letter that was on its way for some years. It is shown once, to whoever starts the game first.

namespace {

constexpr Moment written{2016, 5, 20};

std::string letter(int years) {
  return "    都过去" + std::to_string(years) +
         "年了，你还在玩这个游戏吗？\n"
         "    我是做它的人。我在2016年，刚画完第一个僵客。他走得很慢。\n"
         "    我算过，这游戏大概能活三个月。再往后，都算它迟到。\n"
         "    我还在上学。明天有考试，所以今晚特别想做游戏，\n"
         "一做就做到了现在。\n"
         "    我盼着哪天能把它做完。也盼着你那边，晚饭是热的。\n"
         "    要是真做完了，替我看看结尾。我还没想好。\n"
         "    不多说了，我得回去开工。其实一行都还没写。\n"
         "\n"
         "    再见。不急。\n"
         "\n"
         "2016年5月20日";
}

// The way on is in gold ink, in the line that the letter leaves free for it.
const std::string way_on = std::string(8, '\n') + "    看完了请按 Esc 键，信会自己折好。";

class LetterFromThePast : public Instance {
 public:
  double alpha = 0;
  bool quit = false;
  int years_ago = 0;  // whole years since it was written

  FIELDS(Instance, alpha, quit, years_ago)

  void create() override {
    const Moment today = now();
    years_ago = today.year - written.year - (Moment{written.year, today.month, today.day} < written);
    save_write_users(letter_shown_key, 1);
  }

  void step() override {
    constexpr double fade = 0.03;
    alpha = quit ? alpha - fade : std::min(alpha + fade, 1.0);
    if (quit && alpha <= 0) world().go_to(roomLogo);
  }

  void key_pressed(int key) override {
    if (key == key::escape && alpha >= 1) quit = true;
  }

  void draw() override {
    constexpr double left = 48, top = 192;
    draw_text(left, top, letter(years_ago), {.alpha = alpha});
    draw_text(left, top, way_on, {.colour = colour::lettering, .alpha = alpha});
  }
};

}  // namespace

const Kind kind::LetterFromThePast{"LetterFromThePast", nullptr, make<::LetterFromThePast>};
