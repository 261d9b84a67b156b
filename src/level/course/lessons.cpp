#include "audio/music.h"
#include "core/card_numbers.h"
#include "core/field_names.h"
#include "core/progress.h"
#include "core/saves.h"
#include "core/texts.h"
#include "level/hooks.h"
#include "level/hud/text_box.h"
#include "level/named_kind.h"
#include "pausing.h"
#include "phases.h"

// Three levels teach before they open: the prologue with its first cards, one with the first star shard, one with the
// drive hand. Each part of a lesson has a number (`order`), says one line and waits until the player has done it.

namespace {

constexpr int star_shard = -3, drive_hand = -2, nothing = -1, pickaxe = 0;
constexpr int dispenser = card::Dispenser, furnace = card::Furnace, obsidian = card::Obsidian, mine = card::MineTNT;
constexpr MonsterId zombie = MonsterId::Zombie, hooded = MonsterId::CappedZombie, hard_headed = MonsterId::HelmetZombie,
                    flag_bearer = MonsterId::FlagZombie;
constexpr int by_mine = 2;  // a cause of death

// --- What the player has done

double hand() {
  const Instance* picking = NamedKind("Picking").first();
  return picking ? get_field(*picking, "type").number() : nothing;
}
bool stands(KindName machine) { return NamedKind(machine).exists(); }
double energy() { return level_main()->energy; }
int row_of(KindName machine) {  // 0, for the summoner any row, while none stands
  const Instance* found = NamedKind(machine).first();
  return found ? static_cast<int>(get_field(*found, "row").number()) : 0;
}

// --- What the lesson does

Instance* summon(MonsterId monster, int row, int count = 1) { return hook::summon_monster(monster, row, count); }

void kill_all_monsters() {
  NamedKind("Enemy").set("hp", 0.0);
  NamedKind("Enemy").set("death_reason", int64_t(1));
}

void hold_energy_of_mines() { NamedKind("Mine").set("produce_timer", 120.0); }
void let_energy_fade() {
  NamedKind("Redstone").each([](Instance& redstone) { redstone.alarm[0] = 1; });
}

void point_up_at(TextBox& box, const Instance& thing) {
  const Box shape = thing.box();
  box.point_up_at((shape.left + shape.right) / 2, shape.bottom + 18);
}
void point_down_at(TextBox& box, KindName kind) {
  const Instance* thing = NamedKind(kind).first();
  if (!thing) return;
  const Box shape = thing->box();
  box.point_down_at((shape.left + shape.right) / 2, shape.top - 16);
}

// Opens the card and points at it until it is in the hand.
void offer_card(TextBox& box, int type) {
  NamedKind("Card").each([&](Instance& card) {
    if (get_field(card, "type").number() != type) return;
    set_field(card, "allowed_now", int64_t(1));
    if (hand() != type) point_up_at(box, card);
  });
}

void hand_back_to_level(int frames_to_talk) {
  LevelMain& level = *level_main();
  level.branch = 1;
  level.alarm[LevelMain::StartTalk] = frames_to_talk;
  level.shows_level_name = false;
  level.choosing = true;
  NamedKind("Bullet").remove_all();  // the talk would find them standing in the air
  hide_gui();                        // the advice box too
}

// Who learns may make mistakes: nobody is to hear all of it again because one guest got past.
void lay_safety_net() {
  if (level_main()->difficulty <= difficulty::normal) hook::summon_cart();
}

void end_prologue() {
  NamedKind("Cart").remove_all();   // the battle brings its own
  NamedKind("Enemy").remove_all();  // the talk begins at once: nobody is to stand about as a corpse
  music_play(global::mscMainMenu);
  NamedKind("Redstone").each([](Instance& redstone) { redstone.alarm[0] = 0; });
  hand_back_to_level(30);
}

void end_lesson(int& found) {
  save_number(found, 1);
  level_main()->ready_banner_due = true;
  level_main()->energy = 50;  // the battle begins with it, and the counter is there while cards are chosen
  hand_back_to_level(60);
}

// --- The prologue

constexpr double more_about_furnaces = 9.5;

void teach_prologue(TextBox& box) {
  constexpr int short_pause = 120, long_pause = 150;
  const double order = box.order;
  const bool begins = box.enter_order();
  const auto go_on_if = [&](bool done, double next) {
    if (done) box.order = next;
  };
  const auto go_on_after = [&](int frames) {
    if (begins) box.alarm[TextBox::NextOrder] = frames;
  };
  if (begins) lay_safety_net();  // anew with each page
  box.text = global::AdviceTutorial[static_cast<size_t>(order < more_about_furnaces ? order : std::floor(order + 1))];
  box.arrow_shown = false;

  if (order == more_about_furnaces) return go_on_after(long_pause);
  switch (static_cast<int>(order)) {
    case 1:
      hold_energy_of_mines();
      offer_card(box, dispenser);
      go_on_if(hand() == dispenser, 2);
      break;
    case 2:
      hold_energy_of_mines();
      go_on_if(stands("Dispenser"), 3);
      break;
    case 3: {
      const Instance* source = NamedKind("Mine").first();
      go_on_if(source && get_field(*source, "produce_timer").number() <= 1, 4);
      break;
    }
    case 4:  // until it is clicked
      point_down_at(box, "Redstone");
      break;
    case 5: go_on_if(energy() >= 100, 6); break;
    case 6:
      if (begins) summon(zombie, row_of("Dispenser"), 5);
      go_on_if(!stands("Zombie"), 7);
      break;
    case 7: go_on_after(short_pause); break;
    case 8:
      offer_card(box, furnace);
      go_on_if(stands("Furnace"), 9);
      break;
    case 9: go_on_after(long_pause); break;
    case 10:
      go_on_after(long_pause);  // then the box gets out of the way
      go_on_if(energy() >= 50 && NamedKind("Furnace").count() >= 3, 11);
      break;
    case 11:
      box.visible = true;
      if (begins) {
        box.alarm[TextBox::NextOrder] = -1;  // it was to hide the box
        const int row = row_of("Dispenser");
        for (int i = 0; i < 3; ++i) summon(hard_headed, row);
        for (int i = 0; i < 3; ++i) summon(zombie, 0);
      }
      offer_card(box, obsidian);
      go_on_if(!stands("Zombie"), 12);
      break;
    case 12: go_on_after(short_pause); break;
    case 13:
      offer_card(box, mine);
      go_on_if(hand() == mine, 14);
      break;
    case 14:  // until a mine has hit one; who dies otherwise is followed by the next
      if (begins) box.subject = summon(flag_bearer, -row_of("Obsidian"));
      if (!box.subject ||
          (get_field(*box.subject, "hp").number() <= 0 && get_field(*box.subject, "death_reason").number() != by_mine))
        box.entered = 0;
      break;
    case 15: go_on_after(long_pause); break;
    case 16:
      hold_energy_of_mines();
      let_energy_fade();
      if (const Instance* slot = NamedKind("PickaxeSlot").first()) point_up_at(box, *slot);
      go_on_if(hand() == pickaxe, 17);
      break;
    case 17:
      if (begins)
        for (int row = 1; row <= 5; ++row) summon(flag_bearer, row, 4);
      hold_energy_of_mines();
      let_energy_fade();
      NamedKind("Furnace").each([](Instance& furnace) { furnace.alarm[0] = 999; });
      if (!stands("Machine")) end_prologue();
      break;
  }
}

// --- The first star shard

void teach_star_shard(TextBox& box) {
  constexpr int row = 3;
  const bool begins = box.enter_order();
  const bool alone = !stands("Enemy");
  box.text = global::AdviceStarShard[static_cast<size_t>(box.order)];
  box.arrow_shown = false;
  switch (static_cast<int>(box.order)) {
    case 1:
      if (alone) summon(zombie, row, 5);
      if (const Instance* slot = NamedKind("StarShardSlot").first()) box.point_down_at(slot->x + 16, slot->y - 16);
      if (hand() == star_shard) box.order = 2;
      break;
    case 2:
      box.alarm[TextBox::NextOrder] = 180;  // then it has been seen at work
      NamedKind("Dispenser").each([&](Instance& dispenser) {
        if (get_field(dispenser, "star_power").number() == 1) box.order = 3;
      });
      break;
    case 4:
      if (alone)
        if (Instance* carrier = summon(hooded, row)) set_field(*carrier, "carries_star_shard", int64_t(1));
      if (stands("StarShard")) box.order = 5;
      break;
    case 5:  // until it is clicked
      point_down_at(box, "StarShard");
      if (!stands("StarShard")) box.order = 4;
      break;
    case 6:
      if (begins) summon(hard_headed, row);
      if (!stands("Enemy")) end_lesson(global::StarShardFound);
      break;
  }
}

// --- The drive hand

void teach_drive(TextBox& box) {
  box.text = global::AdviceDrive;
  if (!stands("TNT")) kill_all_monsters();  // who it has missed
  if (box.enter_order())
    for (const int row : {3, 2, 4}) summon(hard_headed, row);
  NamedKind("Enemy").set("carries_star_shard", int64_t(0));
  box.arrow_shown = false;
  if (hand() == drive_hand) point_down_at(box, "TNT");
  else if (const Instance* counter = NamedKind("Energy").first(); counter && energy() > 0)
    point_up_at(box, *counter);  // it hands out the drive
  if (!stands("Enemy")) end_lesson(global::DriveFound);
}

}  // namespace

void lesson_sees_monster_go() {
  constexpr int mine_hits = 14;
  auto* box = global::level == 0_lv ? world().first<TextBox>(kind::TextBox) : nullptr;
  if (box && box->order == mine_hits) box->order = mine_hits + 1;
}

bool star_shard_unknown() { return global::level == 1.02_lv && !global::StarShardFound; }
bool drive_unknown() { return global::level == 1.07_lv && !global::DriveFound; }

void teach(TextBox& box) {
  if (global::level == 0_lv) teach_prologue(box);
  if (global::level == 1.02_lv) teach_star_shard(box);
  if (global::level == 1.07_lv) teach_drive(box);
}

void go_on_teaching(TextBox& box) {
  if (global::level == 0_lv) {
    if (box.order == 10) box.visible = false;
    else box.order = box.order == 9 ? more_about_furnaces : std::floor(box.order) + 1;
  } else if (box.order == 3) {
    box.order = 4;
  }
}
