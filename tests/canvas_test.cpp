/*
 * Tests drawing from end to end: sprites, text, shapes and surfaces are drawn through the public
 * calls, then read back as pixels and compared. One hidden window and one canvas serve the whole
 * suite, with made-up pictures in place of the game's. Before each test the canvas forgets unused
 * pictures and begins a new frame. Whoever changes the window's size or a global value must put it
 * back, since the next test uses the same ones. Later tests look at the sheets that pictures
 * share, at reading damaged files and at the scripted message boxes.
 */
#include "runtime/canvas.h"

#include <gtest/gtest.h>
#include <unistd.h>
#include <zstd.h>

#include <filesystem>
#include <fstream>
#include <random>

#include "assets.h"
#include "runtime/drawing_time.h"
#include "runtime/pictures.h"
#include "runtime/sheets.h"
#include "runtime/view.h"
#include "runtime/window.h"

// What is drawn is read back, from a window that nobody sees.
namespace {

namespace fs = std::filesystem;
using Pixel = std::array<int, 4>;

// All sprites are 64 x 64 with their origin in the middle. `sprObsidian` is a red square of 48 x 48 with a clear pixel
// around it; the others are green to their very edges and must never show where they are its neighbours on a sheet.
void write_pictures(const fs::path& folder) {
  // The red square is 48 wide and begins 8 from the sprite's edge. At double sharpness that is 96
  // pixels from 16 on; with the clear rim it is 98 from 15 on, which are the numbers in the index
  // below.
  constexpr int side = 98;
  fs::create_directories(folder / "pictures");
  std::ofstream index(folder / "pictures.txt"), file(folder / "pictures/squares.zst");
  index << "file squares\n";
  std::string places[2];
  size_t start = 0;
  for (const bool red : {false, true}) {
    std::vector<uint32_t> pixels;
    for (int y = 0; y < side; ++y)
      for (int x = 0; x < side; ++x) {
        const bool rim = x == 0 || y == 0 || x == side - 1 || y == side - 1;
        // Bytes run from alpha down to red: 0xff00ff00 is green, 0xff0000ff is red. Green has no
        // clear rim, so any reading beyond a picture's edge would show it.
        pixels.push_back(!red ? 0xff00ff00 : rim ? 0 : 0xff0000ff);
      }
    // ZSTD_compressBound gives the largest size that packing can need; the string is cut to the
    // real size afterwards, because `start` is summed from it.
    std::string packed(ZSTD_compressBound(pixels.size() * 4), ' ');
    packed.resize(ZSTD_compress(packed.data(), packed.size(), pixels.data(), pixels.size() * 4, 1));
    file << packed;
    places[red] = std::to_string(start) + ' ' + std::to_string(packed.size());
    start += packed.size();
  }
  // Only two pictures are packed, and all sprites but one point to the same green bytes. The
  // comparison is by address, so it needs both functions to hand out the same objects.
  for (const SpriteInfo& sprite : all_sprites())
    index << sprite.name << " 0 2 98 98 15 15 " << places[&sprite == &sprite_info(sprObsidian)] << '\n';
}

class Canvas : public testing::Test {
 protected:
  static void SetUpTestSuite() {
    // The process number keeps test programs that run at the same time out of each other's folder.
    folder = fs::temp_directory_path() / ("vantro-canvas-test-" + std::to_string(getpid()));
    fs::create_directories(folder);
    // Only a link: remove_all takes away the link at the end, not the fonts behind it.
    fs::create_directory_symlink(ASSETS "/fonts", folder / "fonts");
    write_pictures(folder);
    // The pictures are on disk and the window is open before the canvas starts; the end goes the
    // other way round.
    window::start(true);
    canvas::start(folder);
  }
  static void TearDownTestSuite() {
    canvas::stop();
    window::stop();
    fs::remove_all(folder);
  }
  void SetUp() override {
    // A test that switches the canvas off must not leave it off for the next one.
    canvas::enable(true);
    canvas::forget_unused_pictures();  // as in a new room
    canvas::begin_frame();
    canvas::use_screen();
  }
  // Rows follow each other from the top, four bytes to a pixel. x and y must lie within the
  // picture.
  static Pixel at(const canvas::Picture& picture, int x, int y) {
    const unsigned char* p = &picture.rgba[size_t(y * picture.width + x) * 4];
    return {p[0], p[1], p[2], p[3]};
  }
  // Blending rounds, so each channel may be off by 2 unless the caller says otherwise.
  static void expect_near(const Pixel& seen, const Pixel& expected, const std::string& what, int tolerance = 2) {
    for (int i = 0; i < 4; ++i) {
      EXPECT_NEAR(seen[i], expected[i], tolerance) << what << ", channel " << i;
    }
  }
  static inline fs::path folder;
};

const Pixel red{255, 0, 0, 255}, black{0, 0, 0, 255}, white{255, 255, 255, 255};

// At 100, 100 the square of 48 reaches from 76 up to, but not including, 124, which the first four
// points check on both sides. Enlarged four times about 400, 200 it reaches from 304 to 496.
TEST_F(Canvas, SpritesKeepTheirPlaceWithoutTheirMargins) {
  draw_sprite(sprObsidian, 0, 100, 100);
  draw_sprite(sprObsidian, 0, 200, 100, {.xscale = -1, .angle = 90});
  draw_sprite(sprObsidian, -3, 400, 200, {.xscale = 4, .yscale = 4});
  // The part is the sprite's upper left corner of 20 x 20, placed at 300, 20. Its square begins 8
  // inside, so red runs from 308, 28 to the end of the part at 320, 40.
  draw_sprite_part(sprObsidian, 0, {0, 0, 20, 20}, 300, 20);
  // Turned by 180 degrees, the view shows 100, 100 at 700, 500. What was drawn before keeps its
  // place on the screen.
  canvas::use_view({0, 0, 800, 600, 180});
  draw_sprite(sprObsidian, 0, 100, 100);
  const canvas::Picture seen = canvas::picture();
  struct Case {
    int x, y;
    Pixel expected;
  };
  // clang-format off
  for (const auto& [x, y, expected] : {
           Case{76, 100, red}, {75, 100, black}, {123, 123, red}, {124, 123, black},  // sharp at its very edges
           {176, 77, red}, {174, 100, black}, {223, 100, red}, {225, 100, black},     // turned and mirrored
           {306, 105, red}, {491, 291, red}, {500, 200, black},                       // enlarged, its frame wrapped
           {307, 30, black}, {308, 28, red}, {319, 39, red}, {321, 39, black},        // a part of it
           {700, 500, red}, {675, 500, black}, {676, 476, red}}) {                    // in a view turned upside down
    // clang-format on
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
  // Worked out by hand. Normal: white under a quarter of black leaves 255 * 0.75 = 191. Add: 100 +
  // 255 * 0.5 = 228 for blue. Subtract: 200 * (1 - 0.75) = 50, and the opacity falls to 64 as
  // well. OneOne: 0.6 + 0.6 stops at 1. Cut: 0.8 * (1 - 0.5) = 0.4, which is 102. Invert: 255 -
  // 200 = 55.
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
    // A new surface for each case, so that no blending builds on the result of the one before.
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
      // When the inner scope ends, drawing goes back to `outer` and not to the screen; the next
      // draw_surface relies on that.
      const DrawInto deeper(inner);
      clear(colour::blue, 1);
    }
    draw_surface(inner, 48, 0);
  }
  draw_surface(outer, 0, 0);
  draw_rectangle({0, 64, 32, 128}, {colour::red, 0.5});
  {
    // `outer` is painted over after it was drawn once. Its first copy on the screen must keep the
    // old content, even if drawing is collected and done later.
    const DrawInto into(outer);
    clear(colour::lime, 1);
  }
  draw_surface(outer, 100, 0);
  const canvas::Picture seen = canvas::picture();
  // Half red over white gives 255, 128, 128. The same must come out by way of the surface, where
  // the colour is stored with its opacity multiplied in; applying the opacity twice would darken
  // it.
  expect_near(at(seen, 10, 10), {255, 128, 128, 255}, "half red through a surface");
  expect_near(at(seen, 10, 10), at(seen, 10, 80), "through a surface and directly");
  EXPECT_EQ(at(seen, 40, 10), white);
  EXPECT_EQ(at(seen, 50, 10), (Pixel{0, 0, 255, 255}));
  EXPECT_EQ(at(seen, 110, 10), (Pixel{0, 255, 0, 255}));
}

