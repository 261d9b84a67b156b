#pragma once
#include "windows.h"

// Who plays: the list of players and the box that asks for a name.

class PlayerList : public FirstDialog {
 public:
  static constexpr int rows = 8;
  struct Row {
    int player;  // his number
    std::string name;
  };

  int row_chosen = 0;      // the selected row, from 1; 0: none
  int row_pointed_at = 0;  // the row under the mouse

  FIELDS(FirstDialog, row_chosen, row_pointed_at)

  void create() override;
  void step() override;
  void pressed(MouseButton button) override;
  void draw() override;
  Pointer pointer_on_it() const override;

  int chosen_player() const;  // 0: none

 private:
  void read_players();
  int row_under_mouse() const;
  int selectable_rows() const;  // the last one adds a player, while there is room
  std::vector<Row> players_;
};

enum class NameOf { FirstPlayer, NewPlayer, OldPlayer };
void write_name(NameOf whose, int player = 0);  // asks for it
