/*
 * Buttons carry only a type, and what the type means is looked up in a table that ButtonAction
 * objects fill as they are constructed. In each frame step() lets the action grey the button and
 * then derives from that whether it can be clicked and which image it shows. pressed() relies on
 * that result, and draw() asks for the caption anew each time.
 */
#include "button.h"

#include "assets.h"
#include "level/level_main.h"
#include "runtime/canvas.h"
#include "runtime/sound.h"
#include "runtime/world.h"

const Kind kind::Button{"Button", nullptr, make<::Button>, {.sprite = sprButton}};
const Kind kind::LargeButton{"LargeButton", &kind::Button, nullptr, {.sprite = sprButton2}};
const Kind kind::MediumButton{"MediumButton", &kind::Button, nullptr, {.sprite = sprButton3}};
const Kind kind::SmallButton{"SmallButton", &kind::Button, nullptr, {.sprite = sprButton5}};

namespace {

std::unordered_map<ButtonType, const ButtonAction*>& actions() {
  // Inside a function, so that it exists as soon as the first ButtonAction needs it. Those stand
  // in several files, whose order of construction isn't fixed.
  static std::unordered_map<ButtonType, const ButtonAction*> actions;
  return actions;
}

const ButtonAction* action_of(ButtonType type) {
  const auto found = actions().find(type);
  // A type without an action is no error: its button does nothing and shows its own text.
  return found == actions().end() ? nullptr : found->second;
}

}  // namespace

ButtonAction::ButtonAction(ButtonType type, void (*act)(Button&), void (*update)(Button&),
                           ButtonCaption (*caption)(const Button&))
    : act(act), update(update), caption(caption) {
  // Keeps the address, so the action must live as long as the program. A second one for the same
  // type would replace the first.
  actions()[type] = this;
}

Button& button_create(double x, double y, const Kind& kind, const Instance* owner, double depth, ButtonType type,
                      const std::string& text, const ButtonExtra& extra) {
  auto& button = world().create<Button>(kind, x, y, depth);
  button.owner = owner;
  button.type = type;
  button.text = text;
  // Copies only the part that belongs to ButtonExtra; the fields set above stay as they are.
  static_cast<ButtonExtra&>(button) = extra;
  return button;
}

void Button::act() {
  if (const ButtonAction* action = action_of(type); action && action->act) action->act(*this);
}
void Button::update() {
  if (const ButtonAction* action = action_of(type); action && action->update) action->update(*this);
}
ButtonCaption Button::caption() const {
  const ButtonAction* action = action_of(type);
  return action && action->caption ? action->caption(*this) : ButtonCaption{text};
}

void Button::step() {
  // Tells a button that never had an owner, which stays, from one whose owner is gone, which goes
  // too.
  const bool had_owner = owner.id() != InstanceId{};
  if (had_owner && !owner) return remove();
  if (const LevelMain* level = level_main(); level && level->victory == LevelMain::Won) on_hold = true;
  // Cleared before update(), so an action has only to say when its button is grey.
  greyed = false;
  update();
  // After update(), which may have changed both.
  clickable = !greyed && !on_hold;
  image_index = greyed ? 2 : under_mouse() && !on_hold ? 1 : 0;
}

void Button::pressed(MouseButton button) {
  if (button != MouseButton::Left || !clickable) return;
  sound_play(sndClick);
  act();
}

void Button::draw() {
  draw_self();
  draw_caption();
}

void Button::draw_caption() const {
  const ButtonCaption shown = caption();
  const bool starts_game = sprite_index == sprButton;  // the widest of all, with the largest letters
  const Font font = starts_game ? fntText28 : fntSans12;
  const double width = sprite_width(sprite_index), height = sprite_height(sprite_index);
  // With a width of 200 and a text of 376 the scale is 188 / 376 = 0.5. Short texts aren't
  // enlarged, and the lower limit of 1 keeps an empty one from dividing by zero.
  const double fit =
      std::min(1.0, (width - 12) / std::max(1.0, text_width(shown.text, font)));  // long ones are set smaller
  draw_text(std::floor(x + width * image_xscale / 2), std::floor(y + height * image_yscale / 2), shown.text,
            {.font = font,
             .colour = shown.colour,
             .alpha = image_alpha,
             .align = Align::Centre,
             .valign = Align::Middle,
             .xscale = fit * image_xscale,
             .yscale = fit * image_yscale,
             .angle = image_angle,
             .outline = starts_game ? 2.0 : shown.outline});
}
