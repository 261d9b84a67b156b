/*
 * Puts racks, fire and ice into a small battlefield, runs it for a fixed number of frames and
 * checks who was armed, burnt or sped up. Racks supplies a raised rack and a count by monster
 * type; both rack tests walk a table of cases and clear the field before each one, so that nobody
 * from the last case is counted.
 */
#include <gtest/gtest.h>

#include "battlefield.h"
#include "hazards/kinds.h"
#include "hazards/weapon_rack.h"

using enum MonsterId;
using enum WeaponRack::Equipment;

class Racks : public Battlefield {
 protected:
  // Places the rack in row 1 and lets it rise before a monster comes, so a case's three frames are
  // spent on the taking alone.
  static WeaponRack& rack(WeaponRack::Equipment holds) {
    auto& rack = world().create<WeaponRack>(kind::WeaponRack, 616, row_ground(1));
    rack.holds = holds;
    run(12);  // it is up
    return rack;
  }
  static int count(MonsterId type) {
    int found = 0;
    // The kind covers monsters of many types, so the type is compared as well; the comparison adds
    // 1 or 0.
    world().each<Enemy>(kind::Enemy, [&](const Enemy& monster) { found += monster.type == type; });
    return found;
  }
};

TEST_F(Racks, ArmWhoeverMayTakeTheirWeapon) {
  struct Case {
    WeaponRack::Equipment weapon;
    MonsterId taker, armed;
    int company = 0;  // who enters besides
  };
  const Case cases[] = {
      {Flag, MonkZombie, FlagMonkZombie},
      {Flag, SkeletonServant, FlagSkeletonServant, 2},
      {Flag, Skeleton, FlagSkeletonServant, 2},
      {Flag, Ghost, FlagGhost, 2},
      {Flag, WitherSkeleton, FlagWitherSkeleton, 3},
      {Flag, WitherBerserker, FlagWitherBerserker, 3},
      {Barrier, Zombie, ShieldZombie},
      {Barrier, RedZombie, ShieldRedZombie},
      {Barrier, WitherBerserker, ShieldWitherBerserker},
      {RallyFlag, MonkZombie, RallyMonkZombie},
      {RallyFlag, Ghost, RallyGhost, 2},
      {RallyFlag, SkeletonServant, RallySkeletonServant, 2},
      {RallyFlag, Skeleton, RallySkeletonServant, 2},
      {RallyFlag, WitherSkeleton, RallyWitherSkeleton, 3},
      {RallyFlag, WitherBerserker, RallyWitherSkeleton, 3},
      {Torch, MonkZombie, TorchWonkZombie},
      {BroadSword, MonkZombie, BroadSwordZombie},
      {FlintAndSteel, MonkZombie, FireWonkZombie},
      {SmallTorch, MonkZombie, TorchZombie},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(testing::Message() << one.weapon << " for " << static_cast<int>(one.taker));
    clear_field();
    rack(one.weapon);
    monster(620, 1, one.taker);
    run(3);
    EXPECT_EQ(count(one.armed), 1);
    // A Skeleton or Ghost brings company of its own type, so two of that type remain after the
    // taker has changed. For the others none remains: a SkeletonServant also brings two, but they
    // are of another type.
    EXPECT_EQ(count(one.taker), one.taker == Skeleton || one.taker == Ghost ? one.company : 0);
    EXPECT_EQ(world().count(kind::Enemy), 1 + one.company);
    EXPECT_FALSE(world().exists(kind::WeaponRack));
  }
}

TEST_F(Racks, AreLeftAloneByWhoseHandsAreFullOrWhoIsOutOfReach) {
  struct Case {
    const char* who;
    WeaponRack::Equipment weapon;
    MonsterId type;
    // Does nothing unless a case gives its own, so the call below needs no check.
    void (*prepare)(Enemy&) = [](Enemy&) {};
  };
  const Case cases[] = {
      {"bears a flag", Flag, FlagGhost},
      {"wears a helmet", Barrier, HelmetZombie},
      {"is charmed", Flag, Ghost, [](Enemy& monster) { monster.charm_for_good(0); }},
      {"is in the air", Barrier, Zombie, [](Enemy& monster) { monster.position_init(monster.z, 400); }},
      {"walks in another row", Barrier, Zombie, [](Enemy& monster) { monster.position_init(row_ground(2), 0); }},
      {"has no use for it", Torch, Zombie},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.who);
    clear_field();
    rack(one.weapon);
    Enemy& passer = monster(620, 1, one.type);
    one.prepare(passer);
    run(3);
    EXPECT_TRUE(world().exists(kind::WeaponRack));
    // Nobody was armed, so no company has entered either.
    EXPECT_EQ(world().count(kind::Enemy), 1);
  }
}

TEST_F(Battlefield, FireBurnsMachinesMostOnceItIsFullyAblaze) {
  Machine& wall = machine(*kind_find("Obsidian"), 3);
  Enemy &zombie = sturdy(monster(wall.x - 70)), &next_row = sturdy(monster(wall.x - 70, 2));
  // Both stand still, so they stay at the same distance from the fire throughout.
  zombie.basic_xspeed = next_row.basic_xspeed = 0;
  world().create(kind::BurningCell, wall.x - 35, row_ground(1) - 32);
  run(26);
  const double whole = wall.hp;
  EXPECT_EQ(whole, wall.max_hp);
  run(200);
  constexpr int burning = 153;
  // Of the 200 frames 153 burn: the wall loses 12.5 * 153 = 1912.5, the zombie a fifth of that,
  // 382.5. The zombie's loss is counted from the very start, so the first 26 frames cost it
  // nothing either.
  EXPECT_EQ(whole - wall.hp, 12.5 * burning);
  EXPECT_EQ(enough - zombie.hp, 2.5 * burning);
  EXPECT_EQ(next_row.hp, enough);
}

TEST_F(Battlefield, MonstersSlideOnIce) {
  Enemy& on_ice = monster(600);
  Enemy& on_grass = monster(600, 2);
  world().create(kind::Ice, 590, row_ground(1) - 32);
  run(2);
  // Monsters walk to the left, so the one on ice is ahead when its x is smaller. The lead of the
  // first two frames is taken off below, which leaves 20 * 0.69 = 13.8 for twenty frames of
  // sliding.
  const double lead = on_grass.x - on_ice.x;
  run(20);
  EXPECT_NEAR(on_grass.x - on_ice.x - lead, 20 * 0.69, 1e-6);
  run(800);
  EXPECT_FALSE(world().exists(kind::Ice));
}
