/*
 * Holds what the player has in hand and answers presses that nothing else has used. begin_step
 * decides first whether a press of this frame counts; step then settles the type, the price and
 * the picture, in that order. The type is a plain number, either a card's or one of the constants
 * such as Mallet and Nothing. frame_lock keeps one press from doing two things, and has_struck
 * keeps one blow from hitting two monsters.
 */
#include "picking.h"

#include "assets.h"
#include "card_face.h"
#include "card_table.h"
#include "combat/damage_table.h"
#include "combat/enemy.h"
#include "core/card_numbers.h"
#include "core/countdown.h"
#include "level/course/talk.h"
#include "level/level_main.h"
#include "level/named_kind.h"
#include "runtime/canvas.h"
#include "runtime/sound.h"
#include "star_shard.h"
#include "tools.h"

const Kind kind::Picking{"Picking", nullptr, make<::Picking>, {.depth = -900}, {&kind::Enemy}};

Picking* picking() { return world().first<Picking>(kind::Picking); }

void picking_set(double type, double price, const Instance* source, bool command) {
  Picking* hand = picking();
  if (!hand) return;
  hand->type = type;
  hand->price = price;
  hand->card_source = source;
  hand->command = command;
  // The press that fills or empties the hand is used up by that. Otherwise pressed_anywhere could
  // answer it in the same frame and put a pickaxe back that was only just taken.
  hand->frame_lock = true;
}
void picking_reset() { picking_set(Picking::Nothing); }

bool hands_are_full(const LevelMain& level) {
  return level.minigame == minigame::pearl || level.minigame == minigame::steered_machine ||
         level.minigame == minigame::hungry_devourer;
}

namespace {

constexpr double swung = 45;  // degrees

// Until he has his reward: in the talk after it the mallet would lie on his face
bool dances(const LevelMain& level) {
  return level.shows_level_name && level.stage == stage::dance_hall && !level.victory;
}
bool wields_mallet(const LevelMain& level) {
  return dances(level) || (level.shows_level_name && level.minigame == minigame::storm);
}
bool stands_still(const LevelMain* level) { return !level || level->pausing || level->death; }

}  // namespace

// Before any press of this frame is answered: one that goes on with a talk, ends a pause or that a tool has used does
// nothing else.
void Picking::begin_step() {
  has_struck = false;
  frame_lock = somebody_talks() || stands_still(level_main());
  // Comes after the lock is worked out: picking_set locks the frame, and the assignment above
  // would undo that.
  use_tool(*this);
}

void Picking::follow_mouse() {
  x = mouse_x();
  y = mouse_y();
  if (const LevelMain* level = level_main(); level && dances(*level)) {
    const View& view = world().view;
    // In the dance hall the mallet keeps to one column of the view and follows the mouse up and
    // down.
    x = view.x + 205;
    y = std::clamp(y, view.y + 160, view.y + 560);
  }
}

void Picking::step() {
  const LevelMain* level = level_main();
  if (!level) return;
  if (wields_mallet(*level)) type = Mallet;
  // Stands after the mallet, so the board wins.
  if (NamedKind("BoundBoard").exists()) type = Nothing;  // the hand is on the board
  if (type == DriveHand && level->energy <= 0 && world().exists(kind::Energy)) type = Nothing;
  keep_up_with_card();
  follow_mouse();
  if (!level->pausing) ban_timer = timer_go(ban_timer);
  // While the ban runs the mallet is kept raised, and touch() refuses to strike.
  if (type == Mallet && ban_timer > 0) swing();
  choose_picture();
  if (type != Nothing && !level->pausing && level->stage != stage::dance_hall) set_pointer(Pointer::None);

  constexpr double still_readable = 0.5;
  // A dark_alpha of 0.8 is 0.3 above the limit and gives a light of size 48.
  if (const double dark = level->dark_alpha - still_readable; dark > 0)
    draw_light(x, y, dark * 160, dark * 160, colour::black, 1);
}

// Its price can rise while it is held.
void Picking::keep_up_with_card() {
  // A hand without a card, or a card whose source is no CardSource, keeps its price but loses the
  // command.
  const auto* source = holds_card() ? dynamic_cast<const CardSource*>(card_source.get()) : nullptr;
  if (source) price = source->price_in_hand();
  else command = false;
  // Runs before choose_picture, so a card that has become too dear is no longer shown in this
  // step.
  if (price > 0 && level_main()->energy < price && world().exists(kind::Energy))
    type = Nothing, price = 0, card_source = nullptr, command = false;
}

void Picking::choose_picture() {
  constexpr int risen = 15;
  sprite_index = no_sprite;
  image_index = 0;
  if (type == DriveHand) image_angle += 12;
  else if (type == Mallet) image_angle = std::max(0.0, image_angle - 6);
  else image_angle = 0;
  if (level_main()->pausing) return;

  if (holds_card())
    sprite_index = card_get_sprite(type), image_index = type == card::MineTNT && !places_monster ? risen : 0;
  else if (type == Pickaxe) sprite_index = sprHeldPickaxe;
  else if (type == DriveHand) sprite_index = sprDriveHand;
  else if (type == StarShard) sprite_index = sprStarShardHeld, image_index = star_shard_frame();
  else if (type == Mallet) sprite_index = sprMallet;
}

void Picking::draw() {
  const ShaderScope shader(command ? shdrCommandBlock : Shader::None, {});
  draw_self();
  if (!places_monster || !holds_card() || !sprite_index) return;
  if (const Worn worn = worn_by(type); worn.sprite) draw_sprite(worn.sprite, 0, x + worn.x, y + worn.y);
}

// --- Presses that nothing else has used

void Picking::pressed_anywhere(MouseButton button) {
  // The mallet can't be put down: step() gives it back wherever the level calls for it.
  if (button == MouseButton::Right && type != Nothing && type != Mallet) {
    picking_reset();
    sound_play(sndTap);
  }
  if (button != MouseButton::Left || frame_lock || stands_still(level_main())) return;
  if (type == Pickaxe) picking_reset();
  if (type == Mallet) swing();
}

// --- The mallet

void Picking::swing() {
  sound_play(sndSwing);
  image_angle = swung;
}

void Picking::touch(Instance& monster) {
  const bool strikes =
      type == Mallet && mouse_pressed(MouseButton::Left) && !frame_lock && !has_struck && ban_timer <= 0;
  if (strikes && !stands_still(level_main())) strike(static_cast<Enemy&>(monster));
}

void Picking::strike(Enemy& monster) {
  has_struck = true;
  sound_play(sndBonk, {.pitch = 1 + (5 - monster.row) / 10.0});
  if (LevelMain& level = *level_main(); level.stage == stage::dance_hall) {
    // Full marks up to the line; 7 less for every 7 pixels beyond it
    const double late = std::max(0.0, world().view.x + 185 - monster.x);
    // 20 pixels late hold two whole sevens and leave 36 points; from 56 pixels on there are none.
    const double score = std::max(0.0, 50 - 7 * std::floor(late / 7));
    // Killed directly, without take_damage, so the strength of the blow plays no part in the
    // dance.
    monster.dead = true;
    monster.death_reason = DeathReason::AtOnce;
    level.dancing_score += score;
    set_field(NamedKind("BeatScore").create(x, y, -740), "beat_score", score);
    return;
  }
  constexpr double blow = 600;
  monster.take_damage(blow);
  monster.death_reason = DeathReason::AtOnce;
  // Asked after the blow, so it is the armour still worn then that is heard.
  if (monster.wears_armour()) hurt_sound_play(monster.armour_material, DamageType::Plain);
}
