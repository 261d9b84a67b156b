// The lady of the cape glides in, lands, and loses her head. The rest of her stands there and takes the blows.
#include "assets.h"
#include "castle_boss.h"
#include "vezidevad_head.h"

namespace {

using enum Joint;
enum Action { Debut = 1, Faint };  // none while she glides

using Targets = std::vector<Puppet::Target>;
Targets trunk(double body_angle, double skirt_angle, double skirt_x, double skirt_y) {
  return {{Joint::tilt, 0},       {head, 0}, {body, body_angle}, {skirt, skirt_angle}, {skirt_xscale, skirt_x},
          {skirt_yscale, skirt_y}};
}
Targets arms(double RU, double LU, double RL, double LL) {
  return {{RUarm, RU}, {LUarm, LU}, {RLarm, RL}, {LLarm, LL}};
}
Targets legs(double RU, double LU, double RL, double LL, double R, double L) {
  return {{RUleg, RU}, {LUleg, LU}, {RLleg, RL}, {LLleg, LL}, {Rfoot, R}, {Lfoot, L}};
}
Targets cape(double R, double L) { return {{RcapeT, R}, {LcapeT, L}}; }
// Keeps the order of the parts and drops no duplicates, so a joint may be named twice.
Targets all(std::initializer_list<Targets> parts) {
  Targets together;
  for (const Targets& part : parts) together.insert(together.end(), part.begin(), part.end());
  return together;
}

constexpr auto In = Easing::In, InAndOut = Easing::InAndOut, Linear = Easing::Linear;

// The head is named twice: trunk() gives 0, and the -30 after it wins because create() assigns the
// joints in this order.
const Targets gliding = all({trunk(30, 0, 1.5, 1), {{head, -30}}, arms(30, 30, 0, 0), legs(-45, 15, 90, 0, 0, 0)});
// Placed by the numbers of Action, so the empty entry has to stay in front. Spans may overlap: in
// Faint the body and shins move from 15 to 29 while the arms go through 15 to 22 and 22 to 30.
const Puppet::Action actions[] = {
    {},
    {{{0, 3, Linear, all({trunk(70, -80, 1, 0.7), arms(-70, 60, -20, 0), legs(-160, -70, 90, 90, 0, 0), cape(0, 0)})},
      {30, 60, InAndOut, all({trunk(0, 0, 1, 1), arms(0, 90, 0, 0), legs(0, 0, 0, 0, 0, 0), cape(0, 0)})},
      {60, 70, InAndOut, {{RLleg, 30}}}},
     Puppet::Clamp},
    {{{0, 15, In, all({trunk(0, 0, 1, 1), arms(0, 0, 0, 0), legs(0, 0, 90, 90, 0, 0), cape(0, 0)})},
      {15, 22, Linear, {{RUarm, -10}, {LUarm, -10}}, false},
      {22, 30, Linear, {{RUarm, 10}, {LUarm, 10}}, false},
      {15, 29, Linear, {{body, 20}, {RLleg, 70}, {LLleg, 70}}, false},
      {30, 45, In, all({trunk(90, 0, 0.7, 1), arms(-220, -45, 0, 0), legs(0, 0, 20, 50, 30, 30), cape(-180, 0)})},
      {45, 55, In, {{RUarm, -180}, {RLleg, 0}, {LLleg, 30}}}},
     Puppet::Clamp},
};

// How she slides along meanwhile: fastest in the middle of the way, and a little back at both ends.
struct Slide {
  Action action;
  // The speed peaks at `from` + `half`: 30 to 60 with a half of 15 peaks at 45. Whoever moves
  // `from` or `to` has to adapt `half` as well.
  double from, to, fastest, half;
};
constexpr Slide slides[] = {
    {Debut, 30, 60, 0.5, 15}, {Faint, 0, 15, 0.5, 15}, {Faint, 15, 29, 0.75, 7.5}, {Faint, 30, 45, 3, 7.5}};

class Vezidevad : public CastleBoss {
 public:
  bool has_head = true;
  // Degrees a frame by which each flap is falling; back to 0 as soon as it lies on its arm.
  double left_cape_speed = 0, right_cape_speed = 0;
  FIELDS(CastleBoss, has_head, left_cape_speed, right_cape_speed)

  void create() override {
    CastleBoss::create();
    for (const Puppet::Target& joint : gliding) puppet[joint.value] = joint.to;
    puppet.save();
    height = 80;
    xspeed = -14;
  }

  void step() override {
    CastleBoss::step();
    if (pausing) return;
    end_fight();
    swing(Lcape, LUarm, left_cape_speed, -1);
    swing(Rcape, RUarm, right_cape_speed, 1);
    if (fall()) {
      xspeed = 0;
      // If she is dead by the time she lands, Debut is left out, and with it the throw of the
      // head.
      if (!dead) puppet.play(Debut);
    }
    if (dead && !puppet.playing(Faint)) puppet.play(Faint);
    // Has to run before the slides and the throw, since both ask how far the puppet has come.
    puppet.run(actions, speed_modifier);
    for (const Slide& slide : slides) slide_along(slide);
    if (puppet.passes(Debut, 1)) throw_head();
    mode = Walking;
    cast_shadow(x, 400);
  }

