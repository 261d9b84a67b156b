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
  double fire = 150;  // frames to the next one
  Playing fire_sound = 0;
  FIELDS(Humanoid, fire)

  void create() override {
    Humanoid::create();
    const LevelMain* level = level_main();
    height = cruising;
    if (level && level->difficulty == difficulty::hardest) fire = 75;
    if (one_machine_steered()) fire = 50;
    isLoyal = level && level->minigame == minigame::monsters_side;
  }
  void draw() override { Enemy::draw(); }

 protected:
  void act() override {
    hover(*this, height_before_house(*this, cruising));
    sprite_index = sprGhast;
    image_speed = 0.05 * speedModifier;
    if (mode == OnShow || dead) return;
    atkobj = nearest_foe(*this);
    mode = atkobj ? Attacking : Walking;
    xspeed = unable ? 0 : move_speed;
    if (!unable) fire = alarm_go(fire, speedModifier);
    if (!atkobj) fire = 150;
    if (alarm_triggered(fire)) spit();
    if (fire > mouth_opens) return;
    sprite_index = sprGhastFire;
    if (fire > mouth_opens - 3 && !sound_is_playing(fire_sound))
      fire_sound = sound_play(sndGhastFire, {.priority = 10});
  }

 private:
  static constexpr double cruising = 80, mouth_opens = 15;

  void spit() {
    sound_play(sndFireBall, {.priority = 10});
    spit_at(*this, *atkobj, kind::FireCharge, 300);
    fire = one_machine_steered() ? 50 : 150;
  }
};

const MonsterKind kind::Ghast{{"Ghast", &kind::Enemy, make<::Ghast>, {.sprite = sprGhast}},
                              {.hp = 100,
                               .speed = -1,
                               .changes = {{{.from_difficulty = difficulty::hardest}, {.hp = 160}}},
                               .muti = false,
                               .flying = true,
                               .non_melee = true,
                               .fire_resistance = true,
                               .cries = {sndGhast1, sndGhast2, sndGhast3, sndGhast4, sndGhast5, sndGhast6, sndGhast7}}};
