#include "assets.h"
#include "core/game_state.h"
#include "core/progress.h"
#include "humanoid.h"
#include "kinds.h"
#include "level/enemy_controller.h"
#include "level/level_main.h"
#include "runtime/random.h"

// The plain walking monster. Six types of it: with cap, helmet, flag, rally flag or shield.
class Zombie : public Humanoid {
 public:
  int haveHEAD = 0;                   // 1: where heads crawl about by themselves, its own is one of them
  FIELDS(Humanoid, haveHEAD)

  void create() override {
    Humanoid::create();
    const LevelMain* level = level_main();
    if (level && level->difficulty == 3) maxHP = 300;
    if (global::level == 0.03_lv) {
      maxHP = 8000;
      basic_xspeed = -0.25;
    }
    if (HotBlooded) maxHP *= 3;
    HP = maxHP;
    haveHEAD = static_cast<int>(random_whole(0, 1));
  }

 protected:
  Pose pose() const override {
    Pose pose = Humanoid::pose();
    const EnemyController* waves = enemy_controller();
    constexpr int crawling_head = 106;
    if (global::AprilFool || (haveHEAD && waves && waves->sends(crawling_head))) pose.lost = sprZombieHead;
    return pose;
  }
};

const MonsterKind kind::Zombie{
    {"Zombie", &kind::Enemy, make<::Zombie>, {.sprite = sprZombie}},
    {.speed = -2.0 / 3, .texture = Material::Flesh, .cries = {sndZombie1, sndZombie2, sndZombie3}}};