 protected:
  // She stands on her longer leg.
  Pose pose() const override {
    Pose pose = CastleBoss::pose();
    // swing() measures the flaps against the arms and leaves the top of the cape out of it, so the
    // top's own turn is taken off here.
    pose[Lcape] -= pose[LcapeT], pose[Rcape] -= pose[RcapeT];
    const double hips = pose.angle + pose[body];
    const auto leg = [&](Joint thigh, Joint shin) {
      return leg_reach(hips + pose[thigh], hips + pose[thigh] + pose[shin], {5, 22.5});
    };
    constexpr double upright = 45;
    // If the longer leg reaches 40, she sinks by 5, and that foot stays on the ground while the
    // knees bend.
    pose.sink(upright - std::max(leg(LUleg, LLleg), leg(RUleg, RLleg)));
    return pose;
  }

  LimbPicture picture_of(const Limb& limb, LimbPicture usual) const override {
    const bool right_leg = limb.joint == RUleg || limb.joint == RLleg || limb.joint == Rfoot;
    // An empty picture hides the limb. While the right leg goes first, its usual entries are
    // hidden here and draw_own_limb() draws its Own entries instead. Both must ask
    // right_leg_first(), or the leg would show twice or not at all.
    if ((limb.joint == head && !has_head) || (right_leg && limb.shows != Limb::Own && right_leg_first())) return {};
    return usual;
  }

  void draw_own_limb(const Limb& limb, const LimbPlace& place) const override {
    if (limb.sprite != sprVezidevadCape) {
      if (right_leg_first()) draw_limb(limb, place);
    } else if (limb.frame == 0) {
      // The back of the cape, spread between the tops and the lower edges of both flaps.
      draw_cloth(0, {point_on(RcapeT, 0, 0), point_on(Rcape, 0, edge),  //
                     point_on(LcapeT, 0, 0), point_on(Lcape, 0, edge)});
    } else if (puppet[Lcape] < 0) {
      // The left flap seen from its other side, a triangle. Its third corner is the flap's top
      // moved along the body by the length of an edge, so the cloth follows when she bends.
      const Point top = point_on(Lcape, 0, 0), down = point_on(body, 0, edge), waist = point_on(body, 0, 0);
      draw_cloth(1, {point_on(Lcape, 0, edge), top, {top.x + down.x - waist.x, top.y + down.y - waist.y}});
    }
  }

 private:
  static constexpr double edge = 26;  // length of the cape's edges

  bool right_leg_first() const { return puppet.playing(Debut) && puppet.frame > 30; }

  // Each edge of the cape falls onto the arm below it, and goes along when that arm moves.
  void swing(Joint flap, Joint arm, double& speed, double weight) {
    // `weight` is also the direction of the fall: 1 for growing angles, -1 for shrinking ones. A
    // right flap at 0 over an arm at 30 goes to 1, 3, 6, 10, 15, 21, 28, and in the eighth frame
    // it would pass 30 and is laid on the arm. An arm that comes up against it takes it along at
    // once.
    const double under = puppet[arm];
    double& angle = puppet[flap];
    if ((under - angle) * weight >= 0) speed += weight;
    angle += speed;
    if ((under - angle) * weight <= 0) angle = under, speed = 0;
  }

  void slide_along(const Slide& slide) {
    const double frame = puppet.ran_frame();
    if (!puppet.ran(slide.action) || frame < slide.from || frame > slide.to) return;
    // -1 at `from` and 0 in the middle, which makes the speed a parabola: in Debut it is 0 at
    // frame 30, 0.375 at 37.5 and 0.5 at 45.
    const double off = (frame - slide.from - slide.half) / slide.half;
    x -= speed_modifier * slide.fastest * (1 - off * off);
  }

  void throw_head() {
    // From now on picture_of() hides her own head, so the thrown one takes its place.
    has_head = false;
    const LimbPlace neck = place_of(head);
    const int heads = situation().difficulty == difficulty::hardest ? 2 : 1;
    // The neck's place on the screen becomes a height over her own y. Only the last of two heads
    // counts as the second.
    for (int i = 0; i < heads; ++i) throw_vezidevad_head(*this, neck.x, y - neck.y, neck.turn, i == 1);
  }

  void draw_limb(const Limb& limb, const LimbPlace& place) const {
    draw_sprite(limb.sprite, limb.frame, place.x, place.y,
                {image_xscale, image_yscale, place.turn, image_blend, image_alpha});
  }

  // Corners in the order of a strip: down the far edge, then down the near one
  void draw_cloth(double frame, std::initializer_list<Point> corners) const {
    std::vector<Vertex> strip;
    for (const Point& corner : corners) {
      const size_t i = strip.size();
      // Corners 0 to 3 get the texture places (0, 0), (0, 1), (1, 0) and (1, 1). Three corners
      // leave the last one out and give a triangle.
      strip.push_back({corner.x, corner.y, double(i / 2), double(i % 2), image_blend, image_alpha});
    }
    draw_strip(sprVezidevadCape, frame, strip);
  }
};

}  // namespace

// The heads look her up by this kind in every step and remove themselves when they find none.
const BossKind vezidevad{{"Vezidevad", &kind::Boss, make<Vezidevad>, {.sprite = sprVezidevadBoss}},
                         {.hp = 15721, .changes = {{{.levels = {3.13_lv}}, {.hp = 25721}}}}};
