/*
 * Fires explosive shots from three machines, two automatic and one aimed by the player. The
 * automatic ones share Mortar, which throws charges at high targets with values from charge(). The
 * aimed one works in a chain: pressed_anywhere() notes a request, step() opens a target mark, the
 * mark follows the pointer and on confirmation sets mark_set, and the machine then sends its
 * rocket and reloads. The picking state is set to Aiming by aim() and reset once the mark is
 * confirmed or dropped.
 */
#include <utility>

#include "assets.h"
#include "cards/picking.h"
#include "combat/enemy.h"
#include "combat/factories.h"
#include "combat/field.h"
#include "combat/games.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "level/camera.h"
#include "level/course/talk.h"
#include "level/level_main.h"
#include "projectiles/charges.h"
#include "projectiles/kinds.h"
#include "projectiles/lobbed.h"
#include "projectiles/rockets.h"
#include "row_shooter.h"
#include "runtime/input.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/world.h"
#include "steering.h"

namespace {

// Lobs burning charges at what flies near it, in any row.
class Mortar : public RowShooter {
 protected:
  struct Charge {
    double damage, range, above, size, pace;
  };
  // fire() reads attack_target without a test of its own, so it must be called only when this
  // holds.
  bool fires_now() const override { return attack_target && attack_target->height >= 40; }
  virtual Charge charge() const { return {120, 70, 12, 1.1, 7}; }

  void fire() override {
    const Charge what = charge();
    auto& shot = static_cast<FireCharge&>(launch({.projectile = &kind::FireCharge, .damage = what.damage}, 0, 3));
    // Each distance is divided by the same number of frames, so all three axes arrive together:
    // 200 across and 100 up in 20 frames would be 10 and 5 a frame. The aim is at where the target
    // is now.
    const double frames = flight_frames(what.pace, height);
    shot.position_set_speed((attack_target->x - x) / frames, (attack_target->height - height) / frames,
                            (attack_target->z - z) / frames);
    // Lifts the start after the speeds are set, so the whole path lies that much higher.
    shot.height += what.above;
    shot.range = what.range;
    shot.spins = true;
    shot.image_xscale *= what.size;
    shot.image_yscale *= what.size;
    image_index = 1;
    sound_play(sndFireBall, {.priority = 10});
    flash_at_mouth();
  }
  void flash_at_mouth() { particles().burst(x + 3 * image_xscale, y - 24 * image_yscale, global::partFlash, 1); }
};

// For a star shard it sets a spirit of fire free.
class FireWorkDispenser : public Mortar {
 public:
  double release_timer = 30;
  FIELDS(Mortar, release_timer)

 protected:
  void act() override {
    // The timer counts only under star power, as the first test cuts the second short.
    if (!star_power || --release_timer > 0) return;
    release_timer = 30;
    star_power = 0;
    flash_at_mouth();
    shake_view(15);
    Enemy* made = enemy_create(x, z, MonsterId::FutoCharge, party);
    // The shard is already spent, even if nothing could be made.
    if (!made) return;
    made->immortal = true;
    made->position_init(z, 60);
  }
};

// The player's only machine on one level. A star shard sends two rockets.
class FireWorkDispenserPro : public Mortar {
 public:
  // Replaces the base destroy() altogether; only the loss is reported.
  void destroy() override { steered_machine_lost(); }

 protected:
  // Drives add up: the first halves the wait, the second doubles the steering step, the third
  // mends 0.8 hp a frame.
  double reload() const override { return times_driven ? 25 : 50; }
  Charge charge() const override { return {160, 60, 10, 1, 10}; }
  void act() override {
    for (int i = 0; star_power && i < 2; ++i) send_rocket();
    star_power = 0;
    steer(*this, {.step = times_driven >= 2 ? 80.0 : 40.0, .left = 220, .back = 80});
    if (times_driven >= 3) hp += 0.8;
  }

 private:
  void send_rocket() {
    // Draws at random, at most as many times as there are fighters, and stops at the first that is
    // not spectral and of another side. If none turns up, the last one drawn is used, or the
    // machine itself when the count is zero.
    const Combatant* prey = this;
    const int fighters = world().count(kind::Object);
    for (int i = 0; i < fighters; ++i) {
      prey = static_cast<const Combatant*>(world().nth(kind::Object, random_whole(0, fighters - 1)));
      if (!prey->spectral && prey->party != party) break;
    }
    auto& rocket = static_cast<Rocket&>(bullet_create(x, z, 60, kind::Rocket, 400, 0, 0, 0, party));
    rocket.heavy = true;
    rocket.launch_at(prey->x, prey->z);
    rocket.target_mark =
        world().create(kind::Target, prey->x, prey->z - get_ground_height(prey->x, prey->z) - 32, -730);
  }
};

// Fires where the player points, once it is loaded. A star shard rains fireworks on the whole field.
class SuperFireWorkDispenser : public Machine {
 public:
  double ready_timer = 220;
  bool mark_set = false;
  bool asked = false;  // by a press, which may turn out to be for something else
  Ref<Instance> target_mark;
  double fire_timer = 10, star_timer = 140;
  FIELDS(Machine, ready_timer, mark_set, asked, target_mark, fire_timer, star_timer)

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
  bool fired = false, button_released = false;  // confirmed; the button that made it has been let go
  double fade_timer = 30;
  Ref<Machine> owner;
  FIELDS(LevelObject, fired, button_released, fade_timer, owner)

