#include "card.h"
#include "combat/cart.h"
#include "core/card_numbers.h"
#include "core/monster_id.h"
#include "level/energy.h"
#include "level/hooks.h"
#include "level/level_table.h"
#include "runtime/world.h"

// Levels that bring their own cards, and what all cards go through when the battle begins.

namespace {

using namespace card;
using enum MonsterId;

std::vector<int> monsters(std::initializer_list<MonsterId> types) {
  std::vector<int> cards;
  for (const MonsterId type : types) cards.push_back(static_cast<int>(type));
  return cards;
}

struct Bar {
  std::vector<int> cards, second_row{};
  bool carts = false;
  double energy = 0;           // 0: as it was
};

const std::vector<int> steered_machine = {
    IceShots, ThreeShots, EndlessShots, Stun, NuclearStrike, Healing, Invincibility};
const std::vector<int> of_all_chapters = {
    Furnace,   MoonlightSensor,   Glowstone,              SpikeBlock,   LilyPad,
    Magichest, FireWorkDispenser, SuperFireWorkDispenser, LightningOrb, TeslaCoil};

const FirstMatch<Bar> bars{
    {{.minigames = {minigame::pearl}}, {.cards = {PearlReturn, LengthenBoard, BuyPearl}, .carts = true}},
    {{.levels = {6.06_lv}},
     {monsters({NetherWarrior, Berserker, NetherLeader, ParasiteTerror, WickedHermitZombie, Reverser, FlagZombie,
       KingSkeleton, Imp})}},
    {{.levels = {15.301_lv}}, {monsters({Zombie, CappedZombie, CaveSpider, ParasiteTerror})}},
    {{.levels = {15.302_lv}}, {monsters({Berserker, Reverser, SkeletonWarrior})}},
    {{.levels = {15.303_lv}}, {monsters({WickedHermitZombie, SpellZombie, KingSkeleton})}},
    {{.levels = {15.304_lv}}, {monsters({Zombie, HelmetZombie, Spider, Dullahan})}},
    {{.levels = {15.305_lv}}, {monsters({Zombie, HelmetZombie, Anubisand})}},
    {{.levels = {15.306_lv}}, {monsters({Zombie, Dullahan, HelmetZombie, MutantZombie, MotherTerror})}},
    {{.levels = {15.307_lv}}, {monsters({Gargoyle, Berserker, Werewolf, MutantZombie, NetherLeader, Reverser, Imp})}},
    {{.levels = {15.308_lv}}, {monsters({Imp, NetherWarrior, Dullahan, Reverser, WickedHermitZombie, NetherLeader})}},
    {{.levels = {15.311_lv}},
     {monsters({Imp, CappedZombie, Dullahan, NetherWarrior, Reverser, WickedHermitZombie, Spider, NetherLeader})}},
    {{.levels = {15.312_lv}},
     {monsters({WickedHermitZombie, MotherTerror, HellCatapult, Anubisand, Ghast, MutantZombie, ImpPult, Reverser})}},
    {{.levels = {15.313_lv}}, {monsters({BugZombie, MonkImp, AnubiGod, Anubisand, Ghast, Reverser})}},
    {{.levels = {15.314_lv}},
     {monsters({RedMuta, GamaThree, WheelSteal, NetherLeader, HelmetZombie, TorchWonkZombie})}},
    {{.levels = {15.315_lv}}, {monsters({AnubiGod, MutantZombie, Skeleton, Ghast, FlyingHead, RedHost})}},
    {{.levels = {15.316_lv}}, {monsters({RandomZombie})}},
    {{.levels = {5.06_lv}}, {{Haste, Speed, Restoration, Stun, NuclearStrike, ClearSand}}},
    {{.levels = {7.06_lv, 6.24_lv}}, {steered_machine}},
    {{.levels = {15.43_lv}}, {.cards = {Healing}, .energy = 150}},
    {{.levels = {15.34_lv}},
     {.cards = {Furnace, MoonlightSensor, Eviltombstone, Necrotombstone, Glowstone, Magichest, DreamSilk},
      .carts = true}},
    {{.levels = {15.19_lv}}, {of_all_chapters}},
    {{.levels = {15.16_lv}},
     {{Furnace, MoonlightSensor, Glowstone, StoneFence, ThunderDrum, Magichest, FireWorkDispenser,
       SuperFireWorkDispenser, WoodenFan, GiantBowl}}},
    {{.levels = {15.45_lv}},
     {{Furnace, MoonlightSensor, Glowstone, Silvenser, SoulForge, Magichest, Impiston, TNT, SmallDispenser, Obsidian}}},
    {{.levels = {15.20_lv}},
     {of_all_chapters,
      {ThunderDrum, DreamSilk, Dispenser, Nuke, Ballista, Snipenser, GoldenFurnace, DiamondSpikes, DesirePot,
       StoneFence}}},
    {{.levels = {15.29_lv}},
     {{SmallDispenser, MoonlightSensor, SoulForge, Necrotombstone, GoldenApple, Nuke, GlowPowder, GoldMagnetBlock,
       PermanentIce, Infectenser}}},
    {{.levels = {15.41_lv}},
     {{PurpleFlag, Furnace, MoonlightSensor, Glowstone, ThunderDrum, RealSmallDispenser, Pulsenser, GatlingDispenser,
       DoubleObsidian, Magichest}}},
    {{.levels = {15.52_lv}},
     {{SpikeBlock, DiamondSpikes, RealSmallDispenser, MoonlightSensor, BlueIce, Glowstone, Magichest, SmallDispenser,
       Furnace, DreamSilk}}},
    {{.levels = {2.80_lv}},
     {{Furnace, LilyPad, Drivenser, GravityBlock, Pistenser, Totenser, Obsidian, Magichest, Glowstone, TNT}}},
    {{.levels = {15.21_lv, 15.32_lv, 6.21_lv, 6.22_lv}}, {.carts = true}},
};

void lay(const std::vector<int>& cards, double y) {
  double x = 268;
  for (const int type : cards) {
    world().create<Card>(kind::Card, x, y, 0).type = type;
    x += card_width;
  }
}

void card_create() {
  if (const Bar* bar = bars.find(situation())) {
    lay(bar->cards, 0);
    lay(bar->second_row, 50);
    if (bar->carts) summon_cart();
    if (bar->energy > 0) energy_set(bar->energy);
  }
  world().each<Card>(kind::Card, [](Card& card) {
    card.start_first_clock();
    card.pausable = card.Sable = true;
  });
}

const bool answered = hook::card_create.answer(card_create);

}  // namespace
