// A swordsman who doesn't fall when he is killed: his bones lie in a heap, and unless that is cleared away in time he
// stands up again, with the dead circling over his head.
#include "combat/bursts.h"
#include "combat/factories.h"
#include "core/countdown.h"
#include "core/layers.h"
#include "machinery/kinds.h"
#include "monsters/humanoid.h"
#include "monsters/kinds.h"
#include "monsters/sweep.h"
#include "projectiles/kinds.h"
#include "projectiles/meteors.h"
#include "runtime/canvas.h"
#include "runtime/numbers.h"

namespace {

// A light that grows to its full size and then flickers.
double flicker(double size) { return size < 30 ? size + 1 : size - 1; }

// Lives twice. The first ordinary death leaves a Wreckage in his place, and that makes a new
// SpectreSkeleton with has_risen set. The flag gives him the light, the spirits and the burning
// head, and makes his next death final.
class SpectreSkeleton : public Humanoid {
 public:
  bool has_risen = false;  // he has been dead before
  double light_range = 0;
  FIELDS(Humanoid, has_risen, light_range)

  void create() override {
    Humanoid::create();
    loyal = true;
  }

  void destroy() override {
    Humanoid::destroy();
    // Only one who has risen sends skulls when he dies: one along his own row and one towards the
    // row on either side.
    if (!has_risen || death_reason != DeathReason::Ordinary) return;
    for (const int way : {0, 1, -1}) {
      Bullet& skull = shoot(kind::Spectre, 300, 10, 21);
      if (way) skull.turn_into_row(way);
    }
  }

  void draw() override {
    Humanoid::draw();
    if (!has_risen || !canvas::enabled()) return;
    constexpr double small = 0.6, over = 10;  // so that his own face is seen
    const double top = drawn_height() + over;
    if (!dead) draw_light(x + 5, y - drawn_height() / 1.18, light_range, light_range, colour::lime, 1);
    for (int dead_one = 0; dead_one < 5; ++dead_one) {
      // Five spirits at 72 degrees make a full turn. They circle on an ellipse that reaches 24 to
      // the sides and 12 up and down.
      const double turn = star_angle + 72 * dead_one;
      draw_sprite(sprSpectre, 0, x + image_xscale * along_x(24, turn), y - top + image_yscale * along_y(12, turn),
                  {image_xscale * small, image_yscale * small, image_angle});
    }
  }

 protected:
  void act() override {
    light_range = flicker(light_range);
    // A death for another reason leaves no heap, so nobody stands up after it.
    if (!dead || has_risen || death_reason != DeathReason::Ordinary) return;
    // The next line still reads x, z and party, so these must outlast the removal.
    remove();
    enemy_create(x, z, MonsterId::Wreckage, party);
  }

  Pose pose() const override {
    static const PictureSwap burning[] = {{sprSpectreSkeletonHead, sprSpectreSkeletonHead1}};
    Pose pose = Humanoid::pose();
    if (has_risen) pose.looks = burning;
    return pose;
  }
};

class Wreckage : public Enemy {
 public:
  // Counts down through the stages in step: the second picture from 127, the light from 60, the
  // meteor at 30, and at the end he stands up.
  double resurrection_timer = 255, light_range = 0;
  FIELDS(Enemy, resurrection_timer, light_range)

  void create() override {
    Enemy::create();
    image_speed = 0;
  }
  void step() override {
    constexpr double stirs = 127, glows = 60, struck = 30;
    Enemy::step();
    if (pausing || !alive()) return;
    // Returns before the timer is touched, so a heap that has been destroyed can't rise any more.
    if (dead) {
      if (death_reason == DeathReason::Ordinary) fall_apart(5);
      return;
    }
    resurrection_timer = timer_go(resurrection_timer);
    image_index = resurrection_timer <= stirs;
    // With the timer falling by one a frame, the light is 1 at 60 and reaches its full 30 at 31,
    // just before the meteor.
    if (resurrection_timer <= glows) light_range = flicker(light_range);
    // The equality keeps it to one meteor, but the timer has to land on exactly 30, as it does in
    // whole steps from 255.
    if (resurrection_timer == struck) drop_meteor(kind::CursedMeteor, x, z, party);
    if (alarm_triggered(resurrection_timer)) stand_up();
  }

  void draw() override {
    Enemy::draw();
    if (light_range > 0) draw_light(x, middle(), light_range, light_range, colour::lime, 1);
  }

 private:
  void fall_apart(double bones) {
    burst_bones(*this, Bones::Black, bones);
    remove();
  }
  void stand_up() {
    for (int cry = 0; cry < 3; ++cry) play_one(sounds::gargoyle_groans);
    // Removes the heap before he comes. The flag can only be set on the new one afterwards, as he
    // starts with has_risen false.
    fall_apart(1);
    if (Enemy* risen = enemy_create(x, z, MonsterId::SpectreSkeleton, party))
      static_cast<SpectreSkeleton*>(risen)->has_risen = true;
  }
};

const MonsterKind spectre_skeleton{
    {"SpectreSkeleton", &kind::Enemy, make<SpectreSkeleton>, {.sprite = sprSpectreSkeleton}},
    {.hp = 650,
     .speed = -0.97,
     .material = Material::Bone,
     .fire_resistance = true,
     .abilities = {with<Sweep>()},
     .cries = sounds::wither_skeleton_cries}};
const MonsterKind wreckage{
    {"Wreckage", &kind::Enemy, make<Wreckage>, {.sprite = sprWreckage}},
    {.hp = 700, .material = Material::Bone, .has_limbs = false, .non_melee = true, .fire_resistance = true}};

}  // namespace
