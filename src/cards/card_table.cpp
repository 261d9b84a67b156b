/*
 * Answers what a card is: its picture, price, recharge, sound, machine and the traits of that
 * machine. Everything starts from card_row(), which finds the fixed row of a number; the card_get
 * functions then lay the rules of the moment over it, such as swaps on single levels, monster
 * cards, steamers and difficulty. The almanac is mostly kept out of these rules, so that it shows
 * the plain values. Two of the functions are also handed to hooks at program start, through which
 * other code reaches them.
 */
#include "card_table.h"

#include <unordered_map>

#include "assets.h"
#include "combat/games.h"
#include "combat/hooks.h"
#include "combat/machine.h"
#include "combat/monster_table.h"
#include "core/card_numbers.h"
#include "core/progress.h"
#include "level/hooks.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "level/named_kind.h"

using namespace card;
using namespace card_flag;
using enum Material;

namespace {

// Stands in the rows that have no picture of their own, and is what a number without a row shows.
constexpr Sprite unknown = sprCardUnknown;

// Card, machine, picture, price, class of recharge, price of a drive, material, sounds, attributes.
const CardRow card_table[] = {
    {Dispenser, "Dispenser", sprDispenser, 125, ShortWait, 0, Stone, LikeStone},
    {1.1, "BomblossomSeed", sprBomblossomSeed, 99999, ShortWait, 0, Stone, LikeGrass},
    {1.2, "StrongBomblossomSeed", sprBomblossomSeed1, 99999, ShortWait, 0, Stone, LikeGrass},
    {Furnace, "Furnace", sprFurnace, 50, ShortWait, 0, Stone, LikeStone, NotMechanical | Fiery | Shining},
    {Obsidian, "Obsidian", sprObsidian, 50, LongWait, 0, Stone, LikeStone,
     NotMechanical | Sleepless | ColdProof | Shield},
    {MineTNT, "MineTNT", sprMineTNT, 75, LongWait, 0, Soft, LikeGrass, NotMechanical | Sleepless | Loyal},
    {SmallDispenser, "SmallDispenser", sprSmallDispenser, 50, ShortWait, 0, Stone, LikeStone, Nocturnal},
    {MoonlightSensor, "MoonlightSensor", sprMoonlightSensor, -25, ShortWait, 0, Stone, LikeStone, Nocturnal},
    {Glowstone, "Glowstone", sprGlowstone, 75, LongWait, 0, Stone, LikeGlass,
     NotMechanical | Sleepless | Loyal | Shining},
    {Impiston, "Impiston", sprImpiston, 150, ShortWait, 0, Stone, LikeStone},
    {TNT, "TNT", sprTNT, 125, LongerWait, 50, Soft, LikeGrass, NotMechanical | Sleepless},
    {SoulForge, "SoulForge", sprSoulForge, 325, LongWait, 0, Wood, LikeWood,
     NotMechanical | Fiery | Nocturnal | Shining | FireProof},
    {Silvenser, "Silvenser", sprSilvenser, 175, ShortWait, 0, Metal, LikeStone, ColdProof},
    {Magichest, "Magichest", sprMagichest, 200, LongerWait, 0, Wood, LikeWood, NotMechanical | Sleepless | Loyal},
    {LilyPad, "LilyPad", sprLilyPad, 25, ShortWait, 0, Soft, LikeGrass, Aquatic | Sleepless | Loyal},
    {Drivenser, "Drivenser", sprDrivenser, 175, ShortWait, 0, Stone, LikeStone},
    {GravityBlock, "GravityBlock", sprGravityBlock, 100, ShortWait, 0, Metal, LikeStone, Sleepless | Loyal},
    {VortexHopper, "VortexHopper", sprVortexHopper, 25, LongWait, 0, Metal, LikeStone, NotMechanical | Aquatic | Loyal},
    {Pistenser, "Pistenser", sprPistenser, 150, ShortWait, 0, Stone, LikeStone},
    {Totenser, "Totenser", sprTotenser, 275, ShortWait, 0, Stone, LikeStone, Fiery},
    {DreamCrystal, "DreamCrystal", sprDreamCrystal, 125, LongWait, 0, Stone, LikeGlass,
     NotMechanical | Sleepless | ColdProof | Shield},
    {DreamSilk, "DreamSilk", sprDreamSilk, 125, LongerWait, 0, Soft, Silent, NotMechanical | Sleepless | Loyal},
    {WoodenDropper, "WoodenDropper", sprWoodenDropper, 125, ShortWait, 0, Wood, LikeWood},
    {SpikeBlock, "SpikeBlock", sprSpikeBlock, 125, ShortWait, 0, Metal, LikeStone, NotMechanical | Sleepless | Loyal},
    {StoneDropper, "StoneDropper", sprStoneDropper, 175, ShortWait, 0, Stone, LikeStone},
    {ThunderDrum, "ThunderDrum", sprThunderDrum, 150, LongestWait, 75, Wood, LikeWood,
     NotMechanical | Sleepless | Loyal},
    {GoldenApple, "GoldenApple", sprGoldenApple, 100, LongWait, 0, Metal, LikeStone,
     NotMechanical | Sleepless | Nocturnal | Loyal},
    {TeslaCoil, "TeslaCoil", sprTeslaCoil, 325, LongWait, 0, Metal, LikeCoil, Electric},
    {StoneFence, "StoneFence", sprStoneFence, 200, LongWait, 0, Stone, LikeStone,
     NotMechanical | Sleepless | ColdProof | Shield},
    {GiantBowl, "GiantBowl", sprGiantBowl, 150, LongerWait, 0, Stone, LikeStone, NotMechanical | Loyal},
    {NoteBlock, "NoteBlock", sprNoteBlock, 125, ShortWait, 175, Wood, LikeWood, NotMechanical},
    {GravitationBomb, "GravitationBomb", sprGravitationBomb, 50, LongerWait, 25, Soft, LikeGrass, NotMechanical},
    {Doublenser, "Doublenser", sprDoublenser, 125, ShortWait, 0, Stone, LikeStone},
    {Devourer, "Devourer", sprDevourer, 100, ShortWait, 0, Stone, LikeStone, Loyal},
    {Necrotombstone, "Necrotombstone", sprNecrotombstone, 275, LongWait, 0, Stone, LikeStone,
     NotMechanical | Nocturnal},
    {LightningOrb, "LightningOrb", sprLightningOrb, 100, LongWait, 0, Reflective, LikeShield,
     NotMechanical | Fiery | Electric | Sleepless | Shining | FireProof},
    {HellFire, "HellFire", sprHellFire, 225, ShortWait, 0, Stone, LikeStone, NotMechanical | Shining},
    {DesirePot, "DesirePot", sprDesirePot, 100, LongerWait, 0, Stone, LikeStone, NotMechanical},
    {GunpowderBarrel, "GunpowderBarrel", sprGunpowderBarrel, 100, ShortWait, 0, Wood, LikeWood, NotMechanical},
    {Pulsenser, "Pulsenser", sprPulsenser, 175, ShortWait, 0, Stone, LikeStone, NotMechanical},
    {Beacon, "Beacon", sprBeacon, 175, ShortWait, 0, Stone, LikeStone, NotMechanical},
    {Tripenser, "Tripenser", sprTripenser, 300, ShortWait, 0, Crystal, LikeStone},
    {WoodenFan, "WoodenFan", sprWoodenFan, 150, LongWait, 100, Wood, LikeStone, NotMechanical | Loyal},
    {FireWorkDispenser, "FireWorkDispenser", sprFireWorkDispenser, 225, LongWait, 0, Stone, LikeStone, NotMechanical},
    {ElasticCloud, "ElasticCloud", sprElasticCloud, 125, LongerWait, 0, Reflective, LikeStone, NotMechanical | Loyal},
    {Pagoda, "Pagoda", sprPagoda, 200, LongestWait, 0, Stone, LikeStone, NotMechanical | Sleepless | Loyal},
    {GlowPowder, "GlowPowder", sprGlowPowder, 50, ShortWait, 0, Stone, LikeStone, Sleepless},
    {PermanentIce, "PermanentIce", sprPermanentIce, 25, LongWait, 75, Stone, LikeStone, Nocturnal},
    {Ballista, "Ballista", sprBallista, 500, LongestWait, 0, Stone, LikeStone},
    {RandomDispenser, "RandomDispenser", sprRandomDispenser, 150, LongWait, 125, Stone, LikeStone,
     Fiery | Electric | FireProof},
    {GoldMagnetBlock, "GoldMagnetBlock", sprGoldMagnetBlock, 200, ShortWait, 0, Stone, LikeStone},
    {FireTNT, "FireTNT", sprFireTNT, 150, LongerWait, 25, Soft, LikeGrass, NotMechanical},
    {FireDispenser, "FireDispenser", sprFireDispenser, 200, ShortWait, 125, Stone, LikeStone},
    {DoubleObsidian, "DoubleObsidian", sprDoubleObsidian, 175, LongWait, 0, Stone, LikeStone, NotMechanical},
    {EnvyDetonator, "EnvyDetonator", sprEnvyDetonator, 175, LongestWait, 75, Stone, LikeStone, NotMechanical},
    {Bomblossom, "Bomblossom", sprBomblossom, 400, LongestWait, 0, Soft, LikeGrass, NotMechanical},
    {Nuke, "Nuke", sprNuke, 225, LongestWait, 75, Soft, LikeGrass, NotMechanical | Nocturnal},
    {BlueIce, "BlueIce", sprBlueIce, 0, ShortWait, 0, Stone, LikeStone, NotMechanical | ColdProof},
    {RealSilvenser, "RealSilvenser", sprRealSilvenser, 175, ShortWait, 0, Stone, LikeStone},
    {Calypult, "Calypult", sprCalypult, 125, ShortWait, 0, Stone, LikeStone},
    {StonePult, "StonePult", sprStonePult, 300, ShortWait, 0, Stone, LikeStone},
    {GravelPult, "GravelPult", sprGravelPult, 125, ShortWait, 0, Stone, LikeStone},
    {MagnetBlock, "MagnetBlock", unknown, 0, ShortWait, 0, Stone, LikeStone},
    {64, "", unknown, 175, ShortWait, 0, Stone, LikeStone},
    {66, "", unknown, 0, ShortWait, 50, Stone, LikeStone},
    {Snipenser, "Snipenser", sprSnipenser, 25, LongestWait, 500, Stone, LikeStone},
    {AntiGravityBlock, "AntiGravityBlock", sprAntiGravityBlock, 125, LongerWait, 0, Metal, LikeStone,
     Sleepless | Loyal},
    {GoldenDropper, "GoldenDropper", sprGoldenDropper, 225, LongerWait, 325, Metal, LikeStone},
    {Eviltombstone, "Eviltombstone", sprEviltombstone, 225, LongerWait, 0, Metal, LikeStone, NotMechanical | Fiery},
    {BricksPult, "BricksPult", sprBricksPult, 450, LongestWait, 350, Stone, LikeStone},
    {GatlingDispenser, "GatlingDispenser", sprGatlingDispenser, 275, LongestWait, 0, Stone, LikeStone, NotMechanical},
    {GoldenFurnace, "GoldenFurnace", sprGoldenFurnace, 225, LongestWait, 0, Stone, LikeStone},
    {IcePult, "IcePult", sprIcePult, 200, LongestWait, 0, Stone, LikeStone},
    {DiamondSpikes, "DiamondSpikes", sprDiamondSpikes, 125, LongerWait, 0, Diamond, LikeStone,
     NotMechanical | Sleepless | Loyal},
    {SuperFireWorkDispenser, "SuperFireWorkDispenser", sprSuperFireworkDispenser, 175, LongestWait, 0, Stone, LikeStone,
     Loyal},
    {Infectenser, "Infectenser", sprInfectenser, 150, LongerWait, 0, Stone, LikeStone, Nocturnal},
    {RealSmallDispenser, "RealSmallDispenser", sprRealSmallDispenser, 0, ShortWait, 50, Soft, LikeStone, NotMechanical},
    {Anvil, "Anvil", unknown, 0, ShortWait, 0, Metal, LikeStone, NotMechanical | Sleepless | Loyal},
    {CommandBlock, "CommandBlock", sprCommandBlock, 25, ShortWait, 0, Stone, LikeStone,
     NotMechanical | Sleepless | Loyal},
    {Steamer, "Steamer", sprSteamer, 800, NoWait, 0, Stone, LikeStone},
    {BrainInVat, "BrainInVat", sprBrainInVat, 8848, NoWait, 0, Stone, LikeStone},
    {PurpleFlag, "PurpleFlag", sprPurpleFlag, 0, NoWait, 0, Stone, LikeStone},
};

// The cards of single levels that act at once. The first three change the game of paddle and pearl.
const CardRow action_cards[] = {
    {PearlReturn, "", sprPearlReturn, 20},
    {LengthenBoard, "", sprLengthenBoard, 200},
    {BuyPearl, "", sprBuyPearl, 50},
    {Haste, "", sprActionHaste, 225},
    {Speed, "", sprActionSpeed, 400},
    {Restoration, "", sprActionRestore, 600},
    {Stun, "", sprGlowstone, 300},
    {NuclearStrike, "", sprNuke, 600},
    {ClearSand, "", sprActionClearSand, 200},
    {IceShots, "", sprRealSilvenser, 225},
    {ThreeShots, "", sprTripenser, 400},
    {EndlessShots, "", sprGatlingDispenser, 600},
    {Healing, "", sprActionRestore, 225},
    {Invincibility, "", sprActionShield, 150},
};

// On the levels named, a card places another machine and shows another picture. Price, recharge
// and sound are still read from the card's own row.
struct Swap {
  LevelSet levels;
  double card;
  KindName machine;
  Sprite picture;
};
// On 15.47 the Totenser card places a BigObsidian, for example, yet costs the 275 of its own row.
// The first entry that fits wins.
const Swap swaps[] = {
    {{.levels = {15.47_lv}}, Magichest, "Bowling", sprBowling},
    {{.levels = {15.47_lv}}, Totenser, "BigObsidian", sprObsidian},
    {{.levels = {15.47_lv}}, DreamCrystal, "BoomObsidian", sprBoomObsidian},
    {{.levels = {6.22_lv, 15.32_lv}}, WoodenDropper, "RandomChina", sprRandomChina},
};
// Gives nullptr where the card keeps its own machine. The situation is read anew at each call, so
// the answer must not be kept from one level to the next.
const Swap* swapped(double card) {
  const Situation now = situation();
  for (const Swap& swap : swaps)
    if (swap.card == card && swap.levels.hold(now)) return &swap;
  return nullptr;
}

// The answer for numbers that no table has. It lives as long as the program, so card_row() can
// return a reference to it.
const CardRow plain_card{.picture = unknown};

// The almanac describes cards apart from any level, which is why the functions below ask this
// before they apply a rule of a level.
bool in_card_book() { return world().room() == roomWeaponAlmanac; }

}  // namespace

