/*
 * Runs a card in the bar, on the belt, or in flight between the bar and the panel of the choice.
 * In step it settles its price and whether it is recharged and allowed, then use_in_bar or
 * use_on_belt sees to its place; presses and drawing read those results. Taking an ordinary card
 * only puts it into the player's hand, and card_placed later charges for it and starts the
 * recharge, while an action acts and is paid for at the press. The recharge clocks lie in
 * LevelMain, so they are shared by cards of the same number.
 */
#include "card.h"

#include "assets.h"
#include "belt.h"
#include "card_chooser.h"
#include "card_table.h"
#include "card_texts.h"
#include "core/card_numbers.h"
#include "core/countdown.h"
#include "core/progress.h"
#include "core/texts.h"
#include "hud.h"
#include "label.h"
#include "level/effects/blindness.h"
#include "level/enemy_controller.h"
#include "level/energy.h"
#include "level/hud/text_box.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "refresh_table.h"
#include "runtime/numbers.h"
#include "runtime/sound.h"
#include "runtime/world.h"
#include "special_cards.h"

const Kind kind::Card{"Card", &kind::GUI, make<::Card>, {.sprite = sprCard}};

void Card::create() {
  image_speed = 0;
  places_monster = monster_cards();
  picture = sprCardUnknown;
  alarm[SetUp] = 1;  // its maker tells the number meanwhile
}

// --- Recharge

Card::Clock Card::clock() const {
  // Clock refers to the level's own values, so writing to its time or progress changes them for
  // the level. Command cards share one pair, whatever their type.
  LevelMain& level = *level_main();
  if (command) return {level.card_command_reload_time, level.card_command_reload_progress};
  const auto number = static_cast<size_t>(type);
  return {level.card_reload_time.at(number), level.card_reload_progress.at(number)};
}

void Card::start_clock(Recharge when) const {
  if (is_action()) return;
  const Clock clock = this->clock();
  clock.time = recharge_frames(card_get_cooldown(type), when, level_main()->difficulty);
  clock.progress = 0;
}

void Card::start_first_clock() const {
  const EnemyController* waves = enemy_controller();
  const bool first_round = !waves || waves->total_rounds == 0;
  if (first_round) start_clock(Recharge::BattleBegins);
}

void Card::alarm_event(int) {
  take_card_type(type);
  start_first_clock();
  const EnemyController* waves = enemy_controller();
  // Only the time is set anew; the progress made in the round before still counts.
  if (command && waves && waves->total_rounds > 0)
    clock().time = recharge_frames(card_get_cooldown(type), Recharge::NextRound, level_main()->difficulty);
}

void Card::card_placed() {
  // Belt cards are free and used once, so neither energy nor a clock is touched.
  if (on_belt) return remove();
  energy_add(-price);
  // Cleared at once, since step would notice the new clock only when it next runs.
  recharged = false;
  start_clock(Recharge::Used);
}

// --- Price

void Card::set_price() {
  const LevelMain& level = *level_main();
  // Starts from original_price in each step, so that the additions below don't pile up. In an
  // endless level a machine of 100 with three of its kind standing costs 100 + 3 * 50 = 250.
  price = original_price;
  if (global::InstantActivation && (type == card::TNT || type == card::GravitationBomb)) {
    price += drive_price;
    drive_price = 0;
  }
  if (level.endless && !level.choosing && grows_dearer(type))
    if (const Kind* machine = machine_of_card(type)) price += 50 * world().count(*machine);
}

// --- In every frame

void Card::step() {
  LevelMain* level = level_main();
  if (!level) return;
  // Set before the return for a pause, so that a paused card stops answering the mouse.
  clickable = !level->victory && !level->pausing && !on_hold;
  take_card_type(type);
  if (is_blinded()) picture = sprCardUnknown;
  set_price();
  if (type == card::GlowPowder) level->has_glow_powder = true;

  constexpr OnLevels monsters_recharge{15.305_lv};
  pausable = !level->choosing;
  if (is_paused()) return;
  if (!is_action()) {
    // With the time at 0 the comparison below holds at once, so monsters need no recharge except
    // on the level named above.
    if (places_monster && !monsters_recharge()) clock().time = 0;
    recharged = clock().progress >= clock().time;
  } else {
    recharged = true;
  }
  if (on_belt) use_on_belt();
  else use_in_bar();
  refresh();
  if (places_monster && !monsters_recharge()) allowed_now = true;
  else allowed_now = special_card_allowed(type).value_or(allowed_now);
  // Comes after refresh, which may have changed the type.
  image_index = static_cast<int>(card_frame(type, command));
}

