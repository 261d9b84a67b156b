/*
 * Runs the screen of a card battle frame by frame, while the rules keep their own state ahead of
 * it. The display values and the images catch up in synchronise, once no ChessAnimator is left. A
 * click takes something up with hold, use_on passes it to the rules, and let_go leaves it Done
 * until end_step clears it. In step the timers and the end screen come first; during play the
 * mouse follows, then the opponent's moves and the switch of turn within a single frame.
 */
#include "weapon_chess.h"

#include "assets.h"
#include "audio/music.h"
#include "core/countdown.h"
#include "core/game_state.h"
#include "hand_card.h"
#include "images.h"
#include "legality.h"
#include "level/course/entry.h"
#include "runtime/random.h"
#include "runtime/sound.h"

const Kind kind::WeaponChess{"WeaponChess", &kind::ChessBattle, make<::WeaponChess>, {.depth = chess_depth::screen}};

WeaponChess& weapon_chess() { return *world().first<WeaponChess>(kind::WeaponChess); }

void WeaponChess::create() {
  ChessBattle::create();
  for (int order = 0; order < hand_size; ++order) chess_card_create(order);
  world().each<Hero>(kind::Hero, [](Hero& hero) { hero_image_create(hero); });
  world().each<HeroPower>(kind::HeroPower, [](HeroPower& power) { hero_power_image_create(power); });
  display_current_side = current_side;
  for (const int side : {0, 1}) display_energy[side] = energy_bounce[side].shown = energy[side];
  world().create(kind::MenuButton, 600, 0, kind::MenuButton.look.depth);
  create_end_turn_button();
  prepare_opening();
}

void WeaponChess::room_start() { music_stop_all(); }

// It belongs to the map of its chapter, and whoever has finished it goes where he came from.
RoomId WeaponChess::way_out() const { return game_over ? get_last_map() : roomMausoleumMap; }

void WeaponChess::clean_up() { music_set_fade(1, 0); }

// --- A frame

void WeaponChess::step() {
  if (timeline_running) play_opening();
  operable = !pausing && !game_over;
  arrow_line_offset = std::fmod(arrow_line_offset + 3, 96);
  count_down();
  show_end();
  for (const int side : {0, 1}) energy_bounce[side].follow(display_energy[side], animation_speed);
  // Timers, the end screen and the energy figures above also run before play begins and after the
  // battle is over.
  if (!playing || game_over) return;
  follow_mouse();
  // This is the side of the rules, not the displayed one: the opponent's turn is worked out while
  // the player's own scenes may still be waiting to be shown.
  if (current_side == own_side) return;
  chess_ai_execute();
  chess_switch_turn();
}

void WeaponChess::count_down() {
  slow_timer = timer_go(slow_timer, animation_speed);
  if (alarm_triggered(slow_timer)) animation_speed = 1;
  advice_timer = timer_go(advice_timer, animation_speed);
  shake_time = timer_go(shake_time, animation_speed);
  View& view = world().view;
  // Reset before the early return, so that shakes don't add up and the view rests at 0 when the
  // time is out.
  view.x = view.y = 0;
  if (shake_time <= 0) return;
  // With shake_size 6 and shake_time 9 the width is 6 * 9 / 18 = 3, and it shrinks as the time
  // runs out.
  const double width = shake_size * shake_time / 18;
  view.x = width * std::cos(random_looks().real(0, 2 * std::numbers::pi));
  view.y = width * std::sin(random_looks().real(0, 2 * std::numbers::pi)) * animation_speed;
}

void WeaponChess::end_step() {
  if (holding == Holding::Done) holding = Holding::Nothing, held = nullptr;
  // Copying the rules' state while an animator is left would give away results whose scenes
  // haven't been shown yet.
  animation_playing = world().exists(kind::ChessAnimator);
  if (!animation_playing) synchronise();
}

void WeaponChess::synchronise() {
  display_used_cards_count = used_cards_count;
  world().each<ChessImage>(kind::ChessImage, [](ChessImage& image) { image.synchronise(); });
  world().each<FamiliarImage>(kind::FamiliarImage, [](FamiliarImage& image) { image.arrive(); });
  for (const int side : {0, 1}) display_energy[side] = energy[side];
  display_current_side = current_side;
}

// --- What the player holds

void WeaponChess::hold(Holding type, const Instance& from) {
  holding = type;
  held = &from;
  sound_play(sndPick);
}

void WeaponChess::put_back() {
  sound_play(holding == Holding::Piece ? sndChessCancelAttack : sndTap);
  let_go();
}

