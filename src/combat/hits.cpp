// One way for a projectile to hit whatever fights. The overlap asks; then height, side, row and both of them decide.
#include "boss.h"
#include "bursts.h"
#include "damage_table.h"
#include "factories.h"
#include "hit_table.h"
#include "level/named_kind.h"
#include "machine_sounds.h"
#include "sound_sets.h"

// True the first time. A shot that pierces remembers everyone it touches, hurt or not.
static bool meets_first_time(Bullet& bullet, const Combatant& target) {
  if (bullet.keeps_striking) return true;
  for (const Ref<Combatant>& met : bullet.already_hit)
    if (met == target) return false;
  if (bullet.infinite_pierce || bullet.pierce_times > 0) {
    bullet.pierce_times -= 1;
    bullet.already_hit.push_back(target);
  }
  return true;
}

void Combatant::meet_bullet(Bullet& bullet) {
  if (pausing || !meets_first_time(bullet, *this)) return;
  if (bullet.party == party || !at_height_of(bullet) || hp <= 0 || mode == OnShow || bullet.owner == *this) return;
  shot_at(bullet);
  if ((bullet.row == row || row == every_row) && bullet.may_hit(*this)) bullet.strike(*this);
}

// What it carries before it is hit first, whichever of the two the shot happens to meet earlier in the frame.
void Enemy::meet_bullet(Bullet& bullet) {
  for (Combatant* carried : {reflection_barrier.get(), coffin_barrier.get()})
    if (carried && !carried->dead && carried->box().touches(bullet.box())) carried->meet_bullet(bullet);
  if (bullet.alive()) Combatant::meet_bullet(bullet);
}

// A machine is also shot at by its own side while slime lies on it: that washes it off and does no other harm, whatever
// the shot does to its victims. Some send shots back or swallow them.
void Machine::meet_bullet(Bullet& bullet) {
  if (pausing || spectral) return;
  const bool first_time = meets_first_time(bullet, *this), hostile = bullet.party != party;
  if (!throws_back(bullet) && first_time && at_height_of(bullet) && (hostile || slimed) && bullet.row == row &&
      !embedded && bullet.owner != *this && bullet.may_hit(*this)) {
    if (!swallows(bullet)) {
      hostile ? bullet.strike(*this) : bullet.Bullet::strike(*this);
    } else if (hostile) {
      swallowed(bullet);
      bullet.remove();
      play_one(sounds::absorb);
    }
  }
  if (hostile) chill_machine(*this, bullet);
}

bool Machine::swallows(const Bullet& bullet) const {
  return has(Trait::SwallowsShots) ||
         (has_trait(bullet.kind(), Trait::Binds) && (glow_guard || has(Trait::SwallowsBandages)));
}

bool Machine::throws_back(Bullet& bullet) {
  if (bullet.comes_home(*this)) return true;
  if (!has(Trait::ThrowsShotsBack) || bullet.party == party || bullet.row != row) return false;
  hp -= 5;
  basic_xscale = 0.9, basic_yscale = 1.1;
  bullet.reflect = -bullet.reflect;
  bullet.zspeed = 0;
  bullet.party = party;
  bullet.owner = this;
  return true;
}

static double height_of(const Bullet& bullet) {
  return sprite_height(bullet.sprite_index) * std::abs(bullet.image_yscale);
}

static bool heights_meet(const Combatant& target, double target_height, const Bullet& bullet) {
  const double half = height_of(bullet) / 2;
  return bullet.total_height + half > target.total_height &&
         bullet.total_height - half <= target.total_height + target_height;
}

bool Combatant::at_height_of(const Bullet& bullet) const {
  return has_trait(bullet.kind(), Trait::TowersUp) || heights_meet(*this, body_height(), bullet);
}
bool Boss::at_height_of(const Bullet& bullet) const { return heights_meet(*this, drawn_height(), bullet); }

// Only the middle half of a shot counts against what walks.
bool Enemy::at_height_of(const Bullet& bullet) const {
  const double centre = bullet.total_height - bullet.y_offset, quarter = bullet.box().height() / 4;
  return centre + quarter > total_height && centre - quarter <= total_height + body_height();
}

void Combatant::take_hit(Bullet& bullet) {
  if (has(Trait::FiresBack) && bullet.damage > 0 && !bullet.pierces()) {
    static const NamedKind danmaku("Danmaku");
    bullet_create(bullet.x, bullet.z, bullet.height, danmaku.kind(), 3 * bullet.damage, -10 * image_xscale, 0, 0,
                  party);
    if (!shot_harms(bullet)) hurt_sound_play(Material::Reflective, DamageType::Plain);
  }
  if (has(Trait::ShotsTakeOnePoint)) {
    take_damage(1);
  } else if (shot_harms(bullet)) {
    apply_hit_effects(*this, bullet);
    if (!wears_armour()) burst_chips(*this, bullet);
    const Material struck = wears_armour() ? armour_material : material;
    take_damage(bullet.damage * hit_factor(*this, bullet), DeathReason::Ordinary, bullet.damage_type);
    hurt_sound_play(struck, bullet.damage_type, has_trait(bullet.kind(), Trait::Cobble));
  }
  bullet.use_up(*this);
}

// Its own side only washes the slime off.
void Machine::take_hit(Bullet& bullet) {
  if (bullet.party == party) slime_health -= bullet.damage;
  else take_damage(glow_guard ? bullet.damage / 3 : bullet.damage, DeathReason::Ordinary, bullet.damage_type);
  play_machine_sound(sound, MachineSound::Hurt);
  bullet.use_up(*this);
}
