/*
 * Stages small fights on the Battlefield fixture and, at the end, moves a Puppet by itself. A
 * fight test places its fighters, sets their fields by hand, strikes them or lets run() pass some
 * frames, and compares what is left. Losses are often counted as `enough` minus hp, on victims
 * made sturdy so that they outlive the blow. Machines fight on side 0 and monsters on side 1
 * unless a test says otherwise. Loops that reuse a spot remove their fighters, so that one case
 * does not disturb the next.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "battlefield.h"
#include "combat/puppet.h"
#include "machinery/kinds.h"
#include "monsters/kinds.h"
#include "projectiles/kinds.h"

// The rules of a fight
namespace {

using Combat = Battlefield;
using enum Combatant::Target;
using enum DeathReason;

TEST_F(Combat, DamageIsWeighedByTypeAndMaterial) {
  using enum Material;
  using enum DamageType;
  struct Case {
    DamageType type;
    Material material;
    double body, thing, machine;  // what 100 points take from each
  };
  constexpr Case cases[] = {
      {Plain, Stone, 100, 100, 100},
      {Fire, Soft, 200, 200, 200},
      {Fire, Stone, 50, 50, 50},
      {Fire, Rack, 200, 200, 200},
      {Blade, Flesh, 200, 200, 200},
      {Blade, Metal, 20, 20, 20},
      {Smash, Stone, 1800, 1800, instant_kill},
      {Smash, Flesh, 100, 100, 100},
      {Electric, Bone, 50, 50, 50},
      {Electric, Stone, 25, 50, 50},
      {Electric, Flesh, 100, 100, 100},
  };
  // The three victims of a case get the same material and lose their special traits, so only the
  // type, the material and the kind of victim can make a difference. Electric on stone is such a
  // case: 25 from a body, 50 from the others.
  for (const Case& it : cases) {
    SCOPED_TRACE("type " + std::to_string(int(it.type)) + " on material " + std::to_string(int(it.material)));
    auto lost = [&](Combatant& victim) {
      // Starting at zero, hp goes negative by just what was taken, so 100 points of Smash on stone
      // leave -1800.
      victim.hp = victim.max_hp = 0;  // exact also where everything is taken
      victim.material = it.material;
      victim.fiery = victim.electric = victim.fire_resistance = false;
      victim.take_damage(100, Ordinary, it.type, Body);
      return -victim.hp;
    };
    EXPECT_EQ(lost(monster(600)), it.body);
    EXPECT_EQ(lost(world().create<Combatant>(kind::StationaryEnemy, 600, 192)), it.thing);
    EXPECT_EQ(lost(machine(kind::Dispenser, 1)), it.machine);
  }
}

TEST_F(Combat, WhatProtectsAndWhatWeakens) {
  Enemy& victim = sturdy(monster(600));
  auto lost = [&](DamageType type = DamageType::Plain) {
    victim.hp = enough;
    victim.take_damage(100, Ordinary, type);
    return enough - victim.hp;
  };
  // The settings pile up from here on, so their order counts. A resistance of 0.3 lets 70 of 100
  // through, and weakness doubles that to 140; both are cleared before the next traits are tried.
  victim.damage_resistance = 0.3;
  EXPECT_NEAR(lost(), 70, 1e-6);
  victim.weakened = 10;
  EXPECT_NEAR(lost(), 140, 1e-6);
  victim.damage_resistance = victim.weakened = 0;
  victim.monk = true;
  EXPECT_EQ(lost(DamageType::Blade), 100);
  victim.fire_resistance = true;
  victim.slowed = victim.iced = 100;
  EXPECT_EQ(lost(DamageType::Fire), 0);
  EXPECT_EQ(victim.slowed + victim.iced, 0);  // thawed all the same
  victim.invincible = true;
  EXPECT_EQ(lost(), 0);
}

TEST_F(Combat, ArmourGoesFirst) {
  Enemy& helmeted = monster(600, 1, MonsterId::HelmetZombie);
  run(1);
  ASSERT_EQ(helmeted.armour_type, 2);
  // The test stops here if the helmet differs, because each later number is reckoned from 1110.
  ASSERT_EQ(helmeted.armour_health, 1110);
  helmeted.take_damage(100);
  EXPECT_EQ(helmeted.armour_health, 1010);
  EXPECT_EQ(helmeted.hp, 200);
  helmeted.take_damage(50, Ordinary, DamageType::Plain, Body);
  EXPECT_EQ(helmeted.armour_health, 1010);
  EXPECT_EQ(helmeted.hp, 150);
  // Electric damage is taken in full by both: the helmet goes from 1010 to 970 and the body from
  // 150 to 110, whereas a plain blow reaches one of them.
  helmeted.take_damage(40, Ordinary, DamageType::Electric);  // metal conducts
  EXPECT_EQ(helmeted.armour_health, 970);
  EXPECT_EQ(helmeted.hp, 110);
  helmeted.take_damage(5000);  // what is too much for the helmet is lost on it
  run(1);
  EXPECT_EQ(helmeted.hp, 110);
  EXPECT_EQ(helmeted.armour_type, 0);
  EXPECT_EQ(world().count(kind::ZombieCap), 1);
}

TEST_F(Combat, StatusesLastAndCombine) {
  struct Case {
    const char* what;
    // Pointers to members let a row name the timers to set. A case with one status names it twice,
    // which sets the same timer to the same value.
    double StatusSet::*first, StatusSet::*second;
    int frames;     // of the status
    double walked;  // in 100 frames, as a share of the usual way
  };
  const Case cases[] = {
      {"nothing", &StatusSet::weakened, &StatusSet::weakened, 0, 1},
      {"slowed", &StatusSet::slowed, &StatusSet::slowed, 100, 0.5},
      {"slowed for half of the time", &StatusSet::slowed, &StatusSet::slowed, 50, 0.75},
      {"frozen", &StatusSet::iced, &StatusSet::slowed, 100, 0},
      {"halted and slowed", &StatusSet::shocked, &StatusSet::slowed, 100, 1 / 12.0},
      {"raging", &StatusSet::enraged, &StatusSet::enraged, 100, 2},
      {"raging and slowed", &StatusSet::enraged, &StatusSet::slowed, 100, 1},
      {"stunned", &StatusSet::stunned, &StatusSet::enraged, 100, 0},
      {"under gravel", &StatusSet::under_gravel, &StatusSet::under_gravel, 100, 0},
  };
  for (const Case& it : cases) {
    SCOPED_TRACE(it.what);
    Enemy& walker = monster(900);
    walker.*it.first = walker.*it.second = it.frames;
    run(100);
    constexpr double usual = 100 * 2 / 3.0;
    // Walkers go left, so the way is 900 minus x. The usual way is about 66.7, and the tolerance
    // of 0.03 allows 2 either side.
    EXPECT_NEAR((900 - walker.x) / usual, it.walked, 0.03);
    walker.remove();
  }
}

TEST_F(Combat, PoisonTakesSixBites) {
  Enemy& victim = sturdy(monster(900));
  victim.poisoned = 180;
  // Runs well past the 180 frames of poison, so a seventh bite would show; six bites of 25 make
  // 150.
  run(300);
  EXPECT_EQ(enough - victim.hp, 6 * 25);
}

TEST_F(Combat, WhoIsInsideABlast) {
  struct Case {
    const char* what;
    double radius;
    int row;
    double dx, height;
    bool hurt;
  };
  constexpr Case cases[] = {
      {"beside it", 100, 3, 90, 0, true},
      {"out of reach", 100, 3, 180, 0, false},
      {"a row further", 100, 4, 0, 0, true},
      {"two rows further", 100, 5, 0, 0, false},
      {"small blast, next row", 30, 4, 0, 0, false},
      {"flying over it", 100, 3, 0, 150, false},
      {"flying low", 100, 3, 0, 60, true},
  };
  const double ground = row_ground(3);
  for (const Case& it : cases) {
    SCOPED_TRACE(it.what);
    Enemy& victim = sturdy(monster(700 + it.dx, it.row));
    Enemy& friendly = sturdy(monster(700, 3, MonsterId::Zombie, 0));
    // Both stand there for a frame before the blast: without weight the victim keeps the height
    // under test, and without melee the two opponents leave each other alone.
    for (Enemy* fighter : {&victim, &friendly}) fighter->weightless = fighter->non_melee = true;
    victim.height = it.height;
    run(1);
    // The centre lies 8 above the ground of row 3 at x 700, so `row`, `dx` and `height` in the
    // cases are distances from there, with row 3 as zero.
    explode({700, ground - 8, ground, 0, it.radius}, 500);
    EXPECT_EQ(victim.hp < enough, it.hurt);
    EXPECT_EQ(friendly.hp, enough);
    explode_withering({700, ground - 8, ground, 0, it.radius}, 30, DamageType::Plain, Ordinary, 300);
    EXPECT_EQ(victim.withered > 0, it.hurt);
    EXPECT_EQ(friendly.withered, 300);  // it withers its own side as well
    victim.remove();
    friendly.remove();
  }
}

TEST_F(Combat, FallsHurtFromAHeight) {
  struct Case {
    double height, resistance;
    bool hurt;
  };
  for (const Case& it : {Case{60, 0, false}, Case{400, 0, true}, Case{400, 8848, false}}) {
    SCOPED_TRACE(it.height);
    Enemy& victim = sturdy(monster(900));
    victim.height = it.height;
    victim.fall_resistance = it.resistance;
    run(60);
    // Having landed is checked first, as hp says nothing about a fall that is still going on.
    EXPECT_EQ(victim.height, 0);
    EXPECT_EQ(victim.hp < enough, it.hurt);
  }
}

TEST_F(Combat, AShotHitsOnceUnlessItPierces) {
  Enemy& victim = sturdy(monster(700));
  // Standing still, the victim stays within reach of the arrow, so the count of hits depends on
  // the arrow alone.
  victim.basic_xspeed = 0;
  run(1);
  auto lost = [&](auto prepare) {
    victim.hp = enough;
    const Ref<Bullet> arrow = shoot(kind::Arrow, 690, 30);
    // The arrow is changed before its first frame, so no hit can come before the new setting.
    prepare(*arrow);
    run(5);
    const double lost = enough - victim.hp;
    // An arrow that was spent on its victim has already emptied the Ref; one that pierced or
    // missed must go, or it could strike during the next case.
    if (arrow) arrow->remove();
    return lost;
  };
  EXPECT_EQ(lost([](Bullet&) {}), 30);
  EXPECT_EQ(lost([](Bullet& arrow) { arrow.infinite_pierce = true; }), 30);
  // One hit in each of the five frames, 150 in all, while mere piercing still counts a victim
  // once.
  EXPECT_EQ(lost([](Bullet& arrow) { arrow.keeps_striking = true; }), 5 * 30);
  EXPECT_EQ(lost([](Bullet& arrow) { arrow.party = 1; }), 0);
  EXPECT_EQ(lost([&](Bullet& arrow) { arrow.owner = victim; }), 0);
  EXPECT_EQ(lost([](Bullet& arrow) { arrow.position_init(row_ground(1), 150); }), 0);  // over its head
  EXPECT_EQ(lost([](Bullet& arrow) { arrow.position_init(row_ground(2), 100); }), 0);  // before it, in the next row
}

TEST_F(Combat, KnivesBounceOffHardBodies) {
  for (const Material hard : {Material::Stone, Material::Crystal, Material::Diamond, Material::Reflective}) {
    Machine& wall = machine(kind::Dispenser, 5);
    wall.material = hard;
    const Ref<Bullet> knife = shoot(kind::Knife, wall.x, 30, 1);
    // One frame is enough to strike the wall yet leaves the knife in flight, so it can still be
    // asked whether it rebounded.
    run(1);
    EXPECT_TRUE(knife->rebounded);
    run(30);
    EXPECT_EQ(wall.hp, 300);
    EXPECT_FALSE(knife);
    wall.remove();
  }
}

TEST_F(Combat, DartsStickAndWeaken) {
  Enemy& victim = sturdy(monster(800));
  run(1);
  // Read after the first frame and before the dart, as the measure for both the halved damage and
  // its return.
  const double usual = victim.damage;
  shoot(kind::Dart, 795, 20);
  run(3);
  EXPECT_EQ(enough - victim.hp, 20);
  EXPECT_NEAR(victim.damage, usual / 2, 1e-9);
  run(170);
  EXPECT_NEAR(victim.damage, usual, 1e-9);
  EXPECT_FALSE(world().exists(kind::Dart));
}

TEST_F(Combat, CharmLastsAsLongAsItsMaster) {
  struct Case {
    const char* what;
    bool machine, loyal;
    int charmed_side, side_afterwards;
  };
  for (const Case& it : {Case{"a machine returns", true, false, 1, 0}, Case{"a monster stays", false, false, 0, 0},
                         Case{"who is loyal never goes", false, true, 1, 1}}) {
    SCOPED_TRACE(it.what);
    Enemy& master = sturdy(monster(950, 5, MonsterId::Zombie, it.machine ? 1 : 0));
    // The two branches have different types, so one is cast to Combatant&, and the other then
    // converts to the same base.
    Combatant& victim = it.machine ? static_cast<Combatant&>(machine(kind::Dispenser, 3)) : sturdy(monster(600, 2));
    victim.loyal = it.loyal;
    victim.charm(master.party, &master);
    run(2);
    EXPECT_EQ(victim.party, it.charmed_side);
    EXPECT_EQ(victim.charmed, !it.loyal);
    // The charm ends with its master: the machine goes back to side 0, but the monster keeps side
    // 0 to which it was won, although it no longer counts as charmed.
    master.hp = 0;
    run(2);
    EXPECT_EQ(victim.party, it.side_afterwards);
    EXPECT_FALSE(victim.charmed);
    victim.remove();
    master.remove();
  }
}

TEST_F(Combat, EveryWayToDie) {
  struct Case {
    const char* what;
    void (*kill)(Enemy&);
    int frames;  // until nothing is left
  };
  const Case cases[] = {
      {"a blow leaves a body", [](Enemy& it) { it.take_damage(enough); }, 31},
      {"swallowed at once", [](Enemy& it) { it.die(AtOnce); }, 1},
      {"out of the field", [](Enemy& it) { it.party = 0, it.x = 1100; }, 1},
      {"blown away", [](Enemy& it) { it.flying = it.blown_away = true, it.x = 1070; }, 1},
      {"turned to gold", [](Enemy& it) { it.golden_timer = 5; }, 4},
  };
  for (const Case& it : cases) {
    SCOPED_TRACE(it.what);
    Ref<Enemy> victim = monster(700);
    run(1);
    it.kill(*victim);
    // Stops one frame short to show that the victim is still there, then goes one further. With
    // `frames` at 1 this runs none at all.
    run(it.frames - 1);
    EXPECT_TRUE(victim);
    run(1);
    EXPECT_FALSE(victim);
  }
  // Held in a vortex it waits for its end.
  const Ref<Enemy> held = monster(700);
  held->take_damage(enough, Held);
  // Twice as long as an ordinary body lasts, so only the reason Held can have kept it; once that
  // is Ordinary, the usual 31 frames are enough.
  run(60);
  ASSERT_TRUE(held);
  held->death_reason = Ordinary;
  run(31);
  EXPECT_FALSE(held);
}

TEST_F(Combat, MonstersBiteWhatTheyMeet) {
  Machine& wall = sturdy(machine(kind::Dispenser, 5));
  Enemy& biter = monster(wall.x + 30);
  run(1);
  EXPECT_EQ(biter.mode, Enemy::Attacking);
  const double before = wall.hp;
  run(30);
  EXPECT_NEAR(before - wall.hp, 100, 1e-6);  // a hundred a second
  wall.die(Ordinary);
  run(3);
  EXPECT_EQ(biter.mode, Enemy::Walking);
}

TEST_F(Combat, DispensersReloadWhetherOrNotTheyFire) {
  machine(kind::Dispenser, 1);
  Enemy& target = sturdy(monster(1000));
  std::vector<int> shots;
  Ref<Bullet> last;
  for (int frame = 1; frame <= 100; ++frame) {
    run(1);
    // Set after the frame has run, so the target is hidden from frame 51 to 80. It is back in
    // sight at 81, yet the next shot falls at 98, when the reload is due, and not at once.
    if (frame == 50) target.invisible = true;
    if (frame == 80) target.invisible = false;
    world().each<Bullet>(kind::Bullet, [&](Bullet& shot) {
      // A shot stays in the world for many frames; only one with a higher number than the last is
      // new and has its frame noted.
      if (shot.id().number <= last.id().number) return;
      last = shot;
      shots.push_back(frame);
    });
  }
  EXPECT_EQ(shots, (std::vector{42, 98}));
}

TEST_F(Combat, MachinesStopAndWake) {
  // The local name hides the fixture's machine(), hence `this->`.
  Machine& machine = this->machine(kind::Dispenser, 1);
  sturdy(monster(1000));
  struct Case {
    double Machine::* countdown;
    bool Machine::* flag;
  };
  for (const Case& it :
       {Case{&Machine::watered_timer, &Machine::watered}, Case{&Machine::sleeping_timer, &Machine::sleeping},
        Case{&Machine::frozen_timer, &Machine::frozen}}) {
    machine.*it.countdown = 20;
    run(2);
    EXPECT_TRUE(machine.*it.flag && machine.unable);
    const double reload = machine.alarm[0];
    run(10);
    // The reload must stand still while the machine is unable. After 24 frames in all the
    // countdown of 20 has run out, which leaves the machine ready for the next case.
    EXPECT_EQ(machine.alarm[0], reload);
    run(12);
    EXPECT_FALSE(machine.*it.flag || machine.unable);
  }
}

// Between two keyframes a value eases from where the one before left it, whatever the speed.
TEST(Puppets, NeverJump) {
  enum { Stand, Nod };
  // Indexed by the enum above: Stand has no keyframes, Nod lifts the head to 20 by frame 10 and
  // lowers it to 0 from 11 to 20.
  const Puppet::Action actions[] = {
      {}, {{{0, 10, Easing::Linear, {{Joint::head, 20}}}, {11, 20, Easing::Linear, {{Joint::head, 0}}}}}};
  for (const double speed : {1.0, 0.9, 0.35}) {
    SCOPED_TRACE(speed);
    Puppet puppet;
    puppet[Joint::head] = -10;
    puppet.play(Nod);
    double last = -10, highest = -10;
    int passed = 0;
    while (puppet.frame <= 20) {
      puppet.run(actions, speed);
      // The steepest stretch goes from -10 to 20 in 10 frames, which is 3 a frame; going down is
      // slower. A larger step would be a jump.
      EXPECT_LE(std::abs(puppet[Joint::head] - last), 3 * speed + 1e-9);
      last = puppet[Joint::head];
      highest = std::max(highest, last);
      // Frame 5 has to be reported once, even at speeds whose steps go over it without landing on
      // it.
      passed += puppet.passes(Nod, 5);
    }
    EXPECT_EQ(passed, 1);
    // Steps may miss the peak itself, so one step's worth of change is allowed.
    EXPECT_NEAR(highest, 20, 3 * speed);
    EXPECT_NEAR(last, 0, 3 * speed);
    const double frame = puppet.frame;
    puppet.run(actions, 0);  // who can't act holds his pose
    EXPECT_EQ(puppet.frame, frame);
    EXPECT_EQ(puppet[Joint::head], last);
  }
}

}  // namespace
