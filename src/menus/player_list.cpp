/*
 * Lists the saved players in a window and carries out what its buttons do with the chosen one.
 * read_players fills players_ from the files that exist; selection, mouse and drawing then speak
 * of rows counted from 1, and chosen_player turns a row back into a player's number. The button
 * actions further down reach the list through the button's owner, while the question about
 * deleting looks it up in the world. Switching and deleting both end in play_as, which loads the
 * player and restarts the room.
 */
#include "assets.h"
#include "button.h"
#include "core/progress.h"
#include "core/saves.h"
#include "core/texts.h"
#include "dialog.h"
#include "players.h"
#include "runtime/canvas.h"
#include "runtime/files.h"
#include "runtime/window.h"
#include "runtime/world.h"

const Kind kind::PlayerList{
    "PlayerList", &kind::MenuDialog, make<::PlayerList>, {.sprite = sprMenuDialog, .depth = -1000}};

static constexpr Box list{9, 31, 310, 210};  // on the window
// 179 pixels over 8 rows, which makes 22.375 each.
static constexpr double row_height = (list.bottom - list.top) / PlayerList::rows;

// --- The window

void PlayerList::create() {
  auto add = [this](double across, double down, ButtonType type, const std::string& text) {
    button_create(x + across, y + down, kind::MediumButton, this, depth - 1, type, text);
  };
  add(10, 220, ButtonType::RenamePlayer, global::strRename);
  add(165, 220, ButtonType::AskToDeletePlayer, global::strDelete);
  add(10, 270, ButtonType::SwitchPlayer, global::strOK);
  add(165, 270, ButtonType::CloseMenu, global::strBack);
  read_players();
}

// Missing numbers are skipped, so a row isn't a player's number: with files for 1 and 3, row 2 is
// player 3.
void PlayerList::read_players() {
  players_.clear();
  for (int player = 1; player <= global::HighestPlayer && players_.size() < rows; ++player)
    if (file_exists(user_path(player))) players_.push_back({player, save_read_name(user_path(player))});
}

// Three players make four rows, the last for adding one; eight players fill the list and that row
// is gone.
int PlayerList::selectable_rows() const { return std::min<int>(static_cast<int>(players_.size()) + 1, rows); }

int PlayerList::row_under_mouse() const {
  if (!list.moved(x, y).holds(mouse_x(), mouse_y())) return 0;
  // A mouse 50 pixels below the list's top gives 50 / 22.375, cut to 2, and so row 3. Rows below
  // the last selectable one count as none.
  const int row = static_cast<int>((mouse_y() - y - list.top) / row_height) + 1;
  return row <= selectable_rows() ? row : 0;
}

int PlayerList::chosen_player() const {
  // at throws if the selection lies beyond the players that were read.
  return row_chosen > 0 ? players_.at(static_cast<size_t>(row_chosen - 1)).player : 0;
}

void PlayerList::step() {
  // Kept from before the base class's step, to notice the very step in which the hold ends.
  const bool was_held = on_hold;
  FirstDialog::step();
  if (was_held && !on_hold) read_players();  // one of them may have a new name
  // Other windows may have buttons of this kind as well, so only the list's own are touched.
  world().each<Button>(kind::MediumButton, [this](Button& button) {
    if (button.owner == *this) button.on_hold = on_hold;
  });
  row_pointed_at = on_hold ? 0 : row_under_mouse();
}

void PlayerList::pressed(MouseButton button) {
  const int row = row_under_mouse();
  if (on_hold || !row || button != MouseButton::Left) return;
  // The row after the last player is the one that adds a player; it opens the name box and leaves
  // the selection as it is.
  if (row <= static_cast<int>(players_.size())) row_chosen = row;
  else write_name(NameOf::NewPlayer);
}

Pointer PlayerList::pointer_on_it() const { return row_pointed_at ? Pointer::Hand : Pointer::Arrow; }

