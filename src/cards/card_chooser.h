#pragma once
#include <vector>

#include "core/pages.h"
#include "kinds.h"
#include "runtime/hook.h"

// The panel from which the player fills the bar before a battle. It rises from below, sinks while the player looks at
// the field, and goes when all is chosen.
class CardChooser : public Instance, public Pages {
 public:
  static constexpr double top = 72;
  int number = 0;  // cards taken
  bool moving = true;
  bool pointing = false;      // at something that can be pressed
  bool command_mode = false;  // the next card becomes a command card
  bool confirmed = false;
  bool viewing_field = false;
  Ref<Instance> view_field_button, start_game_button;

  FIELDS(Instance, page, number, moving, pointing, command_mode, confirmed, viewing_field, view_field_button,
         start_game_button)

  void create() override;
  void pressed(MouseButton button) override;
  void step() override;
  void pre_draw() override;
  void draw() override;
  Pointer pointer_on_it() const override { return pointing ? Pointer::Hand : Pointer::Arrow; }
  bool can_turn() const override { return answers(); }

  bool is_up() const { return y <= top; }
  bool answers() const;  // it stands still, and no window is open in front of it

  struct Cell {
    double card;
    int column, row;
  };
  static std::vector<Cell> cells(int page);  // as far as the player has them
  static bool has_pages();
  struct Place {
    double x, y;
  };
  Place place(const Cell& cell) const { return {x + 12 + 48 * cell.column, y + 52 + 72 * cell.row}; }

 private:
  Place command_switch() const { return {x + 33, y + 432}; }
  void move();
  const Cell* cell_under_mouse(const std::vector<Cell>& cells) const;
  bool over_command_switch() const;
  bool can_take(double card) const;
  void take(const Cell& cell);
  void draw_cell(const Cell& cell) const;
  void draw_command_switch() const;
};
CardChooser* card_chooser();  // nullptr: no cards are being chosen
void card_confirm();          // the battle begins with the cards in the bar

// menus/ puts the buttons on it.
namespace hook {
inline constinit Hook<void(CardChooser&)> furnish_card_chooser;
}
