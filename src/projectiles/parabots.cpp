/*
 * Switches between two states: in flight the bot can hit, while sticking it can't and follows its
 * holder. use_up starts a ride, and step ends it when the holder is lost or the timer runs out;
 * then hop aims at the next one or blows the bot up. The mega countdown runs beside this in both
 * states.
 */
#include "parabots.h"

#include "assets.h"
#include "combat/boss.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "level/named_kind.h"
#include "runtime/numbers.h"
#include "runtime/sound.h"
#include "runtime/world.h"

void Parabots::step() {
  Bullet::step();
  row = get_row(z - 16 * std::sin(image_angle * degrees));
  if (pausing || !alive()) return;
  const Combatant* holder = stuck_in.get();
  if (holder && (holder->dead || holder->material == Material::Reflective)) stuck_in = nullptr;
  if (sticking && (!stuck_in || stick_timer <= 0)) {
    sticking = false;
    // hop and may_hit both pass over last_holder, so it has to be set before hop is called.
    last_holder = stuck_in;
    stuck_in = nullptr;
    hop();
    if (!alive()) return;
  }
  if (sticking) {
    stick_timer -= 1;
    position_set_speed(0, 0, 0);
    // There is a holder here, since the block above ends sticking when stuck_in is empty.
    x = stuck_in->x;
    z = stuck_in->z;
  }
  blink();
  // Starting from 40, it bursts in the 40th step of mega; the sound is due in the 13th.
  if (mega && --bomb_timer <= 0) return burst(120, 300);
  if (mega && bomb_timer == 27 && !sound_is_playing(sndUFO)) sound_play(sndUFO, {.priority = 10});
}

bool Parabots::may_hit(const Combatant& target) const { return !sticking && last_holder != target; }

void Parabots::use_up(Combatant& target) {
  if (target.role == Role::Machine) return remove();
  sticking = true;
  stuck_in = target;
  position_set_speed(0, 0, 0);
}

// To where another one stands now; on its way it may meet somebody else.
void Parabots::hop() {
  constexpr int most = 6;
  const Combatant* next = nullptr;
  const double middle = y - sprite_height(sprite_index) / 2.0;
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    // Each match overwrites the one before, so the last one visited wins, not the nearest.
    if (last_holder != other && in_blast(other, {x, middle, z, party, 160})) next = &other;
  });
  static const NamedKind favourite("MiracleMallet");
  if (auto* boss = static_cast<Boss*>(favourite.first());
      boss && boss->debuted && last_holder != *boss && in_blast(*boss, {x, middle, z, party, 360}))
    next = boss;
  // Counts 1 to 5 are real hops, and the sixth bursts instead. With nobody in reach it bursts
  // uncounted.
  if (!next || ++hops >= most) return burst(30, 100);
  constexpr double frames = 15;
  position_set_speed((next->x - x) / frames, (next->total_height - total_height) / frames, (next->z - z) / frames);
  stick_timer = 40;
}

void Parabots::blink() {
  if (hops >= 4) warn_timer -= 1;
  // From the fourth hop on the colour changes every fourth step, and with mega in every step.
  if (warn_timer > 0 && !mega) return;
  warn_timer = 4;
  image_blend = image_blend == colour::red ? colour::white : colour::red;
}

void Parabots::burst(double radius, double strength) {
  burst_explosion(x, y, radius);
  global::ps_above.burst(around(x, y, radius), global::partStatic, 64);
  explode({x, y, z, party, radius}, strength);
  remove();
}

const BulletKind kind::Parabots{{"Parabots", &kind::Bullet, make<::Parabots>, {.sprite = sprParabots}}, {.damage = 20}};
