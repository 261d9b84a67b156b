#include "combatant.h"

#include "assets.h"
#include "bullet.h"
#include "core/countdown.h"
#include "core/layers.h"
#include "runtime/numbers.h"
#include "runtime/sound.h"
#include "runtime/world.h"

const Kind kind::Object{"Object", &kind::LevelObject, make<::Combatant>};

void StatusSet::count_down() {
  for (double* status : {&Slow, &Freeze, &Poison, &Stunned, &Halt, &Halt2, &stop5, &Weak, &Rage, &Withered,
                         &golden_timer, &health_boost})
    if (*status > 0) *status -= 1;
}

void Combatant::create() { global::TimeStopping = 0; }  // any new fighter ends it

Particles& Combatant::particles() {
  particles_.set_depth(depth - 1);
  return particles_;
}

double Combatant::drawn_height() const { return sprite_height(sprite_index) * std::abs(image_yscale); }

void Combatant::run_charm() {
  if (!charmed || !mind_clearable) return;
  const Combatant* master = controller.get();
  if (master && master->HP > 0) {
    charmer_party = master->party;
    return;
  }
  charmed = false;
  sound_play(sndMindClear, {.priority = 10});
}

bool Combatant::charm(int side, Combatant* by) {
  if (glow_guard || isLoyal) {
    sound_play(sndMindClear, {.priority = 10});
    return false;
  }
  charmed = true;
  charmer_party = side;
  controller = by;
  sound_play(sndMindControl, {.priority = 10});
  return true;
}

void Combatant::charm_for_good(int side) {
  charmed = true;
  charmer_party = side;
  mind_clearable = false;
}

void Combatant::follow_master_of(const Combatant& other) {
  charmed = other.charmed;
  mind_clearable = other.mind_clearable;
  controller = other.controller;
  charmer_party = other.charmer_party;
}

void Combatant::flash() {
  hurt_alpha = hurted > 0 ? 0.5 : 0;
  charm_alpha = charmed ? 0.5 : 0;
  Freeze_alpha = Slow > 0 || Freeze > 0 ? 0.5 : 0;
  armor_hurt_alpha = armor_hurted > 0 ? 0.5 : 0;
  armor_blend = armor_hurted > 0 ? stain(colour::red) : colour::white;
  hurted = timer_go(hurted);
  armor_hurted = timer_go(armor_hurted);
}

void Combatant::look_for_glowstone(double reach) {
  static const Kind& glowstone = kind_called("Glowstone");
  glow_guard = world().any<Combatant>(glowstone, [&](const Combatant& stone) {
    return stone.party == party && point_distance(x, z, stone.x, stone.z) <= reach;
  });
}
