/*
 * Fires in bursts on a rhythm of countdowns that act runs: fire_timer for the pause between
 * bursts, burst_timer for the gap inside one and special_timer for the star shard. When one of the
 * first two goes off, act hands over to go_on_with_burst or, under star power, to
 * go_on_with_special. The special ends by setting upgraded, which later refills of burst_left
 * read.
 */
#include "burst_shooter.h"

#include "combat/games.h"
#include "core/countdown.h"
#include "core/layers.h"
#include "kinds.h"
#include "level/kinds.h"
#include "projectiles/kinds.h"
#include "runtime/sound.h"
#include "runtime/world.h"

void BurstShooter::create() {
  RowShooter::create();
  // Without this burst_left would start at 0 and the first burst would be a single shot.
  burst_left = bursts().more;
}

void BurstShooter::act() {
  if (!star_power) {
    special_timer = longest;
    special_begun = false;
  } else {
    if (!special_begun) shout(sndMoltenCore);
    special_begun = true;
    fire_timer = std::min(fire_timer, 2.0);
    // The lower bound winds a spent burst timer up again on each frame, so the special keeps
    // getting its turn and can meet the exact values 20 and 1 of special_timer.
    burst_timer = std::clamp(burst_timer, 1.0, 4.0);
  }
  fire_timer = alarm_go(fire_timer);
  burst_timer = timer_go(burst_timer);
  special_timer = timer_go(special_timer);
  if (alarm_triggered(special_timer)) star_power = 0;
  if (!alarm_triggered(fire_timer) && !alarm_triggered(burst_timer)) return;
  if (star_power) go_on_with_special();
  else go_on_with_burst();
}

void BurstShooter::burst_shot() {
  if (attacking) fire();
}

void BurstShooter::go_on_with_burst() {
  burst_shot();
  // Wound up on each turn, shot or no shot, so the pause counts from the last one. With more = 1
  // there is a shot, a second one after 3 on burst_timer, then 20 until the next burst.
  fire_timer = 20;
  if (burst_left > 0) {
    burst_timer = 3;
    burst_left -= 1;
  } else {
    burst_left = upgraded ? bursts().more_upgraded : bursts().more;
  }
}

void BurstShooter::go_on_with_special() {
  if (special_timer > 30 && special_fire_timer <= 0) {
    special_shot();
    // Drops to 1 in this very call and to 0 in the next, so a shot leaves on every second call.
    special_fire_timer = 2;
  }
  special_fire_timer -= 1;
  if (special_timer == 20) {
    Bullet& arrow = launch({.projectile = &kind::LargeArrow, .damage = bursts().large_arrow}, 3);
    arrow.fire_type = Bullet::Cursed;
    arrow.image_xscale = 2 * facing();
    arrow.image_yscale = 2;
    recoil_x = -11.8;
    sound_play(sndSpellCard, {.priority = 10});
  } else if (special_timer == 1) {
    for (int i = 0; i < 20; ++i)
      world().create(kind::GearParticle, x - 10 * image_xscale, y - 10 * image_yscale, depth - 60);
    sound_play(sndMechanism, {.priority = 10});
    upgraded = true;
  }
}

void BurstShooter::pre_draw() {
  RowShooter::pre_draw();
  if (upgraded && !stopped) draw_light(x + recoil_x, y - 36, 50, 50, colour::red, 1);
}

const BurstKind pulsenser{
    {{{"Pulsenser", &kind::Machine, make<BurstShooter>, {.sprite = sprPulsenser}}},
     {.shots = {{.projectile = &kind::Arrow, .damage = 30}, {.projectile = &kind::Knife, .damage = 100, .one_in = 7}},
      .post = sprPlankPillar,
      .head = sprPulsenserHead,
      .head_up = 7}},
    {.more = 1, .more_upgraded = 2, .large_arrow = 500}};
const MachineKind& kind::Pulsenser = pulsenser;

namespace {

class GatlingDispenser : public BurstShooter {
 public:
  void create() override {
    BurstShooter::create();
    sprite_index = sprGatlingDispenserHead;  // its barrels turn
    image_speed = 0.5;
  }

 protected:
  const ShotRow& drawn_shot() const override {
    const ShotRow& shot = BurstShooter::drawn_shot();
    // Here a drawn bolt gives way to the first shot of the row, the arrow of 30.
    return player_sends_monsters() && !star_power && shot.projectile == &kind::CrossbowBolt ? shooter().shots.front()
                                                                                            : shot;
  }
};

}  // namespace

const BurstKind gatling_dispenser{
    {{{"GatlingDispenser", &kind::Machine, make<GatlingDispenser>, {.sprite = sprGatlingDispenser}},
      {.blast_resistance = true}},
     {.shots = {{.projectile = &kind::Arrow, .damage = 30},
                {.projectile = &kind::Knife, .damage = 100, .one_in = 7},
                {.projectile = &kind::CrossbowBolt, .damage = 200, .one_in = 31}},
      .post = sprPlankPillar,
      .head = sprGatlingDispenserHead,
      .head_up = 7}},
    {.more = 7, .more_upgraded = 9, .large_arrow = 80}};
const MachineKind& kind::GatlingDispenser = gatling_dispenser;
