/*
 * Runs the heads that the lady throws. One rolls over the ground until its alarm lets it fly,
 * rises, splits into five, one for each row, and then each goes round through Roam, Tethered and
 * LineUp. In the air flying_frame is the clock: fly() raises it, the laser starts just before
 * `full`, and when pattern_timer runs out the clock goes back to `risen`. step() moves and burns;
 * pre_draw() and draw() show trail, warnings and laser from the state it leaves. The lady rules
 * them: they take her alpha, faint when she is dead and vanish when she is gone.
 */
#include "vezidevad_head.h"

#include "assets.h"
#include "combat/factories.h"
#include "combat/field.h"
#include "combat/figure.h"
#include "core/countdown.h"
#include "core/easing.h"
#include "level/level_table.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/world.h"
#include "target_mark.h"
#include "trail.h"

namespace {

TrailSurface magenta_shadows({255, 0, 255}, 0.5, 4);

class VezidevadHead : public Boss {
 public:
  // The order counts: fly() adds one to go on and turns from LineUp back to Roam.
  enum Pattern { Split, Roam, Tethered, LineUp };  // the first once, the others in turn

  bool second = false;      // of the two that she throws at the hardest difficulty
  bool flying = false;      // rolls over the ground until then
  double flying_frame = 0;  // up to `full`: it rises, then glides without its laser, then it attacks
  double take_off_angle = 0;
  int pattern = Split;
  double pattern_timer = attack;
  bool splitting = false;                    // on the way to its row
  double target_z = 0;                       // ground line of that row
  double tether_x = 0, tether_z = 0;         // what it is tethered to
  double move_xspeed = -7, move_zspeed = 0;  // when it isn't slowed
  bool shooting_laser = false;
  double laser_angle = forward_down, laser_phase = 0;
  FIELDS(Boss, second, flying, flying_frame, take_off_angle, pattern, pattern_timer, splitting, target_z, tether_x,
         tether_z, move_xspeed, move_zspeed, shooting_laser, laser_angle, laser_phase)

  void create() override {
    Boss::create();
    image_speed = 0;
    shadow.xscale = shadow.yscale = 0.5;
    target_z = z;
    alarm[0] = risen;
  }

  void alarm_event(int) override {
    flying = true;
    take_off_angle = image_angle;
  }

  void put(double at_z, double at_height) {
    position_init(at_z, at_height);
    position_update(-above);
  }

  // Together with the refill of hp in step() this leaves the end to faint(), which waits for the
  // lady's death.
  bool dies_now() const override { return false; }

  void step() override {
    Boss::step();
    position_update(-above);
    if (pausing) return;
    const auto* lady = static_cast<const Boss*>(world().first(vezidevad));
    if (!lady) return remove();
    image_alpha = lady->image_alpha;
    // Has to stay before faint(), which sets hp to 0.
    hp = max_hp;
    bounce(x, move_xspeed, 244, 1012);
    bounce(z, move_zspeed, 88, 660);
    if (lady->dead) faint();
    else if (flying) fly(*lady);
    // The same rolling serves before the flight and after the lady's death, when the head drops
    // from where it flew with the speed it had.
    if (!flying || dead) tumble();
    // Brings the angle to within half a turn of 0, so 350 becomes -10 and the head takes the short
    // way when it straightens up at take-off.
    image_angle = angle_difference(image_angle, 0);
    xspeed = move_xspeed * speed_modifier;
    zspeed = move_zspeed * speed_modifier;
    if (shooting_laser) burn();
  }

  void pre_draw() override {
    flash();  // no limelight: there are up to ten of them, and they shine by themselves
    if (dead) return trail_.forget();
    if (!pausing) trail_.follow(x, y);
    trail_.paint(magenta_shadows, sprite_index, image_index, look());
    if (canvas::enabled()) show_what_burns();
  }

  void draw() override {
    magenta_shadows.show();
    {
      const ShaderScope shader(shdrEnemy, tint());
      draw_sprite(sprite_index, image_index, x, y, look());
    }
    if (shooting_laser) draw_laser();
    else if (gathers()) aim();
  }

