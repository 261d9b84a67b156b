// Two of these guard a larger saucer while it mends itself out of sight. From time to time one sends out a pulse: the
// red one drives all monsters round it wild, the blue one freezes machines.
#include "combat/factories.h"
#include "core/countdown.h"
#include "core/layers.h"
#include "monsters/kinds.h"
#include "monsters/saucer.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/world.h"

namespace {

class UFOProtector : public Saucer {
 public:
  double fly_timer = 0, pulse_timer = 0;  // to the next flight, to the next pulse
  double glow_size = 0, glow_alpha = 0;   // the pulse's glow: its reach and its strength
  bool pulse_sent = false;                // it has gone out, and the glow dies down
  FIELDS(Saucer, fly_timer, pulse_timer, glow_size, glow_alpha, pulse_sent)

  void create() override {
    Saucer::create();
    fly_timer = random_whole(280, 380);
    pulse_timer = random_whole(200, 250);
  }

  Pulse next_pulse() const override { return {pulse_sent || dead ? 0 : glow_size / full, trim == Red ? heat : cold}; }

 protected:
  double hovering() const override { return 160; }
  bool stays() const override { return fly_timer > 0; }
  saucer::Crash crash() const override { return {{0, 150, 200, 200}, 40, 64}; }

  // One thing after the other: it doesn't fly away from under its own pulse.
  void work() override {
    if (fly_timer <= 0) return fly_elsewhere();
    if (pulse_timer <= 0) return pulse();
    fly_timer = alarm_go(fly_timer);
    pulse_timer = alarm_go(pulse_timer);
    const bool wild_blue = trim == Blue && enraged > 0;
    if (wild_blue && pulse_timer > 0) pulse_timer = alarm_go(pulse_timer);
  }

  void shine() const override {
    draw_light(x, y, 80, 80, lamp_colour(), 1);
    if (glow_size > 0) draw_light(x, y, glow_size, glow_size, lamp_colour(), glow_alpha);
  }
  double drawn_scale() const override { return 1.5; }
  void draw_lamps(const Look& look) const override {
    Look lamp = look;
    lamp.blend = lamp_colour();
    draw_sprite(sprUFOLight, window_index, x, y, lamp);
  }

 private:
  static constexpr double full = 320;              // glow with which a pulse goes out
  static constexpr double heat = 360, cold = 300;  // their reach

  void fly_elsewhere() {
    if (!saucer::fly_off(*this, 600)) return;
    const int to_column = random_whole(3, 9), to_row = random_whole(2, 4);
    saucer::appear_over(*this, to_row, to_column);
    const bool weak = hp < 1000;
    fly_timer = static_cast<double>(weak ? random_whole(100, 180) : random_whole(220, 400));
  }

  void pulse() {
    constexpr double grows = 8, brightens = 0.033;
    if (!pulse_sent) {
      glow_size += grows;
      glow_alpha += brightens;
      if (glow_size <= full) return;
      pulse_sent = true;
      if (trim == Red) enrage();
      if (trim == Blue) freeze();
      return;
    }
    glow_size = std::max(glow_size - 2 * grows, 0.0);
    glow_alpha = std::max(glow_alpha - 2 * brightens, 0.0);
    if (glow_size > 0) return;
    pulse_sent = false;
    pulse_timer = random_whole(200, 250);
  }

  void enrage() const {
    for (int i = 0; i < 2; ++i) sound_play(sndFlame, {.priority = 10});
    const Blast pulse{x, middle(), z, party, heat};
    world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
      if (in_blast(monster, pulse, BlastSides::Both)) monster.enraged = 200;
    });
  }
  void freeze() const {
    for (int i = 0; i < 5; ++i) sound_play(sndFreeze, {.priority = 10});
    const Blast pulse{x, middle(), z, party, cold};
    world().each<Machine>(kind::Machine, [&](Machine& machine) {
      if (!machine.invincible && in_blast(machine, pulse)) machine.frozen_timer = 200;
    });
  }
};

}  // namespace

const MonsterKind kind::UFOProtector{{"UFOProtector", &kind::Enemy, make<::UFOProtector>, {.sprite = sprZombieUFO}},
                                     {.hp = 4000, .material = Material::Metal, .non_melee = true}};
