/*
 * Holds two containers that keep their content secret until they break. The pot waits for a left
 * press, then throws a card from its place in its next step. The vase is a machine: when it is
 * destroyed, it draws a kind by lot and creates it on the same spot, for the same party and row.
 */
#include "assets.h"
#include "cards/card_item.h"
#include "combat/games.h"
#include "combat/machine.h"
#include "combat/sound_sets.h"
#include "core/card_numbers.h"
#include "kinds.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "runtime/random.h"

// Pots and vases of which nobody knows what is in them.

namespace {

// Breaks at the player's first press, wherever that is, and leaves a card of his bar.
class RandomPot : public FieldObject {
 public:
  int row = 0;
  bool broken = false;
  FIELDS(FieldObject, row, broken)

  void create() override {
    pausable = false;
    // The 32 belongs with the -32 that step hands to position_update; change them together.
    position_init(y + 32, 0);
  }
  // Only notes the press, and no later button can undo it. The breaking waits for step, where the
  // position is brought up to date first.
  void pressed_anywhere(MouseButton button) override { broken |= button == MouseButton::Left; }
  void step() override {
    position_update(-32);
    row = get_row(z);
    depth = -z - 1;
    if (broken) break_open();
  }

 private:
  void break_open() {
    constexpr double in_its_middle = 32;
    throw_card(x, z, in_its_middle, any_card_in_play());
    play_one(sounds::pot_breaks);
    remove();
  }
};

// --- Vases are placed like machines. What comes out stands there in their place.

struct Content {
  KindName kind;
  int chances;
};
constexpr int usual = 3, rare = 1;
// clang-format off
const std::vector<KindName> machines = {
    "Dispenser", "Furnace", "Obsidian", "MineTNT", "SmallDispenser", "Glowstone", "Impiston", "TNT", "SoulForge",
    "Silvenser", "Magichest", "Drivenser", "GravityBlock", "Pistenser", "Totenser", "DreamCrystal", "WoodenDropper",
    "SpikeBlock", "StoneDropper", "ThunderDrum", "GoldenApple", "StoneFence", "TeslaCoil", "GiantBowl", "Anvil",
    "Snipenser", "AntiGravityBlock", "GoldenDropper", "DiamondSpikes", "NoteBlock", "GravitationBomb", "Doublenser",
    "Devourer", "Necrotombstone", "LightningOrb", "HellFire", "DesirePot", "Infectenser", "FireWorkDispenser",
    "RandomDispenser", "RealSilvenser", "Tripenser", "Pulsenser", "RealSmallDispenser", "SuperFireWorkDispenser"};
const Content surprises[] = {  // never where the player sends the monsters
    {"Steamer", usual}, {"BrainInVat", rare},
    {"HostileSatoriSkeleton", usual}, {"HostileBerserker", usual}, {"HostileNetherLeader", usual},
    {"HostileReverser", usual}, {"HostileCatapult", usual}, {"HostileNetherWarrior", usual},
    {"HostileKingSkeleton", usual}, {"HostileSpider", usual},
    {"FriendlyMage", usual}, {"FriendlyCreeper", usual}, {"FriendlyHellChariot", usual},
    {"FriendlySatoriSkeleton", rare}, {"FriendlyReverser", rare}};
// clang-format on

KindName draw_content() {
  // Here each machine has the same chance, and the surprises are left out.
  if (player_sends_monsters()) return one_of(machines);
  // A kind is put in as often as it has chances: 45 machines three times each and 39 lots of
  // surprises make 174. A Steamer thus has 3 chances in 174, a BrainInVat 1.
  std::vector<KindName> lots;
  for (const KindName machine : machines) lots.insert(lots.end(), usual, machine);
  for (const Content& surprise : surprises) lots.insert(lots.end(), surprise.chances, surprise.kind);
  return one_of(lots);
}

class RandomChina : public Machine {
 public:
  void create() override {
    Machine::create();
    type = card::WoodenDropper;  // whose card places it: its cell is taken
  }
  void step() override {
    constexpr OnLevels breaks_at_once{15.309_lv, 15.316_lv};
    // Both ways end in remove, so the content comes out through destroy even on levels where the
    // vase breaks in its first step.
    if (hp <= 0 || breaks_at_once()) remove();
  }
  void destroy() override {
    Machine::destroy();
    if (!player_sends_monsters()) play_one(sounds::pot_breaks);
    // The cast is unchecked: a kind may stand in either list only if its class derives from
    // Machine.
    auto& content = static_cast<Machine&>(NamedKind(draw_content()).create(x, y));
    // Both are overwritten after creation, so even a kind named Hostile or Friendly starts on the
    // vase's side.
    content.party = content.original_party = party;
    content.row = row;
  }
};

}  // namespace

const Kind kind::RandomPot{"RandomPot", &kind::LevelObject, make<::RandomPot>, {.sprite = sprRandomPot}};
const MachineKind kind::RandomChina{{"RandomChina", &kind::Machine, make<::RandomChina>, {.sprite = sprRandomChina}},
                                    {.hp = 200}};
