// Announces that the monsters arm themselves: three racks rise, and somebody comes out of them for the weapons.
#include "assets.h"
#include "combat/factories.h"
#include "core/countdown.h"
#include "kinds.h"
#include "level/hud/banners.h"
#include "runtime/random.h"
#include "runtime/world.h"
#include "waves/placement.h"
#include "weapon_rack.h"

namespace {

struct Arming {
  Sound sound;
  MonsterId comes;
  std::vector<WeaponRack::Equipment> for_these{};  // none: for all
};
struct ArmingKind : BannerKind {
  Arming arming;
};

// Raises the racks when it is created, then calls up to three monsters to them while its banner is
// shown. What it plays, whom it calls and which racks count come from the Arming of its kind.
class RackBanner : public Banner {
 public:
  double call_timer = 60;
  FIELDS(Banner, call_timer)

  void create() override {
    Banner::create();
    // The racks have to exist before the first step, which removes the banner if it finds none.
    summon_weapon_rack(9, 1, 3);
  }
  void step() override {
    Banner::step();
    if (pausing || !alive()) return;
    if (!world().exists(kind::WeaponRack)) return remove();
    // An exact match, so the sound comes once: with appears at 8, at age 9.
    if (age == row().appears + 1) sound_play(arming().sound);
    call_timer = alarm_go(call_timer);
    if (global::TimeStopping) return;
    // Three calls, five frames apart, starting about 50 frames in. The check for stopped time
    // stands before it, so a timer resting on one of these values does not call in every frame.
    if (call_timer == 10 || call_timer == 5 || call_timer == 0) call();
  }

 private:
  const Arming& arming() const { return static_cast<const ArmingKind&>(kind()).arming; }

  void call() {
    std::vector<WeaponRack*> racks;
    world().each<WeaponRack>(kind::WeaponRack, [&](WeaponRack& rack) {
      const auto& wanted = arming().for_these;
      // With an empty list every rack fits; otherwise only those holding something on it. Spectral
      // racks are passed over either way.
      const bool fits = wanted.empty() || std::ranges::find(wanted, rack.holds) != wanted.end();
      if (fits && !rack.spectral) racks.push_back(&rack);
    });
    // A call without a fitting rack is dropped, not made up for later.
    if (racks.empty()) return;
    // Drawn afresh for each call, so two monsters may come out at the same rack.
    const WeaponRack& rack = *one_of(racks);
    if (Enemy* taker = enemy_create(rack.x, rack.z, arming().comes)) taker->position_init(rack.z, 0);
  }
};

constexpr BannerRow appearance{.life = 91, .appears = 8, .alpha = 0, .scale = 1.5, .full_scale = 0.967};
const ArmingKind copying_guys{
    {{"CopyingGuys", &kind::LevelObject, make<RackBanner>, {.sprite = sprCopyingGuys}}, appearance},
    {sndHugeWave2, MonsterId::MonkZombie}};
// Shares picture and timing with the one above, but its skeletons come only to racks with flags or
// fire.
const ArmingKind copying_skeletons{
    {{"CopyingSkeletons", &kind::LevelObject, make<RackBanner>, {.sprite = sprCopyingGuys}}, appearance},
    {sndHugeWave,
     MonsterId::Skeleton,
     {WeaponRack::Flag, WeaponRack::RallyFlag, WeaponRack::FlintAndSteel, WeaponRack::SmallTorch}}};

}  // namespace
