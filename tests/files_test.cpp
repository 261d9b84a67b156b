/*
 * Writes real files by relative paths in a folder of the test's own and reads them back. One test
 * takes the direct way, where content goes through an unfinished copy; the other takes the late
 * way, where read_file answers before finish_writing has put the content on the disk.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <optional>
#include <string>

#include "runtime/files.h"
#include "runtime/unfinished_file.h"
#include "temporary_folder.h"

namespace {

class Files : public InTemporaryFolder {
 protected:
  void TearDown() override {
    // What is still waiting goes to the disk before the base class tears down, so no late write is
    // carried into the next test.
    finish_writing();
    InTemporaryFolder::TearDown();
  }
};

TEST_F(Files, AreWrittenWholeOrNotAtAll) {
  ASSERT_TRUE(make_folder("saves"));
  const std::string path = "saves/user1.txt";
  EXPECT_EQ(read_file(path), std::nullopt);
  EXPECT_TRUE(write_file(path, "old"));
  // The length is given because the text holds a zero byte: without it the string would end after
  // "new".
  EXPECT_TRUE(write_file(path, std::string("new\0\r\n", 6)));
  EXPECT_EQ(read_file(path), std::string("new\0\r\n", 6));

  // The unfinished copy can't be made: the disk refuses it, even to an administrator.
  std::filesystem::create_directory(path + "." + std::to_string(getpid()) + ".new");
  // A folder now bears the copy's name, so writing fails before the old content is touched.
  EXPECT_FALSE(write_file(path, "newer"));
  EXPECT_EQ(read_file(path), std::string("new\0\r\n", 6));
  EXPECT_FALSE(write_file("missing/user1.txt", "x"));

  write_file("saves/user10.txt", "");
  write_file("saves/users.txt", "");
  // "user1" is a prefix: user10.txt fits, users.txt differs at the fifth sign.
  EXPECT_EQ(find_files("saves", "user1", ".txt"), (std::vector<std::string>{"user1.txt", "user10.txt"}));
  EXPECT_TRUE(delete_file(path));
  EXPECT_FALSE(delete_file(path));

  // The number before ".new" is the writer's process. Linux gives out none as high as 99999999, so
  // that writer is gone, while this one still runs.
  const std::string killed = path + ".3.99999999.new", writes_now = path + ".3." + std::to_string(getpid()) + ".new";
  write_file(killed, "ne");
  write_file(writes_now, "ne");
  delete_unfinished("saves");
  EXPECT_FALSE(file_exists(killed));
  EXPECT_TRUE(file_exists(writes_now));
}

// Dozens of changes in one frame: each is read again at once, and the last one is on the disk in the end.
TEST_F(Files, WrittenLateAreReadAtOnce) {
  const std::string path = "user1.vnt";
  for (int round = 0; round < 50; ++round) {
    for (const std::string& file : {path, std::string("users.vnt")}) {
      EXPECT_TRUE(write_file_late(file, std::to_string(round)));
      EXPECT_EQ(read_file(file), std::to_string(round));
    }
  }
  finish_writing();
  std::string content;
  // A plain stream goes past read_file and sees only what the disk holds.
  std::ifstream(path) >> content;
  EXPECT_EQ(content, "49");
  EXPECT_EQ(std::distance(std::filesystem::directory_iterator("."), {}), 2) << "nothing unfinished stays";

  EXPECT_FALSE(write_file_late("missing/user1.vnt", "x"));
  EXPECT_EQ(read_file("missing/user1.vnt"), "x") << "the next version is built on what was refused";
  EXPECT_TRUE(write_file_late("users.vnt", "x"));
  make_folder("missing");
  finish_writing();
  EXPECT_TRUE(delete_file("missing/user1.vnt")) << "what was refused is written once there is room";
}

}  // namespace
