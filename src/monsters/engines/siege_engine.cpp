/*
 * The common life of the wagons: they roll, crush what is ahead, wear down and break up, with the
 * numbers taken from the EngineRow of their kind. act() either ends in fall_apart() or may call
 * roll(), which turns the wheels, lets spikes grind, shakes and smokes, and then crushes; crush()
 * reports spikes, and on_spikes makes the next roll() grind. A subclass that stops to shoot calls
 * stand() after act() in each frame it wants to hold still.
 */
#include "siege_engine.h"

#include "combat/bursts.h"
#include "combat/damage_table.h"
#include "combat/games.h"
#include "core/countdown.h"
#include "core/particle_types.h"
#include "level/level_table.h"
#include "runtime/numbers.h"
#include "runtime/random.h"

static constexpr Colour iron{48, 24, 28};

void SiegeEngine::step() {
  Humanoid::step();
  // Cleared after Humanoid::step(), so a stun or frost met during it doesn't last into the next
  // frame.
  stunned = iced = 0;
  if (engine().shakes_off_gravel) under_gravel = 0;
  if (engine().shakes_off_slowness && !clicks_freeze()) slowed = 0;
  shadow.xscale = engine().shadow;
  if (pausing || mode != Walking) sound_pause(rolling_);
}

void SiegeEngine::clean_up() {
  Humanoid::clean_up();
  sound_stop(rolling_);
}

void SiegeEngine::act() {
  if (killed()) return fall_apart();
  if (mode == Walking && !dead && (!standing || engine().works_standing)) roll();
  // Good for one frame: stand() sets it after this call, and the next act() reads it and clears it
  // here.
  standing = false;
}

void SiegeEngine::stand() {
  mode = Attacking;
  standing = true;
  position_set_speed(0, 0, 0);
  wheel_angle = 0;
}

void SiegeEngine::roll() {
  if (engine().rumbles) {
    if (sound_is_playing(rolling_)) sound_resume(rolling_);
    else rolling_ = sound_play(sndTrain, {.priority = 10});
  }
  wheel_angle = std::fmod(wheel_angle + 10 * speed_modifier, 360);
  if (on_spikes) grind();
  shake_and_smoke();
  if (crush(*this, engine().crushes, on_spikes)) {
    on_spikes = true;
    // grind() scales health down from this value, so it is taken at the moment of being caught.
    original_hp = hp;
  }
}

// A strong one may tear itself loose; the others come to their end within 40 frames.
void SiegeEngine::grind() {
  constexpr double lost = 200, frames = 40;
  const double cost = engine().spikes_cost;
  const bool hopeless = !cost || situation().difficulty < engine().tears_loose_from;
  // A destroy_timer of -4 means that no countdown runs. With a cost of 1000 it takes more than
  // 1200 health to get loose.
  if (destroy_timer <= -4 && !hopeless && hp - cost > lost) {
    hp -= cost;
    on_spikes = false;
    return;
  }
  destroy_timer = destroy_timer <= -4 ? frames : timer_go(destroy_timer);
  // Health follows the countdown: caught with 2000, it has 1000 left at 20 frames.
  hp = std::min(destroy_timer / frames * original_hp, original_hp);
  if (hp <= 0) death_reason = DeathReason::Ordinary;
  hurt_sound_play(Material::Metal, DamageType::Plain);
  particles().burst({x - 80, middle(), x + 80, y}, chip(iron), 3);
}

void SiegeEngine::shake_and_smoke() {
  const EngineRow& how = engine();
  // With shake 4, shakes_from 600 and trembles_from 1400, it shakes by 4 at 600 health, by 2 at
  // 1000 and not at all at 1500, unless spikes hold it.
  const double shake = on_spikes || hp <= how.shakes_from ? how.shake : hp <= how.trembles_from ? how.shake / 2 : 0;
  shake_x = random_looks().real(-shake, shake), shake_y = random_looks().real(-shake, shake);
  if (hp <= how.wears_from) hp -= how.wears;
  if (how.chimney) smoke(-50, -95, colour::white);
  if (how.smokes && 3 * hp <= 2 * max_hp) smoke(-43, -19, colour::black);
}

void SiegeEngine::smoke(double dx, double dy, Colour colour) {
  if (!random_looks().chance(1, 5)) return;
  ParticleType puff = global::partSmoke;
  puff.colours = {colour};
  const Point at = beside({x + shake_x, y + shake_y, facing() * image_angle}, image_xscale, image_yscale, dx, dy);
  particles().burst(at.x, at.y, puff, 1);
}

void SiegeEngine::fall_apart() {
  const EngineRow& how = engine();
  burst_rubble(*this, iron);
  if (how.blast && situation().difficulty >= how.blast_from) explode({x, middle(), z, party, how.blast}, 800);
  sound_play(sndLargeExplosion, {.priority = 10});
  burst_explosion(x, middle(), 120);
  // Needs the wagon's place, angle and party, so it comes before remove().
  let_crew_out();
  remove();
}

void SiegeEngine::let_crew_out() {
  const Situation now = situation();
  if (!engine().manned.hold(now)) return;
  // The chance is drawn once for a row: its whole number climbs out or nobody does.
  for (const PassengerRow& who : engine().crew)
    if (who.levels.hold(now) && chance(1, who.one_in))
      for (int i = 0; i < who.number; ++i) let_out(who.type, who.seat);
}

Enemy* SiegeEngine::let_out(MonsterId type, Point seat) {
  const Point at = beside({0, 0, facing() * image_angle}, image_xscale, image_yscale, seat.x, seat.y);
  Enemy* member = enemy_create(x + at.x, z, type, party);
  if (member) member->position_init(z, std::max(height + at.y, 0.0));
  return member;
}

Pose SiegeEngine::pose() const {
  Pose pose = Humanoid::pose();
  pose.x += shake_x, pose.y += shake_y;
  pose[Joint::wheel] = wheel_angle;
  return pose;
}

void SiegeEngine::draw_own_limb(const Limb& limb, const LimbPlace& place) const {
  // The rod goes round on a circle of 7 pixels but keeps its own turn.
  const Point at = beside(place, image_xscale, image_yscale, along_x(7, wheel_angle), along_y(7, wheel_angle));
  draw_limb(limb, 0, {at.x, at.y, place.turn});
}
