/*
 * Draws the monsters in two ways: cut to a square on the buttons, and standing on the ground in
 * the entry. Both go from a slot to its MonsterLook through look_of and take the usual picture
 * from picture_of, while being met decides whether more than the flag is seen. The buttons carry
 * the numbers of the first page, and first_on_page moves them on to the slots of the open one.
 */
#include <algorithm>

#include "assets.h"
#include "book.h"
#include "core/almanac_texts.h"
#include "core/game_state.h"
#include "core/progress.h"
#include "menus/almanac_slots.h"
#include "menus/page_button.h"
#include "monsters.h"
#include "runtime/canvas.h"

// The book of monsters. Whoever has been met in a battle has an entry; of the others there is a slot at the most.

namespace {

const MonsterLook* look_of(int slot) {
  const auto found = std::ranges::find(monster_looks, monster_in_slot(slot), &MonsterLook::type);
  return slot <= monster_slots() && found != monster_looks.end() ? &*found : nullptr;
}

bool is_met(int slot) { return global::UnlockedAlmanac.at(static_cast<size_t>(slot)) == 1; }

constexpr int april_guest = 401;  // has but a text

// Jokes for the first of April, and for one player.
Sprite picture_of(const MonsterLook& look) {
  if (global::AprilFool && look.type == MonsterId::Werewolf) return sprQuin;
  if (global::Name == "Velmar" && look.type == MonsterId::Skeleton) return sprSkeletonSatori;
  if (global::Name == "Velmar" && look.type == MonsterId::Ghost) return sprGhostSatori;
  return look.picture;
}

class MonsterBook : public Book {
 public:
  void create() override {
    constexpr int rows = 6, columns = 5;
    // The first row is laid whole, the others only as far as get_monsters_met says: 3 in row 2
    // gives buttons 11 to 13. A count above 5 would run into the numbers of the next row.
    for (int row = 0; row < rows; ++row)
      for (int i = 1; i <= (row ? get_monsters_met(row) : columns); ++i)
        lay_button(kind::MonsterButton, columns * row + i);
    page_buttons_create(*this, 198, 526, depth);
  }

  // The 30 is the 6 rows of 5 in create, so button 7 on page 1 stands for slot 37; change them
  // together.
  int first_on_page() const override { return 30 * page; }

  void draw_icon(int slot, double x, double y) const override {
    const MonsterLook* look = look_of(slot);
    if (!look) return;
    // All that it wears is cut at the same place.
    const Sprite picture = look->icon.picture ? look->icon.picture : picture_of(*look);
    const SpriteInfo& whole = sprite_info(picture);
    const auto draw = [&](const Worn& worn) {
      if (!worn.sprite) return;
      const SpriteInfo& info = sprite_info(worn.sprite);
      // Carries the cut over from the main picture to the worn one by way of their origins: left
      // 10, origins 20 and 8 and worn.x 5 give 10 - 20 - 5 + 8 = -7, so at size 44 the piece sits
      // 7 to the right in the field.
      draw_icon_part(x, y, worn.sprite, 0, look->icon.left - whole.xorigin - worn.x + info.xorigin,
                     look->icon.top - whole.yorigin - worn.y + info.yorigin, look->icon.size);
    };
    draw(look->flag);
    if (!is_met(slot)) return;
    draw({picture});
    if (!look->icon.picture) std::ranges::for_each(look->wears, draw);
  }

  void draw() override {
    constexpr double middle = 580, ground = 192, room = 142;
    draw_monster(type, middle, ground, room, is_met(type));
    if (!is_met(type)) draw_sprite(sprQuestion, 0, middle, 132);

    // Whoever waits behind the first four is known by hearsay.
    constexpr int known_by_hearsay = 5;
    // Slots 1 to 5, the row that is always laid, show their name and description even before the
    // meeting.
    if (!is_met(type) && type > known_by_hearsay) return draw_words("？？？", "还没有遇到", {});
    const MonsterId described = monster_in_slot(type);
    const int entry = global::AprilFool && described == MonsterId::Skull ? april_guest : static_cast<int>(described);
    draw_words(global::MonsterName[entry], global::MonsterDescription[entry], {});
  }
};

}  // namespace

void draw_monster(int slot, double x, double ground, double tallest, bool met) {
  const MonsterLook* look = look_of(slot);
  if (!look) return;
  const Sprite picture = picture_of(*look);
  const SpriteInfo& info = sprite_info(picture);
  // The lower edge stays on the ground at any scale: height 284, yorigin 142 and tallest 142 give
  // scale 0.5, and for ground 192 a y of 192 - 71 = 121.
  const double scale = std::min(1.0, tallest / info.height), y = ground - (info.height - info.yorigin) * scale;
  const auto draw = [&](const Worn& worn) {
    if (worn.sprite)
      draw_sprite(worn.sprite, 0, x + worn.x * scale, y + worn.y * scale, {.xscale = scale, .yscale = scale});
  };
  draw(look->flag);
  if (!met) return;
  draw({picture});
  std::ranges::for_each(look->wears, draw);
}

const Kind kind::MonsterBook{"MonsterBook", nullptr, make<::MonsterBook>, {.shape = empty_shape}};
