/*
 * Pressing the start button compares the chosen cards with the coming monsters, the time of day
 * and the field, and collects a warning for each gap. With none the choice is confirmed at once.
 * Otherwise cards and buttons are held, and a dialog goes through the warnings one by one until
 * the last is accepted or the player chooses again. The constants of this file register the
 * buttons, the question and the furnishing of the chooser when the program starts.
 */
#include <set>

#include "assets.h"
#include "button.h"
#include "cards/card.h"
#include "cards/card_chooser.h"
#include "core/almanac_texts.h"
#include "core/card_numbers.h"
#include "core/progress.h"
#include "dialog.h"
#include "level/camera.h"
#include "level/enemy_controller.h"
#include "level/field/battle_rooms.h"
#include "level/level_main.h"
#include "page_button.h"
#include "runtime/sound.h"
#include "runtime/world.h"

// Before the battle begins: is there a card against each kind of guest who is coming tonight?

namespace {

using namespace card;
using Cards = std::set<int>;

Cards chosen_cards() {
  Cards cards;
  world().each<Card>(kind::Card, [&](const Card& card) {
    // A card on its way back to the panel no longer counts as chosen.
    if (card.flight != Card::ToPanel) cards.insert(static_cast<int>(card.type));
  });
  return cards;
}
bool any_of(const Cards& cards, const std::vector<int>& wanted) {
  return std::ranges::any_of(wanted, [&](int card) { return cards.contains(card); });
}

struct Guests {
  std::vector<MonsterId> types;
  std::vector<int> beaten_by;
  // A function, so that the text is read when a warning is made and not when this table is built.
  std::string (*name)();
};
using enum MonsterId;
// Each row gives at most one warning: when any of its monsters comes and none of its cards is
// chosen. If WickedHermitZombie comes, a Beacon alone is enough to keep it quiet.
const Guests all_guests[] = {
    {{Ghost, WitherGhost, GhostLeader, GhostArcher, SatoriGhost},
     {Glowstone, SoulForge, Totenser},
     [] { return global::MonsterName[static_cast<int>(Ghost)]; }},
    {{CaveSpider, MotherTerror, ZomHead, RedHost, HostHead},
     {SmallDispenser, GravityBlock, Totenser, WoodenDropper, SpikeBlock, StoneDropper, TeslaCoil, Snipenser},
     [] { return global::strLowEnemy; }},
    {{Ghast, HellChariot, Anubisand, AnubiGod, HellTroopCarrier, BugZombie},
     {Pistenser, Snipenser, FireWorkDispenser, WoodenFan},
     [] { return global::strFlyingEnemy; }},
    {{WickedHermitZombie}, {Doublenser, Beacon, TeslaCoil}, [] { return global::strBackAttacker; }},
};
bool come(const Guests& guests) {
  const EnemyController* waves = enemy_controller();
  // Without a controller nobody is taken to come.
  return waves && std::ranges::any_of(guests.types, [&](MonsterId type) { return waves->sends(type); });
}

struct Upgrade {
  int card, base;  // it is put on top of that one
};
constexpr Upgrade upgrades[] = {{Snipenser, Dispenser},
                                {AntiGravityBlock, GravityBlock},
                                {GoldenDropper, WoodenDropper},
                                {Eviltombstone, Necrotombstone},
                                {DiamondSpikes, SpikeBlock}};

// The dialog shows them in the order in which they are added here.
std::vector<std::string> warnings(const LevelMain& level, const Cards& cards) {
  std::vector<std::string> all;
  for (const Guests& guests : all_guests)
    if (come(guests) && !any_of(cards, guests.beaten_by))
      all.push_back(filled(global::strWeaponChooserStrikerWarning, "{ENEMY_NAME}", guests.name()));

  // A MoonlightSensor counts as a source at night alone; by day a choice without a Furnace is
  // warned about even if it has one.
  const bool makes_energy =
      cards.contains(Furnace) || (cards.contains(MoonlightSensor) && level.time == daytime::night);
  if (!makes_energy) all.push_back(global::strWeaponChooserRedstoneWarning);

  // One warning for each upgrade without its base: a Snipenser needs a Dispenser among the chosen
  // cards.
  for (const Upgrade& upgrade : upgrades)
    if (cards.contains(upgrade.card) && !cards.contains(upgrade.base))
      all.push_back(
          filled(filled(global::strWeaponChooserTabooWarning, "{BASE_NAME}", global::MachineName[upgrade.base]),
                 "{WEAPON_NAME}", global::MachineName[upgrade.card]));

  const bool has_water = stage::has_water(level.stage) && !is_sea(level.room);
  if (has_water && get_chapter_cards(2) >= 1 && !any_of(cards, {LilyPad, VortexHopper}))
    all.push_back(global::strWeaponChooserWaterWarning);

  // One warning however many of these cards are chosen, and none if the level has glow powder.
  if (level.time == daytime::day &&
      any_of(cards, {SmallDispenser, MoonlightSensor, SoulForge, GoldenApple, Nuke, Infectenser}) &&
      !level.has_glow_powder)
    all.push_back(global::strWeaponChooserNightWarning);
  return all;
}

// Reaches the cards and buttons that exist at this moment; later ones aren't held.
void hold_choice(bool held) {
  world().each<Card>(kind::Card, [held](Card& card) { card.on_hold = held; });
  world().each<Button>(kind::Button, [held](Button& button) { button.on_hold = held; });
}

// --- The button that starts the battle, and the questions it may ask first

void start_battle(Button& button) {
  sound_play(sndStart);
  const LevelMain* level = level_main();
  // An endless level, or none at all, is started without questions.
  const std::vector<std::string> all =
      level && !level->endless ? warnings(*level, chosen_cards()) : std::vector<std::string>();
  if (all.empty()) {
    card_confirm();
  } else {
    // Before the dialog is created, or its own buttons could be held along with the rest.
    hold_choice(true);
    dialog_create(DialogType::CardWarnings).warnings = all;
  }
  // Keeps a second click from confirming twice. If the player chooses again, hold_choice(false)
  // frees this button with the others.
  button.on_hold = true;
}

// Not before every place for a card is taken.
void wait_for_cards(Button& button) {
  const CardChooser* chooser = card_chooser();
  if (!chooser) return;
  // With 6 cards for 7 places it stays grey, and also while the chooser doesn't answer.
  button.greyed = chooser->number < global::CardSlots || !chooser->answers();
  button.depth = chooser->depth - 1;
}
const ButtonAction start{ButtonType::StartBattle, start_battle, wait_for_cards};

void go_on(Dialog& dialog) {
  // The first warning is the one just accepted, so three warnings take three answers.
  // start_battle() opens the dialog with at least one, which both this and the front() in the
  // question rely on.
  dialog.warnings.erase(dialog.warnings.begin());
  if (!dialog.warnings.empty()) {
    dialog.text = dialog.warnings.front();
    return;
  }
  hold_choice(false);
  card_confirm();
  dialog.remove();
}
void choose_again(Dialog& dialog) {
  // The warnings not yet shown are dropped; the next press on the start button works them out
  // afresh.
  hold_choice(false);
  dialog.remove();
}
const Question card_warnings{DialogType::CardWarnings, [](const Dialog& dialog) { return dialog.warnings.front(); },
                             go_on, choose_again};

// --- The button that shows the field once more

const ButtonAction view_field{ButtonType::ViewField,
                              [](Button&) {
                                CardChooser* chooser = card_chooser();
                                // A second press while the field is being shown would send the
                                // camera off again.
                                if (!chooser || chooser->viewing_field) return;
                                chooser->viewing_field = true;
                                camera_move(1, Camera::ToField);
                              },
                              [](Button& button) {
                                const CardChooser* chooser = card_chooser();
                                // Without a chooser it isn't greyed, but a press then does
                                // nothing.
                                button.greyed = chooser && !chooser->answers();
                              }};

// The chooser owns these buttons, so they disappear with it. Their depth is one less than its own,
// and their places are measured from its position.
const bool furnished = hook::furnish_card_chooser.answer([](CardChooser& chooser) {
  const double depth = chooser.depth - 1;
  chooser.start_game_button = button_create(chooser.x + 104, chooser.y + 435, kind::LargeButton, &chooser, depth,
                                            ButtonType::StartBattle, global::strLetsRock);
  chooser.view_field_button = button_create(chooser.x + 154, chooser.y + 490, kind::SmallButton, &chooser, depth,
                                            ButtonType::ViewField, global::strViewField);
  if (CardChooser::has_pages()) page_buttons_create(chooser, chooser.x + 340, chooser.y + 440, depth);
});

}  // namespace
