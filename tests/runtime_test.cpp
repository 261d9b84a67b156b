/*
 * Pins down the order of events within a frame and what happens to instances created, removed or
 * carried over in the middle of it. Test actors write each event into a shared log and may then
 * act through a handler, so a test sets up actors, runs frames and compares the log with the
 * expected order. Rooms come from a layout file that the fixture writes into a temporary folder.
 * Creating an actor with add() or entering a room empties the log, which matters when that happens
 * inside a handler.
 */
#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "assets.h"
#include "runtime/canvas.h"
#include "runtime/files.h"
#include "runtime/input.h"
#include "runtime/path.h"
#include "runtime/window.h"
#include "runtime/world.h"
#include "temporary_folder.h"

// In all tests of this program: nobody is there to close a message box, so one that comes up unasked is an error.
[[maybe_unused]] const bool alone = answers_are_scripted = true;

// The rules of a frame, on which every firing rhythm and every boss phase leans.
namespace {

std::vector<std::string> events;
void note(const std::string& event) { events.push_back(event); }
// Taking the log also empties it, so the next check sees only what came after.
std::vector<std::string> taken() { return std::exchange(events, {}); }
using Log = std::vector<std::string>;

// Declared ahead because the two kinds refer to each other: TestActor names TestPartner as
// something it touches, and TestPartner has TestActor as its parent.
extern const Kind TestActor, TestPartner, TestStayer;

// Tells every event that reaches it, and can be given something to do in one of them.
class Actor : public Instance {
 public:
  std::string name = "?";
  double value = 0;
  Ref<Actor> friendly;
  // Does nothing by default, so tell() can call it without a check.
  std::function<void(const std::string&)> on = [](const std::string&) {};

  // Listing the fields here is what lets a room layout set them by name, as in "value=3
  // name=goes".
  FIELDS(Instance, name, value, friendly)

