#include "combat/bursts.h"
#include "combat/factories.h"
#include "core/progress.h"
#include "level/level_main.h"
#include "monsters/humanoid.h"
#include "monsters/kinds.h"
#include "monsters/summon_timer.h"

// Floats in slowly and keeps raising servants and skulls out of the ground round himself.
class KingSkeleton : public Humanoid {
 public:
  SummonTimer summoning;
  FIELDS(Humanoid, summoning)

  void create() override {
    Humanoid::create();
    if (global::level == 14.09_lv) HP = maxHP = 1400;
  }

 protected:
  void act() override {
    NoGravity = !unable && global::level != 15.11_lv;
    if (!dead) burst_wisps(*this);
    static constexpr SummonRow court{.first = 0, .from = 200, .to = 350};
    if (!summoning.run(court, x > 260 && x < 1040 && !dead && !unable)) return;
    constexpr int skull = 60, servant = 118;
    if ((level_main() && level_main()->difficulty == 3) || random_whole(0, 2) == 0) raise_in_three_rows(skull);
    raise_in_three_rows(servant);
  }

 private:
  void raise_in_three_rows(int type) {
    constexpr double ahead = 60, buried_at = -160, between_rows = 80;
    const int last_row = level_main() ? level_main()->row_count : 5;
    for (const int way : {0, -1, 1}) {
      if (row + way < 1 || row + way > last_row) continue;
      const double ground_line = z + way * between_rows;
      if (Enemy* raised = enemy_create(x - ahead, ground_line, type, party))
        raised->position_init(ground_line, buried_at);
    }
  }
};

const MonsterKind kind::KingSkeleton{
    {"KingSkeleton", &kind::Enemy, make<::KingSkeleton>, {.sprite = sprKingSkeleton}},
    {.hp = 960, .speed = -0.38, .texture = Material::Bone, .fall_resistance = 8848, .cries = sounds::skeleton_cries}};