void Card::use_in_bar() {
  LevelMain& level = *level_main();
  if (clickable && flight == AtRest && under_mouse()) show_its_label();
  if (!level.choosing) {
    depth = frame_depth;
    affordable = level.energy >= price;
    const bool sandbox = global::level == special_level::sandbox;
    if (sandbox) price = 0, recharged = true;
  } else {
    // The smaller depth lies in front, so a flying card passes over those at rest.
    constexpr double flying = -821, resting = -820;
    depth = flight == AtRest ? resting : flying;
    if (flight != AtRest) fly_on();
  }
}

void Card::use_on_belt() {
  const Instance* belt = world().first(kind::Belt);
  if (!belt) return;
  depth = belt->depth - 1;
  // A card with half its width past the edge gets 0.5, which narrows the area the mouse can hit.
  // draw cuts the picture by itself, through cut.
  image_xscale = std::clamp((belt->x + Belt::window_right - x) / card_width, 0.0, 1.0);  // pressed where it shows
  number = 1;
  bool blocked = false;
  world().each<Card>(kind::Card, [&](const Card& other) {
    if (!other.on_belt || &other == this) return;
    // Counts the belt cards further left, so the leftmost card is number 1.
    number += other.x < x;
    // A card that touches or overlaps this one from the left stops it, which makes the cards queue
    // up from the first place.
    blocked |= other.x < x && other.x + card_width >= x;
  });
  // The monsters' side and some others keep the player guessing
  static const LevelSet unnamed{.levels = {15.47_lv, 15.32_lv, 6.22_lv}},
      monsters{.minigames = {minigame::monsters_side}};
  if (under_mouse() && !unnamed.hold(situation()) && !monsters.hold(situation())) show_its_label();
  const double first_place = belt->x + 12;
  if (!blocked) x = std::max(x - 1, first_place);
}

void Card::refresh() {
  constexpr double pace = 0.1;
  if (places_monster || !refreshing) {
    black_hole_scale = std::max(0.0, black_hole_scale - pace);
    return;
  }
  black_hole_scale = std::min(1.0, black_hole_scale + pace);
  // Ten steps of 0.1 add up to slightly less than 1, so a plain comparison with 1 would wait a
  // frame longer. The type changes while the hole is at its largest, and the hole then shrinks
  // again.
  if (black_hole_scale < 1 - 1e-5) return;
  type = refreshed_card(type);
  refreshing = false;
  // The hand may still hold the card under its old type.
  picking_reset();
}

// --- What the player reads about it

const std::string& Card::reason_against() const {
  // Lives on as a static because a reference to it is returned.
  static const std::string none;
  return on_belt        ? none
         : !allowed_now ? global::strUnableToUse
         : !recharged   ? global::strReloading
         : !affordable  ? global::strNotEnoughEnergy
                        : none;
}

void Card::show_its_label() const {
  const Picking* hand = picking();
  // While something is in the hand, no label gets in its way.
  if (hand && hand->type != Picking::Nothing) return;
  show_card_label(type, x, y, command, level_main()->choosing ? card_get_tips(type) : reason_against());
}

Pointer Card::pointer_on_it() const { return clickable ? Pointer::Hand : Pointer::Arrow; }

// --- The press

void Card::pressed(MouseButton button) {
  if (button != MouseButton::Left || !clickable) return;
  const LevelMain& level = *level_main();
  const CardChooser* chooser = card_chooser();
  if (level.choosing) {
    if (!chooser || !chooser->is_up() || flight != AtRest) return;
    sound_play(sndTap);
    return leave_bar(3);
  }
  const Picking* hand = picking();
  if (level.pausing || level.victory || global::TimeStopping || !hand || hand->frame_lock) return;
  if (!is_action()) return take_or_refuse();
  if (!affordable || !allowed_now) return;
  act(type);
  energy_add(-price);
}

void Card::take_or_refuse() {
  // A press while a card is held puts that card back and doesn't take this one instead. A card
  // that can't be used buzzes in either case.
  const bool may_be_taken = on_belt || usable();
  Picking& hand = *picking();
  if (hand.holds_card()) {
    picking_reset();
    sound_play(sndTap);
  } else if (hand.type == Picking::Nothing && may_be_taken) {
    picking_set(type, price, this, command);
    hand.places_monster = places_monster;
    sound_play(sndPick);
  }
  if (may_be_taken) return;
  sound_play(sndBuzzer);
  LevelMain& level = *level_main();
  // The flag takes the result of show_text_box, so a hint that reports false is tried again at the
  // next refusal. While recharging, the hint about the price has to wait until the one about
  // recharging was told.
  if (!recharged && !level.told_recharging) level.told_recharging = show_text_box(TextBox::WeaponRefresh);
  else if (!affordable && !level.told_price) level.told_price = show_text_box(TextBox::CantAffordWeapon);
}

