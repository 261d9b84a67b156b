#include "combat/boss.h"
#include "core/field_names.h"
#include "phases.h"

// Levels that change on the way: who joins and who stays away from a wave on, and waves whose size is set. Every row
// that holds for a wave counts, a later one over an earlier one, and what has changed stays so.

namespace {

using namespace monster_flag;

struct Change {
  MonsterFlags on, off;
};
const EveryMatch<Change> changes{
    {{.levels = {2.05_lv}}, {{REGU, HEAD}}},
    {{.levels = {15.08_lv}, .to_wave = 9}, {{WARR}, {ARCH, LEAD, CHAR, EMPE, EXAN, GHAS}}},
    {{.levels = {15.08_lv}, .from_wave = 11}, {{WARR, ARCH, LEAD, CHAR, EMPE, EXAN, GHAS}}},
    {{.levels = {3.16_lv}, .to_wave = 9}, {{NETH, ARCH}, {HTRC, REVK, NESE, WGHO}}},
    {{.levels = {3.16_lv}, .from_wave = 10}, {{HTRC, NETH, ARCH, REVK, NESE, WGHO}}},
    {{.levels = {15.02_lv}, .to_wave = 9}, {{NETH}, {GHOS, SKEL, REVE, BERS, CHAR, MAGE, DHEA, HEAD, HTRC, REVK}}},
    {{.levels = {15.19_lv}, .to_wave = 9}, {{WARR}, {NETH, BERS, HTRC, REVK, REVE, MOTH, KING, HOST, LEAD}}},
    {{.levels = {15.19_lv}, .from_wave = 11}, {{NETH, WARR, BERS, HTRC, REVK, REVE, MOTH, KING, HOST, LEAD}}},
    {{.levels = {13.06_lv, 13.19_lv}}, {{REGU, LEAT}}},
    {{.levels = {13.02_lv}}, {{REGU, LEAT, HOST}}},
    {{.levels = {13.03_lv}}, {{REGU, LEAT, DHEA}}},
    {{.levels = {13.04_lv}}, {{REGU, LEAT, HEAD}}},
    {{.levels = {13.05_lv}}, {{REGU, LEAT, SLIM}}},
    {{.levels = {13.07_lv, 13.08_lv, 13.09_lv}}, {{REGU, LEAT, REMA}}},
    {{.levels = {15.28_lv}, .to_wave = 9}, {{GHOS, WGHO}, {GLEA, GHAR, GBER, STGH, KING, EXAN, GHAS}}},
    {{.levels = {15.28_lv}, .from_wave = 11}, {{GHOS, WGHO, GLEA, GHAR, GBER, STGH, KING, EXAN, GHAS}}},
    {{.levels = {5.14_lv}}, {{}, {MAGE}}},
    {{.levels = {15.13_lv}, .to_wave = 9}, {{GHAS, ANUB, EXAN}, {GHOS, BERS, CHAR, LEAT, IRON, MUTA, MAGE}}},
    {{.levels = {15.13_lv}, .from_wave = 10}, {{GHOS, GHAS, ANUB, BERS, LEAT, IRON, MUTA, EXAN, DHEA, REDH, MAGE}}},
    {{.levels = {15.14_lv}, .from_wave = 6}, {{REGU, LEAT, IRON, HOST, REDZ}}},
    {{.levels = {15.02_lv}}, {{NETH, WARR}}},
    {{.levels = {15.02_lv}, .from_wave = 11}, {{GHOS, SKEL, REVE, BERS, NETH, CHAR, MAGE, HEAD, DHEA, HTRC, REVK}}},
    {{.levels = {6.23_lv}}, {{NETH, WARR}}},
    {{.levels = {6.23_lv}, .from_wave = 10},
     {{GHOS, SKEL, REVE, BERS, NETH, CHAR, MAGE, HEAD, DHEA, WARR, HTRC, REVK, PIAT, PIEX, CATA, GCHA, REMA}}},
    {{.levels = {15.60_lv}, .waves = {10}}, {{SOUL, GHOS}}},
    {{.levels = {15.60_lv}, .waves = {2}}, {{RandomZ, IMPZ}, {ZOMH, SOUL, SKEL, WERE, GARG}}},
    {{.levels = {15.60_lv}, .waves = {5}}, {{ZOMH, SKEL, WERE}}},
    {{.levels = {15.60_lv}, .waves = {20}}, {{GARG, NECE}}},
    {{.levels = {1.11_lv}, .waves = {16}}, {{REDI, WARR}}},
    {{.levels = {2.11_lv}, .waves = {4}}, {{REGU}}},
    {{.levels = {15.01_lv}, .to_wave = 5},
     {{NETH, ARCH}, {GHOS, DULL, SPID, MOTH, REDH, GHAS, ANUB, CAVE, REVE, HTRC, REVK, ANGR, WMAG, REMA}}},
    {{.levels = {15.01_lv}, .from_wave = 10},
     {{NETH, ARCH, GHOS, WMAG, ANGR, REMA, REDH, GHAS, ANUB, CAVE, REVE, REVK}}},
    {{.levels = {15.06_lv}}, {{WHFL, FLAG}}},
};

// These are there from a wave on and not before it, whatever the rows above say.
struct Joining {
  int wave;
  MonsterFlags who;
};
const EveryMatch<std::vector<Joining>> joinings{
    {{.levels = {2.15_lv}},
     {{1, {HEAD}},
      {2, {EXAN}},
      {3, {DHEA}},
      {6, {WERE, GHAS}},
      {9, {REDH, SHIP}},
      {12, {CHAR, BERS, MUTA, REDM, DULL}},
      {20, {GHOS}},
      {25, {HOSM}}}},
    {{.levels = {6.15_lv}},
     {{5, {CATA, NECE}},
      {9, {KOIS}},
      {12, {EXAN, BERS, DULL}},
      {15, {STGH, REVE}},
      {17, {ARCH}},
      {20, {CHAR}},
      {25, {SATO, LEAD}}}},
    {{.levels = {7.06_lv}}, {{15, {DISP}}, {25, {BEAC, TRIP, PULS}}}},
    {{.levels = {5.14_lv}}, {{24, {PIRC, BERS}}}},
    {{.levels = {15.02_lv}},
     {{10, {HEAD, DHEA}}, {15, {ARCH, LEAD, DULL}}, {25, {ANGR, DPRO, KING, NECR, FLYH, EXAN, ANUB, HTRC, REVK}}}},
    {{.levels = {6.23_lv}},
     {{10, {HEAD, DHEA}},
      {15, {ARCH, LEAD, DULL}},
      {25, {ANGR, DPRO, KING, NECR, FLYH, EXAN, ANUB, HTRC, REVK, GCHA}}}},
    {{.levels = {1.11_lv}}, {{4, {SKEL}}, {16, {GHOS}}}},
    {{.levels = {15.01_lv}},
     {{5, {HEAD, DHEA, EXAN, LEAT, IRON}}, {6, {GHAS}}, {9, {REDH}}, {20, {LEAD}}, {36, {MAGE}}}},
    {{.minigames = {minigame::pearl}}, {{8, {LEAT}}, {16, {IRON}}}},
    {{.levels = {1.10_lv}}, {{4, {SKEL}}, {18, {GARG}}}},
};

// --- Once the size of the wave stands

constexpr double unchanged = -1, by_frankenstein = -2, by_wave = -3;

struct Program {
  double budget;
  MonsterFlags on, off;
};
constexpr int boss = EnemyCtrl::BossFights;
const EveryMatch<Program> programs{
    {{.levels = {14.10_lv}, .waves = {boss}}, {20}},
    {{.levels = {14.17_lv}, .waves = {boss}}, {30, {SKEL, WERE}}},
    {{.levels = {1.11_lv}, .waves = {boss}}, {by_frankenstein}},
    {{.levels = {1.15_lv}, .waves = {boss}}, {50}},
    {{.levels = {2.11_lv, 2.15_lv}, .waves = {boss}}, {30}},
    {{.levels = {3.03_lv}, .waves = {boss}}, {36}},
    {{.levels = {4.11_lv, 15.38_lv}, .waves = {boss}}, {7.5}},
    {{.levels = {14.20_lv}, .waves = {boss}}, {8}},
    {{.levels = {14.18_lv}, .waves = {boss}}, {35}},
    {{.levels = {0.15_lv}, .waves = {boss}}, {15}},
    {{.levels = {5.11_lv, 5.18_lv, 15.16_lv}, .waves = {boss}}, {12}},
    {{.levels = {15.01_lv, 5.14_lv, 15.12_lv}, .waves = {boss}}, {7}},
    {{.levels = {6.15_lv, 6.18_lv, 6.25_lv}, .waves = {boss}}, {12}},
    {{.levels = {15.20_lv}, .waves = {boss}}, {45}},
    {{.minigames = {minigame::guarded_cells}, .waves = {boss}}, {30}},
    {{.levels = {6.11_lv}, .waves = {boss}}, {20, {}, {HTRC}}},
    {{.levels = {15.27_lv}, .waves = {boss}}, {7, {}, {CHAR}}},
    {{.levels = {5.15_lv}, .waves = {boss}}, {12, {}, {CHAR}}},
    {{.levels = {5.10_lv, 6.23_lv}, .waves = {boss}}, {20, {ANGR}, {CHAR, WMAG, LEAD}}},
    {{.levels = {14.19_lv}, .waves = {boss}}, {30, {}, {CHAR}}},
    {{.levels = {3.14_lv}, .waves = {boss}}, {20, {}, {WERE, FLYH, EXAN, DPRO, WMAG}}},
    {{.levels = {3.05_lv}, .waves = {boss}}, {35, {HEAD, DULL}, {LEAT, MAGE, GHOS, GARG, REVE, WARR, BERS, HORS}}},
    {{.levels = {3.12_lv}, .waves = {boss}}, {24}},
    {{.levels = {3.13_lv}, .waves = {boss}}, {40, {}, {EMPE, LEAD}}},
    {{.levels = {4.15_lv}, .waves = {boss}}, {10, {}, {WERE}}},
    {{.levels = {3.07_lv}, .waves = {boss}},
     {26, {WERE, DHEA}, {EXAN, LEAT, IRON, REVE, BERS, DULL, MAGE, NETH, ARCH, CATA}}},
    {{.levels = {3.09_lv}, .waves = {boss}}, {15, {}, {GHAS, DULL, CHAR, REVE, CATA}}},
    {{.levels = {14.13_lv}, .waves = {boss}}, {30, {}, {CHAR}}},
    {{.levels = {3.11_lv}, .waves = {boss}},
     {12, {DULL, REVE, HEAD, NETH, LEAD, ARCH}, {CHAR, CATA, MAGE, ANUB, EXAN}}},
    {{.levels = {3.11_lv}, .to_difficulty = difficulty::easy, .waves = {boss}}, {7}},
    {{.levels = {3.15_lv}, .waves = {boss}}, {21, {}, {CHAR}}},

    // Wave by wave
    {{.levels = {14.11_lv}, .waves = {1}}, {unchanged, {REGU}}},
    {{.levels = {14.13_lv}, .waves = {1}}, {unchanged, {CAVE, REGU, IRON, FLYH, DULL, SHIK}}},
    {{.levels = {14.19_lv}, .waves = {21}}, {30, {MUTA, ARCH, NETH}}},
    {{.levels = {15.17_lv}, .to_wave = 38}, {60, {IRON, CHAR, NETH, BERS, SPID, KING, CAVE, WICK}}},
    {{.levels = {15.20_lv}, .to_wave = 36}, {67}},
    {{.levels = {2.10_lv}, .waves = {1}}, {unchanged, {REGU, LEAT, IRON}}},
    {{.levels = {15.09_lv}, .to_wave = 20}, {50, {GHAS, CHAR, NUKE, BERS}}},
    {{.levels = {2.14_lv}, .to_wave = 4}, {6, {REGU, HOST}, {HOSM, MOTH, HHEA, REDH, REDZ}}},
    {{.levels = {15.01_lv}, .from_wave = 9}, {unchanged, {SKEL, NETH, REVE, HEAD, GHAS, ARCH, LEAD}}},
    {{.levels = {2.14_lv}, .from_wave = 5, .to_wave = 10}, {10, {HHEA}}},
    {{.levels = {2.14_lv}, .from_wave = 11, .to_wave = 14}, {20, {REDH}}},
    {{.levels = {2.14_lv}, .from_wave = 15, .to_wave = 20}, {50, {MOTH, REDH, REDZ}}},
    {{.levels = {2.14_lv}, .from_wave = 21, .to_wave = 25}, {100}},
    {{.levels = {2.14_lv}, .from_wave = 26, .to_wave = 30}, {150, {HOSM}}},
    {{.minigames = {minigame::steered_machine}, .from_difficulty = difficulty::hardest, .to_wave = 30}, {20}},
    {{.levels = {2.18_lv}, .to_wave = 4}, {4, {HOST}, {REDH, HOSM}}},
    {{.levels = {2.18_lv}, .from_wave = 5, .to_wave = 10}, {10, {HHEA}}},
    {{.levels = {2.18_lv}, .from_wave = 11, .to_wave = 14}, {20, {REDH}}},
    {{.levels = {2.18_lv}, .from_wave = 15, .to_wave = 20}, {60, {MOTH, REDH}}},
    {{.levels = {2.18_lv}, .from_wave = 21, .to_wave = 25}, {100}},
    {{.levels = {2.18_lv}, .from_wave = 26, .to_wave = 30}, {160, {HOSM}}},
    {{.levels = {15.46_lv}, .to_wave = 8}, {unchanged, {WARR}, {KING, EVIL, NECE}}},
    {{.levels = {15.46_lv}, .from_wave = 9}, {unchanged, {WARR, KING, EVIL, NECE}}},
    {{.levels = {3.11_lv}, .to_wave = 5},
     {unchanged, {HEAD, DHEA}, {GARG, REVE, BERS, DULL, CHAR, CATA, MAGE, EXAN, NETH, ARCH, LEAD}}},
    {{.levels = {3.11_lv}, .from_wave = 6, .to_wave = 10}, {unchanged, {ANUB, WARR, REVE, EXAN}, {HEAD, DHEA}}},
    {{.levels = {3.11_lv}, .from_wave = 11, .to_wave = 17},
     {unchanged, {BERS, CHAR, NETH, ARCH, CATA}, {WARR, REVE, HEAD}}},
    {{.levels = {3.11_lv}, .waves = {18}}, {9, {MAGE}, {ANUB, BERS, CHAR, EXAN, NETH, DHEA, ARCH, CATA}}},
    {{.levels = {3.11_lv}, .from_wave = 19, .to_wave = 25},
     {unchanged, {DULL, ANUB, CHAR, DHEA, EXAN, ARCH, LEAD, CATA}, {MAGE}}},
    {{.levels = {3.11_lv}, .from_wave = 26, .to_wave = 30}, {30, {BERS, HORS, NETH}, {HTRC, LEAD}}},
    {{.levels = {3.11_lv}, .to_difficulty = difficulty::normal, .from_wave = 26, .to_wave = 30}, {24}},
    {{.levels = {3.11_lv}, .from_wave = 31, .to_wave = 35}, {40, {LEAD, ARCH}}},
    {{.levels = {3.11_lv}, .to_difficulty = difficulty::normal, .from_wave = 31, .to_wave = 35}, {32}},
    {{.levels = {3.11_lv}, .waves = {36}}, {60, {CATA}}},
    {{.levels = {3.11_lv}, .to_difficulty = difficulty::normal, .waves = {36}}, {48}},
    {{.levels = {3.13_lv}, .to_wave = 5}, {20, {NETH, DHEA, WHLE, DULL}, {LEAD, CHAR, DPRO, EMPE}}},
    {{.levels = {3.13_lv}, .from_wave = 6, .to_wave = 10}, {35, {LEAD, EMPE}, {NETH, CHAR, DPRO}}},
    {{.levels = {3.13_lv}, .from_wave = 11, .to_wave = 15}, {50, {DPRO}, {EMPE, DHEA}}},
    {{.levels = {3.13_lv}, .from_wave = 16, .to_wave = 19}, {70, {CHAR, DULL, EMPE}}},
    {{.levels = {3.13_lv}, .waves = {20}}, {120, {}, {CHAR}}},
    {{.levels = {3.15_lv}, .waves = {31}},
     {20, {NETH, SPID, CAVE, DHEA}, {ARCH, OBSI, REDR, EXAN, BERS, DULL, CHAR, MUTA}}},
    {{.levels = {3.15_lv}, .waves = {21}}, {30, {DULL, DHEA, ARCH}, {SPID, CAVE}}},
    {{.levels = {3.15_lv}, .waves = {22}}, {40, {DHEA, WERE, OBSI}, {DULL, ARCH}}},
    {{.levels = {3.15_lv}, .waves = {23}}, {40, {NETH, ARCH, OBSI, REDR, EXAN, BERS, DULL, CHAR, MUTA, SPID, CAVE}}},
    {{.levels = {1.14_lv}, .from_wave = 26, .to_wave = 36}, {by_wave, {}, {REGU}}},
    {{.levels = {0.11_lv}, .to_wave = 6}, {unchanged, {}, {WERE, MAGE, REDZ, MOTH, LIFE}}},
    {{.levels = {0.11_lv}, .from_wave = 7}, {unchanged, {WERE, MAGE, REDZ, MOTH, LIFE}}},
    {{.levels = {0.03_lv}, .waves = {1}}, {0}},
    {{.levels = {4.01_lv}, .waves = {1}}, {70, {HEAD}, {LEAT, MAGE, CHAR, MUTA, REDM, WARR, REFL}}},
    {{.levels = {4.01_lv}, .waves = {2}}, {80, {LEAT, WARR, ANUB}, {HEAD, SKEL}}},
    {{.levels = {4.01_lv}, .waves = {3}}, {100, {CHAR, MUTA, ANUB}, {LEAT, MAGE, HEAD, WARR, REFL}}},
    {{.levels = {4.01_lv}, .waves = {4}}, {12, {MAGE}, {CHAR, MUTA, REDM, ANUB}}},
    {{.levels = {4.01_lv}, .waves = {5}}, {90, {WARR, REFL, LEAT}, {MAGE}}},
    {{.levels = {4.01_lv}, .waves = {6}}, {220, {LEAT, CHAR, MUTA, HEAD, REDM, WARR, ANUB}, {MAGE, REFL}}},
    {{.levels = {4.02_lv}, .waves = {1}}, {unchanged, {HEAD, WARR}}},
    {{.levels = {14.09_lv}, .to_wave = 7}, {30}},
    {{.levels = {14.09_lv}, .waves = {9}}, {45, {}, {KING, GHOS, BERS, NECR, HEAD, DHEA}}},
    {{.levels = {14.09_lv}, .from_wave = 10, .to_wave = 15}, {40, {KING, GHOS, BERS, NECR, HEAD, DHEA}}},
    {{.levels = {14.09_lv}, .waves = {17}}, {75, {}, {KING, GHOS, BERS, NECR, HEAD, DHEA}}},
    {{.levels = {14.09_lv}, .from_wave = 18, .to_wave = 21}, {55, {KING, GHOS, BERS, NECR, HEAD, DHEA}}},
};

const LastMatch<double> factors{
    {{.levels = {7.14_lv}, .from_wave = 10, .to_wave = 30}, 2},
    {{.levels = {6.15_lv}, .from_wave = 23, .to_wave = 32}, 1.5},
    {{.levels = {15.42_lv}, .to_wave = 30}, 2},
    {{.levels = {15.41_lv}, .from_wave = 9}, 2},
};

// Nobody comes while a boss gets up again.
enum Revival { Unhurt, GetsUp, Revived };
double attendants(Revival boss, double before, double after) {
  return boss == Unhurt ? before : boss == GetsUp ? 0 : after;
}
Revival revival(const Instance& boss) {
  return static_cast<Revival>(static_cast<const Boss&>(boss).revive);
}

double new_budget(const EnemyCtrl& waves, double rule, double budget) {
  if (rule == by_wave) return 4 * waves.wave - 44;
  if (rule == by_frankenstein) {
    static const NamedKind frankenstein("Frankenstein");
    const Instance* boss = frankenstein.first();
    return boss ? attendants(revival(*boss), 25, 45) : budget;
  }
  return rule == unchanged ? budget : rule;
}

// Whom the mallet brings along changes with its second life.
double follow_mallet(EnemyCtrl& waves, double budget) {
  static const LevelSet fight{.levels = {3.18_lv}, .waves = {EnemyCtrl::BossFights}};
  static const NamedKind miracle_mallet("MiracleMallet");
  const Instance* mallet = fight.hold(situation()) ? miracle_mallet.first() : nullptr;
  if (!mallet) return budget;
  const bool unhurt = revival(*mallet) == Unhurt;
  const MonsterFlags beasts = {GARG, LIFE, GHAS, DULL, WERE};
  waves.set_roster({IRON}, true);
  waves.set_roster({REGU}, unhurt);
  waves.set_roster(beasts, !unhurt);
  return attendants(revival(*mallet), 30, 45);
}

}  // namespace

