/*
 * Runs a chest that either eats a monster or conjures a ghast, both only once its lid is fully
 * open. Each step moves the flash first, then goes to digest() if a meal has begun; otherwise it
 * picks a victim, moves the lid and acts, with star_power going before a victim. swallowing is
 * never reset, so a meal ends only with the chest's removal. Conjuring advances one stage at a
 * time and holds star_power until finish() clears it, which also keeps the lid open meanwhile.
 */
#include "assets.h"
#include "combat/factories.h"
#include "combat/kind_set.h"
#include "combat/machine_painter.h"
#include "core/countdown.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "runtime/sound.h"
#include "runtime/world.h"

// Swallows one monster whole and turns into a star shard. For a star shard it conjures up a ghast that fights for it.
class Magichest : public Machine {
 public:
  double cover_index = 0;  // of the lid: 0 closed, 5 open
  bool opening = false, swallowing = false;
  // The glow of the monster that it has swallowed. It hangs in the air for a second, then flies into the chest.
  double flash_x = -100, flash_y = -100, flash_xscale = 1, flash_yscale = 1, flash_shake = 1;
  // absorb_timer is the wait before the flash sets off, and absorb_time counts the steps of its
  // flight from 0 to 20; digest() waits for the latter.
  double absorb_timer = -1, absorb_time = 0;
  bool absorbing = false;
  double height_difference = 0, flash_start_x = 0;
  // The conjuring figure in it
  enum Stage { Hidden, Wait, Rise, Show, Sink, Gather, Conjure };
  // An int, so that conjure() can move on with ++; the order of the enumerators is therefore the
  // order of the show.
  int conjurer_stage = Hidden;
  double conjurer_y = lowest, conjurer_timer = pause;
  Ref<Enemy> ghast;
  FIELDS(Machine, cover_index, opening, swallowing, flash_x, flash_y, flash_xscale, flash_yscale, flash_shake,
         absorb_timer, absorb_time, absorbing, height_difference, flash_start_x, conjurer_stage, conjurer_y,
         conjurer_timer, ghast)

  bool cracks_on_leaving() const override { return !swallowing; }

  void step() override {
    Machine::step();
    if (stopped || !alive()) return;
    move_flash();
    if (swallowing) return digest();
    choose_victim();
    move_lid(star_power || victim_is_near());
    // At half a frame a step, a closed lid takes ten steps to open, and a victim that gets away in
    // that time makes it close again.
    if (cover_index < open) return;
    if (star_power) conjure();
    else if (attack_target && attack_target->box().left <= x + 40) swallow(static_cast<Enemy&>(*attack_target));
  }

  void destroy() override {
    Machine::destroy();
    finish();  // a ghast that still grows is grown up
  }

  void compose(MachinePainter& paint) const override {
    // Past frame 2 the lid is drawn before the flash and the figure, so they appear in front of
    // it; below that it covers them.
    const bool lid_stands_behind = cover_index > 2;
    auto draw_lid = [&] { paint.part(sprMagichestCover, cover_index, -29, 9); };
    paint.part(sprMagichestBottom, 0, -30, -8);
    if (lid_stands_behind) draw_lid();
    if (!paint.shape_only && swallowing)
      draw_sprite(sprMagicFlash, 0, flash_x, flash_y, {flash_xscale * flash_shake, flash_yscale * flash_shake});
    paint.part(sprLoms, 0, 0, conjurer_y);
    paint.part(sprMagichestBottom, 1, -30, -8);
    if (!lid_stands_behind) draw_lid();
  }

 private:
  static constexpr double open = 5, lowest = 6, pause = 30, flight = 20;

