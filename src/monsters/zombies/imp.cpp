#include "monsters/humanoid.h"
#include "monsters/kinds.h"

// Small and quick, and often thrown over the machines by a bigger one.
class Imp : public Humanoid {
 protected:
  void act() override {
    if (!being_thrown) return;
    x -= 21 * image_xscale;
    if (height <= 0) being_thrown = false;
  }
  Gait gait() const override { return {25, 0.4}; }
};

const MonsterKind kind::Imp{{"Imp", &kind::Enemy, make<::Imp>, {.sprite = sprImp}},
                            {.speed = -7.0 / 6,
                             .changes = {{{.puzzles = {puzzle::monsters_side}},
                                          {.hp = 150, .speed = -1.8, .damage = 2}}},
                             .texture = Material::Flesh,
                             .attack_height = 45,
                             .flying = true,
                             .fall_resistance = 5,
                             .looks = {{{.levels = {15.6_lv}}, {{sprImpHead, sprPumpkinHead}}}},
                             .cries = {sndImp1, sndImp2, sndImp3},
                             .first_cry = 150}};