 private:
  static constexpr double risen = 30, full = 60, attack = 150;  // frames
  static constexpr double above = 12;                           // its middle over its place
  static constexpr double forward_down = 225;

  Look look() const { return {image_xscale, image_yscale, image_angle, image_blend, image_alpha}; }
  // Stays true while the laser burns, so whoever wants the warning alone has to rule out
  // shooting_laser first.
  bool gathers() const { return !dead && pattern != Split && flying_frame > risen; }

  static void bounce(double& place, double& speed, double from, double to) {
    if (place > from && place < to) return;
    // The sign is set rather than flipped, so a head beyond the edge can't turn back outwards. At
    // 240 with a speed of -7 and an edge at 244, it goes on from 245 with 7.
    speed = place <= from ? std::abs(speed) : -std::abs(speed);
    place = std::clamp(place, from + 1, to - 1);
  }

  // --- On the ground

  void faint() {
    dead = true;
    hp = 0;
    mask_index = empty_shape;
    image_index = 1;
    shooting_laser = false;
  }

  static void slow_down(double& speed) {
    constexpr double friction = 0.1;
    // Takes off what is left when that is less than the friction: 0.05 becomes 0 and doesn't swing
    // to the other side.
    speed -= std::clamp(speed, -friction, friction);
  }

  void tumble() {
    constexpr double weight = 0.5, too_slow_to_bounce = -0.6;
    // Without this rest the weight would pull at a lying head in each frame.
    const bool lies = height <= 0 && std::abs(yspeed) <= 1;
    yspeed = lies ? 0 : yspeed - weight;
    image_angle -= move_xspeed;
    slow_down(move_xspeed);
    if (height > 0) return;
    height = 0;
    // It bounces with two fifths of its speed: -5 becomes 2. From -0.6 upwards a fall ends at 0.
    yspeed = yspeed < too_slow_to_bounce ? -yspeed * 2 / 5 : std::max(yspeed, 0.0);
    slow_down(move_zspeed);
    // If the land is 2 higher on its left than on its right, it gains 1 to the right.
    move_xspeed += (get_land_height(x - 1) - get_land_height(x + 1)) / 2;  // it rolls downhill
  }

  // --- In the air

  void fly(const Boss& lady) {
    // In the air the height comes from the easing below, so no speed of falling may be left over.
    yspeed = 0;
    const double before = flying_frame;
    flying_frame = std::min(flying_frame + speed_modifier, full);
    // True in the one step that crosses the frame, even if a slowed head steps over it by
    // fractions.
    const auto comes_to = [&](double frame) { return before < frame && flying_frame >= frame; };
    const double rising = std::min(flying_frame, risen);
    image_angle = ease_in_and_out(take_off_angle, 0, risen, rising);
    height = ease_in_and_out(0, 80, risen, rising);
    if (pattern == Split) {
      if (comes_to(risen)) split();
      return;
    }
    // A quarter of the way is left after each frame: 100, 25, 6.25. begin_attack() ends it.
    if (splitting) z += (target_z - z) * 3 / 4;
    sweep();
    if (comes_to(full - 1)) begin_attack();
    // Lets the speed of the last attack die away. It skips the step in which begin_attack() has
    // just set a new one.
    if (flying_frame < full - 1) move_xspeed *= 13.0 / 18, move_zspeed *= 13.0 / 18;
    if (flying_frame < full) return;
    if (pattern == Tethered) pull_back();
    if (pattern == LineUp) line_up(lady);
    pattern_timer = alarm_go(pattern_timer, speed_modifier);
    if (!alarm_triggered(pattern_timer)) return;
    pattern = pattern == LineUp ? Roam : pattern + 1;
    shooting_laser = false;
    // Back to `risen` and not to 0: the head stays at its height and gets a pause of nearly 30
    // frames without its laser.
    flying_frame = risen;
    pattern_timer = attack;
  }

