// Two that strengthen the others of their side: whoever is linked to the one doesn't fall at once, whoever is linked to
// the other heals. What a link does stands in combat/damage.cpp and enemy.cpp; level/lighting.cpp draws it on the
// ground.
#include "monsters/humanoid.h"
#include "monsters/kinds.h"
#include "runtime/world.h"

class Emperor : public Humanoid {
 public:
  int linked_number = 0;
  std::vector<Ref<Enemy>> linked_zombies;
  double laser_x = 0, polygon_angle = 0;  // sparkles along the lines; how far the pentagons have turned
  FIELDS(Humanoid, linked_number, linked_zombies, laser_x, polygon_angle)

  // The oldest of its side, wherever they are
  void begin_step() override {
    linked_zombies.clear();
    if (mode != 0 && !dead)
      world().each<Enemy>(kind::Enemy, [this](Enemy& other) {
        if (&other.kind() == &kind() || other.party != party || other.dead) return true;
        linked_zombies.push_back(other);
        link(other);
        return std::ssize(linked_zombies) < most();
      });
    linked_number = static_cast<int>(linked_zombies.size());
    linked();
  }

 protected:
  virtual int most() const = 0;
  virtual void link(Enemy& other) = 0;
  virtual void linked() {}

  void act() override {
    if (mode == 0) return;
    laser_x = std::fmod(laser_x + 0.03, 1.2);
    polygon_angle = std::fmod(polygon_angle + 1, 360);
  }

  // The skirts of its robe follow its legs.
  void draw_own_limb(const Limb& limb, const LimbPlace& place) const override {
    if (swimming) return;
    const bool front = limb.x < 0;
    constexpr double length = 28;
    const double swing = leg_angle * facing();
    const double flaps[] = {front ? std::min(swing, 0.0) : -std::max(swing, 0.0),
                            front ? -std::max(swing, 0.0) : -std::min(swing, 0.0)};
    const Point top[] = {
        {place.x, place.y},
        front ? beside(place, image_xscale, image_yscale, 7, 7) : beside(place, image_xscale, image_yscale, 12, 0)};
    std::array<Vertex, 4> cloth;
    for (size_t i = 0; i < 2; ++i) {
      const Point hem = beside({top[i].x, top[i].y, place.turn + flaps[i]}, image_xscale, image_yscale, 0, length);
      const double u = static_cast<double>(i);
      cloth[i] = {top[i].x, top[i].y, u, 0, image_blend, image_alpha};
      cloth[i + 2] = {hem.x, hem.y, u, 1, image_blend, image_alpha};
    }
    draw_strip(limb.sprite, 0, cloth);
  }
};

class EmperorZombie : public Emperor {
 public:
  void draw() override {
    Emperor::draw();
    if (mode == 0 || dead || linked_number == 0) return;
    draw_sprite(sprEmperorZombieShield, 0, x, middle(), {.alpha = 0.5});
    draw_sprite(sprEmperorZombieShieldWord, std::min(linked_number - 1, 9), x, middle(),
                {.xscale = 0.8, .yscale = 0.8});
  }

 protected:
  int most() const override { return 15; }
  void link(Enemy& other) override {
    other.linked_emperor_zombie = this;
    other.rally_focus = 1;
  }
  void linked() override { damage_resistance = linked_number / 15.0; }
};

class LifeEmp : public Emperor {
 protected:
  int most() const override { return 10; }
  void link(Enemy& other) override {
    other.linked_life = this;
    other.rally_focus2 = 1;
  }
};

const MonsterKind kind::EmperorZombie{
    {"EmperorZombie", &kind::Enemy, make<::EmperorZombie>, {.sprite = sprEmperorZombie}},
    {.hp = 600,
     .speed = -7.0 / 6,
     .texture = Material::Flesh,
     .cries = sounds::zombie_groans,
     .first_cry = 150,
     .swims = true}};
const MonsterKind kind::LifeEmp{{"LifeEmp", &kind::Enemy, make<::LifeEmp>, {.sprite = sprLife}},
                                {.hp = 300, .speed = -0.5, .texture = Material::Flesh, .swims = true}};