TEST_F(Canvas, SurfacesThatMissedADrawingAreLost) {
  const Surface kept(16, 16), missed(16, 16), cleared(16, 16);
  // While the canvas is off, drawing leaves no pixels, so the content of both surfaces is out of
  // date from here on.
  canvas::enable(false);
  for (const Surface* surface : {&missed, &cleared}) {
    const DrawInto into(*surface);
    draw_rectangle({0, 0, 16, 16});
    EXPECT_TRUE(surface->exists()) << "nobody looks yet";
  }
  canvas::enable(true);
  {
    // Clearing replaces the whole content, so nothing that was missed matters any more. `missed`
    // gets no such clearing, and `kept` was never drawn to while the canvas was off.
    const DrawInto into(cleared);
    clear(colour::black, 0);
  }
  EXPECT_TRUE(kept.exists());
  EXPECT_TRUE(cleared.exists());
  EXPECT_FALSE(missed.exists());
}

TEST_F(Canvas, SurfacesAreAsSharpAsTheWindow) {
  const Surface layer(16, 16);
  // 1000 x 750 is 1.25 times the usual 800 x 600, so 16 units become 20 pixels. The new size takes
  // effect with begin_frame.
  window::set_size(1000, 750);
  canvas::begin_frame();
  EXPECT_FALSE(layer.exists()) << "its owner makes a sharper one";
  EXPECT_EQ(canvas::picture(Surface(16, 16)).width, 20);
  window::set_size(800, 600);
  canvas::begin_frame();
}

