/*
 * Grows star shards out of those it holds. step() moves a shard from star_power into the count,
 * adds progress by that count and throws out a new shard at each full round; destroy() gives back
 * those inside, and compose() shows them circling.
 */
#include "assets.h"
#include "combat/factories.h"
#include "combat/machine_painter.h"
#include "core/countdown.h"
#include "kinds.h"
#include "level/level_table.h"
#include "runtime/numbers.h"

// Star shards put into it bring forth others.
class GiantBowl : public Machine {
 public:
  static constexpr int most = 8;
  static constexpr double full = 4500;
  int shards = 0;
  double progress = 0;                   // towards the next shard
  double angle = 0, distance_phase = 0;  // of those that circle above it
  FIELDS(Machine, shards, progress, angle, distance_phase)

  void create() override {
    Machine::create();
    if (hardest()) hp = max_hp = 1;
  }

  void step() override {
    Machine::step();
    if (stopped) return;
    takes_no_star_shard = shards >= most;
    // Below the hardest level one shard adds 0.85 a frame and takes about 5300 frames; eight add
    // 2.6 and take about 1730.
    if (!global::TimeStopping) progress += hardest() ? shards / 8.0 + 0.5 : shards / 4.0 + 0.6;
    if (progress >= full) {
      // Keeps what is left over for the next round.
      progress -= full;
      star_shard_create(x, y);
    }
    if (star_power) {
      star_power = 0;
      shards += 1;
    }
    // The sum above adds something even to an empty bowl, so this holds it at zero.
    if (!shards) progress = 0;
    angle = std::fmod(angle + 10, 360);
    distance_phase = std::fmod(distance_phase + 0.1, 2 * std::numbers::pi);
    // It flickers ever faster towards the end.
    const double flicker = (std::sin(std::pow(progress / 600, 3)) + 1) / 2 * (progress - full / 2) / full;
    // Below half of full the last factor is negative, so there is no flicker until progress passes
    // 2250.
    own_white_alpha = std::max(flicker, 0.0);
  }

  void destroy() override {
    Machine::destroy();
    for (int i = 0; i < shards; ++i) star_shard_create(x, y);
  }

  void compose(MachinePainter& paint) const override {
    Machine::compose(paint);
    const double distance = 24 + 8 * std::sin(distance_phase);
    for (int i = 1; i <= shards; ++i) {
      const double at = angle + 360.0 * i / shards;
      paint.part(sprBowlStarShard, 0, along_x(distance, at), -8 + along_y(distance, at) / 2, {.turned = true});
    }
  }

 private:
  static bool hardest() { return situation().difficulty >= difficulty::hardest; }
};

const MachineKind kind::GiantBowl{{"GiantBowl", &kind::Machine, make<::GiantBowl>, {.sprite = sprGiantBowl}},
                                  {.hp = 100}};
