/*
 * Runs the card table as a state machine that step advances once a frame. Clicks and talks set
 * fields such as chosen_left, chosen_right, obtained_card and awaits_answer; step reads them,
 * links two chosen cards to a talk, burns the candle down and moves the cards. The flag running is
 * the gate: it is off during talks and after a loss, and then neither the candle shrinks nor a
 * pair is linked. Two endings lead out of play: closing_ burns the last pair, while game_over
 * brings the failure banner and its talk.
 */
#include "rumour_crusher.h"

#include <algorithm>

#include "assets.h"
#include "audio/music.h"
#include "core/countdown.h"
#include "core/easing.h"
#include "core/field_names.h"
#include "core/layers.h"
#include "core/particle_types.h"
#include "core/texts.h"
#include "level/camera.h"
#include "level/course/talk.h"
#include "level/effects/screen_colours.h"
#include "rumour_cases.h"
#include "rumour_details.h"
#include "runtime/canvas.h"
#include "runtime/numbers.h"
#include "runtime/sound.h"
#include "runtime/world.h"
#include "story/map.h"
#include "story/presenter.h"

// In front of the darkness that the candle only lights in part.
const Kind kind::RumourCrusher{"RumourCrusher", &kind::SideGame, make<::RumourCrusher>, {.depth = -715}};

// The result is dereferenced unchecked, so this may be called only while the controller exists in
// the room.
RumourCrusher& rumour_crusher() { return *world().first<RumourCrusher>(kind::RumourCrusher); }

void RumourCrusher::create() {
  embers_.set_depth(depth - 1);
  // Each card is shifted by a fraction of a pixel against the one before, so the cards start as a
  // stack.
  for (int i = 0; i < card_count; ++i) cards[i].pose = {.x = 100 - 0.05 * i, .y = 100 - 0.1 * i};
  for (const int card : rumour_case().cards) cards[card].owned = true;
}

RoomId RumourCrusher::way_out() const { return rumour_case().map; }

void RumourCrusher::pause() {
  pausing = true;
  sound_play(sndPause);
}
void RumourCrusher::resume() {
  pausing = false;
  stream_resume(global::music);
}

// --- Every frame

// The room's own light is steady, only the candle's flickers.
void RumourCrusher::light_table() const {
  constexpr double usual_size = 45;
  draw_darkness(0.95);
  if (candle.burning) draw_light(candle.light().x, candle.light().y, 150, 150, colour::white, 1);
  if (!global::lightSurface.exists()) return;
  const DrawInto into(global::lightSurface);
  draw_sprite(sprLight, 0, 400, 300, {.xscale = 300 / usual_size, .yscale = 200 / usual_size});
}

void RumourCrusher::step() {
  // This comes before the pause check, so the table stays lit while the game is paused.
  light_table();
  if (pausing) return music_wait();

  // Steps of 0.05 make the question appear or vanish in 20 frames.
  question_alpha = std::clamp(question_alpha + (awaits_answer ? 0.05 : -0.05), 0.0, 1.0);
  talk_timer = timer_go(talk_timer);
  if (alarm_triggered(talk_timer)) talk_start(global::CrusherLevel, next_talk, 1);
  news_alpha = std::clamp(news_alpha + (obtained_card != none ? 1 : -1) / 30.0, 0.0, 1.0);
  // obtained_card is cleared as soon as the cards are laid back, but the news takes 30 frames to
  // fade; shown_card remembers which card to draw until then.
  if (obtained_card != none) shown_card = obtained_card;

  if (first_talk_over && !strip_laid) start_play();
  // A right card is chosen only after a left one, so this means that both are there. link_pair
  // clears running and thereby doesn't repeat in the next frame.
  if (running && chosen_right != none) link_pair();
  if (closing_) close_case();
  // This must precede the two candle lines: a candle can neither shrink nor be lost in a frame in
  // which somebody talks.
  if (presenter().talking || game_over) running = false;
  // One unit of length lasts 30 frames of play; an open picture stops the loss.
  if (running && !researching) candle.length -= 1.0 / 30;
  if (candle.is_out() && running) burn_down();
  candle.step();
  move_cards();
  if (exiting && color_screen() && color_screen()->black_alpha >= 1) leave();

  const Point aside = shaken_aside(shake, shake_size);
  world().view.x = aside.x, world().view.y = aside.y;
}

// strip_laid keeps this to a single run. Cards obtained later get their place in the strip from
// confirm_card instead.
void RumourCrusher::start_play() {
  strip_laid = true;
  world().create(kind::CrushStartImage, -128, 300, before_people);
  for (int i = 0; i < card_count; ++i)
    if (cards[i].owned) set_field(world().create(kind::RumourCard, 0, 0), "type", int64_t(i));
}

