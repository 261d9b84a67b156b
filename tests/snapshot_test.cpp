/*
 * Saves a small world of two walkers, loads it again and compares what happens afterwards. SetUp
 * builds the world in a temporary folder, and run moves it on and writes its state as text, so
 * that two futures can be compared as strings. The other tests look at references to nobody, at
 * files that must be refused, and at the names of the save files.
 */
#include "core/snapshot.h"

#include "assets.h"
#include "core/progress.h"
#include "runtime/canvas.h"
#include "runtime/files.h"
#include "runtime/world.h"
#include "temporary_folder.h"

namespace {

struct Pocket {
  double weight = 0;
  std::string what;
  PARTS(weight, what)
};

class Walker : public Instance {
 public:
  std::string note;
  double pace = 0, phase = 0;
  int64_t plain = 0;
  Ref<Walker> leader;
  std::vector<Ref<Walker>> followers;
  std::vector<std::string> texts;
  std::vector<Pocket> pockets;
  FIELDS(Instance, note, pace, phase, plain, leader, followers, texts, pockets)

  void step() override {
    // Both phase and x add up from step to step, so a value that came back slightly rounded would
    // show in all later positions.
    phase += pace;
    x += std::sin(phase);
    // A follower's height hangs on its leader, so a leader lost in loading changes the text as
    // well.
    if (leader) y = leader->y + 10;
  }
  // The alarm sets itself again. The count left at the moment of saving therefore decides in which
  // later frame pace grows.
  void alarm_event(int) override { alarm[0] = 7, pace *= 1.1; }
};
const Kind SnapshotWalker{"SnapshotWalker", nullptr, make<Walker>, {.sprite = sprObsidian}};

class Snapshots : public InTemporaryFolder {
 protected:
  // The base class goes first, because it changes into the fresh folder in which the relative path
  // of the room is written.
  void SetUp() override {
    InTemporaryFolder::SetUp();
    canvas::enable(false);
    std::filesystem::create_directory("rooms");
    ASSERT_TRUE(write_file("rooms/roomTest.txt", "size 800 600\n"));
    world().go_to(roomTest);
    world().finish_frame();

    Walker& first = world().create<Walker>(SnapshotWalker, 100, 200);
    Walker& second = world().create<Walker>(SnapshotWalker, 100.1, 0);
    // One third has no finite decimal form, so a save that drops digits would bring back another
    // pace.
    first.pace = 1.0 / 3;
    first.alarm[0] = 5;
    first.set_motion(30, 1.7);
    first.plain = second.id().number;  // a number that looks like an instance stays a number
    // One reference to somebody and one to nobody; SameFuture looks at both after loading.
    first.followers = {Ref<Walker>(second), Ref<Walker>()};
    second.leader = first;
    second.note = "12";
    // Texts with commas, brackets and a line break, and some that look like numbers or are empty:
    // they have to come back as the same texts.
    second.texts = {"", "a,b/", "{ c }", "line\nbreak", "@7", "12"};
    second.pockets = {{0.1, "spoon"}, {-2e-9, ""}};
  }
  // Loaded walkers have other ids, so fields holding an id are left out and the leader is written
  // as its distance from the first walker. The second walker, led by the first, ends with 0, and
  // one without a leader with -1.
  static std::string run(int frames) {
    for (int i = 0; i < frames; ++i) {
      world().step();
      world().draw();
      world().finish_frame();
    }
    std::string state;
    const int base = world().nth(SnapshotWalker, 0)->id().number;
    auto add = [&](const Field& field) {
      if (const Value value = field.get(); !std::holds_alternative<InstanceId>(value))
        state += std::string(field.name) + "=" + to_text(value) + ' ';
    };
    world().each<Walker>(SnapshotWalker, [&](Walker& walker) {
      walker.each_builtin(add);
      walker.each_field(add);
      state += std::to_string(walker.leader ? walker.leader.id().number - base : -1) + '\n';
    });
    return state;
  }
};

// What is taken up again goes on exactly as if nobody had left.
TEST_F(Snapshots, SameFuture) {
  run(3);
  ASSERT_TRUE(level_save("saved.vnt"));
  const auto plain = world().first<Walker>(SnapshotWalker)->plain;
  const std::string future = run(50);
  ASSERT_TRUE(level_load("saved.vnt"));
  Walker& first = *world().first<Walker>(SnapshotWalker);
  EXPECT_EQ(first.plain, plain);
  EXPECT_EQ(first.followers[0].get(), world().nth(SnapshotWalker, 1));
  EXPECT_FALSE(first.followers[1]);
  first.followers.clear();  // ids differ, so they are compared above
  const std::string again = run(50);
  // Cuts from the first "followers=" to the blank after its closing bracket. The list was cleared
  // in only one of the two futures, so it would differ.
  const auto without_followers = [](std::string text) {
    const size_t from = text.find("followers="), to = text.find(' ', text.find(']', from));
    return text.erase(from, to - from);
  };
  EXPECT_EQ(without_followers(again), without_followers(future));
}

// Loading makes new walkers, and one of them may get the very number that the empty reference
// held. It must not become the leader by that.
TEST_F(Snapshots, WhoWasGoneIsNobodyElse) {
  Walker& first = *world().first<Walker>(SnapshotWalker);
  first.leader = Ref<Walker>(world().next_id());  // the next to be made gets the number of the dead
  ASSERT_FALSE(first.leader);
  ASSERT_TRUE(level_save("saved.vnt"));
  ASSERT_TRUE(level_load("saved.vnt"));
  EXPECT_FALSE(world().first<Walker>(SnapshotWalker)->leader);
}

TEST_F(Snapshots, DamagedFilesChangeNothing) {
  ASSERT_TRUE(level_save("whole.vnt"));
  const std::string whole = *read_file("whole.vnt");
  EXPECT_EQ(whole.find("version"), std::string::npos);
  EXPECT_TRUE(level_can_resume("whole.vnt"));
  std::string flipped = whole;
  // The first 300 bytes stay whole, so the damage lies further in, one byte in every 97.
  for (size_t i = 300; i < flipped.size(); i += 97) flipped[i] = static_cast<char>(flipped[i] ^ 0x15);
  for (const std::string& damaged : {std::string(), whole.substr(0, whole.size() / 2),
                                     whole.substr(0, whole.size() - 3), flipped, std::string(5000, 'x')}) {
    ASSERT_TRUE(write_file("damaged.vnt", damaged));
    EXPECT_FALSE(level_load("damaged.vnt"));
    // A refused file has neither removed the two walkers nor added others.
    EXPECT_EQ(world().count(SnapshotWalker), 2);
  }
  EXPECT_FALSE(level_can_resume("damaged.vnt"));
  EXPECT_FALSE(file_exists("damaged.vnt"));
  EXPECT_FALSE(level_load("nowhere.vnt"));

  Instance& walker = *world().first(SnapshotWalker);
  walker.x = std::nan("");  // whoever stands nowhere would stop the game later
  // Saving takes the position that is no number; it is loading that refuses it.
  ASSERT_TRUE(level_save("nowhere.vnt"));
  EXPECT_FALSE(level_load("nowhere.vnt"));

  // The name is made of the player and both parts of the level: 4.12 becomes 4-12, and 15.301
  // keeps its three digits.
  global::RunningPlayer = 2;
  EXPECT_EQ(get_save_path(4.12_lv), "vnt_saves/game2_4-12.vnt");
  EXPECT_EQ(get_save_path(15.301_lv), "vnt_saves/game2_15-301.vnt");
}

}  // namespace
