/*
 * Gives tests of the running game an empty field to fight on. SetUp makes a bare room in a
 * temporary folder, and the helpers put fighters and bullets into the one shared world, which owns
 * them; a test then lets frames pass with `run` and looks at what became of them.
 */
#pragma once
#include "assets.h"
#include "combat/factories.h"
#include "core/field_names.h"
#include "core/progress.h"
#include "runtime/canvas.h"
#include "runtime/files.h"
#include "runtime/random.h"
#include "runtime/world.h"
#include "temporary_folder.h"

// A field without a level: rows lie 80 apart, the first on ground line 192.
inline constexpr double enough = 1e6;

class Battlefield : public InTemporaryFolder {
 protected:
  void SetUp() override {
    // The base comes first, since the paths below are relative, and "rooms" must exist before
    // clear_field writes into it. The fixed seed makes chance repeat itself from test to test.
    InTemporaryFolder::SetUp();
    std::filesystem::create_directory("rooms");
    global::UserPath = "player";  // the almanac remembers who was met
    canvas::enable(false);
    write_failed = [](const Instance& instance, std::string_view field) {
      ADD_FAILURE() << "can't write " << instance.kind().name << '.' << field;
    };
    random_source().seed(7);
    clear_field();
  }
  void TearDown() override {
    clear_field();
    // Writing has to end while the temporary folder is still there.
    finish_writing();
    InTemporaryFolder::TearDown();
  }
  static void clear_field() {
    ASSERT_TRUE(write_file("rooms/roomTest.txt", "size 1400 600\n"));
    world().go_to(roomTest);
    world().finish_frame();
  }
  static void run(int frames) {
    for (int i = 0; i < frames; ++i) {
      world().step();
      world().draw();
      world().finish_frame();
    }
  }
  static Enemy& monster(double x, int row = 1, MonsterId type = MonsterId::Zombie, int side = 1) {
    Enemy& monster = *enemy_create(x, row_ground(row), type, side);
    monster.own_pace = 1;
    return monster;
  }
  // Columns lie 80 apart like the rows: column 1 is at x = 300.
  static Machine& machine(const Kind& kind, int column, int row = 1) {
    return machine_create(80 * column + 220, row_ground(row), kind);
  }
  // Without a speed the bullet stays where it is put, and by default it belongs to side 0, against
  // the monsters of side 1.
  static Bullet& shoot(const Kind& kind, double x, double damage, int side = 0, double xspeed = 0) {
    Bullet& bullet = bullet_create(x, row_ground(1), 40, kind, damage, xspeed, 0, 0, side);
    bullet.can_strike = true;
    return bullet;
  }
  // Returns the fighter itself, so that it can be wrapped around the call that creates one.
  template <typename T>
  static T& sturdy(T& fighter) {
    fighter.hp = fighter.max_hp = enough;
    return fighter;
  }
};