// Without the action cards, which are found only through card_row().
std::span<const CardRow> all_cards() { return card_table; }

// Never fails: an unknown number gets plain_card, so callers needn't check, but they can't tell
// from the result that it was unknown either.
const CardRow& card_row(double card) {
  // Built at the first call and never changed. The keys are doubles compared exactly, so 1.1 is
  // found by the same literal but not by a sum that merely comes close to it. If a number stood in
  // both tables, the action card would win, being entered last.
  static const std::unordered_map<double, const CardRow*> by_card = [] {
    std::unordered_map<double, const CardRow*> map;
    for (const CardRow& row : card_table) map[row.card] = &row;
    for (const CardRow& row : action_cards) map[row.card] = &row;
    return map;
  }();
  // Looked up with find, since operator[] would enter a null row for each unknown number.
  const auto found = by_card.find(card);
  return found == by_card.end() ? plain_card : *found->second;
}

// While this holds, the number of a card is read as a MonsterId, so the same number means
// something else than in card_table. It is false where there is no level.
bool monster_cards() {
  const LevelMain* level = level_main();
  return level && (level->puzzle == puzzle::monsters_side || level->minigame == minigame::monsters_side);
}

// nullptr means that the card places no machine. A swap goes before the row, so the machine may be
// of another kind than the card's name suggests.
const Kind* machine_of_card(double card) {
  // These come by other ways than a card.
  if (card == MagnetBlock || card == Anvil || card == CommandBlock) return nullptr;
  const Swap* swap = swapped(card);
  return kind_find((swap ? swap->machine : card_row(card).machine).text());
}

