// What a monster does to whom it touches, in every frame of the touch.
#include "assets.h"
#include "bursts.h"
#include "cart.h"
#include "damage_table.h"
#include "enemy.h"
#include "factories.h"
#include "level/level_main.h"
#include "monster_table.h"
#include "runtime/random.h"
#include "runtime/sound.h"

// Whatever is neither a bullet nor a cart is cast to Combatant without a check, so another kind
// that monsters can touch needs its own branch before that one.
void Enemy::touch(Instance& other) {
  if (other.is(kind::Bullet)) {
    meet_bullet(static_cast<Bullet&>(other));
  } else if (other.is(kind::Cart)) {
    touch_cart(static_cast<Cart&>(other));
  } else if (auto& fighter = static_cast<Combatant&>(other); fighter.party != party && !pausing && fighter.row == row) {
    if (fighter.role == Role::Machine) touch_machine(static_cast<Machine&>(fighter));
    else touch_fighter(fighter);
  }
}

bool Enemy::is_biter() const { return !non_melee && !harmless && !has(Trait::NeverBites); }

static bool can_bite(const Enemy& monster) {
  return monster.mode >= Enemy::Walking && !monster.unable && monster.is_biter();
}

// A monster that bites ahead needs some of the other's box on the side it faces, left when
// image_xscale is positive. At x 500 it then reaches a box from 490 to 530, but not one from 505
// to 545.
bool Enemy::reaches(const Combatant& other) const {
  if (!has(Trait::BitesAhead)) return true;
  const Box body = other.box();
  return image_xscale > 0 ? body.left < x : body.right > x;
}

void Enemy::touch_machine(Machine& machine) {
  if (machine.spectral || !can_bite(*this) || !reaches(machine)) return;
  const Machine* fence = machine.protector.get();
  // A fence of the same side shields the machine behind it, except from a monster that stands on a
  // machine.
  if (fence && fence->party == machine.party && !stands_on_machine()) return;
  // `tempts` has to come last: it may feed the machine to the monster, which mustn't happen if an
  // earlier test rules out the bite.
  if ((machine.shield && climbs_over(machine)) || !machine.tempts(*this)) return;
  // An older target is kept, so the bite below may go to another one than the machine touched
  // here.
  if (!attack_target) attack_target = machine;
  mode = Attacking;
  if (attack_target->role != Role::Machine) return;
  attack_target->take_damage(damage);
  // Asked again because the damage may have ended the target and emptied the reference.
  if (attack_target) bitten(*attack_target, damage);
}

// Charmed monsters and the others bite each other without the armour's help.
void Enemy::touch_fighter(Combatant& other) {
  if (can_bite(*this) && reaches(other) && other.hp > 0) {
    if (!attack_target && other.height <= attack_height) attack_target = other;
    // A monster busy with a machine isn't drawn away by a fighter that it touches.
    if (attack_target && attack_target->role == other.role) {
      mode = Attacking;
      strike(*attack_target);
    }
  }
  // This asks `is_biter`, not `can_bite`, so a biter that is unable can be charmed too.
  if (other.has(Trait::CharmsByTouch) && is_biter()) meet_charmer(static_cast<Enemy&>(other));
}

void Enemy::strike(Combatant& target) {
  const double blow = damage * random_range(0.85, 1);
  // Settled once for the whole blow, without carrying any over: armour with 0.2 left takes a blow
  // of 1 down to -0.8 and the body loses nothing here.
  const bool armoured = target.wears_armour();
  // The sound and the flash wait for the timer to stand at 0. A blow that finds it off, at -1,
  // sets it to 10, so steady biting isn't heard in every frame.
  if (target.hurt_sound_timer == 0) {
    hurt_sound_play(armoured ? target.armour_material : target.material, DamageType::Plain);
    (armoured ? target.armour_hurt_flash : target.hurt_flash) = 1;
  }
  if (target.hurt_sound_timer == -1) target.hurt_sound_timer = 10;
  target.death_reason = DeathReason::Ordinary;
  (armoured ? target.armour_health : target.hp) -= blow;
  bitten(target, blow);
}

// Being run over only empties the health; the death itself is left to others. With a cart of total
// height 30, a monster whose own is 94 or more is spared.
void Enemy::touch_cart(const Cart& cart) {
  constexpr double reach = 64;
  const LevelMain* level = level_main();
  if (pausing || cart.row != row || immortal || (level && level->death) || on_players_side() ||
      total_height >= cart.total_height + reach)
    return;
  hp = 0;
  death_reason = DeathReason::Ordinary;
}

void Combatant::meet_charmer(Enemy& charmer) {
  if (charmer.unable) {
    attack_target = charmer;
    return;
  }
  if (charmer.has(Trait::SpentByCharm)) {
    charmer.die(DeathReason::AtOnce);
    charmer.remove();
  }
  charm_rays(x, middle(), depth - 1);
  sound_play(sndFloop, {.priority = 10});
  charm_for_good(charmer.party);
}

// A golden apple is eaten whole. It charms whoever eats it; one with a star shard in it makes a giant of a humanoid.
static void eat(Machine& apple, Enemy& eater) {
  // Side and star power are read before the apple is removed.
  const int side = apple.party;
  const bool giant = apple.star_power && eater.shape == MonsterType::Humanoid;
  apple.die(DeathReason::AtOnce);
  apple.remove();
  charm_rays(eater.x, eater.middle(), eater.depth - 1);
  sound_play(giant ? sndOdd : sndFloop, {.priority = 10});
  if (!giant) {
    eater.charm_for_good(side);
    return;
  }
  eater.die(DeathReason::AtOnce);
  // The eater is already dead here, so if no giant can be made, none takes its place.
  if (Enemy* grown = enemy_create(eater.x, eater.z, MonsterId::MutantZombie)) {
    grown->position_init(eater.z, eater.height);
    grown->charm_for_good(side);
    grown->charmed = !eater.charmed;
  }
}

// Answers whether to bite, but may also act: a golden apple is eaten on the spot, and the answer
// is then no, as nothing is left to bite. A carrier isn't bitten while it has a passenger.
bool Machine::tempts(Enemy& monster) {
  if (has(Trait::WalkedOver) || passenger || (has(Trait::BittenWhenUnable) && !unable)) return false;
  const bool eaten = has(Trait::Eaten) && !unable && !monster.hero && !monster.on_fire && !monster.monk &&
                     !monster.has(Trait::RefusesApples);
  if (eaten) eat(*this, monster);
  return !eaten;
}
