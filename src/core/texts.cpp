/*
 * Fills the global texts from files of tagged lines. load_texts picks a loader, and the loaders
 * here find the place of each line by its tag, through a table built on the spot or, for talks,
 * through a piece of the tag itself. They append to what is there, so texts_init has to empty
 * everything before a file is loaded again, or its texts would stand there twice. Apart from the
 * talks, which take any tag, lines under an unknown tag are dropped.
 */
#include "texts.h"

#include <algorithm>
#include <map>

#include "almanac_texts.h"
#include "tagged_lines.h"

namespace {

// --- Talks: a run of characters of the tag is the key.

struct TalkFile {
  const char* file;
  global::TextMap* talks;
  // Counted with the "[" as 0: from 12 with length 7 takes characters 12 to 18.
  size_t from, length;
};
const TalkFile talk_files[] = {
    {"Dialog_Level.txt", &global::DialogsLevel, 14, 6},     {"Dialog_Map.txt", &global::DialogsMap, 12, 7},
    {"Dialog_Note.txt", &global::DialogsNote, 13, 4},       {"Dialog_Store.txt", &global::DialogsStore, 14, 4},
    {"Dialog_Crusher.txt", &global::DialogsCrusher, 16, 7}, {"Dialog_Plot.txt", &global::DialogsPlot, 13, 4},
};

void load_talks() {
  for (const TalkFile& talk : talk_files)
    each_tagged_line(talk.file, [&](std::string_view tag, std::string_view line) {
      if (line.empty()) return;
      std::string text(line);
      // A line can't begin with a bare "[" in the file, as it would be taken for a tag. So "%[a]"
      // is written there and becomes "[a]" here; only the "%" goes, anywhere in the line.
      for (size_t at = 0; (at = text.find("%[", at)) != text.npos;) text.erase(at, 1);  // a line that begins with "["
      // Without the min, substr would throw on a tag shorter than `from`. Such a tag gives an
      // empty key.
      const std::string key(tag.substr(std::min(talk.from, tag.size()), talk.length));
      (*talk.talks)[key] += text + '\n';
    });
}

// --- Interface, advice, store and music: the letters of the tag are the key, its digits the index of a list.

struct Target {
  // The single text, or element 0 of the list even when `first` is 1, so that the index from the
  // tag needs no shift.
  std::string* texts;
  int first = 0, last = 0;  // indexes of a list; 0, 0: a single text
  bool lines = false;       // each ends with a line break
};
using Targets = std::map<std::string, Target, std::less<>>;

template <size_t N>
Target list(std::array<std::string, N>& texts, int first, bool lines = false) {
  // The last index comes from the size: an array of 5 with first 1 takes 1 to 4. It needs two
  // elements or more, since a last of 0 means a single text.
  return {texts.data(), first, static_cast<int>(N) - 1, lines};
}

// "strBackToTheMap" stands under the letters BACKTOTHEMAP.
std::string letters_of(std::string_view name) {
  return capital_letters(name.starts_with("str") ? name.substr(3) : name);
}

void add_line(const Targets& targets, std::string_view tag, std::string_view line) {
  const auto found = targets.find(capital_letters(tag));
  if (found == targets.end()) return;
  const Target& target = found->second;
  // A list's tag without a digit gives -1, which is below `first`, and its lines are dropped. For
  // a single text digits in the tag don't matter.
  const int index = target.last ? digits_of(tag) : 0;
  if (index < target.first || index > target.last) return;
  // Without `lines`, several lines under one tag are joined with nothing between them.
  target.texts[index] += line;
  if (target.lines) target.texts[index] += '\n';
}

void load_by_letters(const std::string& file, const Targets& targets) {
  each_tagged_line(file, [&](std::string_view tag, std::string_view line) {
    if (!line.empty()) add_line(targets, tag, line);
  });
}

// Rows for the lists of texts.h: a text on one line, and one whose every line ends with a break
#define ADD(name) targets[letters_of(#name)] = {&global::name};
// Both macros expect a map called `targets` where they are used. The key is made from the
// variable's own name, so renaming a global also changes the tag it is read from.
#define ADD_LINES(name) targets[letters_of(#name)] = {.texts = &global::name, .lines = true};

void load_store() {
  Targets targets = {{"VILLAGERINSTRUCTION", list(global::strVillagerInstruction, 1, true)},
                     {"VILLAGERCHAT", list(global::strVillagerChat, 0, true)},
                     {"TOKIKOINSTRUCTION", list(global::strTokikoInstruction, 1, true)},
                     {"TOKIKOCHAT", list(global::strTokikoChat, 0, true)}};
  STORE_TEXTS(ADD)
  load_by_letters("Store.txt", targets);
}

void load_advice() {
  Targets targets = {{"ADVICETUTORIAL", list(global::AdviceTutorial, 1)},
                     {"ADVICEMONEY", list(global::AdviceMoney, 1)},
                     {"ADVICESTARSHARD", list(global::AdviceStarShard, 1)}};
  ADVICE_TEXTS(ADD)
  ADVICE_LINES(ADD_LINES)
  load_by_letters("Advice.txt", targets);
}

void load_music_names() {
  load_by_letters("Music_Room.txt", {{"TITLE", list(global::strMusicTitle, 1, true)},
                                     {"DESCRIPTION", list(global::strMusicDescription, 1, true)}});
}

struct NumberedKey {
  int number;
  const char* key;
};
// clang-format off
const NumberedKey death_keys[] = {
    {1, "ZOMBIE"}, {2, "SKELETON"}, {3, "GHOST"}, {4, "GARGOYLE"}, {5, "MUMMY"}, {6, "WEREWOLF"}, {7, "SPIDER"},
    {8, "CAVESPIDER"}, {9, "GHAST"}, {10, "MOTHERTERROR"}, {11, "PARASITETERROR"}, {12, "REVERSER"}, {13, "BERSERKER"},
    {14, "DULLAHAN"}, {15, "HELLCHARIOT"}, {16, "ANUBISAND"}, {17, "SPELLZOMBIE"}, {18, "WICKEDHERMITZOMBIE"},
    {19, "SHIKAISENZOMBIE"}, {20, "EMPERORZOMBIE"}, {59, "MUTANTZOMBIE"}, {60, "IMP"}, {65, "SKELETONWARRIOR"},
    {66, "ZOMHEAD"}, {67, "HOSTZOMBIE"}, {68, "REDHOST"}, {69, "NETHERWARRIOR"}, {70, "NETHERARCHER"},
    {71, "ANUBIHEAD"}, {72, "FLYINGHEAD"}, {73, "NETHERLEADER"}, {74, "FLYINGPOT"}, {75, "REDZOMBIE"}, {76, "REDHEAD"},
    {77, "KINGSKELETON"}, {78, "SKELETONSERVANT"}, {79, "SHIPZOMBIE"}, {80, "SLIME"}, {81, "DISPENSERZOMBIE"},
    {82, "OBSIDIANZOMBIE"}, {83, "SMALLDISPENSERHEAD"}, {84, "GOLDENAPPLEZOMBIE"}, {85, "LIGHTNINGORBZOMBIE"},
    {86, "NUKEZOMBIE"}, {87, "NECROTOMBSTONESKELETON"}, {88, "DESIREPOTZOMBIE"}, {89, "WITHERMAGE"}, {90, "HOSTANT"},
    {100, "NIGHTMARE"}, {101, "DANCING"}, {102, "CRUSHER"}, {200, "CHESSVILLAGER"}, {300, "REVERSERKING"},
    {301, "HELLTROOPCARRIER"}, {302, "WITHERGHOST"}, {303, "NETHERSERVANT"}, {304, "GHOSTLEADER"}, {305, "GHOSTARCHER"},
    {306, "CREEPER"}, {307, "WITHERBERSERKER"}, {308, "MINEZOMBIE"}, {309, "SATORIGHOST"}, {310, "KOISHISKELETON"},
    {311, "SATORISKELETON"},
};
// clang-format on

// "[STORY_03_2]": interlude 3, page 2.
std::string* story_page(std::string_view tag) {
  // The places are fixed: 7 and 8 for the interlude, 10 for the page. In "[STORY_3_2]" place 10 is
  // the "]", digits_of gives -1, and the page is refused. Page 0 is refused as well.
  const int interlude = digits_of(tag.substr(std::min<size_t>(7, tag.size()), 2));
  const int page = digits_of(tag.substr(std::min<size_t>(10, tag.size()), 1));
  const bool there = interlude >= 0 && interlude <= 9 && page >= 1 && page <= 4;
  return there ? &global::strStory[interlude][page] : nullptr;
}

void load_interface() {
  Targets targets = {{"LEVELNAME", list(global::strLevelName, 0)},
                     {"NIGHTMAREERROR", list(global::strNightmareError, 0)},
                     {"NIGHTMARECHALLENGE", list(global::strNightmareChallenge, 0)},
                     {"ROLLCALL", list(global::strRollCall, 0)}};
  OTHER_TEXTS(ADD)
  OTHER_LINES(ADD_LINES)
  std::map<std::string, int> causes;
  // Only whole keys match: "[DeathMessage_Cave_Spider]" gives DEATHMESSAGECAVESPIDER and so 8, not
  // the 7 of SPIDER.
  for (const NumberedKey& death : death_keys) causes[std::string("DEATHMESSAGE") + death.key] = death.number;

  each_tagged_line("Other.txt", [&](std::string_view tag, std::string_view line) {
    const std::string letters = capital_letters(tag);
    if (const auto cause = causes.find(letters); cause != causes.end()) {
      death_message_add(cause->second, std::string(line) + '\n');
    } else if (letters == "STORY") {
      if (std::string* page = story_page(tag)) *page += std::string(line) + '\n';
    } else {
      // Blank lines come through here, unlike in load_by_letters: one adds a line break to a text
      // with `lines` and nothing to the others.
      add_line(targets, tag, line);
    }
  });
}

// --- Card battle: the whole tag is the key.

// clang-format off
const NumberedKey tooltip_keys[] = {
    {2, "FURNACE"}, {3, "OBSIDIAN"}, {4, "MINE_TNT"}, {5, "SMALL_DISPENSER"}, {6, "MOONLIGHT_SENSOR"}, {7, "GLOWSTONE"},
    {9, "TNT"}, {10, "SOUL_FORGE"}, {11, "SILVENSER"}, {12, "MAGICHEST"}, {13, "LILYPAD"}, {14, "DRIVENSER"},
    {15, "GRAVITY_BLOCK"}, {16, "VORTEX_HOPPER"}, {17, "PISTENSER"}, {18, "TOTENSER"}, {19, "DREAM_CRYSTAL"},
    {20, "DREAM_SILK"}, {21, "WOODEN_DROPPER"}, {22, "SPIKE_BLOCK"}, {23, "STONE_DROPPER"}, {24, "THUNDER_DRUM"},
    {25, "GOLDEN_APPLE"}, {26, "TESLA_COIL"}, {27, "STONE_FENCE"}, {28, "GIANT_BOWL"}, {29, "NOTE_BLOCK"},
    {30, "GRAVITATION_BOMB"}, {31, "DOUBLENSER"}, {32, "DEVOURER"},
};
// clang-format on
const NumberedKey power_keys[] = {{1, "IRON_PICKAXE"}, {2, "KNOWLEDGE"}, {3, "DREAD"}};

// Makes room up to `number`, which can't be negative: 4 in an empty list makes five texts, the
// others empty. The reference holds only until the list grows again, so it is used at once.
std::string& grown(std::vector<std::string>& texts, int number) {
  if (static_cast<int>(texts.size()) <= number) texts.resize(static_cast<size_t>(number) + 1);
  return texts[number];
}

// Also right for a text of nothing but line breaks, or an empty one: npos + 1 is 0, and everything
// is erased.
void drop_last_line_breaks(std::string& text) { text.erase(text.find_last_not_of('\n') + 1); }

void load_card_battle() {
  std::map<std::string, std::string*, std::less<>> texts, lines;
#define ADD_TAG(tag, name) texts["[" #tag "]"] = &global::name;
// A keyword has two tags: for FOO, "[FOO]" is joined without breaks, and "[FOO_EXPLAINATION]"
// keeps its lines. The tag is compared letter by letter, so this spelling has to match the file's.
#define ADD_KEYWORD(tag, name) ADD_TAG(tag, name) lines["[" #tag "_EXPLAINATION]"] = &global::name##Explaination;
  CHESS_TEXTS(ADD_TAG)
  CHESS_KEYWORDS(ADD_KEYWORD)
  struct Entry {
    std::vector<std::string>* list;
    int number;
  };
  std::map<std::string, Entry, std::less<>> entries;
  for (const NumberedKey& card : tooltip_keys)
    entries['[' + std::string(card.key) + "_TOOLTIP]"] = {&global::ChessTooltips, card.number};
  for (const NumberedKey& power : power_keys) {
    entries['[' + std::string(power.key) + "_NAME]"] = {&global::ChessHeroPowerNames, power.number};
    entries['[' + std::string(power.key) + "_TOOLTIP]"] = {&global::ChessHeroPowerTooltips, power.number};
  }

  each_tagged_line("Chess.txt", [&](std::string_view tag, std::string_view line) {
    if (const auto text = texts.find(tag); text != texts.end()) *text->second += line;
    if (const auto text = lines.find(tag); text != lines.end()) *text->second += std::string(line) + '\n';
    if (const auto entry = entries.find(tag); entry != entries.end())
      grown(*entry->second.list, entry->second.number) += std::string(line) + '\n';
  });
  // Each line was added with its break, and blank lines before the next tag left more of them;
  // breaks inside the text stay.
  for (auto& [tag, text] : lines) drop_last_line_breaks(*text);
  // grown leaves empty names where no tag was read. As power_keys begins at 1, element 0 is such a
  // gap and gets the stand-by text, too. Without any name read the list is empty and stays so.
  for (std::string& name : global::ChessHeroPowerNames) {
    drop_last_line_breaks(name);
    if (name.empty()) name = "那是个错误";
  }
}

}  // namespace

