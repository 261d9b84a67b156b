/*
 * Describes how each battle animation looks: a table gives its timing, sounds and bursts, and
 * often a function that is called in every frame. These functions move and hurt the images and the
 * displayed counters, not the pieces that the rules work with. Effects that must happen once are
 * tied to steps_over(), which picks the frame in which time passes a mark. Images may be gone by
 * the time a scene is shown, so they are tested before use.
 */
#include "scene_table.h"

#include "animator.h"
#include "assets.h"
#include "core/card_numbers.h"
#include "core/easing.h"
#include "core/particle_types.h"
#include "images.h"
#include "large_card.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/sound.h"

using enum ChessAnimation;
using Particle = ChessParticleKind;

namespace {

template <typename T>
T* copy(const Ref<Instance>& instance) {
  // Nothing is duplicated: this is the instance itself under another type. The cast isn't checked,
  // so T must fit what the animation carries as its subject or object.
  return static_cast<T*>(instance.get());
}

double any_direction() { return random_looks().real(0, 360); }

// --- Summoned

void drop(ChessAnimator& scene, double frame, double speed) {
  constexpr double flies = 30, lands = 35, over = 45;
  auto* familiar = copy<FamiliarImage>(scene.subject);
  PlacingTip& tip = weapon_chess().placing_tip;
  // Stands before the null test so that the tip disappears even if the familiar's image is gone.
  if (frame > over) tip = {};
  if (!familiar) return;
  familiar->depth = chess_depth::dropping;
  // The player isn't told about their own summons. The tip stands in the other half of the screen,
  // at 480 for a familiar left of 400, so that it doesn't cover the arrival.
  if (steps_over(frame, speed, 0) && familiar->side != own_side)
    tip = {familiar->origin_x < 400 ? 480.0 : 64.0,
           144,
           familiar->type,
           int(scene.value1),
           familiar->attack,
           familiar->current_health};
  if (frame <= flies) {
    // Covers a fifth of the remaining way at speed 1: a distance of 100 shrinks to 80, then 64.
    // The approach slows down by itself and needs no starting point.
    familiar->x += (familiar->origin_x - familiar->x) / 5 * speed;
    familiar->z += (familiar->origin_z - familiar->z) / 5 * speed;
    // Grows from 0.6 and reaches its limit of 1.2 at frame 6 / 2 = 3.
    familiar->arrival_scale = std::min(1.2, 0.6 + frame / 5);
  } else if (frame <= lands) {
    // The steps grow from 1/75 to 5/75 over five frames at speed 1, 0.2 in all, which brings 1.2
    // back to 1 at landing.
    familiar->arrival_scale = std::max(1.0, familiar->arrival_scale - (frame - flies) / 75 * speed);
  }
  if (steps_over(frame, speed, lands)) familiar->arrive();
}

// --- Attacks

struct Blow {
  Sound sound;
  double force, shake;
};
Blow blow_of(double damage) {
  // Damage of 6 and 7 has the middle sound. The force is 1 for damage up to 2, 5 for 5 and 10 from
  // 8 on. The shake grows by powers of 3: about 11 for damage of 8, 26 for 10, and from 11 on it
  // is held at 32.
  return {damage < 6   ? sndChessFamiliarAttack
          : damage > 7 ? sndChessFamiliarAttackLarge
                       : sndChessFamiliarAttackMiddle,
          std::clamp((damage - 2) * 10 / 6, 1.0, 10.0), std::min(32.0, std::pow(3, 0.397875 * damage - 1))};
}

void hurt(ChessImage& image, double damage) {
  chess_hurt_image_create(image, damage);
  // Health may fall to 0 or below here without the image dying; the scenes that kill set dead
  // later, so that the blow can be seen first.
  image.current_health -= static_cast<int>(damage);
}

void strike(const ChessAnimator& scene, ChessImage& fighter, ChessImage& target) {
  const Blow blow = blow_of(scene.value0);
  // The direction is taken from x and z, while the particles below are placed by x and y.
  const double ahead = point_direction(fighter.x, fighter.z, target.x, target.z);
  auto splinter = [&](Particle kind, double size) {
    // Splinters fly on in the direction of the blow, up to 30 degrees to either side.
    chess_particle_create(target.x, target.y, scene.depth, kind, size, ahead + random_looks().real(-30, 30),
                          random_looks().real(0, 3) * blow.force);
  };
  // ParticleModifier scales the number of rounds; at 0 there are none, but sound, shake and damage
  // remain.
  for (int i = 0; i < 30 * global::ParticleModifier; ++i) {
    splinter(Particle::Crack, 3);
    splinter(Particle::Dust, 0.5);
    splinter(Particle::Ember, 2);
    if (scene.animation == RangedAttack)
      chess_particle_create(target.x, target.y, scene.depth, Particle::Dust, 0.5, any_direction(), blow.force);
  }
  sound_play(blow.sound);
  weapon_chess().shake(15, blow.shake);
  hurt(target, scene.value0);
  // Without a blow in return value1 is 0, and no number should appear over the fighter.
  if (scene.value1) hurt(fighter, scene.value1);
}

Sprite shot_of(int card) {
  return card == card::SoulForge ? sprFireBall : card == card::SmallDispenser ? sprChessSmallBolt : sprArrow;
}

// Swells, then leaps at its target, or jerks back from its own shot.
void attack(ChessAnimator& scene, double frame, double speed) {
  // Frames 0 to 20 are the wind-up, 20 to 25 the leap or recoil, and after 25 the fighter goes
  // home. These marks must agree with the attack rows of the table, where the sound comes at 20
  // and the next scene may begin at 25.
  constexpr double launch = 20, impact = 25, settled = 35, arm = 40, recoil = 15;
  auto* fighter = copy<ChessImage>(scene.subject);
  auto* target = copy<ChessImage>(scene.object);
  const bool shot = scene.animation == RangedAttack;
  // Set apart from the target, so that the fighter is released even if its target is gone.
  if (fighter) fighter->attacking = frame <= impact;
  if (fighter && target) {
    // The bullet is given the 5 frames between launch and impact, so it arrives as strike() lands.
    if (shot && steps_over(frame, speed, launch))
      chess_bullet_create(*fighter, *target, shot_of(fighter->type), impact - launch);
    if (frame > launch && frame <= impact) {
      const double way = point_distance(fighter->origin_x, fighter->origin_z, target->origin_x, target->origin_z);
      const double ahead = point_direction(fighter->origin_x, fighter->origin_z, target->origin_x, target->origin_z);
      // A melee fighter stops 40 short of its target: over a distance of 140 it moves 20 a frame
      // and 100 in all. A shooter moves backwards by 15 a frame, 75 by the impact. Both are
      // counted from the origin, so uneven frames add up no error.
      const double moved = (frame - launch) * (shot ? -recoil : (way - arm) / (impact - launch));
      fighter->x = fighter->origin_x + along_x(moved, ahead);
      fighter->z = fighter->origin_z + along_y(moved, ahead);
    }
    if (steps_over(frame, speed, impact)) strike(scene, *fighter, *target);
  }
  if (fighter && frame > impact) fighter->go_home(speed);
  // Ten frames after the impact, so that the blow and its number are seen before an image is
  // marked dead. Either image may be null here.
  if (frame > settled)
    for (ChessImage* image : {fighter, target})
      if (image && image->current_health <= 0) image->dead = true;
}

void smoulder(ChessAnimator& scene, double frame, double speed) {
  constexpr double explodes = 30, over = 55;
  static constexpr Sound explosions[] = {sndExplosion1, sndExplosion2, sndExplosion3, sndExplosion4};
  const Instance* bomb = scene.subject.get();
  if (bomb && frame <= explodes && random_looks().chance(0.6 * global::ParticleModifier, 1))
    chess_particle_create(bomb->x, bomb->y - 32, scene.depth, Particle::WhiteSmoke, 0.25, 90, 1);
  // Asked once and kept, because the sound and every struck image need the same answer. The mark
  // of 30 must match the second beat of AreaBlast, which brings the dust and the shake.
  const bool now = steps_over(frame, speed, explodes);
  if (now) sound_play(explosions[random_looks().whole(0, 3)]);
  for (const Ref<Instance>& struck : scene.struck) {
    auto* image = copy<ChessImage>(struck);
    if (image && now) hurt(*image, scene.value0);
    // Tested after the hurt, and 25 frames later than the explosion, so the health is already the
    // reduced one.
    if (image && frame > over && image->current_health <= 0) image->dead = true;
  }
}

// --- Moves

void hop(ChessAnimator& scene, double frame, double) {
  constexpr double lands = 10;
  auto* familiar = copy<FamiliarImage>(scene.subject);
  if (!familiar) return;
  const double share = std::min(1.0, frame / lands);
  familiar->x = familiar->origin_x + (scene.value0 - familiar->origin_x) * share;
  familiar->z = familiar->origin_z + (scene.value1 - familiar->origin_z) * share;
  // A parabola over the hop: the scale is 1 at the start, 2 halfway, where the bracket is 0, and 1
  // again at the end.
  familiar->arrival_scale = 2 - (share * 10 - 5) * (share * 10 - 5) / 25;
  if (frame <= lands) return;
  familiar->arrival_scale = 1;
  // The origin may change only after the last interpolated frame, since the way above is measured
  // from it. From then on it is the place to which go_home() and later scenes refer.
  familiar->origin_x = scene.value0;
  familiar->origin_z = scene.value1;
}

// --- At the beginning of a turn

// Swells over ten frames and fades after the twentieth.
void glow(double& light, double frame, double speed, double step, double full) {
  // The step is a tenth of the full light in both uses, 0.03 of 0.3 and 0.1 of 1, so at speed 1
  // the light is full after ten frames and gone ten frames after it starts to fade. In between it
  // holds.
  if (frame <= 10) light = std::min(full, light + step * speed);
  if (frame >= 20) light = std::max(0.0, light - step * speed);
}

void cast(ChessAnimator& scene, double frame, double speed) {
  if (auto* familiar = copy<FamiliarImage>(scene.subject)) glow(familiar->income_light_scale, frame, speed, 0.03, 0.3);
  // Outside the test for the image: the counter must rise even if the familiar is no longer shown.
  if (steps_over(frame, speed, 20)) weapon_chess().display_energy[int(scene.value1)] += scene.value0;
}

void wax(ChessAnimator& scene, double frame, double speed) {
  auto* familiar = copy<FamiliarImage>(scene.subject);
  if (!familiar) return;
  glow(familiar->moon_alpha, frame, speed, 0.1, 1);
  // The phase changes as the light begins to fade, while it still covers the picture most
  // strongly.
  if (steps_over(frame, speed, 20)) ++familiar->moon_phase;
}

void announce_turn(ChessAnimator&, double frame, double speed) {
  if (steps_over(frame, speed, 0)) chess_particle_create(400, 300, chess_depth::preview, Particle::YourTurn, 0.01);
}

// --- Spells and powers

void hold_up(ChessAnimator& scene, double frame, double speed) {
  constexpr double over = 45;
  if (steps_over(frame, speed, 0)) {
    const Instance* target = scene.object ? scene.object.get() : nullptr;
    const bool power = scene.animation == HeroPowerPreview;
    // The preview keeps to the half of the screen away from its target. Without a target a power
    // is shown on the side where it stands, and a card on the left.
    const bool to_the_right = target ? target->x < 400 : power && scene.subject && scene.subject->x > 400;
    chess_preview_create(int(scene.value1), int(scene.value0), power, to_the_right);
  }
  // Removes every preview there is, so two can't be held up at the same time.
  if (frame > over) world().each(kind::ChessCardPreview, [](Instance& preview) { preview.remove(); });
}

void bury(ChessAnimator& scene, double frame, double) {
  if (frame <= 20)
    chess_particle_create(scene.value0, scene.value1, scene.depth, Particle::Dust, 0.5, any_direction(), 2);
}

void saw(ChessAnimator& scene, double frame, double speed) {
  constexpr double bites = 10, is_through = 45, beside = 47, size = 0.8;
  const Instance* target = scene.object.get();
  if (!target) return;
  if (steps_over(frame, speed, 0))
    for (const double side : {-1, 1}) {
      // The blades start 47 to either side and head for each other, the left one at 0 degrees and
      // the right one at 180. The sign in image_xscale mirrors one of them.
      ChessParticle& blade = chess_particle_create(target->x + side * beside, target->y, scene.depth, Particle::Saw,
                                                   size, side < 0 ? 0 : 180, 2);
      blade.image_xscale = side * size;
    }
  // Embers fly between frames 10 and 45, from the moment the sound of the table's beat begins.
  if (frame <= bites || frame > is_through) return;
  for (int i = 0; i < 10 * global::ParticleModifier; ++i)
    chess_particle_create(target->x, target->y, scene.depth, Particle::Ember, random_looks().real(1, 3),
                          random_looks().real(225, 305), random_looks().real(3, 6));
}

// --- What only changes what is shown

void show_status(ChessAnimator& scene, double, double) {
  auto* familiar = copy<FamiliarImage>(scene.subject);
  // The numbers of the scene serve as flags here: 0 is off, anything else on.
  if (familiar) familiar->mirror_shield = scene.value0, familiar->stealth = scene.value1;
}
// The rules took the energy when the card was played; the displayed amount follows when its scene
// comes up, and so may lag behind.
void spend(ChessAnimator& scene, double, double) { weapon_chess().display_energy[int(scene.value1)] -= scene.value0; }
void close_power(ChessAnimator& scene, double, double) {
  if (auto* power = copy<HeroPowerImage>(scene.subject)) power->closed = scene.value0;
}
void tire(ChessAnimator& scene, double frame, double speed) {
  auto* hero = copy<HeroImage>(scene.object);
  // Hurts the hero's image without marking it dead, whatever health is left.
  if (hero && steps_over(frame, speed, 0)) hurt(*hero, scene.value0);
}
void count(ChessAnimator& scene, double, double) { ++weapon_chess().display_used_cards_count[int(scene.value0)]; }

// Slowest and fastest are equal, so the particles leave at one speed and the ring stays a ring as
// it widens.
constexpr Burst dust_ring(double speed) {
  return {.particle = Particle::Dust, .count = 20, .slowest = speed, .fastest = speed, .ring = 36};
}
constexpr Burst blast_dust{.particle = Particle::Dust, .count = 30, .slowest = 10, .fastest = 10};
constexpr Burst blast_cracks{.particle = Particle::Crack, .count = 30, .size = 2, .slowest = 5, .fastest = 10};

}  // namespace

