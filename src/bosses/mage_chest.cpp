// In which the bookkeeper comes. It waits for a while, or for any click: then he breaks out, and machines near it had
// better not be there.
#include "assets.h"
#include "combat/bursts.h"
#include "combat/enemy.h"
#include "combat/factories.h"
#include "combat/figure.h"
#include "level/level_table.h"
#include "runtime/world.h"

namespace {

// A chest that runs its own life down and takes no part in the fight until then. Time and a left
// click both end in `dead`, and step() is where that opens it, so a click takes effect with its
// next step outside a pause.
class MageChest : public Enemy {
 public:
  void create() override {
    Enemy::create();
    damage_resistance = 1;
    invisible = true;
  }

  void step() override {
    Enemy::step();
    if (pausing) return;
    // Cleared each frame, so that neither state lasts on a chest that only waits.
    stunned = iced = 0;
    invisible = true;
    // From 200 hp this makes about 400 frames of waiting.
    hp -= 0.5;
    if (dead) open();
  }

  void pressed_anywhere(MouseButton button) override {
    if (button == MouseButton::Left) dead = true;
  }

  void draw() override {
    const Point lid = beside({x, y, image_angle}, image_xscale, image_yscale, 11, -40);
    const ShaderScope shader(shdrEnemy, tint());
    draw_sprite(sprMoneyChest, 0, lid.x, lid.y, {image_xscale, image_yscale, image_angle, image_blend, image_alpha});
  }

 private:
  void open() {
    remove();
    static const Kind& owner = kind_called("SkeletonMagePro");
    world().create(owner, x, z);
    const Situation now = situation();
    // The wide blast needs at least hard difficulty and a puzzle other than monsters_side.
    const double radius = now.difficulty >= difficulty::hard && now.puzzle != puzzle::monsters_side ? 120 : 80;
    // The blasts share one place and moment, so whoever stands there is hit two or three times
    // over.
    for (int blasts = now.difficulty == difficulty::hardest ? 3 : 2; blasts > 0; --blasts)
      explode({x, middle(), z, party, radius}, 1000);
    burst_open(*this, radius);
  }
};

}  // namespace

const MonsterKind mage_chest{{"MageChest", &kind::Enemy, make<MageChest>, {.sprite = sprMoneyChest}},
                             {.hp = 200,
                              .material = Material::Bone,
                              .non_melee = true,
                              .fire_resistance = true,
                              .cold_resistance = true,
                              .fall_resistance = 10000}};
