#include "combat/bursts.h"
#include "core/progress.h"
#include "level/level_main.h"
#include "monsters/humanoid.h"
#include "monsters/kinds.h"
#include "monsters/light.h"
#include "runtime/world.h"

// Floats up in the dark: nearly out of reach on the easier difficulties, wholly on the harder ones. Light, daylight and
// whatever stops it bring it back. One that bears a flag hides all others of its side instead, until it is gone.
class Ghost : public Humanoid {
 public:
  bool phased = false;
  FIELDS(Humanoid, phased)

  void create() override {
    Humanoid::create();
    image_alpha = 0.5;
  }
  void destroy() override {
    if (flag) reveal_all(1);
  }

 protected:
  void act() override {
    const LevelMain* level = level_main();
    const int difficulty = level ? level->difficulty : 1;
    NoGravity = !unable;
    if (!dead && !hammered()) burst_wisps(*this);
    if (flag) hide_others();
    fade(*this, phased ? hammered() ? 0 : 0.5 : 1);
    if (flag && dead && deathReason == DeathReason::Ordinary) reveal_all(0.5);
    if (!dead && height > 0) height = std::max(height - 64.0 / 15 * speedModifier, 0.0);

    if (hammered() && mode == 1 && !dead) xspeed = 4 * move_speed * speedModifier;
    phased = mode != 0 && !unable && !flag && !(level && level->time == 1) && !is_lit(*this);
    if (difficulty >= 2) {
      invisible = spectral = phased;
    } else {
      damage_resistance = phased && !hammered() ? 0.9 : 0;
    }
    privateSpeedBoost = difficulty < 3 || flag || hammered_for_good() ? 0 : phased ? 1 : 2;
    constexpr int relay = 3;
    if (flag == 1 && level && level->minigame == relay) remove();
  }

 private:
  static bool hammered() { return level_main() && level_main()->minigame == 4; }  // struck by the player's own hand
  static bool hammered_for_good() { return global::level == 1.06_lv || global::level == 14.09_lv; }

  void hide_others() {
    if (dead) return;
    world().each<Enemy>(kind::Enemy, [this](Enemy& other) {
      if (other.party != party || other.has(Trait::StaysVisible)) return;
      other.invisible = true;
      fade(other, 0.01);
    });
  }
  void reveal_all(double by) {
    world().each<Enemy>(kind::Enemy, [by](Enemy& other) {
      if (other.has(Trait::StaysVisible)) return;
      other.invisible = false;
      other.image_alpha = std::min(other.image_alpha + by, 1.0);
      other.shadow.alpha = std::min(other.shadow.alpha + by, 1.0);
    });
  }
};

const MonsterKind kind::Ghost{{"Ghost", &kind::Enemy, make<::Ghost>, {.sprite = sprGhost}},
                              {.hp = 600,
                               .speed = -0.6,
                               .texture = Material::Bone,
                               .fall_resistance = 8848,
                               .cries = sounds::ghost_cries,
                               .helmet = 600}};