// Times are in frames and must agree with the constants in the play functions above, such as
// impact in attack() and explodes in smoulder(). Change both together, or sounds and bursts drift
// apart from the movement.
const SceneRow& scene_row(ChessAnimation animation) {
  // Built at the first call and never changed afterwards, so the returned reference stays valid
  // until the program ends.
  static const std::unordered_map<ChessAnimation, SceneRow> rows = {
      {SummonDrop, {.depth = -830, .length = 45, .beats = {{35, sndChessFamiliarDrop, dust_ring(2)}}, .play = drop}},
      {CardPreview, {.depth = -1100, .length = 45, .inner_at = 45, .beats = {{0, sndChessPlayCard}}, .play = hold_up}},
      {HeroPowerPreview,
       {.depth = -1100, .length = 45, .inner_at = 45, .beats = {{0, sndChessPlayCard}}, .play = hold_up}},
      {MeleeAttack,
       {.depth = -810, .length = 45, .hands_on = 25, .beats = {{20, sndChessFamiliarAttackLaunch}}, .play = attack}},
      {RangedAttack,
       {.depth = -810, .length = 45, .hands_on = 25, .beats = {{20, sndChessFamiliarAttackLaunch}}, .play = attack}},
      {MoveHop,
       {.depth = -210,
        .length = 10,
        .beats = {{0, sndChessFamiliarAttackLaunch}, {10, sndChessCancelAttack, dust_ring(3)}},
        .play = hop}},
      {IncomeGlow,
       {.depth = -210,
        .length = 30,
        .hands_on = 20,
        .inner_at = 30,
        .beats = {{0, sndChessTriggerCast}},
        .play = cast}},
      {MineLaying, {.length = 20, .beats = {{0, sndDirtRise}}, .play = bury}},
      {MineBlast,
       {.depth = -10,
        .length = 10,
        .destroys = true,
        .beats = {{0, sndMineExplosion, blast_dust, blast_cracks, 15, 32}}}},
      {AreaBlast,
       {.depth = -200,
        .length = 55,
        .destroys = true,
        .beats = {{0, sndFuse}, {30, no_sound, blast_dust, blast_cracks, 15, 32}},
        .play = smoulder}},
      {MoonPhase, {.depth = -210, .length = 30, .hands_on = 20, .beats = {{0, sndChessLunar}}, .play = wax}},
      {DriveGears,
       {.depth = -210,
        .beats = {{0, sndMechanism, {.particle = Particle::Gear, .count = 20, .size = 2, .fastest = 3}}}}},
      {Saw,
       {.depth = -210, .length = 55, .destroys = true, .beats = {{10, sndMetalSawFull, {}, {}, 35, 3}}, .play = saw}},
      {YourTurn, {.depth = -2000, .length = 20, .beats = {{0, sndChessYourTurn}}, .play = announce_turn}},
      {StatusUpdate, {.play = show_status}},
      {EnergySpend, {.play = spend}},
      {PickaxeStrike,
       {.depth = -210,
        .length = 10,
        .destroys = true,
        .beats = {{0, sndAnvil, {.particle = Particle::Crack, .count = 10, .size = 2, .fastest = 5}, {}, 15, 16}}}},
      {PowerShutter, {.length = 0, .play = close_power}},
      {FatigueStrike,
       {.depth = -200,
        .length = 0,
        .beats = {{0, sndChessFatigueStrike, {.particle = Particle::BlackSmoke, .count = 10, .size = 2, .fastest = 5}},
                  {0, sndChessFatigueSmokeDamage},
                  {0, sndChessFatigueBladeShing}},
        .play = tire}},
      {PlayedCardCount, {.play = count}},
  };
  // Throws std::out_of_range for an animation without a row, None among them, so a new animation
  // needs its row here.
  return rows.at(animation);
}
