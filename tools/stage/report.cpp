/*
 * Brings what the game shows, sounds like and costs out to where it can be looked at: a WAV file,
 * PNG sheets of sprites or figures, and printed lists and measurements. Both sheets take one path:
 * names are filtered by a pattern, the size is worked out before the surface is made, and
 * everything is drawn into it and written as a picture before the frame ends. Sound and speed come
 * from running the script's own frames instead, so they move its game on.
 */
#include "report.h"

#include <sndfile.h>
#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <ctime>
#include <fstream>
#include <stdexcept>

#include "combat/figure.h"
#include "runtime/canvas.h"
#include "runtime/pictures.h"
#include "runtime/sound.h"
#include "runtime/warm_up.h"
#include "runtime/world.h"
#include "script.h"

namespace report {

// The length is game time, turned into whole frames at the world's rate: 2.5 seconds at a rate of
// 30 are 75 frames, however long they take to run.
void record_sound(Script& script, const std::string& file, double seconds) {
  script.begin();
  audio::record(true);
  script.run_frames(static_cast<int>(std::lround(seconds * world().rate)));
  const std::vector<float> heard = audio::take_recording();
  audio::record(false);

  SF_INFO info{};
  info.samplerate = 44100;
  info.channels = 2;
  info.format = SF_FORMAT_WAV | SF_FORMAT_PCM_16;
  SNDFILE* out = sf_open(file.c_str(), SFM_WRITE, &info);
  if (!out) throw std::runtime_error("can't write " + file);
  // Samples beyond full scale are held at the limit; without this they would wrap round in the
  // conversion to 16 bits and crackle.
  sf_command(out, SFC_SET_CLIPPING, nullptr, SF_TRUE);
  // The count is of single samples, left and right each for itself, not of pairs.
  sf_write_float(out, heard.data(), static_cast<sf_count_t>(heard.size()));
  sf_close(out);
}

namespace {

// The whole name must match, and a star stands for any run of letters, even none. For "a*c" and
// "abc" the star first tries to be empty, fails at b, swallows it and then meets c.
bool matches(std::string_view name, std::string_view pattern) {
  if (pattern.empty()) return name.empty();
  if (pattern[0] == '*') return matches(name, pattern.substr(1)) || (!name.empty() && matches(name.substr(1), pattern));
  return !name.empty() && name[0] == pattern[0] && matches(name.substr(1), pattern.substr(1));
}

struct Cell {
  Sprite sprite;
  int frame;
  double x, y, width, height;  // of the frame's canvas, without its name
};

constexpr double sheet_width = 1400, gap = 12, name_height = 16;

// Rows from left to right, each as high as its tallest frame.
std::vector<Cell> lay_out(const std::string& pattern, double& height) {
  std::vector<Cell> cells;
  double x = gap, y = gap, row = 0;
  for (size_t i = 0; i < all_sprites().size(); ++i) {
    const SpriteInfo& info = all_sprites()[i];
    if (!matches(info.name, pattern)) continue;
    for (int frame = 0; frame < info.frames; ++frame) {
      const double width = std::max<double>(info.width, text_width(info.name, fntSans9) + 16);
      // A cell holds two copies side by side. With a width of 300 each takes 624, so two fit (x
      // goes 12, 636, 1260) and the third starts a new row. Without the second condition a frame
      // too wide for the sheet would leave an empty row above it.
      if (x + 2 * width + 2 * gap > sheet_width && x > gap) {
        x = gap;
        y += row + name_height + gap;
        row = 0;
      }
      cells.push_back({Sprite{static_cast<int16_t>(i)}, frame, x, y, width, double(info.height)});
      x += 2 * width + 2 * gap;
      row = std::max<double>(row, info.height);
    }
  }
  // Adds the last row, which no line break has counted. It is 40 even when nothing matched, so
  // whether there is anything to draw shows in the cells, not in the height.
  height = y + row + name_height + gap;
  return cells;
}

}  // namespace

// Each frame on a light and on a dark ground, its origin marked, its name below.
void draw_sheet(const std::string& pattern, const std::string& file) {
  double height = 0;
  const std::vector<Cell> cells = lay_out(pattern, height);
  if (cells.empty()) throw std::runtime_error("no sprite is called " + pattern);
  if (height > 8000) throw std::runtime_error("too many sprites match " + pattern + " for one sheet");
  canvas::enable(true);
  canvas::begin_frame();
  const Surface sheet(static_cast<int>(sheet_width), static_cast<int>(height));
  {
    const DrawInto into(sheet);
    clear({90, 90, 100}, 1);
    for (const Cell& cell : cells) {
      const SpriteInfo& info = sprite_info(cell.sprite);
      // A sprite is drawn by its origin, so adding the origin puts the upper left corner of its
      // frame on the corner of the cell.
      const double y = cell.y + info.yorigin;
      for (const bool dark : {false, true}) {
        const double left = cell.x + (dark ? cell.width + gap / 2 : 0), x = left + info.xorigin;
        draw_rectangle({left, cell.y, left + info.width, cell.y + info.height},
                       {.colour = dark ? Colour{43, 36, 48} : Colour{200, 205, 190}});
        draw_sprite(cell.sprite, cell.frame, x, y);
        draw_line(x - 3, y, x + 3, y, {.colour = colour::red});
        draw_line(x, y - 3, x, y + 3, {.colour = colour::red});
      }
      draw_text(cell.x, cell.y + cell.height + 2, std::string(info.name) + " " + std::to_string(cell.frame),
                {.font = fntSans9});
    }
  }
  canvas::write_png(canvas::picture(sheet), file);
  canvas::end_frame();
}

// From the ground to the highest corner of a limb.
static double height_of(const Figure& figure) {
  double height = 0;
  for (const Limb& limb : figure.limbs) {
    const SpriteInfo& info = sprite_info(limb.sprite);
    // The distance from the joint to the picture's upper left corner, so this corner gets no
    // higher however the limb is turned. Since y grows downwards, a limb placed at -60 with a
    // distance of 50 reaches 110.
    const double corner = std::hypot(info.xorigin, info.yorigin);
    if (limb.sprite) height = std::max(height, corner - place_limb(figure, limb, Pose()).y);
  }
  return height;
}

void draw_figures(const std::string& pattern, const std::string& file) {
  std::vector<const Figure*> figures;
  double tallest = 150;
  for (const Figure& figure : all_figures())
    if (matches(figure.name, pattern)) {
      figures.push_back(&figure);
      tallest = std::max(tallest, height_of(figure));
    }
  if (figures.empty()) throw std::runtime_error("no figure is called " + pattern);
  // With the least height of 150 a cell is 180 high and 200 wide, which makes seven columns; ten
  // figures then need two rows, rounded up below. At least one column is kept, as a cell wider
  // than 1400 would otherwise lead to a division by zero.
  const int height = static_cast<int>(tallest) + 30, width = height + 20, columns = std::max(1400 / width, 1);
  canvas::enable(true);
  canvas::begin_frame();
  const Surface sheet(columns * width, (static_cast<int>(figures.size()) + columns - 1) / columns * height);
  {
    const DrawInto into(sheet);
    clear({116, 142, 102}, 1);
    for (size_t i = 0; i < figures.size(); ++i) {
      const double left = static_cast<double>(i % columns) * width, top = static_cast<double>(i / columns) * height;
      // Twice in each cell: at a quarter of its width at rest, at three quarters with leg and arms
      // swung out.
      for (const bool strides : {false, true}) {
        Pose pose;
        pose.x = left + width * (strides ? 0.75 : 0.25), pose.y = top + height - 24;
        if (strides) pose[Joint::leg] = 25, pose[Joint::hand] = pose[Joint::arm] = -20;
        draw_figure(*figures[i], pose);
      }
      draw_text(left + 8, top + height - 18, figures[i]->name, {.font = fntSans9});
    }
  }
  canvas::write_png(canvas::picture(sheet), file);
  canvas::end_frame();
}

// One line for each sprite that lacks frames, such as "picture NAME 0 3". The index is read from
// the working directory and must have the order of all_sprites(), as one number looks up both.
void print_missing() {
  const PictureIndex index = read_picture_index(".");
  for (size_t sprite = 0; sprite < index.frames.size(); ++sprite) {
    std::string frames;
    for (size_t frame = 0; frame < index.frames[sprite].size(); ++frame)
      if (index.frames[sprite][frame].missing) frames += ' ' + std::to_string(frame);
    if (!frames.empty()) std::printf("picture %s%s\n", all_sprites()[sprite].name, frames.c_str());
  }
  // If there is no such file, the loop ends at once and nothing more is printed.
  std::ifstream others("missing.txt");  // sounds and tracks, listed by the bake
  for (std::string line; std::getline(others, line);) std::printf("%s\n", line.c_str());
}

namespace {

using Clock = std::chrono::steady_clock;

struct Pace {
  double frames_a_second, work;  // milliseconds of all cores together for a frame: the same on a busy machine
};
// Runs for at least two seconds and at least one frame, so nothing is divided by zero. The clock
// of the process adds up its threads: 120 frames in 2 seconds with 3 seconds of work are 60 a
// second at 25 ms each.
Pace pace(Script& script, bool drawn) {
  const Clock::time_point start = Clock::now();
  const std::clock_t work_before = std::clock();
  int frames = 0;
  double seconds = 0;
  do {
    script.run_frame(drawn);
    ++frames;
    seconds = std::chrono::duration<double>(Clock::now() - start).count();
  } while (seconds < 2);
  return {frames / seconds, 1000.0 * static_cast<double>(std::clock() - work_before) / CLOCKS_PER_SEC / frames};
}

// The second number in statm is the resident part, counted in pages; it stays 0 if the file can't
// be read.
double resident_megabytes() {
  std::ifstream status("/proc/self/statm");
  long pages = 0, resident = 0;
  status >> pages >> resident;
  return static_cast<double>(resident * sysconf(_SC_PAGESIZE)) / 1e6;
}

// The worst single frame, since an average would hide one that stutters.
double slowest_milliseconds(Script& script, int frames) {
  double slowest = 0;
  for (; frames > 0; --frames) {
    const auto start = Clock::now();
    script.run_frame(true);
    slowest = std::max(slowest, std::chrono::duration<double, std::milli>(Clock::now() - start).count());
  }
  return slowest;
}

}  // namespace

void print_speed(Script& script, int frames) {
  script.begin();
  // Called for its effect until nothing is left, so that none of it falls into the frames timed
  // below.
  while (warm_up_one_more()) {
  }  // a player's game has done so by now
  if (frames > 0) std::printf("%.1f ms for the slowest of %d frames\n", slowest_milliseconds(script, frames), frames);
  std::printf("%.0f frames a second without drawing\n", pace(script, false).frames_a_second);
  const Pace drawn = pace(script, true);
  std::printf("%.0f frames a second with drawing, %.1f ms of work each\n", drawn.frames_a_second, drawn.work);
  // Asked for after the drawn run, so that there are drawn frames behind the numbers.
  const canvas::Load load = canvas::load();
  std::printf("%d draw calls, %.0f MB of graphics, %.0f MB in all\n", load.draw_calls,
              static_cast<double>(load.graphics_memory) / 1e6, resident_megabytes());
}

}  // namespace report
