/*
 * Turns a click into an aimed rocket in several steps. pressed_anywhere() notes the press, the
 * weapon's next step() creates a mark, and the mark follows the pointer until a second click
 * confirms it. The mark then sets launched on its owner, whose step() sends the rocket and starts
 * the reload. Apart from this, a bean makes rain() send rockets to random places without touching
 * the reload.
 */
#include <utility>

#include "assets.h"
#include "cards/picking.h"
#include "combat/factories.h"
#include "combat/field.h"
#include "combat/games.h"
#include "core/progress.h"
#include "kinds.h"
#include "level/level_main.h"
#include "projectiles/kinds.h"
#include "projectiles/rockets.h"
#include "runtime/input.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/world.h"

namespace {

// Fires where the player points, once it is loaded. A star shard rains fireworks on the whole field.
class SuperFireWorkDispenser : public Weapon {
 public:
  double ready_timer = 220;
  bool launched = false;              // the mark has been set
  bool asked = false;                 // by a press, which may turn out to be for something else
  // The mark in play; while it is there, no second one can be asked for.
  Ref<Instance> trg;
  double fire_timer = 10, bean_timer = 140;
  FIELDS(Weapon, ready_timer, launched, asked, trg, fire_timer, bean_timer)

  void create() override;
  void step() override;
  void pressed_anywhere(MouseButton button) override;

 private:
  void aim();
  void rain();
  void send(double at_x, double ground);
};

// The mark: it follows the pointer until the player confirms it.
class SuperFireWorkTarget : public LevelObject {
 public:
  bool fired = false, pick = false;   // confirmed; the button that made it has been let go
  double fade_timer = 30;
  Ref<Weapon> owner;
  FIELDS(LevelObject, fired, pick, fade_timer, owner)

  void create() override { image_xscale = image_yscale = 1.5; }
  void step() override;

 private:
  void follow_pointer();
};

void SuperFireWorkDispenser::create() {
  Weapon::create();
  // Loaded almost at once instead of after 220 steps.
  if (player_sends_monsters()) ready_timer = 1;
}

void SuperFireWorkDispenser::step() {
  Weapon::step();
  // Stands before the test for stopped, so a noted press is used up in this step either way and
  // can't open a mark later.
  if (std::exchange(asked, false) && !press_is_taken()) aim();
  if (stopped || !alive()) return;
  if (bean) rain();
  ready_timer -= 1;
  image_index = ready_timer >= 0 ? 0 : 1;
  if (!launched) return;
  launched = false;
  send(mouse_x(), mouse_y());
  ready_timer = global::level == 14.13_lv ? 660 : 960;
  // The usual 960 become 1920 while slowed.
  if (Slow > 0) ready_timer *= 2;
}

void SuperFireWorkDispenser::rain() {
  // The first rain lasts 140 steps with a rocket at step 10 and then every 14, ten in all. Later
  // ones last 100 steps.
  if (bean_timer > 0) {
    if (--fire_timer <= 0) {
      // Column 1 gives x = 292, and row 1 a ground line of 152.
      send(212 + 80 * static_cast<double>(random_whole(1, 9)),
           80 * (static_cast<double>(random_whole(1, last_row())) + 0.9));
      fire_timer = 14;
    }
    bean_timer -= 1;
  } else {
    bean = 0;
    bean_timer = 100;
  }
}

void SuperFireWorkDispenser::send(double at_x, double ground_line) {
  auto& rocket = static_cast<FireWork&>(bullet_create(x, z, 60, kind::FireWork, 400, 0, 0, 0, party));
  rocket.owner = this;
  rocket.launch_at(at_x, ground_line);
}

void SuperFireWorkDispenser::pressed_anywhere(MouseButton button) {
  const Picking* hand = picking();
  const bool busy = (hand && hand->type != Picking::Nothing) || level_main()->choosing;  // then it is for something else
  asked = button == MouseButton::Left && !trg && ready_timer <= 0 && !unable && !busy && !is_pausing();
}

void SuperFireWorkDispenser::aim() {
  auto& mark = world().create<SuperFireWorkTarget>(kind::SuperFireWorkTarget, mouse_x(), mouse_y(), -730);
  mark.owner = this;
  // If the button is already up, the mark would never see the release it waits for.
  mark.pick = mouse_released(MouseButton::Left);  // a quick tap
  trg = mark;
  picking_set(Picking::Aiming);
}

void SuperFireWorkTarget::step() {
  if (is_paused()) return;
  image_angle += 3;
  if (!fired) return follow_pointer();
  // Shrinks from 1.5 to 1 in 20 steps; once fade_timer has run out, the mark turns transparent and
  // is removed.
  image_xscale = image_yscale = std::max(image_xscale - 0.025, 1.0);
  if (--fade_timer > 0) return;
  image_alpha -= 0.1;
  if (image_alpha <= 0) remove();
}

void SuperFireWorkTarget::follow_pointer() {
  constexpr double field_top = 70;
  x = mouse_x(), y = mouse_y();
  // Uses pick as the step before left it. The click that opened the mark therefore can't confirm
  // it as well; the button must first be let go.
  const bool cancelled = mouse_pressed(MouseButton::Right), confirmed = pick && mouse_pressed(MouseButton::Left);
  pick |= mouse_released(MouseButton::Left);
  if (!cancelled && !confirmed) return;
  picking_reset();
  if (cancelled) return remove();
  // A click above the field is refused with a buzzer. The weapon stays loaded, because only
  // launched starts the reload.
  if (y < field_top) {
    sound_play(sndBuzzer, {.priority = 10});
    return remove();
  }
  fired = true;
  // The weapon may be gone by now, and then nothing is fired. The cast relies on aim() giving the
  // mark its owner.
  if (owner) static_cast<SuperFireWorkDispenser&>(*owner).launched = true;
}

}  // namespace

const WeaponKind kind::SuperFireWorkDispenser{
    {"SuperFireWorkDispenser", &kind::Weapon, make<::SuperFireWorkDispenser>, {.sprite = sprSuperFireworkDispenser}},
    {.hp = 600, .explode_resistance = true}};
const Kind kind::SuperFireWorkTarget{
    "SuperFireWorkTarget", &kind::LevelObject, make<::SuperFireWorkTarget>, {.sprite = sprSuperFireWorkTarget}};
