#include "assets.h"
#include "combat/bursts.h"
#include "combat/enemy.h"
#include "core/particle_types.h"
#include "core/progress.h"
#include "fuse_bomb.h"
#include "kinds.h"
#include "level/camera.h"
#include "level/level_table.h"
#include "level/screen_colours.h"
#include "projectiles/flying_tnt.h"
#include "projectiles/kinds.h"
#include "runtime/sound.h"

namespace {

// Lightning charges it.
class TNT : public FuseBomb {
 public:
  void step() override {
    FuseBomb::step();
    if (!stopped && charged) global::ps_above.burst(around(x, y, 40), global::partStatic, 3);
  }

 protected:
  void burst() override {
    burst_explosion(x, y, range(), 64);
    explode(blast(), 1000);
    constexpr int hardest = 3;
    if (situation().difficulty < hardest) explode(blast(), 1800);
    if (charged) explode(blast(), 900, DamageType::Electric);
    if (bean) throw_four_more();
  }
};

// Pulls all together round it; for a star shard it holds them there as well.
class GravitationBomb : public FuseBomb {
 protected:
  void burst() override {
    burst_explosion(x, y, range(), 64);
    Bullet& sphere = bullet_create(x, z, 32 + height, kind::GravitationSphere, 0, 0, 0, 0, party);
    if (bean) {
      set_field(sphere, "type", 1);
      set_field(sphere, "live_timer", 350);
    }
    sound_play(bean ? sndGravitonSurge : sndGravitation, {.priority = 10});
    if (global::QuillmarkSoundOpen) sound_play(bean ? sndOgonPogotovnosti : sndHalt, {.priority = 1000});
    explode(blast(), 400);
  }
};

class Nuke : public FuseBomb {
 public:
  void step() override {
    FuseBomb::step();
    if (!stopped && alive() && radioactive()) HP -= 100;
  }

 protected:
  void burst() override {
    const double centre = middle();
    if (Camera* view = camera()) view->shake = 30;
    if (ColorScreen* screen = color_screen())
      screen->purple = 60, screen->purple_alpha = 1, screen->purple_alpha_speed = -1.0 / 75;
    sound_play(sndDoom, {.priority = 10});
    burst_explosion(x, centre, range(), 364);
    explode({x, centre, z, party, range()}, 1800);
    if (radioactive()) explode({x, centre, z, party, 500}, 1800);
    if (bean) throw_tnt(*this, 0, 0).nuked = true;
  }

 private:
  static bool radioactive() { return situation().minigame == 3; }
};

class FireTNT : public FuseBomb {
 protected:
  void burst() override {
    burn_row(row, party, [](Combatant& other) {
      if (other.height <= 20) other.behurt(1800, DeathReason::Ordinary, DamageType::Plain, Body);
      return other.height <= 20;
    });
    if (!bean) return;
    for (const int zspeed : {-1, 2}) throw_tnt(*this, 0, zspeed).fired = true;
    if (global::QuillmarkSoundOpen) sound_play(sndFireInTheHole, {.priority = 1000});
  }
};

// Grown by a bomblossom; planted, they burn already.
class Seed : public FuseBomb {
 protected:
  void burst() override {
    burst_explosion(x, y, range(), 64);
    explode(blast(), range() > 50 ? 1000 : 800);
    if (bean) throw_four_more();
  }
};

}  // namespace

const BombKind tnt{{{"TNT", &kind::Weapon, make<::TNT>, {.sprite = sprTNT}}}};
const BombKind gravitation_bomb{
    {{"GravitationBomb", &kind::Weapon, make<::GravitationBomb>, {.sprite = sprGravitationBomb}}}};
const BombKind nuke{{{"Nuke", &kind::Weapon, make<::Nuke>, {.sprite = sprNuke}}}, 105, 300};
const BombKind fire_tnt{{{"FireTNT", &kind::Weapon, make<::FireTNT>, {.sprite = sprFireTNT}}}, 30};
const BombKind seed{{{"BomblossomSeed", &kind::Weapon, make<Seed>, {.sprite = sprBomblossomSeed}}}, 30, 50, true};
const BombKind seed1{{{"BomblossomSeed1", &kind::Weapon, make<Seed>, {.sprite = sprBomblossomSeed1}}}, 30, 80, true};
const WeaponKind &kind::TNT = tnt, &kind::GravitationBomb = gravitation_bomb, &kind::Nuke = nuke,
                 &kind::FireTNT = fire_tnt, &kind::BomblossomSeed = seed, &kind::BomblossomSeed1 = seed1;