TEST_F(Canvas, WhereDrawingIsSlowTheWindowEnlargesASmallPicture) {
  // Makes drawing look slow. The value is global, so the old one is kept and put back at the end.
  const double before = std::exchange(drawing_time::of_a_layer, 0.005);
  window::set_size(1200, 900);
  canvas::begin_frame();
  EXPECT_EQ(canvas::picture().width, 1200) << "no room changes before the player's eyes";

  // Stands for a change of room, the moment at which the screen may become smaller.
  canvas::forget_unused_pictures();
  canvas::begin_frame();
  canvas::use_screen();
  draw_rectangle({400, 400, 420, 420}, {.colour = colour::red});
  EXPECT_EQ(canvas::picture().width, 800);
  EXPECT_EQ(canvas::picture(Surface(16, 16)).width, 16);
  canvas::end_frame();
  const auto in_window = [](int x, int y) {
    std::array<unsigned char, 4> pixel;
    // Framebuffer 0 is the window itself, not the canvas's own picture. OpenGL counts rows from
    // the bottom, hence the turned y; the window's alpha is left out of the comparison.
    glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
    glReadPixels(x, window::height() - 1 - y, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, pixel.data());
    return Pixel{pixel[0], pixel[1], pixel[2], 255};
  };
  // The window is 1.5 times as large as the picture, so the square from 400 to 420 lies from 600
  // to 630. The points keep a few pixels away from the edge, where enlarging may blur.
  EXPECT_EQ(in_window(602, 602), red);
  EXPECT_EQ(in_window(627, 627), red);
  EXPECT_EQ(in_window(597, 615), black);
  EXPECT_EQ(in_window(632, 615), black);
  // The mouse goes the other way: 615 / 1.5 = 410.
  const Point under_mouse = canvas::window_to_screen(615, 615);
  EXPECT_EQ(std::pair(under_mouse.x, under_mouse.y), std::pair(410.0, 410.0));

  drawing_time::of_a_layer = before;
  window::set_size(800, 600);
}

