#include "runtime/canvas.h"

#include <gtest/gtest.h>
#include <unistd.h>
#include <zstd.h>

#include <filesystem>
#include <fstream>

#include "assets.h"
#include "runtime/pictures.h"
#include "runtime/view.h"
#include "runtime/window.h"

// What is drawn is read back, from a window that nobody sees.
namespace {

namespace fs = std::filesystem;
using Pixel = std::array<int, 4>;

// Three pages of sprites that are 64 x 64 with their origin in the middle: a red square of 48 x 48, one clear pixel
// around it, and green neighbours that must never show.
void write_pictures(const fs::path& folder) {
  constexpr int page = 256, at = 20, side = 98;
  std::vector<uint8_t> pixels;
  for (int y = 0; y < page; ++y) {
    for (int x = 0; x < page; ++x) {
      const bool frame = x >= at && x < at + side && y >= at && y < at + side;
      const bool square = x > at && x < at + side - 1 && y > at && y < at + side - 1;
      for (int value : {square ? 255 : 0, frame ? 0 : 255, 0, square || !frame ? 255 : 0})
        pixels.push_back(uint8_t(value));
    }
  }
  std::string packed(ZSTD_compressBound(pixels.size()), ' ');
  packed.resize(ZSTD_compress(packed.data(), packed.size(), pixels.data(), pixels.size(), 1));
  std::ofstream index(folder / "pictures.txt");
  for (int number = 0; number < 3; ++number) {
    std::ofstream(folder / ("page-" + std::to_string(number) + ".zst")) << packed;
    index << "page " << number << " 256 256 2\n";
  }
  int number = 0;
  for (const SpriteInfo& sprite : all_sprites()) {
    index << sprite.name << " 0 " << number++ % 3 << " 20 20 98 98 15 15\n";
  }
}

class Canvas : public testing::Test {
 protected:
  static void SetUpTestSuite() {
    folder = fs::temp_directory_path() / ("vantro-canvas-test-" + std::to_string(getpid()));
    fs::create_directories(folder);
    fs::create_directory_symlink(fs::absolute(__FILE__).parent_path().parent_path() / "assets/fonts", folder / "fonts");
    write_pictures(folder);
    window::start(true);
    canvas::start(folder);
  }
  static void TearDownTestSuite() {
    canvas::stop();
    window::stop();
    fs::remove_all(folder);
  }
  void SetUp() override {
    canvas::enable(true);
    canvas::begin_frame();
    canvas::use_screen();
  }
  static Pixel at(const canvas::Picture& picture, int x, int y) {
    const unsigned char* p = &picture.rgba[size_t(y * picture.width + x) * 4];
    return {p[0], p[1], p[2], p[3]};
  }
  static void expect_near(const Pixel& seen, const Pixel& expected, const std::string& what, int tolerance = 2) {
    for (int i = 0; i < 4; ++i) {
      EXPECT_NEAR(seen[i], expected[i], tolerance) << what << ", channel " << i;
    }
  }
  static inline fs::path folder;
};

const Pixel red{255, 0, 0, 255}, black{0, 0, 0, 255}, white{255, 255, 255, 255};

TEST_F(Canvas, SpritesKeepTheirPlaceWithoutTheirMargins) {
  draw_sprite(sprObsidian, 0, 100, 100);
  draw_sprite(sprObsidian, 0, 200, 100, {.xscale = -1, .angle = 90});
  draw_sprite(sprObsidian, -3, 400, 200, {.xscale = 4, .yscale = 4});
  draw_sprite_part(sprObsidian, 0, {0, 0, 20, 20}, 300, 20);
  canvas::use_view({0, 0, 800, 600, 180});
  draw_sprite(sprObsidian, 0, 100, 100);
  const canvas::Picture seen = canvas::picture();
  struct Case { int x, y; Pixel expected; };
  for (const auto& [x, y, expected] : {
           Case{76, 100, red}, {75, 100, black}, {123, 123, red}, {124, 123, black},  // sharp at its very edges
           {176, 77, red}, {174, 100, black}, {223, 100, red}, {225, 100, black},     // turned and mirrored
           {306, 105, red}, {491, 291, red}, {500, 200, black},                       // enlarged, its frame wrapped
           {307, 30, black}, {308, 28, red}, {319, 39, red}, {321, 39, black},        // a part of it
           {700, 500, red}, {675, 500, black}, {676, 476, red}}) {                    // in a view turned upside down
    EXPECT_EQ(at(seen, x, y), expected) << x << ", " << y;
  }
}

TEST_F(Canvas, Blendings) {
  struct Case {
    Blend blend;
    Colour below;
    double below_alpha;
    Colour colour;
    double alpha;
    Pixel expected;  // colours have their opacity multiplied in
  };
  const Case cases[] = {
      {Blend::Normal, colour::black, 0, {200, 100, 0}, 0.5, {100, 50, 0, 128}},
      {Blend::Normal, colour::white, 1, colour::black, 0.25, {191, 191, 191, 255}},
      {Blend::AddOpacity, colour::red, 0.25, colour::red, 0.5, {191, 0, 0, 191}},
      {Blend::Add, {100, 100, 100}, 1, {100, 0, 255}, 0.5, {150, 100, 228, 255}},
      {Blend::Subtract, {200, 100, 0}, 1, colour::black, 0.75, {50, 25, 0, 64}},
      {Blend::OneOne, colour::black, 0.6, colour::black, 0.6, {0, 0, 0, 255}},
      {Blend::Cut, colour::black, 0.8, colour::white, 0.5, {0, 0, 0, 102}},
      {Blend::Invert, {200, 100, 0}, 1, colour::white, 1, {55, 155, 255, 255}},
  };
  for (const Case& c : cases) {
    const Surface surface(16, 16);
    const DrawInto into(surface);
    clear(c.below, c.below_alpha);
    {
      const BlendScope blending(c.blend);
      draw_rectangle({0, 0, 16, 16}, {c.colour, c.alpha});
    }
    expect_near(at(canvas::picture(surface), 8, 8), c.expected, "blending " + std::to_string(int(c.blend)));
  }
}

TEST_F(Canvas, SurfacesShowWhatTheyHeldWhenDrawn) {
  draw_rectangle({0, 0, 800, 600}, {colour::white});
  const Surface outer(64, 64), inner(16, 16);
  {
    const DrawInto into(outer);
    draw_rectangle({0, 0, 32, 64}, {colour::red, 0.5});
    {
      const DrawInto deeper(inner);
      clear(colour::blue, 1);
    }
    draw_surface(inner, 48, 0);
  }
  draw_surface(outer, 0, 0);
  draw_rectangle({0, 64, 32, 128}, {colour::red, 0.5});
  {
    const DrawInto into(outer);
    clear(colour::lime, 1);
  }
  draw_surface(outer, 100, 0);
  const canvas::Picture seen = canvas::picture();
  expect_near(at(seen, 10, 10), {255, 128, 128, 255}, "half red through a surface");
  expect_near(at(seen, 10, 10), at(seen, 10, 80), "through a surface and directly");
  EXPECT_EQ(at(seen, 40, 10), white);
  EXPECT_EQ(at(seen, 50, 10), (Pixel{0, 0, 255, 255}));
  EXPECT_EQ(at(seen, 110, 10), (Pixel{0, 255, 0, 255}));
}

TEST_F(Canvas, SurfacesThatMissedADrawingAreLost) {
  const Surface kept(16, 16), missed(16, 16), cleared(16, 16);
  canvas::enable(false);
  for (const Surface* surface : {&missed, &cleared}) {
    const DrawInto into(*surface);
    draw_rectangle({0, 0, 16, 16});
    EXPECT_TRUE(surface->exists()) << "nobody looks yet";
  }
  canvas::enable(true);
  {
    const DrawInto into(cleared);
    clear(colour::black, 0);
  }
  EXPECT_TRUE(kept.exists());
  EXPECT_TRUE(cleared.exists());
  EXPECT_FALSE(missed.exists());
}

TEST_F(Canvas, ShadersColourTheShape) {
  auto draw = [](double x, Shader shader, std::initializer_list<double> values, double alpha = 1) {
    const ShaderScope scope(shader, values);
    draw_sprite(sprObsidian, 0, x, 100, {.alpha = alpha});
  };
  draw(100, Shader::PureColor, {0, 0, 255});
  draw(200, Shader::PureColor, {255, 255, 255}, 0.5);
  draw(300, Shader::Enemy, {0, 0, 0, 0});
  draw(400, Shader::Enemy, {0, 0, 0.5, 0});
  draw(500, Shader::Opaque, {});
  const canvas::Picture seen = canvas::picture();
  EXPECT_EQ(at(seen, 100, 100), (Pixel{0, 0, 255, 255}));
  expect_near(at(seen, 200, 100), {128, 128, 128, 255}, "half a flash");
  EXPECT_EQ(at(seen, 300, 100), red);
  EXPECT_GT(at(seen, 400, 100)[2], 100) << "frozen monsters are blue";
  EXPECT_EQ(at(seen, 500, 100), white);
  EXPECT_EQ(at(seen, 470, 70), black);
}

TEST_F(Canvas, ManySpritesGoInAFewCalls) {
  const Surface shadows(800, 600), lights(800, 600);
  for (int i = 0; i < 500; ++i) {
    const double x = i * 7 % 800, y = i * 13 % 600;
    {
      const DrawInto into(shadows);
      const BlendScope sum(Blend::OneOne);
      draw_sprite(sprShadow, 0, x, y);
    }
    {
      const DrawInto into(lights);
      draw_sprite(sprLight, 0, x, y);
    }
    const ShaderScope tint(Shader::Enemy, {i % 2 * 0.5, 0, 0, 0});
    const BlendScope light(i % 3 ? Blend::Normal : Blend::Add);
    draw_sprite(Sprite{int16_t(i % 30)}, 0, x, y);
    draw_circle(x, y, 4);
    draw_text(x, y, std::to_string(i), {.outline = 1});
  }
  draw_surface(shadows, 0, 0);
  draw_surface(lights, 0, 0);
  canvas::end_frame();
  EXPECT_LE(canvas::load().draw_calls, 15);
  EXPECT_LT(canvas::load().graphics_memory, 250e6);
}

TEST_F(Canvas, TextTakesTheRoomThatLayoutsCountOn) {
  struct Case { Font font; double em, line; };
  for (const auto& [font, em, line] : {Case{fntSans12, 16, 18}, {fntSans9, 12, 13}, {fntText12, 16, 18},
                                       {fntText16, 21, 24}, {fntText18, 24, 27}, {fntText28, 37, 42}}) {
    EXPECT_EQ(text_width("骷髅，骑士！", font), 6 * em);
    EXPECT_EQ(text_width("僵尸\n小鬼来了\n", font), 4 * em);
    EXPECT_EQ(text_height("僵尸\n小鬼", font), 2 * line);
  }
  // Every character of a line lies within its width, also when aligned.
  draw_text(400, 100, "田田田", {.align = Align::Right, .valign = Align::Bottom});
  const canvas::Picture seen = canvas::picture();
  int left = 800, right = 0, top = 600, bottom = 0;
  for (int y = 0; y < 600; ++y) {
    for (int x = 0; x < 800; ++x) {
      if (at(seen, x, y) == black) continue;
      left = std::min(left, x), right = std::max(right, x), top = std::min(top, y), bottom = std::max(bottom, y);
    }
  }
  EXPECT_TRUE(left >= 352 && left < 356 && right < 400 && right > 395) << left << " to " << right;
  EXPECT_TRUE(top >= 82 && bottom < 100 && bottom - top > 10) << top << " to " << bottom;
}

TEST_F(Canvas, DamagedPicturesAreTold) {
  const fs::path damaged = folder / "damaged";
  fs::create_directories(damaged);
  EXPECT_THROW(read_picture_index(damaged), std::runtime_error);
  for (const char* line :
       {"page 0 64", "page 0 -5 64 2", "sprObsidian 0 7 0 0 8 8 0 0", "sprObsidian 0 0 60 0 8 8 0 0"}) {
    std::ofstream(damaged / "pictures.txt") << "page 0 64 64 2\n" << line << "\n";
    try {
      read_picture_index(damaged);
      FAIL() << line;
    } catch (const std::runtime_error& error) {
      EXPECT_NE(std::string(error.what()).find("第 2 行"), std::string::npos) << error.what();
    }
  }
  std::ofstream(damaged / "page-0.zst") << "not a page";
  EXPECT_THROW(read_page(damaged, 0, {64, 64}), std::runtime_error);
}

TEST_F(Canvas, BoxesAnswerFromTheScript) {
  answers_are_scripted = true;
  scripted_answers() = {"yes", "no", "卡皮", "cancel", "-12", "abort", "ok"};
  EXPECT_TRUE(ask("?"));
  EXPECT_FALSE(ask("?"));
  EXPECT_EQ(ask_text("?"), "卡皮");
  EXPECT_EQ(ask_text("?"), std::nullopt);
  EXPECT_EQ(ask_number("?"), -12);
  EXPECT_EQ(show_error("!"), ErrorAnswer::Abort);
  show_message("!");
  EXPECT_THROW(show_message("!"), std::runtime_error);
  answers_are_scripted = false;
}

}  // namespace
