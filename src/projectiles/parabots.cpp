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
  const Combatant* holder = stickObj.get();
  if (holder && (holder->dead || holder->texture == Material::Reflective)) stickObj = nullptr;
  if (sticking && (!stickObj || sticktime <= 0)) {
    sticking = false;
    avoidObj = stickObj;
    stickObj = nullptr;
    hop();
    if (!alive()) return;
  }
  if (sticking) {
    sticktime -= 1;
    position_set_speed(0, 0, 0);
    x = stickObj->x;
    z = stickObj->z;
  }
  blink();
  if (mega && --bomb_timer <= 0) return burst(120, 300);
  if (mega && bomb_timer == 27 && !sound_is_playing(sndUFO)) sound_play(sndUFO, {.priority = 10});
}

bool Parabots::may_hit(const Combatant& target) const { return !sticking && avoidObj != target; }

void Parabots::strike(Combatant& target) {
  Bullet::strike(target);
  if (target.object_type == Combatant::Machine) return remove();
  sticking = true;
  stickObj = target;
  position_set_speed(0, 0, 0);
}

// To where another one stands now; on its way it may meet somebody else.
void Parabots::hop() {
  constexpr int most = 6;
  const Combatant* next = nullptr;
  const double middle = y - sprite_height(sprite_index) / 2.0;
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    if (avoidObj != other && isblown(other, {x, middle, z, party, 160})) next = &other;
  });
  static const NamedKind favourite("MiracleMallet");
  if (auto* boss = static_cast<Boss*>(favourite.first());
      boss && boss->debuted && avoidObj != *boss && isblown(*boss, {x, middle, z, party, 360}))
    next = boss;
  if (!next || ++times >= most) return burst(30, 100);
  constexpr double frames = 15;
  position_set_speed((next->x - x) / frames, (next->Theight - Theight) / frames, (next->z - z) / frames);
  sticktime = 40;
}

void Parabots::blink() {
  if (times >= 4) warn_timer -= 1;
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
