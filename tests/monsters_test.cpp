/*
 * Lets single monsters loose on a small battlefield and checks their pace, bite, special moves and
 * end. The first two tests run through tables, one of chosen types with their numbers and one of
 * all rows in monster_table; the others follow one kind through its own behaviour. Whatever may
 * vanish during a run is held by a Ref, which turns false when its instance is gone, while plain
 * references are used only as long as the monster is there. Side 1 comes from the right and walks
 * towards smaller x, and side 0 is its enemy.
 */
#include <gtest/gtest.h>

#include "battlefield.h"
#include "combat/kind_set.h"
#include "combat/monster_table.h"
#include "machinery/kinds.h"
#include "monsters/kinds.h"
#include "monsters/pot.h"
#include "projectiles/kinds.h"
#include "runtime/window.h"

// What each monster does on its own. Their common rules are in combat_test.
namespace {

using Monsters = Battlefield;
constexpr MonsterId skeleton = MonsterId::Skeleton, ghost = MonsterId::Ghost, warrior = MonsterId::SkeletonWarrior,
                    shielded = MonsterId::ShieldZombie, hermit = MonsterId::WickedHermitZombie, head = MonsterId::Skull,
                    servant = MonsterId::SkeletonServant, flag_skeleton = MonsterId::FlagSkeletonServant,
                    rally_skeleton = MonsterId::RallySkeletonServant;

// Reads a field by its name, which reaches what a monster's own class keeps and Enemy doesn't
// declare.
double number(const Instance& instance, const char* field) { return read_field(instance, field).number(); }

// Walks, bites the machine in its way, dies and leaves a body for a second.
TEST_F(Monsters, EachWalksBitesAndDies) {
  using enum MonsterId;
  struct Case {
    MonsterId type;
    // The speed is in pixels per frame, measured on free ground.
    double hp, speed;
    // 0 means that nothing is left behind, not even for a frame after the death has been handled.
    int body = 30;  // frames
    bool bites = true;
  };
  constexpr Case cases[] = {
      {Zombie, 200, 2 / 3.0},
      {FlagZombie, 300, 1.453333},
      {Gargoyle, 1200, 2 / 3.0, 0},
      {SpellZombie, 450, 37 / 60.0},
      {Skeleton, 300, 2 / 3.0, 30, false},
      {warrior, 240, 2 / 3.0},
      {servant, 360, 1.547},
      {flag_skeleton, 300, 1.8},
      {ghost, 600, 0.6},
      {head, 260, 0.8},
      {ZomHead, 300, 0.8},
      {RedHead, 2000, 0.38},
      {SmallDispenserHead, 240, 0.8},
      {HostHead, 260, 1.2},
      {Mummy, 300, 2 / 3.0},
      {Werewolf, 1400, 29 / 30.0},
      {Reverser, 400, 0.5},
      {Berserker, 200, 1.1, 0},
      {Spider, 500, 1.6, 30, false},
      {CaveSpider, 200, 4 / 3.0},
      {MotherTerror, 480, 4 / 3.0},
      {ParasiteTerror, 100, 8 / 3.0},
      {HelmetRedZombie, 3200, 23 / 60.0},
      {ShikaisenZombie, 2100, 2 / 3.0},
      {WitherGhost, 650, 8 / 9.0},
      {GhostLeader, 1100, 0.9},
      {KoishiSkeleton, 1000, 0.6},
      {BerserkerHead, 160, 49 / 30.0, 0},
  };
  for (const Case& it : cases) {
    SCOPED_TRACE("type " + std::to_string(static_cast<int>(it.type)));
    clear_field();
    Enemy& walker = monster(900, 1, it.type);
    // The pace is measured from the third frame on, after whatever the monster sets up at its
    // start.
    run(2);
    const double x = walker.x;
    run(1);
    EXPECT_NEAR(x - walker.x, it.speed, 1e-6);
    EXPECT_EQ(walker.max_hp, it.hp);

    Machine& wall = machine(kind::Obsidian, 5);
    // Put right at the wall, so the bite is due within three frames whatever the pace.
    walker.x = wall.x + 20;
    run(3);
    EXPECT_EQ(wall.hp < wall.max_hp, it.bites);
    EXPECT_EQ(walker.mode, it.type == MonsterId::Spider ? Enemy::Walking : Enemy::Attacking);  // spiders climb over it

    walker.die(DeathReason::Ordinary);
    const Ref<Enemy> body = walker;
    // The body must still be there in its last frame and gone in the next. Without a body, one
    // frame is run, after which the monster must already be gone.
    run(it.body ? it.body : 1);
    EXPECT_EQ(bool(body), it.body > 0);
    run(1);
    EXPECT_FALSE(body);
  }
}

// Boxes are data: one that is a little too low lets arrows fly over its monster for good.
TEST_F(Monsters, WhoeverStandsOnTheGroundIsHitAndBites) {
  // Kinds that stand on the ground and still don't bite in the usual way; the last check demands
  // the opposite of them.
  static const KindSet bite_otherwise(
      "SkeletonHorse DarkHorse "  // only when they don't run any more
      "GoldenAppleZombie "        // charms instead
      "Enderman");                // shoves machines away
  // Arrows may miss whoever flies, and spectral ones aren't expected to be hit. It is asked again
  // before each shot, since a monster can take off between two of them.
  const auto stands = [](const Enemy& monster) { return monster.height <= 0 && !monster.spectral; };
  constexpr double x = 700;
  for (const MonsterType& type : monster_table)
    for (const int side : {0, 1}) {
      SCOPED_TRACE("type " + std::to_string(static_cast<int>(type.id)) + ", side " + std::to_string(side));
      scripted_answers().assign(99, "ignore");  // one of them talks to the player
      // Mirrors the whole scene: for side 0 the shot starts to the right of the monster and flies
      // left, for side 1 the other way round.
      const int way = side ? 1 : -1;            // from the house's side to the monster
      clear_field();
      const Ref<Enemy> target = sturdy(monster(x, 1, type.id, side));
      run(20);                // some take off
      if (!target) continue;  // carried by others only
      // Two shots fly at 36 above the ground and the ball rolls at 0, so both a box that begins
      // too high and one that ends too low are found.
      for (const auto& [shot, height] : {std::pair(&kind::Arrow, 36), {&kind::Knife, 36}, {&kind::WoodenBall, 0}}) {
        if (!stands(*target)) break;
        // Armour counts as life, as a shot may be spent on it alone.
        const double life = target->hp + target->armour_health;
        Bullet& bullet =
            bullet_create(target->x - 80 * way, row_ground(1), height, *shot, 30, 10 * way, 0, 0, 1 - side);
        bullet.can_strike = true;
        const Ref<Bullet> flying = bullet;
        // The shot starts 80 away at 10 per frame, so it needs eight frames; sixteen also carry it
        // through a monster that moves a little.
        run(16);
        // A shot that is gone, thrown back or has cost life did strike, and so did one whose
        // target has vanished.
        EXPECT_TRUE(!flying || flying->rebounded || !target || target->hp + target->armour_health < life) << shot->name;
        if (!target) break;
      }

      clear_field();
      Machine& machine = sturdy(machine_create(x, row_ground(1), kind::Dispenser));
      // The machine is handed to the side that the monster fights, otherwise those of side 0 would
      // find nothing to bite.
      machine.party = machine.original_party = 1 - side;
      const Ref<Enemy> biter = monster(x + 40 * way, 1, type.id, side);
      bool bites = false;
      // One frame of attacking is enough, so the search ends there; slow ones get 200 frames.
      for (int frame = 0; frame < 200 && biter && !bites; ++frame)
        run(1), bites = biter && biter->mode == Enemy::Attacking;
      // Those that are gone, in the air or known not to bite say nothing about boxes.
      if (!biter || !stands(*biter) || biter->harmless || biter->non_melee || biter->has(Trait::NeverBites)) continue;
      // Exactly one of the two must be true: a monster either bites or is on the list. One on the
      // list that begins to bite fails as well.
      EXPECT_NE(bites, bite_otherwise.holds(*biter));
    }
}

TEST_F(Monsters, ArchersDrawLooseAndDrawAgain) {
  // Gives the archer a target far ahead, in its own row.
  machine(kind::Obsidian, 1);
  Enemy& archer = monster(800, 1, skeleton);
  std::vector<int> shots;
  // The frame is run in its three parts here, so that arrows are counted directly after the step.
  for (int frame = 1; frame <= 330; ++frame) {
    const int before = world().count(kind::Arrow);
    world().step();
    if (world().count(kind::Arrow) > before) shots.push_back(frame);
    world().draw();
    world().finish_frame();
  }
  // The first arrow leaves in frame 101 and the others 110 frames apart.
  EXPECT_EQ(shots, (std::vector{101, 211, 321}));
  EXPECT_EQ(archer.x, 800);

  // Nobody ahead, nobody high enough: it walks
  clear_field();
  Enemy& walker = monster(500, 1, skeleton);
  machine(kind::Obsidian, 6);
  run(3);
  EXPECT_EQ(walker.mode, Enemy::Walking);
}

TEST_F(Monsters, FlagBearersSpeedUpBonesWhileTheyStand) {
  // Only bones of the flag's own side may gain: flesh is of the wrong kind and foe of the wrong
  // side.
  Enemy &bones = monster(900, 2, skeleton), &flesh = monster(900, 3), &foe = monster(600, 4, skeleton, 0);
  Enemy& flag = monster(900, 1, flag_skeleton);
  run(3);
  EXPECT_NEAR(bones.speed_modifier, 2, 1e-9);
  EXPECT_NEAR(flesh.speed_modifier, 1, 1e-9);
  EXPECT_NEAR(foe.speed_modifier, 1, 1e-9);
  flag.die(DeathReason::Ordinary);
  run(2);
  EXPECT_NEAR(bones.speed_modifier, 1, 1e-9);
  monster(900, 1, rally_skeleton);
  run(3);
  // The rally flag makes it three times the pace, not two, and it works on the same monster after
  // the first flag's effect has ended.
  EXPECT_NEAR(bones.speed_modifier, 3, 1e-9);
}

TEST_F(Monsters, RisersClimbOutOnce) {
  for (const MonsterId type : {warrior, servant}) {
    Enemy& riser = monster(800, 1, type);
    // Puts it 160 below the ground, from where it has to climb.
    riser.position_init(riser.z, -160);
    run(31);
    // Still below after 31 frames, and on the ground exactly at 0 by the 33rd.
    EXPECT_TRUE(riser.buried && riser.height < 0);
    run(2);
    EXPECT_FALSE(riser.buried);
    EXPECT_EQ(riser.height, 0);
  }
}

TEST_F(Monsters, GhostsAreHurtInTheLight) {
  Enemy& target = sturdy(monster(800, 1, ghost));
  // Two frames pass first, so that a change of light has reached the ghost before it is hit.
  auto lost = [&] {
    run(2);
    const double before = target.hp;
    target.take_damage(100);
    return before - target.hp;
  };
  // In the dark a tenth of the 100 gets through.
  EXPECT_NEAR(lost(), 10, 1e-6);
  Machine& lamp = sturdy(machine(kind::Dispenser, 6));
  lamp.shining = true;
  EXPECT_NEAR(lost(), 100, 1e-6);
  // A cursed lamp gives no light that counts, while a stunned ghost is hurt in full even without
  // any.
  lamp.cursed = true;
  EXPECT_NEAR(lost(), 10, 1e-6);
  target.stunned = 100;
  EXPECT_NEAR(lost(), 100, 1e-6);
}

TEST_F(Monsters, FlagGhostsHideTheirSideUntilTheyAreGone) {
  for (const bool killed : {true, false}) {
    clear_field();
    // The row of the hidden one is next to the flag's. A ghost beside it shows that ghosts aren't
    // hidden.
    Enemy &hidden = monster(900, 2), &other = monster(900, 2, ghost), &flag = monster(900, 1, MonsterId::FlagGhost);
    run(40);
    EXPECT_TRUE(hidden.invisible && hidden.image_alpha < 0.1);
    EXPECT_FALSE(other.invisible);
    // Death and plain removal take different ways, and both have to give the hidden one back its
    // image.
    if (killed) flag.die(DeathReason::Ordinary);
    else flag.remove();
    run(3);
    EXPECT_FALSE(hidden.invisible);
    EXPECT_EQ(hidden.image_alpha, 1);
  }
}

TEST_F(Monsters, HermitsFollowAndWarpWhenAlone) {
  Enemy& follower = monster(900, 1, hermit);
  run(2);
  // The companion enters during the first two frames, so it can't be asked for earlier.
  const Ref<Enemy> companion = follower.companions().front();
  ASSERT_TRUE(companion && companion->type == MonsterId::SpellZombie);
  // A fixed pace lets the distance settle; the hermit then keeps about 100 behind, give or take
  // 21.
  companion->own_pace = 1;
  run(400);
  EXPECT_GE(follower.x - companion->x, 79);
  EXPECT_LE(follower.x - companion->x, 121);

  companion->die(DeathReason::Ordinary);
  run(12);
  // Alone, it turns round and can't be hurt while it warps. Eleven frames later it is near 300,
  // and after ten more it is vulnerable and walks to the right.
  EXPECT_TRUE(follower.attacks_backwards() && follower.invincible);
  run(11);
  const double x = follower.x;
  EXPECT_NEAR(x, 300, 20);
  run(10);
  EXPECT_FALSE(follower.invincible);
  EXPECT_GT(follower.x, x);
}

TEST_F(Monsters, ShieldsAreHitFirstAndGoWithTheirBearers) {
  Enemy& bearer = monster(800, 1, shielded);
  run(2);
  // The shield is an instance of its own with its own health, held by its bearer.
  Combatant* barrier = bearer.reflection_barrier.get();
  ASSERT_TRUE(barrier);
  shoot(kind::Arrow, barrier->x - 30, 100, 0, 10);
  run(5);
  EXPECT_EQ(barrier->hp, 1100);
  // The arrow has cost the bearer nothing: 200 is its full health.
  EXPECT_EQ(bearer.hp, 200);
  const auto* back = world().first<Bullet>(kind::Danmaku);
  ASSERT_TRUE(back);
  // The arrow comes back as another kind of bullet, with the speed reversed and on the bearer's
  // side.
  EXPECT_TRUE(back->damage == 300 && back->xspeed == -10 && back->party == 1);
  bearer.die(DeathReason::Ordinary);
  run(3);
  EXPECT_FALSE(bearer.reflection_barrier);

  Enemy& ally = monster(800, 2, MonsterId::SpellZombie, 0);  // doesn't bite its own shield
  run(5);
  EXPECT_EQ(ally.mode, Enemy::Walking);
}

TEST_F(Monsters, CoffinsHoldZombies) {
  const Kind &coffin_kind = *kind_find("Coffin"), &lid_kind = *kind_find("CoffinLid");
  enum Broken { Coffin, Lid };
  for (const Broken broken : {Coffin, Lid}) {
    clear_field();
    const Ref<Machine> crushed = machine(kind::Obsidian, 6);
    auto& coffin = world().create<Combatant>(coffin_kind, 700, row_ground(1));
    // The coffin crushes the machine in its cell while it is created, before any frame has run.
    EXPECT_FALSE(crushed);
    run(31);
    EXPECT_EQ(coffin.height, 0);
    const Ref<Combatant> lid = world().first<Combatant>(lid_kind);
    shoot(kind::Arrow, 640, 100, 0, 10);
    run(5);
    // The arrow struck the coffin and left the lid whole.
    EXPECT_TRUE(lid->hp == 1000 && coffin.hp == 900);

    (broken == Coffin ? coffin : *lid).hp = 0;
    // Whichever part breaks, the same zombie comes out; only with the coffin broken does it carry
    // the lid, about 10 in front of it.
    run(4);
    const auto* zombie = world().first<Enemy>(kind::Zombie);
    ASSERT_TRUE(zombie);
    EXPECT_EQ(zombie->type, MonsterId::HelmetZombie);
    EXPECT_EQ(bool(lid), broken == Coffin);  // carried, or broken
    if (lid) {
      EXPECT_NEAR(lid->x, zombie->x - 10, 2);
    }
  }
}

TEST_F(Monsters, HeadsHoverLeapHealAndCharge) {
  Enemy &hoverer = monster(900, 1, head), &leaper = monster(965, 2, MonsterId::FlyingHead),
        &host = monster(900, 3, MonsterId::HostHead);
  run(10);
  EXPECT_EQ(hoverer.height, 20);
  run(100);
  EXPECT_EQ(host.hp, 260);
  // The leap takes it far above the field, and it is down again near 560 by frame 430.
  EXPECT_TRUE(leaper.flying && leaper.height > 800);
  run(320);
  EXPECT_FALSE(leaper.flying);
  EXPECT_NEAR(leaper.x, 560, 60);

  Machine& wall = machine(kind::Obsidian, 5, 4);
  Enemy& charger = monster(wall.x + 100, 4, MonsterId::RammingHead);
  run(1);
  const double x = charger.x;
  run(1);
  // A charging head runs at 3.2 per frame.
  EXPECT_NEAR(x - charger.x, 3.2, 1e-6);
  // Stops in the frame of the first damage, so the 150 below are the blow of the ram itself and
  // not many small bites. The dash is then used up.
  for (int i = 0; i < 60 && wall.hp == wall.max_hp; ++i) run(1);
  EXPECT_GE(wall.max_hp - wall.hp, 150);
  EXPECT_EQ(number(charger, "dash"), 0);
}

TEST_F(Monsters, PotsBringTheirCarriersBack) {
  Enemy& carrier = monster(800, 1, MonsterId::ShikaisenZombie);
  auto& pot = static_cast<Pot&>(monster(830, 1, MonsterId::Pot));
  // Fetched now, since the pot itself is gone when its kind is counted.
  const Kind& pots = pot.kind();
  pot.owner = carrier;
  run(2);
  carrier.die(DeathReason::Ordinary);
  run(1);
  // The dead carrier's body may still lie there, so only those not dead count: the one brought
  // back, at the price of its pot.
  int alive = 0;
  world().each<Enemy>(kind::Enemy,
                      [&](const Enemy& other) { alive += other.type == MonsterId::ShikaisenZombie && !other.dead; });
  EXPECT_EQ(alive, 1);
  EXPECT_EQ(world().count(pots), 0);
}

TEST_F(Monsters, MummiesBindMachinesUntilTheBandagesAreShot) {
  Machine& target = machine(kind::Obsidian, 4);
  Enemy& mummy = monster(900, 1, MonsterId::Mummy);
  run(119);
  // The bandage is thrown in frame 120, not before.
  EXPECT_FALSE(world().exists(kind::Bandage));
  run(1);
  EXPECT_TRUE(world().exists(kind::Bandage));
  run(100);
  EXPECT_TRUE(target.cursed && target.curse_bound);
  const double health = target.hp;
  target.take_damage(100);
  // A bound machine can't work, but it can't be hurt either.
  EXPECT_EQ(target.hp, health);
  // Gone first, or it might bind the machine again. Then 10 of fire is enough to burn the bandage.
  mummy.remove();
  target.curse_bound->take_damage(10, DeathReason::Ordinary, DamageType::Fire);
  run(1);
  EXPECT_FALSE(target.cursed || target.curse_bound);
}

TEST_F(Monsters, WerewolvesDropOnAllFours) {
  Enemy& wolf = monster(900, 1, MonsterId::Werewolf);
  run(1);
  EXPECT_EQ(wolf.shape, 0);
  // Half of its 1400.
  wolf.hp = 700;
  run(1);
  EXPECT_EQ(wolf.shape_now(), 1);
  run(10);
  // The change runs for some frames after the shape has switched, and only then do the lower bite
  // and the fourfold pace hold.
  EXPECT_TRUE(number(wolf, "wolf") == 1 && wolf.attack_height == 45);
  EXPECT_NEAR(wolf.speed_modifier, 4, 1e-9);
}

TEST_F(Monsters, SpidersClimbWallsAndRetreatOnce) {
  Machine &wall = machine(kind::Obsidian, 6), &behind = machine(kind::Obsidian, 4);
  wall.shield = behind.shield = true;
  Enemy& spider = monster(800, 1, MonsterId::Spider);
  double highest = 0;
  // The highest point is kept from frame to frame, as the spider is down again by the end. It has
  // then passed the wall without harming it.
  for (int i = 0; i < 150; ++i) run(1), highest = std::max(highest, spider.height);
  EXPECT_GT(highest, 40);
  EXPECT_LT(spider.x, wall.x - 40);
  EXPECT_EQ(wall.hp, wall.max_hp);

  // Brought down to 150 twice: the first time it runs back to the right and returns with all its
  // 500, the second time it doesn't turn.
  for (const bool first : {true, false}) {
    spider.hp = 150;
    const double x = spider.x;
    run(5);
    EXPECT_EQ(spider.x > x, first);
    for (int i = 0; i < 400 && first && !number(spider, "has_returned"); ++i) run(1);
    if (first) {
      EXPECT_EQ(spider.hp, 500);
    }
  }
}

TEST_F(Monsters, ReversersTurnMachines) {
  Machine &near = machine(kind::Obsidian, 5, 2), &far = machine(kind::Obsidian, 5, 4);
  monster(900, 1, MonsterId::Reverser);
  run(145);
  EXPECT_FALSE(world().exists(kind::PsychicSphere));
  run(250);
  // The reverser walks in row 1, so row 2 is within its reach and row 4 is not.
  EXPECT_TRUE(near.charmed);
  EXPECT_FALSE(far.charmed);
}

TEST_F(Monsters, TerrorsGrowInFlesh) {
  Enemy &bones = monster(800, 1, skeleton), &host = sturdy(monster(800)),
        &mother = monster(800, 1, MonsterId::MotherTerror);
  run(2);
  // Flesh and bones stand at the same spot, so only their nature decides who is planted in.
  EXPECT_TRUE(host.parasitized && !bones.parasitized);
  auto young = [] { return world().count(kind::ParasiteTerror); };
  mother.die(DeathReason::Ordinary);
  run(2);
  EXPECT_EQ(young(), 1);  // three, had she not just planted one
  run(600);
  // Three more have come out within 600 frames, though the mother is long dead.
  EXPECT_EQ(young(), 4);
}

TEST_F(Monsters, BerserkersBlowUpGhastsSpitAtTheNearest) {
  Machine &near = sturdy(machine(kind::Furnace, 5)), &far = sturdy(machine(kind::Furnace, 3));
  monster(near.x + 30, 1, MonsterId::Berserker).die(DeathReason::Ordinary);
  run(1);
  // The blast takes exactly 2000 from the machine beside it and nothing from the one two columns
  // on.
  EXPECT_EQ(near.max_hp - near.hp, 2000);
  EXPECT_EQ(far.hp, far.max_hp);

  // Placed past the near furnace, so that the nearest target is behind it; the coal has to fly to
  // the right.
  Enemy& ghast = monster(near.x - 60, 1, MonsterId::Ghast);
  ghast.basic_xspeed = 0;
  run(150);
  const auto* coal = world().first<Bullet>(kind::FireCharge);
  ASSERT_TRUE(coal);
  EXPECT_GT(coal->xspeed, 0);
}

TEST_F(Monsters, RidersLeapOverTheFirstTwo) {
  machine(kind::Obsidian, 6);
  Machine &second = machine(kind::Obsidian, 4), &third = machine(kind::Obsidian, 1);
  Enemy& rider = monster(900, 1, MonsterId::Dullahan);
  run(2);
  const Ref<Enemy> horse = rider.companions().front();
  ASSERT_TRUE(horse && horse->type == MonsterId::SkeletonHorse);
  // A fixed pace, so that the leaps begin where the test expects them.
  horse->own_pace = 1;
  double highest = 0;
  for (int i = 0; i < 400 && horse->x > second.x - 20; ++i) {
    run(1);
    highest = std::max(highest, horse->height);
    // Checked in every frame, leaps included: the rider must not be left behind by his horse.
    EXPECT_NEAR(rider.x, horse->x, 15);
  }
  EXPECT_EQ(highest, 64);
  ASSERT_TRUE(rider.companions().back());
  EXPECT_EQ(rider.companions().back()->type, MonsterId::DullahanHead);  // his head
  run(200);
  // Only two leaps are given, so the third machine is attacked.
  EXPECT_LT(third.hp, third.max_hp);

  horse->die(DeathReason::Ordinary);
  run(20);
  // Without the horse he comes down to the ground and doesn't stay at the height of the saddle.
  EXPECT_EQ(rider.height, 0);
}

TEST_F(Monsters, ChariotsCrushUntilSpikesCatchThem) {
  const Ref<Machine> crushed = machine(kind::Obsidian, 6);
  machine(*kind_find("SpikeBlock"), 3);
  const Ref<Enemy> chariot = monster(800, 1, MonsterId::HellChariot);
  // Neither ice nor stunning holds it up, as it crushes the first machine within 60 frames all the
  // same.
  chariot->iced = chariot->stunned = 100;
  run(60);
  EXPECT_FALSE(crushed);
  for (int i = 0; i < 700 && chariot; ++i) run(1);
  EXPECT_FALSE(chariot);
  int crew = 0;
  world().each<Enemy>(kind::Enemy, [&](const Enemy& member) {
    // Those who stood in the chariot go on without it, three types that make five together.
    crew += member.type == MonsterId::Anubisand || member.type == MonsterId::Reverser || member.type == head;
  });
  EXPECT_EQ(crew, 5);
}

TEST_F(Monsters, GiantsSmashAndThrowTheirImps) {
  Machine& wall = machine(kind::Obsidian, 6);
  // The smashed machine is asked about after it is gone, which the plain reference above can't
  // answer.
  const Ref<Machine> smashed = wall;
  const Ref<Enemy> giant = monster(wall.x + 70, 1, MonsterId::MutantZombie);
  run(39);
  // The blow falls between frame 39 and frame 42.
  EXPECT_TRUE(smashed);
  run(3);
  EXPECT_FALSE(smashed);
  run(30);
  EXPECT_EQ(giant->mode, Enemy::Walking);

  // Low health makes it throw its imp ahead, to the left.
  giant->hp = 1500;
  run(40);
  const auto* imp = world().first<Enemy>(kind::Imp);
  ASSERT_TRUE(imp);
  EXPECT_TRUE(imp->being_thrown && imp->x < giant->x);
  run(200);
  // No second imp is thrown although the health stays low, and the landing doesn't hurt the first.
  EXPECT_EQ(world().count(kind::Imp), 1);
  EXPECT_EQ(imp->hp, imp->max_hp);
  giant->die(DeathReason::Ordinary);
  run(160);
  // Its body lies far longer than the second that smaller monsters get.
  EXPECT_TRUE(giant);
  run(10);
  EXPECT_FALSE(giant);
}

TEST_F(Monsters, EmperorsShareTheirStrength) {
  Enemy &emperor = monster(900, 1, MonsterId::EmperorZombie), &first = monster(900, 2), &second = monster(900, 3);
  run(2);
  emperor.take_damage(150);
  // With two followers he takes 13/15 of the 150, that is 130.
  EXPECT_NEAR(emperor.max_hp - emperor.hp, 150 * 13 / 15.0, 1e-6);
  EXPECT_TRUE(first.rallied && second.rallied && !emperor.rallied);
  emperor.die(DeathReason::Ordinary);
  run(2);
  EXPECT_FALSE(first.rallied);

  monster(900, 4, MonsterId::LifeEmp);
  first.hp = 100;
  run(51);
  // About 50 within 51 frames, given from two rows away.
  EXPECT_NEAR(first.hp, 150, 2);
}

TEST_F(Monsters, KingsRaiseServantsInThreeRows) {
  Enemy& king = monster(900, 3, MonsterId::KingSkeleton);
  king.basic_xspeed = 0;
  run(352);
  int rows = 0;
  // Sets one bit for each row with a servant, so several in one row count once. Rows 2, 3 and 4
  // give 4 + 8 + 16, the king's own row and its two neighbours.
  world().each<Enemy>(kind::SkeletonServant, [&](const Enemy& servant) { rows |= 1 << servant.row; });
  EXPECT_EQ(rows, 0b11100);
}

}  // namespace