TEST_F(Canvas, MemoryIsTheSameAfterEveryRoom) {
  draw_sprite(sprObsidian, 0, 100, 100);
  draw_text(100, 100, "1");
  // Whatever is made once and then stays has to exist before memory is measured, or the first room
  // would seem to lose some.
  canvas::picture();  // the screen stays, and a first sheet of either kind
  canvas::forget_unused_pictures();
  const size_t before = batch::texture_memory;
  const Surface layer(700, 300);
  // Twice, since the Surface object outlives its pixels: the second room must be able to fill it
  // again and end at the same memory.
  for (int room = 0; room < 2; ++room) {
    {
      const DrawInto into(layer);
      for (int i = 0; i < 300; ++i) draw_sprite(Sprite{int16_t(i)}, 0, 100, 100);
    }
    draw_surface(layer, 0, 0);
    EXPECT_EQ(at(canvas::picture(), 100, 100), (Pixel{0, 255, 0, 255}));
    // The layer alone takes four bytes for each of its 700 x 300 pixels, and the sheets for 300
    // sprites come on top.
    EXPECT_GT(batch::texture_memory, before + 700 * 300 * 4);
    canvas::forget_unused_pictures();
    EXPECT_FALSE(layer.exists());
    EXPECT_EQ(batch::texture_memory, before);
  }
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
  // This point is inside the sprite's 64 x 64 but outside its square: Opaque whitens the shape and
  // not the box around it.
  EXPECT_EQ(at(seen, 470, 70), black);
}

TEST_F(Canvas, ManySpritesGoInAFewCalls) {
  const Surface shadows(800, 600), lights(800, 600);
  // Each round draws five things, switches the target twice and changes tint and often blending.
  // Done one by one that would be over 2500 calls, so drawing must be gathered by target, and
  // neither tint nor these blendings may break a batch.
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
  struct Case {
    Font font;
    double em, line;
  };
  for (const auto& [font, em, line] : {Case{fntSans12, 16, 18},
                                       {fntSans9, 12, 13},
                                       {fntText12, 16, 18},
                                       {fntText16, 21, 24},
                                       {fntText18, 24, 27},
                                       {fntText28, 37, 42}}) {
    // Chinese characters and their punctuation are one em wide each. Of several lines the longest
    // counts, here four characters, and a line break at the end adds no width.
    EXPECT_EQ(text_width("骷髅，骑士！", font), 6 * em);
    EXPECT_EQ(text_width("僵尸\n小鬼来了\n", font), 4 * em);
    EXPECT_EQ(text_height("僵尸\n小鬼", font), 2 * line);
  }
  // Every character of a line lies within its width, also when aligned.
  draw_text(400, 100, "田田田", {.align = Align::Right, .valign = Align::Bottom});
  const canvas::Picture seen = canvas::picture();
  // The bounds start the wrong way round, so a picture without any text fails the checks below.
  int left = 800, right = 0, top = 600, bottom = 0;
  for (int y = 0; y < 600; ++y) {
    for (int x = 0; x < 800; ++x) {
      if (at(seen, x, y) == black) continue;
      left = std::min(left, x), right = std::max(right, x), top = std::min(top, y), bottom = std::max(bottom, y);
    }
  }
  // Three characters of 16 end at 400 and so begin at 352; a line of 18 that ends at 100 begins at
  // 82. The inner limits make sure that the text also fills that room.
  EXPECT_TRUE(left >= 352 && left < 356 && right < 400 && right > 395) << left << " to " << right;
  EXPECT_TRUE(top >= 82 && bottom < 100 && bottom - top > 10) << top << " to " << bottom;
}