  // One for each row
  void split() {
    sound_play(sndBoon);
    constexpr int rows = 5;
    // Four new heads take rows 1 to 4, and this one takes row 5.
    for (int i = 1; i < rows; ++i) {
      auto& other = world().create<VezidevadHead>(kind(), x, z);
      other.put(z, height);
      other.slowed = slowed;
      other.second = second;
      other.flying = true;
      // create() has set the alarm for taking off, but this one is flying already.
      other.alarm[0] = 0;
      other.go_to_row(i);
    }
    go_to_row(rows);
  }
  void go_to_row(int to) {
    pattern = Roam;
    // One frame short of `risen`, so the next step of fly() brings it up to its full height, and
    // with pattern at Roam it doesn't split again.
    flying_frame = risen - 1;
    move_xspeed = move_zspeed = 0;
    take_off_angle = 0;
    splitting = true;
    target_z = row_ground(to);
  }

  void begin_attack() {
    // Heads of several rows attack in the same frame, and one sound is enough for them.
    if (!sound_is_playing(sndLaser1)) sound_play(sndLaser1);
    shooting_laser = true;
    splitting = false;
    tether_x = x, tether_z = z;
    // In LineUp the sweeps start together and stay regular, which show_row() counts on.
    laser_phase = pattern == LineUp ? 0 : laser_phase;
    const double pace = pattern == Roam ? 7 : pattern == Tethered ? 9 : 0, way = random_range(0, 360);
    move_xspeed = along_x(pace, way);
    move_zspeed = along_y(pace, way);
  }

  void pull_back() {
    const double fastest = situation().difficulty == difficulty::hardest ? 14 : 9;
    const auto steer = [fastest](double& speed, double place, double origin) {
      constexpr double slack = 40, pull = 0.3;
      // Within 40 of the tether it flies freely; beyond that it is pulled back by 0.3 a frame on
      // each axis, so it swings to and fro.
      if (std::abs(place - origin) > slack) speed -= std::copysign(pull, place - origin);
      speed = std::clamp(speed, -fastest, fastest);
    };
    steer(move_xspeed, x, tether_x);
    steer(move_zspeed, z, tether_z);
  }

  void line_up(const Boss& lady) {
    // At normal speed 7/8 of the way is covered in a frame. The power keeps this right when
    // slowed: two steps at half speed leave 1/8 as well.
    const double share = 1 - std::pow(1 / 8.0, speed_modifier);
    x += share * (lady.x + (second ? 80 : 40) - x);
    z += share * (target_z - z);
  }

  // --- The laser

  void sweep() {
    const bool regular = pattern == LineUp;
    laser_phase =
        std::fmod(laser_phase + speed_modifier * (regular ? 0.1 : random_range(0, 0.1)), 2 * std::numbers::pi);
    // 180 points level to the left and 270 straight down. LineUp sweeps between these two, the
    // other patterns between 200 and 250.
    laser_angle = forward_down + (regular ? 45 : 25) * std::sin(laser_phase);
  }

  void burn() {
    const Beam beam = beam_now();
    // Kept for draw_laser(), so the picture ends where the beam burnt.
    laser_length_ = beam.length;
    if (beam.victim) beam.victim->take_damage(10, DeathReason::Ordinary, DamageType::Fire);
  }

  struct Beam {
    double length;
    Combatant* victim;
  };
  // It reaches the first of the others in its row, or the ground.
  Beam beam_now() const {
    constexpr double reach = 800, grain = 3;
    std::vector<Combatant*> others;
    world().each<Combatant>(kind::Object, [&](Combatant& other) {
      // Gathered once, so the walk along the beam tests only those it may hit.
      if (other.party != party && other.row == row && other.hp > 0) others.push_back(&other);
    });
    for (double length = 0; length < reach; length += grain) {
      const double at_x = x + along_x(length, laser_angle), at_y = y + along_y(length, laser_angle);
      for (Combatant* other : others)
        if (other->box().holds(at_x, at_y)) return {length, other};
      // Compares the height of this point with the ground below it. From a total_height of 80 over
      // ground at 0, a beam at 225 has to come down by 92 and ends at length 132. Victims are
      // tested first, so one who stands there is hit before the ground is.
      if (total_height + above - (at_y - y) <= get_ground_height(at_x, z)) return {length, nullptr};
    }
    return {reach, nullptr};
  }

