#include "combat/bullet.h"
#include "combat/hooks.h"
#include "core/layers.h"
#include "core/progress.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "monsters/bow.h"
#include "monsters/kinds.h"
#include "projectiles/kinds.h"
#include "runtime/numbers.h"
#include "runtime/random.h"

namespace {

enum Robe { Orange, Red, White };  // fires rockets; opens portals; throws bolts
struct Order {
  std::vector<int> robes;  // one of them
  double hp;
};
// On many levels one of them is something like a boss. Those that nobody can kill go with the master of their level.
const FirstMatch<Order> orders{
    {{.levels = {1.1_lv}}, {{White}, 2400}},
    {{.levels = {1.11_lv}}, {{White}, 5000}},
    {{.levels = {2.1_lv, 2.14_lv, 5.08_lv, 5.14_lv, 6.08_lv, 6.14_lv}}, {{Red}, 5000}},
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

// Stands as soon as somebody is ahead of it, and casts once with every swing of its arms.
class SkeletonMage : public Humanoid {
 public:
  int robe = White;
  FIELDS(Humanoid, robe)

  void create() override {
    Humanoid::create();
    const Order& order = *orders.find(situation());
    robe = order.robes[static_cast<size_t>(random_whole(0, std::ssize(order.robes) - 1))];
    HP = maxHP = order.hp;
    for (int met : order.robes)
      if (met != White) hook::almanac_unlock(met == Red ? MonsterId::RedRobe : MonsterId::OrangeRobe);
  }

  void draw() override {
    constexpr Colour lights[] = {colour::orange, colour::red, colour::white};
    constexpr double knee = -66, arm = 32;
    for (const Point shoulder : {Point{10, -66}, Point{14, -62}}) {
      if (height <= knee) break;
      const Point hand =
          beside({x, y, facing() * image_angle}, image_xscale, image_yscale,
                 shoulder.x - arm * std::cos(hand_angle * degrees), shoulder.y + arm * std::sin(hand_angle * degrees));
      draw_light(hand.x, hand.y, 32, 32, lights[robe], 1);
    }
    Humanoid::draw();
  }

 protected:
  const Figure* figure() const override {
    static const Figure* const figures[] = {find_figure("SkeletonMage.orange"), find_figure("SkeletonMage.red"),
                                            find_figure("SkeletonMage.white")};
    return figures[robe];
  }

  void act() override {
    if (robe == Red && cry_timer == row_of_kind().cries_every) cry_timer = 400;
    if (mode == 0 || unable || dead) return position_set_speed(0, 0, 0);
    atkobj = target_ahead(*this);
    mode = atkobj ? 2 : 1;
    if (mode == 2) position_set_speed(0, 0, 0);
  }

  void swing_arms() override {
    if (mode != 2 || unable || dead) return Humanoid::swing_arms();
    constexpr double volley = 4 * std::numbers::pi, swing = 8 * std::numbers::pi;
    const double pace = casting_pace() * speedModifier;
    if (hand_a <= volley && hand_a + pace > volley) cast();
    hand_a = std::fmod(hand_a + pace, swing);
    hand_angle = std::min(0.0, -45 * std::sin(hand_a / 5));
  }

 private:
  double casting_pace() const {
    if (on_players_side()) return 0.8;
    return robe == Orange ? 0.5 : robe == White ? 0.3 : situation().difficulty >= 2 ? 0.25 : 0.1;
  }

  void cast() {
    if (robe == Orange) {
      if (HP >= 4000)
        throw_magic(kind::SmallRocket, 150, 3);
      else
        throw_magic(kind::ChargedBolt, 30, 3, 8);
      throw_magic(kind::FireBolt, 100, 14);
    }
    if (robe == Red && !on_players_side()) open_portals();
    if (robe != Orange && !(robe == Red && on_players_side())) {
      const bool angry = HP < 400;
      throw_magic(kind::ChargedBolt, angry ? 30 : 20, 3, angry ? 5 : 3);
      throw_magic(kind::FireBolt, 70, 14);
      throw_magic(kind::IceBolt, 35, 14);
    }
    if (robe != White && on_players_side())
      for (int i = 0; i < 8; ++i)
        throw_magic(kind::IceBolt, 10, static_cast<double>(random_whole(9, 14))).freezing = random_whole(0, 30) == 0;
  }

  Bullet& throw_magic(const Kind& magic, double damage, double speed, int count = 1) {
    Bullet* last = nullptr;
    for (; count > 0; --count) {
      last = &shoot(magic, damage, speed);
      last->x = x;
      if (on_players_side()) last->basic_xscale = last->image_xscale = -image_xscale;
      sound_play(&magic == &kind::FireBolt ? sndFire : sndSnow, {.priority = 10});
    }
    return *last;
  }

  // In three different columns; each lets somebody in.
  static void open_portals() {
    struct Rows {
      double first;
      int last;
    };
    static const FirstMatch<Rows> rows{
        {{.rooms = {roomVododiror}}, {152, 4}}, {{.levels = {5.08_lv, 5.14_lv, 5.19_lv}}, {122, 4}}, {{}, {94, 5}}};
    const Rows& row = *rows.find(situation());
    std::vector<double> columns{620, 700, 780, 860, 940};
    for (int i = 0; i < 3; ++i) {
      const auto column = columns.begin() + random_whole(0, std::ssize(columns) - 1);
      NamedKind("NightmarePortal").create(*column, row.first + 80 * static_cast<double>(random_whole(0, row.last)));
      columns.erase(column);
    }
  }
};

const MonsterKind kind::SkeletonMage{{"SkeletonMage", &kind::Enemy, make<::SkeletonMage>, {.sprite = sprSkeletonMage}},
                                     {.hp = 800,
                                      .speed = -23.0 / 30,
                                      .texture = Material::Bone,
                                      .non_melee = true,
                                      .fire_resistance = true,
                                      .cold_resistance = true,
                                      .cries = sounds::skeleton_cries}};
