/*
 * Tests how pictures and the game folder are baked: SVG sheets are cut into frames, the frames are
 * packed and indexed, and a cache stands between the drawings and the folder that the game reads.
 * Each test works in a temporary folder of its own, writes its inputs there as text, runs the real
 * steps and then looks at what they return or leave on disk. The last two tests need no pictures:
 * they count how often a thing is made and how many files of the game folder change.
 */
#include <gtest/gtest.h>
#include <zstd.h>

#include <fstream>
#include <map>
#include <sstream>

#include "atlas.h"
#include "cache.h"
#include "game_folder.h"
#include "sprites.h"
#include "text.h"

namespace fs = std::filesystem;

namespace {

class Bake : public testing::Test {
 protected:
  Bake() {
    // mkdtemp replaces the X's within the string itself and creates the folder, so it needs a
    // buffer that may be written to; `folder` takes its copy before `path` is gone.
    std::string path = (fs::temp_directory_path() / "vantro-bake-XXXXXX").string();
    folder = mkdtemp(path.data());
  }
  ~Bake() override { fs::remove_all(folder); }
  fs::path write(const std::string& name, const std::string& text) const {
    write_if_changed(folder / name, text);
    return folder / name;
  }
  fs::path folder;
};

std::string sheet(const std::string& groups) {
  return "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 100 100'>" + groups + "</svg>";
}
// Two frames of 20 x 10 with the origin at 5, 5, in the order of the columns of sprites.tsv. So
// only sprBox.0 and sprBox.1 can be drawn.
const SpriteRows rows = {{"sprBox", {2, 20, 10, 5, 5}}};

TEST_F(Bake, AFrameIsCutOutAtItsOriginAndTrimmed) {
  const fs::path file =
      write("box.svg", sheet("<g id='sprBox.1' transform='translate(60, 200)'>"  // below the sheet's view
                             "<rect x='1' y='0' width='4' height='2' fill='#ff8000'/></g>"));
  const std::vector<Frame> frames = draw_sprites(file, rows);
  ASSERT_EQ(frames.size(), 1u);
  EXPECT_EQ(frames[0].number, 1);
  // The rectangle reaches from 1 to 5 and from 0 to 2 about the origin. With the origin at 5, 5
  // and two pixels to a unit, that is 12 to 20 and 10 to 14; the clear pixel makes it 10 x 6,
  // beginning at 11, 9. The translate drops out.
  const Picture& picture = frames[0].picture;  // twice as sharp, and a clear pixel all round
  EXPECT_EQ(std::tuple(picture.width, picture.height, frames[0].left, frames[0].top), std::tuple(10, 6, 11, 9));
  EXPECT_EQ(picture.row(0)[0], 0u);
  // Alpha is the highest byte and red the lowest, so #ff8000 becomes 0xff0080ff.
  EXPECT_EQ(picture.row(1)[1], 0xff0080ffu);
}

TEST_F(Bake, AWrongPictureIsToldByFileFrameAndReason) {
  // In the last case the rectangle runs from -5 to 18. With the origin at 5 that is 0 to 23 on a
  // canvas 20 wide, hence the 3 pixels.
  const struct {
    std::string svg, error;
  } cases[] = {
      {"not a picture", "box.svg: is no SVG"},
      {sheet("<g id='sprBox.0' transform='scale(2)'/>"), "sprBox.0 must be placed by a translate alone"},
      {sheet("<g id='sprBix.0'/>"), "sprBix.0 is no sprite of sprites.tsv"},
      {sheet("<g id='sprBox.2'/>"), "sprBox.2 is one too many: the sprite has 2 frames"},
      {sheet("<g id='sprBox.a'/>"), "sprBox.a is no sprite and frame"},
      {sheet("<g id='sprBox.0'/><g id='sprBox.0'/>"), "sprBox.0 is drawn twice"},
      {sheet("<g id='box'/>"), "has no frame"},
      {sheet("<g id='sprBox.0'><rect x='-5' width='23' height='2'/></g>"), "leaves its canvas of 20 x 10 by 3 pixels"},
  };
  for (const auto& [svg, error] : cases) {
    try {
      draw_sprites(write("box.svg", svg), rows);
      ADD_FAILURE() << svg << " was taken";
    } catch (const std::runtime_error& wrong) {
      EXPECT_NE(std::string(wrong.what()).find(error), std::string::npos) << wrong.what();
    }
  }
}

TEST_F(Bake, EveryFrameLiesWhereTheIndexTells) {
  write("assets/sprites.tsv", "name\tframes\twidth\theight\tox\toy\nsprBox\t4\t20\t10\t5\t5\nsprRest\t1\t9\t9\t0\t0\n");
  // The height tells the frames apart after packing. Frames 0 and 3 get the same height, so that
  // their pictures are equal; sprRest is never drawn.
  const auto box = [](int frame, int height) {
    return "<g id='sprBox." + std::to_string(frame) + "'><rect width='4' height='" + std::to_string(height) + "'/></g>";
  };
  write("assets/sprites/a.svg", sheet(box(0, 1) + box(1, 3) + box(3, 1)));
  write("assets/sprites/b.svg", sheet(box(2, 2)));
  Cache cache(folder / "cache", 2);
  GameFolder game(folder / "game");
  Atlas atlas(folder / "assets");
  atlas.put(cache.make(atlas.drawings()), cache, game);
  game.finish();

  std::istringstream index(read_text(folder / "game/pictures.txt"));
  std::string file;
  std::map<std::string, int> heights;  // of what is black
  std::map<std::string, std::string> starts;
  for (std::string line; std::getline(index, line);) {
    std::istringstream words(line);
    std::string sprite, frame;
    words >> sprite;
    // A "file" line holds for the pictures listed after it, until the next such line.
    if (sprite == "file") {
      words >> file;
      continue;
    }
    // A frame without a drawing is still listed, with "missing" before its name; the rest of its
    // line must be complete and lead to real bytes like the others.
    const bool missing = sprite == "missing";
    if (missing) words >> sprite;
    double scale;
    int width, height, left, top;
    size_t start, bytes;
    ASSERT_TRUE(words >> frame >> scale >> width >> height >> left >> top >> start >> bytes) << line;
    std::vector<uint32_t> pixels(size_t(width * height));
    const std::string packed = read_text(folder / "game/pictures" / (file + ".zst")).substr(start, bytes);
    ASSERT_EQ(ZSTD_decompress(pixels.data(), pixels.size() * 4, packed.data(), packed.size()), pixels.size() * 4)
        << line;
    // Shapes without a fill are black. A box of height 3 covers 8 x 6 pixels at double sharpness,
    // and 48 / 8 / 2 gives 3 again.
    const auto black = std::count(pixels.begin(), pixels.end(), 0xff000000);
    heights[sprite + frame] = missing ? -1 : int(black) / 8 / 2;
    starts[sprite + frame] = file + std::to_string(start);
  }
  EXPECT_EQ(heights, (std::map<std::string, int>{
                         {"sprBox0", 1}, {"sprBox1", 3}, {"sprBox2", 2}, {"sprBox3", 1}, {"sprRest0", -1}}));
  EXPECT_EQ(starts["sprBox0"], starts["sprBox3"]) << "equal pictures share their bytes";
}

TEST_F(Bake, OnlyWhatChangedIsMadeAgainAndAFailureIsNotKept) {
  int made = 0;
  Cache cache(folder, 2);
  const auto bake = [&](const std::string& inputs) {
    // The name stays "thing" throughout, so only the inputs can tell the cache that something must
    // be made again.
    return cache.make({{"thing", inputs, [&](const fs::path& out) {
                          ++made;
                          if (inputs == "bad") throw std::runtime_error("no");
                          write_if_changed(out / "file", inputs);
                        }}});
  };
  bake("a");
  EXPECT_EQ(read_text(bake("a")[0] / "file"), "a");
  EXPECT_EQ(made, 1);
  EXPECT_EQ(read_text(bake("b")[0] / "file"), "b");
  EXPECT_THROW(bake("bad"), std::runtime_error);
  EXPECT_THROW(bake("bad"), std::runtime_error);
  // One for "a", one for "b" and two for "bad": a failure must leave nothing behind that the next
  // call would take for a result.
  EXPECT_EQ(made, 4);
}

TEST_F(Bake, TheGameFolderKeepsThePlayersFiles) {
  write("game/user_1.vnt", "progress");
  const auto bake = [&](const std::vector<std::string>& names) {
    // Each bake gets a new GameFolder, so what an earlier one put there has to be known without
    // the old object.
    GameFolder game(folder / "game");
    for (const std::string& name : names) game.put(name, write("source", "new"), "state");
    return game.finish();
  };
  // finish counts changes: two new files, then one removed because it was not put again, then
  // none. The progress file was never put by a bake and must survive all three.
  EXPECT_EQ(bake({"sounds/old", "sounds/kept"}), 2);
  EXPECT_EQ(bake({"sounds/kept"}), 1);
  EXPECT_EQ(bake({"sounds/kept"}), 0);
  EXPECT_FALSE(fs::exists(folder / "game/sounds/old"));
  EXPECT_EQ(read_text(folder / "game/sounds/kept"), "new");
  EXPECT_EQ(read_text(folder / "game/user_1.vnt"), "progress");
}

}  // namespace
