#include "combat/bursts.h"
#include "combat/factories.h"
#include "core/layers.h"
#include "core/progress.h"
#include "level/level_main.h"
#include "monsters/humanoid.h"
#include "monsters/kinds.h"
#include "projectiles/flying_tnt.h"

// Blows itself up where it falls. On the harder difficulties it chops its way through without stopping.
class Berserker : public Humanoid {
 public:
  void draw() override {
    Humanoid::draw();
    draw_light(x + 5, y - drawn_height() / 1.18, 10, 10, colour::red, 1);
  }

 protected:
  bool walks() const override { return Humanoid::walks() || (storms() && mode == 2 && !dead); }
  void act() override {
    if (storms() && mode == 2 && !unable && !dead) xspeed = -1.1;
    if (dead && deathReason == DeathReason::Ordinary) blow_up();
  }
  void draw_own_limb(const Limb& limb, const LimbPlace& place) const override {
    if (relay())
      draw_sprite(limb.sprite, 1, place.x, place.y, {image_xscale, image_yscale, place.turn, image_blend, image_alpha});
  }

 private:
  static bool storms() { return global::Difficulty >= 2; }
  static bool relay() { return level_main() && level_main()->minigame == 3; }

  void blow_up() {
    const LevelMain* level = level_main();
    const int difficulty = level ? level->difficulty : 1;
    const double radius = difficulty >= 2 && !(level && level->puzzle == 3) ? 120 : 80;
    for (int blasts = difficulty == 3 ? 3 : 2; blasts > 0; --blasts) explode({x, middle(), z, party, radius}, 1000);
    burst_explosion(x, middle(), radius, 64);
    if (relay())
      for (const auto& [xspeed, zspeed] : {std::pair{0, -3}, {3, 0}, {0, 3}, {-3, 0}})
        throw_tnt(*this, xspeed, zspeed).range = radius;
    remove();
  }
};

const MonsterKind kind::Berserker{{"Berserker", &kind::Enemy, make<::Berserker>, {.sprite = sprBerserker}},
                                  {.hp = 200,
                                   .speed = -1.1,
                                   .texture = Material::Bone,
                                   .fire_resistance = true,
                                   .cries = sounds::wither_skeleton_cries,
                                   .swims = true,
                                   .runs = true}};
