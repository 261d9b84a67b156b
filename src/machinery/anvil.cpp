#include "anvil.h"

#include "assets.h"
#include "combat/enemy.h"
#include "combat/kind_set.h"
#include "kinds.h"
#include "level/field/cell.h"
#include "runtime/sound.h"
#include "runtime/world.h"

static constexpr double fall = 40;  // a frame

void Anvil::placed(Cell* cell) {
  height = 3600;
  if (cell) cell->fence = *this;
}

Anvil& drop_anvil(const Combatant& from, double height) {
  auto& anvil = world().create<Anvil>(kind::Anvil, from.x, from.y - height, from.depth);
  anvil.position_init(from.z, height);
  anvil.party = anvil.original_party = from.party;
  anvil.row = from.row;
  return anvil;
}

void Anvil::step() {
  Machine::step();
  if (stopped || !alive()) return;
  row = get_row(z);
  if (falling) smash();
  if (height > 0) {
    falling = true;
    height -= fall;
  }
  if (falling && height <= 0) {
    height = 0;
    falling = false;
    sound_play(sndAnvil, {.priority = 10});
  }
  position_update(-32);
  image_index = hp >= 1667 ? 0 : hp >= 833 ? 1 : 2;
  shadow.xscale = shadow.yscale = (3600 - height) / 3600;
}

// Machines of its own side too, but those that call it and what carries or surrounds it.
void Anvil::smash() {
  static const KindSet spared("GravityBlock AntiGravityBlock LilyPad StoneFence"), with_lives("MiracleMallet");
  Box body = box();
  if (height <= fall) body.bottom += height;  // down to the ground, where the low ones are
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    const bool machine = other.role == Role::Machine;
    // Who has yet to make his first step has only now burst out of somebody crushed.
    const bool newborn = other.role == Role::Monster && !static_cast<const Enemy&>(other).equipped;
    if (&other == this || newborn || other.row != row || (other.party == party && !machine) || spared.holds(other) ||
        !body.touches(other.box()))
      return;
    for (const Ref<Combatant>& smashed : already_hit)
      if (smashed == other) return;
    already_hit.push_back(other);
    const bool has_lives = with_lives.holds(other);
    other.take_damage(has_lives ? 400 : 1800, DeathReason::Ordinary, DamageType::Smash, Body);
    const bool shatters = other.material == Material::Stone || other.material == Material::Crystal;
    if (!has_lives && (machine || shatters)) other.hp = 0;
  });
}

const MachineKind kind::Anvil{{"Anvil", &kind::Machine, make<::Anvil>, {.sprite = sprAnvil}}, {.hp = 2500}};