void PlayerList::draw() {
  draw_self();
  const double middle = x + sprite_width(sprite_index) / 2.0;
  draw_text(middle, y + 9, global::strWhatsYourName,
            {.font = fntText12, .colour = colour::black, .align = Align::Centre});
  const Box frame = list.moved(x, y);
  constexpr Colour parchment{246, 236, 210}, gold{255, 215, 94}, ink{43, 36, 48}, crimson{171, 47, 58};
  draw_rectangle(frame, {.colour = parchment});
  // With no row chosen this lies above the list, but then it isn't used.
  const double first = frame.top + 1 + (row_chosen - 1) * row_height;
  if (row_chosen) draw_rectangle({frame.left + 1, first, frame.right - 1, first + row_height - 1}, {.colour = gold});
  draw_rectangle({frame.left - 1, frame.top - 1, frame.right + 1, frame.bottom + 1}, {.colour = ink, .outline = 2});

  for (int row = 1; row <= selectable_rows(); ++row) {
    const bool adds = row > static_cast<int>(players_.size());
    // Half a row back from the lower edge is the middle of the row. The name is looked up only for
    // rows that have a player.
    draw_text(middle, frame.top + (row - 0.5) * row_height, adds ? global::strAddNewPlayer : players_[row - 1].name,
              {.colour = row == row_pointed_at ? crimson : ink, .align = Align::Centre, .valign = Align::Middle});
  }
}

// --- Its buttons

namespace {

// Needs a button whose owner is a PlayerList and still exists; needs_choice checks the owner
// before coming here.
PlayerList& list_of(const Button& button) { return static_cast<PlayerList&>(*button.owner); }
void needs_choice(Button& button) { button.greyed = !button.owner || !list_of(button).row_chosen; }

void play_as(int player) {
  // The choice is stored first, so that the two loads after it read the new player.
  save_write_users(running_player_key, player);
  save_load_users();
  save_load_user();
  world().restart_room();
}

// Nobody changes to a player whose file can't be read: the game would stay shut for the others too.
void switch_to(Button& button) {
  const int player = list_of(button).chosen_player();
  // Tried before anything is written, so a failure leaves the present player in place.
  if (read_file(user_path(player))) play_as(player);
  else show_message("存档 " + user_path(player) + " 读不出来。它还在，请检查文件的权限或磁盘。");
}
const ButtonAction switch_player{ButtonType::SwitchPlayer, switch_to, needs_choice};
const ButtonAction rename_player{ButtonType::RenamePlayer,
                                 [](Button& button) { write_name(NameOf::OldPlayer, list_of(button).chosen_player()); },
                                 needs_choice};
const ButtonAction ask_to_delete{ButtonType::AskToDeletePlayer,
                                 [](Button&) { dialog_create(DialogType::DeletePlayer); },
                                 [](Button& button) {
                                   needs_choice(button);
                                   // Added to the result of needs_choice, which has just set
                                   // greyed: the only player left can't be deleted.
                                   button.greyed |= global::TotalPlayers == 1;
                                 }};

void delete_player(Dialog&) {
  // The question gets only its dialog, so the list is looked up; it must still be open with a row
  // chosen.
  const int player = world().first<PlayerList>(kind::PlayerList)->chosen_player();
  delete_file(user_path(player));
  // The underscore keeps the numbers apart: "game1_" doesn't fit the files of player 12, which
  // begin with "game12_".
  const std::string folder = "vnt_saves", his = "game" + std::to_string(player) + "_";
  for (const std::string& level : find_files(folder, his, ".vnt")) delete_file(folder + "/" + level);
  save_load_users();  // whoever is left plays on
  // RunningPlayer is read only after the reload above, which may have changed it.
  play_as(global::RunningPlayer);
}
const Question delete_question{DialogType::DeletePlayer, [](const Dialog&) { return global::strSaveDeleteQuery; },
                               delete_player};

}  // namespace
