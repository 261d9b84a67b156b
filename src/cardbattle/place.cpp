/*
 * Each step a cell works out whether what is held is aimed at cells, and whether this one accepts
 * it. Clicks, drawing and the pointer rely on that result, so step() has to run before they mean
 * anything. A click either uses the held thing here or shows the advice kept from the refusal.
 */
#include "assets.h"
#include "legality.h"
#include "runtime/canvas.h"
#include "weapon_chess.h"

// A cell of the board. While the player holds something, it tells whether that may be put there.

namespace {

class ChessPlace : public Instance {
 public:
  enum Ground { Land, Water };
  int type = Land;
  bool placeable = false, shown = false;
  ChessAdvice unable_advice = ChessAdvice::Allowed;
  FIELDS(Instance, type, placeable, shown, unable_advice)

  void step() override {
    WeaponChess& battle = weapon_chess();
    shown = battle.player_may_act() && is_asked();
    // The && keeps why_not() from running unless is_asked() held, which matters because why_not()
    // dereferences held_piece() without a test. The assignment keeps the reason for pressed().
    placeable = shown && allowed(unable_advice = why_not());
    if (placeable && under_mouse()) battle.over_target = true;
  }

  void pressed(MouseButton button) override {
    WeaponChess& battle = weapon_chess();
    // shown dates from the last step, so the battle is asked again in case what was held has
    // changed since.
    if (button != MouseButton::Left || !shown || !battle.player_may_act() || !is_asked()) return;
    if (!placeable) return battle.show_advice(unable_advice);
    battle.use_on(cell());
  }

  void draw() override {
    if (!shown) return;
    if (under_mouse()) draw_sprite(placeable ? sprPlaceable : sprUnplaceable, 0, x, y);
    else if (placeable) draw_sprite(sprPlaceableFrame, 0, x, y);
  }

  Pointer pointer_on_it() const override { return placeable ? Pointer::Hand : Pointer::Arrow; }

 private:
  ChessCell cell() const {
    // A board with fewer rows is centred: two rows fewer than rank_count move it down by one cell.
    // Ranks count from 0 and rows from 1, so y equal to top gives row 1.
    const double top = (rank_count - weapon_chess().row_count) * cell_size / 2;
    return {static_cast<int>(x / cell_size), static_cast<int>((y - top) / cell_size) + 1};
  }

  // Whether what is held goes to cells at all.
  bool is_asked() const {
    const WeaponChess& battle = weapon_chess();
    if (!battle.held) return false;
    if (battle.holding == Holding::FamiliarCard) return true;
    if (battle.holding == Holding::SpellCard) return battle.wanted_target() == ChessTarget::Place;
    return battle.holding == Holding::Piece && battle.held_piece() &&
           battle.held_piece()->card().shape != RangeShape::Area && !familiar_at(cell());
  }

  ChessAdvice why_not() const {
    const WeaponChess& battle = weapon_chess();
    if (battle.holding == Holding::Piece)
      return chess_why_not_move(static_cast<const Familiar&>(*battle.held_piece()), cell());
    return chess_why_not_place(battle.held_card(), cell(), type == Water);
  }
};

}  // namespace

const Kind kind::ChessPlace{"ChessPlace", nullptr, make<::ChessPlace>, {.sprite = sprPlaceable, .depth = 10}};