TEST_F(Canvas, DamagedPicturesAreTold) {
  const fs::path damaged = folder / "damaged";
  fs::create_directories(damaged / "pictures");
  // Here the folder has no index at all.
  EXPECT_THROW(read_picture_index(damaged), std::runtime_error);
  // In turn: a file without a name, a line that breaks off, a negative width and a scale of 0. The
  // bad line is the second, and the message has to say so in Chinese.
  for (const char* line :
       {"file", "sprObsidian 0 2 64", "sprObsidian 0 2 -5 64 0 0 0 8", "sprObsidian 0 0 8 8 0 0 0 8"}) {
    std::ofstream(damaged / "pictures.txt") << "file squares\n" << line << "\n";
    try {
      read_picture_index(damaged);
      FAIL() << line;
    } catch (const std::runtime_error& error) {
      EXPECT_NE(std::string(error.what()).find("第 2 行"), std::string::npos) << error.what();
    }
  }
  std::string whole(ZSTD_compressBound(256), ' ');
  // 256 bytes are 64 pixels, and the reader is asked for pixels.
  whole.resize(ZSTD_compress(whole.data(), whole.size(), std::string(256, 'x').data(), 256, 1));
  const PictureIndex index{damaged, {damaged / "pictures/squares.zst"}, {}};
  std::vector<uint32_t> pixels(64);
  const auto read = [&](const std::string& bytes, size_t count) {
    std::ofstream(index.files[0]) << bytes;
    // The index promises the size of the whole packing whatever the file holds, so a file cut by
    // one byte ends too early.
    PictureReader(index, {.file = 0, .bytes = whole.size()}).read(pixels.data(), count);
  };
  EXPECT_NO_THROW(read(whole, 64));
  EXPECT_THROW(read(std::string(whole.size(), 'x'), 64), std::runtime_error) << "not packed";
  EXPECT_THROW(read(whole.substr(1), 64), std::runtime_error) << "cut short";
  // The buffer grows first, so that the failure comes from the packed data being 4 bytes short and
  // not from a lack of room.
  pixels.resize(65);
  EXPECT_THROW(read(whole, 65), std::runtime_error) << "smaller than told";
}

TEST_F(Canvas, NeighboursOnASheetNeverShow) {
  // Drawn outside the screen, only to get green pictures onto the sheets beside the red one.
  for (int i = 0; i < 200; ++i) draw_sprite(Sprite{int16_t(i)}, 0, -100, -100);  // all around it
  double x = 60;
  for (const double scale : {0.2, 0.45, 1.0, 1.7, 3.1}) {
    draw_sprite(sprObsidian, 0, x, 100, {.xscale = scale, .yscale = scale});
    draw_sprite(sprObsidian, 0, x, 400, {.xscale = scale, .yscale = scale, .angle = 33});
    x += 70 + scale * 50;
  }
  const canvas::Picture seen = canvas::picture();
  // Only red and black were drawn in sight, so any green at all has come from a neighbour.
  for (size_t i = 0; i < seen.rgba.size(); i += 4) ASSERT_EQ(seen.rgba[i + 1], 0) << "pixel " << i / 4;
}

// What a room leaves on a sheet stays there until something else takes its place.
TEST_F(Canvas, NoPictureShowsWhatLayThereBefore) {
  constexpr int side = 140;
  // Seven by seven squares of 140 take up 980 of a sheet's 1024 in both directions, so nearly all
  // of it is green when the pictures are forgotten.
  for (int i = 0; i < 49; ++i) sheets::put({side, side, std::vector<uint32_t>(side * side, 0xff00ff00)});
  canvas::forget_unused_pictures();
  for (int i = 0; i < 200; ++i) {
    // Scales from 0.1 to 0.4: the more a picture shrinks, the further around it pixels are
    // gathered, and the more easily old green would get in.
    const double scale = 0.1 + i % 7 * 0.05;
    draw_sprite(sprObsidian, 0, 20 + i % 20 * 38.3, 20 + i / 20 * 50.3, {.xscale = scale, .yscale = scale});
  }
  const canvas::Picture seen = canvas::picture();
  for (size_t i = 0; i < seen.rgba.size(); i += 4) ASSERT_EQ(seen.rgba[i + 1], 0) << "pixel " << i / 4;
}

TEST_F(Canvas, LettersShowNoNeighbourEither) {
  double x = 20, y = 60;
  for (int i = 0; i < 60; ++i) {
    draw_sprite(Sprite{int16_t(i)}, 0, -100, -100);  // green, beside the letter on the sheet
    // Odd scales and angles put the edges of the letters between pixels, where neighbours are
    // mixed in.
    const double scale = 1 + i % 7 * 0.13;
    draw_text(x, y, std::string(1, char('0' + i)), {.xscale = scale, .yscale = scale, .angle = i % 3 * 10.0});
    if ((x += 37) > 760) x = 20, y += 100;
  }
  const canvas::Picture seen = canvas::picture();
  // The letters are white on black, so red and green are equal at every shade of their edges.
  // Green from beside a letter would upset that.
  for (size_t i = 0; i < seen.rgba.size(); i += 4) ASSERT_EQ(seen.rgba[i], seen.rgba[i + 1]) << "pixel " << i / 4;
}

