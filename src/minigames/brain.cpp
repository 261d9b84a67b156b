#include "assets.h"
#include "cards/card.h"
#include "combat/enemy.h"
#include "combat/factories.h"
#include "combat/figure.h"
#include "combat/machine.h"
#include "combat/sound_sets.h"
#include "kinds.h"
#include "level/level_main.h"
#include "level/named_kind.h"

// What the player's monsters are after where he sends them: five of them, one at the end of each row. The last one
// eaten wins the level. It is lost when he can send nobody any more and none of his is left.

namespace {

class Brain : public Machine {
 public:
  void create() override {
    Machine::create();
    loyal = true;
    shadow.off = true;
  }
  void step() override {
    Machine::step();
    if (pausing || !alive()) return;
    if (nothing_left()) level_main()->death = LevelMain::ObjectiveFailed;
    constexpr double bite = 40;
    if (damage_taken <= bite) return;
    damage_taken -= bite;
    play_one(sounds::crunch);
  }
  // Who can't bite gives himself for it.
  void touched_by(Combatant& other) override {
    static const KindSet priest("Anubisand");
    if (!priest.holds(other)) return;
    die(DeathReason::Ordinary);
    other.die(DeathReason::Ordinary);
  }
  void destroy() override {
    sound_play(sndGulp);
    if (world().count(kind::Brain) == 1) item_create(x, z, 1, "ClearItem");
  }
  // Somebody's soul still sits behind it.
  void draw() override {
    static const Figure& ghost = *find_figure("Ghost");
    Pose pose;
    pose.x = x, pose.y = y + 32;
    pose.xscale = image_xscale, pose.yscale = image_yscale, pose.angle = image_angle;
    draw_figure(ghost, pose);
    Machine::draw();
  }

 private:
  // The dead of the tombs don't count: they stand by the machines.
  bool nothing_left() const {
    static const NamedKind energy[] = {"Redstone", "Gunpowder"};
    const auto can_pay = [](const Card& card) { return card.price <= level_main()->energy; };
    if (world().any<Card>(kind::Card, can_pay) || std::ranges::any_of(energy, &NamedKind::exists)) return false;
    return !world().any<Enemy>(kind::Enemy, [&](const Enemy& monster) { return monster.party != party; });
  }
};

}  // namespace

const MachineKind kind::Brain{{"Brain", &kind::Machine, make<::Brain>, {.sprite = sprBrain}},
                              {.blast_resistance = true}};
