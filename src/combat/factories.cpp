/*
 * Creates monsters, machines and projectiles and gives them what their kind can't know: type,
 * side, row and place. World creation comes first and the fields are filled in afterwards, so a
 * create method can't yet see them. Cards for monsters go through enemy_create and then adjust the
 * result to the level.
 */
#include "factories.h"

#include "field.h"
#include "hooks.h"
#include "level/level_main.h"
#include "monster_table.h"
#include "runtime/world.h"

// Row 1 lies at 192 when the rows aren't shifted.
double row_ground(int row) { return 80 * row + 112 + rows_shifted(); }

Enemy* enemy_create(double x, double z, MonsterId type, int side) {
  const Kind* kind = enemy_get_object(type);
  if (!kind) return nullptr;
  auto& monster = world().create<Enemy>(*kind, x, z, 0);
  // Enemy::create leaves it on show; without this it would never set out.
  monster.mode = Enemy::Walking;
  monster.type = type;
  monster.party = monster.original_party = side;
  hook::almanac_unlock(type);
  return &monster;
}

// --- Machines

Machine& machine_create(double x, double z, const Kind& kind) {
  const int row = get_row(z);
  Cell* cell = cell_at(x, row);
  auto& machine = world().create<Machine>(kind, x, z - 32 - get_ground_height(x, z), 0);
  machine.position_init(z, 0);
  machine.shadow.x = x, machine.shadow.y = machine.ground;
  machine.row = row;
  machine.own_cell = cell;
  machine.placed(cell);
  return machine;
}

Enemy* monster_card_create(double x, double z, MonsterId type) {
  Enemy* monster = enemy_create(x, z, type);
  const LevelMain* level = level_main();
  if (!monster || !level) return monster;
  // Both are set because a monster whose party differs from its original one counts as having
  // changed sides, and suffer then takes its hero status.
  if (level->minigame == minigame::monsters_side) monster->party = monster->original_party = global::OwnParty;
  const int row = get_row(z);
  if (level->stage == stage::dream && row != 1 && row != 6 && monster_type(type)->enters.boat == Entering::Always)
    monster->boat = true;
  return monster;
}

// --- Projectiles

Bullet& bullet_create(double x, double z, double height, const Kind& kind, double damage, double xspeed, double yspeed,
                      double zspeed, int side) {
  auto& bullet = world().create<Bullet>(kind, x, z - height, 0);
  bullet.position_init(z, height);
  bullet.row = get_row(z);
  bullet.row_changing_z = z;
  bullet.damage = damage;
  bullet.xspeed = xspeed, bullet.yspeed = yspeed, bullet.zspeed = zspeed;
  bullet.party = side;
  return bullet;
}

bool damage_sputter(Bullet& bullet, const Combatant* struck, double damage, DamageType type) {
  // False means that nobody was hurt, not even the struck one, so the caller has to deal the
  // damage itself.
  if (!struck || struck->material == Material::Stone || struck->material == Material::Metal ||
      struck->material == Material::Reflective)
    return false;
  const Blast splash{bullet.x, bullet.y, bullet.z, bullet.party, 8};
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    // The struck one is hurt even if it lies outside the small splash or on the bullet's own side,
    // and only once.
    if (&other == struck || in_blast(other, splash)) other.take_damage(damage, DeathReason::Ordinary, type);
  });
  return true;
}
