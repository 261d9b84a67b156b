// What comes out of the void: a tall one that puts machines out of its way, and the vermin in its clothes.
#include "combat/factories.h"
#include "monsters/hover.h"
#include "monsters/swallows.h"
#include "runtime/random.h"

// Both habits run from act(): it shoves machines out of its way on every call, and is searched for
// vermin once after its death.
class Enderman : public Humanoid {
 public:
  bool searched = false;  // for vermin
  FIELDS(Humanoid, searched)

 protected:
  Gait gait() const override { return {12, 1 / 3.0}; }

  void act() override {
    if (dead && !searched) leave_vermin();
    push_machines();
  }

 private:
  void leave_vermin() {
    // Set before the roll, so that a miss counts too: one chance in six for each body, and no
    // second try.
    searched = true;
    if (random_whole(0, 5) != 0) return;
    // The creation may yield nothing, hence the test; a mite that does appear starts on the
    // ground, at height 0.
    if (Enemy* mite = enemy_create(x, z, MonsterId::Endermite, party)) mite->position_init(z, 0);
  }

  // Two cells back, whatever stands there.
  void push_machines() const {
    static const KindSet too_heavy(
        "Obsidian DoubleObsidian DreamCrystal StoneFence TeslaCoil GiantBowl SpikeBlock LightningOrb Anvil HellFire "
        "Necrotombstone Devourer Bomblossom BomblossomSeed StrongBomblossomSeed PurpleFlag GunpowderBarrel "
        "CommandBlock");
    constexpr double arms = 32, two_cells = 160;
    const Box body = box();
    world().each<Machine>(kind::Machine, [&](Machine& machine) {
      if (machine.party == party || machine.row != row || too_heavy.holds(machine)) return;
      // facing() is positive when it looks left, so the machine lands behind it. With the enderman
      // at 500, a machine at 480 goes to 640, which is 140 away and beyond `arms`.
      if (std::abs(machine.x - x) < arms || body.touches(machine.box())) machine.x += two_cells * facing();
    });
  }
};

static const MonsterKind enderman{{"Enderman", &kind::Enemy, make<::Enderman>, {.sprite = sprEnderman}},
                                  {.hp = 600,
                                   .speed = -37.0 / 60,
                                   .material = Material::Flesh,
                                   .cold_resistance = true,
                                   .abilities = {with<Swallows>()}}};
// Needs no class of its own: Humanoid and this row do it all.
static const MonsterKind endermite{
    {"Endermite", &kind::Enemy, make<Humanoid>, {.sprite = sprEndermite}},
    {.hp = 100, .speed = -1.3, .material = Material::Flesh, .attack_height = 8, .abilities = {with<Nodding>()}}};
