/*
 * Gives things out by a countdown: step() starts the first alarm once, alarm_event() passes it on
 * to produce(), and that winds it up again. On the other side the same alarm takes energy away
 * instead. A child changes what comes out and how often through give() and interval(), while the
 * numbers of each kind sit in its FurnaceRow. A star shard lets two more alarms run, which set off
 * the first one in quick succession until the shard is used up.
 */
#include "assets.h"
#include "combat/factories.h"
#include "combat/games.h"
#include "kinds.h"
#include "level/energy.h"
#include "level/level_table.h"
#include "producer.h"
#include "projectiles/kinds.h"
#include "runtime/random.h"
#include "runtime/sound.h"

namespace {

struct FurnaceRow {
  Sprite cold{}, burning{};
  double hurry = 6;   // frames between two gifts of a star shard
  double drain = 50;  // energy that it takes when charmed
};
struct FurnaceKind : MachineKind {
  FurnaceRow furnace{};
};

// Throws out energy every twenty seconds; for a star shard ten times at once.
class Furnace : public Machine {
 public:
  bool started = false;  // it has begun to work
  FIELDS(Machine, started)

  enum FurnaceAlarm { Produce = 0, Hurry = 1, HurryOver = 2 };  // the waves hold the first one once they are over

  void step() override {
    Machine::step();
    sprite_index = unable ? furnace().cold : furnace().burning;
    shining = !unable;
    image_speed = stopped ? 0 : 0.5;
    if (stopped) return;
    // Where nothing is produced the alarm is set too far off to fire, though a shard still
    // overrides it by setting it to 1.
    if (!started) alarm[Produce] = produces_nothing() ? never : 150;
    started = true;
    glow_before(*this, alarm[Produce]);
    if (star_power) return;
    // Without a shard both alarms are wound back on every running step; a shard lets them run.
    // Gifts then come at about 6, 12, 18 and so on up to 60 frames, ten in all; with a hurry of 10
    // there are six.
    alarm[Hurry] = 5;
    alarm[HurryOver] = 60;
  }

  void alarm_event(int number) override {
    if (number == Produce) {
      produce();
    } else if (number == Hurry) {
      alarm[Hurry] = furnace().hurry;
      alarm[Produce] = 1;
    } else {
      star_power = 0;
      alarm[Hurry] = -1;
    }
  }

  void destroy() override {
    Machine::destroy();
    // The games in which it gives nothing while it works are those in which it pays when
    // destroyed.
    throw_out("Redstone", player_sends_monsters() ? 4 : waves_are_called() ? 15 : 0);
  }

 protected:
  void throw_out(KindName item, int count) {
    for (int i = 0; i < count; ++i) item_create(x, z, 1, item);
  }
  virtual void give() { throw_out("Redstone", 1); }
  virtual double interval() const {
    // Indexed by difficulty, which has to be 0 to 3.
    constexpr double intervals[] = {600, 600, 680, 740};
    return intervals[situation().difficulty];
  }

 private:
  static constexpr double never = 1e15;
  const FurnaceRow& furnace() const { return static_cast<const FurnaceKind&>(kind()).furnace; }
  static bool waves_are_called() { return situation().minigame == minigame::called_waves; }
  static bool produces_nothing() { return player_sends_monsters() || waves_are_called(); }
  void produce() {
    if (on_players_side()) {
      give();
      sound_play(star_power ? sndPotion : sndThrow, {.priority = 10});
      alarm[Produce] = produces_nothing() ? never : interval();
    } else {
      energy_add(-furnace().drain);
      alarm[Produce] = 680;
    }
  }
};

// Gives more, and rubies; for a star shard golden balls as well.
class GoldenFurnace : public Furnace {
 protected:
  double interval() const override { return 680; }
  void give() override {
    throw_out("Redstone", 2);
    throw_out("Ruby", 1);
    if (!star_power) return;
    const double aside = random_range(-1.5, 4.5), up = random_range(0, 60), ahead = random_range(10, 30);
    Bullet& ball = bullet_create(x + 10 * image_xscale, z, height, kind::GoldenBall, 80, ahead, up, aside, party);
    ball.owner = this;
    ball.row = row;
  }
};

}  // namespace

const FurnaceKind furnace{{{"Furnace", &kind::Machine, make<::Furnace>, {.sprite = sprFurnace}},
                           {.glow = {.size = 60, .colour = colour::yellow, .strength = 0.7, .reveals = 40}}},
                          {.cold = sprFurnace, .burning = sprBurningFurnace}};
const FurnaceKind golden_furnace{
    {{"GoldenFurnace", &kind::Machine, make<::GoldenFurnace>, {.sprite = sprGoldenFurnace}},
     {.hp = 600, .glow = {.size = 120, .colour = colour::orange, .strength = 0.8}}},
    {.cold = sprGoldenFurnace, .burning = sprBurningGoldenFurnace, .hurry = 10, .drain = 25}};
// References, not copies: a copy as MachineKind would lose the FurnaceRow that furnace() casts
// back to.
const MachineKind &kind::Furnace = furnace, &kind::GoldenFurnace = golden_furnace;
