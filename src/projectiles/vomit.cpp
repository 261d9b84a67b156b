// Gobs of slime, and what they leave on the ground.
#include "assets.h"
#include "combat/bullet.h"
#include "combat/bursts.h"
#include "combat/weapon.h"
#include "core/countdown.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "runtime/numbers.h"
#include "runtime/world.h"

namespace {

constexpr Colour vomit_green{150, 179, 49};

class Puddle : public FieldObject {
 public:
  int party = 1 - global::OwnParty;
  double dispel_timer = 300;
  FIELDS(FieldObject, party, dispel_timer)

  void create() override {
    position_init(y, 0);
    image_xscale = image_yscale = image_alpha = 0;
  }
  void step() override {
    if (is_paused()) return;
    dispel_timer = timer_go(dispel_timer);
    if (dispel_timer <= 0) return remove();
    image_alpha = std::clamp(image_alpha + (dispel_timer > 45 ? 1.0 / 15 : -1.0 / 45), 0.0, 1.0);
    image_xscale = image_yscale = image_alpha;
    const double reach = 90 * image_alpha;
    world().each<Combatant>(kind::Object, [&](Combatant& other) {
      if (other.party != party && other.height <= 0 && point_distance(x, z, other.x, other.z) <= reach) wet(other);
    });
  }
  void draw() override {
    const LevelMain* level = level_main();
    if (!level || level->stage != stage::ship) return draw_self();
    // Nothing lies beside the deck, or on its edge
    constexpr Box deck[] = {{264, 124, 338, 518}, {338, 204, 882, 438}, {882, 124, 977, 518}, {981, 204, 1400, 438}};
    const double size = image_xscale, left = x - 90 * size, top = y - 90 * size, side = 180 * size;
    for (const Box& part : deck) {
      const Box seen{std::max(part.left, left), std::max(part.top, top), std::min(part.right, left + side),
                     std::min(part.bottom, top + side)};
      if (!seen.empty())
        draw_sprite_tiled(sprite_index, 0, left, top, seen, {.xscale = size, .yscale = size, .alpha = image_alpha});
    }
  }

 protected:
  virtual void wet(Combatant& other) = 0;
};

class Vomitus : public Puddle {
 protected:
  void wet(Combatant& other) override {
    other.take_damage(situation().difficulty == difficulty::easy ? 1.0 / 15 : 0.8);
  }
};

// Machines can't act until it has been shot off them.
class SlimePuddle : public Puddle {
 protected:
  void wet(Combatant& other) override {
    if (other.object_type == Combatant::Machine) static_cast<Weapon&>(other).slime_health = 400;
  }
};

class VomitusBall : public Bullet {
 public:
  bool slimy = false;
  FIELDS(Bullet, slimy)

  void create() override {
    Bullet::create();
    splash(12, {3, 5});
  }
  void step() override {
    Bullet::step();
    if (pausing || !alive()) return;
    yspeed -= 1;
    splash(4, 0);
  }
  // Who is struck stands in two puddles.
  void hit(Combatant&) override {
    leave_puddle();
    remove();
  }
  void destroy() override { leave_puddle(); }

 private:
  void leave_puddle() {
    if (shadow.off) return;  // beside the deck, where nothing lies
    splash(30, {3, 5});
    auto& puddle = world().create<Puddle>(slimy ? kind::SlimePuddle : kind::Vomitus, x, z, 11);
    puddle.position_init(z, 0);
    puddle.party = party;
  }
  void splash(double count, Range speed) {
    ParticleType dot = global::partDot;
    dot.colours = {vomit_green};
    dot.speed = {speed.from, speed.to};
    dot.direction = {45, 135};
    dot.life = {5, 15};
    particles().burst(around(x, y, 20), dot, count * global::ParticleModifier);
  }
};

}  // namespace

const BulletKind kind::VomitusBall{{"VomitusBall", &kind::Bullet, make<::VomitusBall>, {.sprite = sprVomitusBall}},
                                   {.centred = true}};
const Kind kind::Vomitus{"Vomitus", &kind::LevelObject, make<::Vomitus>, {.sprite = sprVomitus, .depth = 11}};
const Kind kind::SlimePuddle{
    "SlimePuddle", &kind::LevelObject, make<::SlimePuddle>, {.sprite = sprSlimePuddle, .depth = 11}};
