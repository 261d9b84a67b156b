#include "puppet_boss.h"

#include <stdexcept>

#include "runtime/numbers.h"

static const Figure& figure_of(const Kind& kind) {
  const Figure* figure = find_figure(kind.name);
  if (!figure) throw std::logic_error(std::string("no figure is called ") + kind.name);
  return *figure;
}

Pose PuppetBoss::pose() const {
  Pose pose;
  pose.x = x, pose.y = y;
  pose.xscale = image_xscale, pose.yscale = image_yscale, pose.angle = image_angle;
  pose.blend = image_blend;
  pose.alpha = image_alpha;
  pose.tint = tint();
  pose.picture = [this](const Limb& limb, LimbPicture usual) { return picture_of(limb, usual); };
  puppet.take(pose);
  return pose;
}

void PuppetBoss::draw_limbs(const Pose& pose) const {
  draw_figure(figure_of(kind()), pose,
              [this](const Limb& limb, const LimbPlace& place) { draw_own_limb(limb, place); });
}

void PuppetBoss::draw_body(double at_x, double at_y) const {
  Pose there = pose();
  there.x += at_x - x, there.y += at_y - y;
  draw_figure(figure_of(kind()), there);
}

void PuppetBoss::draw() {
  if (canvas::enabled()) draw_limbs(pose());
}

LimbPlace PuppetBoss::place_of(Joint joint) const {
  const Figure& figure = figure_of(kind());
  for (const Limb& limb : figure.limbs)
    if (limb.joint == joint) return place_limb(figure, limb, pose());
  return {x, y, 0};
}

Point PuppetBoss::point_on(Joint joint, double dx, double dy) const {
  return beside(place_of(joint), image_xscale, image_yscale, dx, dy);
}

double leg_reach(double thigh_turn, double shin_turn, Point bone) {
  double reach = 0;
  for (const double turn : {thigh_turn, shin_turn})
    reach += bone.y * std::cos(turn * degrees) - bone.x * std::sin(turn * degrees);
  return std::max(reach, 0.0);
}