  void choose_victim() {
    static const KindSet too_big("Hostant SkeletonMage RealSkeletonMage MageChest");
    attack_target = nullptr;
    // The limit starts 120 to the right and shrinks to the left edge of each monster accepted, so
    // the one furthest left remains. Of two with the same edge, the later visited wins.
    double nearest = x + 120;
    world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
      const double edge = monster.box().left;
      if (monster.row != row || monster.x <= x - 32 || edge > nearest || monster.party == party || monster.hero ||
          monster.immortal || monster.invisible || monster.hp <= 0 || too_big.holds(monster))
        return;
      attack_target = monster;
      nearest = edge;
    });
  }
  // A monster too tall for the chest may still be attack_target, but it doesn't make the lid open.
  bool victim_is_near() const {
    return attack_target && attack_target->total_height <= total_height + shoot_height * image_yscale;
  }

  void move_lid(bool wanted) {
    // Compared before opening is updated, so the sound comes once for each change of mind and not
    // at each step.
    if (wanted != opening) sound_play(wanted ? sndChestOpen : sndChestClose, {.priority = 10});
    opening = wanted;
    cover_index = std::clamp(cover_index + (opening ? 0.5 : -0.5), 0.0, open);
  }

  void swallow(Enemy& victim) {
    takes_no_star_shard = true;
    swallowing = true;
    hp = max_hp = instant_kill;  // nothing disturbs its meal
    sound_play(sndMagical, {.priority = 10});
    // The flash takes its place and size from the victim before die() is called on it. A body 96
    // wide gives a scale of 2, and anything under 24 counts as 24, which gives 0.5.
    const Box body = victim.box();
    flash_x = victim.x;
    flash_y = victim.middle();
    flash_xscale = std::max(body.width(), 24.0) / 48;
    flash_yscale = std::max(body.height(), 24.0) / 48;
    absorb_timer = 30;
    victim.die(DeathReason::AtOnce);
  }

  void move_flash() {
    flash_shake = flash_shake == 1 ? 0.95 : 1;
    // Each step takes off 30% of what is above 0.5, so a scale of 2 goes to 1.55, then 1.235, and
    // levels out near 0.5.
    for (double* scale : {&flash_xscale, &flash_yscale})
      if (*scale > 0.5) *scale -= (*scale - 0.5) * 0.3;
    absorb_timer = timer_go(absorb_timer);
    if (alarm_triggered(absorb_timer)) {
      absorbing = true;
      absorb_time = 0;
      // Distance and start are fixed here once, because the path in the flight steps is worked out
      // from them.
      height_difference = y - flash_y;
      flash_start_x = flash_x;
    }
    const bool flies = absorbing && absorb_time < flight;
    if (flies) {  // up in an arc, then down into the chest
      absorb_time += 1;
      // The terms 1.28 * 1 to 1.28 * 20 add up to 268.8, so after 20 steps the flash has moved by
      // exactly height_difference and is level with the chest. From the same level the first step
      // is 1.28 - 13.44 = -12.16, which is upwards. A change to flight or 1.28 needs a new 268.8.
      flash_y += 1.28 * absorb_time - (268.8 - height_difference) / flight;
      flash_x = flash_start_x + (x - flash_start_x) * absorb_time / flight;
    } else if (absorbing) {
      flash_x = x, flash_y = y;
      flash_xscale = 0.5 * image_xscale, flash_yscale = 0.5 * image_yscale;
    }
    if (!flies && absorb_timer <= 0) return;
    ParticleType star = global::partMagicFall;
    star.colours = {colour::aqua};
    particles().burst({flash_x - 24, flash_y - 24, flash_x + 24, flash_y + 24}, star, 1);
  }

  void digest() {
    if (curse_bound) curse_bound->dead = true;
    // The lid stays open until the flash has landed. Then it shuts by one frame a step, and after
    // that the chest shrinks.
    if (absorb_time < flight) return;
    if (cover_index > 0) {
      // The lid is at 5 when the meal begins and at 4 one step later, so this is true only once
      // and the sound isn't repeated.
      if (cover_index > 4) sound_play(sndChestClose, {.priority = 10});
      cover_index = std::max(cover_index - 1, 0.0);
    }
    if (cover_index > 0) return;
    basic_xscale -= 0.05;
    basic_yscale -= 0.05;
    shadow.xscale = shadow.yscale = basic_xscale;
    // Repeated subtraction of 0.05 may not end at exactly zero, hence the small tolerance. From
    // full size it takes 20 steps, and only then does the star shard appear.
    if (basic_xscale > 1e-5) return;
    star_shard_create(x, y);
    remove();
  }

  // Called at each step while the lid is open and star_power is set. The waiting stages return
  // early so that their countdown of 30 goes on; the moving stages fall through to the end, which
  // winds the timer up for the next wait. The figure rises from 6 to -15 by 1.5 a step, so in 14
  // steps, and sinks as fast.
  void conjure() {
    if (conjurer_stage == Hidden) conjurer_stage = Wait;
    switch (conjurer_stage) {
      case Wait:
      case Show:
      case Gather:
        if (--conjurer_timer <= 0) ++conjurer_stage;
        return;
      case Rise:
        conjurer_y -= 1.5;
        if (conjurer_y <= -15) ++conjurer_stage;
        break;
      case Sink:
        // The clamp makes the figure stop at exactly lowest, which the equality test below relies
        // on.
        conjurer_y = std::min(conjurer_y + 1.5, lowest);
        if (conjurer_y == lowest) ++conjurer_stage;
        break;
      default: raise_ghast();
    }
    conjurer_timer = pause;
  }
  void raise_ghast() {
    // The first call creates the ghast at scale 0, and later calls let it grow by a fifteenth a
    // step. If none can be made, finish() still uses up the star shard.
    if (!ghast) {
      Enemy* made = enemy_create(x, z, MonsterId::Ghast);
      if (!made) return finish();
      made->position_init(z, height + 16);
      made->row = row;
      made->charm_for_good(party);
      made->basic_xscale = made->basic_yscale = 0;
      made->basic_xspeed = -0.38;
      ghast = *made;
      sound_play(sndFireBall, {.priority = 10});
      return;
    }
    ghast->basic_xscale = ghast->basic_yscale = std::min(ghast->basic_xscale + 1.0 / 15, 1.0);
    // Reaching a height of 80 ends the growth early; finish() then sets the full scale in one go.
    if (ghast->basic_xscale >= 1 || ghast->height >= 80) finish();
  }
  void finish() {
    if (ghast) ghast->basic_xscale = ghast->basic_yscale = 1;
    ghast = nullptr;
    conjurer_stage = Hidden;
    star_power = 0;
  }
};

const MachineKind kind::Magichest{{"Magichest", &kind::Machine, make<::Magichest>, {.sprite = sprMagichest}}};
