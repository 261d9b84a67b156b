#include "machinery/desires.h"
#include "monsters/humanoid.h"
#include "monsters/kinds.h"

namespace {

// Nobody knows what is in the pot on his shoulders until it breaks.
class DesirePotZombie : public Humanoid {
 public:
  void destroy() override {
    Humanoid::destroy();
    if (mode == OnShow) return;
    play_one(sounds::pot_breaks);
    grant_desire(*this);
  }
};

const MonsterKind desire_pot_zombie{{"DesirePotZombie", &kind::Enemy, make<DesirePotZombie>, {.sprite = sprZombie}},
                                    {.hp = 400, .speed = -13.0 / 15, .material = Material::Flesh, .swims = true}};

}  // namespace
