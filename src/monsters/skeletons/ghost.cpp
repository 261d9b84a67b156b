#include "combat/games.h"
#include "combat/monster_table.h"
#include "monsters/haunting.h"
#include "monsters/kinds.h"
#include "runtime/world.h"

// Floats up in the dark: nearly out of reach on the easier difficulties, wholly on the harder ones. One that bears a
// flag hides all others of its side instead, until it is gone.
class Ghost : public Humanoid {
 public:
  bool turned = false;  // its flag hides the other side now
  FIELDS(Humanoid, turned)

  void destroy() override {
    Humanoid::destroy();
    if (flag) reveal_all(1);
  }

 protected:
  void act() override {
    if (!flag) return;
    if (turned != (party != original_party)) {
      turned = !turned;
      reveal_all(1);
    }
    hide_others();
    if (killed()) reveal_all(0.5);
    if (flag == Equipment::WaveFlag && one_machine_steered()) remove();
  }

 private:
  void hide_others() {
    if (dead) return;
    world().each<Enemy>(kind::Enemy, [this](Enemy& other) {
      if (other.party != party || other.has(Trait::StaysVisible)) return;
      other.invisible = true;
      fade(other, 0.01);
    });
  }
  void reveal_all(double by) {
    world().each<Enemy>(kind::Enemy, [by](Enemy& other) {
      if (other.has(Trait::StaysVisible)) return;
      other.invisible = false;
      other.image_alpha = std::min(other.image_alpha + by, 1.0);
      other.shadow.alpha = std::min(other.shadow.alpha + by, 1.0);
    });
  }
};

const MonsterKind kind::Ghost{{"Ghost", &kind::Enemy, make<::Ghost>, {.sprite = sprGhost}},
                              {.hp = 600,
                               .speed = -0.6,
                               .material = Material::Bone,
                               .fall_resistance = 8848,
                               .abilities = {with<Haunting>({.hides = HauntingRow::Shielded,
                                                             .untouchable = {{.from_difficulty = difficulty::hard}},
                                                             .shuns_daylight = true})},
                               .wisps = Wisps::White,
                               .cries = sounds::ghost_cries,
                               .helmet = 600}};
