/*
 * Loads small text files and checks where each tagged section ends up and what becomes of its line
 * breaks. The helper load resets the texts, writes one file into the language folder and reads one
 * table, so each block of the test starts anew. How rows are joined differs from one kind of text
 * to the next.
 */
#include "core/texts.h"

#include "core/almanac_texts.h"
#include "runtime/files.h"
#include "temporary_folder.h"

namespace {

class Texts : public InTemporaryFolder {
 protected:
  void SetUp() override {
    InTemporaryFolder::SetUp();
    std::filesystem::create_directory("SimplifiedChinese");
  }
  static void load(TextTable table, const std::string& file, const std::string& content) {
    texts_init();
    ASSERT_TRUE(write_file("SimplifiedChinese/" + file, content));
    load_texts(table);
  }
};

TEST_F(Texts, TagsAndLines) {
  // The byte order mark, the carriage returns and the empty row vanish, and %[ makes a bracket
  // that opens no tag. The second tag differs only in case, so its row is added to the same text.
  load(TextTable::Talks, "Dialog_Level.txt",
       "\xef\xbb\xbf[Dialog_Level_010203]\r\none\r\n\r\n%[two]\r\n[DIALOG_LEVEL_010203]\nthree\n");
  EXPECT_EQ(global::DialogsLevel["010203"], "one\n[two]\nthree\n");

  // A machine's name loses its line breaks, while a description keeps even the empty row. A card's
  // name is the first row alone.
  load(TextTable::Almanac, "Almanac.txt",
       "[DISPENSER]\nleft\nright\n[DISPENSER_TOOLTIP]\ntip\n[dispenser]\nnobody\n"
       "[SPAILOR_ZOMBIE_DESCRIPTION]\nsails\n\n[RUMOUR_CARD_07]\nfirst\nsecond\n[rumour_card_07_01]\nturned\n");
  EXPECT_EQ(global::MachineName[1], "leftright");
  EXPECT_EQ(global::MachineTooltip[1], "tip\n");
  EXPECT_EQ(global::MonsterDescription[253], "sails\n\n");
  EXPECT_EQ(global::RumourCardName["07"], "first\n");
  EXPECT_EQ(global::RumourCardName["07_01"], "turned\n");
  EXPECT_EQ(global::MachineName[999], "");

  // Chat number 9 has no place and is passed over.
  load(TextTable::Store, "Store.txt",
       "[Villager_Chat_3]\na\n\nb\n[Villager_Chat_9]\nno such place\n[Purchase_Confirm]\n买\n吗\n");
  EXPECT_EQ(global::strVillagerChat[3], "a\nb\n");
  EXPECT_EQ(global::strPurchaseConfirm, "买吗");

  load(TextTable::Interface, "Other.txt",
       "[Quit_Query]\na\n\n[OK]\n好\n\n[Level_Name_2]\n园\n[STORY_03_2]\npage\n[DEATH_MESSAGE_ZOMBIE]\nate\n");
  EXPECT_EQ(global::strQuitQuery, "a\n\n");
  EXPECT_EQ(global::strOK, "好");
  EXPECT_EQ(global::strLevelName[2], "园");
  EXPECT_EQ(global::strStory[3][2], "page\n");
  EXPECT_EQ(*death_message_get(1), "ate\n");
  EXPECT_EQ(*death_message_get(0), "满身疮痍。");
  EXPECT_EQ(death_message_get(2), nullptr);

  // The obsidian belongs at index 3, so the list is filled up with empty texts before it. The
  // explanation loses the breaks at its end but keeps the one inside.
  load(TextTable::CardBattle, "Chess.txt",
       "[OBSIDIAN_TOOLTIP]\nwall\n[DREAD_NAME]\nfear\n[POUNCE_EXPLAINATION]\na\nb\n\n\n");
  EXPECT_EQ(global::ChessTooltips, (std::vector<std::string>{"", "", "", "wall\n"}));
  EXPECT_EQ(global::ChessHeroPowerNames[1], "那是个错误");
  EXPECT_EQ(global::strChessPounceExplaination, "a\nb");
}

}  // namespace
