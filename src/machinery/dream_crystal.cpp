/*
 * Builds a self-mending crystal and the healing ring it lays round itself. On each unstopped step
 * the crystal mends a little, runs either be_supernatural() or rest(), and caps hp last, as both
 * kinds of healing may overshoot. The first supernatural frame calls begin(), which creates the
 * ring and gives it the crystal's party; the ring then ends by its own alarm.
 */
#include "assets.h"
#include "combat/bursts.h"
#include "combat/machine.h"
#include "core/countdown.h"
#include "healing.h"
#include "kinds.h"
#include "level/kinds.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/world.h"

namespace {

// Lies round a crystal and heals its side, monsters too.
class RainbowRing : public FieldObject {
 public:
  enum RingAlarm { Fade = 0 };
  int party = 0;
  bool fading = false;
  FIELDS(FieldObject, party, fading)

  void create() override {
    alarm[Fade] = 150;
    image_alpha = 0;
  }
  void alarm_event(int) override { fading = true; }
  void step() override {
    if (is_paused()) return;
    // Takes 15 frames from 0 to 1 and as many back. Removal is tested only while fading, so the
    // faint first frames do not end the ring; the small threshold absorbs rounding.
    image_alpha = std::min(image_alpha + (fading ? -1 : 1) / 15.0, 1.0);
    if (!fading) heal_around(*this, party, 20);
    else if (image_alpha <= 1e-5) remove();
  }
};

// Heals itself. For a star shard nothing harms it for ten seconds, and it heals all round it.
class DreamCrystal : public Machine {
 public:
  double supernatural_timer = 300, halo_timer = 5;
  bool special_begun = false;
  FIELDS(Machine, supernatural_timer, halo_timer, special_begun)

  bool lit() const override { return shining && !cursed; }

  void step() override {
    Machine::step();
    if (stopped) return;
    image_index = cracked();
    if (hp < max_hp && !global::TimeStopping) {
      // From nothing to 4000 hp takes about 1791 frames this way, while the special adds a
      // thirtieth of max_hp, some 133 a frame. Stopped time holds back only the slow mending.
      hp += 67 / 30.0;
      if (random_looks().chance(1, 2)) burst_health_star(particles(), x, y, colour::green);
    }
    // Cleared on each step, since flicker() sets it on a few frames only.
    own_white_alpha = 0;
    if (star_power) be_supernatural();
    else rest();
    hp = std::min(hp, max_hp);
  }

 private:
  // Runs on every frame without star power, which rearms both timers and begin() for the next
  // shard.
  void rest() {
    sprite_index = sprDreamCrystal;
    basic_xscale = basic_yscale = 1;
    shining = special_begun = false;
    supernatural_timer = 300;
    halo_timer = 5;
  }
  void be_supernatural() {
    invincible = shining = true;
    hp += max_hp / 30;
    sprite_index = sprDreamCrystalSupernatural;
    basic_xscale = basic_yscale = random_range(1, 1.01);  // it trembles
    if (!special_begun) begin();
    flicker();
    supernatural_timer = timer_go(supernatural_timer);
    halo_timer = timer_go(halo_timer);
    if (alarm_triggered(halo_timer)) {
      world().create(kind::HaloRing, x, y, -701);
      halo_timer = 5;
    }
    if (alarm_triggered(supernatural_timer)) star_power = 0;
  }
  void begin() {
    special_begun = true;
    shout(sndExperienceTranquillity);
    sound_play(sndSparkle, {.priority = 10});
    auto& ring = world().create<RainbowRing>(kind::RainbowRing, x, y, -690);
    ring.position_init(z, height + 32);
    ring.party = party;
  }
  // Towards both ends of it
  void flicker() {
    // Read before the timer is stepped. The tests want exact values: half, full and half white at
    // 149, 148 and 147, and again at 3, 2 and 1.
    const double left = supernatural_timer;
    if (left == 149 || left == 147 || left == 3 || left == 1) own_white_alpha = 0.5;
    if (left == 148 || left == 2) own_white_alpha = 1;
  }
};

}  // namespace

const Kind kind::RainbowRing{"RainbowRing", &kind::LevelObject, make<::RainbowRing>, {.sprite = sprRainbowRing}};
const MachineKind kind::DreamCrystal{
    {"DreamCrystal", &kind::Machine, make<::DreamCrystal>, {.sprite = sprDreamCrystal}},
    {.hp = 4000, .glow = {.size = 300, .colour = colour::fuchsia}}};
