#include "assets.h"
#include "combat/bullet.h"
#include "combat/enemy.h"
#include "fog.h"
#include "kinds.h"
#include "level/level_main.h"
#include "projectiles/kinds.h"
#include "level/screen_colours.h"
#include "runtime/sound.h"
#include "runtime/world.h"

// Dazzles every monster as it comes, then lights its surroundings and guards the machines near it. A star shard dazzles
// them again, for longer.
class Glowstone : public Weapon {
 public:
  void create() override {
    Weapon::create();
    sound_play(sndGlowstone, {.priority = 10});
    dazzle(30, -1.0 / 30, 100);
  }
  void step() override {
    Weapon::step();
    if (stopped) return;
    if (bean) dazzle(45, -7.0 / 300, 220);
    bean = 0;
    if (level_main() && level_main()->minigame == 3) HP -= 100;
    clear_fog(*this, 120, 1);
  }

 private:
  void dazzle(double flash, double fading, double stun) {
    if (ColorScreen* screen = color_screen())
      screen->white = flash, screen->white_alpha = 1, screen->white_alpha_speed = fading;
    if (world().exists(kind::Enemy)) sound_play(sndStun, {.priority = 10});
    world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
      if (monster.party == party) return;
      monster.Stunned = stun;
      monster.invisible = false;
    });
    world().each<Bullet>(kind::PsychicSphere, [&](Bullet& sphere) {
      if (sphere.party != party) sphere.remove();
    });
  }
};

const WeaponKind kind::Glowstone{
    {"Glowstone", &kind::Weapon, make<::Glowstone>, {.sprite = sprGlowstone}},
    {.glow = {.size = 160, .colour = colour::yellow, .strength = 0.7, .while_unable = true}}};
