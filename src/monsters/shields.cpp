// What monsters carry before them. Shots spend themselves on it; it follows its bearer's arm, and goes with him.
#include "combat/bullet.h"
#include "combat/bursts.h"
#include "combat/games.h"
#include "combat/stationary_enemy.h"
#include "core/particle_types.h"
#include "projectiles/kinds.h"
#include "riser.h"
#include "runtime/canvas.h"
#include "runtime/world.h"

namespace {

struct ShieldRow {
  double hp = 0, hero_hp = 20000;  // on the level of heroes
  Material material = Material::Metal;
  int stages = 0;  // pictures from whole to nearly broken, each for the same share of health
  Colour rubble;
  const SoundSet* breaks = &sounds::glass_breaks;
  bool keeps_side = false;  // even if its bearer changes his
  double height = 0;        // that it always has; 0: its bearer's
  bool fire_resistance = false;
};
struct ShieldKind : Kind {
  ShieldRow row{};
};

class Shield : public Carried {
 public:
  void create() override {
    Carried::create();
    hp = max_hp = heroes_come() ? row_of_kind().hero_hp : row_of_kind().hp;
    material = row_of_kind().material;
    fire_resistance = row_of_kind().fire_resistance;
    weightless = row_of_kind().height > 0;
    image_speed = 0;
    shadow.off = true;
  }

  void step() override {
    Carried::step();
    if (owner) {
      depth = owner->depth - 1;
      if (owner->mode == Enemy::OnShow) death_reason = DeathReason::AtOnce;  // one that was only shown leaves no rubble
    }
    if (is_paused()) return;
    if (const int stages = row_of_kind().stages) image_index = std::trunc((max_hp - hp) / (max_hp / stages));
    if (dead) return fall_apart();
    if (row_of_kind().height) ward_off();
    follow_owner();
  }

  // As small as its bearer. It comes out of the ground with him, wades with him, and is out of sight once he is gone.
  void draw() override {
    if (!owner) return;
    const double size = owner->image_yscale;
    const auto draw_at = [&](double left, double top) {
      draw_sprite(sprite_index, image_index, left, top,
                  {size * image_xscale, size * image_yscale, image_angle, image_blend, image_alpha});
    };
    if (owner->sunk() == 0 || !owner->has(Trait::ClimbsOut)) return draw_at(x, y);
    draw_above_ground(*owner, {}, [&](const Pose& feet) { draw_at(feet.x + x - owner->x, feet.y + y - owner->y); });
  }

 private:
  const ShieldRow& row_of_kind() const { return static_cast<const ShieldKind&>(kind()).row; }

  void fall_apart() {
    if (death_reason == DeathReason::Ordinary) {
      burst_rubble(*this, row_of_kind().rubble, 100 - global::ParticleModifier);
      play_one(*row_of_kind().breaks);
    }
    remove();
  }

  // Magic shots never reach it.
  void ward_off() {
    constexpr double reach = 64, above = 80;
    world().each<Bullet>(kind::Danmaku, [this](Bullet& shot) {
      if (shot.party != party && shot.row == row && std::abs(shot.x - x) < reach &&
          shot.total_height < total_height + above)
        shot.remove();
    });
  }

  void follow_owner() {
    if (!owner || owner->dead) dead = true;
    if (!owner) return;
    z = owner->z;
    height = row_of_kind().height ? row_of_kind().height : owner->height;
    follow_master_of(*owner);
    if (!row_of_kind().keeps_side) party = owner->party;
  }
};

constexpr Colour green_glass{188, 224, 44};
const ShieldKind reflection_barrier{
    {"ReflectionBarrier", &kind::StationaryEnemy, make<Shield>, {.sprite = sprReflectionBarrier}},
    {.hp = 1200, .material = Material::Reflective, .stages = 4, .rubble = green_glass}};
const ShieldKind head_mage_shield{
    {"HeadMageShield", &kind::StationaryEnemy, make<Shield>, {.sprite = sprHeadMageShield}},
    {.hp = 300, .material = Material::Reflective, .stages = 4, .rubble = green_glass, .keeps_side = true}};
const ShieldKind coffin_barrier{{"CoffinBarrier", &kind::StationaryEnemy, make<Shield>, {.sprite = sprCoffinBarrier}},
                                {.hp = 1400,
                                 .hero_hp = 1400,
                                 .material = Material::Stone,
                                 .stages = 5,
                                 .rubble = colour::dark_grey,
                                 .breaks = &sounds::stone,
                                 .keeps_side = true}};
const ShieldKind skeleton_shield{
    {"SkeletonWarriorShield", &kind::StationaryEnemy, make<Shield>, {.sprite = sprSkeletonWarriorShield}},
    {.hp = 200, .rubble = colour::black, .height = 30}};
const ShieldKind nether_shield{
    {"NetherWarriorShield", &kind::StationaryEnemy, make<Shield>, {.sprite = sprNetherWarriorShield}},
    {.hp = 400, .rubble = colour::black, .height = 30, .fire_resistance = true}};
const ShieldKind leader_shield{{"LeaderShield", &kind::StationaryEnemy, make<Shield>, {.sprite = sprLeaderShield}},
                               {.hp = 600, .rubble = colour::blue, .height = 30, .fire_resistance = true}};

}  // namespace
