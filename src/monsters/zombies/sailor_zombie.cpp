/*
 * Lays ice under a walking zombie, cell by cell. Each frame on the ground it searches its own row
 * and covers free cells, water excepted, whose x is less than 32 from its own. In the air, stunned
 * or dead it lays none.
 */
#include "combat/field.h"
#include "level/kinds.h"
#include "level/named_kind.h"
#include "monsters/humanoid.h"

// Comes on skates, and brings the ice itself.
class SailorZombie : public Humanoid {
 protected:
  void act() override {
    if (dead || unable || height > 0) return;
    constexpr double first = 620, last = 1040, near = 32;  // the four cells next to the edge
    world().each<Cell>(kind::Cell, [&](const Cell& cell) {
      const bool free = cell.machine_type == Cell::Free && cell.type != Cell::Water;
      if (free && cell.row == row && cell.x > first && cell.x < last && std::abs(cell.x - x) < near)
        ice.create(cell.x + near, cell.y + near);
    });
  }

 private:
  static inline const NamedKind ice{"Ice"};
};

static const MonsterKind sailor_zombie{
    {"SailorZombie", &kind::Enemy, make<::SailorZombie>, {.sprite = sprSailorZombie}},
    {.hp = 450,
     .speed = -0.98,
     .material = Material::Flesh,
     .cold_resistance = true,
     .cries = sounds::zombie_groans,
     .first_cry = 150}};