// The way back from machine to card, by card_table alone. Machines that only a swap places, such
// as BigObsidian, aren't in it and give 0.
double card_of_machine(const Kind& machine) {
  // Filled once, at the first call: a kind that can't be found at that moment stays out for good.
  // Were two rows to name one kind, the later one would count.
  static const std::unordered_map<const Kind*, double> types = [] {
    std::unordered_map<const Kind*, double> map;
    for (const CardRow& row : card_table)
      if (const Kind* kind = kind_find(row.machine.text())) map[kind] = row.card;
    return map;
  }();
  const auto found = types.find(&machine);
  return found == types.end() ? 0 : found->second;
}

// The first rule that fits decides: monsters, then the two pictures that hang on the player's
// name, then swaps, then the row. In the almanac and in the chess room the numbers keep meaning
// machines, even with monster cards.
Sprite card_get_sprite(double card) {
  const bool chess = world().room() == roomMausoleumChess;
  if (monster_cards() && !in_card_book() && !chess) {
    // Only whole numbers can be monsters. Without this test 1.1 would be cut to 1 and show the
    // picture of monster 1.
    const MonsterType* monster = card == std::floor(card) ? monster_type(MonsterId{static_cast<int>(card)}) : nullptr;
    return monster ? monster->picture : unknown;
  }
  // These two change the picture and nothing else; machine and price stay as they are.
  if (global::Name == "Velmar" && card == StoneDropper) return sprActionShield;
  if (global::Name == "Velmar" && card == RandomDispenser) return sprRandomDispenserAlt;
  const Swap* swap = in_card_book() ? nullptr : swapped(card);
  return swap ? swap->picture : card_row(card).picture;
}

