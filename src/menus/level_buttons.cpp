/*
 * Runs the small buttons of a level: music, speed, the start of the waves, and the two that lead
 * to the store and the almanac. BattleButton::update() works out from the state of the level
 * whether a button shows and whether it is held, and draw() has the subclass place it first. The
 * subclasses add what a click does; music and speed also keep a state that a click elsewhere
 * resets.
 */
#include "level_buttons.h"

#include "assets.h"
#include "audio/music.h"
#include "core/game_state.h"
#include "core/progress.h"
#include "core/saves.h"
#include "level/enemy_controller.h"
#include "level/level_main.h"
#include "level/named_kind.h"
#include "runtime/canvas.h"
#include "runtime/loop.h"
#include "runtime/sound.h"

const Kind kind::ChooserStoreButton{"ChooserStoreButton",
                                    &kind::Button,
                                    make<AsideButton>,
                                    {.sprite = sprChooserStoreButton, .depth = -780, .visible = false}};
const Kind kind::ChooserAlmanacButton{"ChooserAlmanacButton",
                                      &kind::Button,
                                      make<AsideButton>,
                                      {.sprite = sprChooserAlmanacButton, .depth = -780, .visible = false}};
const Kind kind::MusicButton{"MusicButton", &kind::Button, make<::MusicButton>, {.sprite = sprButton5, .depth = -780}};
const Kind kind::SpeedButton{
    "SpeedButton", &kind::Button, make<::SpeedButton>, {.sprite = sprSpeedButton, .depth = -780}};
const Kind kind::StartButton{
    "StartButton", &kind::Button, make<::StartButton>, {.sprite = sprWaveStartButton, .depth = -820}};

void BattleButton::create() {
  Button::create();
  type = ButtonType::Own;
}

void BattleButton::update() {
  const LevelMain* level = level_main();
  // Choosing without a CardChooser in the room means that a talk is still going on; the buttons
  // are then both hidden and held.
  const bool talks = level && level->choosing && !NamedKind("CardChooser").exists();
  visible = !talks;
  // Assigned afresh here, so a hold set elsewhere lasts only until the next update. Without a
  // level nothing is held.
  on_hold = level && (level->pausing || level->victory || talks || NamedKind("Dialog").exists());
  depth = kind().look.depth;
}

void BattleButton::draw() {
  // Done when drawing, so a button placed by the view keeps its spot on the screen even if the
  // view has moved since the step.
  take_place();
  Button::draw();
}

// --- Music

void MusicButton::create() {
  BattleButton::create();
  music_in_parts = global::MusicInParts;
}

void MusicButton::set(bool on) {
  music_in_parts = on;
  save_number(global::MusicInParts, on);
}

void MusicButton::pressed_anywhere(MouseButton button) {
  // Testing music_in_parts spares a write of the setting at every click in a battle. Where one
  // click reaches both handlers, pressed() must come second, or the setting would end up off.
  if (button == MouseButton::Left && !on_hold && music_in_parts) set(false);
}
void MusicButton::pressed(MouseButton button) {
  if (button == MouseButton::Left && !on_hold) set(true);
}

void MusicButton::take_place() {
  x = world().view.x + world().view.width - 140;
  y = world().view.y + 70;
}

ButtonCaption MusicButton::caption() const { return {music_in_parts ? "分段音乐：开" : "分段音乐：关"}; }

// --- Speed

constexpr double normal_rate = 30, fast_rate = 45;

void SpeedButton::step() {
  BattleButton::step();
  if (fast) image_index = 1;
}

void SpeedButton::pressed_anywhere(MouseButton button) {
  // on_hold isn't asked here: a left click brings the rate back to 30 even while the button is
  // held.
  if (button != MouseButton::Left) return;
  world().rate = normal_rate;
  fast = false;
}

// The dance keeps to its song.
void SpeedButton::pressed(MouseButton button) {
  const LevelMain* level = level_main();
  if (button != MouseButton::Left || on_hold || (level && level->stage == stage::dance_hall)) return;
  world().rate = fast_rate;
  fast = true;
}

// The rate belongs to the world, not to the button, and would otherwise stay at 45 once the button
// is gone.
void SpeedButton::clean_up() { world().rate = normal_rate; }

void SpeedButton::take_place() {
  x = world().view.x + world().view.width - 180;
  y = world().view.y + 70;
}

void SpeedButton::draw() {
  BattleButton::draw();
  draw_text(x, y + sprite_height(sprite_index), "FPS:" + std::to_string(std::lround(loop::measured_rate())),
            {.colour = {138, 201, 38}, .outline = 2});
}

// --- Waves on demand

void StartButton::pressed(MouseButton button) {
  if (button != MouseButton::Left || on_hold) return;
  sound_play(sndStart);
  remove();
}

// --- Aside from the choice of cards

void AsideButton::step() {
  constexpr int found_after = 6;  // levels of the first chapter, or of the second
  const LevelMain* level = level_main();
  const EnemyController* waves = enemy_controller();
  // The store needs get_next_level(2) to be at least 6, the almanac get_next_level(1); at 5 the
  // button removes itself and skips the base step.
  const bool found = get_next_level(to_store() ? 2 : 1) >= found_after;
  const bool has_rounds = global::level.chapter() == chapter::endless || (waves && waves->total_rounds > 0);
  if (!found || has_rounds || (level && !level->choosing)) return remove();
  BattleButton::step();
}

// Who still clicks his way through a talk doesn't leave the level by a click on what has just appeared.
void AsideButton::update() {
  constexpr int time_to_see = 20;
  // While the button is hidden the alarm is set to 20 again on each update, so the wait counts
  // from when it appears. This must come before the base update, which changes visible.
  if (!visible) alarm[0] = time_to_see;
  BattleButton::update();
  // Added after the base update, which assigns on_hold and would wipe this out.
  on_hold |= alarm[0] > 0;
}

void AsideButton::take_place() {
  x = world().view.x + (to_store() ? 600 : 450);
  y = 560;
}

ButtonCaption AsideButton::caption() const { return {to_store() ? "商店" : "查看图鉴"}; }

void AsideButton::pressed(MouseButton button) {
  if (button != MouseButton::Left || on_hold) return;
  // Noted before go_to(), while room() still names the room to come back to.
  global::ReturnRoom = world().room();
  sound_play(sndClick);
  music_stop(global::music);
  world().go_to(room());
}