void RumourCrusher::begin_talk(int talk, double frames) {
  next_talk = talk;
  talk_timer = frames;
  running = false;
}

void RumourCrusher::link_pair() {
  // Sorted, because the tables list the smaller card first: choosing 5 and then 0 finds the pair
  // 0, 5, which is talk 11 and closes the first case.
  const auto [lower, higher] = std::minmax(chosen_left, chosen_right);
  const int talk = rumour_pair_talk(lower, higher, cards[higher].state, game_stage);
  closing_ = talk == rumour_case().last_talk;
  // The win is saved at once, before the closing pictures have run.
  if (closing_) rumour_case_won();
  // The closing talk waits 150 frames, since the cards need 30 to rise and 45 to meet before the
  // others are blown away.
  begin_talk(talk, closing_ ? 150 : 30);
}

// Both cards burn in the candle's last flame; the others are blown away.
void RumourCrusher::close_case() {
  const auto stands = [&](int card) { return cards[card].motion == ClueCard::Rises && cards[card].frame >= 30; };
  // Both must have finished rising. Once they burn, their motion is no longer Rises, so the fade
  // and the burning are started once although step calls this every frame.
  if (stands(chosen_left) && stands(chosen_right)) {
    music_set_fade(-1, -1.0 / 30);
    cards[chosen_left].start(ClueCard::Burns);
    cards[chosen_right].start(ClueCard::Burns);
  }
  // Until the fade has run out the music plays on; then it is stopped and the level put back for
  // whatever is played next.
  if (global::music_fade > 0) return;
  music_stop_all();
  music_set_fade(1, 0);
}

void RumourCrusher::burn_down() {
  music_stop_all();
  game_over = true;
  running = false;
  world().create(kind::CrushFailedImage, 400, -60, before_people);
  sound_play(sndLoseMusic);
  // No timer is set here: the failure banner sets it after it has fallen out of the screen, and
  // step then starts this talk.
  next_talk = rumour_case().talk_of_loss;  // the banner starts it
  lay_cards_back();
}

void RumourCrusher::leave() {
  global::MapTransition = 1;
  world().go_to(rumour_case().map);
}

// --- The player

void RumourCrusher::pressed_anywhere(MouseButton button) {
  if (pausing || researching) return;
  if (button == MouseButton::Right && running) {
    lay_cards_back();
    sound_play(sndCard);
  }
  if (button != MouseButton::Left) return;
  if (candle.touched(mouse_x(), mouse_y())) candle.flick();
  if (obtained_card != none) confirm_card();
  // Before the question is all there, the click was to go on with the talk.
  if (awaits_answer && question_alpha == 1 && option_under_mouse()) answer(option_under_mouse());
}

// A second click on a chosen card takes it back. With 2 on the left and 4 on the right, clicking 2
// lays it down and makes 4 the left card, which glides over to its new place.
void RumourCrusher::choose(int card) {
  sound_play(sndCard);
  if (chosen(card)) {
    cards[card].start(ClueCard::LiesDown);
    if (card == chosen_left) {
      chosen_left = chosen_right;
      if (chosen_left != none) cards[chosen_left].start(ClueCard::Rises);
    }
    chosen_right = none;
    return;
  }
  (chosen_left == none ? chosen_left : chosen_right) = card;
  cards[card].start(ClueCard::Rises);
}

void RumourCrusher::play_on() {
  running = true;
  rumour_crusher_details().release_lens();
  // Choices must be cleared along with setting running: with chosen_right still set, the next step
  // would link the same pair again.
  lay_cards_back();
}

void RumourCrusher::lay_cards_back() {
  // Cards that already lie flat are started too, because a new card can shift their places: the
  // fourth turns one row into two.
  for (ClueCard& card : cards)
    if (card.owned) card.start(ClueCard::LiesDown);
  chosen_left = chosen_right = obtained_card = none;
}

// Raises the first owned cards by number. raised_ counts those really raised, which may be fewer
// than asked for, and move_card centres the row by it.
void RumourCrusher::raise_cards(int count) {
  raised_ = 0;
  for (ClueCard& card : cards) {
    if (!card.owned || raised_ == count) continue;
    card.start(ClueCard::Rises);
    ++raised_;
  }
}

