/*
 * Handles presses on the two pieces that put the drive into the player's hand, and shows the
 * energy left. A press first empties a hand that holds a card or the drive, and only the next one
 * can give the drive. The counter also demands some energy, while the gear asks for none.
 */
#include "assets.h"
#include "hud.h"
#include "level/camera.h"
#include "level/effects/blindness.h"
#include "level/energy.h"
#include "level/hud/text_box.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "picking.h"
#include "runtime/canvas.h"
#include "runtime/sound.h"

// The counter of energy and, where cards are free, the gear in its place. Both hand out the drive.

namespace {

// True when the press was spent on what the hand held.
bool takes_back() {
  // Has an effect besides its answer, so the callers ask it last, after the button and the level;
  // another button leaves the hand as it is.
  const Picking* hand = picking();
  if (!hand || (!hand->holds_card() && hand->type != Picking::DriveHand)) return false;
  picking_reset();
  sound_play(sndTap);
  return true;
}
void give_drive(const LevelMain& level) {
  const Picking* hand = picking();
  // Anything already in the hand blocks the drive, as do a pause and the choosing of cards.
  if (hand && hand->type == Picking::Nothing && !level.pausing && !level.choosing) picking_set(Picking::DriveHand);
}

class Energy : public HudPiece {
 public:
  void pressed(MouseButton button) override;
  void step() override;
  void draw() override;
  Pointer pointer_on_it() const override { return hand_in_battle(); }
};

void Energy::step() {
  const LevelMain* level = level_main();
  constexpr OnLevels nothing_to_buy{15.48_lv};
  // Returns right after removing itself, so that a removed counter is not moved any more.
  if (nothing_to_buy() || (level && level->minigame == minigame::monsters_side)) return remove();
  come_down(-820);
  if (const Camera* camera = ::camera()) x = camera->x - 400;
}

void Energy::pressed(MouseButton button) {
  LevelMain* level = level_main();
  if (button != MouseButton::Left || !level || takes_back()) return;
  // Any energy above 0 is enough here; the price depends on the machine and is asked when it is
  // driven.
  if (level->energy > 0) return give_drive(*level);
  sound_play(sndBuzzer);
  // The price counts as told only if the box was really shown.
  if (show_text_box(TextBox::CantAffordWeapon)) level->told_price = true;
}

void Energy::draw() {
  if (frames_are_hidden()) return;
  draw_self();
  // When the player is blinded the counter itself stays visible and only the number is left out.
  if (!level_main() || is_blinded()) return;
  // Rounded down and kept from going below zero: 49.9 shows as 49, and -3 as 0.
  const double shown = std::max(0.0, std::floor(level_main()->display_energy));
  draw_text(x + 43, y + 57, endless_energy() ? "无限" : std::to_string(static_cast<int>(shown)),
            {.font = fntText12, .colour = colour::black, .align = Align::Right, .valign = Align::Middle});
}

class Gear : public HudPiece {
 public:
  void pressed(MouseButton button) override {
    const LevelMain* level = level_main();
    if (button == MouseButton::Left && level && !takes_back()) give_drive(*level);
  }
  void step() override { depth = frame_depth; }
  Pointer pointer_on_it() const override { return hand_in_battle(); }
};

}  // namespace

const Kind kind::Energy{"Energy", &kind::GUI, make<::Energy>, {.sprite = sprEnergyCounter}};
const Kind kind::Gear{"Gear", &kind::GUI, make<::Gear>, {.sprite = sprGearButton}};