TEST_F(Canvas, PicturesOnASheetKeepClearOfEachOther) {
  std::mt19937 random(7);
  std::vector<Source> placed;
  // If the sheets were emptied on the way, places could be given out again and the comparison
  // below would mean nothing.
  const int forgotten = sheets::times_forgotten();
  for (int i = 0; i < 600; ++i) {
    const int width = 1 + int(random() % 150), height = 1 + int(random() % 250);
    const Source place = sheets::put({width, height, std::vector<uint32_t>(size_t(width * height))});
    EXPECT_EQ(std::pair(place.right - place.left, place.bottom - place.top), std::pair(width, height));
    EXPECT_TRUE(place.left >= 0 && place.top >= 0 && place.right <= 1024 && place.bottom <= 1024);
    // Right and bottom are exclusive, so two pictures may touch. Each new place is compared with
    // all earlier ones.
    for (const Source& other : placed)
      ASSERT_TRUE(other.texture != place.texture || other.left >= place.right || other.right <= place.left ||
                  other.top >= place.bottom || other.bottom <= place.top);
    placed.push_back(place);
  }
  EXPECT_EQ(sheets::times_forgotten(), forgotten);
  EXPECT_LT(canvas::load().graphics_memory, 100e6) << "they lie close together";
}

// Only what holds anything is drawn. A veil too thin to be seen makes it all be drawn.
TEST_F(Canvas, SurfacesShowAllThatTheyHold) {
  const Surface whole(700, 300), parts(700, 300);
  for (const Surface* surface : {&whole, &parts}) {
    const DrawInto into(*surface);
    clear(colour::black, 0);
    // An opacity of 0.001 rounds to nothing in 8 bits, yet it covers the whole surface. So `whole`
    // is drawn entirely and `parts` only where its circles lie, and both must look alike.
    if (surface == &whole) draw_rectangle({0, 0, 700, 300}, {.alpha = 0.001});
    for (int i = 0; i < 12; ++i) draw_circle(i * 127 % 700, i * 71 % 300, 3 + i, {.colour = colour::orange});
  }
  for (const Look& look :
       {Look{}, Look{.xscale = 1.7, .yscale = 1.3, .angle = 20}, Look{.xscale = -0.6, .alpha = 0.5}}) {
    canvas::Picture seen[2];
    for (const Surface* surface : {&whole, &parts}) {
      // Covers what the surface before left on the screen, so both pictures start from the same
      // ground.
      draw_rectangle({0, 0, 800, 600}, {.colour = colour::teal});
      draw_surface(*surface, 300, 150, look);
      draw_surface_part(*surface, {100.5, 40, 420, 200}, 20, 320, look);
      seen[surface == &parts] = canvas::picture();
    }
    int difference = 0;  // more than the rounding of where a pixel lies
    for (size_t i = 0; i < seen[0].rgba.size(); ++i)
      difference = std::max(difference, std::abs(seen[0].rgba[i] - seen[1].rgba[i]));
    EXPECT_LE(difference, 3) << "turned by " << look.angle;
  }
}

TEST_F(Canvas, BoxesAnswerFromTheScript) {
  // Each box takes one answer, in order. "cancel" gives no value rather than an empty text, and a
  // box that finds no answer left throws instead of waiting for a player.
  scripted_answers() = {"yes", "no", "卡皮", "cancel", "-12", "abort", "ok"};
  EXPECT_TRUE(ask("?"));
  EXPECT_FALSE(ask("?"));
  EXPECT_EQ(ask_text("?"), "卡皮");
  EXPECT_EQ(ask_text("?"), std::nullopt);
  EXPECT_EQ(ask_number("?"), -12);
  EXPECT_EQ(show_error("!"), ErrorAnswer::Abort);
  show_message("!");
  EXPECT_THROW(show_message("!"), std::runtime_error);
}

}  // namespace
