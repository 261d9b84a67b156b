/*
 * Turns a head towards its prey and shoots along aim_angle instead of along the row. Until it is
 * driven, the alarm merely looks again in each frame; the first alarm after that sets off one
 * explosion, and then shots follow at the usual reload. While star_power is set, step() hands over
 * to hunt(), which moves a cross-hair to the weakest monster and ends in cut(), where the blade is
 * made and star_power cleared.
 */
#include "cards/kinds.h"
#include "combat/bursts.h"
#include "combat/enemy.h"
#include "combat/factories.h"
#include "combat/field.h"
#include "combat/games.h"
#include "combat/machine_painter.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "level/camera.h"
#include "level/level_table.h"
#include "projectiles/kinds.h"
#include "projectiles/snipe.h"
#include "row_shooter.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/world.h"

// Does nothing until it is driven. Then it aims in any direction, ahead of those who move. A star shard lets it cut
// down the weakest of all, and whoever stands on the line.
class Snipenser : public RowShooter {
 public:
  bool arrival_felt = false;
  double aim_angle = 0;  // degrees
  double recoil_y = 0;
  // Made by hunt() and removed by cut() or, if the machine goes first, by destroy(), so that it
  // isn't left behind.
  Ref<Instance> target;  // the cross-hair
  FIELDS(RowShooter, arrival_felt, aim_angle, recoil_y, target)

  void create() override {
    RowShooter::create();
    constexpr OnLevels driven_already{6.18_lv, 6.22_lv, 15.32_lv};
    times_driven = player_sends_monsters() || driven_already() || world().exists(kind::Belt);
  }

  void alarm_event(int) override {
    alarm[Reload] = times_driven ? shooter().reload : 1;
    if (!times_driven) return;
    if (!arrival_felt) burst();
    arrival_felt = true;
    if (attacking) shoot();
  }

  void step() override {
    // The base's step() is passed over on purpose: it would ease the recoil in its own way and
    // call act(), while here both directions are halved and star_power belongs to hunt().
    Machine::step();
    if (stopped || !alive()) return;
    recoil_x /= 2;
    recoil_y /= 2;
    if (star_power) return hunt();
    update_targets();
    if (const Combatant* prey = attack_target.get()) {
      const Box body = prey->box();
      // Frames of flight times the prey's speed, and half as much again. At a range of 560 the
      // shot needs 20 frames, so prey with an xspeed of -1 is led by -30 pixels.
      const double lead = search_range / speed * prey->xspeed * 1.5;
      turn_to((body.left + body.right) / 2 + lead, prey->z, z);
    }
  }

  void destroy() override {
    RowShooter::destroy();
    if (target) target->remove();
    sound_play(sndMoltenCore, {.priority = 10});
    burst();
  }

  void compose(MachinePainter& paint) const override {
    paint.part(sprStonePillar, 1);
    // Twelve pictures, 30 degrees apart. 350 degrees rounds to 12, which wraps to 0.
    paint.part(sprSnipenserHead, wrap(round_even(aim_angle / 30), 12), recoil_x, recoil_y);
  }

 private:
  static constexpr double speed = 28;

  void burst() {
    constexpr double range = 90;
    burst_explosion(x, y, range, 64, 64);
    explode({x, y, z, party, range}, 500);
    shake_view(30);
  }

  void recoil() {
    recoil_x = -along_x(9.8, aim_angle);
    recoil_y = -along_y(9.8, aim_angle);
    particles().burst(x + along_x(16, aim_angle), y + along_y(1, aim_angle), global::partFlash, 1);
  }

  // A fifth of the way, by the shorter side
  void turn_to(double at_x, double at_y, double from_y) {
    // From 350 towards 10 the difference is 20, not -340, so the head goes to 354. The next line
    // keeps the angle from 0 to below 360.
    aim_angle += angle_difference(point_direction(x, from_y, at_x, at_y), aim_angle) / 5;
    aim_angle = std::fmod(aim_angle + 360, 360);
  }

  void shoot() {
    const int64_t drawn = random_whole(1, 10);
    // Of ten shots seven are arrows, two knives and one a rocket, which alone has 60 damage
    // instead of 85.
    const BulletKind& kind = drawn <= 7 ? kind::Arrow : drawn <= 9 ? kind::Knife : kind::SmallRocket;
    const Combatant* prey = attack_target.get();
    Bullet& shot = bullet_create(x + along_x(16, aim_angle), z, 32 + height, kind, drawn == 10 ? 60 : 85,
                                 along_x(speed, aim_angle), 0, along_y(speed, aim_angle), party);
    shot.owner = this;
    shot.can_strike = true;
    shot.energized = &kind == &kind::Knife;
    shot.image_angle = aim_angle;
    // Spreads the climb over the flight so that the shot arrives at the middle of the body: 112
    // higher at a range of 560 gives 5.6 a frame. A range of 0 would divide by zero.
    if (prey && search_range > 0)
      shot.yspeed = (prey->total_height + prey->box().height() / 2 - shot.total_height) / search_range * speed;
    sound_play(sndShot, {.priority = 10});
    recoil();
  }

  void hunt() {
    // Wound up in every frame of the hunt, so no ordinary shot falls into it and the next comes
    // only some time after the cut.
    alarm[Reload] = 84;
    // The cast holds only for monsters. Beginning with the present target means that another must
    // have strictly less health to replace it.
    const Enemy* prey = attack_target && attack_target->role == Role::Monster
                            ? static_cast<const Enemy*>(attack_target.get())
                            : nullptr;
    world().each<Enemy>(kind::Enemy, [&](const Enemy& monster) {
      const bool fit = monster.party != party && monster.x < field_right && monster.hp > 0;
      if (fit && (!prey || monster.hp < prey->hp)) prey = &monster;
    });
    attack_target = prey;
    // With nobody to hunt, the blade goes out at once along the present angle.
    if (!prey) return cut();
    if (!target) target = world().create(kind::Target, x, y, -730);
    const double dx = (prey->x - target->x) / 10;
    const double dy = (prey->ground - 32 - (total_height - prey->total_height) - target->y) / 10;
    target->x += dx, target->y += dy;
    // Measured from y rather than z, because the cross-hair is moved in x and y.
    turn_to(target->x, target->y, y);
    // Steps of a tenth never quite catch a moving prey, so its own speed is allowed for: one that
    // stands still is cut at within 1 pixel, one with speed 2 at within 21.
    if (std::hypot(dx, dy) <= prey->position_get_speed() + 0.1) cut();
  }

  void cut() {
    if (target) target->remove();
    star_power = 0;
    sound_play(sndSpellCard, {.priority = 10});
    auto& blade =
        world().create<SnipeBlade>(kind::SnipeBlade, x + along_x(16, aim_angle), y + along_y(1, aim_angle), -690);
    blade.position_init(blade.y + height + 64, height + 64);
    blade.image_xscale = 5000;
    blade.image_angle = aim_angle;
    blade.damage = 900;
    blade.party = party;
    recoil();
  }
};

const ShooterKind snipenser{
    {{"Snipenser", &kind::Machine, make<::Snipenser>, {.sprite = sprSnipenser}}, {.shoot_height = 1000}},
    {.first_shot = 1, .reload = 18}};
const MachineKind& kind::Snipenser = snipenser;
