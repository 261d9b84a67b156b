#include "humanoid.h"

#include "assets.h"
#include "audio/music.h"
#include "combat/armour.h"
#include "combat/factories.h"
#include "combat/sound_sets.h"
#include "core/countdown.h"
#include "core/game_state.h"
#include "core/particle_types.h"
#include "level/enemy_controller.h"
#include "level/level_main.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/world.h"
#include "water_body.h"

void Humanoid::create() {
  Enemy::create();
  const int first = row_of_kind().first_cry;
  cry_timer = first ? first : static_cast<double>(random_whole(100, 200));
  if (row_of_kind().loose_head) haveHEAD = static_cast<int>(random_whole(0, 1));
}

void Humanoid::step() {
  dance();
  Enemy::step();
  if (pausing) return riser_.fall_silent();
  cry();
  if (mode != 0) {
    if (row_of_kind().swims) run_water_body(*this);
    riser_.run(*this);
  }
  if (dead) die_slowly();
  act();
  swing_legs();
  swing_arms();
}

// On the rhythm stage the music moves it, paused or not.
void Humanoid::dance() {
  const LevelMain* level = level_main();
  constexpr int rhythm_stage = 13;
  if (!level || level->stage != rhythm_stage) return;
  constexpr double line = 173, pace = 160;  // where it is struck, and pixels a second towards it
  const double rate = world().rate;
  x = stream_is_active(global::music) ? line + pace * (music_position / rate - stream_position(global::music))
                                      : line + 40 + pace * (music_position - 8 + level->dancing_music_timer) / rate;
}

void Humanoid::cry() {
  cry_timer = alarm_go(cry_timer);
  if (!alarm_triggered(cry_timer)) return;
  cry_timer = row_of_kind().cries_every;
  const SoundSet& cries = row_of_kind().cries;
  const LevelMain* level = level_main();
  const bool silent = dead || Freeze > 0 || mode == 0 || (level && level->death == 1) ||
                      std::ranges::any_of(cries, [](Sound sound) { return sound_is_playing(sound); });
  if (!silent) play_one(cries);
}

// Slower monsters swing more slowly; one that can't move keeps its legs as they are.
void Humanoid::swing_legs() {
  if (mode == 0) return;
  if (walks()) {
    const int stride = strides_far() ? 2 : 1;
    leg_a += stride * speedModifier;
    leg_angle = 25 * stride * std::sin(leg_a / 5);
  } else {
    leg_a = 0;
    leg_angle *= std::pow(0.5, std::abs(speedModifier));
  }
}

void Humanoid::swing_arms() {
  const bool bites = mode == 2 && !dead;
  hand_a += bites ? damageModifier : 1;
  hand_angle = bites ? -10 * (std::sin(hand_a / 2) + 1) : 5 * std::sin(hand_a / 7);
}

Bullet& Humanoid::shoot(const Kind& projectile, double damage, double speed, double from_height) {
  Bullet& shot = bullet_create(x + 10 * image_xscale, z, from_height * image_yscale + height, projectile, damage,
                               -speed * image_xscale, 0, 0, party);
  shot.row = row;
  shot.owner = this;
  shot.depth = depth;
  shot.basic_xscale = shot.image_xscale = image_xscale;
  shot.basic_yscale = shot.image_yscale = image_yscale;
  shot.able = true;
  return shot;
}

void Humanoid::burn_around(double damage, double radius) {
  ParticleType smoke = global::partSmoke;
  smoke.colours = {colour::black};
  const double half = sprite_width(sprite_index) / 2.0;
  particles().burst({x - half, y - drawn_height(), x + half, y}, smoke, 1);
  const Blast heat{x, middle(), z, party, radius};
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    if (!other.invincible && isblown(other, heat)) other.behurt(damage, DeathReason::Ordinary, DamageType::Plain, Body);
  });
}

void Humanoid::die_slowly() {
  xspeed = 0;
  if (deathReason == DeathReason::Ordinary) {
    if (const Sprite death = death_picture())
      collapse(death);
    else if (inWater && row_of_kind().swims)
      sink_with_bubbles(*this);
    else
      image_angle = std::max(image_angle - 5, -90.0);
  }
  if (boat) break_boat(*this);
}

void Humanoid::collapse(Sprite death) {
  if (sprite_index != death) {
    sprite_index = death;
    image_index = 0;
  }
  image_speed = 0;
  image_index = std::min(image_index + 0.3, sprite_frames(death) - 0.5);
}

const Figure* Humanoid::figure() const {
  static std::vector<const Figure*> by_kind(all_kinds().size());
  const Figure*& figure = by_kind[static_cast<size_t>(kind().index)];
  if (!figure) figure = find_figure(row_of_kind().figure ? row_of_kind().figure : kind().name);
  return figure;
}

Pose Humanoid::pose() const {
  Pose pose;
  pose.x = x, pose.y = y;
  pose.xscale = image_xscale, pose.yscale = image_yscale, pose.angle = image_angle;
  pose.blend = HotBlooded ? colour::red : image_blend;
  pose.alpha = image_alpha;
  pose.tint = tint(), pose.armour_tint = tint(true);
  pose.armour_blend = armor_blend;
  pose.health = maxHP > 0 ? HP / maxHP : 0;
  pose.flag = flag;
  pose.flag_torn = HP <= 100;
  pose.boat = boat;
  pose.legs = !swimming;
  const EnemyController* waves = enemy_controller();
  if (global::AprilFool || (haveHEAD && waves && waves->sends(row_of_kind().loose_head)))
    pose.lost = row_of_kind().head;
  if (const Armour* worn = armour(armor_type)) {
    pose.armour = worn->sprite;
    const double whole = row_of_kind().helmet ? row_of_kind().helmet : worn->full;
    pose.armour_frame = armour_frame(armor_health, whole, sprite_frames(worn->sprite));
  }
  pose[Joint::leg] = leg_angle;
  pose[Joint::hand] = pose[Joint::arm] = hand_angle;
  return pose;
}

void Humanoid::draw_figure_of(const Pose& pose) const {
  if (!figure() || (dead && sprite_index == death_picture())) {
    const ShaderScope shader(shdrEnemy, pose.tint);
    draw_sprite(sprite_index, image_index, pose.x, pose.y,
                {pose.xscale, pose.yscale, pose.angle, pose.blend, pose.alpha});
    return;
  }
  draw_figure(*figure(), pose, [this](const Limb& limb, const LimbPlace& place) { draw_own_limb(limb, place); });
}

// What it holds before it is a fighter of its own, but follows its arm.
void Humanoid::hold_shield() {
  Combatant* shield = reflection_barrier ? reflection_barrier.get() : coffin_barrier.get();
  const Limb* grip = shield && figure() ? find_limb(*figure(), shield->sprite_index) : nullptr;
  if (!grip) return;
  const LimbPlace place = place_limb(*figure(), *grip, pose());
  shield->x = place.x, shield->y = place.y, shield->z = z;
  shield->image_angle = place.turn;
}

void Humanoid::draw() {
  hold_shield();
  if (!canvas::enabled()) return;
  if (swimming && dead)
    draw_sinking_body(*this);
  else if (height < 0 && hides_below_ground())
    draw_above_ground(*this, pose(), [this](const Pose& pose) { draw_figure_of(pose); });
  else
    draw_figure_of(pose());
  Enemy::draw();
}