void RumourCrusher::burn(double amount) {
  // Capped, so that the length can't fall below zero and the embers match what really burns.
  amount = std::min(amount, candle.length);
  sound_play(sndFlame);
  constexpr double left = 65, right = 95, foot = 500;
  const double top = foot - candle.length;
  // The area covers the piece about to vanish with 15 to spare above and below, so the length is
  // reduced only afterwards. There are three embers to a unit of height: an amount of 20 gives
  // 150, times the modifier.
  embers_.burst({left, top - 15, right, top + amount + 15, Area::Rectangle, Spread::Middle}, global::partEmber,
                30 * (amount + 30) / 10 * global::ParticleModifier);
  candle.length -= amount;
}

// --- New cards, and cards that change

void RumourCrusher::obtain(int card) {
  constexpr double below_the_screen = 600;
  sound_play(sndResearch);
  cards[card].owned = true;
  // 328 is also middle_x, so the card rises straight up from below the screen.
  cards[card].pose = {328, below_the_screen, 0, 0};
  cards[card].start(ClueCard::Rises);
  obtained_card = card;
  card_changed = false;
  news = global::strNewCardObtained;
}

void RumourCrusher::change(int card) {
  sound_play(sndRumourCardUpdate);
  // The card's state stays old for now; move_card switches it in the middle of the flash.
  cards[card].start(ClueCard::Changes);
  obtained_card = card;
  card_changed = true;
  news = global::strCardUpdated;
}

void RumourCrusher::confirm_card() {
  const ClueCard& card = cards[obtained_card];
  // A click is ignored until the card has come to rest: 30 frames for the rise of a new one, 50
  // for a changed one, whose flash ends then.
  if (card.frame < (card_changed ? 50 : 30)) return;
  if (!card_changed) set_field(world().create(kind::RumourCard, 0, 0), "type", int64_t(obtained_card));
  presenter().alarm[0] = 1;  // the talk goes on
}

// --- Questions

void RumourCrusher::ask(int question) {
  asked_question = question;
  question_alpha = 0;
  awaits_answer = true;
}

constexpr double option_left = 200, option_right = 600, first_option = 175, option_height = 52, option_distance = 100;

// Gives 1 to 3, or 0 between and beside the options. The rows span 175 to 227, 275 to 327 and 375
// to 427, edges excluded, so a mouse at height 300 is on option 2.
int RumourCrusher::option_under_mouse() const {
  if (mouse_x() <= option_left || mouse_x() >= option_right) return 0;
  for (int i = 0; i < 3; ++i) {
    const double top = first_option + option_distance * i;
    if (mouse_y() > top && mouse_y() < top + option_height) return i + 1;
  }
  return 0;
}

void RumourCrusher::answer(int option) {
  const RumourQuestion& question = rumour_question(asked_question);
  awaits_answer = false;
  sound_play(sndResearch);
  // Options count from 1, so a question whose wins is 0 can't close the case.
  if (option == question.wins) rumour_case_won();
  presenter().open_later(question.options[option - 1].line, 45);
}

void RumourCrusher::draw_question() const {
  if (question_alpha <= 0) return;
  const RumourQuestion& question = rumour_question(asked_question);
  draw_rectangle({0, 0, 800, 600}, {.colour = colour::black, .alpha = question_alpha * 0.5});
  draw_headline(85, question.title, question_alpha);
  for (int i = 0; i < 3; ++i) {
    const double top = first_option + option_distance * i;
    // While an answer is awaited, an option lights up only when it can be clicked; after the
    // answer the light stays until the fading question falls below 0.5.
    const bool lit = question_alpha >= (awaits_answer ? 1 : 0.5) && option_under_mouse() == i + 1;
    draw_rectangle({option_left, top, option_right, top + option_height},
                   {.alpha = question_alpha * (lit ? 0.5 : 0.1)});
    draw_headline(top + 10, question.options[i].text, question_alpha);
  }
}

// --- The cards move

namespace {

constexpr double standing_y = 192, middle_x = 328, beside = 180, side_by_side = 156;

// Up to three lie in one row, more in two.
CardPose place_on_table(int place, int count) {
  // There are six places: a seventh card would lie on top of the fourth, as the column is place %
  // 3.
  const bool two_rows = count > 3, second = place >= 3;
  const double y = !two_rows ? 150 : second ? 300 : 100, width = card_flat_width(y);
  const double gap = second ? 42 : 36;
  return {400 - width / 2 + (place % 3 - 1) * (gap + width), y, 1, 0};
}

void move_towards(ClueCard& card, const CardPose& to, double frames) {
  // Past the end the frame is held at its last value, so the card keeps to its target even when
  // that goes on hovering.
  const double frame = std::min<double>(card.frame, frames);
  card.pose.x = ease_in_and_out(card.from.x, to.x, frames, frame);
  card.pose.y = ease_in_and_out(card.from.y, to.y, frames, frame);
  card.pose.flatness = ease_in_and_out(card.from.flatness, to.flatness, frames, frame);
  card.pose.turn = ease_in_and_out(card.from.turn, to.turn, frames, frame);
}

}  // namespace

