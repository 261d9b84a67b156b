#include "assets.h"
#include "audio/music.h"
#include "button.h"
#include "runtime/canvas.h"

namespace {

// The name of the game drops in, the button that starts it rises.
class Title : public Instance {
 public:
  double logo_y = -180;
  Ref<Button> start;

  FIELDS(Instance, logo_y, start)

  void create() override {
    start =
        &button_create(200, 672, kind::Button, nullptr, 0, ButtonType::Back, "VANTRO!", {.return_room = roomMainMenu});
  }
  void room_start() override { music_play(global::mscMainMenu); }  // plays on in the main menu
  void step() override {
    if (logo_y < 10) logo_y += 24;
    if (start->y > 512) start->y -= 16;
  }
  void draw() override { draw_sprite(sprTKRLogo, 0, 125, logo_y); }
};

}  // namespace

const Kind kind::Title{"Title", nullptr, make<::Title>};