void change_roster(EnemyCtrl& waves) {
  const Situation now = situation();
  changes.each(now, [&](const Change& change) {
    waves.set_roster(change.on, true);
    waves.set_roster(change.off, false);
  });
  joinings.each(now, [&](const std::vector<Joining>& groups) {
    for (const Joining& group : groups) waves.set_roster(group.who, waves.wave >= group.wave);
  });
}

double change_budget(EnemyCtrl& waves, double budget) {
  const Situation now = situation();
  programs.each(now, [&](const Program& program) {
    budget = new_budget(waves, program.budget, budget);
    waves.set_roster(program.on, true);
    waves.set_roster(program.off, false);
  });
  budget = follow_mallet(waves, budget) * factors.find(now, 1);

  static const LevelSet pearl_at_hardest{.levels = {2.06_lv}, .from_difficulty = difficulty::hardest};
  if (pearl_at_hardest.hold(now)) {
    waves.set_roster({WERE}, waves.wave >= 12);
    waves.set_roster({CAVE}, waves.wave >= 23);
  }
  // Slimes come in larger sizes.
  if (waves.sends(SLIM) && waves.wave > 6) waves.set_roster({SLIM2}, true);
  if (waves.sends(SLIM) && waves.wave > 15) waves.set_roster({SLIM3}, true);
  return budget;
}
