#include "combat/factories.h"
#include "level/level_main.h"
#include "monsters/humanoid.h"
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
    const LevelMain* level = level_main();
    send_out(MonsterId::WhiteZombie, row > 1 ? -1 : 0);
    send_out(MonsterId::BlackZombie, level && row < level->row_count ? 1 : 0);
  }

 private:
  void send_out(MonsterId twin, int rows_down) const {
    constexpr double row_height = 80;
    if (Enemy* half = enemy_create(x, z, twin, party)) half->position_init(z + row_height * rows_down, 0);
  }
};

const MonsterKind gemini_zombie{
    {"GeminiZombie", &kind::Enemy, make<GeminiZombie>, {.sprite = sprGeminiZombie}},
    {.hp = 800, .speed = -2.0 / 3, .texture = Material::Flesh, .cries = sounds::zombie_groans, .first_cry = 150}};

}  // namespace
