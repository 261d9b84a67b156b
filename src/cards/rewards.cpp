#include "assets.h"
#include "card_face.h"
#include "clear_item.h"
#include "core/progress.h"
#include "level/level_table.h"

// The reward of each level.

namespace {

using enum CardFrame;

struct Machine {
  LevelCode level;
  Sprite machine;
  CardFrame frame = Ordinary;
};
const Machine machines[] = {
    {1.01_lv, sprSmallDispenser}, {1.02_lv, sprMoonlightSensor}, {1.03_lv, sprGlowstone}, {1.04_lv, sprImpiston},
    {1.06_lv, sprTNT}, {1.07_lv, sprSoulForge}, {1.08_lv, sprSilvenser}, {1.09_lv, sprMagichest},
    {1.12_lv, sprGlowPowder}, {1.13_lv, sprPermanentIce}, {1.14_lv, sprAward113},
    {2.01_lv, sprLilyPad}, {2.02_lv, sprDrivenser}, {2.03_lv, sprGravityBlock}, {2.04_lv, sprVortexHopper},
    {2.06_lv, sprPistenser}, {2.07_lv, sprTotenser}, {2.08_lv, sprDreamCrystal}, {2.09_lv, sprDreamSilk},
    {2.12_lv, sprRandomDispenser}, {2.13_lv, sprGoldMagnetBlock}, {2.14_lv, sprFireTNT},
    {3.01_lv, sprWoodenDropper}, {3.02_lv, sprSpikeBlock}, {3.03_lv, sprStoneDropper}, {3.04_lv, sprThunderDrum},
    {3.05_lv, sprDiamondSpikes, Prize}, {3.06_lv, sprGoldenApple}, {3.07_lv, sprTeslaCoil},
    {3.08_lv, sprStoneFence}, {3.09_lv, sprGiantBowl}, {3.12_lv, sprFireDispenser}, {3.13_lv, sprEnvyDetonator},
    {3.14_lv, sprBomblossom},
    {4.01_lv, sprNoteBlock}, {4.02_lv, sprGravitationBomb}, {4.03_lv, sprDoublenser}, {4.04_lv, sprDevourer},
    {4.05_lv, sprCommandBlock, Command}, {4.07_lv, sprLightningOrb}, {4.08_lv, sprHellFire}, {4.09_lv, sprDesirePot},
    {4.11_lv, sprInfectenser, Prize}, {4.12_lv, sprNuke}, {4.13_lv, sprBlueIce}, {4.14_lv, sprRealSilvenser},
    {4.15_lv, sprSuperFireworkDispenser, Prize},
    {5.01_lv, sprGunpowderBarrel}, {5.02_lv, sprPulsenser}, {5.03_lv, sprBeacon}, {5.04_lv, sprTripenser},
    {5.05_lv, sprGatlingDispenser, Prize}, {5.06_lv, sprWoodenFan}, {5.07_lv, sprFireWorkDispenser},
    {5.08_lv, sprElasticCloud}, {5.09_lv, sprPagoda}, {5.12_lv, sprGoldMagnetBlock}, {5.13_lv, sprFireTNT},
    {5.14_lv, sprFireDispenser},
    {6.12_lv, sprDoubleObsidian}, {6.13_lv, sprEnvyDetonator}, {6.14_lv, sprBomblossom},
    {6.15_lv, sprGoldenFurnace, Prize},
};

const FirstMatch<Sprite> finds{
    {{.levels = {1.05_lv}}, sprAlmanac},
    {{.levels = {2.05_lv}}, sprEnderChest},
    {{.levels = {1.11_lv}}, sprDreamKey},
    {{.levels = {0_lv, 1.1_lv, 2.1_lv, 2.15_lv}}, sprPaperDrop},
    {{.levels = {3.1_lv, 4.1_lv, 5.1_lv}}, sprScrollDrop},
};

const std::vector<LevelSet> unfinished{
    {.levels = {{0.02_lv, 0.03_lv}, 0.15_lv, 0.18_lv, 2.16_lv, 2.21_lv, 3.16_lv, 3.18_lv, 5.19_lv}},
    {.chapters = {10, 11}},
};

bool was_won_before(LevelCode code) {
  if (code == 6.15_lv) return global::GoldenFurnaceGot;  // the count of extra levels may be ahead of it
  const bool extra = code.level() >= 12 && code.level() <= 15;
  return extra ? get_next_EXlevel(code.chapter()) > code.level() - 11 : level_cleared(code) && code != 0_lv;
}

}  // namespace

Reward reward_of_level() {
  const Situation now = situation();
  const Reward chest{.look = sprMoneyChest, .pays = now.level > 1_lv};
  for (const LevelSet& levels : unfinished)
    if (levels.hold(now)) return {.look = sprMoneyChest, .unfinished = true};
  if (now.minigame == minigame::paid || was_won_before(now.level)) return chest;
  if (const Sprite* find = finds.find(now)) return {.look = *find};
  for (const Machine& won : machines)
    if (won.level == now.level) return {sprCardItem, won.frame, won.machine};
  return chest;
}
