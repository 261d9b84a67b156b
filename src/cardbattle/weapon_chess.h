#pragma once
#include "advice.h"
#include "battle.h"
#include "bounce.h"
#include "runtime/world.h"

class ChessAnimator;

// Shows a battle and takes the player's clicks. The rules run ahead: whatever happens by them waits in a queue of
// scenes, and the player sees the copies of the pieces as far as the queue has come.

enum class Holding { Nothing, FamiliarCard, SpellCard, Piece, Power, Done };  // Done: until the frame is over

// What the opponent lays down is shown large while it lands.
struct PlacingTip {
  double x = 0, y = 0;
  int type = 0, cost = 0, attack = 0, health = 0;  // type 0: none
  PARTS(x, y, type, cost, attack, health)
};

class WeaponChess : public ChessBattle {
 public:
  bool playing = false;  // the opening is over
  bool operable = true;
  int display_current_side = 1;
  std::array<double, 2> display_energy{};
  std::array<int, 2> display_used_cards_count{};
  std::array<Bounce, 2> energy_bounce;

  std::vector<Ref<ChessAnimator>> animation_queue;
  Ref<ChessAnimator> playing_animator;  // its turn it is
  Ref<ChessAnimator> newest_scene;      // what is told next may happen within it
  bool animation_playing = false;
  double animation_speed = 1, slow_timer = 0;
  double shake_time = 0, shake_size = 0;
  PlacingTip placing_tip;

  Holding holding = Holding::Nothing;
  Ref<Instance> held;        // a card of the hand, or the copy of a piece or of a power
  bool over_target = false;  // the mouse is on something that may be chosen with it
  double arrow_line_offset = 0;
  ChessAdvice unable_advice = ChessAdvice::Allowed;
  double advice_timer = 0;

  Ref<Instance> pointed_at;  // under the mouse
  int show_tooltip_time = 30;
  double tooltip_scale = 1, keywords_alpha = 0;

  double black_alpha = 0, hero_name_alpha = 0;
  double game_over_timer = 0;
  bool show_game_over_screen = false, rewarded = false, exiting = false;
  double game_over_screen_scale = 0, reward_scale = 0;
  int rewards = 0;  // still to be shown
  bool showing_reward = false;
  bool talking = false;  // the press that ends a talk does nothing else

  FIELDS(ChessBattle, playing, operable, display_current_side, display_energy, display_used_cards_count, energy_bounce,
         animation_queue, playing_animator, newest_scene, animation_playing, animation_speed, slow_timer, shake_time,
         shake_size, placing_tip, holding, held, over_target, arrow_line_offset, unable_advice, advice_timer,
         pointed_at, show_tooltip_time, tooltip_scale, keywords_alpha, black_alpha, hero_name_alpha, game_over_timer,
         show_game_over_screen, rewarded, exiting, game_over_screen_scale, reward_scale, rewards, showing_reward,
         talking)

  void create() override;
  void room_start() override;
  void begin_step() override { over_target = false; }
  void key_pressed(int key) override;
  void pressed_anywhere(MouseButton button) override;
  void step() override;
  void moment(int position) override;
  void end_step() override;
  void draw_begin() override;
  void draw() override;
  void clean_up() override;
  void show(const ChessScene& scene) override;
  bool over() const override { return game_over; }
  RoomId way_out() const override;
  int message_of_loss() const override { return 200; }

  bool answers_clicks() const { return playing && operable; }  // nothing stands in front of the board
  // And it is the player's turn on the screen.
  bool player_may_act() const { return answers_clicks() && display_current_side == own_side; }
  void hold(Holding type, const Instance& from);
  void put_back();        // what is held, with its sound
  void let_go();          // something was done with it, or it has no use any more
  int held_card() const;  // a card's number
  Chess* held_piece() const;
  ChessTarget wanted_target() const;  // of the spell or the power that is held
  void use_on(ChessCell cell);        // what is held
  void show_advice(ChessAdvice advice);
  void refuse(ChessAdvice why_not);  // to let something of the player's act; Allowed: it only isn't his turn
  void shake(double time, double size) { shake_time = time, shake_size = size; }

 private:
  void create_end_turn_button();
  void prepare_opening();
  void play_opening();
  void count_down();
  void show_end();
  void follow_mouse();
  void synchronise();
  void go_on_after_battle();
};
WeaponChess& weapon_chess();
bool first_battle();  // of the story, and not won yet

// Layers of the screen, from the board to what stands in front of everything
namespace chess_depth {
inline constexpr double hand = -821, screen = -825, dropping = -830, before_veil = -860, preview = -900;
}
