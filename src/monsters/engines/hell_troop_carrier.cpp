/*
 * A heavy wagon that sheds soldiers as its health falls. At each step it draws a kind of soldier,
 * lets loads out for the marks just passed, and then hands over to SiegeEngine::act(), which rolls
 * it or breaks it up and asks let_crew_out() for the rest. loads_left ties these together: it
 * counts down from 5 and decides whether a killed wagon may fall apart.
 */
#include "combat/bursts.h"
#include "combat/games.h"
#include "level/level_table.h"
#include "monsters/hover.h"
#include "runtime/random.h"
#include "siege_engine.h"

// Lets a soldier out at each of four marks of its health, and the last ones when it falls apart.
class HellTroopCarrier : public SiegeEngine {
 public:
  int loads_left = 5;  // one for each mark, and the last
  FIELDS(SiegeEngine, loads_left)

 protected:
  void act() override {
    using enum MonsterId;
    if (!alive()) return;  // drowned with all of them
    constexpr OnLevels without_leaders{15.52_lv};
    // Drawn anew at each step, so soldiers let out in the same step are of one kind, and troop_
    // needs no place in FIELDS.
    troop_ = without_leaders() ? choose({NetherWarrior, NetherArcher, Ghost, SkeletonWarrior, SkeletonMage, Skeleton,
                                         Berserker, SkeletonServant, AnubiGod, WitherMage})
                               : choose({NetherWarrior, NetherArcher, NetherLeader, Ghost, SkeletonWarrior,
                                         SkeletonMage, Skeleton, Berserker, SkeletonServant, AnubiGod, WitherMage});
    static const LevelSet full{.but_not = {{.levels = {15.25_lv}}, {.minigames = {minigame::monsters_side}}}};
    if (!on_spikes && !player_sends_monsters() && full.hold(situation())) open_at_marks();
    // A killed wagon goes to pieces once one load is left, or two if spikes hold it, since the
    // marks are not looked at there.
    const bool opened = loads_left == 1 || (on_spikes && loads_left == 2);
    if (killed() && !opened) image_angle = 0;  // it only stops
    else SiegeEngine::act();
  }
  void let_crew_out() override {
    for (int i = on_spikes ? 3 : 1; i > 0; --i) let_out(troop_);
  }

 private:
  MonsterId troop_{};

  void open_at_marks() {
    const auto passed = [this] {
      switch (loads_left) {
        case 5: return 3 * hp < 2 * max_hp;
        case 4: return 2 * hp <= max_hp;
        case 3: return 3 * hp <= max_hp;
        case 2: return 4 * hp <= max_hp;
        default: return false;
      }
    };
    // A loop, since one blow may pass several marks: with max_hp 6000, a fall to 1900 passes 4000,
    // 3000 and 2000 but not 1500, so three loads go out and loads_left is 2.
    for (; passed(); --loads_left) {
      burst_open(*this);
      for (int i = situation().difficulty == difficulty::hardest ? 2 : 1; i > 0; --i)
        if (Enemy* soldier = enemy_create(x, z, troop_, party)) soldier->position_init(z, 0);
    }
  }
};

static const EngineKind hell_troop_carrier{
    {{"HellTroopCarrier", &kind::Enemy, make<HellTroopCarrier>, {.sprite = sprHellTroopCarrier}},
     {.hp = 6000,
      .speed = -0.5,
      .changes = {{{.from_difficulty = difficulty::hardest}, {.hp = 8000}},
                  {{.levels = {15.02_lv}}, {.speed = -0.4}},
                  {{.levels = {15.25_lv}}, {.speed = -1.6}},
                  {{.levels = {15.01_lv, 15.14_lv}}, {.hp = 10000, .speed = -1.6}},
                  {{.levels = {6.19_lv}}, {.hp = 2900}}},
      .material = Material::Stone,
      .abilities = {with<Hovering>({.height = 0, .levels = {.levels = {15.01_lv, 15.14_lv}}})},
      .cries = sounds::wither_skeleton_cries}},
    {.crushes = {.giants = KindSet("MutantZombie RedMuta Hostant"), .engines = KindSet("HellChariot NetherBallista")},
     .shakes_off_gravel = true,
     .trembles_from = 1400,
     .rumbles = true}};
