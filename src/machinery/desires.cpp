/*
 * Draws one outcome at random and runs it on the pot. The outcomes are plain functions in three
 * tables: one shared by all pots, one for pots that are machines and one for pots worn by a
 * monster. The entries string together the small helpers above them, several of which take side
 * and size from the pot through builder and reach. The draw reads the lengths of the tables
 * itself, so a new outcome needs only its entry.
 */
#include "desires.h"

#include <span>

#include "anvil.h"
#include "assets.h"
#include "audio/music.h"
#include "audio/tracks.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/sound_sets.h"
#include "dazzle.h"
#include "kinds.h"
#include "level/camera.h"
#include "level/field/water_column.h"
#include "level/kinds.h"
#include "projectiles/desire_bolt.h"
#include "projectiles/flying_tnt.h"
#include "projectiles/gravitation_sphere.h"
#include "projectiles/kinds.h"
#include "row_shooter.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/world.h"
#include "waves/placement.h"
#include "waves/summon.h"

namespace {

using Pot = const Combatant&;

// A zombie wears his pot on his shoulders. The machines in it are the player's all the same, and its blasts are
// smaller.
bool worn(Pot pot) { return pot.role == Role::Monster; }
// For a worn pot pot.party is the side of its wearer, so what is built gets the player's party
// instead; friends and blast keep pot.party.
int builder(Pot pot) { return worn(pot) ? global::OwnParty : pot.party; }
double reach(Pot pot) { return worn(pot) ? 100 : 120; }

void machine(Pot pot, const Kind& kind) {
  // Created straight in the world and not through machine_create, so row and both parties are set
  // by hand.
  auto& made = world().create<Machine>(kind, pot.x, pot.z - 32, -pot.z);
  made.row = pot.row;
  made.party = made.original_party = builder(pot);
}
void anvil(Pot pot) {
  Anvil& falling = drop_anvil(pot, worn(pot) ? 3600 : 1000);
  falling.party = falling.original_party = builder(pot);
}
void gems(Pot pot, KindName gem, int count = 1, double height = 5) {
  for (int i = 0; i < count; ++i) item_create(pot.x, pot.z, height, gem);
}
void star_shards(Pot pot, int count) {
  for (int i = 0; i < count; ++i) star_shard_create(pot.x, pot.y);
}
// enemy_create may give nothing, and then that type is skipped. The others join the row and the
// side of the pot.
void friends(Pot pot, std::initializer_list<MonsterId> types) {
  for (const MonsterId type : types)
    if (Enemy* made = enemy_create(pot.x, pot.z, type, pot.party)) made->row = pot.row;
}
// Unlike friends, this takes neither place nor party from the pot: type and row alone decide.
void enemies(std::initializer_list<MonsterId> types, int row) {
  for (const MonsterId type : types) summon_monster(type, row, 1);
}

void flying_tnt(Pot pot) {
  for (const auto& [xspeed, zspeed] : {std::pair{0, -3}, {3, 0}, {0, 3}, {-3, 0}}) {
    FlyingTNT& block = throw_tnt(pot, xspeed, zspeed);
    block.image_speed = 0.05;
    block.range = reach(pot);
  }
}
void blast(Pot pot, double damage) { explode({pot.x, pot.y, pot.z, pot.party, reach(pot)}, damage); }
void burst(Pot pot) { burst_explosion(pot.x, pot.y, reach(pot)), blast(pot, 1200); }

void freeze(Pot pot, double slow, double frozen) {
  world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
    // Both counts are set outright, whatever the monster had before.
    if (monster.party != pot.party) monster.slowed = slow, monster.iced = frozen;
  });
}
void blind(Pot) {
  if (const Camera* view = camera()) world().create(kind::Blindness, view->x - 500, view->y - 300, -770);
}

Bullet& shoot(Pot pot, const Kind& kind, double damage, double speed) {
  // At a scale of 1 the shot starts 28 to 36 above the height of the pot.
  const double height = (32 + random_whole(-4, 4)) * pot.image_yscale + pot.height;
  // image_xscale carries the direction: at -1 a speed of 10 becomes -10 and the start moves to the
  // other side of the pot.
  Bullet& shot = bullet_create(pot.x + 10 * pot.image_xscale, pot.z, height, kind, damage, speed * pot.image_xscale, 0,
                               0, pot.party);
  shot.owner = &pot;
  shot.row = pot.row;
  shot.can_strike = true;
  shot.image_xscale = pot.image_xscale;
  return shot;
}
void knives(Pot pot) {
  for (int angle = 0; angle <= 360; angle += 72) {
    // Shot with speed 0, because the real speed, split up by the angle, is set just below.
    Bullet& knife = shoot(pot, kind::Knife, 50, 0);
    constexpr double speed = 10;
    knife.position_set_speed(along_x(speed, angle), 0, along_y(speed, angle));
  }
}
void gravitation(Pot pot) {
  gravitate(pot, 100);
  sound_play(sndGravitation, {.priority = 10});
  shout(sndHalt);
  blast(pot, 400);
}
void columns_of_water(Pot) {
  music_play(global::mscVododiror2);
  raise_lava_columns(3);
}
void army_of_hell(Pot) {
  music_play(global::mscKoishi);
  for (int row = 1; row <= 6; ++row) enemies({MonsterId::HellCatapultDriver}, row);
  enemies({MonsterId::HellCatapult}, 2);
  enemies({MonsterId::KoishiSkeleton}, 4);
}

