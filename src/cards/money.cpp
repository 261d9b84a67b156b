/*
 * Pays the player for coins and brings them to the wallet. An ItemMoney lies on the field until
 * collect() runs, through a press or by itself, while a CollectedMoney belongs to the player from
 * the start and pays by its first alarm. In both the money is booked without waiting for the
 * flight to end. Touching the wallet then calls count_up and removes the coin, so one that
 * vanishes on the way costs nothing.
 */
#include "money.h"

#include "assets.h"
#include "audio/sounds.h"
#include "core/game_state.h"
#include "core/progress.h"
#include "kinds.h"
#include "level/hud/text_box.h"
#include "level/level_main.h"
#include "level/named_kind.h"
#include "picking.h"
#include "runtime/canvas.h"
#include "runtime/numbers.h"
#include "wallet.h"

const Kind kind::ItemMoney{"ItemMoney", &kind::Item, nullptr, {}, {&kind::Wallet, &kind::Picking}};
const Kind kind::CollectedMoney{
    "CollectedMoney", &kind::LevelObject, make<::CollectedMoney>, {.depth = -800}, {&kind::Wallet}};

namespace {

MoneyKind money(const char* name, Sprite sprite, const MoneyRow& row) {
  return {{name, &kind::ItemMoney, make<ItemMoney>, {.sprite = sprite, .depth = -720}}, row};
}
// clang-format off
const MoneyKind coins[] = {
    money("GoldNugget", sprGoldNugget, {1, 0.5}),
    money("GoldIngot", sprGoldIngot, {10, 1, false}),
    money("Emerald", sprEmerald, {20, 0.5}),
    money("Ruby", sprRuby, {50}),
    money("GoldEmerald", sprGoldEmerald, {100}),
    money("Diamond", sprDiamond, {1000, 0, false, true}),
};
// clang-format on

}  // namespace

// --- On the field

void ItemMoney::create() {
  const MoneyRow& row = row_of_kind();
  Item::create();
  image_speed = 0;
  if (!row.precious) alarm[0] = 300;
  no_shadow = row.shadow == 0;
  shadow.xscale = shadow.yscale = row.shadow;
  sound_play(row.precious ? sndChime : sndThrow);
}

void ItemMoney::alarm_event(int) {
  if (fade_by(1.0 / 15)) alarm[0] = 1;
}

void ItemMoney::landed() {
  if (sprite_index == sprEmerald || sprite_index == sprRuby) sound_play(sndMoneyFalls);
}

bool ItemMoney::is_collected_by_itself() const {
  const LevelMain* level = level_main();
  const bool by_level = level && (hands_are_full(*level) || level->stage == stage::dance_hall);
  return by_level || global::AutoLoot || NamedKind("GoldMagnetBlock").exists() || ::key_pressed('J');
}

void ItemMoney::step() {
  Item::step();
  if (pausing) return;
  if (moving) {
    if (const Wallet* wallet = ::wallet()) fly_to(wallet->x + 15, wallet->y + 15, 0.1);
  } else if (yspeed == 0) {
    const LevelMain* level = level_main();
    // Calls collect() directly because pressed() refuses after a victory.
    if (level && level->victory) collect();  // who falls with a boss drops it too late for a click
    else if (is_collected_by_itself()) pressed(MouseButton::Left);
    // moving is asked again, as the lines above may just have collected the coin, and the flight
    // needs the full width that collect() set.
    if (!row_of_kind().spins || moving) return;
    spin_phase += std::numbers::pi / 30;
    // Full width at phase 0, edge on after 15 steps, full again after 30.
    spin_scale = std::abs(std::cos(spin_phase));
  }
}