// --- Between the panel of the choice and the bar

double Card::slot_x() const { return world().view.x + card_width * order; }

void Card::fly(Way way, double frames) {
  const double to_x = way == ToBar ? slot_x() : original_x, to_y = way == ToBar ? 0 : original_y;
  flight = way;
  moving_speed = point_distance(x, y, to_x, to_y) / frames;
}

void Card::fly_on() {
  const bool to_bar = flight == ToBar;
  const double to_x = to_bar ? slot_x() : original_x, to_y = to_bar ? 0 : original_y;
  const double left = point_distance(x, y, to_x, to_y);
  // The last step jumps to the goal, so the card can't overshoot, nor is there a division by zero.
  // Over 300 pixels in 3 frames the speed is 100: 300 and 200 are flown, and at 100 the card
  // lands.
  if (left > moving_speed + 1) {
    x += (to_x - x) * moving_speed / left;
    y += (to_y - y) * moving_speed / left;
  } else if (to_bar) {
    x = to_x, y = to_y;
    flight = AtRest;
  } else {
    level_main()->has_glow_powder = false;  // another one says so again in its next step
    remove();
  }
}

// Those behind it close up.
void Card::leave_bar(double frames) {
  world().each<Card>(kind::Card, [&](Card& other) {
    // Cards already on their way to the panel have given up their place, so their order no longer
    // matters.
    if (other.flight != ToPanel && other.order > order) --other.order;
  });
  if (CardChooser* chooser = card_chooser()) --chooser->number;
  fly(ToPanel, frames);
}

// Sends all of them back, wherever the mouse is.
void Card::pressed_anywhere(MouseButton button) {
  const CardChooser* chooser = card_chooser();
  if (button != MouseButton::Right || !clickable || !chooser || chooser->confirmed) return;
  // A card already flying to the panel is left out, or the chooser's number would be lowered twice
  // for it.
  if (level_main()->choosing && flight != ToPanel) leave_bar(5);
}

void Card::pre_draw() {
  const LevelMain* level = level_main();
  if (!level || !level->choosing || flight != AtRest) return;
  const CardChooser* chooser = card_chooser();
  const bool slides = chooser && !chooser->viewing_field;
  // Closes a gap by at most 12 pixels a frame: with the slot at 100, a card at 118 goes to 106,
  // then to 100. While the field is viewed it keeps to its slot without sliding.
  x = slides ? std::max(x - 12, slot_x()) : slot_x();
}

// --- Drawing

double Card::cut() const {
  const Instance* belt = on_belt ? world().first(kind::Belt) : nullptr;
  // Away from the belt the limit is infinite, so the full width is drawn.
  return belt ? belt->x + Belt::window_right : std::numeric_limits<double>::infinity();
}

void Card::draw() {
  const LevelMain* level = level_main();
  if (!level) return;
  const double middle_x = x + card_width / 2, middle_y = y + card_height / 2;
  const double width = std::min(card_width, cut() - x);
  const double frame_alpha = frames_are_hidden() ? 0 : 1;
  draw_sprite_part(sprite_index, image_index, {0, 0, width, card_height}, x, y, {.alpha = frame_alpha});
  draw_card_picture(picture, middle_x, y + card_window,
                    {.guest = places_monster && !is_blinded() ? type : 0, .command = command, .cut = cut()});

  if (!on_belt && !is_blinded() && frame_alpha > 0) {
    // Prices don't rise during the choice, so the plus sign announces that they may later.
    const bool may_rise = level->choosing && level->endless && grows_dearer(type);
    draw_card_prices(x, y, std::to_string(price) + (may_rise ? "+" : ""), drive_price);
  }
  if (!level->choosing) draw_shades();
  draw_sprite(sprCardBlackHole, 0, middle_x, middle_y,
              {.xscale = black_hole_scale, .yscale = black_hole_scale, .blend = colour::black});
}

void Card::draw_shades() const {
  const Picking* hand = picking();
  const bool held = hand && hand->card_source == *this;
  if (!on_belt && !is_action()) {
    const Clock clock = this->clock();
    // The dark part shrinks with the progress: 30 of 120 leaves 1 - 0.25 = 0.75 of it. A time of 0
    // means no shade and avoids the division.
    const double left = clock.time > 0 ? std::max(0.0, 1 - clock.progress / clock.time) : 0;
    draw_sprite(sprCardDark, 0, x, y, {.yscale = left});
  }
  // A held card is shaded even if usable, to show that it is in the hand; on the belt this is the
  // only reason for a shade.
  if (held || (!on_belt && !usable())) draw_card_shade(x, y, frames_are_hidden() ? 0 : 1);
}
