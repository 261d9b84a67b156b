// The figures and machines of the test room: no battle, just something to look at while drawing.
#include <array>

#include "assets.h"
#include "figure.h"
#include "runtime/world.h"

namespace {

using Swing = Limb::Swing;

// The far arm stands first and the near one last, with legs, body and head between them. Offsets
// go up from the feet, so y is negative.
constexpr std::array zombie{Limb{sprZombieArm, 1, 10, -70, Swing::Arms},  Limb{sprZombieLeg, 1, 7, -40, Swing::Legs},
                            Limb{sprZombieLeg, 1, 10, -36, Swing::LegsAgainst}, Limb{sprZombieBody, 0, 8, -36},
                            Limb{sprZombieHead, 0, 10, -73}, Limb{sprZombieArm, 1, 14, -66, Swing::Arms}};
constexpr std::array skeleton{Limb{sprSkeletonArm, 1, 10, -66, Swing::Arms}, Limb{sprSkeletonLeg, 1, 11, -40, Swing::Legs},
                              Limb{sprSkeletonLeg, 1, 15, -36, Swing::LegsAgainst}, Limb{sprSkeletonBody, 0, 13, -33},
                              Limb{sprSkeletonHead, 0, 13, -68}, Limb{sprSkeletonArm, 1, 14, -62, Swing::Arms}};
constexpr std::array imp{Limb{sprImpArm, 0, 1, -44, Swing::Arms}, Limb{sprImpLeg, 0, 2, -24, Swing::Legs},
                         Limb{sprImpLeg, 0, 5, -21, Swing::LegsAgainst}, Limb{sprImpBody, 0, 4, -20},
                         Limb{sprImpHead, 0, 4, -44}, Limb{sprImpArm, 0, 6, -39, Swing::Arms}};

struct WalkerKind : Kind {
  // Only a view: the limbs must outlive the kind, as the constant arrays above do.
  std::span<const Limb> limbs;
  double pace;  // pixels a frame
};

// Walks to the left and comes back from the right.
class ParadeWalker : public Instance {
 public:
  double phase = 0;
  FIELDS(Instance, phase)

  void create() override {
    // Walkers that start at different places are thereby out of step with each other.
    phase = x;
    depth = -y;
  }
  void step() override {
    phase += 1;
    x -= row().pace;
    // At two thirds of a pixel a frame, the 840 pixels from 1040 to 200 take about 1260 frames.
    if (x < 200) x = 1040;
  }
  void draw() override {
    draw_sprite(sprShadow, 0, x, y, {.blend = colour::black, .alpha = 0.3});
    // The swings depend on the frames alone, not on the pace: about 44 frames for the arms and 31
    // for the legs.
    draw_figure(row().limbs, {.x = x, .y = y, .arms = 5 * std::sin(phase / 7), .legs = 25 * std::sin(phase / 5)});
  }

 private:
  // The cast holds because each kind that makes a ParadeWalker is a WalkerKind.
  const WalkerKind& row() const { return static_cast<const WalkerKind&>(kind()); }
};

class ParadeMachine : public Instance {
 public:
  // 32 nearer than a walker on the same line: at y 300 it has the depth of a walker at 332.
  void create() override { depth = -y - 32; }
};

// The pace is written 2.0 / 3 because 2 / 3 in whole numbers would be 0 and the zombie would stand
// still.
const WalkerKind ParadeZombie{{"ParadeZombie", nullptr, make<ParadeWalker>, {.sprite = sprZombie}}, zombie, 2.0 / 3};
const WalkerKind ParadeSkeleton{{"ParadeSkeleton", nullptr, make<ParadeWalker>, {.sprite = sprSkeleton}}, skeleton, 0.8};
const WalkerKind ParadeImp{{"ParadeImp", nullptr, make<ParadeWalker>, {.sprite = sprImp}}, imp, 1.5};
const Kind ParadeDispenser{"ParadeDispenser", nullptr, make<ParadeMachine>, {.sprite = sprDispenser}};
const Kind ParadeFurnace{"ParadeFurnace", nullptr, make<ParadeMachine>, {.sprite = sprFurnace}};
const Kind ParadeWall{"ParadeWall", nullptr, make<ParadeMachine>, {.sprite = sprObsidian}};

}  // namespace
