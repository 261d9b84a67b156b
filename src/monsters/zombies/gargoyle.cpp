/*
 * Makes a stone walker that breaks into rubble when killed instead of leaving a body. create draws
 * one of two heads, and figure answers with the matching set of limbs whenever it is asked.
 */
#include "combat/bursts.h"
#include "monsters/humanoid.h"
#include "monsters/kinds.h"
#include "runtime/random.h"

// Walking stone. It cracks, and shatters where it stands.
class Gargoyle : public Humanoid {
 public:
  int head_kind = 0;
  // Listed as a field, since the draw happens only once, in create.
  FIELDS(Humanoid, head_kind)

  void create() override {
    Humanoid::create();
    head_kind = random_whole(0, 1);
  }

 protected:
  void act() override {
    if (!killed()) return;
    burst_rubble(*this, colour::dark_grey);
    play_one(sounds::stone);
    remove();
  }
  const Figure* figure() const override {
    // Looked up on the first call and then shared by all gargoyles.
    static const Figure* const second = find_figure("Gargoyle.second");
    return head_kind ? second : Humanoid::figure();
  }
};

const MonsterKind kind::Gargoyle{{"Gargoyle", &kind::Enemy, make<::Gargoyle>, {.sprite = sprGargoyle}},
                                 {.hp = 1200,
                                  .speed = -2.0 / 3,
                                  .changes = {{{.from_difficulty = difficulty::hardest}, {.hp = 2000}}},
                                  .material = Material::Stone,
                                  .cries = sounds::gargoyle_groans}};
