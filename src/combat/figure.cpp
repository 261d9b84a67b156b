#include "figure.h"

#include <unordered_map>

#include "assets.h"
#include "runtime/numbers.h"

const Figure* find_figure(std::string_view name) {
  static const std::unordered_map<std::string_view, const Figure*> by_name = [] {
    std::unordered_map<std::string_view, const Figure*> map;
    for (const Figure& figure : all_figures()) map[figure.name] = &figure;
    return map;
  }();
  const auto found = by_name.find(name);
  return found == by_name.end() ? nullptr : found->second;
}

const Limb* find_limb(const Figure& figure, Sprite sprite) {
  for (const Limb& limb : figure.limbs)
    if (limb.sprite == sprite) return &limb;
  return nullptr;
}

// A mirrored figure turns and swings the other way round.
static double facing(const Pose& pose) { return sign(pose.xscale) * sign(pose.yscale); }

Point beside(const LimbPlace& place, double xscale, double yscale, double dx, double dy) {
  const double c = std::cos(place.turn * degrees), s = std::sin(place.turn * degrees);
  return {place.x + xscale * dx * c + yscale * dy * s, place.y + yscale * dy * c - xscale * dx * s};
}

LimbPlace place_limb(const Figure& figure, const Limb& limb, const Pose& pose) {
  LimbPlace root{pose.x, pose.y, facing(pose) * pose.angle};
  double dx = limb.x, dy = limb.y;
  if (limb.on) {
    const Limb& parent = figure.limbs[static_cast<size_t>(limb.on - 1)];
    root = place_limb(figure, parent, pose);
    dx -= parent.x, dy -= parent.y;
  }
  const Point joint = beside(root, pose.xscale, pose.yscale, dx, dy);
  const double swing = limb.joint == Joint::none ? 0 : limb.against ? -pose[limb.joint] : pose[limb.joint];
  return {joint.x, joint.y, root.turn + facing(pose) * swing};
}

static bool shown(const Limb& limb, const Pose& pose) {
  const bool leg = limb.joint == Joint::leg || limb.joint == Joint::ileg || limb.joint == Joint::oleg;
  if ((leg && !pose.legs) || (pose.lost && limb.sprite == pose.lost)) return false;
  switch (limb.shows) {
    case Limb::InBoat: return pose.boat;
    case Limb::WithFlag: return pose.flag == 1;
    case Limb::WithRallyFlag: return pose.flag == 2;
    case Limb::Worn: return pose.armour == limb.sprite;
    case Limb::Carried: return false;  // an instance of its own, which only takes its place from here
    default: return true;
  }
}

static int frame_of(const Limb& limb, const Pose& pose) {
  if (limb.shows == Limb::Worn) return pose.armour_frame;
  if (limb.shows == Limb::WithFlag || limb.shows == Limb::WithRallyFlag) return pose.flag_torn;
  if (limb.wear == Limb::Wear::Half) return pose.torn;
  if (limb.wear == Limb::Wear::Thirds) return pose.health <= 1 / 3.0 ? 2 : pose.health <= 2 / 3.0;
  if (limb.wear == Limb::Wear::Early) return pose.health <= 2 / 3.0;
  if (limb.wear == Limb::Wear::Late) return pose.health <= 1 / 3.0;
  if (limb.wear == Limb::Wear::Variant) return pose.variant;
  return limb.frame;
}

static Sprite picture_of(const Limb& limb, const Pose& pose) {
  for (const PictureSwap& look : pose.looks)
    if (look.usual == limb.sprite) return look.now;
  return limb.sprite;
}

void draw_figure(const Figure& figure, const Pose& pose, const OwnLimb& own) {
  for (const Limb& limb : figure.limbs) {
    if (!shown(limb, pose)) continue;
    LimbPlace place = place_limb(figure, limb, pose);
    const bool worn = limb.shows == Limb::Worn;
    if (worn) {
      const Point at = beside(place, pose.xscale, pose.yscale, 0, pose.armour_down);
      place.x = at.x, place.y = at.y;
    }
    // Boats and flags aren't flesh: they keep their colours.
    const bool tinted = limb.shows != Limb::InBoat && limb.shows != Limb::WithFlag && limb.shows != Limb::WithRallyFlag;
    const ShaderScope shader(tinted ? shdrEnemy : Shader::None, worn ? pose.armour_tint : pose.tint);
    if (limb.shows == Limb::Own) {
      if (own) own(limb, place);
      continue;
    }
    const Colour blend = limb.shows == Limb::Black ? colour::black
                         : worn                    ? pose.armour_blend
                         : tinted                  ? pose.blend
                                                   : colour::white;
    draw_sprite(picture_of(limb, pose), frame_of(limb, pose), place.x, place.y,
                {pose.xscale * limb.scale, pose.yscale * std::abs(limb.scale), place.turn + facing(pose) * limb.angle,
                 blend, pose.alpha});
  }
}
