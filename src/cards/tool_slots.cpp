/*
 * Two slots beside the card bar put a tool into the player's hand: a press with an empty hand
 * takes up the pickaxe or a star shard, and a press while that tool is held puts it back. Both
 * slots keep a `disabled` counter, which seal_tools sets and count_down lowers by one a step;
 * while it is above 0 nothing can be taken up. The slots only change what the hand holds; use_tool
 * applies it to a machine.
 */
#include "tool_slots.h"

#include "assets.h"
#include "card.h"
#include "core/progress.h"
#include "level/effects/blindness.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "level/levels.h"
#include "runtime/canvas.h"
#include "runtime/sound.h"
#include "runtime/world.h"
#include "star_shard.h"

const Kind kind::PickaxeSlot{"PickaxeSlot", &kind::GUI, make<::PickaxeSlot>, {.sprite = sprPickaxeSlot}};
const Kind kind::StarShardSlot{
    "StarShardSlot", &kind::GUI, make<::StarShardSlot>, {.sprite = sprStarShardSlot, .depth = -760}};

void seal_tools(double frames) {
  // The new time replaces what is left and isn't added to it: sealing for 60 frames while 200
  // remain leaves 60.
  world().each<PickaxeSlot>(kind::PickaxeSlot, [frames](PickaxeSlot& slot) { slot.disabled = frames; });
  world().each<StarShardSlot>(kind::StarShardSlot, [frames](StarShardSlot& slot) { slot.disabled = frames; });
}

// --- The pickaxe

namespace {

// Where the bar has no fixed length, or the belt takes its place.
bool stands_apart() {
  static const LevelSet levels{.levels = {special_level::sandbox, 14.52_lv, 15.20_lv}};
  return belt_takes_bar(global::level) || levels.hold(situation());
}

// While cards are being chosen the slot stands past the full number of card slots. Afterwards it
// closes up to the cards that are really there, so with 6 cards off the belt it stands 7 card
// widths from the left of the view.
double place_of_pickaxe() {
  if (stands_apart()) return 748;
  const double left = world().view.x;
  if (level_main()->choosing) return left + card_width * (global::CardSlots + 1);
  int cards = 0;
  world().each<Card>(kind::Card, [&](const Card& card) { cards += !card.on_belt; });
  return left + card_width * (cards + 1);
}

// A pause doesn't free what is sealed, nor does the question whether a resumed battle goes on.
void count_down(double& disabled) {
  if (!level_main()->pausing) disabled = std::max(0.0, disabled - 1);
}

bool has_no_use() {
  static const LevelSet levels{.levels = {15.48_lv}}, monsters_side{.puzzles = {puzzle::monsters_side}},
      games{.minigames = {minigame::hungry_devourer, minigame::belt, minigame::monsters_side}};
  const Situation now = situation();
  return levels.hold(now) || monsters_side.hold(now) || games.hold(now);
}

}  // namespace

void PickaxeSlot::step() {
  if (!level_main()) return;
  if (has_no_use()) return remove();
  come_down(-821);
  count_down(disabled);
  x = place_of_pickaxe();
}

void PickaxeSlot::pressed(MouseButton button) {
  const LevelMain* level = level_main();
  const Picking* hand = picking();
  if (button != MouseButton::Left || !level || !hand || disabled > 0) return;
  if (level->pausing || level->victory || level->choosing) return;
  // The same press puts the pickaxe back or takes it up. A hand that holds anything else is left
  // as it is, without a sound.
  if (hand->type == Picking::Pickaxe) {
    picking_reset();
    sound_play(sndTap);
  } else if (hand->type == Picking::Nothing) {
    picking_set(Picking::Pickaxe);
    sound_play(sndShovel);
  }
}

void PickaxeSlot::draw() {
  if (frames_are_hidden()) image_alpha = 0;
  draw_self();
  const Picking* hand = picking();
  // While the pickaxe is in the hand the slot is drawn empty.
  if (hand && hand->type == Picking::Pickaxe) return;
  draw_sprite(sprPickaxe, 0, x + 18, y + 18);
  if (disabled > 0) draw_sprite(sprCannot, 0, x + 18, y + 18);
}

// --- Star shards

int StarShardSlot::capacity() { return global::level == special_level::sandbox ? 3 : global::StarShardSlots; }

void StarShardSlot::step() {
  // Frame 0 is for a capacity of 2 and frame 1 for 3, so capacity must not fall below 2. When
  // blinded, frame 0 hides which of them it is.
  image_index = is_blinded() ? 0 : capacity() - 2;
  count_down(disabled);
}

void StarShardSlot::pressed(MouseButton button) {
  const LevelMain* level = level_main();
  const Picking* hand = picking();
  if (button != MouseButton::Left || !level || !hand || level->pausing) return;
  // Putting a shard back is asked first, so it also works while the slot is sealed. With no shards
  // the buzzer sounds, sealed or not.
  if (hand->type == Picking::StarShard) picking_reset();
  else if (level->shard_count <= 0) sound_play(sndBuzzer);
  else if (hand->type == Picking::Nothing && disabled <= 0) picking_set(Picking::StarShard);
}

Pointer StarShardSlot::pointer_on_it() const {
  const Picking* hand = picking();
  const bool hand_is_free = !hand || hand->type == Picking::Nothing;
  return level_main() && level_main()->shard_count > 0 && hand_is_free ? Pointer::Hand : Pointer::Arrow;
}

void StarShardSlot::draw() {
  draw_self();
  const int shards = level_main() && !is_blinded() ? level_main()->shard_count : 0;
  if (shards <= 0) return;
  draw_sprite(sprStarShard, star_shard_frame(), x + 16, y + 16);
  if (disabled > 0) draw_sprite(sprStarNot, star_shard_frame(), x + 16, y + 16);
  constexpr int most_points = 6;
  // The points stand 14 pixels apart and stop at six: 8 shards show the same row as 6.
  for (int i = 0; i < std::min(shards, most_points); ++i) draw_sprite(sprStarShardPoint, 0, x + 37 + 14 * i, y + 12);
}
