/*
 * Draws a picture, a turning gear and one tip, placed in the window and not in the room. The tip
 * is picked once on creation, so it stays the same while the gear turns. The screen doesn't end
 * itself: LevelButton creates it on a press and removes it when no level follows.
 */
#include "assets.h"
#include "kinds.h"
#include "runtime/canvas.h"
#include "runtime/random.h"

// The loading screen, up for a second between the press on a map and the level.

namespace {

// clang-format off
constexpr std::string_view tips[] = {
    "有些名字一报出来，就能下命令。",
    "暂停太多次，客人会忘了自己走到哪儿。",
    "按 J 键，地上的钱一次捡完。",
    "摇一下开饭鼓，走路的客人就换到隔壁排。",
    "留客果旁边的家伙，伤会慢慢好。",
    "小灶砌最里头，吐匣摆中间，墩子站前头。",
    "在主菜单上按别的键，会开别的门。",
    "有些名字，自己带着难度。",
};
// clang-format on

class Enter : public Instance {
 public:
  int tip = 0;
  double gear_angle = 0;

  FIELDS(Instance, tip, gear_angle)

  void create() override { tip = random_whole(0, std::ssize(tips) - 1); }
  // The remainder bounds the angle: after -360 comes -10 again, a full turn in 36 steps.
  void step() override { gear_angle = std::fmod(gear_angle, 360) - 10; }
  void draw() override {}
  void draw_gui() override {
    draw_sprite(sprEnter, 0, 0, 0);
    draw_sprite(sprGear, 0, 400, 300, {.xscale = 2, .yscale = 2, .angle = gear_angle});
    const TextLook look{.font = fntText16, .colour = colour::lettering, .outline = 1};
    draw_text(240, 85, "客人正在路上……", look);
    draw_text(240, 535, "TIPS:", look);
    draw_text(240 + text_width("TIPS: ", look.font), 535, tips[tip], look);
  }
};

}  // namespace

const Kind kind::Enter{"Enter", nullptr, make<::Enter>, {.sprite = sprEnter, .shape = empty_shape, .depth = -820}};
