#include "desires.h"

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

void machine(Pot pot, const Kind& kind) {
  auto& made = world().create<Weapon>(kind, pot.x, pot.z - 32, -pot.z);
  made.row = pot.row;
  made.party = made.original_party = pot.party;
}
void anvil(Pot pot) { drop_anvil(pot, 1000); }
void gems(Pot pot, KindName gem, int count = 1, double height = 5) {
  for (int i = 0; i < count; ++i) item_create(pot.x, pot.z, height, gem);
}
void star_shards(Pot pot, int count) {
  for (int i = 0; i < count; ++i) star_shard_create(pot.x, pot.y);
}
void friends(Pot pot, std::initializer_list<MonsterId> types) {
  for (const MonsterId type : types)
    if (Enemy* made = enemy_create(pot.x, pot.z, type, pot.party)) made->row = pot.row;
}
void enemies(std::initializer_list<MonsterId> types, int row) {
  for (const MonsterId type : types) summon_zombie(type, row, 1);
}

void flying_tnt(Pot pot) {
  for (const auto& [xspeed, zspeed] : {std::pair{0, -3}, {3, 0}, {0, 3}, {-3, 0}})
    throw_tnt(pot, xspeed, zspeed).image_speed = 0.05;
}
void blast(Pot pot, double damage) { explode({pot.x, pot.y, pot.z, pot.party, 120}, damage); }

void each_enemy_of(Pot pot, void (*change)(Enemy&)) {
  world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
    if (monster.party != pot.party) change(monster);
  });
}
void blind(Pot) {
  if (const Camera* view = camera()) world().create(kind::Blindness, view->x - 500, view->y - 300, -770);
}

Bullet& shoot(Pot pot, const Kind& kind, double damage, double speed) {
  const double height = (32 + static_cast<double>(random_whole(-4, 4))) * pot.image_yscale + pot.height;
  Bullet& shot = bullet_create(pot.x + 10 * pot.image_xscale, pot.z, height, kind, damage, speed * pot.image_xscale, 0,
                               0, pot.party);
  shot.owner = &pot;
  shot.row = pot.row;
  shot.able = true;
  shot.image_xscale = pot.image_xscale;
  return shot;
}
void knives(Pot pot) {
  for (int angle = 0; angle <= 360; angle += 72) {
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
  for (int i = 0; i < 3; ++i) world().create(kind::WaterColumn2, random_range(240, 1000), random_range(150, 600), -711);
}
void army_of_hell(Pot) {
  music_play(global::mscKoishi);
  for (int row = 1; row <= 6; ++row) enemies({MonsterId::HellCatapultDriver}, row);
  enemies({MonsterId::HellCatapult}, 2);
  enemies({MonsterId::KoishiSkeleton}, 4);
}

// Each is as likely as any other.
void (*const desires[])(Pot) = {
    flying_tnt,
    flying_tnt,
    [](Pot pot) { machine(pot, kind::DesirePot); },
    [](Pot pot) { gems(pot, "Emerald", 1, 10), gems(pot, "Ruby"); },
    blind,
    [](Pot pot) { throw_cards(pot); },
    anvil,
    [](Pot pot) { sound_play(sndThunder, {.priority = 10}), gems(pot, "Diamond"); },
    [](Pot pot) { burst_explosion(pot.x, pot.y, 120, 64), blast(pot, 1200); },
    [](Pot) { enemies({MonsterId::ReverseSatellite}, 1); },
    knives,
    [](Pot pot) { star_shards(pot, 1); },
    [](Pot pot) { dazzle(pot.party, {.stun = 225}); },
    [](Pot pot) { anvil(pot), machine(pot, kind::TNT); },
    [](Pot pot) { machine(pot, kind::Totenser), gems(pot, "Ruby", 5); },
    [](Pot pot) { machine(pot, kind::Dispenser), enemies({MonsterId::DispenserZombie}, pot.row); },
    [](Pot pot) {
      machine(pot, kind::Silvenser);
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
    [](Pot pot) { each_enemy_of(pot, [](Enemy& monster) { monster.Slow = 325, monster.Freeze = 150; }); },
    [](Pot) { enemies({MonsterId::FlagZombie, MonsterId::LifeEmp}, 3); },
    [](Pot) { enemies({MonsterId::FlagZombie}, 3); },
    gravitation,
    [](Pot pot) { star_shards(pot, 3); },
    [](Pot) { summon_coffin(9, 1.5, 4); },
    [](Pot pot) { machine(pot, kind::HellFire); },
    [](Pot pot) { machine(pot, kind::SpikeBlock), enemies({MonsterId::HellChariot}, pot.row); },
    [](Pot pot) { friends(pot, {MonsterId::RedHost}); },
    [](Pot pot) { friends(pot, {MonsterId::DispenserZombie}), machine(pot, kind::Dispenser); },
    [](Pot pot) { machine(pot, kind::TeslaCoil), friends(pot, {MonsterId::Berserker}); },
    [](Pot pot) { machine(pot, kind::Necrotombstone); },
    [](Pot pot) { gems(pot, "Emerald", 10, 10), gems(pot, "Ruby", 1, 10), gems(pot, "Diamond", 1, 10); },
    [](Pot pot) { ring_volley({.projectile = &kind::Danmaku, .damage = 20}, 5, pot.height + 32); },
    [](Pot pot) { friends(pot, {MonsterId::NetherWarrior, MonsterId::NetherArcher}); },
    columns_of_water,
    army_of_hell,
    [](Pot pot) { machine(pot, kind::DiamondSpikes), enemies({MonsterId::HellTroopCarrier}, pot.row); },
};
static_assert(std::size(desires) == 39);

}  // namespace

void grant_desire(const Combatant& pot) {
  desires[random_whole(0, static_cast<int64_t>(std::size(desires)) - 1)](pot);
}
