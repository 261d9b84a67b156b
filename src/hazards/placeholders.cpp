// What vases and cards place like a machine, and what turns out to be a monster.
#include "combat/factories.h"
#include "level/named_kind.h"

namespace {

using enum MonsterId;

// Zero in speed or hp, and -1 in robe, leave the monster as it was created. Robe needs -1 for this
// because 0 is a robe of its own.
struct Surprise {
  enum Side : char { Monsters, Own } side;  // whose monster it is: Own, whoever placed it
  MonsterId type;
  double speed = 0;           // 0: the monster's own
  double hp = 0;              // the same
  int robe = -1;              // of a mage
  bool leaves_brain = false;  // which must not be lost
};
// Carries the surprise along with the kind, so one class serves the whole table. The machine's own
// row keeps its defaults.
struct SurpriseKind : MachineKind {
  SurpriseKind(const char* name, const Surprise& surprise)
      : MachineKind{{name, &kind::Machine, make_one}, {}}, surprise(surprise) {}
  const Surprise surprise;
  static Instance* make_one();
};

// Lives for a single step: it creates its monster where it stands, adjusts it by the table and
// goes. Being a machine until then, it can be placed like one and has a party to hand on.
class Placeholder : public Machine {
 public:
  void step() override {
    // Holds only because Placeholders are made by make_one() alone, which belongs to SurpriseKind.
    const Surprise& here = static_cast<const SurpriseKind&>(kind()).surprise;
    if (Enemy* monster = enemy_create(x, z, here.type)) {
      monster->position_init(z, 0);
      // For the other side nothing is written, and the monster keeps the party it was created
      // with.
      if (here.side == Surprise::Own) monster->party = party;
      if (here.speed) monster->basic_xspeed = here.speed;
      // Both values, or the monster would count as wounded or overfull from the start.
      if (here.hp) monster->hp = monster->max_hp = here.hp;
      // Set by name, as an Enemy has no such field for all types.
      if (here.robe >= 0) set_field(*monster, "robe", here.robe);
      monster->basic_yscale = monster->basic_xscale;
    }
    // Outside the condition above: the brain is left even if no monster could be created.
    if (here.leaves_brain) leave_brain();
    death_reason = DeathReason::AtOnce;
    remove();
  }

 private:
  void leave_brain() { machine_create(x, z, NamedKind("BrainInVat").kind()).party = party; }
};
// Defined down here because it needs the complete Placeholder.
Instance* SurpriseKind::make_one() { return new Placeholder; }

constexpr int orange = 0, red = 1;
// Values are given by position, so earlier ones must be filled in to reach a later one:
// FriendlySatoriSkeleton passes 0 and -1 for health and robe just to set leaves_brain. Speeds are
// negative for both sides; the party is decided by the side alone.
const SurpriseKind surprises[] = {
    {"HostileSatoriSkeleton", {Surprise::Monsters, SatoriSkeleton, -0.6}},
    {"HostileBerserker", {Surprise::Monsters, Berserker, -1.1}},
    {"HostileNetherLeader", {Surprise::Monsters, NetherLeader, -0.97}},
    {"HostileMutant", {Surprise::Monsters, MutantZombie, -0.67}},
    {"HostileHermit", {Surprise::Monsters, WickedHermitZombie, -0.67}},
    {"HostileReverser", {Surprise::Monsters, Reverser, -0.5}},
    {"HostileCatapult", {Surprise::Monsters, HellCatapult, -1.1}},
    {"HostileNetherWarrior", {Surprise::Monsters, NetherWarrior, -0.67}},
    {"HostileKingSkeleton", {Surprise::Monsters, KingSkeleton, -0.38}},
    {"HostileSpider", {Surprise::Monsters, Spider, -1.6}},
    {"FriendlyMage", {Surprise::Own, SkeletonMage, -0.77, 0, red}},
    {"FriendlyCreeper", {Surprise::Own, Creeper, -0.67}},
    {"FriendlyHellChariot", {Surprise::Own, HellChariot, -0.4, 1350}},
    {"FriendlySatoriSkeleton", {Surprise::Own, SatoriSkeleton, -0.6, 0, -1, true}},
    {"FriendlyReverser", {Surprise::Own, Reverser}},
    {"FriendlyBerserker", {Surprise::Own, Berserker}},
    {"FriendlyCatapult", {Surprise::Own, HellCatapult}},
    {"FriendlyNetherLeader", {Surprise::Own, NetherLeader}},
    {"FriendlyNetherWarrior", {Surprise::Own, NetherWarrior}},
    {"FriendlyFireMage", {Surprise::Own, SkeletonMage, -0.77, 5000, orange}},
    {"FriendlyHellChariotPro", {Surprise::Own, HellChariot, 0, 1350}},
    {"FriendlyAngryReverser", {Surprise::Own, AngryReverser}},
};

}  // namespace
