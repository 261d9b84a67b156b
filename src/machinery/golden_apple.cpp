/*
 * Heals its side by a short repeating timer and shows a shard's power by coloured light and rings.
 * step() moves the hue and the ring size, which pre_draw() and compose() only read.
 */
#include "assets.h"
#include "combat/machine_painter.h"
#include "core/countdown.h"
#include "core/layers.h"
#include "healing.h"
#include "kinds.h"
#include "runtime/sound.h"

// Heals its neighbours. Whoever eats it changes sides, and with a star shard in it grows into a giant: melee.cpp.
class GoldenApple : public Machine {
 public:
  bool special_begun = false;  // its star shard has been heard
  double halo_scale = 1.5, halo_hue = 0;
  double heal_timer = 5;
  FIELDS(Machine, special_begun, halo_scale, halo_hue, heal_timer)

  void step() override {
    Machine::step();
    if (stopped || !alive()) return;
    // The shard stays in, so this flag keeps the sound to once.
    if (star_power && !special_begun) {
      special_begun = shining = true;
      sound_play(sndSparkle, {.priority = 10});
    }
    halo_scale += 0.01;
    // The rings are half a scale apart, so going from 2 back to 1.5 puts each where the next
    // smaller one was, and no jump is seen.
    if (halo_scale >= 2) halo_scale = 1.5;
    halo_hue = std::fmod(halo_hue + 2, 255);
    heal_timer = alarm_go(heal_timer);
    if (!alarm_triggered(heal_timer)) return;
    heal_timer = 5;
    heal_around(*this, party, 2);
  }

  void pre_draw() override {
    Machine::pre_draw();
    if (shining && !unable) draw_light(x, y, 40, 40, colour_hsv(halo_hue, 255, 255), 1);
  }
  void compose(MachinePainter& paint) const override {
    Machine::compose(paint);
    if (!star_power || unable || paint.shape_only) return;
    for (const double scale : {halo_scale - 1, halo_scale - 0.5, halo_scale}) {
      // Scale 1.5 gives 1, while 1 and 2 give 0; what lies beyond is below zero and left out.
      const double strength = 1 - 4 * (scale - 1.5) * (scale - 1.5);  // brightest half way
      if (strength > 0)
        paint.part(sprHalo, 0, 0, 0,
                   {.xscale = scale, .yscale = scale, .alpha = strength, .blend = colour_hsv(halo_hue, 255, 255)});
    }
  }
};

const MachineKind kind::GoldenApple{{"GoldenApple", &kind::Machine, make<::GoldenApple>, {.sprite = sprGoldenApple}},
                                    {.glow = {.reveals = 40}}};
