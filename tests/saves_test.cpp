/*
 * Checks how progress is stored in the user's file and the shared users file, how it is loaded
 * back into the global variables, and which level comes next. Values are written by key, then
 * either compared as raw bytes or loaded with save_load_users and save_load_user. The fixture
 * loads both once at the start, so each test begins with the defaults of an empty folder.
 */
#include "core/saves.h"

#include "core/progress.h"
#include "runtime/failure.h"
#include "runtime/files.h"
#include "temporary_folder.h"

namespace {

class Saves : public InTemporaryFolder {
 protected:
  void SetUp() override {
    InTemporaryFolder::SetUp();
    save_load_users();
    save_load_user();
  }
  void TearDown() override {
    // Writing must have ended before the folder goes.
    finish_writing();
    InTemporaryFolder::TearDown();
  }
};

// Where a value lies in the file, told by the bytes around it. Stored files depend on it.
TEST_F(Saves, EveryKeyHasItsPlace) {
  const std::string path = global::UserPath;
  save_write_name(path, "迟到");
  // The mark, then two bytes per character with the low one first (U+8FDF, U+5230), then a zero.
  EXPECT_EQ(read_file(path)->substr(0, 6), (std::string{1, '\xdf', '\x8f', '\x30', '\x52', 0}));

  struct Case {
    int key;
    int64_t value;
    // Counted from 1, hence the - 1 below.
    size_t position;
    std::string bytes;  // the mark that something is there, and the value
  };
  const Case cases[] = {{1, 12, 22, {1, 12}},
                        {6, 0x010203, 32, {1, 3, 2, 1}},
                        {7, 1, 36, {1, 1}},
                        {57, 1, 136, {1, 1}},
                        {501, 4, 502, {1, 4}},
                        {1151, 1, 1278, {1, 1}},
                        {2049, 1, 2050, {1, 1}},
                        {4400, 2, 4704, {1, 2}},
                        {6, 99'999'999, 32, "\1\xff\xff\xff"},  // what doesn't fit stays as large as it can be
                        {26, 260, 74, {1, '\xff'}}};
  for (const Case& c : cases) {
    save_write_user(path, c.key, c.value);
    EXPECT_EQ(read_file(path)->substr(c.position - 1, c.bytes.size()), c.bytes) << "key " << c.key;
  }
  save_write_users(7, 3);
  // Key 7 has its mark and value at bytes 15 and 16; the unwritten keys before it are filled with
  // zeros.
  EXPECT_EQ(*read_file("users.vnt"), std::string(14, 0) + '\1' + '\3');
  // Keys without a place are refused, in writing as in reading.
  EXPECT_THROW(save_write_user(path, 58, 1), Failure);
  EXPECT_THROW(save_read_users(10, 0), Failure);
}

TEST_F(Saves, ProgressComesBack) {
  EXPECT_EQ(global::Cards, 4);
  EXPECT_EQ(global::UnlockedMusic[23], 1);
  EXPECT_EQ(global::UnlockedMusic[24], 0);

  const std::string path = global::UserPath;
  // Twelve characters, of which ten are kept.
  save_write_name(path, "一二三四五六七八九十多余");
  // Music lies at 1024 plus its number, so 1029 and 1064 are numbers 5 and 40. 0x3b holds 3 and 11
  // in its two halves and comes back as 3.11.
  for (const auto& [key, value] :
       {std::pair{1, 23}, {6, 1234567}, {11, 1}, {44, 14}, {56, 0x3b}, {1029, 0}, {1064, 1}, {648, 3}, {4516, 2}})
    save_write_user(path, key, value);
  save_load_user();
  EXPECT_EQ(global::Name, "一二三四五六七八九十");
  EXPECT_EQ(global::ClearedLevels, 23);
  EXPECT_EQ(global::Money, 1234567);
  EXPECT_EQ(global::OwnedUpgrades[2], 1);
  EXPECT_EQ(global::WaitingTalk, 3.11_lv);
  EXPECT_EQ(global::LastMap, 1);           // the way on never leads to a page of small games
  EXPECT_EQ(global::UnlockedMusic[5], 1);  // everybody knows it, whatever the file says
  EXPECT_EQ(global::UnlockedMusic[40], 1);
  EXPECT_EQ(global::EternityHouseLevel[4], 3);
  EXPECT_EQ(global::MinigameLevel2[316], 2);
}

TEST_F(Saves, DamagedFilesGiveDefaults) {
  // The file ends in the middle of the name's first character.
  ASSERT_TRUE(write_file(global::UserPath, std::string("\1\x1f", 2)));
  save_load_user();
  EXPECT_EQ(global::Name, "");
  EXPECT_EQ(global::CardSlots, 6);
  save_write_users(7, 200);
  save_load_users();
  EXPECT_EQ(global::Difficulty, 3);  // there is none above
}

TEST_F(Saves, WhoPlays) {
  for (const int player : {2, 5, 255}) save_write_name(user_path(player), "客");
  save_write_users(0, 3);  // who is gone
  save_load_users();
  EXPECT_EQ(global::RunningPlayer, 2);
  EXPECT_EQ(global::TotalPlayers, 3);
  // Normally the number after the highest, as in 5 to 6 below; 255 leaves no room above.
  EXPECT_EQ(free_player_number(), 1);  // after 255 the lowest that is free
  delete_file(user_path(255));
  save_load_users();
  EXPECT_EQ(free_player_number(), 6);
}

TEST(Progress, NextLevels) {
  struct Case {
    int cleared, chapter, next;
  };
  // Chapter 2 begins at 12 cleared and chapter 3 at 23. A finished chapter gives 12, one past its
  // eleven levels.
  for (const Case& c : {Case{0, 0, 0},
                        {0, 1, 0},
                        {1, 0, 21},
                        {1, 1, 1},
                        {11, 1, 11},
                        {12, 1, 12},
                        {12, 2, 1},
                        {23, 2, 12},
                        {23, 3, 1},
                        {21, 14, 1},
                        {22, 14, 0}}) {
    global::ClearedLevels = c.cleared;
    EXPECT_EQ(get_next_level(c.chapter), c.next) << c.cleared << " cleared, chapter " << c.chapter;
  }
  EXPECT_THROW(get_next_level(-1), Failure);
  EXPECT_EQ(LevelCode(15.31).level(), 31);
  EXPECT_EQ((15.311_lv).level(), 311);
  // 4.10 and 4.1 are the same number, so this is level 10; level 1 has to be written as .01.
  EXPECT_EQ((4.10_lv).level(), 10);
  EXPECT_EQ(LevelCode(-1).chapter(), -1);
}

}  // namespace
