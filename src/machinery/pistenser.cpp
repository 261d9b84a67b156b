/*
 * Raises a head on a column whose length drives everything else: the picture, the two boxes that
 * can be hit, the body height and the height of the muzzle. In each frame step() lets the base aim
 * and reload, then move_head() changes the length, and only then are bullets tested against the
 * new boxes. A star shard runs through act() instead as a small sequence of hatch states, which
 * throws one volley and clears star_power at its end.
 */
#include "combat/machine_painter.h"
#include "core/countdown.h"
#include "kinds.h"
#include "projectiles/kinds.h"
#include "projectiles/thrown.h"
#include "row_shooter.h"
#include "runtime/sound.h"
#include "runtime/world.h"
#include "volley.h"

// Raises its head on a piston to aim at what flies. A star shard drops spikes on those who stand highest.
class Pistenser : public RowShooter {
 public:
  double length = 0;  // how far it is raised
  // With a living target this is the height it aims for; otherwise it is nobody, so low that
  // would_aim_at() lets ordinary heights pass.
  double aim_height = nobody;
  int last_move = -1;  // 1 it went up in the frame before, -1 down
  enum Hatch { Closing = -1, Open = 0, Opening = 1 };
  int hatch = Opening, hatch_frame = 0;
  double hatch_timer = -1;  // until the hatch does the next thing
  FIELDS(RowShooter, length, aim_height, last_move, hatch, hatch_frame, hatch_timer)

  void step() override {
    RowShooter::step();
    if (stopped || !alive()) return;
    move_head();
    // Only its head and its post can be hit, not the air between where they were and are.
    world().each<Bullet>(kind::Bullet, [&](Bullet& shot) {
      const Box body = shot.box();
      if (head().touches(body) || post().touches(body)) Machine::meet_bullet(shot);
    });
  }
  // Left empty so that a bullet meeting the machine as a whole does nothing; step() calls
  // Machine::meet_bullet itself after the finer test.
  void meet_bullet(Bullet&) override {}
  double body_height() const override { return RowShooter::body_height() + length; }
  bool touches_circle(double at_x, double at_y, double radius) const override {
    return head().touches_circle(at_x, at_y, radius) || post().touches_circle(at_x, at_y, radius);
  }
  bool would_aim_at(const Combatant& target) const override { return target.total_height > aim_height; }

  void compose(MachinePainter& paint) const override {
    paint.part(sprPistenserLowerPillar, 0);
    // One piece every 16 pixels. A length of 40 gives i from 0 to 3, with pieces at -42, -26, -10
    // and 6.
    for (int i = 0; i <= length / 16 + 1; ++i) paint.part(sprPistenserArm, 0, -3, 16 * i - 2 - length);
    paint.part(sprPistenserLowerPillar, 1);
    paint.part(sprPistenserUpperPillar, 1, 0, -length);
    paint.part(sprPistenserHead, 0, recoil_x, -length);
    paint.part(sprPistenserHoleOpen, hatch_frame, recoil_x - 7, -(length + 24));
  }

 protected:
  double raised() const override { return length; }

  void act() override {
    if (!star_power) return;
    alarm[Reload].hold();
    hatch_timer = timer_go(hatch_timer);
    // One picture a frame from 0 to 5. Each step winds hatch_timer to 15 again, so the wait before
    // the throw begins only when the hatch is fully open.
    if (hatch == Opening) {
      if (hatch_frame == 0) sound_play(sndPistonIn, {.priority = 10});
      if (hatch_frame == 5) hatch = Open;
      else ++hatch_frame, hatch_timer = 15;
    }
    if (!alarm_triggered(hatch_timer)) return;
    if (hatch == Open) {
      throw_spikes();
      hatch_timer = 15;
      hatch = Closing;
    } else if (hatch_frame > 0) {
      // The test sees the value before it is lowered, so 5 comes up once and the sound plays only
      // at the start of closing.
      if (hatch_frame-- == 5) sound_play(sndPistonOut, {.priority = 10});
      hatch_timer = 1;
    } else {
      star_power = 0;
      hatch = Opening;
      hatch_timer = -1;
    }
  }

 private:
  static constexpr double nobody = -800;

  Box across(double left, double top, double right, double bottom) const {
    const double a = x + left * image_xscale, b = x + right * image_xscale;
    // A mirrored machine swaps the sides, so they are sorted again: at x 100 and scale -1 the
    // head's -20 and 19 become 120 and 81, and the box runs from 81 to 120.
    return {std::min(a, b), y + top * image_yscale, std::max(a, b), y + bottom * image_yscale};
  }
  Box head() const { return across(-20, -(length + 28), 19, -(length - 9)); }
  Box post() const { return across(-5, -(length - 9), 5, 32); }

  void move_head() {
    int way = -1;
    const Combatant* target = attack_target.get();
    if (target && target->hp > 0) {
      const double tall = target->box().height(), muzzle = total_height + length + 32;
      aim_height = target->total_height + tall / 2 - 16;
      const bool flies = target->total_height - ground_height > 32;
      // Down for walkers or when the muzzle is too high, up when it is below the aim, else it
      // stays. With total_height 0, a flier at 100 and 40 tall gives an aim of 104: the head rises
      // to length 72, where the muzzle is at 104, and holds until the muzzle would be at 124 or
      // more.
      way = !flies || muzzle >= target->total_height + tall - 16 ? -1 : aim_height > muzzle ? 1 : 0;
    } else {
      aim_height = nobody;
    }
    if (way == 1) length = std::min(length + 10, aim_height - total_height - 32);
    else if (way == -1) length -= 10;
    length = std::max(length, 0.0);
    if (way != last_move && way) sound_play(way > 0 ? sndPistonOut : sndPistonIn, {.priority = 10});
    last_move = way;
  }

  void throw_spikes() {
    for (const Combatant* target : volley_targets(*this, 10)) {
      auto& ball =
          world().create<SpikeBall>(kind::SpikeBall, x + recoil_x * image_xscale, y - (22 + length) * image_yscale);
      ball.position_init(z, height + 54 + length);
      // The distance is divided by the frames of the flight, so the ball comes down where the
      // target stood when it was thrown.
      ball.position_set_speed((target->x - ball.x) / SpikeBall::frames, 0, (target->z - z) / SpikeBall::frames);
      ball.party = party;
    }
  }
};

const ShooterKind pistenser{
    {{"Pistenser", &kind::Machine, make<::Pistenser>, {.sprite = sprPistenser}}, {.shoot_height = 112}},
    {.shots = {{.projectile = &kind::Needle, .damage = 30},
               {.projectile = &kind::SmallRocket, .damage = 50, .one_in = 9}}}};
const MachineKind& kind::Pistenser = pistenser;
