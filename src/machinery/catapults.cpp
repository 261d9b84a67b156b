/*
 * Lobs shots at a point worked out beforehand: Thrower::lob divides the distance by the frames of
 * flight to get the speeds, and both classes built on it throw through it. Catapult times its
 * single throws in step by attack_timer and the angle of its arm, while BricksPult hangs them on
 * an alarm. Star power is handled apart from that by throw_volley, which spends it at once,
 * whether or not the machine is attacking.
 */
#include "assets.h"
#include "combat/factories.h"
#include "combat/machine_painter.h"
#include "kinds.h"
#include "projectiles/kinds.h"
#include "projectiles/lobbed.h"
#include "row_shooter.h"
#include "runtime/world.h"
#include "volley.h"

// Throw over everything in between. A star shard throws at all on the field at once.

namespace {

// The kind of BricksPult leaves this row out, so its volley flies with the defaults for flight and
// most.
struct CatapultRow {
  std::vector<ShotRow> shots{};
  ShotRow volley{};
  double flight = 19;  // of the volley, in tenths of the arc
  size_t most = 1000;  // of more than ten the volley strikes only so many
  Sprite arm{}, body{};
};
struct CatapultKind : MachineKind {
  CatapultRow throws{};
};

class Thrower : public Machine {
 protected:
  virtual ShotRow volley_shot() const { return catapult().volley; }
  // The cast is unchecked, so a Thrower has to be made from a CatapultKind.
  const CatapultRow& catapult() const { return static_cast<const CatapultKind&>(kind()).throws; }

  Bullet& lob(const ShotRow& what, double from_x, double to_x, double to_z, double tenths) const {
    const double frames = flight_frames(tenths, height);
    Bullet& shot = bullet_create(from_x, z, height + 54, *what.projectile, what.damage, (to_x - from_x) / frames, 0,
                                 (to_z - z) / frames, party);
    shot.owner = this;
    // The shot keeps the row of its thrower even when to_z lies in another.
    shot.row = row;
    shot.can_strike = true;
    return shot;
  }

  void throw_volley() {
    if (!star_power) return;
    star_power = 0;
    for (const Combatant* target : volley_targets(*this, catapult().most))
      lob(volley_shot(), x, target->x, target->z, catapult().flight);
  }
};

class Catapult : public Thrower {
 public:
  // A reload_timer still equal to throwing also means that the shot of this throw has not left
  // yet; release relies on it.
  double attack_timer = loaded, reload_timer = throwing;
  double arm_angle = 0, arm_speed = 0, arm_return_speed = 5;  // back, and forward again
  int arm_index = 0;                                          // 1: empty
  FIELDS(Thrower, attack_timer, reload_timer, arm_angle, arm_speed, arm_return_speed, arm_index)

  void step() override {
    Thrower::step();
    if (stopped || !alive()) return;
    update_targets();
    const bool throws = attacking && is_loaded();
    if (!throws) swing_forward();
    if (throws && arm_angle < -90) release();
    else reload_timer = throwing;
    // Asked again because release may just have wound attack_timer up, and then the arm must not
    // go back further. From rest at 10 the steps are 8, 11, 14 and so on, giving 2, -9, -23, -40,
    // -60, -83 and -109, so the seventh frame passes -90 and the next one releases.
    if (throws && is_loaded()) {
      arm_return_speed += 3;
      arm_angle -= arm_return_speed;
    }
    // While it is not attacking the count starts over, so the next target waits the whole 64,
    // which at two a frame is 32 frames.
    attack_timer = attacking ? attack_timer - 2 : full_reload();
    throw_volley();
  }

  void compose(MachinePainter& paint) const override {
    paint.part(catapult().arm, arm_index, 2, 7, {.angle = arm_angle * facing()});
    paint.part(catapult().body, 0, -2, 0);
  }

 private:
  static constexpr double loaded = 64, throwing = 15;  // the first counts down by two a frame
  bool is_loaded() const { return attack_timer <= 1; }
  double full_reload() const { return slowed > 0 ? 2 * loaded : loaded; }

  void swing_forward() {
    constexpr double rest = 10;
    if (arm_angle >= rest) {
      arm_speed = 0;
      return;
    }
    arm_speed += 1;
    // From -90 the steps 1, 2, 3 and so on reach rest in 14 frames, the last one cut off at 10.
    arm_angle = std::min(arm_angle + arm_speed, rest);
  }

  // Runs on 15 frames in a row if the attack goes on. The first lets the shot go, the arm shows
  // empty until the last, and the last winds everything up for the next throw.
  void release() {
    arm_index = 1;
    arm_angle = -90;
    if (reload_timer == throwing) throw_one();
    if (--reload_timer > 0) return;
    arm_index = 0;
    arm_return_speed = 5;
    reload_timer = throwing;
    attack_timer = full_reload();
  }