// Worked out in order: the price of the row, or of the monster; then the steamer's discount; then
// the doubling. Each later step works on the result of the one before, so they can't change places
// freely.
int card_get_price(double card) {
  constexpr OnLevels cheap_spikes{15.52_lv};
  double price = card_row(card).price;
  if (player_sends_monsters()) {
    const MonsterType* monster = card == std::floor(card) ? monster_type(MonsterId{static_cast<int>(card)}) : nullptr;
    // A number that is no monster gets the default price of MonsterType, not the price of the
    // machine that shares the number.
    price = monster ? monster->price : MonsterType{}.price;
  } else if (card == SpikeBlock && cheap_spikes() && !in_card_book()) {
    // Instead of the 125 in its row; the almanac goes on showing 125.
    price = 50;
  }

  // Steam makes everything cheaper, and free while a star shard drives it; a charmed steamer takes double.
  bool steamer = false, free = false, charmed = false;
  // All steamers are looked at, but they only set flags: two of them give the same discount as
  // one, and a single one with a star shard makes everything free. The cast relies on this kind
  // being a Machine.
  NamedKind("Steamer").each([&](Instance& instance) {
    const auto& machine = static_cast<const Machine&>(instance);
    steamer = true;
    free |= machine.star_power == 1 && !machine.unable;  // its time waits while it sleeps
    charmed |= machine.charmed;
  });
  // 125 becomes 100 and 75 becomes 60. Since 0.8 has no exact double, rounding keeps the cast
  // below from losing one. Prices below zero, like the -25 of MoonlightSensor, are left alone, or
  // the card would give less.
  if (steamer && price > 0) price = free ? 0 : std::nearbyint(price * 0.8);
  // Comes after the discount: 125 goes to 100 and then to 200. A price that is already 0 stays
  // free.
  if (charmed && price > 0) price *= 2;
  return static_cast<int>(price);
}

