#include <gtest/gtest.h>

#include <fstream>
#include <random>

#include "cache.h"
#include "game_folder.h"
#include "pages.h"
#include "sprites.h"
#include "text.h"

namespace fs = std::filesystem;

namespace {

class Bake : public testing::Test {
 protected:
  Bake() {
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
const SpriteRows rows = {{"sprBox", {2, 20, 10, 5, 5}}};

TEST_F(Bake, AFrameIsCutOutAtItsOriginAndTrimmed) {
  const fs::path file =
      write("box.svg", sheet("<g id='sprBox.1' transform='translate(60, 200)'>"  // below the sheet's view
                             "<rect x='1' y='0' width='4' height='2' fill='#ff8000'/></g>"));
  const std::vector<Frame> frames = draw_sprites(file, rows);
  ASSERT_EQ(frames.size(), 1u);
  EXPECT_EQ(frames[0].number, 1);
  const Picture& picture = frames[0].picture;  // twice as sharp, and a clear pixel all round
  EXPECT_EQ(std::tuple(picture.width, picture.height, frames[0].left, frames[0].top), std::tuple(10, 6, 11, 9));
  EXPECT_EQ(picture.row(0)[0], 0u);
  EXPECT_EQ(picture.row(1)[1], 0xff0080ffu);
}

TEST_F(Bake, AWrongPictureIsToldByFileFrameAndReason) {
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

TEST(Pages, EveryPictureStandsWholeWithItsEdgesRepeatedAroundIt) {
  std::mt19937 random(7);
  std::vector<Frame> frames;
  for (int i = 0; i < 400; ++i) {
    Frame frame{"spr", i, i % 3 ? 2.0 : 1.0, 0, 0, Picture(1 + random() % 200, 1 + random() % 300)};
    for (uint32_t& pixel : frame.picture.pixels) pixel = random();
    frames.push_back(frame);
  }
  frames.push_back(frames[17]);
  frames.push_back({"spr", 500, 2, 0, 0, Picture(3000, 20)});

  const Pages packed = pack(frames);
  for (size_t i = 0; i < frames.size(); ++i) {
    const Place at = packed.places[i];
    const Picture& picture = frames[i].picture;
    const Picture& page = packed.pages[at.page].picture;
    ASSERT_EQ(packed.pages[at.page].scale, frames[i].scale);
    const int around = picture.width > 2048 ? 0 : 2;
    for (int y = -around; y < picture.height + around; ++y)
      for (int x = -around; x < picture.width + around; ++x)
        ASSERT_EQ(page.row(at.y + y)[at.x + x],
                  picture.row(std::clamp(y, 0, picture.height - 1))[std::clamp(x, 0, picture.width - 1)])
            << "picture " << i << " at " << x << ' ' << y;
  }
  EXPECT_EQ(packed.places[400].x, packed.places[17].x) << "equal pictures share a place";
}

TEST_F(Bake, OnlyWhatChangedIsMadeAgainAndAFailureIsNotKept) {
  int made = 0;
  Cache cache(folder, 2);
  const auto bake = [&](const std::string& inputs) {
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
  EXPECT_EQ(made, 4);
}

TEST_F(Bake, TheGameFolderKeepsThePlayersFiles) {
  write("game/user_1.vnt", "progress");
  const auto bake = [&](const std::vector<std::string>& names) {
    GameFolder game(folder / "game");
    for (const std::string& name : names) game.put(name, write("source", "new"), "state");
    return game.finish();
  };
  EXPECT_EQ(bake({"sounds/old", "sounds/kept"}), 2);
  EXPECT_EQ(bake({"sounds/kept"}), 1);
  EXPECT_EQ(bake({"sounds/kept"}), 0);
  EXPECT_FALSE(fs::exists(folder / "game/sounds/old"));
  EXPECT_EQ(read_text(folder / "game/sounds/kept"), "new");
  EXPECT_EQ(read_text(folder / "game/user_1.vnt"), "progress");
}

}  // namespace