  void tell(const std::string& event) {
    note(name + " " + event);
    on(event);
  }
  // Logged without a name and without the handler, since both are set only after creation.
  void create() override { note("create"); }
  void room_start() override { tell("room start"); }
  void begin_step() override { tell("begin"); }
  void alarm_event(int n) override { tell("alarm " + std::to_string(n)); }
  void key_pressed(int) override { tell("key"); }
  void pressed_anywhere(MouseButton) override { tell("press anywhere"); }
  void pressed(MouseButton) override { tell("press on it"); }
  void step() override { tell("step"); }
  void moment(int n) override { tell("moment " + std::to_string(n)); }
  void outside_room() override { tell("outside"); }
  // The cast holds because the kinds that take part in touching here are all made as Actor.
  void touch(Instance& other) override { tell("touches " + static_cast<Actor&>(other).name); }
  void end_step() override { tell("end"); }
  void pre_draw() override { tell("pre-draw"); }
  void draw() override { tell("draw"); }
  void draw_gui() override { tell("screen"); }
  void room_end() override { tell("room end"); }
  void destroy() override { tell("destroy"); }
  void clean_up() override { tell("clean-up"); }
};
// Only this kind lists what it touches, so a meeting is told once, by the TestActor and not by its
// partner.
const Kind TestActor{"TestActor", nullptr, make<Actor>, {.sprite = sprObsidian}, {&TestPartner}};
const Kind TestPartner{"TestPartner", &TestActor, make<Actor>, {.sprite = sprObsidian}};
const Kind TestStayer{"TestStayer", nullptr, make<Actor>, {.persistent = true}};

class Runtime : public InTemporaryFolder {
 protected:
  void SetUp() override {
    InTemporaryFolder::SetUp();
    std::filesystem::create_directory("rooms");
    // With the canvas off the draw events still come, so their order can be tested.
    canvas::enable(false);
    enter("size 800 600\n");
  }
  void TearDown() override {
    // Persistent instances survive a change of room. They must lose that mark first, or they would
    // turn up in the next test.
    world().each(TestStayer, [](Instance& stayer) { stayer.persistent = false; });
    // Has to come before the folder is removed, as it writes a layout there.
    enter("size 800 600\n");
    input::forget();
    InTemporaryFolder::TearDown();
  }
  void enter(const std::string& layout) {
    ASSERT_TRUE(write_file("rooms/roomTest.txt", layout));
    // The change only takes effect when the frame is finished. A bad layout throws out of here,
    // which some tests expect.
    world().go_to(roomTest);
    world().finish_frame();
    events.clear();
  }
  static Actor& add(const std::string& name, double x = 100, const Kind& kind = TestActor) {
    Actor& actor = world().create<Actor>(kind, x, 100);
    actor.name = name;
    // Drops everything logged so far, not just the creation.
    events.clear();
    return actor;
  }
  static void frame() {
    // Input given before this call counts for this frame; rooms change and removals are completed
    // at its end.
    input::latch();
    world().step();
    world().draw();
    world().finish_frame();
  }
  // The frames, counted from 1, in which an event came.
  static std::vector<int> frames_of(const std::string& event, int count) {
    // Frames are counted from this call, not from the start of the test.
    std::vector<int> found;
    for (int n = 1; n <= count; ++n) {
      frame();
      for (const std::string& seen : taken())
        if (seen == event) found.push_back(n);
    }
    return found;
  }
};

TEST_F(Runtime, OneFrameInOrder) {
  Actor& a = add("a");
  Actor& b = add("b", 110, TestPartner);
  a.depth = 5;
  b.depth = 10;  // further back: drawn first
  // Alarms go by number first and by age second: b's alarm 2 comes before a's alarm 3, although a
  // is older.
  a.alarm[3] = b.alarm[2] = 1;
  // Both moments, 0 and 1, fall into this one frame.
  a.run_timeline(0, 2);
  input::move_to(100, 100);
  input::button_down(MouseButton::Left);
  input::key_down('Q');
  frame();
  EXPECT_EQ(taken(),
            (Log{"a begin",          "b begin",          "b alarm 2",     "a alarm 3",     "a key",   "b key",
                 "a press anywhere", "b press anywhere", "a press on it", "b press on it", "a step",  "b step",
                 "a moment 0",       "a moment 1",       "a touches b",   "a end",         "b end",   "b pre-draw",
                 "a pre-draw",       "b draw",           "a draw",        "b screen",      "a screen"}));
}

TEST_F(Runtime, Alarms) {
  Actor& shooter = add("a");
  shooter.alarm[0] = 42;
  shooter.on = [&](const std::string& event) {
    if (event == "alarm 0") shooter.alarm[0] = 28;
  };
  // An alarm set to 42 before the first frame goes off in frame 42. Set again to 28 in its own
  // event, it follows at 70 and 98.
  EXPECT_EQ(frames_of("a alarm 0", 100), (std::vector{42, 70, 98}));

  Actor& chain = add("chain");
  chain.alarm[6] = 1;
  chain.on = [&](const std::string& event) {
    if (event == "alarm 6") chain.alarm[0] = 1;
    if (event == "alarm 0") chain.alarm[1] = 60.9;  // cut to whole frames
  };
  // Alarm 6 goes off in frame 1. Alarm 0's turn has passed by then, so it comes in frame 2. The 60
  // set there start counting in the next frame: 2 + 60 = 62.
  EXPECT_EQ(frames_of("chain alarm 1", 70), std::vector{62});

  Actor& restless = add("restless");
  restless.on = [&](const std::string& event) {
    if (event == "step") restless.alarm[1] = 1, restless.alarm[2] = 2;
    if (event == "alarm 1") restless.alarm[3] = 0;  // due in this very frame, switched off before its turn
    if (event == "begin" && restless.alarm[3] == -1) restless.alarm[3] = 1;
  };
  // Steps come after alarms, so what the first step sets goes off in frame 2. Alarm 2 is put back
  // to 2 in every step and never runs down.
  EXPECT_EQ(frames_of("restless alarm 1", 3), (std::vector{2, 3}));
  EXPECT_TRUE(frames_of("restless alarm 2", 5).empty());
  EXPECT_TRUE(frames_of("restless alarm 3", 5).empty());

  Actor& held = add("held");
  held.alarm[5] = 3;
  for (int n = 0; n < 10; ++n) {
    held.on = [&](const std::string& event) {
      // Holding in each step gives back the frame that the alarm phase took, so the count is still
      // 3 after ten frames.
      if (event == "step") held.alarm[5].hold();
    };
    frame();
  }
  EXPECT_EQ(held.alarm[5], 3);
  held.on = [](const std::string&) {};
  EXPECT_EQ(frames_of("held alarm 5", 5), std::vector{3});
  EXPECT_EQ(held.alarm[5], -1);
}

TEST_F(Runtime, NewInstancesTakePartFromTheNextPhase) {
  Actor& maker = add("maker");
  maker.on = [&](const std::string& event) {
    if (event == "press anywhere") add("clicked", 500);
    if (event == "step") {
      add("stepped", 110, TestPartner);
      maker.on = [](const std::string&) {};
    }
  };
  input::button_down(MouseButton::Left);
  frame();
  // "clicked" was made before the step phase and so has a step; "stepped" was made during it and
  // has none, but is already touched. The earlier events are missing because add() clears the log.
  EXPECT_EQ(taken(), (Log{"clicked step", "maker touches stepped", "maker end", "clicked end", "stepped end",
                          "maker pre-draw", "clicked pre-draw", "stepped pre-draw", "maker draw", "clicked draw",
                          "stepped draw", "maker screen", "clicked screen", "stepped screen"}));
}

TEST_F(Runtime, Removal) {
  Actor& a = add("a");
  Actor& b = add("b", 300);
  a.friendly = b;
  b.value = 7;
  Actor* seen = nullptr;
  b.on = [&](const std::string& event) {
    // Removing itself again inside its own destroy event must not start a second one.
    if (event == "destroy") seen = static_cast<Actor*>(world().nth(TestActor, 1)), b.remove();
  };
  a.on = [&](const std::string& event) {
    if (event != "step") return;
    // Taken before the removal, because the reference reads as empty afterwards.
    Actor& gone = *a.friendly;
    gone.remove();
    gone.remove();
    EXPECT_EQ(seen, &gone);    // it still counts itself in its destroy event
    EXPECT_EQ(gone.value, 7);  // and can be read until the frame is over
    EXPECT_FALSE(a.friendly);
    EXPECT_EQ(world().count(TestActor), 1);
    a.on = [](const std::string&) {};
  };
  frame();
  const Log log = taken();
  EXPECT_EQ(std::count(log.begin(), log.end(), "b destroy"), 1);
  EXPECT_EQ(std::count(log.begin(), log.end(), "b clean-up"), 1);
  // It was removed during a's step, before its own turn came.
  EXPECT_EQ(std::count(log.begin(), log.end(), "b step"), 0);
  EXPECT_FALSE(a.friendly);
}

TEST_F(Runtime, NoMomentComesAfterTheOneThatRemoves) {
  Actor& a = add("a");
  // Moments 0, 1 and 2 would all come in this frame; the removal in 1 cuts off 2, so clean-up is
  // the last event.
  a.run_timeline(0, 3);
  a.on = [&](const std::string& event) {
    if (event == "moment 1") a.remove();
  };
  frame();
  const Log log = taken();
  EXPECT_EQ(log.back(), "a clean-up");
}

TEST_F(Runtime, LoopsRunOldestFirstWithoutNewcomers) {
  add("a");
  Actor& b = add("b", 200, TestPartner);
  add("c", 300);
  Log visited;
  world().each<Actor>(TestActor, [&](Actor& actor) {
    visited.push_back(actor.name);
    // b is gone before the loop gets to it, and d came too late to be visited.
    if (actor.name == "a") b.remove(), add("d", 400);
  });
  EXPECT_EQ(visited, (Log{"a", "c"}));
  EXPECT_EQ(world().count(TestPartner), 0);
}

TEST_F(Runtime, ChangingTheRoom) {
  enter(
      "size 1400 600\nview 220 0\nbackground Sky none tiled=1\nTestStayer 0 0 name=stays\nTestActor 50 60 value=3 "
      "name=goes\n");
  Actor& goes = *world().first<Actor>(TestActor);
  EXPECT_EQ(goes.value, 3);
  EXPECT_EQ(world().view.x, 220);
  EXPECT_TRUE(world().background("Sky")->tiled);

  ASSERT_TRUE(write_file("rooms/roomTest.txt", "TestPartner 10 0 across=2 by=80 name=new\n"));
  goes.on = [](const std::string& event) {
    if (event == "step") world().go_to(roomTest);
  };
  frame();
  Log log = taken();
  log.erase(log.begin(), std::find(log.begin(), log.end(), "goes screen"));  // the frame that asked has finished
  // The persistent one gets its room end but no clean-up, and starts the new room ahead of the
  // newcomers. Both creations come before any room start.
  EXPECT_EQ(log, (Log{"goes screen", "stays room end", "goes room end", "goes clean-up", "create", "create",
                      "stays room start", "new room start", "new room start"}));
  // across=2 by=80 makes two, at 10 and at 90.
  EXPECT_EQ(world().nth(TestPartner, 1)->x, 90);
  EXPECT_THROW(enter("TestActor 0 0 nonsense=1\n"), std::runtime_error);
  EXPECT_THROW(enter("Nobody 0 0\n"), std::runtime_error);
}

TEST_F(Runtime, MotionAndLeavingTheRoom) {
  Actor& a = add("a", 700);
  a.set_motion(90, 3);
  EXPECT_EQ(a.hspeed(), 0);
  // Direction 90 is up, and y grows downwards. The sideways part must be exactly 0, without a
  // rounding remainder.
  EXPECT_EQ(a.vspeed(), -3);
  a.set_components(40, 0);
  EXPECT_EQ(a.direction(), 0);
  a.friction = 1;
  frame();
  // Friction is taken off before the move: 40 - 1 = 39, so 700 becomes 739. From there the frames
  // lead to 778, 817 and 856.
  EXPECT_EQ(a.x, 739);
  a.friction = 0;
  events.clear();
  EXPECT_EQ(frames_of("a outside", 10), std::vector{3});  // once, when its left edge has passed 800
}

TEST_F(Runtime, FollowingAPath) {
  const Path up_and_back{{{0, 0}, {0, -10}}};
  Actor& a = add("a");
  a.follow(up_and_back, 6);
  frame();
  EXPECT_EQ(a.y, 94);
  EXPECT_EQ(a.direction(), 90);
  frame();
  frame();
  // The way up and back is 20 long. Three frames cover 18, which leaves 2 to the start at 100,
  // hence 98 and facing down.
  EXPECT_NEAR(a.y, 98, 1e-9);
  EXPECT_EQ(a.direction(), 270);
}

}  // namespace
