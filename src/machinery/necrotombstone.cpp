#include "assets.h"
#include "core/countdown.h"
#include "core/progress.h"
#include "kinds.h"
#include "raising.h"
#include "runtime/random.h"

// Raises the dead for its side, and once more when it breaks.
class Necrotombstone : public Weapon {
 public:
  double summon_timer = 200;
  FIELDS(Weapon, summon_timer)

  void create() override {
    Weapon::create();
    image_index = random_whole(0, sprite_frames(sprite_index) - 1);
  }
  void step() override {
    Weapon::step();
    if (stopped || !alive()) return;
    if (bean) answer_star_shard();
    if (only_by_hand()) return;
    summon_timer = alarm_go(summon_timer);
    if (!alarm_triggered(summon_timer)) return;
    summon_timer = 550;
    summon();
  }
  void destroy() override {
    Weapon::destroy();
    if (only_by_hand() || any_monster()) {
      raise(surprise(true));
      return;
    }
    if (chance(1, 5)) raise(MonsterId::SkeletonWarrior, 600);
    raise(MonsterId::SkeletonWarrior);
  }

 private:
  static bool only_by_hand() { return global::level == 15.21_lv || global::level == 6.21_lv; }
  static bool any_monster() { return global::level == 15.34_lv; }
  // Of those that it may bring of itself; other ones when it breaks. Hosts come twice as often.
  static MonsterId surprise(bool breaking = false) {
    constexpr std::pair<int, int> ranges[] = {
        {1, 16},    {18, 18},   {21, 23},   {25, 28},   {60, 60},   {64, 67},   {97, 110},  {110, 112}, {114, 120},
        {122, 124}, {126, 129}, {134, 137}, {200, 206}, {215, 215}, {218, 218}, {220, 220}, {222, 222}, {224, 225}};
    std::vector<int> types;
    for (const auto& [from, to] : ranges)
      for (int type = from; type <= to; ++type) types.push_back(type);
    if (breaking) types.insert(types.end(), {20, 113, 219});
    else types.push_back(227);
    return MonsterId{one_of(types)};
  }

  void raise(MonsterId type, double health = 0) { raise_dead(*this, type, health); }
  void summon() {
    if (!any_monster() && chance(1, 5)) raise(MonsterId::Head2);
    raise(MonsterId::SkeletonWarrior, 600);
    if (any_monster()) raise(surprise());
    if (global::level == 15.01_lv) raise(MonsterId::NetherWarrior, 800);
  }
  void answer_star_shard() {
    bean = 0;
    if (only_by_hand()) return raise(MonsterId::HellTroopCarrier);
    const MonsterId type = any_monster() ? surprise() : MonsterId::SkeletonMage;
    raise(type);
    raise(type);
  }
};

const WeaponKind kind::Necrotombstone{
    {"Necrotombstone", &kind::Weapon, make<::Necrotombstone>, {.sprite = sprNecrotombstone}}};
