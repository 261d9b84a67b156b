#include "factories.h"

#include "assets.h"
#include "core/progress.h"
#include "field.h"
#include "games.h"
#include "hooks.h"
#include "level/camera.h"
#include "level/enemy_controller.h"
#include "level/level_main.h"
#include "level/named_kind.h"
#include "monster_table.h"
#include "runtime/random.h"
#include "runtime/world.h"

double row_ground(int row) {
  const LevelMain* level = level_main();
  if (!level) return 80 * row + 112;
  const RoomId room = world().room();
  const double stage = level->stage;
  if (stage == 3 || stage == 4 || stage == 4.5 || stage == 11 || stage == 13 || room == roomVododiror ||
      room == roomPirateSea || room == roomPirateSeaNight)
    return 80 * row + 152;
  return level->row_count == 6 || stage == 10 ? 80 * row + 72 : 80 * row + 112;
}

// A type whose kind the game doesn't have yet walks as a plain zombie, so that every level can be played to its end.
Enemy* enemy_create(double x, double z, MonsterId type, int side) {
  if (!monster_type(type)) return nullptr;
  const Kind* kind = enemy_get_object(type);
  if (!kind) kind = NamedKind("Zombie").find();
  if (!kind) return nullptr;
  auto& monster = world().create<Enemy>(*kind, x, z, 0);
  monster.mode = 1;
  monster.type = type;
  monster.party = monster.original_party = side;
  hook::almanac_unlock(type);
  return &monster;
}

// --- Machines

namespace {

void each_near(const Weapon& machine, void (*change)(Weapon&)) {
  world().each<Weapon>(kind::Weapon, [&](Weapon& other) {
    if (other.row == machine.row && std::abs(other.x - machine.x) <= 32) change(other);
  });
}

void rest_on_lily_pad(Weapon& machine, Cell* cell) {
  auto* pad = cell ? static_cast<Weapon*>(cell->lilypad.get()) : nullptr;
  if (!pad || pad == &machine) return;
  pad->passenger = machine;
  machine.carrier = *pad;
}

// What some machines do to the cell on which they are placed, and to their neighbours.
struct Placing {
  const char* machine;
  void (*rule)(Weapon& machine, Cell* cell);  // the cell may be missing
};
const Placing placing_table[] = {
    {"LilyPad", [](Weapon&, Cell*) {}},
    {"DreamSilk", [](Weapon& silk, Cell*) {
       each_near(silk, [](Weapon& other) {
         other.sleeping = true;
         other.sleepingCD = 700;
       });
     }},
    {"GlowPowder", [](Weapon& powder, Cell*) {
       each_near(powder, [](Weapon& other) { other.nightUse = other.charmed = false; });
     }},
    {"Anvil", [](Weapon& anvil, Cell* cell) {
       anvil.height = 3600;
       if (cell) cell->fence = anvil;
     }},
    {"StoneFence", [](Weapon& fence, Cell* cell) {
       if (cell) cell->fence = fence;
     }},
    {"Devourer", [](Weapon& devourer, Cell*) { devourer.height = 48; }},
    {"VortexHopper", [](Weapon& hopper, Cell* cell) {
       if (cell && cell->type == 1) hopper.height = -24;
       rest_on_lily_pad(hopper, cell);
     }},
};

}  // namespace

Weapon* weapon_create(double x, double z, const Kind& kind) {
  const int row = get_row(z);
  Cell* cell = cell_at(x, row);
  auto& machine = world().create<Weapon>(kind, x, z - 32 - get_eheight(x, z), 0);
  machine.position_init(z, 0);
  machine.shadow.x = x, machine.shadow.y = machine.ground;
  machine.row = row;
  machine.roomPlace = cell;
  const auto* placing = std::find_if(std::begin(placing_table), std::end(placing_table), [&](const Placing& row) {
    return machine.kind().name == std::string_view(row.machine);
  });
  if (placing != std::end(placing_table)) placing->rule(machine, cell);
  else rest_on_lily_pad(machine, cell);
  return &machine;
}

Enemy* monster_card_create(double x, double z, MonsterId type) {
  Enemy* monster = enemy_create(x, z, type);
  const LevelMain* level = level_main();
  if (!monster || !level) return monster;
  if (level->minigame == 10) monster->party = monster->original_party = 0;
  const int row = get_row(z);
  if (level->stage == 2 && row != 1 && row != 6 && monster_type(type)->enters.boat == Entering::Always)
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
  if (!struck || struck->texture == Material::Stone || struck->texture == Material::Metal ||
      struck->texture == Material::Reflective)
    return false;
  const Blast splash{bullet.x, bullet.y, bullet.z, bullet.party, 8};
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    if (isblown(other, splash)) other.behurt(damage, DeathReason::Ordinary, type);
  });
  return true;
}

// --- What falls to the ground

FieldObject* item_create(double x, double z, double height, KindName item) {
  height = std::max(height, 0.0);
  auto* thrown = static_cast<FieldObject*>(NamedKind(item).create(x, z - height - 1, -720));
  if (!thrown) return nullptr;
  thrown->position_init(z, height);
  // So that it comes down in view
  constexpr double speed = 5;
  const double widest = speed / std::numbers::sqrt2;
  const double in_view = x - (camera() ? camera()->x - 400 : 0);
  const double xspeed = in_view >= 700 ? -widest : in_view <= 100 ? widest : random_range(-widest, widest);
  thrown->position_set_speed(xspeed, std::sqrt(speed * speed - xspeed * xspeed), 0);
  thrown->position_update(-32);
  return thrown;
}

void star_shard_create(double x, double y) { NamedKind("StarShard").create(x, y, -720); }

void reward_item_create(double x, double z, double height, bool certain) {
  struct Reward {
    int below;           // of a thousand
    KindName item;
    bool energy = false;  // only where energy is counted
  };
  static const Reward rewards[] = {
      {100, "GoldIngot"}, {180, "Emerald"},    {181, "Diamond"},           {220, "Ruby"},
      {221, {}},          {241, "GoldNugget"}, {281, "CopperIngot", true}, {301, "IronIngot", true}};
  const int drawn = static_cast<int>(random_whole(0, certain ? 300 : 999));
  const bool hidden_present = random_whole(0, 65535) == 0;
  if (player_sends_monsters()) {
    if (drawn == 240) item_create(x, z, height, "GoldNugget");
    return;
  }
  const auto* reward = std::ranges::find_if(rewards, [&](const Reward& row) { return drawn < row.below; });
  if (reward != std::end(rewards) && reward->item && (!reward->energy || NamedKind("Energy").exists()))
    item_create(x, z, height, reward->item);
  if (hidden_present && global::MinigameFound != 1 && get_next_level(2) >= 1) item_create(x, z, height, "Present");
}

// Once, and only from those who die or change sides as enemies.
void enemy_drop_item(Enemy& monster) {
  if (monster.dropped || monster.on_players_side()) return;
  monster.dropped = true;
  if (EnemyController* waves = enemy_controller()) waves->dropx = monster.x, waves->dropz = monster.z;
  const double height = std::max(1.0, monster.height);
  if (monster.BEAN) star_shard_create(monster.x, monster.y);
  for (int i = 0; monster.REDSTONE && i < 3; ++i) item_create(monster.x, monster.z, height, "Redstone");
  monster.BEAN = monster.REDSTONE = false;
  if (global::level <= 0_lv || monster.NOMONEY) return;
  reward_item_create(monster.x, monster.z, height, monster.MUSTMONEY);
  monster.MUSTMONEY = false;
  monster.NOMONEY = true;
}
