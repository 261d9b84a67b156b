/*
 * Runs the panel on which cards are picked before a battle. cells() works out anew what a page
 * holds, and hit-testing, labels and drawing go through that same list, so what is seen is what
 * can be pressed. A press makes a Card that flies to the bar; the Cards in the world are then the
 * record of what is chosen, while number counts them against the slots. The panel answers the
 * mouse only at rest, and card_confirm() sends it down for good.
 */
#include "card_chooser.h"

#include "assets.h"
#include "card.h"
#include "card_table.h"
#include "card_texts.h"
#include "combat/monster_table.h"
#include "core/card_numbers.h"
#include "core/progress.h"
#include "core/texts.h"
#include "hud.h"
#include "label.h"
#include "level/camera.h"
#include "level/course/pausing.h"
#include "level/level_main.h"
#include "level/named_kind.h"
#include "runtime/canvas.h"
#include "runtime/sound.h"

const Kind kind::CardChooser{"CardChooser", nullptr, make<::CardChooser>, {.sprite = sprCardChooserPanel}};

CardChooser* card_chooser() { return world().first<CardChooser>(kind::CardChooser); }

void card_confirm() {
  if (Camera* camera = ::camera()) camera->alarm[Camera::CardsChosen] = 20;
  if (CardChooser* chooser = card_chooser()) chooser->confirmed = true;
  for (const NamedKind elsewhere : {NamedKind("ChooserStoreButton"), NamedKind("ChooserAlmanacButton")})
    elsewhere.remove_all();
}

// --- What is on its pages

namespace {

constexpr int chapters = 12, columns = 8, rows = 5, prizes = 16;

// Asked without the command flag, because card_frame() would otherwise answer Command before it
// comes to Prize.
bool is_prize(double card) { return card_frame(card) == CardFrame::Prize; }
// Prizes 9 and 10 can also be owned through a flag of their own.
bool owns_prize(int number) {  // counted from 1
  return global::OwnedUpgrades[number - 1] || (number == 9 && global::GatlingDispenserGot) ||
         (number == 10 && global::GoldenFurnaceGot);
}

bool mouse_on_card(double x, double y) {
  return Box{x, y, x + card_width, y + card_height}.holds(mouse_x(), mouse_y());
}
bool has_command_switch() { return global::CommandBlockGot && !monster_cards(); }

// A plain card and a command card of one type are told apart here, so one doesn't block the other.
bool is_in_bar(double type, bool command) {
  return world().any<Card>(kind::Card, [&](const Card& card) { return card.type == type && card.command == command; });
}
bool command_card_is_chosen() {
  return world().any<Card>(kind::Card, [&](const Card& card) { return card.command; });
}

}  // namespace

// Page 0 has the starting cards in row 0 and chapters 1 to 4 below; page 1 has chapters 5 to 9,
// page 2 chapters 10 to 12 with the prizes in rows 3 and 4, page 3 only single extras.
std::vector<CardChooser::Cell> CardChooser::cells(int page) {
  std::vector<Cell> cells;
  const auto add_if = [&](int owned, double card, int column, int row = 0) {
    if (owned) cells.push_back({card, column, row});
  };
  if (page == 0) {
    for (int card = 1; card <= 4; ++card) cells.push_back({double(card), card - 1, 0});
    add_if(global::BrainInVatGot, card::BrainInVat, 4);
    add_if(global::SteamerGot, card::Steamer, 5);
    add_if(global::PurpleFlagGot, card::PurpleFlag, 6);
  }
  // The first card of a chapter is 8 * chapter - 3: chapter 1 starts at 5, chapter 2 at 13. On
  // page 3 the bounds are 15 and 12, so the loop doesn't run.
  for (int chapter = std::max(1, page * rows); chapter <= std::min(chapters, page * rows + rows - 1); ++chapter)
    for (int i = 0; i < get_chapter_cards(chapter); ++i)
      cells.push_back({double(columns * chapter - 3 + i), i, chapter % rows});
  if (page == 2)
    for (int i = 0; i < prizes; ++i) add_if(owns_prize(i + 1), 101 + i, i % columns, 3 + i / columns);
  if (page == 3) {
    add_if(global::RealSmallDispenserGot, card::RealSmallDispenser, 0);
    add_if(global::SuperFireWorkDispenserGot, card::SuperFireWorkDispenser, 1);
    add_if(global::InfectenserGot, card::Infectenser, 2);
  }
  // The numbers now mean monsters, and those that name none are dropped.
  if (monster_cards())
    std::erase_if(cells, [](const Cell& cell) { return !monster_type(MonsterId{static_cast<int>(cell.card)}); });
  return cells;
}

// Page 0 isn't asked, since only a further page makes turning worthwhile.
bool CardChooser::has_pages() {
  for (int page = 1; page <= 3; ++page)
    if (!cells(page).empty()) return true;
  return false;
}

// --- Its way

void CardChooser::create() {
  image_speed = 0;
  hook::furnish_card_chooser(*this);
}

// Rising from 600, ten steps lead to 100 and the eleventh is clamped to 72. Only the step after
// that finds nothing left to do, clears moving and plays the sound. While the field is viewed the
// panel waits at 600 with moving still set, so it doesn't answer.
void CardChooser::move() {
  constexpr double pace = 50, below = 600;
  const LevelMain* level = level_main();
  if (confirmed || viewing_field) {
    moving = true;
    y += pace;
    if (y >= below && confirmed) remove();
  } else if (y > top && level && level->choosing) {
    moving = true;
    y -= pace;
  } else if (moving) {
    moving = false;
    constexpr int boards = 5;
    // One sound for each of the five boards, all started in the same step.
    for (int i = 0; i < boards; ++i) sound_play(sndCardChoose);
  }
  y = std::clamp(y, top, below);
}

