/*
 * Two bombs that differ in what their burst() does. TNT lays several blasts over one another,
 * depending on difficulty and charge, and with `bean` set throws out four blocks that inherit its
 * charge and range. GravitationBomb leaves a sphere behind and adds a single weaker blast.
 */
#include "assets.h"
#include "combat/bursts.h"
#include "core/particle_types.h"
#include "core/progress.h"
#include "fuse_bomb.h"
#include "kinds.h"
#include "level/level_main.h"
#include "projectiles/flying_tnt.h"
#include "projectiles/kinds.h"
#include "runtime/sound.h"

// A star shard throws four more blocks to all sides. Lightning charges it.
class TNT : public FuseBomb {
 public:
  void step() override {
    FuseBomb::step();
    if (!stopped && charged) global::ps_above.burst({x - 40, y - 40, x + 40, y + 40}, global::partStatic, 3);
  }

 protected:
  void burst() override {
    burst_explosion(x, y, range, 64);
    explode(blast(), 1000);
    constexpr int hardest = 3;
    // Below difficulty 3, or with no level at all, the two blasts come to 1000 + 1800 = 2800; a
    // charged block adds 900 more.
    if (!level_main() || level_main()->difficulty < hardest) explode(blast(), 1800);
    if (charged) explode(blast(), 900, DamageType::Electric);
    if (!bean) return;
    // The first entry names the pair type and the other three take it over. One speed of each pair
    // is zero, so the blocks fly straight along the row or straight across it.
    for (const auto& [xspeed, zspeed] : {std::pair{0, -5}, {5, 0}, {0, 5}, {-5, 0}}) {
      auto& block = throw_tnt(*this, xspeed, zspeed);
      block.charged = charged;
      block.range = range;
    }
    if (global::QuillmarkSoundOpen) sound_play(sndFireInTheHole, {.priority = 1000});
  }
};

// Pulls all together round it; for a star shard it holds them there as well.
class GravitationBomb : public FuseBomb {
 protected:
  void burst() override {
    burst_explosion(x, y, range, 64);
    const bool holds = bean;
    Bullet& sphere = bullet_create(x, z, 32 + height, kind::GravitationSphere, 0, 0, 0, 0, party);
    if (holds) {
      // bullet_create() hands back a plain Bullet, so these fields are reached by name; a renamed
      // field would go unnoticed by the compiler here.
      set_field(sphere, "type", 1);
      set_field(sphere, "live_timer", 350);
    }
    sound_play(holds ? sndGravitonSurge : sndGravitation, {.priority = 10});
    if (global::QuillmarkSoundOpen) sound_play(holds ? sndOgonPogotovnosti : sndHalt, {.priority = 1000});
    explode(blast(), 400);
  }
};

const WeaponKind kind::TNT{{"TNT", &kind::Weapon, make<::TNT>, {.sprite = sprTNT}}};
const WeaponKind kind::GravitationBomb{
    {"GravitationBomb", &kind::Weapon, make<::GravitationBomb>, {.sprite = sprGravitationBomb}}};
