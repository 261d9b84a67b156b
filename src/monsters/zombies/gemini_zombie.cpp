#include "monsters/calls.h"
#include "monsters/kinds.h"

namespace {

// Two in one skin. When it dies they part, into the rows above and below: twins.cpp.
class GeminiZombie : public Humanoid {
 public:
  bool parted = false;
  FIELDS(Humanoid, parted)

 protected:
  void act() override {
    if (!dead || parted) return;
    parted = true;
    call_beside(*this, MonsterId::WhiteZombie, -1);
    call_beside(*this, MonsterId::BlackZombie, 1);
  }
};

const MonsterKind gemini_zombie{
    {"GeminiZombie", &kind::Enemy, make<GeminiZombie>, {.sprite = sprGeminiZombie}},
    {.hp = 800, .speed = -2.0 / 3, .material = Material::Flesh, .cries = sounds::zombie_groans, .first_cry = 150}};

}  // namespace
