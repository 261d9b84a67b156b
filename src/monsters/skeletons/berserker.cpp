/*
 * Gives a runner that explodes when he is killed. act() first pushes him on while he strikes, then
 * looks whether he has been killed and sets off the blast. walks() and act() both ask storms() and
 * have to agree: one counts him as walking during an attack, the other gives him the speed for it.
 */
#include "combat/games.h"
#include "core/progress.h"
#include "level/level_table.h"
#include "monsters/kinds.h"
#include "monsters/last_blast.h"
#include "projectiles/flying_tnt.h"

// Blows itself up where it falls. On the harder difficulties it chops its way through without stopping.
class Berserker : public Humanoid {
 protected:
  bool walks() const override { return Humanoid::walks() || (storms() && mode == Attacking && !dead); }
  void act() override {
    // The same 1.1 as .speed in the kind below, written a second time: a new speed there doesn't
    // reach this line.
    if (storms() && mode == Attacking && !unable && !dead) xspeed = -1.1 * facing();
    if (killed()) blow_up();
  }
  void draw_own_limb(const Limb& limb, const LimbPlace& place) const override {
    if (one_machine_steered()) draw_limb(limb, 1, place);
  }

 private:
  static bool storms() { return global::Difficulty >= difficulty::hard; }

  void blow_up() {
    const double radius = situation().difficulty >= difficulty::hard && !player_sends_monsters() ? 120 : 80;
    // Four charges fly off, two along the row and two across it, with the same radius as the blast
    // itself, 80 or 120.
    if (one_machine_steered())
      for (const auto& [xspeed, zspeed] : {std::pair{0, -3}, {3, 0}, {0, 3}, {-3, 0}})
        throw_tnt(*this, xspeed, zspeed).range = radius;
    ::blow_up(*this, {.radius = radius, .blasts = 2, .on_hardest = 3});
  }
};

const MonsterKind kind::Berserker{{"Berserker", &kind::Enemy, make<::Berserker>, {.sprite = sprBerserker}},
                                  {.hp = 200,
                                   .speed = -1.1,
                                   .material = Material::Bone,
                                   .fire_resistance = true,
                                   .light = {.size = 10, .colour = colour::red, .ahead = -5, .up = 1 / 1.18},
                                   .cries = sounds::wither_skeleton_cries,
                                   .swims = true,
                                   .runs = true}};