// Until the frame is over nothing else answers the same click.
void WeaponChess::let_go() { holding = Holding::Done; }

// The cast checks nothing, so holding must be FamiliarCard or SpellCard here, and Piece for
// held_piece.
int WeaponChess::held_card() const { return static_cast<const ChessCard&>(*held).type; }
Chess* WeaponChess::held_piece() const { return static_cast<const ChessImage&>(*held).original.get(); }

ChessTarget WeaponChess::wanted_target() const {
  return holding == Holding::Power ? chess_power_target(static_cast<const HeroPowerImage&>(*held).type)
                                   : chess_card(held_card()).target;
}

// Something must be held: whatever is neither a piece nor a power is taken for a card of the hand.
void WeaponChess::use_on(ChessCell cell) {
  if (holding == Holding::Piece) familiar_move(static_cast<Familiar&>(*held_piece()), cell);
  else if (holding == Holding::Power)
    chess_use_hero_power(*static_cast<const HeroPowerImage&>(*held).original, familiar_at(cell));
  else chess_play_card(own_side, static_cast<const ChessCard&>(*held).order, cell);
  let_go();
}

void WeaponChess::show_advice(ChessAdvice advice) {
  unable_advice = advice;
  advice_timer = 90;
}

void WeaponChess::refuse(ChessAdvice why_not) {
  sound_play(sndBuzzer);
  if (!allowed(why_not)) show_advice(why_not);
}

// What lies above the board takes a press alone.
static bool on_board_under_mouse() {
  for (const Kind* kind : {&kind::Button, &kind::ChessCard, &kind::HeroPowerImage})
    if (world().any(*kind, [](const Instance& instance) { return instance.under_mouse(); })) return false;
  return true;
}

void WeaponChess::pressed_anywhere(MouseButton button) {
  // Done doesn't count as holding, so a right press can't put back what was let go in the same
  // frame.
  const bool holds = holding != Holding::Nothing && holding != Holding::Done;
  if (button == MouseButton::Right && holds) return put_back();
  if (button != MouseButton::Left) return;
  go_on_after_battle();
  if (holding != Holding::Piece || !held || !player_may_act()) return;
  auto& image = static_cast<ChessImage&>(*held);
  // The kind is asked before the cast, because a held piece need not be a FamiliarImage.
  const bool sets_off = image.is(kind::FamiliarImage) && static_cast<FamiliarImage&>(image).blast_pointed_at();
  if (!sets_off || !on_board_under_mouse()) return;
  image.attacking = true;
  chess_set_off(static_cast<Familiar&>(*image.original));
  let_go();
}

// --- What lies under the mouse is shown large, and after a while its keywords are explained

void WeaponChess::follow_mouse() {
  constexpr int shows_card = 30, shows_keywords = 50;
  pointed_at = nullptr;
  // The last match stays, so a card of the hand or a power wins over a piece beneath it.
  for (const Kind* kind : {&kind::FamiliarImage, &kind::ChessCard, &kind::HeroPowerImage})
    world().each(*kind, [&](const Instance& instance) {
      if (instance.under_mouse()) pointed_at = &instance;
    });
  if (!pointed_at) {
    show_tooltip_time = 0;
    tooltip_scale = keywords_alpha = 0;
    return;
  }
  // The count stops at 50. The large card grows from the 30th frame and is full after five steps
  // of 0.2; the keywords fade in from the 51st. Going straight from one thing to another keeps the
  // count, since it falls to 0 only in a frame with nothing under the mouse.
  if (show_tooltip_time >= shows_keywords) keywords_alpha = std::min(1.0, keywords_alpha + 0.1);
  else ++show_tooltip_time, keywords_alpha = 0;
  if (show_tooltip_time >= shows_card) tooltip_scale = std::min(1.0, tooltip_scale + 0.2);
}

// --- For those who make the game

void WeaponChess::key_pressed(int key) {
  if (!global::DebugMode) return;
  auto strike_down = [](int side) {
    world().each<Hero>(kind::Hero, [&](Hero& hero) {
      if (hero.side == side) hero.current_health = 0;
    });
    chess_check_game_over();
  };
  constexpr int plenty = 9990;
  if (key == key::insert) strike_down(own_side);
  // Sides are 0 and 1, so 1 - own_side is the opponent.
  if (key == key::del) strike_down(1 - own_side);
  if (key == 'M') energy = {plenty, plenty};
  if (key == 'H')
    for (auto& hand : turns_loaded) hand.fill(plenty);
}
