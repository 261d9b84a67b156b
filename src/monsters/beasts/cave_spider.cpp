/*
 * Decides each frame whether the spider can be seen, and runs its swimming. act() takes the rules
 * in turn and later ones win: the hardest difficulty hides it, light or a near paddle shows it,
 * being unable shows it, and swim() may hide it again at the end. Since sees_foe() passes over
 * whatever is `invisible`, hiding also keeps shooters that use it from choosing the spider.
 */
#include "combat/bursts.h"
#include "level/level_main.h"
#include "level/named_kind.h"
#include "monsters/crawler.h"
#include "monsters/haunting.h"
#include "monsters/kinds.h"
#include "monsters/water_body.h"
#include "runtime/numbers.h"

// Hides in the dark on the hardest difficulty, and in water on the two hardest. Swimming heals it.
class CaveSpider : public Crawler {
 public:
  double bob_phase = 0;
  FIELDS(Crawler, bob_phase)

 protected:
  bool hides_below_ground() const override { return true; }

  void act() override {
    const LevelMain* level = level_main();
    const int difficulty = level ? level->difficulty : 1;
    // Goes by `invisible` as it was left before this call: 1 when seen, 0.5 when hidden, 0 when
    // hidden in the storm game.
    fade(*this, invisible ? level && level->minigame == minigame::storm ? 0 : 0.5 : 1);
    if (invisible && difficulty == difficulty::hardest && level && level->minigame == minigame::pearl) spectral = true;
    if (dead) {
      if (in_water) sink_with_bubbles(*this, -32);
      return;
    }
    if (mode != OnShow && difficulty == difficulty::hardest) invisible = true;
    if (mode != OnShow && (is_lit(*this) || near_paddle())) invisible = false;
    if (unable) invisible = false;
    if (!invisible) spectral = false;
    swim(difficulty);
  }

 private:
  bool near_paddle() const {
    static const NamedKind paddle("BoundBoard");
    bool near = false;
    // Measured on the ground, the spider's z against the board's y; one board within 120 is
    // enough.
    paddle.each([&](const Instance& board) { near |= point_distance(x, z, board.x, board.y) <= 120; });
    return near;
  }

  void swim(int difficulty) {
    constexpr double depth_in_water = 9;
    run_water_body(*this, unable ? drawn_height() : depth_in_water);  // a frozen one drowns
    if (!above_water && height < 0) invisible = false;
    if (!swimming) {
      bob_phase = 0;
      return;
    }
    hp += 1;
    // Comes after the light test in act(), so light does not give away a swimmer on these
    // difficulties.
    if (difficulty >= difficulty::hard) invisible = true;
    burst_health_star(particles(), x, middle(), colour::lime);
    weightless = !unable;
    // Bobs between -11 and -7, one full swing in about 63 frames.
    if (!unable) height = 2 * std::sin(++bob_phase / 10) - depth_in_water;
  }
};

const MonsterKind kind::CaveSpider{{"CaveSpider", &kind::Enemy, make<::CaveSpider>, {.sprite = sprCaveSpider}},
                                   {.hp = 200,
                                    .speed = -4.0 / 3,
                                    .material = Material::Flesh,
                                    .attack_height = 32,
                                    .cries = sounds::spider_cries,
                                    .death = sprCaveSpiderDeath}};
