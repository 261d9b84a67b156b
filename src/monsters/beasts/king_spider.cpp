/*
 * Makes a large spider that crushes certain small machines as it goes and, on a timer, calls other
 * spiders into its own row. act() crushes first, because the conditions for summoning return early
 * and would otherwise hold up the crushing as well.
 */
#include "combat/games.h"
#include "core/countdown.h"
#include "level/enemy_controller.h"
#include "level/hooks.h"
#include "level/level_table.h"
#include "monsters/crawler.h"
#include "monsters/crushing.h"
#include "runtime/random.h"

// Half as large again as any other spider, and too heavy for small machines. Others follow it into its row.
class KingSpider : public Crawler {
 public:
  // The first call comes after 150 frames of counting, the later ones after 360.
  double summon_timer = 150;
  FIELDS(Crawler, summon_timer)

  void create() override {
    Crawler::create();
    basic_xscale = basic_yscale = 1.5;
    shadow.xscale = 2;
    basic_damage = 20;  // on every difficulty
  }

 protected:
  void act() override {
    // Static, so the set of names is built once for all king spiders.
    static const CrushRow weight{.only = KindSet("SmallDispenser MoonlightSensor MineTNT GravityBlock AntiGravityBlock "
                                                 "SpikeBlock DiamondSpikes WoodenDropper StoneDropper GoldenDropper "
                                                 "RealSmallDispenser"),
                                 .crunches = true};
    if (mode != OnShow && !dead) crush(*this, weight);
    const EnemyController* waves = enemy_controller();
    // While one of these holds, the timer stands still but keeps its value. Without a controller
    // there is no wave to wait for.
    if (dead || on_players_side() || !on_field() || (waves && waves->wave <= 0)) return;
    summon_timer = alarm_go(summon_timer);
    if (!alarm_triggered(summon_timer)) return;
    summon_timer = 360;
    sound_play(sndSpider1, {.priority = 10});
    // By now the cry has sounded and the timer is set again; in these games only the newcomer is
    // left out.
    if (!tombstones_fight() && !one_machine_steered())
      hook::summon_monster(choose({MonsterId::Spider, MonsterId::CaveSpider}), row, 1);
  }
};

static const MonsterKind king_spider{{"KingSpider", &kind::Enemy, make<::KingSpider>, {.sprite = sprKingSpider}},
                                     {.hp = 800,
                                      .speed = -1.8,
                                      .material = Material::Flesh,
                                      .attack_height = 48,
                                      .cries = sounds::spider_cries,
                                      .first_cry = 1,
                                      .death = sprKingSpiderDeath}};
