#include "figure.h"

#include "runtime/numbers.h"

void draw_figure(std::span<const Limb> limbs, const Pose& pose) {
  // A mirrored figure turns and swings the other way round.
  const double facing = sign(pose.xscale) * sign(pose.yscale), body = facing * pose.angle;
  const double c = std::cos(body * degrees), s = std::sin(body * degrees);
  for (const Limb& limb : limbs) {
    const double swing = limb.swing == Limb::Swing::Arms          ? pose.arms
                         : limb.swing == Limb::Swing::Legs        ? pose.legs
                         : limb.swing == Limb::Swing::LegsAgainst ? -pose.legs
                                                                  : 0;
    draw_sprite(limb.sprite, limb.frame, pose.x + pose.xscale * limb.x * c + pose.yscale * limb.y * s,
                pose.y + pose.yscale * limb.y * c - pose.xscale * limb.x * s,
                {pose.xscale, pose.yscale, body + facing * swing, pose.blend, pose.alpha});
  }
}
