/*
 * Runs the end of a won level from the reward lying on the field. create() dresses the item as the
 * level's reward, and a left click saves the result, gathers the other items and calls
 * end_level(), which pays, records progress and marks the victory. From then on `moving` makes
 * step() carry and enlarge the item, until alarm_event() starts a talk or leaves the level. When a
 * letter follows, the item removes itself at once and that last stage is left out.
 */
#include "clear_item.h"

#include <algorithm>

#include "assets.h"
#include "audio/music.h"
#include "card_table.h"
#include "card_texts.h"
#include "combat/factories.h"
#include "core/progress.h"
#include "core/saves.h"
#include "kinds.h"
#include "level/camera.h"
#include "level/course/progress_after_win.h"
#include "level/course/talk.h"
#include "level/field/battle_rooms.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "money.h"
#include "picking.h"
#include "runtime/canvas.h"
#include "runtime/sound.h"
#include "runtime/window.h"

const Kind kind::ClearItem{"ClearItem", &kind::Item, make<::ClearItem>, {.sprite = sprMoneyChest, .depth = -720}};

namespace {

// True for levels below 12 of chapters 0 to 4, except 4.11. alarm_event() and draw_words() both
// ask this, so that a card is either talked about or labels itself.
bool has_talk_after(LevelCode code) {
  return code.chapter() >= 0 && code.chapter() <= 4 && code.level() < 12 && code != 4.11_lv;
}

}  // namespace

void ClearItem::create() {
  // The looks and `pays` are taken over before Item::create() runs; the shadow is decided after
  // it, from the final sprite.
  const Reward reward = reward_of_level();
  sprite_index = reward.look;
  image_index = static_cast<int>(reward.frame);
  image_speed = 0;
  picture = reward.machine;
  pays = reward.pays;
  Item::create();
  no_shadow = sprite_index == sprCardItem;
  if (global::level == 2.14_lv && !global::MinigameFound) item_create(x, z, std::max(1.0, height), "Present");
  if (reward.unfinished) show_message("下一关仍在开发中！");
}

void ClearItem::pressed(MouseButton button) {
  LevelMain& level = *level_main();
  if (button != MouseButton::Left || is_pausing()) return;
  music_stop_all();
  constexpr int random_level = 57;  // its place among the minigames
  const int number = global::level == special_level::random ? random_level : global::level.level();
  // Difficulties count from 0 and are saved one higher, so the lowest is stored as 1.
  save_best_result(global::level.chapter(), number, level.difficulty + 1);
  picking_reset();  // a full hand collects nothing, so no card is taken either
  world().each<Item>(kind::Item, [&](Item& other) {
    // Presses the remaining items as if the player had clicked them. Leaving out this item keeps
    // the call from running into itself.
    if (&other != this && !other.is(kind::CardItem)) other.pressed(MouseButton::Left);
  });
  pausable = false;
  NamedKind("SpeedButton").set("fast", int64_t(0));
  // The item stays clickable while it flies, so this test keeps a second click from paying and
  // recording the win again.
  if (!level.victory) end_level();
}

void ClearItem::end_level() {
  LevelMain& level = *level_main();
  pay();
  progress_keep(progress_after_win(progress_now(), global::level));
  level.victory = LevelMain::Won;
  moving = 1;
  // The 180 frames leave time for the flight and the growth in step() before alarm_event() moves
  // on.
  alarm[0] = 180;

  sound_play(sndPick);
  if (global::level == 2.14_lv) sound_play(sndPrize);
  const bool ends_chapter = sprite_index == sprDreamKey || global::level.level() == 15;
  sound_play(ends_chapter ? sndFinalItem : level.nightmare ? sndAgony : sndWinMusic);

  const int letter = letter_after_win(global::level);
  // 0 means no letter, and the alarm set above takes over. A positive number is also saved; a
  // negative one still counts as a win with a letter but writes nothing.
  if (!letter) return;
  if (letter > 0) save_write_user(global::UserPath, letter_key, letter);  // until it has been read
  level.victory = LevelMain::WonWithLetter;
  if (global::level == 2.10_lv) level.portal_alpha = -1.5;
  // Comes last, as nothing of the item should be used after it is removed.
  remove();
}

