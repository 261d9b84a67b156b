/*
 * Looks up what is shown about a card: its name, its description, the machine that an upgrade
 * needs and advice against choosing it. Names and descriptions come from three fixed cards first,
 * then from a table of actions, and otherwise from lists indexed by the card number. Advice comes
 * from one table of conditions on the running level. The wording and the darkening read that table
 * separately, so a row may give one without the other. Nothing is kept between calls, and without
 * a level there is no advice.
 */
#include "card_texts.h"

#include <algorithm>
#include <vector>

#include "card_table.h"
#include "core/almanac_texts.h"
#include "core/card_numbers.h"
#include "core/texts.h"
#include "level/level_main.h"
#include "placement.h"

namespace {

using namespace card;

// The actions of levels in which the player steers a machine, and of one in which he is hunted.
struct ActionText {
  double card;
  const char *name, *tooltip;
};
const ActionText action_texts[] = {
    {Haste, "急迫", "提升烟花发射器攻击速度"},
    {Speed, "急迫+速度提升", "提升烟花发射器移动距离和攻击速度"},
    {Restoration, "急迫+速度提升+生命回复", "使烟花发射器持续回血并提升移动距离和攻击速度"},
    {Stun, "震撼弹", "使敌人眩晕一段时间，并清除所有骷髅头和狂战士"},
    {NuclearStrike, "红砖馆材料", "在场地释放一枚核弹"},
    {ClearSand, "清沙宝具", "清除场上的灵魂沙"},
    {IceShots, "寒冰", "让发射器强化至冰冻子弹"},
    {ThreeShots, "三头六臂", "向邻行发射冰箭"},
    {EndlessShots, "无限火力", "变成机枪火力"},
    {Healing, "生命恢复", "恢复一定血量"},
    {Invincibility, "无敌5秒", "无敌5秒"},
};
// The comparison of doubles is exact, so a card has to be given as the same constant that the
// table holds. Null sends the callers on to the numbered lists.
const ActionText* action_text(double card) {
  const auto* found = std::ranges::find(action_texts, card, &ActionText::card);
  return found == std::end(action_texts) ? nullptr : found;
}

// A number with a fraction has no texts of its own.
const std::string& text(const NumberedTexts& texts, double card) {
  // Static because a reference to it is returned. Card 1.1 differs from its floor, 1, and so gets
  // this string instead of the text of card 1.
  static const std::string none;
  return card == std::floor(card) ? texts[static_cast<int>(card)] : none;
}

// When a card is a poor choice.
struct Advice {
  std::vector<double> cards;
  bool (*holds)(const LevelMain& level);
  // A pointer, so that the string is read when advice is asked for and not when the table is
  // built.
  const std::string* text;  // none: it is only darkened
  bool darkens = true;
  // With glow powder in the level such a row no longer darkens, but its text is still given.
  bool glow_powder_helps = false;
};
bool is_day(const LevelMain& level) { return level.time == daytime::day; }
bool is_trial(const LevelMain& level) { return level.minigame == minigame::called_waves; }

const std::string not_allowed = "这关不允许";
// A card may stand in several rows, because text and darkening can have different conditions. In a
// trial Furnace gets its words from the row that doesn't darken and its darkening from the next
// one, which has no text. RealSmallDispenser gets the same words there, but is darkened only if it
// is also day and there is no glow powder.
const Advice advice_table[] = {
    // the first text counts
    {{MineTNT, GravityBlock, SpikeBlock, StoneDropper, ThunderDrum, Necrotombstone, Ballista, GoldenDropper,
      Eviltombstone, DiamondSpikes},
     [](const LevelMain& level) { return level.stage == stage::mountain; },
     &global::strNotRecommendedForLevel},
    {{LilyPad, VortexHopper},
     [](const LevelMain& level) { return !stage::has_water(level.stage); },
     &global::strNotRecommendedForLevel},
    {{Devourer}, [](const LevelMain& level) { return level.stage != stage::tomb; }, &global::strNotRecommendedForLevel},
    {{GlowPowder}, [](const LevelMain& level) { return !is_day(level); }, &global::strNotRecommendedForLevel},
    {{SmallDispenser, SoulForge, GoldenApple, Necrotombstone, PermanentIce, Nuke, Infectenser},
     is_day,
     &global::strNocturnalWarning,
     true,
     true},
    {{MoonlightSensor}, is_day, &global::strNocturnalWarning, false},
    {{Furnace, MoonlightSensor, DesirePot, GunpowderBarrel, GoldenFurnace, RealSmallDispenser, Steamer, BrainInVat,
      PurpleFlag},
     is_trial,
     &not_allowed,
     false},
    {{Furnace, DesirePot, GunpowderBarrel, Nuke, GoldenFurnace, Steamer, BrainInVat, PurpleFlag}, is_trial, nullptr},
    {{MoonlightSensor, RealSmallDispenser},
     [](const LevelMain& level) { return is_day(level) && is_trial(level); },
     nullptr,
     true,
     true},
};

// Where the player sends monsters, the same numbers mean monster types, so a match with a
// machine's card would be chance. That is ruled out before the list is searched.
bool fits(const Advice& advice, double card, const LevelMain& level) {
  return !monster_cards() && std::ranges::find(advice.cards, card) != advice.cards.end() && advice.holds(level);
}

}  // namespace

std::string card_get_name(double card) {
  if (card == PearlReturn) return global::strPearlReturn;
  if (card == LengthenBoard) return global::strLengthenBoard;
  if (card == BuyPearl) return global::strBuyPearl;
  if (const ActionText* action = action_text(card)) return action->name;
  const LevelMain* level = level_main();
  // The monsters' list is used only in a running level of that puzzle; with no level the number is
  // read as a machine.
  return text(level && level->puzzle == puzzle::monsters_side ? global::MonsterName : global::MachineName, card);
}

std::string card_get_tooltips(double card) {
  if (card == PearlReturn) return global::strPearlReturnTooltip;
  if (card == LengthenBoard) return global::strLengthenBoardTooltip;
  if (card == BuyPearl) return global::strBuyPearlTooltip;
  if (const ActionText* action = action_text(card)) return action->tooltip;
  const LevelMain* level = level_main();
  // On the monsters' side this is a single space, not an empty string, so a caller can't test it
  // with empty().
  return level && level->puzzle == puzzle::monsters_side ? " " : text(global::MachineTooltip, card);
}

std::string card_get_extra(double card) {
  const int base = upgrade_base(card);
  if (!base) return "";
  std::string line = global::strRequiresWeapon;
  constexpr std::string_view blank = "{WEAPON}";
  // Only the first blank is filled, and a line without one is returned as it stands.
  if (const size_t place = line.find(blank); place != line.npos)
    line.replace(place, blank.size(), text(global::MachineName, base));
  return line;
}

std::string card_get_tips(double card) {
  const LevelMain* level = level_main();
  // The order of the rows decides: by day in a trial, Nuke gets the nocturnal warning, since the
  // later row that also fits it has no text.
  for (const Advice& advice : advice_table)
    if (level && advice.text && fits(advice, card, *level)) return *advice.text;
  return "";
}

bool card_get_dark(double card) {
  const LevelMain* level = level_main();
  // Darkening is confined to the time of choosing, whereas card_get_tips answers at other times in
  // a level too.
  if (!level || !level->choosing) return false;
  return std::ranges::any_of(advice_table, [&](const Advice& advice) {
    return advice.darkens && !(advice.glow_powder_helps && level->has_glow_powder) && fits(advice, card, *level);
  });
}