  // The nearest before it; what only stands there comes last.
  const Combatant* nearest() const {
    // Stays the answer if the search finds nothing, and may itself be null.
    const Combatant* found = attack_target.get();
    double least = 1e9;
    world().each<Combatant>(kind::Object, [&](const Combatant& other) {
      double distance = (other.x - x) * facing();
      if (other.party == party || other.dead || other.hp <= 0 || other.row != row || distance <= 0) return;
      // A walker at 400 thus beats a stationary one at 50, which counts as 1000050. That is still
      // below 1e9, so it is taken when there is nothing else.
      if (other.role == Role::Stationary) distance += 1e6;
      if (distance >= least) return;
      least = distance;
      found = &other;
    });
    return found;
  }

  void throw_one() {
    const Combatant* target = nearest();
    if (!target) return;
    const double pace = std::abs(target->xspeed);
    const bool walks = target->role == Role::Monster || target->role == Role::Boss;
    // Aims ahead by a set number of frames of walking: an xspeed of -0.5 gives 15 frames or -7.5,
    // one of -2 gives 32 frames or -64.
    const double lead = !walks ? 0 : target->xspeed * (pace < 1 ? 15 : pace < 1.75 ? 25 : 32);
    Bullet& shot =
        lob(drawn_of(catapult().shots), x + 8 * image_xscale, target->x + 8 * facing() + lead, target->z, 18.5);
    shot.image_xscale = 1.5 * image_xscale;
    shot.image_yscale = 1.5 * image_yscale;
  }
};

// Has no arm, and throws into the rows beside it as well. Driven once, it throws bigger ones.
class BricksPult : public Thrower {
 public:
  enum PultAlarm { Throw = 0 };

  void create() override {
    Thrower::create();
    alarm[Throw] = 28;
  }
  void alarm_event(int) override {
    // Wound up before the checks, so the rhythm goes on when there is nothing to throw at.
    alarm[Throw] = 78;
    if (!attacking || !attack_target) return;
    const double frames = flight_frames(18.5, height);
    // lob works out only the way along x and z. The difference in height is spread over the same
    // frames here, so the 18.5 in both calls must agree.
    lob(brick(160), x - 10, attack_target->x, attack_target->z, 18.5).yspeed =
        (attack_target->height - height) / frames;
  }
  void step() override {
    Thrower::step();
    if (stopped || !alive()) return;
    update_targets();
    throw_volley();
  }

 protected:
  ShotRow volley_shot() const override { return brick(800); }

 private:
  ShotRow brick(double damage) const {
    return {.projectile = times_driven ? &kind::BigBricks : &kind::Bricks, .damage = damage};
  }
};

}  // namespace

const CatapultKind calypult{
    {{"Calypult", &kind::Machine, make<Catapult>, {.sprite = sprCalypult}}, {.shoot_height = 160}},
    {.shots = {{.projectile = &kind::Caly, .damage = 50}},
     .volley = {.projectile = &kind::Caly, .damage = 300},
     .arm = sprCalypultArm,
     .body = sprCalypultBody}};
const CatapultKind stone_pult{
    {{"StonePult", &kind::Machine, make<Catapult>, {.sprite = sprStonePult}}, {.shoot_height = 160}},
    {.shots = {{.projectile = &kind::StoneBullet, .damage = 50}},
     .volley = {.projectile = &kind::StunningStoneBullet},
     .flight = 18.5,
     .most = 2,
     .arm = sprStonePultArm,
     .body = sprStonePultBody}};
const CatapultKind ice_pult{
    {{"IcePult", &kind::Machine, make<Catapult>, {.sprite = sprIcePult}}, {.shoot_height = 160}},
    {.shots = {{.projectile = &kind::IceBlock, .damage = 50}},
     .volley = {.projectile = &kind::FreezingIceBlock},
     .flight = 18.5,
     .most = 2,
     .arm = sprIcePultArm,
     .body = sprIcePultBody}};
const CatapultKind gravel_pult{
    {{"GravelPult", &kind::Machine, make<Catapult>, {.sprite = sprGravelPult}}, {.shoot_height = 160}},
    {.shots = {{.projectile = &kind::Flint, .damage = 20}, {.projectile = &kind::Gravel, .damage = 40, .one_in = 4}},
     .volley = {.projectile = &kind::Gravel, .damage = 70},
     .arm = sprGravelPultArm,
     .body = sprGravelPultBody}};
const CatapultKind bricks_pult{
    {{"BricksPult", &kind::Machine, make<::BricksPult>, {.sprite = sprBricksPult}}, {.shoot_height = 112}}};
const MachineKind &kind::Calypult = calypult, &kind::StonePult = stone_pult, &kind::IcePult = ice_pult,
                  &kind::GravelPult = gravel_pult, &kind::BricksPult = bricks_pult;