using Desire = void (*)(Pot);
// An entry that stands here twice is twice as likely, as flying_tnt is. All 27 can be drawn by
// both sorts of pot, so each has to work for a worn one too.
const Desire of_all_pots[] = {
    flying_tnt,
    flying_tnt,
    [](Pot pot) { gems(pot, "Emerald", 1, 10), gems(pot, "Ruby"); },
    anvil,
    [](Pot pot) { sound_play(sndThunder, {.priority = 10}), gems(pot, "Diamond"); },
    burst,
    [](Pot) { enemies({MonsterId::ReverseSatellite}, 1); },
    knives,
    [](Pot pot) { star_shards(pot, 1); },
    [](Pot pot) { anvil(pot), machine(pot, kind::TNT); },
    [](Pot pot) { machine(pot, kind::Totenser), gems(pot, "Ruby", 5); },
    [](Pot pot) {
      machine(pot, kind::Silvenser);
      // The ball flies for pot.party, while the machine beside it belongs to the party from
      // builder; for a worn pot the two can differ.
      shoot(pot, kind::FireBall, 400, 10);
      sound_play(sndFire, {.priority = 10});
    },
    [](Pot pot) { friends(pot, {MonsterId::ObsidianZombie}), machine(pot, kind::Obsidian); },
    [](Pot pot) { friends(pot, {MonsterId::EmperorZombie, MonsterId::LifeEmp}); },
    [](Pot pot) {
      shoot(pot, kind::WitherSkull, 400, 10);
      play_one({sndWither1, sndWither2, sndWither3, sndWither4});
    },
    [](Pot pot) { anvil(pot), machine(pot, kind::StoneFence); },
    [](Pot) { enemies({MonsterId::FlagZombie}, 3); },
    gravitation,
    [](Pot pot) { star_shards(pot, 3); },
    [](Pot) { summon_coffin(9, 1.5, 4); },
    [](Pot pot) { machine(pot, kind::HellFire); },
    [](Pot pot) { friends(pot, {MonsterId::RedHost}); },
    [](Pot pot) { friends(pot, {MonsterId::DispenserZombie}), machine(pot, kind::Dispenser); },
    [](Pot pot) { machine(pot, kind::TeslaCoil), friends(pot, {MonsterId::Berserker}); },
    [](Pot pot) { machine(pot, kind::Necrotombstone); },
    [](Pot pot) { gems(pot, "Emerald", 10, 10), gems(pot, "Ruby", 1, 10), gems(pot, "Diamond", 1, 10); },
    [](Pot pot) { friends(pot, {MonsterId::NetherWarrior, MonsterId::NetherArcher}); },
};
// For pots that are not worn. The first entry leaves another pot behind, so one can lead to the
// next.
const Desire of_machines[] = {
    [](Pot pot) { machine(pot, kind::DesirePot); },
    blind,
    [](Pot pot) { throw_cards(pot); },
    [](Pot pot) { dazzle(pot.party, {.stun = 225}); },
    [](Pot pot) { machine(pot, kind::Dispenser), enemies({MonsterId::DispenserZombie}, pot.row); },
    [](Pot pot) { freeze(pot, 325, 150); },
    [](Pot) { enemies({MonsterId::FlagZombie, MonsterId::LifeEmp}, 3); },
    [](Pot pot) { machine(pot, kind::SpikeBlock), enemies({MonsterId::HellChariot}, pot.row); },
    [](Pot pot) { ring_volley({.projectile = &kind::Danmaku, .damage = 20}, 5, pot.height + 32); },
    columns_of_water,
    army_of_hell,
    [](Pot pot) { machine(pot, kind::DiamondSpikes), enemies({MonsterId::HellTroopCarrier}, pot.row); },
};
// Some of these stand in the shared table too, such as burst, which gives it 2 chances in 36 for a
// worn pot. The plain dazzle is listed twice and gets the same.
const Desire of_monsters[] = {
    burst,
    [](Pot) { enemies({MonsterId::ReverseSatellite}, 1); },
    [](Pot pot) { gems(pot, "Emerald", 1, 10), gems(pot, "Ruby"); },
    [](Pot pot) { dazzle(pot.party, {}); },
    [](Pot pot) { dazzle(pot.party, {}); },
    [](Pot pot) { freeze(pot, 195, 90); },
    [](Pot) { enemies({MonsterId::FlagZombie}, 3); },
    [](Pot pot) { machine(pot, kind::SpikeBlock); },
    [](Pot pot) { ring_volley({.projectile = &kind::Danmaku, .damage = 20}, 2, pot.height + 32); },
};

}  // namespace

// Each is as likely as any other.
void grant_desire(const Combatant& pot) {
  // The tables differ in length and so in type. One side is made a span by hand to give both a
  // type in common.
  const std::span<const Desire> own = worn(pot) ? std::span<const Desire>(of_monsters) : of_machines;
  constexpr size_t shared = std::size(of_all_pots);
  // One number runs over both tables laid end to end. A machine has 27 + 12 entries, so it goes
  // from 0 to 38: 26 is the last shared one, 27 is own[0] and 30 is own[3], the dazzle.
  const auto drawn = static_cast<size_t>(random_whole(0, static_cast<int64_t>(shared + own.size()) - 1));
  (drawn < shared ? of_all_pots[drawn] : own[drawn - shared])(pot);
}
