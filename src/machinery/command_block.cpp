/*
 * Counts change_timer down from 96 and then puts another machine in its own place. step drives the
 * count and starts the flicker at 27, pre_draw adds a glow at the end, and change does the swap:
 * the block dies and is removed, then the machine of change_into is created at the same x and z.
 * If that card has no machine, the block just disappears.
 */
#include <utility>

#include "assets.h"
#include "cards/card_table.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "core/card_numbers.h"
#include "core/countdown.h"
#include "core/layers.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "runtime/numbers.h"
#include "runtime/sound.h"

// Turns into the machine of a command card.
class CommandBlock : public Machine {
 public:
  double change_into = card::CommandBlock;  // another card: whoever places the block sets it
  double change_timer = 96;
  FIELDS(Machine, change_into, change_timer)

  void step() override {
    Machine::step();
    depth = -z - 3;
    if (stopped || !alive()) return;
    change_timer = timer_go(change_timer);
    constexpr double flickers = 27;
    image_speed = change_timer <= flickers ? 1 : 0;
    if (change_timer == flickers) sound_play(sndDataStream, {.priority = 10});
    if (alarm_triggered(change_timer)) change();
  }
  const std::vector<Colour>& crack_colours() const override {
    static const std::vector<Colour> by_frame[] = {{{198, 125, 78}}, {{109, 78, 198}}, {{78, 198, 141}}};
    return by_frame[wrap(image_index, 3)];
  }
  void pre_draw() override {
    Machine::pre_draw();
    // Brightens from 0.1 at a timer of 10 to 1.0 at 1.
    if (change_timer <= 10) draw_light(x, y, 120, 120, colour::white, (11 - change_timer) / 10);
  }

 private:
  void change() {
    // Taken off before die, so the block no longer bears the mark when it dies; guarded carries it
    // over to the new machine.
    const bool guarded = std::exchange(must_survive, false);  // from now on it is the machine
    die(DeathReason::AtOnce);
    remove();
    burst_digits(global::ps_above, x, y);
    const Kind* kind = machine_of_card(change_into);
    if (!kind) return;
    Machine& machine = machine_create(x, z, *kind);
    machine.command = true;
    machine.must_survive = guarded;
  }
};

// In this initializer the bare name would mean kind::CommandBlock itself, hence the leading colons
// before the class.
const MachineKind kind::CommandBlock{
    {"CommandBlock", &kind::Machine, make<::CommandBlock>, {.sprite = sprCommandBlock}},
    {.hp = 1145141919810, .takes_no_star_shard = true}};