void ItemMoney::pressed(MouseButton button) {
  if (button != MouseButton::Left || is_pausing()) return;
  const Picking* hand = picking();
  // Unlike for energy, the mallet counts as a free hand, since a right click doesn't put it down.
  const bool hand_is_free = !hand || hand->type == Picking::Nothing || hand->type == Picking::Mallet;
  const LevelMain* level = level_main();
  if (!moving && hand_is_free && !(level && level->victory)) collect();
  TextBox* box = text_box();
  if (box && box->type == TextBox::Money && box->order == 1) box->order = 2;
}

void ItemMoney::collect() {
  // Shuts out a second payment: both pressed() and the branch in step() ask for it before they
  // collect.
  moving = 1;
  no_shadow = true;
  image_alpha = spin_scale = 1;
  alarm[0] = -1;
  depth = -800;
  if (row_of_kind().precious) sound_play(sndDiamond);
  else coin_sound_pitch_raise(sound_play(sndCoin));
  if (Wallet* wallet = ::wallet()) wallet->show();
  money_add(row_of_kind().value);
  const bool sandbox = global::level == special_level::sandbox;
  if (!sandbox) money_save();
}

// Other is the wallet or the hand, as the list in the kind says; the cast to Picking relies on
// that.
void ItemMoney::touch(Instance& other) {
  if (pausing) return;
  if (other.is(kind::Wallet)) {
    static_cast<Wallet&>(other).count_up();
    remove();
  } else if (global::level == 1.06_lv && static_cast<Picking&>(other).type == Picking::Mallet &&
             mouse_pressed(MouseButton::Left)) {
    pressed(MouseButton::Left);  // struck with the mallet
  }
}

void ItemMoney::draw() {
  draw_sprite(
      sprite_index, image_index, x, y,
      {.xscale = spin_scale, .yscale = image_yscale, .angle = image_angle, .blend = image_blend, .alpha = image_alpha});
}

// --- Out of a chest

void burst_of_money(double x, double y, Sprite coin, int count) {
  for (int i = 1; i <= count; ++i) {
    auto& money = world().create<CollectedMoney>(kind::CollectedMoney, x, y);
    money.sprite_index = coin;
    // Spreads them evenly and leaves out the horizontal: three coins fly off at 45, 90 and 135
    // degrees.
    money.burst_direction = i * 180.0 / (count + 1);
    money.alarm[CollectedMoney::FlyToWallet] = 21;
  }
}

void CollectedMoney::create() {
  image_speed = 0;
  // Paying waits for the alarm because burst_of_money sets the picture after the coin is made, and
  // the value is read from the picture.
  alarm[Pay] = 1;
  if (Wallet* wallet = ::wallet()) wallet->show();
}

void CollectedMoney::alarm_event(int number) {
  Wallet* wallet = ::wallet();
  if (number == Pay) {
    const int value = sprite_index == sprEmerald     ? 20
                      : sprite_index == sprRuby      ? 100  // twice what a dropped one is worth
                      : sprite_index == sprDiamond   ? 1000
                      : sprite_index == sprGoldIngot ? 10
                                                     : 0;
    money_add(value);
    money_save();
    if (wallet) wallet->show();
  } else if (wallet) {
    const double to_x = wallet->x + 15, to_y = wallet->y + 14;
    // Aimed once, at where the wallet stands now, with a speed that covers the way in ten steps.
    set_motion(point_direction(x, y, to_x, to_y), point_distance(x, y, to_x, to_y) / 10);
  } else {
    // Its value was booked by Pay, whose alarm is set to 1 and not 21.
    remove();
  }
}

void CollectedMoney::step() {
  if (is_paused() || !alarm[FlyToWallet].running()) return;
  // Half of the steps left, so the burst slows down: 10 pixels with 20 left, 5 with 10 left.
  const double pace = alarm[FlyToWallet] / 2;
  x += along_x(pace, burst_direction);
  y += along_y(pace, burst_direction);
}

void CollectedMoney::touch(Instance& wallet) {
  if (pausing) return;
  static_cast<Wallet&>(wallet).count_up();
  remove();
}
