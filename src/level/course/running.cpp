#include "core/countdown.h"
#include "core/progress.h"
#include "core/saves.h"
#include "level/field/position.h"
#include "level/hud/text_box.h"
#include "level/named_kind.h"
#include "phases.h"

// What the controller does in every frame of a battle.

// While cards are chosen, for the talk after the battle, and to see who walks into the house.
void clear_sight(LevelMain& level) {
  if (!level.choosing && !level.victory && !level.death) return;
  if (level.choosing) level.shows_level_name = false;
  for (const Kind* veil : {&kind::Blindness, &kind::DarkVeil})
    world().each(*veil, [](Instance& instance) { instance.remove(); });
}

void recharge_cards(LevelMain& level) {
  if (level.pausing || level.choosing || level.death) return;
  constexpr double most = 2048;
  constexpr size_t last_card = 120;
  const auto go_on = [&](double& progress) { progress = std::min(alarm_go(progress, -1), most); };
  for (size_t card = 0; card <= last_card; ++card) go_on(level.card_reload_progress[card]);
  go_on(level.card_command_reload_progress);
}

// Energy that still flies to the counter is the player's already, but isn't shown before it arrives.
void count_energy(LevelMain& level) {
  constexpr double most = 65535;
  int flying = 0;
  NamedKind("Redstone").each([&](Instance& redstone) {
    flying += get_field(redstone, "moving").number() != 0 && redstone.image_alpha >= 1;
  });
  if (flying == 0) level.energy = std::min(level.energy, most);
  level.display_energy = std::min(level.energy - flying * (level.difficulty == difficulty::easy ? 50 : 25), most);
}

void set_rhythm_target(LevelMain& level) {
  if (level.puzzle != puzzle::dance) return;
  constexpr double of_story[] = {24000, 26000, 29500, 0}, of_minigame[] = {21000, 24000, 25500, 27000};
  level.dancing_target_score = (global::level == 3.06_lv ? of_story : of_minigame)[level.difficulty];
}

void free_sandbox_cards() {
  if (global::level == special_level::sandbox) NamedKind("Card").set("allowed_now", int64_t(1));
}

void explain_first_money(const LevelMain& level) {
  const NamedKind money("ItemMoney");
  if (global::MoneyFound || level.pausing || !money.exists()) return;
  if (!show_text_box(TextBox::Money)) return;              // another lesson comes first; there will be more money
  money.each([](Instance& coin) { coin.alarm[0] = -1; });  // it waits until it has been explained
  save_number(global::MoneyFound, 1);
}

// A cart that was never needed pays once the level is won, the upper ones first.
void hold_carts(const LevelMain& level) {
  NamedKind("Cart").each([&](Instance& cart) {
    const bool pays = level.victory && global::MoneyFound && get_field(cart, "still").number() != 0;
    if (!pays) cart.alarm[0] = static_cast<FieldObject&>(cart).z / 6;
  });
}

// --- Keys that stand for a click

static void click_card(int place) {
  const bool on_belt = NamedKind("Belt").exists();
  NamedKind("Card").each([&](Instance& card) {
    const bool meant = on_belt ? get_field(card, "number").number() == place && get_field(card, "on_belt").number() != 0
                               : card.x == 220 + 48 * place;
    if (meant) card.pressed(MouseButton::Left);
    return !meant;
  });
}

static void click(const NamedKind& kind) {
  kind.each([](Instance& instance) { instance.pressed(MouseButton::Left); });
}

void press_hotkey(int key) {
  if (key >= '1' && key <= '9') return click_card(key - '0');
  switch (key) {
    case '0': return click_card(10);
    case key::backquote: return click(NamedKind("Energy").exists() ? NamedKind("Energy") : "Gear");
    case 'Q': {
      const Instance* slot = NamedKind("PickaxeSlot").first();
      if (slot && get_field(*slot, "disabled").number() == 0) click("PickaxeSlot");
      return;
    }
    case 'W': return click("StarShardSlot");
  }
}
