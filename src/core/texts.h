#pragma once
#include <array>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

// All texts that the game shows, read from the files in SimplifiedChinese/ while the first screen is up. Until then,
// and where a file lacks one, they are empty. Words in braces, such as {WEAPON_NAME}, are filled in by whoever shows
// the text. The lists below name each text once: the loader finds its tag in the files by that name.

// Other.txt: written on one line, whatever the file does
#define OTHER_TEXTS(T) \
  T(strMusic) T(strSound) T(strInstantActivation) T(strAllowLighting) T(strFullscreen) T(strDynamicEffects) \
  T(strDifficulty) T(strEasy) T(strNormal) T(strBack) T(strBackToTheMap) T(strBackToTheMainmenu) T(strResume) \
  T(strRestart) T(strOK) T(strRename) T(strDelete) T(strMenu) T(strOptions) T(strMoreOptions) T(strConfirm) \
  T(strCancel) T(strYes) T(strNo) T(strRetry) T(strContinue) T(strWhatsYourName) T(strAddNewPlayer) \
  T(strEnterYourName) T(strEnterNewPlayerName) T(strEnterNewName) T(strColon) T(strSlash) T(strKourindou) \
  T(strMyourenji) T(strLevelNameTutorial) T(strLevelDays) T(strLevelRounds) T(strUnableToUse) T(strReloading) \
  T(strNotEnoughEnergy) T(strRequiresWeapon) T(strNotRecommendedForLevel) T(strNocturnalWarning) \
  T(strCurrentScore) T(strTargetScore) T(strNewCardObtained) T(strCardUpdated) T(strChooseYourWeapons) \
  T(strViewField) T(strClickToBack) T(strLetsRock) T(strNotes) T(strHelp) T(strQuit) T(strNotesAddress) \
  T(strWikiAddress) T(strNoAddress) T(strCantOpenAddress) T(strNightmareNotOver)

// Other.txt: every line ends with a line break
#define OTHER_LINES(T) \
  T(strTutorialQuery) T(strBackToTheMapQuery) T(strBackToTheMapWithoutSaveQuery) T(strCardSlotPurchaseQuery) \
  T(strRestartQuery) T(strSaveDeleteQuery) T(strQuitQuery) T(strNotEnoughMoney) T(strTrueHelp)

// Advice.txt
#define ADVICE_TEXTS(T) \
  T(AdviceDrive) T(AdviceWeaponRefresh) T(AdviceCantAffordWeapon) T(AdvicePutLilyPad) T(AdviceCantPutOnWater) \
  T(AdviceCantPutOnLand) T(AdviceOnlyOnBase) T(AdviceUnlockMiniGame) T(AdvicePutOnSleepableWeapon) \
  T(AdviceMoreEnemies) T(AdviceCantPutOnSpawner) T(AdviceOnlyOnSpawner) T(strLowEnemy) T(strFlyingEnemy) \
  T(strBackAttacker) T(strChessAdviceUnknown) T(strChessAdviceAquatic) T(strChessAdviceBehindTaunt) \
  T(strChessAdviceChooseAFamiliar) T(strChessAdviceChooseAFriendly) T(strChessAdviceChooseAFriendlyFamilar) \
  T(strChessAdviceChooseAnEmptyPlace) T(strChessAdviceChooseAnEnemy) T(strChessAdviceChooseAnEnemyFamiliar) \
  T(strChessAdviceChooseYourPlace) T(strChessAdviceChoossAHero) T(strChessAdviceFrozen) \
  T(strChessAdviceHeroPowerOnce) T(strChessAdviceImmovable) T(strChessAdviceImmune) \
  T(strChessAdviceInvaildTarget) T(strChessAdviceJobsDone) T(strChessAdviceMirrorShielded) \
  T(strChessAdviceNeedOneTurnPreparation) T(strChessAdviceNeedReloading) T(strChessAdviceNoAttack) \
  T(strChessAdviceNoTarget) T(strChessAdviceNotEnoughEnergy) T(strChessAdviceOutOfRange) \
  T(strChessAdvicePetrified) T(strChessAdviceStealth) T(strChessAdviceTerrestrial) \
  T(strChessAdviceUnableAttack)

// Advice.txt: warnings of several lines
#define ADVICE_LINES(T) \
  T(strWeaponChooserStrikerWarning) T(strWeaponChooserRedstoneWarning) T(strWeaponChooserSmallDispenserWarning) \
  T(strWeaponChooserTabooWarning) T(strWeaponChooserWaterWarning) T(strWeaponChooserNightWarning)