void ClearItem::pay() const {
  struct Coins {
    Sprite coin;
    int count;
  };
  // Indexed by difficulty, which must be 0 to 3: 0 pays two rubies, 3 pays three diamonds.
  const Coins by_difficulty[] = {{sprRuby, 2}, {sprRuby, 5}, {sprDiamond, 1}, {sprDiamond, 3}};
  const int difficulty = situation().difficulty;
  if (pays) burst_of_money(x, y, by_difficulty[difficulty].coin, by_difficulty[difficulty].count);
  else if (sprite_index != sprMoneyChest && difficulty == difficulty::hard && global::MoneyFound)
    burst_of_money(x, y, sprRuby, 5);
}

// A chest of money never starts a talk, even in a level that has one; it leaves straight through
// the portal.
void ClearItem::alarm_event(int) {
  constexpr double before_bubbles = -832;  // who is talked about is seen whole
  if (sprite_index != sprMoneyChest && has_talk_after(global::level)) {
    depth = before_bubbles;
    talk_start(global::level.chapter(), global::level.level(), after_victory);
  } else {
    level_main()->left_by = LevelMain::ThroughPortal;
  }
}

void ClearItem::step() {
  Item::step();
  if (pausing) return;
  // Counts unpaused frames up to the click. Going back to 0 when the item moves also takes the
  // arrow away.
  lying = moving ? 0 : lying + 1;
  if (moving) {
    no_shadow = true;
    if (const Camera* camera = ::camera()) fly_to(camera->x, camera->y, 1.0 / 3);
    const bool is_large = sprite_index == sprDreamKey || sprite_index == sprEnderChest;
    const double full_size = is_large ? 1.5 : 3;  // words stand above it
    // Both scales stay equal. Growing from 2 to 3 takes 60 frames, which is the stretch over which
    // draw_words() fades in.
    if (image_xscale < full_size) image_xscale = image_yscale += 1.0 / 60;
  }
  if (fading) image_alpha -= 1.0 / 15;
  x = std::min(x, 1100.0);

  // Counts down to 0 and stays there, so the value 1 is met in a single frame: starting from 30,
  // in the 29th unpaused step. The pirates' sound therefore plays once, whether or not the item
  // was clicked.
  if (win_music > 0) --win_music;
  const bool pirates = is_sea(world().room());
  if (!pirates || win_music != 1) return;
  sound_play(sndPirateWin);
  if (global::music_fade > 0) global::music_fade_speed = -0.05;
}

// For who waits for something to happen.
void ClearItem::draw_arrow() const {
  constexpr int patience = 90;
  if (lying < patience) return;
  // The sine moves the arrow 5 pixels up and down, one swing taking about 31 frames.
  const double above = box().top - 12 + 5 * std::sin(lying / 5.0);
  draw_sprite(sprPointArrow, 0, x, above, {.yscale = -1});
}

// A card that nobody is going to talk about says itself what it is called and what it does.
void ClearItem::draw_words() const {
  // The item keeps only the machine's picture, so the card is found again through it. The first
  // card with that picture counts; if there is none, no words are drawn.
  const auto won = std::ranges::find(all_cards(), picture, &CardRow::picture);
  if (!moving || has_talk_after(global::level) || won == all_cards().end()) return;
  const std::string name = card_get_name(won->card), what_it_does = card_get_tooltips(won->card);
  // Opacity follows the scale: 0.5 at 2.5 and full at 3, where the box begins 116 pixels below the
  // centre of the card.
  const double shown = image_xscale - 2, top = y + 36 * image_xscale + 8;
  // The widest of name, description and card sets the width, with 20 pixels to spare on either
  // side.
  const double half = std::max({text_width(name, fntText28), text_width(what_it_does, fntText18), card_width}) / 2 + 20;
  draw_rectangle({x - half, top, x + half, top + 76}, {.colour = colour::black, .alpha = 0.7 * shown});
  TextLook look{.font = fntText28, .colour = colour::lettering, .alpha = shown, .align = Align::Centre, .outline = 1};
  draw_text(x, top + 6, name, look);
  look.font = fntText18, look.colour = colour::white;
  draw_text(x, top + 44, what_it_does, look);
}

void ClearItem::draw() {
  draw_arrow();
  if (sprite_index != sprCardItem) return draw_self();
  // The frame is drawn at a third of the item's scale, so it has its own size at 3, while the
  // picture on it takes the scale undivided.
  draw_sprite(sprCardItem, image_index, x, y,
              {.xscale = image_xscale / 3,
               .yscale = image_yscale / 3,
               .angle = image_angle,
               .blend = image_blend,
               .alpha = image_alpha});
  draw_card_picture(picture, x, y, {.size = image_xscale, .alpha = image_alpha});
  draw_words();
}
