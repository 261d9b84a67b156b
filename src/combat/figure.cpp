/*
 * Draws jointed figures from a table of limbs and a pose. draw_figure goes through the limbs in
 * the table's order, so later ones cover earlier ones, and asks for each whether it is shown, with
 * which picture, where and how large. Its place is found by climbing to the limb it hangs on and
 * so on up to the figure itself, which is how a turn of the body reaches a hand. Only Pose::sink
 * changes a pose; all else here reads it.
 */
#include "figure.h"

#include <unordered_map>

#include "monster_table.h"
#include "runtime/numbers.h"

const Figure* find_figure(std::string_view name) {
  // Built at the first call. The keys and pointers lead into the table, which has to outlive the
  // map; of two figures with one name the later is found.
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
  // Since y grows downwards, a positive turn is anticlockwise: with a turn of 90 and scales of 1,
  // an offset of 10 in x ends up 10 above the place.
  const double c = std::cos(place.turn * degrees), s = std::sin(place.turn * degrees);
  return {place.x + xscale * dx * c + yscale * dy * s, place.y + yscale * dy * c - xscale * dx * s};
}

void Pose::sink(double depth) {
  // The same way as `beside` goes for dx 0 and dy `depth`: an upright figure only moves down, a
  // tilted one sideways too.
  const double turn = facing(*this) * angle * degrees;
  x += yscale * depth * std::sin(turn);
  y += yscale * depth * std::cos(turn);
}

// An upper arm can be stretched, and with it the way to all that hangs below it.
static double stretch_of(const Limb& limb, const Pose& pose) {
  if (limb.joint == Joint::inner_upper_arm) return pose[Joint::inner_upper_arm_yscale];
  if (limb.joint == Joint::outer_upper_arm) return pose[Joint::outer_upper_arm_yscale];
  return 1;
}
static double stretch_below(const Figure& figure, const Limb& limb, const Pose& pose) {
  const double own = stretch_of(limb, pose);
  // The nearest stretched limb on the way up decides; stretches aren't multiplied. `on` counts
  // from 1, hence the minus 1 for the index.
  return own != 1 || !limb.on ? own : stretch_below(figure, figure.limbs[static_cast<size_t>(limb.on - 1)], pose);
}
// Shoulders and hips change sides when a body turns round.
static bool turns_round(const Limb& limb) {
  using enum Joint;
  return limb.joint == RUarm || limb.joint == LUarm || limb.joint == RUleg || limb.joint == LUleg;
}

LimbPlace place_limb(const Figure& figure, const Limb& limb, const Pose& pose) {
  // The start for limbs that hang on nothing. The recursion below ends at one of these, so limbs
  // must not hang on each other in a ring.
  LimbPlace root{pose.x, pose.y, facing(pose) * pose.angle};
  double dx = limb.x, dy = limb.y;
  if (limb.on) {
    const Limb& parent = figure.limbs[static_cast<size_t>(limb.on - 1)];
    root = place_limb(figure, parent, pose);
    // The table measures every joint from the feet, but an offset from the parent is needed: a
    // parent at y -60 and a limb at -40 give 20.
    dx -= parent.x, dy -= parent.y;
    // At 7 the offset stays as it is, at 0 both sides meet in the middle, and at -7 they have
    // changed places.
    if (turns_round(limb)) dx *= pose[Joint::alternation] / seen_from_front;
    dy *= stretch_below(figure, parent, pose);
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
    case Limb::WithFlag: return pose.flag == Equipment::WaveFlag;
    case Limb::WithRallyFlag: return pose.flag == Equipment::RallyFlag;
    case Limb::Worn: return pose.armour == limb.sprite;
    case Limb::Carried: return false;  // an instance of its own, which only takes its place from here
    default: return true;
  }
}

static double frame_of(const Limb& limb, const Pose& pose) {
  if (limb.shows == Limb::Worn) return pose.armour_frame;
  if (limb.shows == Limb::WithFlag || limb.shows == Limb::WithRallyFlag) return pose.flag_torn;
  if (limb.wear == Limb::Wear::Half) return pose.torn;
  // Above two thirds of health this gives frame 0, at 0.5 frame 1 and at 0.3 frame 2; the last
  // comparison itself yields the 0 or 1.
  if (limb.wear == Limb::Wear::Thirds) return pose.health <= 1 / 3.0 ? 2 : pose.health <= 2 / 3.0;
  if (limb.wear == Limb::Wear::Early) return pose.health <= 2 / 3.0;
  if (limb.wear == Limb::Wear::Late) return pose.health <= 1 / 3.0;
  if (limb.wear == Limb::Wear::Variant) return pose.variant;
  return limb.frame;
}

static LimbPicture picture_of(const Limb& limb, const Pose& pose) {
  LimbPicture usual{limb.sprite, frame_of(limb, pose)};
  for (const PictureSwap& look : pose.looks)
    if (look.usual == limb.sprite) {
      usual.sprite = look.now;
      break;
    }
  // The pose's own function comes last, so it sees the swapped sprite and may overrule it.
  return pose.picture ? pose.picture(limb, usual) : usual;
}

static Point scale_of(const Limb& limb, const Pose& pose) {
  // A negative scale mirrors a limb sideways only; without the absolute value it would stand on
  // its head as well.
  Point scale{pose.xscale * limb.scale, pose.yscale * std::abs(limb.scale) * stretch_of(limb, pose)};
  if (limb.joint == Joint::skirt) scale.x *= pose[Joint::skirt_xscale], scale.y *= pose[Joint::skirt_yscale];
  return scale;
}

void draw_figure(const Figure& figure, const Pose& pose, const OwnLimb& own) {
  for (const Limb& limb : figure.limbs) {
    if (!shown(limb, pose)) continue;
    const LimbPicture picture = picture_of(limb, pose);
    // A picture function can hide a limb by giving no sprite. This holds for limbs left to `own`
    // too, as they are handed over further down.
    if (!picture.sprite) continue;
    LimbPlace place = place_limb(figure, limb, pose);
    const bool worn = limb.shows == Limb::Worn;
    if (worn) {
      // Lowered along the turn of the limb, not straight down, so that it stays in line with a
      // tilted head.
      const Point at = beside(place, pose.xscale, pose.yscale, 0, pose.armour_down);
      place.x = at.x, place.y = at.y;
    }
    // Boats and flags aren't flesh: they keep their colours.
    const bool tinted = limb.shows != Limb::InBoat && limb.shows != Limb::WithFlag && limb.shows != Limb::WithRallyFlag;
    // Stays in force to the end of this pass, so what `own` draws gets the tint as well.
    const ShaderScope shader(tinted ? shdrEnemy : Shader::None, worn ? pose.armour_tint : pose.tint);
    if (limb.shows == Limb::Own) {
      if (own) own(limb, place);
      continue;
    }
    const Colour blend = limb.shows == Limb::Black ? colour::black
                         : worn                    ? pose.armour_blend
                         : tinted                  ? pose.blend
                                                   : colour::white;
    const Point scale = scale_of(limb, pose);
    draw_sprite(picture.sprite, picture.frame, place.x, place.y,
                {scale.x, scale.y, place.turn + facing(pose) * limb.angle, blend, pose.alpha});
  }
}
