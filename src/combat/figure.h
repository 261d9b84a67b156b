#pragma once
#include <array>
#include <functional>
#include <span>

#include "joints.h"
#include "rows.h"
#include "runtime/canvas.h"

// Figures are put together from limbs that turn about their joints. How each one is made stands in assets/figures.tsv:
// a new monster needs a few rows there and no drawing code.
struct Limb {
  enum Shows : char { Always, InBoat, WithFlag, WithRallyFlag, Worn, Black, Own, Carried };
  enum class Wear : char { None, Half, Thirds, Early, Late, Variant };  // worn from so much health on, or as it is told
  Sprite sprite;
  int frame;
  double x, y;   // of its joint: from the feet, in a figure that faces left
  double angle;  // at rest
  int on;        // the limb that it hangs on, from 1; 0: on the figure itself
  Joint joint;   // what turns it
  bool against;  // the other way round
  Shows shows;
  Wear wear;
  double scale;
};
struct Figure {
  const char* name;
  std::span<const Limb> limbs;
};
std::span<const Figure> all_figures();
const Figure* find_figure(std::string_view name);  // nullptr: there is none

// Degrees for most of them. Some stretch or turn round what they belong to, and have a value of their own at rest.
using JointValues = std::array<double, static_cast<size_t>(Joint::count)>;
inline constexpr double seen_from_front = 7;  // `alternation`; the other way round from behind
constexpr JointValues joints_at_rest() {
  using enum Joint;
  JointValues values{};
  for (const Joint factor : {skirt_xscale, skirt_yscale, inner_upper_arm_yscale, outer_upper_arm_yscale})
    values[static_cast<size_t>(factor)] = 1;
  values[static_cast<size_t>(alternation)] = seen_from_front;
  return values;
}

struct LimbPicture {
  Sprite sprite;  // none: not shown
  double frame;
};

// How it stands at the moment.
class Pose {
 public:
  double x = 0, y = 0, xscale = 1, yscale = 1, angle = 0;
  Colour blend = colour::white;
  double alpha = 1;
  std::array<double, 4> tint{}, armour_tint{};  // strengths of the monster shader
  Colour armour_blend = colour::white;

  double health = 1;  // the share that is left
  bool torn = false;  // so little that the body shows it
  int variant = 0;    // frame of the limbs that differ from one to the next: a lit face, a head of three kinds
  int flag = 0;       // an Equipment::Flag
  bool flag_torn = false;
  bool boat = false, legs = true;
  Sprite lost;                         // a limb that it has no more; none: whole
  std::span<const PictureSwap> looks;  // other pictures for some limbs
  Sprite armour;                       // what it wears; none: nothing
  int armour_frame = 0;
  double armour_down = 0;  // so much lower than on its head: for want of one, it sits on the collar
  std::function<LimbPicture(const Limb&, LimbPicture usual)> picture;  // for those who change more than that

  void sink(double depth);  // lower by so much along its own tilt: on bent legs

  double& operator[](Joint joint) { return joints_[static_cast<size_t>(joint)]; }
  double operator[](Joint joint) const { return joints_[static_cast<size_t>(joint)]; }

 private:
  JointValues joints_ = joints_at_rest();
};

// Where a limb has come to.
struct LimbPlace {
  double x = 0, y = 0;
  double turn = 0;  // what hangs on it turns as far
};
Point beside(const LimbPlace& place, double xscale, double yscale, double dx, double dy);  // turned with it
LimbPlace place_limb(const Figure& figure, const Limb& limb, const Pose& pose);
const Limb* find_limb(const Figure& figure, Sprite sprite);  // the first that shows it; nullptr: none

// `own` draws the limbs that the table leaves to the kind's own code, at their place in the order.
using OwnLimb = std::function<void(const Limb&, const LimbPlace&)>;
void draw_figure(const Figure& figure, const Pose& pose, const OwnLimb& own = {});
