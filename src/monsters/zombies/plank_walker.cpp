#include "core/countdown.h"
#include "monsters/humanoid.h"
#include "runtime/random.h"

// Has ship's planks under his feet, and hops from row to row on them. Nobody sends him; not even a pause stops him.
class PlankWalker : public Humanoid {
 public:
  double jump_timer = 800, debut_timer = 300;
  bool debuted = false;
  FIELDS(Humanoid, jump_timer, debut_timer, debuted)

  void create() override {
    Humanoid::create();
    weightless = true;
    shadow.xscale = 2, shadow.yscale = 5;
  }

 protected:
  void act() override {
    debut_timer = alarm_go(debut_timer);
    if (alarm_triggered(debut_timer)) debuted = true;
    weightless = !debuted;
    jump_timer = alarm_go(jump_timer);
    if (!alarm_triggered(jump_timer) || dead) return;
    jump_timer = random_whole(200, 350);
    knockback_speed += 4;
    throw_into_next_row();
  }
};

static const MonsterKind plank_walker{
    {"PlankWalker", &kind::Enemy, make<PlankWalker>, {.sprite = sprPlankWalker}},
    {.hp = 10000, .material = Material::Flesh, .has_limbs = false, .cold_resistance = true}};