  void draw_laser() const {
    const double flicker = random_looks().real(0.8, 1.2);
    for (const Point& eye : eyes()) {
      draw_sprite(sprVezidevadLaser, 0, eye.x, eye.y,
                  {.xscale = laser_length_ / sprite_width(sprVezidevadLaser), .angle = laser_angle});
      draw_sprite(sprVezidevadLaserEnd, 0, eye.x + along_x(laser_length_, laser_angle),
                  eye.y + along_y(laser_length_, laser_angle), {.xscale = flicker, .yscale = flicker});
    }
  }

  // --- What tells of it

  static constexpr Colour burning{255, 80, 90};

  // 0 at frame 30, 0.5 at 45 and 1 at 60.
  double gathered() const { return (flying_frame - risen) / (full - risen); }

  // Beside their lady they sweep the whole row; else each burns the ground before it.
  void show_what_burns() const {
    if (pattern == LineUp) return show_row();
    if (!gathers() || shooting_laser) return;
    const Beam beam = beam_now();
    if (row < 1 || row > last_row()) return;
    mark_place(x + along_x(beam.length, laser_angle), y + along_y(beam.length, laser_angle), 16, {burning, gathered()});
    if (beam.victim) mark_victim(*beam.victim, {.colour = burning, .coming = gathered(), .omen = Omen::Ray});
  }

  void show_row() const {
    // The phase grows by 0.1 a frame and comes to three quarters of its round, about 4.71, after
    // 47 frames; there the sine is -1 and the angle 225 - 45 = 180. Whoever changes the sweep has
    // to change this too.
    constexpr double level_after = 47, house = 260;  // frames of the sweep until the beam lies level
    const double burnt = shooting_laser ? attack - pattern_timer : 0;
    const Instance* lady = world().first(vezidevad);
    // The second head of a row leaves the mark to the first, or it would be drawn twice.
    if (dead || second || !lady || burnt > level_after) return;
    // Runs over the gathering and the sweep together, 30 + 47 frames: when the laser starts it is
    // at 30/77, and at 1 when the beam lies level.
    const double coming = (flying_frame - risen + burnt) / (full - risen + level_after);
    // Where line_up() puts the first head.
    const double from = lady->x + 40;
    mark_row(from, house, target_z, {burning, coming}, 24);
    const Combatant* first = nullptr;
    world().each<Combatant>(kind::Object, [&](const Combatant& other) {
      if (other.party == party || other.row != get_row(target_z) || other.hp <= 0 || other.x > from) return;
      // The greatest x left of the head is the one nearest to it, whom the level beam meets first.
      if (!first || other.x > first->x) first = &other;
    });
    if (first) mark_victim(*first, {.colour = burning, .coming = coming, .omen = Omen::Ray});
  }

  // Its eyes begin to glow, and sparks run ahead to where it looks.
  void aim() const {
    const double glow = 0.7 * gathered();
    for (const Point& eye : eyes()) draw_sprite(sprVezidevadLaserEnd, 0, eye.x, eye.y, {glow, glow});
    if (pattern == LineUp) return;  // they shoot from another place
    const double length = beam_now().length;
    const Point eye = eyes()[0];
    draw_way(eye, {eye.x + along_x(length, laser_angle), eye.y + along_y(length, laser_angle)}, {burning, gathered()});
  }

  std::array<Point, 2> eyes() const {
    const LimbPlace middle{x, y, image_angle};
    return {beside(middle, image_xscale, image_yscale, -6, 3), beside(middle, image_xscale, image_yscale, -1, 3)};
  }

  Trail trail_;
  // Not among the FIELDS, since burn() sets it anew in every step that shoots.
  double laser_length_ = 0;
};

const BossKind vezidevad_head{
    {"VezidevadHead", &kind::Boss, make<VezidevadHead>, {.sprite = sprVezidevadFlyingHead}},
    {.hp = 7521, .changes = {{{.from_difficulty = difficulty::hardest}, {.cold_resistance = true}}}}};

}  // namespace

void throw_vezidevad_head(const Boss& lady, double x, double height, double angle, bool second) {
  auto& head = world().create<VezidevadHead>(vezidevad_head, x, lady.z);
  head.put(lady.z, height);
  head.image_angle = angle;
  head.second = second;
  // Both leave from the same neck, and the quicker roll draws them apart.
  if (second) head.move_xspeed = -8;
}
