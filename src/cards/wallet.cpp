/*
 * Keeps the player's money under a ceiling and shows it in a box that fades away. money_add
 * changes only the total; the amount on show follows when count_up is called, and show makes the
 * box opaque and starts the alarm that fades it.
 */
#include "wallet.h"

#include "assets.h"
#include "core/progress.h"
#include "core/saves.h"
#include "kinds.h"
#include "level/effects/blindness.h"
#include "level/level_main.h"
#include "runtime/canvas.h"
#include "runtime/world.h"

const Kind kind::Wallet{"Wallet", nullptr, make<::Wallet>, {.sprite = sprWallet, .depth = -760}};

constexpr int64_t most_money_ever = 1145141919810;

Wallet* wallet() { return world().first<Wallet>(kind::Wallet); }

void money_add(int64_t amount) { global::Money = std::min(global::Money + amount, most_money_ever); }
void money_save() { save_write_user(global::UserPath, money_key, global::Money); }

void Wallet::create() {
  image_speed = 0;
  image_alpha = 0;
  count_up();
}

void Wallet::count_up() { shown_money = global::Money; }

void Wallet::show() {
  image_alpha = 1;
  alarm[0] = 150;
}

void Wallet::alarm_event(int) {
  // After 150 frames at full strength the alarm sets itself again for each next frame, taking off
  // a fifteenth each time, until nothing is left to see.
  image_alpha = std::max(0.0, image_alpha - 1.0 / 15);
  if (image_alpha > 0) alarm[0] = 1;
}

void Wallet::begin_step() { take_place(); }  // money flies to it, also while it is drawn in a shaking view

void Wallet::step() {
  const LevelMain* level = level_main();
  // Repeated in each paused step, which restarts the 150 frames, so the fading begins only after
  // the pause.
  if (level && level->pausing == LevelMain::Paused) show();
  // Stands after show so that it wins: until MoneyFound is set, the box stays hidden.
  if (!global::MoneyFound) image_alpha = 0;
  global::Money = std::min(global::Money, most_money_ever);
}

std::string amount_text(int64_t amount) {
  const std::string digits = std::to_string(amount);
  if (amount < 1000) return digits;
  // 1234567 becomes "1234,567". Anything below 1000 has already returned, so there are at least
  // four digits here.
  const size_t last = digits.size() - 3;
  return digits.substr(0, last) + "," + digits.substr(last);
}

void Wallet::take_place() {
  x = world().view.x + 16;
  y = world().view.y + 560;
}

void Wallet::draw() {
  take_place();
  draw_self();
  if (level_main() && is_blinded()) return;
  draw_text(x + 100, y + 8, amount_text(shown_money),
            {.colour = colour::black, .alpha = image_alpha, .align = Align::Right});
}
