#pragma once
#include "machine.h"
#include "runtime/canvas.h"

// Draws a machine part by part. Each part is laid down up to three times: itself, in magenta light while it is charmed,
// a white flash and a black curtain. A machine that is more than its sprite overrides `compose`:
//   void Dispenser::compose(MachinePainter& paint) const {
//     paint.part(sprPlankPillar, 1);
//     paint.part(sprDispenserHead, 0, recoil_x);
//   }
struct PartLook {
  bool turned = false;                       // the offset turns with the machine
  double xscale = 1, yscale = 1, angle = 0;  // on top of the machine's own
  double alpha = 1;                          // of all passes
  Colour blend = colour::white;
  double white = 0;              // more flash than the machine's
  Shader shader = Shader::None;  // of the part itself, not of its flashes
};

class MachinePainter {
 public:
  explicit MachinePainter(const Machine& machine) : machine_(machine), x_(machine.x), y_(machine.y) {}
  // Its mere shape at another place, without flashes: for what is wrapped round it.
  MachinePainter(const Machine& machine, double x, double y) : machine_(machine), x_(x), y_(y), shape_only(true) {}

  void part(Sprite sprite, double frame, double dx = 0, double dy = 0, const PartLook& look = {});
  // Only a rectangle of the picture, whose top left comes to the offset.
  void cut(Sprite sprite, double frame, const Box& part, double dx, double dy, const PartLook& look = {});

 private:
  template <typename Draw>
  void passes(const PartLook& look, Draw draw);

  const Machine& machine_;
  const double x_, y_;

 public:
  const bool shape_only = false;
};