  void create() override { image_xscale = image_yscale = 1.5; }
  void step() override;

 private:
  void follow_pointer(bool was_paused);
};

void SuperFireWorkDispenser::create() {
  Machine::create();
  if (player_sends_monsters()) ready_timer = 1;
}

void SuperFireWorkDispenser::step() {
  Machine::step();
  // The request is cleared whether or not it is granted. The check waits until here because
  // something else may have claimed the press by now.
  if (std::exchange(asked, false) && !press_is_taken()) aim();
  if (stopped || !alive()) return;
  if (star_power) rain();
  ready_timer -= 1;
  image_index = ready_timer >= 0 ? 0 : 1;
  if (!mark_set) return;
  // A mark confirmed while the machine is stopped waits, as the return above leaves mark_set
  // alone.
  mark_set = false;
  send(mouse_x(), mouse_y());
  ready_timer = clicks_freeze() ? 660 : 960;
  if (slowed > 0) ready_timer *= 2;
}

void SuperFireWorkDispenser::rain() {
  // With fire_timer at 10 and then 14, the 140 frames of the first shard send ten rockets; later
  // shards last 100. The loading timer plays no part in this.
  if (star_timer > 0) {
    if (--fire_timer <= 0) {
      const int to_row = random_whole(1, last_row()), to_column = random_whole(1, 9);
      send(column_x(to_column), 80 * (to_row + 0.9));
      fire_timer = 14;
    }
    star_timer -= 1;
  } else {
    star_power = 0;
    star_timer = 100;
  }
}

void SuperFireWorkDispenser::send(double at_x, double ground_line) {
  auto& rocket = static_cast<FireWork&>(bullet_create(x, z, 60, kind::FireWork, 400, 0, 0, 0, party));
  rocket.owner = this;
  rocket.launch_at(at_x, ground_line);
}

void SuperFireWorkDispenser::pressed_anywhere(MouseButton button) {
  const Picking* hand = picking();
  // Then the press is for something else.
  const bool busy = (hand && (hand->type != Picking::Nothing || hand->frame_lock)) || level_main()->choosing;
  asked = button == MouseButton::Left && !target_mark && ready_timer <= 0 && !unable && !busy && !is_pausing();
}

void SuperFireWorkDispenser::aim() {
  auto& mark = world().create<SuperFireWorkTarget>(kind::SuperFireWorkTarget, mouse_x(), mouse_y(), -730);
  mark.owner = this;
  mark.button_released = mouse_released(MouseButton::Left);  // a quick tap
  target_mark = mark;
  picking_set(Picking::Aiming);
}

void SuperFireWorkTarget::step() {
  // Kept from before is_paused(), so the first frame after a pause can be told apart.
  const bool was_paused = pausing;
  if (is_paused()) return;
  image_angle += 3;
  if (!fired) return follow_pointer(was_paused);
  // Shrinks from 1.5 to 1 in 20 frames; fading begins on the 30th.
  image_xscale = image_yscale = std::max(image_xscale - 0.025, 1.0);
  if (--fade_timer > 0) return;
  fade_by(0.1);
}

// The press that ends a pause confirms nothing.
void SuperFireWorkTarget::follow_pointer(bool was_paused) {
  constexpr double field_top = 70;
  x = mouse_x(), y = mouse_y();
  const bool cancelled = mouse_pressed(MouseButton::Right) || somebody_talks(),
             confirmed = button_released && mouse_pressed(MouseButton::Left) && !was_paused;
  // Updated after confirmed is worked out, so the press that opened the mark cannot also confirm
  // it: a release must come first.
  button_released |= mouse_released(MouseButton::Left);
  if (!cancelled && !confirmed) return;
  picking_reset();
  if (cancelled) return remove();
  // Too high on the screen: the mark goes, but ready_timer is untouched, so the player may aim
  // again at once.
  if (y < field_top) {
    sound_play(sndBuzzer, {.priority = 10});
    return remove();
  }
  fired = true;
  // The machine may be gone by now; then the mark only fades.
  if (owner) static_cast<SuperFireWorkDispenser&>(*owner).mark_set = true;
}

// fire() takes its damage from charge(), so the 120 here does not set it.
const ShooterRow mortar{.reload = 50, .shots = {{.projectile = &kind::FireCharge, .damage = 120}}};

}  // namespace

const ShooterKind firework_dispenser{
    {{"FireWorkDispenser", &kind::Machine, make<::FireWorkDispenser>, {.sprite = sprFireWorkDispenser}},
     {.shoot_height = 240}},
    mortar};
const MachineKind& kind::FireWorkDispenser = firework_dispenser;
const ShooterKind firework_dispenser_pro{
    {{"FireWorkDispenserPro", &kind::Machine, make<::FireWorkDispenserPro>, {.sprite = sprFireWorkDispenserPro}},
     {.hp = 1000, .shoot_height = 600}},
    mortar};
const MachineKind& kind::FireWorkDispenserPro = firework_dispenser_pro;
const MachineKind kind::SuperFireWorkDispenser{
    {"SuperFireWorkDispenser", &kind::Machine, make<::SuperFireWorkDispenser>, {.sprite = sprSuperFireworkDispenser}},
    {.hp = 600, .blast_resistance = true}};
const Kind kind::SuperFireWorkTarget{
    "SuperFireWorkTarget", &kind::LevelObject, make<::SuperFireWorkTarget>, {.sprite = sprSuperFireWorkTarget}};