// The buttons are objects of their own, so they have to be carried along with the panel; a button
// that is gone is passed over.
void CardChooser::pre_draw() {
  const auto put = [&](const Ref<Instance>& button, double dx, double dy) {
    if (button) button->x = x + dx, button->y = y + dy;
  };
  put(start_game_button, 104, 435);
  put(view_field_button, 154, 490);
}

// --- The mouse on it

bool CardChooser::answers() const { return !moving && !window_open(); }

// The result points into the vector handed in, so callers keep that vector in a variable for as
// long as they use the cell.
const CardChooser::Cell* CardChooser::cell_under_mouse(const std::vector<Cell>& cells) const {
  for (const Cell& cell : cells)
    if (mouse_on_card(place(cell).x, place(cell).y)) return &cell;
  return nullptr;
}

// Closed once a command card is chosen, which keeps the bar to one of them.
bool CardChooser::over_command_switch() const {
  return has_command_switch() && !command_card_is_chosen() && mouse_on_card(command_switch().x, command_switch().y);
}

// The same machine may be chosen twice, once as a command card; prizes can't be commanded.
bool CardChooser::can_take(double card) const { return command_mode ? !is_prize(card) : !is_in_bar(card, false); }

void CardChooser::step() {
  // An open window halts the panel where it is, even halfway.
  if (window_open()) return;
  move();
  pointing = false;
  if (!answers()) return;
  const std::vector<Cell> shown = cells(page);
  if (const Cell* cell = cell_under_mouse(shown); cell && can_take(cell->card)) {
    pointing = true;
    show_card_label(cell->card, place(*cell).x, place(*cell).y, command_mode, card_get_tips(cell->card));
  } else if (over_command_switch()) {
    pointing = true;
    show_card_label(card::CommandBlock, command_switch().x, command_switch().y);
  }
}

void CardChooser::pressed(MouseButton button) {
  if (button != MouseButton::Left || !answers()) return;
  const std::vector<Cell> shown = cells(page);
  if (const Cell* cell = cell_under_mouse(shown)) {
    if (can_take(cell->card) && number < global::CardSlots) take(*cell);
  } else if (over_command_switch()) {
    command_mode = !command_mode;
    sound_play(sndTap);
  }
}

void CardChooser::take(const Cell& cell) {
  const Place corner = place(cell);
  auto& card = world().create<Card>(kind::Card, corner.x, corner.y, -822);
  card.type = cell.card;
  card.command = command_mode;
  card.take_card_type(card.type);
  card.original_x = corner.x;
  card.original_y = corner.y;
  // Number goes up first, so the first card gets order 1.
  card.order = ++number;
  card.fly(Card::ToBar, 3);
  // The switch holds for one card only.
  command_mode = false;
  sound_play(sndTap);
}

// --- Drawing

void CardChooser::draw() {
  if (!frames_are_hidden()) draw_self();
  draw_text(x + 204, y + 26, global::strChooseYourWeapons,
            {.font = fntText18, .colour = colour::black, .align = Align::Centre, .valign = Align::Middle});
  if (has_pages())
    draw_text(x + 360, y + 485, std::to_string(page + 1) + "/" + std::to_string(last_page() + 1),
              {.font = fntText12, .align = Align::Centre, .valign = Align::Middle, .outline = 1});
  for (const Cell& cell : cells(page)) draw_cell(cell);
  // Prizes can't be commanded, so their rows are marked: x 204 is the middle of eight columns of
  // 48 from 12, y 340 the middle of rows 3 and 4, from 268 to 412.
  if (command_mode && page == 2) draw_sprite(sprTabooBanishFork, 0, x + 204, y + 340);
  if (command_mode && page == 3) draw_sprite(sprTabooBanishFork, 0, x + 204, y + 140);
  if (has_command_switch()) draw_command_switch();
}

void CardChooser::draw_cell(const Cell& cell) const {
  const Place corner = place(cell);
  const bool command = command_mode && !is_prize(cell.card);
  draw_sprite(sprCard, static_cast<int>(card_frame(cell.card, command)), corner.x, corner.y);
  draw_card_picture(card_get_sprite(cell.card), corner.x + card_width / 2, corner.y + card_window,
                    {.guest = monster_cards() ? cell.card : 0, .command = command});
  const bool rises = level_main() && level_main()->endless && grows_dearer(cell.card);
  draw_card_prices(corner.x, corner.y, std::to_string(card_get_price(cell.card)) + (rises ? "+" : ""),
                   card_get_drive_price(cell.card));
  // In command mode a card already in the bar isn't shaded as taken, for it may be chosen once
  // more.
  const bool taken = !command_mode && is_in_bar(cell.card, false);
  draw_card_shade(corner.x, corner.y, taken ? 2 : card_get_dark(cell.card));
}

void CardChooser::draw_command_switch() const {
  const Place corner = command_switch();
  draw_sprite(sprCommandBlockSlot, 0, corner.x - 2, corner.y - 2);
  draw_sprite(sprCard, static_cast<int>(CardFrame::Command), corner.x, corner.y);
  draw_card_picture(sprCommandBlock, corner.x + card_width / 2, corner.y + card_window);
  // Two layers when it is used up, one while it is switched on, none otherwise.
  draw_card_shade(corner.x, corner.y, command_card_is_chosen() ? 2 : command_mode);
}
