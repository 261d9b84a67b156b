#include "assets.h"
#include "audio/music.h"
#include "cards/card_table.h"
#include "core/game_state.h"
#include "kinds.h"
#include "menus/almanac_slots.h"
#include "menus/button.h"
#include "monsters.h"
#include "runtime/canvas.h"
#include "runtime/random.h"

// The almanac opens with a machine and a monster, others every time, and leads to its four books. Over the other two
// doors there are always the same: a cart, and whoever writes his notes into the book.

namespace {

// It moves, which in walls would mean that they crack and mend.
Sprite any_machine() {
  std::vector<Sprite> pictures;
  for (const CardRow& card : all_cards())
    if (card.picture != sprCardUnknown && !(card.flags & card_flag::Shield)) pictures.push_back(card.picture);
  return one_of(pictures);
}

class FirstPage : public Instance {
 public:
  int monster_slot = 1;  // the monster's slot; the machine is its own picture

  FIELDS(Instance, monster_slot)

  void create() override {
    sprite_index = any_machine();
    monster_slot = random_whole(1, monster_slots());
    image_speed = 7.0 / 30;
  }

  void room_start() override {
    music_play(global::mscChoosing);
    const auto lead = [this](double at_x, double at_y, const char* caption, RoomId room) {
      button_create(at_x, at_y, kind::LargeButton, this, 0, ButtonType::Back, caption, {.return_room = room});
    };
    lead(160, 160, "查看其他", roomOtherAlmanac);
    lead(160, 384, "查看器械", roomWeaponAlmanac);
    lead(448, 384, "查看怪物", roomZombieAlmanac);
    lead(448, 160, "查看人物", roomCharacterAlmanac);
    lead(304, 544, "返回", global::ReturnRoom);
  }

  void draw() override {
    constexpr double scale = 0.36, upper_doors = 161;
    constexpr Box bust{0, 0, 320, 292};
    draw_sprite(sprFurnaceCart, 0, 256, upper_doors - 32);
    draw_sprite_part(sprVillager, 0, bust, 488, upper_doors - bust.height() * scale,
                     {.xscale = scale, .yscale = scale});
    constexpr double floor = 320;
    for (const double middle : {256, 544})
      draw_ellipse({middle - 44, floor - 6, middle + 44, floor + 7}, {.colour = {132, 92, 40}, .alpha = 0.28});
    draw_self();
    draw_monster(monster_slot, 544, floor, 108);
  }
};

}  // namespace

const Kind kind::Book{"Book", nullptr, make<FirstPage>, {.shape = empty_shape}};