// The macros run through the lists of texts.h, so a text added there is emptied without a change
// here. Arrays, vectors and maps are named one by one below, and a new one has to be added by
// hand.
void texts_init() {
#define CLEAR(name) global::name.clear();
  OTHER_TEXTS(CLEAR)
  OTHER_LINES(CLEAR)
  ADVICE_TEXTS(CLEAR)
  ADVICE_LINES(CLEAR)
  STORE_TEXTS(CLEAR)
#define CLEAR_TAG(tag, name) global::name.clear();
  CHESS_TEXTS(CLEAR_TAG)
#define CLEAR_KEYWORD(tag, name) global::name.clear(), global::name##Explaination.clear();
  CHESS_KEYWORDS(CLEAR_KEYWORD)
  using namespace global;
  strLevelName = {}, strNightmareError = {}, strNightmareChallenge = {}, strRollCall = {}, strStory = {},
  AdviceTutorial = {}, AdviceStarShard = {}, AdviceMoney = {};
  strVillagerChat = strTokikoChat = {}, strVillagerInstruction = strTokikoInstruction = {};
  strMusicTitle = strMusicDescription = {};
  ChessTooltips = ChessHeroPowerNames = ChessHeroPowerTooltips = {};
  for (const TalkFile& talk : talk_files) talk.talks->clear();
  // Replaces the whole map and leaves only code 0. death_keys has no 0, so loading doesn't append
  // to this text.
  DeathMessages = {{0, "满身疮痍。"}};
  almanac_texts_init();
}

void load_texts(TextTable table) {
  // The table's number is the index, unchecked, so the loaders must stand in the order of
  // TextTable. One too few would leave a null pointer at the end.
  static void (*const loaders[text_tables])() = {load_talks,     load_almanac_texts, load_store,      load_advice,
                                                 load_interface, load_music_names,   load_card_battle};
  loaders[static_cast<size_t>(table)]();
}

std::string filled(std::string text, std::string_view word, std::string_view by) {
  // Goes on behind what was put in, so `by` may contain `word`: "%" by "%%" turns "a%b" into
  // "a%%b" and stops. `word` can't be empty, as it would be found at every place and the loop
  // would never end.
  for (size_t at = 0; (at = text.find(word, at)) != text.npos; at += by.size()) text.replace(at, word.size(), by);
  return text;
}

void death_message_add(int code, const std::string& text) { global::DeathMessages[code] += text; }
const std::string* death_message_get(int code) {
  // Uses find because [] would add an empty message for an unknown code. The pointer stays good
  // while messages are added, but not past texts_init, which replaces them.
  const auto found = global::DeathMessages.find(code);
  return found == global::DeathMessages.end() ? nullptr : &found->second;
}
