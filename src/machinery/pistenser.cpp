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
  double Length = 0;  // how far it is raised
  double attacking_height = nobody;
  int extend2 = -1;  // 1 it went up in the frame before, -1 down
  enum Hatch { Closing = -1, Open = 0, Opening = 1 };
  int HoleOpen = Opening, HoleImg = 0;
  double BlueAlpha = -1;  // until the hatch does the next thing
  FIELDS(RowShooter, Length, attacking_height, extend2, HoleOpen, HoleImg, BlueAlpha)

  void step() override {
    RowShooter::step();
    if (stopped || !alive()) return;
    move_head();
    // Only its head and its post can be hit, not the air between where they were and are.
    world().each<Bullet>(kind::Bullet, [&](Bullet& shot) {
      const Box body = shot.box();
      if (head().touches(body) || post().touches(body)) Weapon::meet_bullet(shot);
    });
  }
  void meet_bullet(Bullet&) override {}
  double body_height() const override { return RowShooter::body_height() + Length; }
  bool touches_circle(double at_x, double at_y, double radius) const override {
    return head().touches_circle(at_x, at_y, radius) || post().touches_circle(at_x, at_y, radius);
  }
  bool would_aim_at(const Combatant& target) const override { return target.Theight > attacking_height; }

  void compose(MachinePainter& paint) const override {
    paint.part(sprPistenserLowerPillar, 0);
    for (int i = 0; i <= Length / 16 + 1; ++i) paint.part(sprPistenserArm, 0, -3, 16 * i - 2 - Length);
    paint.part(sprPistenserLowerPillar, 1);
    paint.part(sprPistenserUpperPillar, 1, 0, -Length);
    paint.part(sprPistenserHead, 0, headx, -Length);
    paint.part(sprPistenserHoleOpen, HoleImg, headx - 7, -(Length + 24));
  }

 protected:
  double raised() const override { return Length; }

  void act() override {
    if (!bean) return;
    alarm[Reload].hold();
    BlueAlpha = timer_go(BlueAlpha);
    if (HoleOpen == Opening) {
      if (HoleImg == 0) sound_play(sndPistonIn, {.priority = 10});
      if (HoleImg == 5) HoleOpen = Open;
      else ++HoleImg, BlueAlpha = 15;
    }
    if (!alarm_triggered(BlueAlpha)) return;
    if (HoleOpen == Open) {
      throw_spikes();
      BlueAlpha = 15;
      HoleOpen = Closing;
    } else if (HoleImg > 0) {
      if (HoleImg-- == 5) sound_play(sndPistonOut, {.priority = 10});
      BlueAlpha = 1;
    } else {
      bean = 0;
      HoleOpen = Opening;
      BlueAlpha = -1;
    }
  }

 private:
  static constexpr double nobody = -800;

  Box across(double left, double top, double right, double bottom) const {
    const double a = x + left * image_xscale, b = x + right * image_xscale;
    return {std::min(a, b), y + top * image_yscale, std::max(a, b), y + bottom * image_yscale};
  }
  Box head() const { return across(-20, -(Length + 28), 19, -(Length - 9)); }
  Box post() const { return across(-5, -(Length - 9), 5, 32); }

  void move_head() {
    int way = -1;
    const Combatant* target = atkobj.get();
    if (target && target->HP > 0) {
      const double tall = target->box().height(), muzzle = Theight + Length + 32;
      attacking_height = target->Theight + tall / 2 - 16;
      const bool flies = target->Theight - Eheight > 32;
      way = !flies || muzzle >= target->Theight + tall - 16 ? -1 : attacking_height > muzzle ? 1 : 0;
    } else {
      attacking_height = nobody;
    }
    if (way == 1) Length = std::min(Length + 10, attacking_height - Theight - 32);
    else if (way == -1) Length -= 10;
    Length = std::max(Length, 0.0);
    if (way != extend2 && way) sound_play(way > 0 ? sndPistonOut : sndPistonIn, {.priority = 10});
    extend2 = way;
  }

  void throw_spikes() {
    for (const Combatant* target : volley_targets(*this, 10)) {
      auto& ball =
          world().create<SpikeBall>(kind::SpikeBall, x + headx * image_xscale, y - (22 + Length) * image_yscale);
      ball.position_init(z, height + 54 + Length);
      ball.position_set_speed((target->x - ball.x) / SpikeBall::frames, 0, (target->z - z) / SpikeBall::frames);
      ball.party = party;
    }
  }
};

const ShooterKind pistenser{
    {{"Pistenser", &kind::Weapon, make<::Pistenser>, {.sprite = sprPistenser}}, {.ShootHeight = 112}},
    {.shots = {{.projectile = &kind::Needle, .damage = 30},
               {.projectile = &kind::SmallRocket, .damage = 50, .one_in = 9}}}};
const WeaponKind& kind::Pistenser = pistenser;
