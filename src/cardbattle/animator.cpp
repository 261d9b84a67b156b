/*
 * Shows the scenes of a battle in turn. WeaponChess::show makes an animator from a scene and
 * starts it, queues it, or ties it to the scene within which it happens; step() then runs its
 * beats and passes play on through hand_on(). The `playing` flag says which animators advance,
 * while `playing_animator` and `animation_queue` keep the order.
 */
#include "animator.h"

#include "assets.h"
#include "core/easing.h"
#include "core/particle_types.h"
#include "images.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "scene_table.h"

const Kind kind::ChessAnimator{"ChessAnimator", nullptr, make<::ChessAnimator>, {.visible = false}};

// --- Queue

static ChessAnimator& make_scene(const ChessScene& scene) {
  auto& animator = world().create<ChessAnimator>(kind::ChessAnimator, 0, 0, scene_row(scene.animation).depth);
  animator.animation = scene.animation;
  animator.subject = chess_image_of(scene.subject);
  animator.object = chess_image_of(scene.object);
  for (const InstanceId struck : scene.struck) animator.struck.push_back(chess_image_of(struck));
  animator.value0 = scene.value0;
  animator.value1 = scene.value1;
  return animator;
}

// The player's own familiar lands at once, and is counted at once; what follows from it waits for both.
static void play_now(WeaponChess& battle, ChessAnimator& drop) {
  drop.playing = true;
  sound_play(sndChessFamiliarSummon);
  ChessAnimator* counted = nullptr;
  world().each<ChessAnimator>(kind::ChessAnimator, [&](ChessAnimator& animator) {
    if (animator.animation == ChessAnimation::PlayedCardCount) counted = &animator;
  });
  if (counted) counted->playing = true;
  battle.animation_queue.insert(battle.animation_queue.begin(), &drop);
}

void WeaponChess::show(const ChessScene& scene) {
  const ChessAnimator* before = newest_scene.get();
  const bool lands_at_once = scene.animation == ChessAnimation::SummonDrop && current_side == own_side;
  // The image has to be created before make_scene looks it up as the subject.
  if (scene.animation == ChessAnimation::SummonDrop)
    familiar_image_create(static_cast<Familiar&>(*find_instance(scene.subject)), static_cast<int>(scene.value0));
  ChessAnimator& animator = make_scene(scene);
  // Stays out of the queue and leaves newest_scene alone, so several inner scenes in a row belong
  // to the same outer one. waits_for_inner() starts them.
  if (scene.inside) {
    animator.inserted_animator = before;
    return;
  }
  newest_scene = &animator;
  if (animation_queue.empty() && !playing_animator) {
    playing_animator = &animator;
    animator.playing = true;
  } else if (lands_at_once) {
    play_now(*this, animator);
  } else {
    animation_queue.push_back(&animator);
  }
}

// One that played before its turn came, or is over already, starts nothing when it comes: its own end moves the queue
// on.
void ChessAnimator::hand_on() {
  // An inner scene gives play back to its outer one and leaves the queue as it is.
  if (inserted_animator) {
    inserted_animator->playing = true;
    return;
  }
  WeaponChess& battle = weapon_chess();
  battle.playing_animator = nullptr;
  if (battle.animation_queue.empty()) return;
  battle.playing_animator = battle.animation_queue.front();
  battle.animation_queue.erase(battle.animation_queue.begin());
  if (battle.playing_animator) battle.playing_animator->playing = true;
}

// Starts the first inner scene that has not begun, and reports whether there was one. The outer
// scene then stops without advancing its frame, so on its return the same frame asks again: with
// two inner scenes it halts twice and goes on at the third asking. `begun` keeps a scene from
// being started a second time.
bool ChessAnimator::waits_for_inner() const {
  const double speed = weapon_chess().animation_speed;
  if (!steps_over(frame, speed, scene_row(animation).inner_at)) return false;
  bool waits = false;
  world().each<ChessAnimator>(kind::ChessAnimator, [&](ChessAnimator& inner) {
    if (waits || inner.begun || inner.inserted_animator != Ref<ChessAnimator>(this)) return;
    waits = inner.playing = inner.begun = true;
  });
  return waits;
}

// --- Playing

static void burst(const Burst& burst, const Instance& where, double depth) {
  // A ParticleModifier of 0 makes no particles; 2 turns a count of 5 into 10.
  for (int i = 0; i < burst.count * global::ParticleModifier; ++i) {
    const double direction = random_looks().real(0, 360);
    chess_particle_create(where.x + along_x(burst.ring, direction), where.y + along_y(burst.ring, direction), depth,
                          burst.particle, burst.size, direction, random_looks().real(burst.slowest, burst.fastest));
  }
}

// Without a place the sound and the shake still happen, and only the particles are left out.
static void play_beat(const Beat& beat, const Instance* where, double depth) {
  if (beat.sound) sound_play(beat.sound);
  if (beat.shake_time) weapon_chess().shake(beat.shake_time, beat.shake_size);
  if (where) burst(beat.first, *where, depth), burst(beat.second, *where, depth);
}

// Marks an image as dead only if its original is gone; one whose original still exists is left
// alone.
static void bury_fallen(const Ref<Instance>& instance) {
  auto* image = static_cast<ChessImage*>(instance.get());
  if (image && !image->original) image->dead = true;
}

void ChessAnimator::step() {
  if (animation == ChessAnimation::None) return remove();
  if (!playing) return;
  if (waits_for_inner()) {
    playing = false;
    return;
  }
  const SceneRow& row = scene_row(animation);
  const double speed = weapon_chess().animation_speed;
  for (const Beat& beat : row.beats)
    if (steps_over(frame, speed, beat.at)) play_beat(beat, object ? object.get() : subject.get(), depth);
  if (row.play) row.play(*this, frame, speed);
  const bool over = frame > row.length;
  // A scene must hand on just once, or the queue would move twice for it: either as it passes
  // hands_on or, when that is negative, at its end.
  if (row.hands_on >= 0 ? steps_over(frame, speed, row.hands_on) : over) hand_on();
  if (over) {
    if (row.destroys) bury_fallen(subject), bury_fallen(object);
    // The next step() sees None and removes the animator.
    animation = ChessAnimation::None;
  }
  frame += speed;
}
