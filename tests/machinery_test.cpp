/*
 * Places machines on an empty field with monsters that stand still, runs a known number of frames
 * and checks shots, damage and lifetimes to the frame. Many tests stop one frame short of an
 * event, see that nothing has happened, and then run on; a change of timing by a single frame can
 * therefore fail them. Special powers are started by setting star_power directly, and its return
 * to 0 marks their end.
 */
#include <gtest/gtest.h>

#include "battlefield.h"
#include "machinery/kinds.h"
#include "projectiles/kinds.h"

namespace {

class Machinery : public Battlefield {
 protected:
  // It has the health called enough, so damage can be read off as enough minus hp, and without
  // speed its distance to the machine stays as placed.
  static Enemy& standing(double x, int row = 1) {
    Enemy& monster = sturdy(Battlefield::monster(x, row));
    monster.basic_xspeed = 0;
    return monster;
  }
  // The frames in which it fires, counted from now, as long as the condition holds.
  template <typename Condition>
  static std::vector<int> shots(const Machine& machine, Condition goes_on) {
    std::vector<int> at;
    // Ids grow, so a bullet with an id from here on is new. The mark moves on after each frame,
    // which counts a bullet once, in the frame it appears, however long it flies.
    int known = world().next_id().number;
    for (int frame = 1; goes_on(frame); ++frame) {
      run(1);
      world().each<Bullet>(kind::Bullet, [&](const Bullet& bullet) {
        // Splinters have the same owner and new ids as well; only their distance from the machine
        // tells them from shots.
        const bool splinter = std::abs(bullet.x - machine.x) > 150;  // of a ball that has struck
        if (bullet.id().number >= known && bullet.owner == machine && !splinter) at.push_back(frame);
      });
      known = world().next_id().number;
    }
    return at;
  }
};

TEST_F(Machinery, FiringRhythms) {
  struct Case {
    const Kind& machine;
    std::vector<int> shots;        // after its placing, at somebody before it and somebody behind
    // How long the special lasts, and how many bullets it makes in that time.
    int frames, shots_in_special;  // of a star shard
  };
  const Case cases[] = {
      {kind::Dispenser, {42, 70, 98}, 120, 59},
      {kind::SmallDispenser, {43, 85}, 1, 0},
      {kind::SoulForge, {42, 82}, 210, 209},
      {kind::Silvenser, {42, 76}, 1, 0},
      {kind::RealSilvenser, {42, 62, 82}, 1, 0},
      {kind::NoteBlock, {54, 96}, 1, 0},
      {kind::Doublenser, {21, 24, 27, 30, 33, 36, 39, 42, 42, 62, 65, 68, 72, 88, 91, 94}, 150, 75 + 38 + 5},
      {kind::FireDispenser, {42, 70, 98}, 120, 59},
      {kind::Tripenser, {28, 28, 28, 52, 52, 52, 76, 76, 76, 100, 100, 100}, 180, 3 * 89},
      {kind::Beacon, {42, 42, 42, 42, 42, 42, 84, 84, 84, 84, 84, 84}, 180, 5 * 89},
      {kind::Pulsenser, {20, 23, 43, 46, 66, 69, 89, 92}, 179, 74 + 1 + 1},
      {kind::GatlingDispenser, {20, 23, 26, 29, 32, 35, 38, 41, 61, 64, 67, 70, 73, 76, 79, 82}, 179, 74 + 1 + 1},
      {kind::Infectenser, {56}, 1, 0},
      {kind::WoodenDropper, {42, 74}, 1, 60},
      {kind::StoneDropper, {42, 62, 82}, 1, 15},
      {kind::GoldenDropper, {42, 72}, 1, 30},
      {kind::Drivenser, {21, 28, 63, 70}, 156, 0},
      {kind::Pistenser, {42, 70, 98}, 40, 0},
      {kind::Totenser, {31, 49, 67, 85}, 33, 1},
  };
  for (const Case& it : cases) {
    SCOPED_TRACE(it.machine.name);
    clear_field();
    // One stands on either side of the machine, as some kinds shoot backwards too.
    standing(800);
    standing(260);
    Machine& machine = Battlefield::machine(it.machine, 3);
    EXPECT_EQ(shots(machine, [](int frame) { return frame <= 100; }), it.shots);
    int frames = 0;
    machine.star_power = 1;
    // The condition is asked before a frame runs, so frame - 1 frames have passed by then. The
    // comma stores that number and then hands over star_power, which ends the loop at 0; the last
    // value stored is the length of the special.
    const auto special = shots(machine, [&](int frame) { return frames = frame - 1, machine.star_power; });
    EXPECT_EQ(frames, it.frames);
    EXPECT_EQ(special.size(), it.shots_in_special);
  }
}

TEST_F(Machinery, BombsGoOffOnceLit) {
  struct Case {
    // Sets the bomb off, or breaks it, right after its placing.
    void (*start)(Machine& bomb);
    int frames;  // until it is gone
    bool blast;
  };
  // An unlit bomb that is broken just goes, while a lit one blasts at once instead of after 105
  // frames.
  const Case cases[] = {
      {[](Machine& bomb) { bomb.light_fuse(); }, 105, true},
      {[](Machine& bomb) { bomb.star_power = 1; }, 30, true},
      {[](Machine& bomb) { bomb.hp = 0; }, 1, false},
      {[](Machine& bomb) { bomb.light_fuse(), bomb.hp = 0; }, 1, true},
  };
  for (const Kind* kind : {static_cast<const Kind*>(&kind::TNT), static_cast<const Kind*>(&kind::GravitationBomb)})
    for (const Case& it : cases) {
      SCOPED_TRACE(std::string(kind->name) + " case " + std::to_string(&it - cases));
      clear_field();
      Enemy& victim = standing(560);
      // The Ref turns false when the bomb is gone, where a plain reference would point at nothing.
      const Ref<Machine> bomb = machine(*kind, 3);
      it.start(*bomb);
      // For a case of one frame this runs none.
      run(it.frames - 1);
      EXPECT_TRUE(bomb);
      run(1);
      EXPECT_FALSE(bomb);
      EXPECT_EQ(victim.hp < enough, it.blast);
    }
}

TEST_F(Machinery, MinesGoOffOnceTheyAreUp) {
  Enemy& monster = standing(460);
  Ref<Machine> mine = machine(kind::MineTNT, 3);
  mine->hp = mine->max_hp = enough;  // it is bitten meanwhile
  run(230);
  EXPECT_EQ(monster.hp, enough);
  run(2);
  EXPECT_FALSE(mine);
  // One blast of 1000, up to two frames after the 230 in which nothing happened.
  EXPECT_EQ(monster.hp, enough - 1000);
  // Broken on its way up, but not below the ground
  for (const int frame : {198, 210}) {
    mine = machine(kind::MineTNT, 3, 2);
    Enemy& near = standing(540, 2);
    run(frame);
    mine->hp = 0;
    run(1);
    // Broken after 198 frames it does no harm, after 210 it blasts.
    EXPECT_EQ(near.hp < enough, frame > 200);
    near.remove();
  }
}

TEST_F(Machinery, PistonsPunchWhatIsClose) {
  Machine& piston = machine(kind::Impiston, 3);
  Enemy& monster = standing(530);
  // How far the monster can move until the left edge of its box is 30 from the piston. With the
  // edge at 20, say, reach is 10: one step more puts it at 31, out of reach, and the step back at
  // 30 is just close enough.
  const double reach = 30 - (monster.box().left - piston.x);
  monster.x += reach + 1;
  run(3);
  EXPECT_EQ(monster.hp, enough);
  const double close = monster.x -= 1;
  run(2);
  EXPECT_EQ(monster.hp, enough - 100);
  const double thrown_to = monster.x;
  run(10);
  EXPECT_GT(monster.x, thrown_to + 50);
  monster.x = close;
  // What is left of the throw would carry it out of reach again.
  monster.knockback_speed = 0;
  // With the ten frames above, 448 pass without a second punch, and it comes within the next two.
  run(438);
  EXPECT_EQ(monster.hp, enough - 100);
  run(2);
  EXPECT_EQ(monster.hp, enough - 200);
  // For a star shard it reaches everybody
  Enemy& far = standing(700);
  piston.star_power = 1;
  run(40);
  EXPECT_LT(far.hp, enough);
  run(120);
  EXPECT_EQ(piston.star_power, 0);
}

TEST_F(Machinery, ChestsVanishAfterTheirMeal) {
  const Ref<Machine> chest = machine(kind::Magichest, 3);
  const Ref<Enemy> victim = standing(500);
  int frames = 0;
  while (victim && victim->hp > 0 && ++frames < 50) run(1);
  // The meal takes ten frames even with the health of a sturdy victim.
  EXPECT_EQ(frames, 10);
  run(71);
  EXPECT_TRUE(chest);
  run(1);
  EXPECT_FALSE(chest);
}

TEST_F(Machinery, AnvilsSmashOnce) {
  Machine& block = machine(kind::GravityBlock, 3);
  const Ref<Machine> furnace = machine(kind::Furnace, 3);
  Enemy& monster = standing(480);
  block.star_power = 1;
  run(1);
  Machine& anvil = *world().first<Machine>(kind::Anvil);
  anvil.shorted_timer = anvil.sleeping_timer = 400;  // a lump of iron: neither holds it in the air
  // The furnace below still stands after 85 frames in all and is gone by 95. The loss of exactly
  // 1800 shows a single blow.
  run(84);
  EXPECT_TRUE(furnace);
  run(10);
  EXPECT_FALSE(furnace);
  EXPECT_EQ(monster.hp, enough - 1800);
  EXPECT_TRUE(block.takes_no_star_shard && block.hp == block.max_hp);
}

TEST_F(Machinery, PlatesWeighOnWhoWalksOverThem) {
  machine(kind::GravityBlock, 3, 1);
  machine(kind::AntiGravityBlock, 3, 2);
  Enemy& slowed = standing(460, 1);
  Enemy& stripped = standing(460, 2);
  Enemy& above = standing(470, 1);
  // Something 60 above the plate is not touched by it, though it stands in the same row.
  above.height = above.total_height = 60;
  run(1);
  stripped.armour_type = 2;
  stripped.armour_health = 1110;
  run(1);
  EXPECT_GT(slowed.slowed, 80);
  EXPECT_EQ(above.slowed, 0);
  EXPECT_EQ(stripped.armour_type, 0);
  EXPECT_GT(stripped.iced, 290);
}

TEST_F(Machinery, CrystalsHealThemselvesAndTheirNeighbours) {
  Machine& crystal = machine(kind::DreamCrystal, 3);
  Machine& neighbour = machine(kind::Obsidian, 4);
  crystal.hp = neighbour.hp = 1000;
  run(30);
  // It gains 67 in 30 frames; the neighbour gets nothing until the star shard.
  EXPECT_NEAR(crystal.hp, 1067, 0.1);
  EXPECT_EQ(neighbour.hp, 1000);
  crystal.star_power = 1;
  run(299);
  // Still within the special: even 500 at once leaves it at full health. Two frames later the
  // power is used up.
  crystal.take_damage(500);
  EXPECT_EQ(crystal.hp, crystal.max_hp);
  EXPECT_GT(neighbour.hp, 3900);
  run(2);
  EXPECT_EQ(crystal.star_power, 0);
}

TEST_F(Machinery, OrbsAnswerWhatTheySwallow) {
  Machine& orb = machine(kind::LightningOrb, 3);
  for (const int bolts : {0, 3}) {
    shoot(kind::Arrow, 500, 50, 1, -10);
    run(5);
    EXPECT_EQ(world().count(kind::Arrow), 0);
    EXPECT_EQ(world().count(kind::ChargedBolt), bolts);
    // Set at the end of the round, so the first arrow meets a plain orb and the second one a
    // charged orb that answers with three bolts.
    orb.star_power = 1;
  }
  EXPECT_EQ(orb.hp, orb.max_hp);
}

TEST_F(Machinery, FiresFlareForWhatTheyTakeAndKindleArrows) {
  Machine& fire = machine(kind::HellFire, 3);
  Enemy& near = standing(500);
  Bullet& arrow = shoot(kind::Arrow, 430, 30, 0, 10);
  fire.take_damage(130);
  // The 130 taken are answered by two flares of 30 in two frames, and the third frame adds none.
  for (const double lost : {30, 60, 60}) {
    run(1);
    EXPECT_EQ(near.hp, enough - lost);
  }
  EXPECT_EQ(arrow.fire_type, 1);
}

TEST_F(Machinery, CoilsStrikeInEveryRow) {
  machine(kind::TeslaCoil, 4, 3);
  Enemy& behind = standing(440, 2);
  Enemy& far = standing(800, 3);
  // The first stroke falls in frame 40. It reaches the row above, but not a monster far off in the
  // coil's own row.
  run(39);
  EXPECT_EQ(behind.hp, enough);
  run(1);
  EXPECT_EQ(behind.hp, enough - 80);
  EXPECT_EQ(far.hp, enough);
}

TEST_F(Machinery, PistonHeadsRiseToWhoFlies) {
  Machine& shooter = machine(kind::Pistenser, 2);
  Enemy& flying = standing(700);
  auto fly = [&](int frames) {
    // The height is set again before every frame, so that whatever the last frame did to it
    // doesn't count.
    for (int i = 0; i < frames; ++i) flying.height = 100, run(1);
  };
  fly(80);
  const double raised = read_field(shooter, "length").number();
  EXPECT_GT(raised, 60);
  EXPECT_LT(flying.hp, enough);
  // It can be shot where its head is, and not where it was
  auto shot_at = [&](double height) {
    // The flying monster is kept up meanwhile, or the head would have no reason to stay raised. A
    // shot that missed is removed, so it can't strike during the next try.
    const double before = shooter.hp;
    const Ref<Bullet> shot = shoot(kind::Danmaku, shooter.x + 15, 10, 1);
    shot->height = height;
    fly(2);
    if (shot) shot->remove();
    return shooter.hp < before;
  };
  EXPECT_TRUE(shot_at(raised + 40));
  EXPECT_FALSE(shot_at(40));
}

TEST_F(Machinery, DrumsThrowIntoTheNextRow) {
  Machine& drum = machine(kind::ThunderDrum, 1, 3);
  Enemy& top = standing(600, 1);
  Enemy& bottom = standing(700, 5);
  drum.times_driven = 1;
  run(40);
  // Both are moved one row towards the drum's own, from 1 to 2 and from 5 to 4.
  EXPECT_EQ(top.row, 2);
  EXPECT_EQ(bottom.row, 4);
  EXPECT_FALSE(read_field(drum, "ready").number());
  // It takes more than 40 frames but no more than 410 until it can be driven again.
  run(370);
  EXPECT_TRUE(read_field(drum, "ready").number());
}

TEST_F(Machinery, ImplosionsPullTogether) {
  Enemy& left = standing(560);
  Enemy& right = standing(660);
  bullet_create(610, row_ground(1), 32, kind::GravitationSphere, 0, 0);
  run(5);
  // Each was 50 away on its side, and both end exactly in the middle.
  EXPECT_NEAR(left.x, 610, 1e-6);
  EXPECT_NEAR(right.x, 610, 1e-6);
  EXPECT_EQ(world().count(kind::GravitationSphere), 0);
}

}  // namespace
