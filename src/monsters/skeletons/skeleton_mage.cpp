/*
 * Decides by the level which robe a mage wears and how much health it has, and lets the robe
 * govern the rest. create looks up the first order that fits and stores the robe, which figure,
 * light, cries, pace and spells read whenever they are asked. Changing sides alters pace and
 * spells too, while the robe stays.
 */
#include "combat/hooks.h"
#include "level/level_table.h"
#include "monsters/kinds.h"
#include "monsters/mage.h"
#include "runtime/random.h"
#include "waves/nightmare_portal.h"

namespace {

enum Robe { Orange, Red, White };  // fires rockets; opens portals; throws bolts
struct Order {
  // A robe that is listed twice is drawn twice as often: in {Red, White, Orange, Red} red has two
  // chances in four.
  std::vector<int> robes;  // one of them
  double hp;
};
// On many levels one of them is something like a boss. Those that nobody can kill go with the master of their level.
const FirstMatch<Order> orders{
    {{.levels = {1.10_lv}}, {{White}, 2400}},
    {{.levels = {1.11_lv}}, {{White}, 5000}},
    {{.levels = {2.10_lv, 2.14_lv, 5.08_lv, 5.14_lv, 6.08_lv, 6.14_lv}}, {{Red}, 5000}},
    {{.levels = {2.11_lv}}, {{Red}, 23333333}},
    {{.levels = {2.15_lv}}, {{Red}, 6666666}},
    {{.levels = {14.18_lv}}, {{Red}, 66666666666666}},
    {{.levels = {5.19_lv}}, {{Red}, 233333333333333}},
    {{.levels = {15.14_lv}}, {{Red}, 10000}},
    {{.levels = {3.11_lv}}, {{Orange}, 8000}},
    {{.levels = {4.01_lv}}, {{Orange}, 6000}},
    {{.levels = {15.02_lv}}, {{Orange}, 800}},
    {{.levels = {6.11_lv, 6.15_lv, 6.18_lv, 6.25_lv, 14.11_lv, 15.27_lv, 15.34_lv}}, {{Red, White, Orange, Red}, 2000}},
    {{.levels = {6.23_lv}}, {{Red, Orange, White, Orange}, 800}},
    {{.levels = {15.01_lv}}, {{Red, Orange, White}, 5000}},
    {{.levels = {15.13_lv}}, {{Red, Orange, White}, 10000}},
    {{}, {{White}, 800}}};

}  // namespace

class SkeletonMage : public Mage {
 public:
  int robe = White;
  FIELDS(Mage, robe)

  void create() override {
    Mage::create();
    // The result is used without a test because the last order has no conditions and fits
    // everywhere. It must stay last, since the first match wins.
    const Order& order = *orders.find(situation());
    robe = one_of(order.robes);
    hp = max_hp = order.hp;
    // Unlocks the robes that could have come with this order, not just the one drawn.
    for (int met : order.robes)
      if (met != White) hook::almanac_unlock(met == Red ? MonsterId::RedRobe : MonsterId::OrangeRobe);
  }

 protected:
  const Figure* figure() const override {
    // Must keep the order of Robe, whose values are the indices.
    static const Figure* const figures[] = {find_figure("SkeletonMage.orange"), find_figure("SkeletonMage.red"),
                                            find_figure("SkeletonMage.white")};
    return figures[robe];
  }
  Colour light() const override { return robe == Orange ? colour::orange : robe == Red ? colour::red : colour::white; }

  int cries_every() const override { return robe == Red ? 400 : Mage::cries_every(); }

  double pace() const override {
    if (on_players_side()) return 0.8;
    return robe == Orange ? 0.5 : robe == White ? 0.3 : situation().difficulty >= difficulty::hard ? 0.25 : 0.1;
  }

  void cast() override {
    constexpr double strong = 4000;
    // Goes by the health that is left: an orange one who starts with 8000 loses the strong rocket
    // below 4000.
    if (robe == Orange) throw_rocket({*this}, hp >= strong);
    if (robe == Red && !on_players_side()) open_nightmare_portals(3);
    // White throws bolts on either side, red only against the player, along with its portals. On
    // the player's side red has the ice spray alone, and orange adds it to its rocket.
    if (robe != Orange && !(robe == Red && on_players_side())) throw_bolts({*this});
    if (robe != White && on_players_side()) throw_ice_spray({*this});
  }
};

const MonsterKind kind::SkeletonMage{{"SkeletonMage", &kind::Enemy, make<::SkeletonMage>, {.sprite = sprSkeletonMage}},
                                     mage_row(800, sounds::skeleton_cries)};
