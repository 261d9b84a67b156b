/*
 * Floats along at a set height, aims at the nearest foe and spits when a countdown runs out. act()
 * goes in order: choose the target, run the timer, spit, then pick sprite and sound by the time
 * that is left. fire_timer ties all of these together. Having a target does not stop it: it drifts
 * on while it attacks.
 */
#include "combat/games.h"
#include "core/countdown.h"
#include "level/level_main.h"
#include "monsters/hover.h"
#include "monsters/humanoid.h"
#include "monsters/kinds.h"
#include "monsters/spit.h"
#include "projectiles/kinds.h"

// Floats along its row and spits coals at whoever is nearest, before it or behind.
class Ghast : public Humanoid {
 public:
  double fire_timer = 150;  // frames to the next one
  Playing fire_sound = 0;
  FIELDS(Humanoid, fire_timer)

  void create() override {
    Humanoid::create();
    const LevelMain* level = level_main();
    height = cruising;
    if (level && level->difficulty == difficulty::hardest) fire_timer = 75;
    // Comes second and so wins over the 75. That 75 holds for the first wait at most, as spit()
    // goes back to 150.
    if (one_machine_steered()) fire_timer = 50;
    loyal = level && level->minigame == minigame::monsters_side;
  }
  void draw() override { Enemy::draw(); }

 protected:
  void act() override {
    hover(*this, height_before_house(*this, cruising));
    // The closed mouth again each frame; in the last 15 of the countdown the other sprite replaces
    // it below.
    sprite_index = sprGhast;
    image_speed = 0.05 * speed_modifier;
    if (mode == OnShow || dead) return;
    attack_target = nearest_foe(*this);
    mode = attack_target ? Attacking : Walking;
    xspeed = unable ? 0 : move_speed;
    if (!unable) fire_timer = alarm_go(fire_timer, speed_modifier);
    // Has to stand before the alarm test: with the timer back at 150, spit() is not reached
    // without a target, which it dereferences.
    if (!attack_target) fire_timer = 150;
    if (alarm_triggered(fire_timer)) spit();
    if (fire_timer > mouth_opens) return;
    sprite_index = sprGhastFire;
    // Only a timer above 12 and up to 15 starts the sound, and not while it is still playing.
    if (fire_timer > mouth_opens - 3 && !sound_is_playing(fire_sound))
      fire_sound = sound_play(sndGhastFire, {.priority = 10});
  }

 private:
  static constexpr double cruising = 80, mouth_opens = 15;

  void spit() {
    sound_play(sndFireBall, {.priority = 10});
    spit_at(*this, *attack_target, kind::FireCharge, 300);
    fire_timer = one_machine_steered() ? 50 : 150;
  }
};

const MonsterKind kind::Ghast{{"Ghast", &kind::Enemy, make<::Ghast>, {.sprite = sprGhast}},
                              {.hp = 100,
                               .speed = -1,
                               .changes = {{{.from_difficulty = difficulty::hardest}, {.hp = 160}}},
                               .has_limbs = false,
                               .flying = true,
                               .non_melee = true,
                               .fire_resistance = true,
                               .cries = {sndGhast1, sndGhast2, sndGhast3, sndGhast4, sndGhast5, sndGhast6, sndGhast7}}};