// The rules that take the wait away come first, so on those levels even a Devourer on hard has
// none.
int card_get_cooldown(double card) {
  // Both sets are static, as they are the same at each call; only the situation changes.
  static const LevelSet at_once{.levels = {6.06_lv, {15.301_lv, 15.304_lv}, {15.306_lv, 15.309_lv}, 15.311_lv}};
  static const LevelSet until_started{.levels = {15.42_lv, 13.12_lv}};
  const Situation now = situation();
  if (!in_card_book() && at_once.hold(now)) return NoWait;
  // Here the wait is lifted only while the start button is there; once it is gone the usual class
  // counts again.
  if (until_started.hold(now) && NamedKind("StartButton").exists()) return NoWait;
  const LevelMain* level = level_main();
  // Longer than the ShortWait of its row, from hard upwards; without a level the row counts.
  if (card == Devourer && level && level->difficulty >= difficulty::hard) return LongWait;
  return card_row(card).cooldown;
}

// Only the initialisation matters: it registers the answer before the game runs. The hook passes
// an int, so cards with a fraction, such as 1.1, can't be asked for this way.
static const bool answered =
    hook::card_get_cooldown.answer([](int card) { return card_get_cooldown(static_cast<double>(card)); });

// Monster cards have no drive price, though the row of the same number may have one.
int card_get_drive_price(double card) { return monster_cards() && !in_card_book() ? 0 : card_row(card).drive_price; }

