/*
 * Keeps up the state that fighters share: timed effects, charm and tints. look_for_glowstone sets
 * the guard that charm asks about, run_charm later ends a charm or follows its controller, and
 * flash turns timers and charm into strengths for the next picture.
 */
#include "combatant.h"

#include "assets.h"
#include "core/countdown.h"
#include "core/layers.h"
#include "runtime/numbers.h"
#include "runtime/sound.h"
#include "runtime/world.h"

const Kind kind::Object{"Object", &kind::LevelObject, make<::Combatant>};

void StatusSet::count_down() {
  // A fraction may end below 0, such as 0.5 at -0.5, so off means not above 0.
  for (double* status : {&slowed, &iced, &poisoned, &stunned, &shocked, &dazed, &under_gravel, &weakened, &enraged,
                         &withered, &golden_timer, &health_boost})
    if (*status > 0) *status -= 1;
}

void Combatant::create() { global::TimeStopping = 0; }  // any new fighter ends it

Particles& Combatant::particles() {
  particles_.set_depth(depth - 1);
  return particles_;
}

double Combatant::drawn_height() const { return sprite_height(sprite_index) * std::abs(image_yscale); }

void Combatant::run_charm() {
  if (!charmed || !charm_breakable) return;
  const Combatant* master = controller.get();
  // A controller that is gone counts like a dead one, and one that changes sides takes its own
  // along.
  if (master && master->hp > 0) {
    charmer_party = master->party;
    return;
  }
  charmed = false;
  sound_play(sndMindClear, {.priority = 10});
}

bool Combatant::charm(int side, Combatant* by) {
  if (glow_guard || loyal) {
    sound_play(sndMindClear, {.priority = 10});
    return false;
  }
  charmed = true;
  charmer_party = side;
  controller = by;
  sound_play(sndMindControl, {.priority = 10});
  return true;
}

// Asks neither glow_guard nor loyal; with charm_breakable off, run_charm leaves it alone.
void Combatant::charm_for_good(int side) {
  charmed = true;
  charmer_party = side;
  charm_breakable = false;
}

void Combatant::follow_master_of(const Combatant& other) {
  charmed = other.charmed;
  charm_breakable = other.charm_breakable;
  controller = other.controller;
  charmer_party = other.charmer_party;
}

void Combatant::flash() {
  // The strengths are taken before the timers run on, so that a flash of 1 still shows.
  hurt_alpha = hurt_flash > 0 ? 0.5 : 0;
  charm_alpha = charmed ? 0.5 : 0;
  cold_alpha = slowed > 0 || iced > 0 ? 0.5 : 0;
  armour_hurt_alpha = armour_hurt_flash > 0 ? 0.5 : 0;
  armour_blend = armour_hurt_flash > 0 ? stain(colour::red) : colour::white;
  hurt_flash = timer_go(hurt_flash);
  armour_hurt_flash = timer_go(armour_hurt_flash);
}

void Combatant::look_for_glowstone(double reach) {
  static const Kind& glowstone = kind_called("Glowstone");
  glow_guard = world().any<Combatant>(glowstone, [&](const Combatant& stone) {
    return stone.party == party && point_distance(x, z, stone.x, stone.z) <= reach;
  });
}