void RumourCrusher::move_cards() {
  hovering_ = std::fmod(hovering_ + 0.1, 2 * std::numbers::pi);
  int place = 0;
  for (int i = 0; i < card_count; ++i)
    if (cards[i].owned) move_card(i, place++);
}

void RumourCrusher::move_card(int number, int place) {
  ClueCard& card = cards[number];
  // The swing shrinks with flatness: a standing card moves by up to 5, one on the table not at
  // all.
  const double hovering = std::sin(hovering_) * 5 * (1 - card.pose.flatness);
  if (card.motion == ClueCard::Rests) return;
  ++card.frame;
  CardPose middle{middle_x, standing_y + hovering, 0, 0};
  switch (card.motion) {
    case ClueCard::Rises:
      // Chosen cards stand 180 left and right of the middle, and an obtained one in it. Others
      // spread evenly around it: three raised cards stand at -180, 0 and 180, four at -234, -78,
      // 78 and 234.
      if (number == chosen_left) middle.x -= beside;
      else if (number == chosen_right) middle.x += beside;
      else if (number != obtained_card)
        middle.x += (place - (raised_ - 1) / 2.0) * (raised_ > 3 ? side_by_side : beside);
      move_towards(card, middle, 30);
      break;
    case ClueCard::LiesDown: {
      const auto count = static_cast<int>(std::ranges::count_if(cards, &ClueCard::owned));
      move_towards(card, place_on_table(place, count), 30);
      break;
    }
    case ClueCard::Burns:
      move_towards(card, middle, 45);
      // Both cards burn, but only the left one sets off the blast, so it happens once.
      if (card.frame == 45 && number == chosen_left) blow_cards_off();
      if (card.frame >= 45 && candle.burning) candle.blow_sideways();
      break;
    case ClueCard::FliesOff: {  // faster and faster
      constexpr double frames = 10, reach = 600;
      if (card.frame > frames) break;
      // The target is measured from the present pose and so runs ahead of the card: flying right
      // from 0, it is at 60, 132 and 219.6 after three frames.
      card.pose.x = linear(card.from.x, card.pose.x + along_x(reach, card.blown_to), frames, card.frame);
      card.pose.y = linear(card.from.y, card.pose.y + along_y(reach, card.blown_to), frames, card.frame);
      card.pose.turn = std::fmod(card.from.turn + 108 * card.frame, 360);
      break;
    }
    case ClueCard::Changes:
      move_towards(card, middle, 30);
      // The white rises and falls between frames 30 and 50 and is full at 40, just when the state
      // changes, which hides the switch.
      card.white = card.frame > 30 && card.frame < 50 ? std::sin((card.frame - 30) * std::numbers::pi / 20) : 0;
      if (card.frame == 40) card.state = 1;
      break;
    default: break;
  }
}

void RumourCrusher::blow_cards_off() {
  shake = 15, shake_size = 15;
  sound_play(sndMagicExplosion);
  for (int i = 0; i < card_count; ++i) {
    ClueCard& card = cards[i];
    if (!card.owned || chosen(i)) continue;
    card.start(ClueCard::FliesOff);
    // The direction runs from the middle of the screen through the middle of the card, so the
    // cards scatter outwards.
    card.blown_to =
        point_direction(400, 300, card.pose.x + card_upright_width / 2, card.pose.y + card_upright_height / 2);
  }
}

// --- Pictures

void RumourCrusher::draw() {
  if (strip_laid && !closing_ && !game_over) draw_task(rumour_case().question, "左上角的小牌，两张一配");
  // Sorted by flatness * 100 - i, highest first: lying cards 0 and 5 get 100 and 95, a standing
  // card 0 or less, so it is drawn over them.
  std::vector<int> order;
  for (int i = 0; i < card_count; ++i)
    if (cards[i].owned) order.push_back(i);
  // What lies on the table comes first, then what stands before it.
  std::ranges::stable_sort(order, std::greater(), [&](int i) { return cards[i].pose.flatness * 100 - i; });
  for (const int i : order) draw_clue_card(cards[i], i);
  candle.draw();
}

void RumourCrusher::draw_gui() {
  if (news_alpha > 0 && shown_card != none && !researching) draw_card_news(news, shown_card, card_changed, news_alpha);
  draw_question();
}