// Takes no notice of swaps or monsters; it is always the sound in the row.
int sound_of_card(double type) { return card_row(type).sound; }

// Goes by the kind of the machine, not by the card that placed it, so a machine made in some other
// way gets the same traits. The type must be set first, because sound, material and flags are all
// looked up by it.
static void take_attributes(Machine& machine) {
  machine.type = card_of_machine(machine.kind());
  machine.sound = sound_of_card(machine.type);
  machine.material = card_row(machine.type).material;
  const int flags = card_row(machine.type).flags;
  auto has = [flags](int flag) { return (flags & flag) != 0; };
  // The table names the exceptions, so these two are turned round: a row without flags, like
  // Dispenser, makes a machine that is mechanical and can sleep. Obsidian, with NotMechanical and
  // Sleepless, is neither.
  machine.mechanical = !has(NotMechanical);
  machine.sleepable = !has(Sleepless);
  machine.fiery = has(Fiery);
  machine.aquatic = has(Aquatic);
  machine.electric = has(Electric);
  machine.nocturnal = has(Nocturnal);
  machine.loyal = has(Loyal);
  machine.shining = has(Shining);
  machine.fire_resistance = has(FireProof);
  machine.cold_resistance = has(ColdProof);
  machine.shield = has(Shield);
}
static const bool asked = hook::take_card_attributes.answer(take_attributes);

// Only tells which cards do, by number: GiantBowl and all above 100. The price itself isn't raised
// here; the chooser uses the answer to put a plus sign behind the price on endless levels.
bool grows_dearer(double card) { return card == GiantBowl || card > 100; }
