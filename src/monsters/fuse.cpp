/*
 * Runs a bomb from waiting to blast. create() draws the waiting time of a fuse that lights by
 * itself; one with a reach is lit by look_ahead() instead. Once ignition_timer is down to 0, act()
 * calls burn(), which counts blast_timer down and ends in blow_up(). Both countdowns rest while
 * the bearer is dead, unable, on show or beyond field_edge.
 */
#include "fuse.h"

#include "aim.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "core/countdown.h"
#include "core/particle_types.h"
#include "hazards/kinds.h"
#include "projectiles/flying_tnt.h"
#include "runtime/canvas.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/world.h"

void Fuse::create(Humanoid&) {
  if (row.reach) return;
  constexpr WaitRow long_one{850, 950}, shorter{680, 750}, shortest{440, 500};
  const auto draw = random_whole(1, 10);
  // Of ten draws, 1 to 6 give the long wait, 7 to 9 the shorter and 10 the shortest.
  ignition_timer = (draw <= 6 ? long_one : draw <= 9 ? shorter : shortest).drawn();
}

void Fuse::act(Humanoid& bearer) {
  if (row.reach) look_ahead(bearer);
  if (bearer.mode != Enemy::OnShow && !bearer.dead && !bearer.unable && bearer.x < row.field_edge) {
    if (!row.reach && bearer.stopped) return;  // who was stunned comes round for a frame
    if (!row.reach) ignition_timer = alarm_go(ignition_timer);
    if (ignition_timer <= 0) burn(bearer);
  }
  // blow_up() may just have removed him.
  if (!bearer.alive()) return;
  // Comes after the countdown, so a fuse lit here begins to burn in the next frame.
  if (bearer.hp < row.weak || (!bearer.on_players_side() && bearer.x < row.near_house)) ignition_timer = 0;
  if (steeled()) bearer.position_set_speed(0, 0, 0);
}

void Fuse::look_ahead(Humanoid& bearer) {
  constexpr double up_to = 80;
  static const KindSet walls("DoubleObsidian BigObsidian BoomObsidian");
  const double x = bearer.x;
  if (bomb && !bearer.unable && random_looks().chance(1, 2))
    bearer.particles().burst({x - 65, bearer.y - 125, x, bearer.y, Area::Ellipse}, global::partEmber, 1);
  if (bomb && bearer.mode == Enemy::Walking && !bearer.dead) {
    auto lights = [&](const Combatant& other) {
      // Positive in front of him whichever way he faces, so a foe behind him or at his own x
      // doesn't light it.
      const double ahead = (x - other.x) * bearer.facing();
      return sees_foe(bearer, other) && ahead > 0 && ahead < row.reach &&
             other.total_height < bearer.total_height + up_to;
    };
    world().each<Machine>(kind::Machine, [&](const Machine& machine) {
      // An obsidian wall lights nothing unless it carries a shield and isn't embedded.
      const bool flat = walls.holds(machine) && (!machine.shield || machine.embedded);
      if (lights(machine) && !flat) ignition_timer = 0;
    });
    world().each<Enemy>(kind::Enemy, [&](const Enemy& other) {
      if (lights(other)) ignition_timer = 0;
    });
  }
  // Nothing here sets bomb again: once cold has put it out, look_ahead() lights it no more.
  if (bearer.iced > 0 || bearer.slowed > 0) bomb = false;
}

void Fuse::burn(Humanoid& bearer) {
  constexpr double swells = 5;  // so many frames before the end
  bearer.stunned = bearer.iced = 0;
  if (!fuse_lit) {
    fuse_lit = true;
    bearer.cold_resistance = true;
    if (row.steels) bearer.damage_resistance = 1;
    for (int i = 0; i < 2; ++i) row.nuclear ? sound_play(sndFuse) : play_one({sndFuseHiss1, sndFuseHiss2});
  }
  --blast_timer;
  // With 30 frames to burn, the bomb grows from the 25th on and has 1.5 times its size just before
  // the last.
  if (blast_timer <= swells) bomb_scale += 0.1;
  if (blast_timer <= 0) blow_up(bearer);
}

// No death like others: he leaves nothing but a black heap.
void Fuse::blow_up(Humanoid& bearer) const {
  constexpr double clouds = 264;
  // Taken before remove(), since the blast and the heap need them afterwards.
  const double x = bearer.x, centre = bearer.middle();
  bearer.remove();
  explode({x, centre, bearer.z, bearer.party, row.radius}, row.damage);
  burst_explosion(x, centre, row.radius, clouds, clouds);
  if (row.nuclear) return feel_nuclear_blast();
  sound_play(sndLargeExplosion, {.priority = 10});
  world().create(kind::ZombieCharred, x, bearer.ground);
}

// Never mirrored: bombs have writing on them.
bool Fuse::draw_limb(const Humanoid& bearer, const Limb& limb, const LimbPlace& place) const {
  if (bomb)
    draw_sprite(limb.sprite, limb.frame, place.x, place.y,
                {bomb_scale, bomb_scale, place.turn, bearer.image_blend, bearer.image_alpha});
  return true;
}