// Store.txt
#define STORE_TEXTS(T) \
  T(strStoreCardSlot) T(strStoreStarShardSlot) T(strObsidianFirstAid) T(strStoreMinigames) T(strPurchaseConfirm)

// Chess.txt: the tag as it stands there, then the text
#define CHESS_TEXTS(T) \
  T(AGERZ, strAgerz) T(ANNA, strAnna) T(ARTICE, strArtice) T(ORVASEL, strOrvasel) T(MEGOTTEN, strMegotten) \
  T(ORANT, strOrant) T(PLANCESS, strPlancess) T(STEVE, strSteve) T(VILLAGER, strVillager) T(WARPHAS, strWarphas) \
  T(GO_FIRST, strGoFirst) T(GET_EXTRA_ENERGY, strGetExtraEnergy) T(END_TURN, strEndTurn) \
  T(OPPONENT_TURN, strOpponentTurn) T(PLAYED_CARDS_COUNT, strPlayedCardsCount) T(MECH, strMech) T(BEAST, strBeast) \
  T(INSECT, strInsect) T(UNDEAD, strUndead) T(SPELL, strSpell)

// Chess.txt: keywords; each has an explanation as well
#define CHESS_KEYWORDS(T) \
  T(POUNCE, strChessPounce) T(TAUNT, strChessTaunt) T(STEALTH, strChessStealth) T(NOCTURNAL, strChessNocturnal) \
  T(INFILTRATION, strChessInfiltration) T(SPECIAL_ATTACK, strChessSpecialAttack) T(AQUATIC, strChessAquatic) \
  T(TERRESTRIAL, strChessTerrestrial) T(AMPHIBIOUS, strChessAmphibious) T(STARTUP, strChessStartup) \
  T(DEATHWORDS, strChessDeathwords) T(FREEZE, strChessFreeze) T(SEAL, strChessSeal) T(PETRIFY, strChessPetrify) \
  T(MIRROR_SHIELD, strChessMirrorShield)

namespace global {
#define DECLARE(name) inline std::string name;
OTHER_TEXTS(DECLARE)
OTHER_LINES(DECLARE)
ADVICE_TEXTS(DECLARE)
ADVICE_LINES(DECLARE)
STORE_TEXTS(DECLARE)
#undef DECLARE
#define DECLARE(tag, name) inline std::string name;
CHESS_TEXTS(DECLARE)
#undef DECLARE
#define DECLARE(tag, name) inline std::string name, name##Explaination;
CHESS_KEYWORDS(DECLARE)
#undef DECLARE

// Lists; index 0 is unused where they count from 1.
inline std::array<std::string, 13> strLevelName;             // by chapter, from 0
inline std::array<std::string, 6> strNightmareError;         // from 0
inline std::array<std::string, 8> strNightmareChallenge;     // from 0
inline std::array<std::string, 10> strRollCall;              // from 0
inline std::array<std::array<std::string, 5>, 10> strStory;  // interlude from 0, page from 1
inline std::array<std::string, 19> AdviceTutorial;
inline std::array<std::string, 7> AdviceStarShard;
inline std::array<std::string, 3> AdviceMoney;
inline std::array<std::string, 9> strVillagerChat, strTokikoChat;  // from 0
inline std::array<std::string, 17> strVillagerInstruction, strTokikoInstruction;
inline std::array<std::string, 128> strMusicTitle, strMusicDescription;
inline std::vector<std::string> ChessTooltips, ChessHeroPowerNames, ChessHeroPowerTooltips;

// Portrait talks by place, time and order, as digits; see story/
using TextMap = std::unordered_map<std::string, std::string>;
inline TextMap DialogsLevel, DialogsMap, DialogsNote, DialogsStore, DialogsCrusher, DialogsPlot;
inline std::unordered_map<int, std::string> DeathMessages;
}  // namespace global

// Empties all texts, then reads one table after the other, once.
void texts_init();
enum class TextTable { Talks, Almanac, Store, Advice, Interface, Music, CardBattle };
inline constexpr int text_tables = 7;
void load_texts(TextTable table);

// The text with a word in braces replaced.
std::string filled(std::string text, std::string_view word, std::string_view by);

void death_message_add(int code, const std::string& text);
const std::string* death_message_get(int code);  // nullptr: this cause has none
