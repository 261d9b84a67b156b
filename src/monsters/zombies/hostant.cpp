/*
 * Turns accumulated damage into new zombies. Each frame act compares damage_taken with a
 * threshold, pays for one guest out of it and starts a short delay, then ticks that delay and
 * hands over to Mutant::act. What is left of the damage stays for later guests.
 */
#include "combat/bursts.h"
#include "combat/factories.h"
#include "core/countdown.h"
#include "monsters/mutant.h"

// Heals all the time. Whoever hurts it enough lets out what lives in it.
class Hostant : public Mutant {
 public:
  double release_timer = -4;  // frames until the next one may come out
  FIELDS(Mutant, release_timer)

 protected:
  void act() override {
    constexpr double enough = 1000, edge = 1040, between = 8;
    if (damage_taken > enough && x < edge && release_timer <= 0) {
      // Subtracts instead of clearing, so one heavy blow pays for several guests: 3500 lets out
      // three, one at a time, and leaves 500. Exactly 1000 isn't enough.
      damage_taken -= enough;
      release_timer = between;
      let_guest_out();
    }
    release_timer = alarm_go(release_timer);
    Mutant::act();
  }

 private:
  void let_guest_out() {
    burst_open(*this);
    Enemy* guest = enemy_create(x, z, MonsterId::HostZombie, party);
    // Creation may yield nothing; the burst has been shown and the damage spent by then.
    if (!guest) return;
    guest->position_init(z, 0);
    guest->max_hp = guest->hp = 800;
    guest->basic_xspeed = -1;
    guest->boat = swimming;
  }
};

static const MutantKind hostant{{{"Hostant", &kind::Enemy, make<Hostant>, {.sprite = sprHostant}},
                                 {.hp = 10000,
                                  .speed = -11.0 / 30,
                                  .material = Material::Flesh,
                                  .attack_height = 64,
                                  .cold_resistance = true,
                                  .healing = 1,
                                  .cries = {sndMutant1, sndMutant2},
                                  .first_cry = 150}}};
